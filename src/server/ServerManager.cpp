#include "server/ServerManager.h"

#include "server/EventLog.h"
#include "server/FirstNickname.h"
#include "server/ServerList.h"
#include "server/ServerTime.h"
#include "server/TitleData.h"
#include "server/TitleNews.h"

namespace Tovalen {

ServerManager::ServerManager() = default;
ServerManager::~ServerManager() = default;

void ServerManager::OnInit() {
  ServerInfoLoadSys = std::make_unique<ServerInfoLoadSystem>();
  TitleNewsSys = std::make_unique<ServerTitleNewsSystem>();
  UserLanguageSetSys = std::make_unique<ServerUserLanguageSetSystem>();
  ServerTimeSys = std::make_unique<ServerServerTimeSystem>();
  EventLogSys = std::make_unique<ServerEventLogSystem>();
  AppleReviewVersionSys = std::make_unique<ServerAppleReviewVersionSystem>();
  MarketMoveSys = std::make_unique<ServerMarketMoveSystem>();
  SelectAndConnectSys = std::make_unique<ServerSelectAndConnectSystem>();
  FirstNicknameSys = std::make_unique<ServerFirstNicknameSystem>();
  WhiteListLoadSys = std::make_unique<ServerWhiteListLoadSystem>();
  WhiteListCheckSys = std::make_unique<ServerWhiteListCheckSystem>();
  FeatureGateLoadSys = std::make_unique<ServerFeatureGateLoadSystem>();
  FeatureGateCheckSys = std::make_unique<ServerFeatureGateCheckSystem>();
  IsDone = true;
}

}  // namespace Tovalen
