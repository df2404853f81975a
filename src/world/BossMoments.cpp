#include "world/BossMoments.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterEntity.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillBullets.h"
#include "skill/SkillManager.h"
#include "skill/SkillSlots.h"
#include "stat/CombatFormulas.h"
#include "world/CameraSystem.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr double FirstEnters = 0.5, NextEnters = 0.42;  // seconds after it is there: the last one has to go first
constexpr double FallsInSeconds = 0.3;
constexpr double StandsUpInSeconds = 0.48;  // and is struck for the first time
constexpr double RoarsAfterSeconds = 0.4;
constexpr float HalfHealth = 0.5f;
constexpr std::string_view Dizzy = "Effect_Boss_Dizzy";  // stars around its head
constexpr Color GuardsRing{255, 74, 58, 190}, LordsRing{255, 196, 56, 220};

// The last boss of ten moves in its own way.
bool IsLord(const MonsterEntity& boss) {
  return boss.MonsterAnimationKey == "Lord";
}

CameraSystem& Camera() {
  return *WorldManager::GetInstance().CameraSys;
}

// The boss's pillows hurt nobody. The hero throws one back, and he can aim.
Routine PillowFight(Ref<MonsterEntity> boss, Ref<PlayerEntity> hero) {
  constexpr std::string_view pillow = "Bullet_Pillow";
  constexpr int pillows = 5, blows = 5;  // as many of his as his pillow counts for
  constexpr float around = 1.4f, speed = 7, speedBack = 11;
  constexpr double secondsUntilBack = 1.1;
  SkillBulletBombStartSystem::OnMakeAndStartBullet(*boss->ObjectEnt, pillow, pillows, boss->ObjectEnt->Position(),
                                                   hero->ObjectEnt->Position(), around, speed, 0);
  co_await Seconds(secondsUntilBack);
  if (!boss || !boss->IsAlive() || !hero || !hero->IsAlive()) co_return;
  BulletEntity* back = BulletEntity::GetSpawnBullet(pillow);
  if (!back) co_return;
  ObjectEntity& thrower = *hero->ObjectEnt;
  const double blow = CalculationSkillDamageSystem::GetNormalDamage(thrower.BattleDataUse, AttackTypeEnum::Normal);
  back->GetObject().SetPosition(thrower.Position());
  back->SkillBulletMoveCom->OnStartMoveToTargetObject(thrower, around, boss->ObjectEnt->Position(), speedBack,
                                                      blows * blow);
}

// A lord yawns so loudly that the hero has to yawn, too, and no skill comes to his mind. Then he is wide awake: all of them
// are ready.
Routine Yawn(Ref<MonsterEntity> boss, Ref<PlayerEntity> hero) {
  constexpr double seconds = 2;
  for (const ObjectEntity* sleepy : {boss->ObjectEnt, hero->ObjectEnt}) {
    sleepy->BodySprite->Befall("Yawn");
    EffectAttachPlaySystem::OnPlayEffect("Effect_Yawn", sleepy->BodySprite->GetObject(), sleepy->ObjectInstanceId,
                                         false);
  }
  SoundManager::GetInstance().BattleEffectPlaySys->OnYawnPlay();
  SkillActiveSlotStopSystem::OnStopSlotUse(*hero);
  const double end = Time.Game + seconds;
  co_await Until([&boss, end] { return !boss || !boss->IsAlive() || Time.Game >= end; });
  if (!hero) co_return;
  SkillActiveSlotStopSystem::OnStartSlotUse(*hero);
  SkillManager::GetInstance().CoolTimeSys->OnCoolTimeAllOver(*hero);
}

// The boss sees stars, and then it gets angry, or sleepy.
Routine Stagger(Ref<MonsterEntity> boss) {
  constexpr double seconds = 0.9;
  ObjectEntity& body = *boss->ObjectEnt;
  body.BodySprite->Befall("Stagger");
  EffectAttachPlaySystem::OnPlayEffect(Dizzy, body.BodySprite->GetObject(), body.ObjectInstanceId, false);
  co_await Seconds(seconds);
  const Ref<PlayerEntity> hero = WorldManager::GetInstance().PlayerEnt;
  if (!boss || !boss->IsAlive() || !hero || !hero->IsAlive()) co_return;
  IsLord(*boss) ? Yawn(boss, hero) : PillowFight(boss, hero);
}

Routine Land(Ref<MonsterEntity> boss, double after) {
  co_await Seconds(after);
  if (!boss) co_return;
  Camera().OnStartHugeShake();
  EffectTargetPositionPlaySystem::OnStartPositionEffect(boss->ObjectEnt->Position(), "Effect_Boss_Sapwn", false);
  SoundManager::GetInstance().BattleEffectPlaySys->OnThudPlay();
  if (!IsLord(*boss)) co_return;
  co_await Seconds(RoarsAfterSeconds);
  if (!boss || !boss->IsAlive()) co_return;
  boss->ObjectEnt->BodySprite->Befall("Roar");
  SoundManager::GetInstance().BattleEffectPlaySys->OnRoarPlay();
  Camera().OnStartHugeShake();
}

Routine Celebrate(Vec3 place, bool isLord) {
  co_await Seconds(BossMomentSystem::FallSeconds);
  Camera().OnStartHugeShake();
  SoundManager::GetInstance().BattleEffectPlaySys->OnThudPlay();
  SoundManager::GetInstance().BattleEffectPlaySys->OnCrownPlay();
  if (isLord) EffectTargetPositionPlaySystem::OnStartPositionEffect(place, "Effect_Fair_Confetti", false);
  if (PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) hero->ObjectEnt->BodySprite->Befall("Cheer");
}

}  // namespace

void BossMomentSystem::OnEnter(MonsterEntity& boss, bool isInHaste) {
  const double after = isInHaste ? 0 : GetDataRealTime.IsBattleStart ? NextEnters : FirstEnters;
  boss.ObjectEnt->BodySprite->AppearIn(after);
  boss.ObjectEnt->BodySprite->Befall("Enter");
  boss.ObjectEnt->BodySprite->Ring = IsLord(boss) ? LordsRing : GuardsRing;
  boss.ThereAt = Time.Game + after + FallsInSeconds + (isInHaste ? 0 : StandsUpInSeconds);
  Land(boss, after + FallsInSeconds);
}

void BossMomentSystem::OnHit(MonsterEntity& boss, float shareBefore) {
  if (shareBefore <= HalfHealth || boss.ObjectEnt->BattleDataUse.GetHpFillAmount() > HalfHealth) return;
  Stagger(boss);
  Camera().OnStartMiddleShake();
}

void BossMomentSystem::OnStrike() {
  constexpr float back = -1;
  if (PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) {
    hero->ObjectEnt->BodySprite->Befall("Pushed", hero->IsFlip ? back : -back);
  }
}

void BossMomentSystem::OnFall(const MonsterEntity& boss) {
  EffectAttachPlaySystem::OnStopAndReleaseEffect(boss.ObjectEnt->ObjectInstanceId, Dizzy);
  constexpr double untilTheNext = 1.2;
  if (GetDataRealTime.MainCamera) GetDataRealTime.MainCamera->StayFor(untilTheNext);
  Camera().OnStartMiddleSizeShake();
  Celebrate(boss.ObjectEnt->Position(), IsLord(boss));
}

}  // namespace Tovalen
