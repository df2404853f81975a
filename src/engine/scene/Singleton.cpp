#include "engine/scene/Singleton.h"

#include "engine/Errors.h"

namespace Tovalen {

Object& MakeManagerObject(const std::type_info& type) {
  std::string name = ReadableName(type);
  name.erase(0, name.rfind(':') + 1);
  Log::Warning("Manager: " + name);
  return Scenes::Get().Kept().AddChild(std::move(name));
}

}  // namespace Tovalen
