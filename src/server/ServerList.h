// The list of game servers, and what they ask of the game.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct ServerRowData;

class ServerInfoLoadSystem {
 public:
  Routine OnLoadServerInfo();  // fills DataManager.serverInfoContainer
};

// Finds the servers that a player can choose. Pointers hold until the list is loaded anew; null stands for none.
class ServerSelectAndConnectSystem {
 public:
  // Leaves the servers for the game's language, in the order that this language has for them.
  void OnSetCustomMyLanguageServerList(std::vector<ServerRowData>& list) const;

  bool ShouldShowTestServers() const;
  std::vector<const ServerRowData*> GetVisibleServerList() const;
  const ServerRowData* GetFirstVisibleServerDataOrDefault() const;
  const ServerRowData* GetLastNumberServerDataFromVisibleList() const;  // the one with the highest number

  const ServerRowData* GetServerDataFromServerList(int serverNo) const;  // a number without a row is reported
  const ServerRowData* GetSelectedServerDataOrDefault(int serverNo) const;
  bool IsServerOpened(int serverNo) const;

  // --- Where the account has played ---
  int GetLastConnectServerNo() const;  // 0: nowhere yet
  const ServerRowData* GetLastConnectServerDataOrDefault() const;
  const ServerRowData* GetUseServerLastDataOrDefault() const;  // the newest server of the account
  void OnSetLastConnectServer(int serverNo);
};

// Versions are told apart by two decimals: 1.2 is newer than 1.19.
int VersionNumber(double version);
int AppVersionNumber();  // of this build

// A build that a store examines shows everything that players will see later.
class ServerAppleReviewVersionSystem {
 public:
  bool IsAppleReviewVersion() const;
  void OnCheckSetReviewVersionTutorialOff();
};

class ServerMarketMoveSystem {
 public:
  static void OnGoToMarket();  // opens the game's page in the store, and ends the game
  static Routine TellToUpdate();  // never ends: its button leads there
};

}  // namespace Tovalen
