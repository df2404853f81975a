#include "server/ServerManager.h"

#include "common/CustomLog.h"
#include "server/EventLog.h"
#include "server/ServerTime.h"

namespace Tovalen {

ServerManager::ServerManager() = default;
ServerManager::~ServerManager() = default;

void ServerManager::OnInit() {
  ServerTimeSys = std::make_unique<ServerServerTimeSystem>();
  EventLogSys = std::make_unique<ServerEventLogSystem>();
  CustomLog::ErrorListener = [](std::string_view message) { GetInstance().EventLogSys->OnErrorLog(message); };
}

}  // namespace Tovalen
