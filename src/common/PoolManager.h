// Scene objects that come and go all the time are lent out and taken back in place of being made and destroyed.
#pragma once

#include "engine/scene/Singleton.h"
#include "engine/scene/Template.h"

namespace Tovalen {

struct PoolManagerSettings {
  Template* Source = nullptr;
  int InitialSize = 0;  // copies made at once with InitialiseOnStart
  int MaximumSize = 0;  // of idle copies; more can be in use
  bool InitialiseOnStart = false;
  bool DontDestroyOnLoad = false;  // idle copies wait in a holder of their own
};

// The copies of one template. The one that has waited longest goes first.
class PoolManagerPool {
 public:
  PoolManagerPool(const PoolManagerSettings& settings, Object& root, std::function<void(Object&)> onAcquire);

  Template& Source() const { return *source; }
  Object& Acquire();
  void Release(Object& copy);

 private:
  std::deque<Ref<Object>> available;
  Template* source;
  Object* root;
  size_t maximumSize;
  std::function<void(Object&)> onAcquire;
};

class PoolManager;

// The pools of fighters, drops and pointers.
class ObjectPoolDefaultSystem {
 public:
  static void OnSetFirst(PoolManager& manager);
};

// One pool for each effect, filled ahead so that the first hit doesn't stutter.
class ObjectPoolEffectSystem {
 public:
  static void SetEffectPrefabToPool(PoolManager& manager);
};

class PoolManager : public Singleton<PoolManager> {
 public:
  // What can be lent out, by name. Features put their templates here before OnInit makes the pools; OnInit itself adds
  // the effects of assets/effects.txt.
  TemplateDic PrefabDic;
  TemplateDic EffectPrefabDic;
  TemplateDic BulletPrefabDic;  // made at the first shot

  Dic<std::string, PoolManagerPool*> ObjectPoolDic;

  void OnInit();

  // The pool of the template, made when there is none yet.
  PoolManagerPool* CreatePool(const PoolManagerSettings& settings);
  void SetCreateObjectPool(Template& source, int count);

  // An active copy, in the parent when one is given; it keeps its place in the world. None when there is no pool.
  Object* Acquire(Template* source, Object* parent = nullptr);
  // Ends the life of the copy: whoever still refers to it finds nothing.
  void Release(Object* copy);

  Object* GetPrefab(std::string_view name, Object* parent = nullptr) { return Acquire(PrefabDic.Find(name), parent); }
  Object* GetEffect(std::string_view name, Object* parent = nullptr) {
    return Acquire(EffectPrefabDic.Find(name), parent);
  }
  void ReleasePrefab(Object* copy) { Release(copy); }
  void ReleaseEffect(Object* copy) { Release(copy); }

 private:
  std::unordered_map<const Template*, std::unique_ptr<PoolManagerPool>> poolBySource;
  std::unordered_map<int, Template*> instanceToSource;  // of the copies now lent out, by instance id
  Object* poolRoot = nullptr;
};

}  // namespace Tovalen
