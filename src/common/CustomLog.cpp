#include "common/CustomLog.h"

#include "common/GetDataRealTime.h"
#include "engine/Log.h"

namespace Tovalen {

void CustomLog::ErrorStop(std::string_view message) {
  Log::Error(message);
  if (GetDataRealTime.IsPlaySceneLoadDone && ErrorListener) ErrorListener(message);
}

void CustomLog::DoOrTell(std::string_view who, std::string_view name, const std::function<void()>& work) {
  try {
    work();
  } catch (const std::exception& error) {
    ErrorStop("[" + std::string(who) + "] " + std::string(name) + " error: " + error.what());
  }
}

void CustomLog::DevelopWarning(std::string_view message) {
  Log::Warning(message);
}

}  // namespace Tovalen
