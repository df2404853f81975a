// The list of game servers, and what they ask of the game.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct ServerRowData;

class ServerInfoLoadSystem {
 public:
  static Routine OnLoadServerInfo();  // fills DataManager.serverInfoContainer
};

// Finds the servers that a player can choose. Pointers hold until the list is loaded anew; null stands for none.
class ServerSelectAndConnectSystem {
 public:
  // Leaves the servers for the game's language and those of the player's games, in the order of this language.
  static void OnSetCustomMyLanguageServerList(std::vector<ServerRowData>& list);

  static bool ShouldShowTestServers();
  static std::vector<const ServerRowData*> GetVisibleServerList();
  static const ServerRowData* GetFirstVisibleServerDataOrDefault();
  static const ServerRowData* GetLastNumberServerDataFromVisibleList();  // the one with the highest number

  static const ServerRowData* GetServerDataFromServerList(int serverNo);  // a number without a row is reported
  static bool IsServerOpened(int serverNo);

  // --- Where the account has played ---
  static int GetLastConnectServerNo();  // 0: nowhere yet
  static const ServerRowData* GetLastConnectServerDataOrDefault();
  static const ServerRowData* GetUseServerLastDataOrDefault();  // the newest server of the account
  static void OnSetLastConnectServer(int serverNo);
};

// Versions are told apart by two decimals: 1.2 is newer than 1.19.
int VersionNumber(double version);
int AppVersionNumber();  // of this build

// A build that a store examines shows everything that players will see later.
class ServerAppleReviewVersionSystem {
 public:
  static bool IsAppleReviewVersion();
  static void OnCheckSetReviewVersionTutorialOff();
};

// The way to the store.
class ServerMarketMoveSystem {
 public:
  static void OnGoToMarket();  // opens the game's page in the store, and ends the game
  static Routine TellToUpdate();  // never ends: its button leads there
};

}  // namespace Tovalen
