// The base of every manager: one component on an object of its own that outlives the scenes, made at its first use.
//
//   class ItemManager : public Singleton<ItemManager> { ... };
//   ItemManager::GetInstance().OnInit();
#pragma once

#include <typeinfo>

#include "engine/Log.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {

// A new object that survives scene loads, named after the type without its namespaces.
Object& MakeManagerObject(const std::type_info& type);

// The first component of exactly that type, in any scene.
Component* FindManager(const std::type_info& type);

template <class T>
class Singleton : public Component {
 public:
  // The one in the scenes; made when there is none.
  static T& GetInstance() {
    if (!instance) instance = static_cast<T*>(FindManager(typeid(T)));
    if (!instance) instance = MakeManagerObject(typeid(T)).template Add<T>();
    return *instance;
  }

  static bool CheckInstance() { return static_cast<bool>(instance); }

  void OnDestroy() override {
    if (instance.Get() != this) return;
    Log::Warning(GetObject().Name + "Destroy");
    instance = nullptr;
  }

 private:
  static inline Ref<T> instance;
};

}  // namespace Tovalen
