// What the game servers say, and what they are told.
//
// The start of the game goes through some of these systems one after the other and awaits their routines. Each of those
// ends when the game can go on; until then there is a notice with a button whenever something fails.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ServerEventLogSystem;
class ServerServerTimeSystem;

// Systems without state are called by name:
//   server/user/FirstNickname.h
//     ServerFirstNicknameSystem
//   server/user/Nickname.h
//     NicknameSystem: what a player may be called, and what it costs
//     ServerNicknameChangeSystem
//   server/ServerList.h
//     ServerAppleReviewVersionSystem: whether a store examines this build
//     ServerInfoLoadSystem: the list of servers
//     ServerMarketMoveSystem: the way to the store
//     ServerSelectAndConnectSystem: which servers the player sees, and chooses
//   server/TitleData.h
//     ServerFeatureGateLoadSystem: features that the operators switch on and off
//     ServerWhiteListCheckSystem
//     ServerWhiteListLoadSystem: who may play while the servers are down
//   server/TitleNews.h
//     ServerTitleNewsSystem: news for all players
//     ServerUserLanguageSetSystem: in which language they come
class ServerManager : public Singleton<ServerManager> {
 public:
  ServerManager();
  ~ServerManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<ServerServerTimeSystem> ServerTimeSys;  // the clock that all rules go by
  std::unique_ptr<ServerEventLogSystem> EventLogSys;  // what the player does, for the operators
};

}  // namespace Tovalen
