#include "engine/scene/Singleton.h"

#include "engine/Errors.h"

namespace Tovalen {

Object& MakeManagerObject(const std::type_info& type) {
  std::string name = ReadableName(type);
  name.erase(0, name.rfind(':') + 1);
  Log::Warning("Manager: " + name);
  return Scenes::Get().Kept().AddChild(std::move(name));
}

Component* FindManager(const std::type_info& type) {
  Component* found = nullptr;
  const auto look = [&](const Object& object) {
    for (const auto& component : object.Components()) {
      const Component& own = *component;
      if (!found && typeid(own) == type) found = component.get();
    }
  };
  Scenes::Get().Current().Visit(look);
  if (!found) Scenes::Get().Kept().Visit(look);
  return found;
}

}  // namespace Tovalen
