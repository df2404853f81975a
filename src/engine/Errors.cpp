#include "engine/Errors.h"

#include <cxxabi.h>

#include "engine/Log.h"

namespace Tovalen {

std::string ReadableName(const std::type_info& type) {
  const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                    std::free);
  std::string name = full ? full.get() : type.name();
  name.erase(std::min(name.find("::{lambda"), name.size()));
  for (const std::string_view space : {"Tovalen::", "(anonymous namespace)::"}) {
    for (size_t at; (at = name.find(space)) != std::string::npos;) name.erase(at, space.size());
  }
  return name;
}

void LogCaught(const std::string& who) {
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Error(who + " failed: " + error.what());
  } catch (...) {
    Log::Error(who + " failed with an unknown exception");
  }
}

}  // namespace Tovalen
