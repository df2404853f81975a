#include "world/EffectPlay.h"

#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/RowOf.h"
#include "data/tables/EffectSTO.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Sprite.h"
#include "world/Fighter.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"

namespace Tovalen {
namespace {

constexpr float MiddleOfBody = 0.55f;  // above the ground
constexpr double OffMiddle = 0.15;
constexpr float AboveGround = 0.6f;  // what happens at a place happens to whoever stands there

bool AreEffectsAllowed() {
  return !GetDataRealTime.IsPowerSaveMode && GetDataRealTime.IsShowEffect;
}

void SetScale(Object& effect, const EffectInfo& info, bool isFlip) {
  effect.LocalScale = {isFlip ? -info.Scale : info.Scale, info.Scale, info.Scale};
}

Vec3 OffsetOf(const EffectInfo& info) {
  return {info.Position_X, info.Position_Y};
}

// A hidden copy, in the world's list from now on.
Object* TakeEffect(std::string_view effectKey, const EffectInfo& info, int ownerInstanceId) {
  Object* effect = PoolManager::GetInstance().GetEffect(info.Prefab_Name);
  if (!effect) return nullptr;
  effect->SetActive(false);
  WorldEffectListSystem::OnAdd(effectKey, *effect, ownerInstanceId);
  return effect;
}

// An effect that was stopped early is back in its pool already.
void GiveBack(const Ref<Object>& effect) {
  if (!effect) return;
  WorldEffectListSystem::OnReleaseListByObject(*effect);
  PoolManager::GetInstance().ReleaseEffect(effect.Get());
}

Routine PlayAndGiveBack(Ref<Object> effect, const EffectInfo& info) {
  if (info.Delay_Seconds > 0) co_await Seconds(info.Delay_Seconds);
  if (!effect) co_return;
  effect->SetActive(true);
  co_await Seconds(info.Play_Seconds);
  GiveBack(effect);
}

Routine PlayAndFollow(Ref<Object> effect, Ref<ObjectEntity> followed, const EffectInfo& info) {
  if (info.Delay_Seconds > 0) co_await Seconds(info.Delay_Seconds);
  if (!effect) co_return;
  effect->SetActive(true);
  for (double left = info.Play_Seconds; left > 0.1 && effect && followed; left -= Time.Delta) {
    effect->SetPosition(followed->Position() + OffsetOf(info));
    co_await NextFrame();
  }
  GiveBack(effect);
}

Routine PlayAndHide(Ref<ObjectEntity> owner, std::string effectKey, bool isRandomOffset) {
  const EffectEntity* record = owner->AttachEffectDic.Find(effectKey);
  const Ref<Object> effect = record->EffectObject;
  const double playSeconds = record->PlaySeconds;
  if (record->DelaySeconds > 0) co_await Seconds(record->DelaySeconds);
  if (!effect || !owner) co_return;
  if (isRandomOffset) {
    Random& random = Random::Shared();
    const float body = owner->BodySprite->Size;
    effect->LocalPosition.X = static_cast<float>(random.Range(-OffMiddle, OffMiddle)) * body;
    effect->Get<EffectPlayer>()->Lift = MiddleOfBody * body * std::abs(owner->BodySprite->GetObject().Scale().Y);
  }
  effect->SetActive(true);
  co_await Seconds(playSeconds);
  if (effect && owner) effect->SetActive(false);
}

}  // namespace

const EffectInfo* EffectInfoSystem::GetEffectInfo(std::string_view effectKey) {
  return FindRow(EffectSTO::GetInstance().EffectInfoDic, effectKey, "GetEffectInfo Fault Key : ");
}

void EffectTargetPositionPlaySystem::OnStartPositionEffect(Vec3 position, std::string_view effectKey, bool isFlip) {
  if (!AreEffectsAllowed()) return;
  const EffectInfo* info = EffectInfoSystem::GetEffectInfo(effectKey);
  Object* effect = info ? TakeEffect(effectKey, *info, 0) : nullptr;
  if (!effect) return;
  effect->SetPosition(position + OffsetOf(*info));
  effect->Get<EffectPlayer>()->Lift = AboveGround;
  SetScale(*effect, *info, isFlip);
  PlayAndGiveBack(effect, *info);
}

void EffectFollowPlaySystem::OnStartTargetPositionEffectAndFollow(ObjectEntity& entity, std::string_view effectKey) {
  if (!AreEffectsAllowed()) return;
  const EffectInfo* info = EffectInfoSystem::GetEffectInfo(effectKey);
  Object* effect = info ? TakeEffect(effectKey, *info, entity.ObjectInstanceId) : nullptr;
  if (!effect) return;
  effect->Get<EffectPlayer>()->Lift = 0;
  SetScale(*effect, *info, false);
  PlayAndFollow(effect, entity, *info);
}

void EffectAttachPlaySystem::OnPlayEffect(std::string_view effectKey, Object& attachTo, int ownerInstanceId,
                                          bool isFlip) {
  if (!AreEffectsAllowed()) return;
  const EffectInfo* info = EffectSTO::GetInstance().EffectInfoDic.Find(effectKey);
  Object* effect = info ? TakeEffect(effectKey, *info, ownerInstanceId) : nullptr;
  if (!effect) return;
  effect->SetParent(&attachTo);
  effect->LocalPosition = OffsetOf(*info);
  effect->Get<EffectPlayer>()->Lift = 0;
  SetScale(*effect, *info, isFlip);
  PlayAndGiveBack(effect, *info);
}

void EffectAttachPlaySystem::OnStopAndReleaseEffect(int ownerInstanceId, std::string_view effectKey) {
  WorldEffectListSystem::OnReleasePoolAndListByOwnerAndKey(ownerInstanceId, effectKey);
}

void EffectObjectOnlyOnePlaySystem::OnAttachAndEffectPlay(std::string_view effectKey, ObjectEntity& entity, bool isFlip,
                                                          bool isRandomOffset) {
  if (!AreEffectsAllowed()) return;
  if (!entity.AttachEffectDic.Contains(effectKey) && !GetAttachPreLoad(effectKey, entity, isFlip)) return;
  PlayAndHide(entity, std::string(effectKey), isRandomOffset);
}

EffectEntity* EffectObjectOnlyOnePlaySystem::GetAttachPreLoad(std::string_view effectKey, ObjectEntity& entity,
                                                              bool isFlip) {
  if (entity.AttachEffectDic.Contains(effectKey)) return nullptr;
  const EffectInfo* info = EffectInfoSystem::GetEffectInfo(effectKey);
  Object* effect = info ? PoolManager::GetInstance().GetEffect(info->Prefab_Name) : nullptr;
  if (!effect) return nullptr;
  effect->SetActive(false);
  effect->SetParent(entity.BodyObject);
  effect->LocalPosition = OffsetOf(*info);
  SetScale(*effect, *info, isFlip);
  EffectEntity& record = entity.AttachEffectDic[std::string(effectKey)];
  record.OnInit(std::string(effectKey), effect, entity.ObjectInstanceId);
  record.DelaySeconds = info->Delay_Seconds;
  record.PlaySeconds = info->Play_Seconds;
  return &record;
}

void EffectPlayerSpawnEffectPlaySystem::OnStartSpawnAndEffect(Fighter& entity) {
  EffectTargetPositionPlaySystem::OnStartPositionEffect(entity.ObjectEnt->Position(), "Effect_Player_Spawn", false);
  entity.GetObject().SetActive(true);
}

}  // namespace Tovalen
