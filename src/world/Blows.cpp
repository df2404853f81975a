#include "world/Blows.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "data/tables/EquipmentSTO.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "equipment/Equipment.h"
#include "monster/MonsterEntity.h"
#include "world/BossMoments.h"
#include "world/EffectPlay.h"
#include "world/Fallen.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr float HighestAim = -70, LowestAim = 78;  // degrees below the horizon
constexpr float ArmsLength = 1.1f;  // the lunge ends so far before the target
constexpr float WholeLunge = 0.8f;
constexpr float StillSeconds = 0.05f, StillSecondsAtBoss = 0.07f;  // at attack speed 1

// Iron, copper, jade, sapphire, amethyst, ruby, sun: three weapons of the ladder each.
struct Metal {
  BladeLight Blade;
  std::string_view Star;
};
constexpr int WeaponsOfMetal = 3;
constexpr Metal Metals[] = {
    {{}, "Effect_Monster_Hit"},
    {{{255, 246, 230}, {255, 122, 40}, 1.15f}, "Effect_Monster_Hit_Copper"},
    {{{232, 255, 246}, {0, 214, 160}, 1.3f}, "Effect_Monster_Hit_Jade"},
    {{{232, 244, 255}, {30, 90, 255}, 1.45f}, "Effect_Monster_Hit_Sapphire"},
    {{{250, 236, 255}, {140, 40, 255}, 1.6f}, "Effect_Monster_Hit_Amethyst"},
    {{{255, 236, 230}, {255, 24, 80}, 1.75f}, "Effect_Monster_Hit_Ruby"},
    {{{255, 252, 200}, {255, 120, 0}, 1.9f}, "Effect_Monster_Hit_Sun"},
};

float HeightOf(const ObjectEntity& fighter) {
  return fighter.BodySprite->Size * std::abs(fighter.GetObject().Scale().Y);
}

// The blow is felt: the striker stands still for a moment, and so does who is struck.
void HoldStill(MonsterEntity& monster, const Hit& hit) {
  PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const float seconds = monster.IsBoss ? StillSecondsAtBoss : StillSeconds;
  if (hero && hit.AttackType < AttackTypeEnum::NormalSkill) {
    hero->AvatarAnimator->StandStill(seconds / std::max<float>(hero->ObjectEnt->BattleDataUse.AttackSpeed, 1));
  }
  if (!monster.IsBoss) monster.AvatarAnimator->StandStill(seconds);
}

// Whoever was beaten lands, and snores.
Routine HearFall() {
  co_await Seconds(Fallen::SecondsToGround);
  SoundBattleEffectPlaySystem& sound = *SoundManager::GetInstance().BattleEffectPlaySys;
  sound.OnThudPlay();
  sound.OnSnorePlay();
}

}  // namespace

void BlowSystem::OnArm(PlayerEntity& fighter) {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(ItemTypeEnum::Weapon);
  const EquipmentInfo* weapon = EquipmentSTO::GetInstance().WeaponDic.Find(worn);
  const int metal = weapon ? (weapon->Index_No - 1) / WeaponsOfMetal : 0;
  fighter.WeaponMetal = std::min(static_cast<size_t>(metal), std::size(Metals) - 1);
  fighter.ObjectEnt->BodySprite->Blade = Metals[fighter.WeaponMetal].Blade;
}

std::string_view BlowSystem::StarOn(bool isBoss) {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  return isBoss ? "Effect_Boss_Hit" : Metals[hero ? hero->WeaponMetal : 0].Star;
}

void BlowSystem::OnStrike(PlayerEntity& striker) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  SoundManager::GetInstance().BattleEffectPlaySys->OnStrokePlay(SoundOf(striker.HeldItemKey));
  const ObjectEntity* target = striker.PlayerTargetingCom.TargetObjectEnt.Get();
  const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!target || !camera) return;
  const ObjectEntity& own = *striker.ObjectEnt;
  const Vec2 way = (target->BodyObject->Position() - own.Position()).Flat();
  PlayerAvatarDirectionSystem::OnSetDirection(striker, way);
  constexpr float middle = 0.45f, leastAcross = 0.25f;
  const float down = -way.Y * camera->Tilt + (HeightOf(own) - HeightOf(*target)) * middle;
  const float angle = std::atan2(down, std::max(std::abs(way.X), leastAcross)) * 180 / 3.14159265f;
  own.BodySprite->Aim = std::clamp(angle, HighestAim, LowestAim);
  own.BodySprite->Reach = std::clamp((Vec2{way.X, down}.Length() - ArmsLength) / WholeLunge, 0.f, 1.f);
}

// An axe falls heavily, what has a point is thrust, all else cuts.
std::string BlowSystem::SoundOf(const std::string& weapon) {
  const std::string shape = Pictures::MadeOf(weapon);
  const auto isOneOf = [&](std::initializer_list<std::string_view> kinds) {
    return std::ranges::any_of(kinds, [&](std::string_view kind) { return shape.find(kind) != shape.npos; });
  };
  if (isOneOf({"axe", "halberd"})) return "Sound_Stroke_Axe";
  if (isOneOf({"spear", "trident", "sai"})) return "Sound_Stroke_Spear";
  return "Sound_Hit1";
}

void BlowSystem::OnHit(MonsterEntity& monster, const Hit& hit, float healthBefore) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  if (monster.IsBoss) BossMomentSystem::OnHit(monster, healthBefore);
  EffectObjectOnlyOnePlaySystem::OnAttachAndEffectPlay(StarOn(monster.IsBoss), *monster.ObjectEnt, false, true);
  const float side = hit.From.X > monster.ObjectEnt->Position().X ? -1.f : 1.f;
  monster.ObjectEnt->BodySprite->Strike(side, !monster.IsBoss);
  HoldStill(monster, hit);
}

void BlowSystem::OnBeaten(MonsterEntity& monster, const Hit& hit) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  EffectTargetPositionPlaySystem::OnStartPositionEffect(monster.ObjectEnt->BodyObject->Position(), "Effect_Monster_Die",
                                                        false);
  HoldStill(monster, hit);
  Fallen::Show(monster, hit.From);
  monster.IsBoss ? BossMomentSystem::OnFall(monster) : static_cast<void>(HearFall());
}

}  // namespace Tovalen
