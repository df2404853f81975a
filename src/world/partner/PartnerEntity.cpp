#include "world/partner/PartnerEntity.h"

#include <numbers>

#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "data/tables/PartnerSTO.h"
#include "engine/Random.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "partner/Partner.h"
#include "stage/StageMode.h"
#include "world/BuffManager.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr int MostStepsToOnePlace = 90;
constexpr float Arrived = 0.6f;
constexpr float LeastDistance = 0.15f, UsualDistance = 2;
constexpr float WanderChance = 0.15f;
constexpr Vec2 StartPlaces[] = {{-1, 0}, {-0.5f, 1}, {1, 1}, {1, 0}, {0, -1}};  // beside the hero, by slot

float Between(float from, float to) {
  return static_cast<float>(Random::Shared().Range(double{from}, double{to}));
}

Vec2 Unit(float angle) {
  return {std::cos(angle), std::sin(angle)};
}

// On which side of the hero, and how much of the usual distance away.
struct Habit {
  float Turn;  // from where he looks, degrees
  float Spread;
  float Nearest, Farthest;
};
Habit HabitOf(PartnerMoveStyleEnum style) {
  switch (style) {
    case PartnerMoveStyleEnum::Support:
      return {180, 58, 0.82f, 1.38f};
    case PartnerMoveStyleEnum::Defensive:
      return {0, 180, 0.72f, 1.18f};
    case PartnerMoveStyleEnum::Aggressive:
      return {0, 52, 0.52f, 0.92f};
    default:
      return {0, 180, 0.62f, 1.28f};
  }
}

std::vector<PartnerEntity*> OnField() {
  std::vector<PartnerEntity*> partners;
  for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
    if (entity->ObjectEntityType == ObjectEntityEnum::Partner) {
      partners.push_back(static_cast<PartnerEntity*>(entity->FighterEnt));
    }
  }
  return partners;
}

// Whether the hero, or a partner further down or his name, lies over a name with this middle.
bool IsCovered(const PartnerEntity& own, Vec2 name, const FollowCamera& camera) {
  constexpr float halfName = 70, line = 40, slim = 0.7f;
  return std::ranges::any_of(WorldManager::GetInstance().ObjectEntList, [&](const ObjectEntity* other) {
    const bool isHero = other->PlayerEnt, isPartner = other->ObjectEntityType == ObjectEntityEnum::Partner;
    if (!isHero && !(isPartner && other->Position().Y < own.ObjectEnt->Position().Y)) return false;
    const Rect body = other->SeenIn(camera);
    const float half = body.W / 2 * (isHero ? 1 : slim), top = body.Y - line / 2 - (isHero ? 0 : line);
    return std::abs(name.X - body.Center().X) < halfName + half && name.Y > top && name.Y < body.Y + body.H;
  });
}

}  // namespace

void PartnerEntity::OnInit(std::string_view partnerKey) {
  const PartnerInfo& info = *PartnerInfoSystem::GetPartnerInfo(partnerKey);
  Object& object = GetObject();
  object.Name = "PartnerEntity_" + std::string(partnerKey);
  ObjectEnt = object.Get<ObjectEntity>();
  ObjectEnt->OnInit(ObjectEntityEnum::Partner, *this);
  AvatarAnimator = object.GetInChildren<ClipPlayer>();
  AvatarAnimationType = AvatarAnimationEnum::Idle;  // as its clips are: else it would glide where the last one ran
  body = object.Get<Body>();
  PartnerKey = partnerKey;
  object.LocalScale = Vec3(info.Partner_Size, info.Partner_Size, 1);
  ObjectEnt->BodySprite->Picture = PartnerInfoSystem::GetFigure(partnerKey);
  WorldObjectListSystem::SetAddList(*ObjectEnt);
}

void PartnerEntity::OnRelease() {
  AvatarStatusType = AvatarStatusEnum::None;
  AvatarAnimator->Rebind();
  WorldObjectListSystem::SetDeleteList(*ObjectEnt);
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

void PartnerEntity::OnStartBehavior() {
  MoveStyle = static_cast<PartnerMoveStyleEnum>(Random::Shared().Range(0, 4));
  PersonalMoveSpeedMultiplier = Between(0.85f, 1.15f);
  AvatarStatusType = AvatarStatusEnum::Find;
}

void PartnerEntity::OnStep(float seconds) {
  if (!GetDataRealTime.IsBattleStart) {
    if (AvatarStatusType == AvatarStatusEnum::Move) Wait(0);
    return;
  }
  if (AvatarStatusType == AvatarStatusEnum::Find) return FindPlace();
  if (AvatarStatusType == AvatarStatusEnum::Move) return Walk(seconds);
  waitSeconds -= seconds;
  if (AvatarStatusType == AvatarStatusEnum::Waiting && waitSeconds < 0) AvatarStatusType = AvatarStatusEnum::Find;
}

void PartnerEntity::FindPlace() {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const Vec2 middle = hero ? hero->ObjectEnt->Position().Flat() : Vec2();
  const float distance = PreferredDistanceFromPlayer < LeastDistance ? UsualDistance : PreferredDistanceFromPlayer;
  const Habit habit = HabitOf(MoveStyle);
  const float ahead = hero && hero->IsFlip ? 0 : 180;
  const bool isWandering = Random::Shared().Value() < WanderChance;
  const float degrees = isWandering ? Between(0, 360) : ahead + habit.Turn + Between(-habit.Spread, habit.Spread);
  const float share = isWandering ? Between(1.55f, 2.95f) : Between(habit.Nearest, habit.Farthest);
  goal = middle + Unit(degrees * std::numbers::pi_v<float> / 180) * (distance * share);
  speed = Between(RealTimeState::PARTNER_MOVE_SPEED_MIN, RealTimeState::PARTNER_MOVE_SPEED_MAX) *
          PersonalMoveSpeedMultiplier;
  moveFrameCount = 0;
  AvatarStatusType = AvatarStatusEnum::Move;
}

void PartnerEntity::Walk(float seconds) {
  const Vec2 way = goal - ObjectEnt->Position().Flat();
  if (moveFrameCount > MostStepsToOnePlace || way.Length() < Arrived) return Wait(Between(0.5f, 1));
  ++moveFrameCount;
  IsFlip = way.X > 0;
  ObjectEnt->BodyObject->LocalScale.X = IsFlip ? -1.f : 1.f;
  SetAnimation(AvatarAnimationEnum::Run);
  body->MovePosition(ObjectEnt->Position().Flat() + way * (speed * seconds / way.Length()));
}

void PartnerEntity::Wait(float seconds) {
  waitSeconds = seconds;
  AvatarStatusType = AvatarStatusEnum::Waiting;
  SetAnimation(AvatarAnimationEnum::Idle);
}

void PartnerEntity::SetAnimation(AvatarAnimationEnum animation) {
  if (std::exchange(AvatarAnimationType, animation) == animation) return;
  const bool isRunning = animation == AvatarAnimationEnum::Run;
  AvatarAnimator->ResetTrigger(isRunning ? "OnIdle" : "OnMove");
  AvatarAnimator->SetTrigger(isRunning ? "OnMove" : "OnIdle");
}

void PartnerNameTag::Draw(Painter& painter, const FollowCamera& camera) {
  if (WorldObjectPeopleSystem::IsAnybodyToMeet()) return;  // the names of a town's people count there
  constexpr float width = 400, height = 40, above = 2;
  constexpr double fadeSeconds = 0.2, pause = 0.5;  // it doesn't come back between two who pass
  const TextStyle style{.Size = SmallestText,
                        .Tint = {214, 246, 255},
                        .Outline = Ink,
                        .OutlineWidth = 4,
                        .Horizontal = AlignX::Center,
                        .Vertical = AlignY::Middle,
                        .Wrap = false};
  const PartnerEntity& partner = *GetObject().GetInParents<PartnerEntity>();
  const Rect body = partner.ObjectEnt->SeenIn(camera);
  const Rect place{body.Center().X - width / 2, body.Y - above - height, width, height};
  if (IsCovered(partner, place.Center(), camera)) coveredAt = Time.Game;
  const float step = static_cast<float>((Time.Game - std::exchange(drawnAt, Time.Game)) / fadeSeconds);
  shown = std::clamp(shown + (Time.Game < coveredAt + pause ? -step : step), 0.f, 1.f);
  if (shown <= 0) return;
  const std::string sign = PartnerInfoSystem::GetRaceSprite(PartnerInfoSystem::GetPartnerRace(partner.PartnerKey));
  painter.PushAlpha(shown);
  painter.Text((sign.empty() ? "" : "<picture=" + sign + ">") + GetWord::ItemName(partner.PartnerKey), place, style);
  painter.Pop();
}

void PartnerSpawnSystem::OnAllPartnerSpawnAndStart() {
  OnPartyChange();
  for (const PartnerEntity* partner : OnField()) OnSpawnAndStart(partner->PartnerKey);
}

void PartnerSpawnSystem::OnPartyChange() {
  const bool isAnybody = !PlayedMode().IsHeroAlone;
  for (PartnerEntity* partner : OnField()) {
    if (!isAnybody || !PartnerCheckSystem::IsEquipPartner(partner->PartnerKey)) partner->OnRelease();
  }
  if (!isAnybody) return;
  for (const std::string& key : PartnerInventoryRecordSystem::GetEquipPartnerKeyList()) {
    if (!GetPartnerEntityByPartnerEntList(key)) OnSpawnAndStart(key);
  }
}

PartnerEntity& PartnerSpawnSystem::OnSpawnAndStart(std::string_view partnerKey) {
  PartnerEntity* partner = GetPartnerEntityByPartnerEntList(partnerKey);
  if (!partner) {
    partner = PoolManager::GetInstance().GetPrefab("Partner")->Get<PartnerEntity>();
    partner->OnInit(partnerKey);
  }
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const Vec2 place = StartPlaces[PartnerInfoSystem::GetPartnerSlotIndex(partnerKey)];
  partner->GetObject().SetPosition(hero ? hero->ObjectEnt->Position().Flat() + place : place);
  partner->OnStartBehavior();
  return *partner;
}

PartnerEntity* PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(std::string_view partnerKey) {
  const std::vector<PartnerEntity*> partners = OnField();
  const auto found = std::ranges::find(partners, partnerKey, &PartnerEntity::PartnerKey);
  return found == partners.end() ? nullptr : *found;
}

void PartnerCheerSystem::OnCheer() {
  const PartnerSettingInfo& setting = PartnerSTO::GetInstance().PartnerSettingInfoData;
  const std::vector<PartnerEntity*> partners = OnField();
  for (const PartnerEntity* partner : partners) {
    partner->ObjectEnt->BodySprite->Befall("Cheer");
    EffectFollowPlaySystem::OnStartTargetPositionEffectAndFollow(*partner->ObjectEnt, "Effect_Partner_Cheer");
    BuffManager::GetInstance().OnStartBuff(*WorldManager::GetInstance().PlayerEnt->ObjectEnt, BuffEnum::Buff_Damage,
                                           setting.Cheer_Damage_Per, setting.Cheer_Seconds);
  }
  if (!partners.empty()) {
    SoundManager::GetInstance().PartnerVoicePlaySys->OnPlayPartnerVoice(partners.front()->PartnerKey);
  }
}

}  // namespace Tovalen
