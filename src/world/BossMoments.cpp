#include "world/BossMoments.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterEntity.h"
#include "world/CameraSystem.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr double FirstEnters = 0.5, NextEnters = 0.42;  // seconds after it is there: the last one has to go first
constexpr double FallsInSeconds = 0.3;
constexpr float HalfHealth = 0.5f;

CameraSystem& Camera() {
  return *WorldManager::GetInstance().CameraSys;
}

// A blow brings it down at once.
Routine Land(Ref<MonsterEntity> boss, double at) {
  co_await Until(
      [boss, at] { return Time.Game >= at || !boss || boss->ObjectEnt->BattleDataUse.GetHpFillAmount() < 1; });
  if (!boss) co_return;
  Camera().OnStartHugeShake();
  EffectTargetPositionPlaySystem::OnStartPositionEffect(boss->ObjectEnt->Position(), "Effect_Boss_Sapwn", false);
  SoundManager::GetInstance().BattleEffectPlaySys->OnThudPlay();
}

Routine Celebrate() {
  co_await Seconds(BossMomentSystem::FallSeconds);
  Camera().OnStartHugeShake();
  SoundManager::GetInstance().BattleEffectPlaySys->OnThudPlay();
  SoundManager::GetInstance().BattleEffectPlaySys->OnCrownPlay();
  if (PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) hero->ObjectEnt->BodySprite->Befall("Cheer");
}

}  // namespace

void BossMomentSystem::OnEnter(MonsterEntity& boss) {
  const double after = GetDataRealTime.IsBattleStart ? NextEnters : FirstEnters;
  boss.ObjectEnt->BodySprite->AppearIn(after);
  boss.ObjectEnt->BodySprite->Befall("Enter");
  Land(boss, Time.Game + after + FallsInSeconds);
}

void BossMomentSystem::OnHit(MonsterEntity& boss, float shareBefore) {
  if (shareBefore <= HalfHealth || boss.ObjectEnt->BattleDataUse.GetHpFillAmount() > HalfHealth) return;
  boss.ObjectEnt->BodySprite->Befall("Stagger");
  Camera().OnStartMiddleShake();
}

void BossMomentSystem::OnStrike() {
  constexpr float back = -1;
  if (PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) {
    hero->ObjectEnt->BodySprite->Befall("Pushed", hero->IsFlip ? back : -back);
  }
}

void BossMomentSystem::OnFall() {
  constexpr double untilTheNext = 1.2;
  if (GetDataRealTime.MainCamera) GetDataRealTime.MainCamera->StayFor(untilTheNext);
  Camera().OnStartMiddleSizeShake();
  Celebrate();
}

}  // namespace Tovalen
