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
#include "data/tables/StringFilterSTO.h"
#include "server/ServerList.h"
#include "server/TitleData.h"

namespace Tovalen {

namespace {

std::string ServerDownText() {
  const DateTime start = ServerWhiteListLoadSystem::GetServerDownStartDateTimeLocal();
  const DateTime end = ServerWhiteListLoadSystem::GetServerDownEndDateTimeLocal();
  return (start.IsSet() ? start.Format("MM-dd HH:mm") : "") + (end.IsSet() ? "~" + end.Format("MM-dd HH:mm") : "");
}

}  // namespace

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
  player.PlayDays = 1;
}

void LogOnUserSystem::OnSetLogOnUserData() {
  GetData::PlayerTitleData().TodayStartDateTime = GetDateTime::GetServerTime();
}

bool StringFilterSystem::IsStringFilterPassTrue(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return std::ranges::none_of(StringFilterSTO::GetInstance().FilterList,
                              [&](const FilterRowData& row) { return lower.find(row.Filter) != std::string::npos; });
}

}  // namespace Tovalen
