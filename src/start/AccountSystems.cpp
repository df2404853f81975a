#include "start/AccountSystems.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/BuildLocalSettingData.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/ServerRecords.h"
#include "post/PostTable.h"
#include "server/ServerList.h"
#include "server/TitleData.h"
#include "services/Services.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

namespace {

// A line of its own, if anything is known of it.
std::string ServerDownText() {
  const DateTime start = ServerWhiteListLoadSystem::GetServerDownStartDateTimeLocal();
  const DateTime end = ServerWhiteListLoadSystem::GetServerDownEndDateTimeLocal();
  const std::string from = start.IsSet() ? start.Format("MM-dd HH:mm") : "";
  const std::string to = end.IsSet() ? "~" + end.Format("MM-dd HH:mm") : "";
  return (from + to).empty() ? "" : "\n" + from + to;
}

}  // namespace

Routine NetworkCheckSystem::OnCheckNetworkConnectedAndStop() {
  if (Services::Get().IsReachable()) co_return;
  Alert::FlowNotice::Key("Lang_Server_Network_Check_System_Not_Reachable_Description");
  co_await Until([] { return Services::Get().IsReachable(); });
}

Routine GameConnectionSystem::OnWaitConnectionCheck() {
  if (DataManager::GetInstance().serverInfoContainer->Connection) co_return;
  if (ServerWhiteListCheckSystem::IsVerifyWhiteList()) {
    Alert::FlowNotice::Text("Whitelist is true");
  } else {
    const std::string closed = GetWord::Key("Lang_Server_Select_System_Not_Open", {ServerDownText()});
    co_await TellToQuit(closed);
  }
}

Routine MarketVersionSystem::OnWaitMarketVersionCheck() {
  const ServerInfoContainer& server = *DataManager::GetInstance().serverInfoContainer;
  const bool isNewEnough = BuildLocalSettingData::Get().GameVersion >= server.GameVersion &&
                           AppVersionNumber() >= VersionNumber(server.AppVersion);
  if (!isNewEnough) co_await ServerMarketMoveSystem::TellToUpdate();
}

bool FirstUserSystem::IsFirstUser() {
  return GetData::Player().PlayDays == 0;
}

void FirstUserSystem::OnSetFirstUserData() {
  PlayerData& player = GetData::Player();
  player.PlayerTitleUseData.TodayStartDateTime = GetDateTime::GetServerTime();
  player.TodayDateInt = GetDateTime::GetServerTodayInt();
  player.PlayerTitleUseData.NewDayList.push_back(GetDateTime::GetServerToday());
  PostPushSystem::OnGiftStarterToPost();
  PostPushSystem::OnGiftDailyToPost();
  PlayerDataRecordSystem::OnSetPlayDaysPlus();
}

void LogOnUserSystem::OnSetLogOnUserData() {
  GetData::PlayerTitleData().TodayStartDateTime = GetDateTime::GetServerTime();
}

}  // namespace Tovalen
