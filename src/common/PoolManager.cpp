#include "common/PoolManager.h"

#include "engine/scene/Sprite.h"

namespace Tovalen {

namespace {
constexpr int MaximumIdleCopies = 1000;
}  // namespace

PoolManagerPool::PoolManagerPool(const PoolManagerSettings& settings, Object& root,
                                 std::function<void(Object&)> onAcquire)
    : source(settings.Source),
      root(&root),
      maximumSize(static_cast<size_t>(std::max(settings.MaximumSize, 0))),
      onAcquire(std::move(onAcquire)) {
  if (!settings.InitialiseOnStart) return;
  for (int i = 0; i < settings.InitialSize; ++i) available.push_back(source->MakeCopy(root));
}

Object& PoolManagerPool::Acquire() {
  Object* copy = nullptr;
  while (!copy && !available.empty()) {
    copy = available.front().Get();
    available.pop_front();
  }
  if (!copy) copy = &source->MakeCopy(*root);
  copy->SetActive(true);
  onAcquire(*copy);
  return *copy;
}

void PoolManagerPool::Release(Object& copy) {
  copy.SetActive(false);
  copy.BeginNewLife();
  copy.SetParent(root);
  if (available.size() >= maximumSize) return copy.Destroy();
  available.push_back(copy);
}

void ObjectPoolDefaultSystem::OnSetFirst(PoolManager& manager) {
  constexpr std::pair<const char*, int> Sizes[] = {
      {"Player", 1},        {"JoystickUI", 1}, {"Monster_Human", 50}, {"Monster_Human_Boss", 1},
      {"Monster_Giant", 1}, {"DropItem", 50},  {"GuidePointer", 1},   {"WorldHPBarEntity", 50},
      {"Partner", 5},       {"Npc", 4},        {"Traveller", 2},
  };
  for (const auto& [name, size] : Sizes) {
    Template* source = manager.PrefabDic.Find(name);
    if (source) manager.ObjectPoolDic[name] = manager.CreatePool({source, size, MaximumIdleCopies, false, true});
  }
}

void ObjectPoolEffectSystem::SetEffectPrefabToPool(PoolManager& manager) {
  for (auto& [name, source] : manager.EffectPrefabDic) {
    if (manager.ObjectPoolDic.Contains(name)) continue;
    const int size = name == "Effect_Screen_Touch" ? 20 : name == "Effect_Monster_Spawn" ? 50 : 1;
    manager.ObjectPoolDic[name] = manager.CreatePool({&source, size, MaximumIdleCopies, true, true});
  }
}

void PoolManager::OnInit() {
  poolRoot = &Scenes::Get().Kept().AddChild("PoolManager_Root");
  poolRoot->StayHolder();
  ObjectPoolDefaultSystem::OnSetFirst(*this);
  for (const std::string& name : Effect::Names()) {
    EffectPrefabDic.Add(name, {name, [name](Object& copy) { copy.Add<EffectPlayer>(name); }});
  }
  ObjectPoolEffectSystem::SetEffectPrefabToPool(*this);
}

PoolManagerPool* PoolManager::CreatePool(const PoolManagerSettings& settings) {
  if (!settings.Source) {
    Log::Error("[PoolManager] CreatePool Source is null");
    return nullptr;
  }
  std::unique_ptr<PoolManagerPool>& pool = poolBySource[settings.Source];
  if (pool) return pool.get();
  Object& holder = settings.DontDestroyOnLoad ? poolRoot->AddChild("Pool_" + settings.Source->Name) : *poolRoot;
  holder.StayHolder();
  pool = std::make_unique<PoolManagerPool>(settings, holder, [this, source = settings.Source](Object& copy) {
    instanceToSource[copy.InstanceId()] = source;
  });
  return pool.get();
}

void PoolManager::SetCreateObjectPool(Template& source, int count) {
  ObjectPoolDic[source.Name] = CreatePool({&source, count, MaximumIdleCopies, true, true});
}

Object* PoolManager::Acquire(Template* source, Object* parent) {
  if (!source) {
    Log::Error("[PoolManager] Acquire source is null");
    return nullptr;
  }
  const auto pool = poolBySource.find(source);
  if (pool == poolBySource.end()) {
    Log::Error("[PoolManager] No pool for source: " + source->Name);
    return nullptr;
  }
  Object& copy = pool->second->Acquire();
  if (parent) copy.SetParent(parent);
  source->Restore(copy);
  return &copy;
}

void PoolManager::Release(Object* copy) {
  if (!copy) return;
  const auto source = instanceToSource.find(copy->InstanceId());
  if (source == instanceToSource.end()) {
    Log::Warning("[PoolManager] Release unknown instance: " + copy->Name);
    return;
  }
  PoolManagerPool& pool = *poolBySource.at(source->second);
  instanceToSource.erase(source);
  pool.Release(*copy);
}

}  // namespace Tovalen
