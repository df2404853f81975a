#include "engine/scene/Singleton.h"

#include <cxxabi.h>

namespace Tovalen {

Object& MakeManagerObject(const std::type_info& type) {
  const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                    std::free);
  std::string name = full ? full.get() : type.name();
  name.erase(0, name.rfind(':') + 1);
  Log::Warning("Manager: " + name);
  return Scenes::Get().Kept().AddChild(std::move(name));
}

}  // namespace Tovalen
