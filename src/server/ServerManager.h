// What the game servers say, and what they are told.
//
// The start of the game goes through some of these systems one after the other and awaits their routines. Each of those
// ends when the game can go on; until then there is a notice with a button whenever something fails.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ServerAppleReviewVersionSystem;
class ServerEventLogSystem;
class ServerFeatureGateCheckSystem;
class ServerFeatureGateLoadSystem;
class ServerFirstNicknameSystem;
class ServerInfoLoadSystem;
class ServerMarketMoveSystem;
class ServerSelectAndConnectSystem;
class ServerServerTimeSystem;
class ServerTitleNewsSystem;
class ServerUserLanguageSetSystem;
class ServerWhiteListCheckSystem;
class ServerWhiteListLoadSystem;

class ServerManager : public Singleton<ServerManager> {
 public:
  ServerManager();
  ~ServerManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<ServerInfoLoadSystem> ServerInfoLoadSys;  // the list of servers
  std::unique_ptr<ServerTitleNewsSystem> TitleNewsSys;  // news for all players
  std::unique_ptr<ServerUserLanguageSetSystem> UserLanguageSetSys;  // in which language they come
  std::unique_ptr<ServerServerTimeSystem> ServerTimeSys;  // the clock that all rules go by
  std::unique_ptr<ServerEventLogSystem> EventLogSys;  // what the player does, for the operators
  std::unique_ptr<ServerAppleReviewVersionSystem> AppleReviewVersionSys;  // whether a store examines this build
  std::unique_ptr<ServerMarketMoveSystem> MarketMoveSys;  // the way to the store
  std::unique_ptr<ServerSelectAndConnectSystem> SelectAndConnectSys;  // which servers the player sees, and chooses
  std::unique_ptr<ServerFirstNicknameSystem> FirstNicknameSys;
  std::unique_ptr<ServerWhiteListLoadSystem> WhiteListLoadSys;  // who may play while the servers are down
  std::unique_ptr<ServerWhiteListCheckSystem> WhiteListCheckSys;
  std::unique_ptr<ServerFeatureGateLoadSystem> FeatureGateLoadSys;  // features that the operators switch on and off
  std::unique_ptr<ServerFeatureGateCheckSystem> FeatureGateCheckSys;
};

}  // namespace Tovalen
