// Errors stay where they happen: what one listener or component throws is told in the log, and all others go on.
#pragma once

#include <typeinfo>

namespace Tovalen {

// A type as people write it; a lambda by the function in which it stands.
std::string ReadableName(const std::type_info& type);

// Logs the exception that is being handled.
void LogCaught(const std::string& who);

// Runs the call. `who` is asked for a name only when something goes wrong.
template <class Call, class Who>
void Contain(Call&& call, Who&& who) {
  try {
    call();
  } catch (...) {
    LogCaught(who());
  }
}

}  // namespace Tovalen
