// Documents of the document store that are managed outside of the game.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

// A game server that players can choose.
struct FirestoreServerData {
  int ServerNo = 0;
  Dic<std::string, std::string> ServerName;  // by name of the language
  bool IsOpen = false;
  bool IsNew = false;
  bool IsTestServer = false;
  std::vector<std::string> LanguageList;
  std::string Platform = "all";  // or "google" or "apple"
  int SortOrder = 0;
  Dic<std::string, int> LanguageSortOrder;
  FIELDS(FirestoreServerData, ServerNo, ServerName, IsOpen, IsNew, IsTestServer, LanguageList, Platform, SortOrder,
         LanguageSortOrder)
};

// What the servers ask of the game, one for each platform.
struct FirestoreServerListMeta {
  int GameVersion = 0;  // the lowest data version that may play
  float AppVersion = 0;  // the lowest version that may play
  float ReviewVersion = 0;  // the version that a store examines
  bool Connection = true;  // the servers take players
  std::string Platform;
  FIELDS(FirestoreServerListMeta, GameVersion, AppVersion, ReviewVersion, Connection, Platform)
};

// Mail to one player or to whole servers. The lists are texts with commas; those of titles and languages go together,
// and so do those of items and amounts.
struct ServerPostboxData {
  int No = 0;
  std::string TitleList;
  std::string LanguageList;
  DateTime StartDateTime;
  DateTime EndDateTime;
  std::string ItemKeyList;
  std::string ItemAmountList;
  std::string ShopKey;
  std::string ItemPackKey;
  std::string PlatForm;
  FIELDS(ServerPostboxData, No, TitleList, LanguageList, StartDateTime, EndDateTime, ItemKeyList, ItemAmountList,
         ShopKey, ItemPackKey, PlatForm)
};

// The body of mail to a group of players.
struct FirestoreGroupPostJsonData {
  std::string Title;
  std::vector<std::string> ItemKeyList;
  std::vector<ObscuredLong> ItemAmountList;  // goes with ItemKeyList
  std::string PlayfabIds;  // who gets it, with commas
  DateTime EndDateTime;
  FIELDS(FirestoreGroupPostJsonData, Title, ItemKeyList, ItemAmountList, PlayfabIds, EndDateTime)
};

// What the servers keep of an account to count changes of the device.
struct TotalUserInfo {
  std::string PlayfabId;
  std::string DeviceChangeId;
  std::string DeviceChangeLastDateTime;  // yyyy-MM-dd HH:mm:ss
  int DeviceChangeDailyCount = 0;
  FIELDS(TotalUserInfo, PlayfabId, DeviceChangeId, DeviceChangeLastDateTime, DeviceChangeDailyCount)
};

struct TotalUserInfoBackupData {
  std::string BackupDate;  // yyyy-MM-dd
  std::string BackupPlayerDataJson;  // compressed
  FIELDS(TotalUserInfoBackupData, BackupDate, BackupPlayerDataJson)
};

}  // namespace Tovalen
