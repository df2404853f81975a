// What the servers have sent in this run of the game. Not saved.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct ServerRowData {
  int ServerNo = 0;
  Dic<std::string, std::string> ServerName;  // by language
  bool IsOpen = false;
  bool IsNew = false;
  bool IsTestServer = false;
  std::vector<std::string> LanguageList;
  int SortOrder = 0;
  Dic<std::string, int> LanguageSortOrder;
};

struct ServerInfoContainer {
  std::vector<ServerRowData> ServerList;
  float AppVersion = 0;  // the lowest version that may play
  int GameVersion = 0;  // the lowest data version that may play
  float ReviewVersion = 0;  // the version that a store examines
  bool Connection = true;  // the servers take players
};

struct ServerNoticeRowData {
  std::string KR;
  std::string US;  // also stands in for those that are missing
  std::string JP;
  std::string CN;
  std::string TW;
  std::string VN;
  FIELDS(ServerNoticeRowData, KR, US, JP, CN, TW, VN)
};

// Notices that run over the screen.
struct ServerNoticeContainer {
  bool IsLoop = false;
  float LoopWaitTime = 180;  // seconds from one round to the next
  std::vector<ServerNoticeRowData> NoticeList;
  float ShowTime = 15;  // seconds
  FIELDS(ServerNoticeContainer, IsLoop, LoopWaitTime, NoticeList, ShowTime)
};

// Who may play while the servers are down, and when that is.
struct ServerWhiteListContainer {
  std::vector<std::string> PlayfabIdList;
  std::string ServerDownStart;  // as text; so is the next
  std::string ServerDownEnd;
  FIELDS(ServerWhiteListContainer, PlayfabIdList, ServerDownStart, ServerDownEnd)
};

// Which features the servers have switched on, by name.
struct ServerFeatureGateContainer {
  Dic<std::string, bool> FeatureGateDic;
  FIELDS(ServerFeatureGateContainer, FeatureGateDic)
};

}  // namespace Tovalen
