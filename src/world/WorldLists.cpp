#include "world/WorldLists.h"

#include "common/PoolManager.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {
namespace {

void RemoveFirst(auto& list, const auto& one) {
  const auto found = std::find(list.begin(), list.end(), one);
  if (found != list.end()) list.erase(found);
}

}  // namespace

void WorldObjectListSystem::SetAddList(ObjectEntity& entity) {
  WorldManager::GetInstance().ObjectEntList.push_back(&entity);
}

void WorldObjectListSystem::SetDeleteList(ObjectEntity& entity) {
  RemoveFirst(WorldManager::GetInstance().ObjectEntList, &entity);
}

void WorldBulletListSystem::OnAddBulletEntity(Object& bullet) {
  WorldManager::GetInstance().ActiveBulletList.push_back(bullet);
}

void WorldBulletListSystem::OnRemoveBulletEntity(Object& bullet) {
  RemoveFirst(WorldManager::GetInstance().ActiveBulletList, Ref<Object>(bullet));
}

void WorldBulletListSystem::OnAllClearActiveBulletAndRelease() {
  for (const Ref<Object>& bullet : std::exchange(WorldManager::GetInstance().ActiveBulletList, {})) {
    if (bullet) PoolManager::GetInstance().Release(bullet.Get());
  }
}

void WorldEffectListSystem::OnAdd(std::string_view effectKey, Object& effect, int ownerInstanceId) {
  WorldManager::GetInstance().EffectList.emplace_back().OnInit(std::string(effectKey), effect, ownerInstanceId);
}

void WorldEffectListSystem::OnReleaseListByObject(Object& effect) {
  std::erase_if(WorldManager::GetInstance().EffectList,
                [&](const EffectEntity& entry) { return entry.EffectObject.Get() == &effect; });
}

void WorldEffectListSystem::OnReleasePoolAndListByOwnerAndKey(int ownerInstanceId, std::string_view effectKey) {
  std::erase_if(WorldManager::GetInstance().EffectList, [&](const EffectEntity& entry) {
    if (entry.OwnerInstanceId != ownerInstanceId || entry.EffectKey != effectKey) return false;
    PoolManager::GetInstance().ReleaseEffect(entry.EffectObject.Get());
    return true;
  });
}

void WorldEffectListSystem::OnReleaseAll() {
  for (const EffectEntity& entry : std::exchange(WorldManager::GetInstance().EffectList, {})) {
    PoolManager::GetInstance().ReleaseEffect(entry.EffectObject.Get());
  }
}

}  // namespace Tovalen
