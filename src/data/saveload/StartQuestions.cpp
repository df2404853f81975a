#include "data/saveload/StartQuestions.h"

#include "core/CustomLog.h"
#include "core/SystemManager.h"
#include "core/system/AppSystem.h"

namespace Tovalen {

Routine AskToTryAgain() {
  CustomLog::DevelopWarning("The servers can't be reached; trying again");
  co_await RealSeconds(5);
}

Routine AskForServerCopy(DateTime savedAt) {
  CustomLog::DevelopWarning("Going on from the servers' copy of " + savedAt.Format());
  co_return;
}

Routine WarnOfDeviceChanges() {
  co_await RealSeconds(2);
}

Routine TellToQuit(std::string_view textKey) {
  CustomLog::ErrorStop(textKey);
  SystemManager::GetInstance().AppSys->OnGameQuit();
  while (true) co_await NextFrame();
}

}  // namespace Tovalen
