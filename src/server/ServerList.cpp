#include "server/ServerList.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ServerDocuments.h"
#include "data/records/ServerRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/Log.h"
#include "engine/OpenUrl.h"
#include "engine/data/OldRecord.h"
#include "save/ClientSave.h"
#include "server/TitleData.h"
#include "server/user/UserInfo.h"
#include "services/DocumentStore.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

const std::vector<ServerRowData>& All() {
  return DataManager::GetInstance().serverInfoContainer->ServerList;
}

const ServerRowData* FindServer(int serverNo) {
  const auto server = std::ranges::find(All(), serverNo, &ServerRowData::ServerNo);
  return server == All().end() ? nullptr : &*server;
}

// Chinese stands for its simplified form, in which it is mostly written.
std::string_view OtherNameOf(std::string_view language) {
  if (language == "Chinese") return "ChineseSimplified";
  return language == "ChineseSimplified" ? "Chinese" : language;
}

bool IsLanguageCorrect(const ServerRowData& server, std::string_view language) {
  return server.LanguageList.empty() || std::ranges::any_of(server.LanguageList, [&](const std::string& entry) {
           return entry == "All" || entry == "all" || entry == language || entry == OtherNameOf(language);
         });
}

int SortOrderFor(const ServerRowData& server, std::string_view language) {
  const int* order = server.LanguageSortOrder.Find(language);
  if (!order) order = server.LanguageSortOrder.Find(OtherNameOf(language));
  return order ? *order : server.SortOrder;
}

ServerRowData ConvertToServerRowData(FirestoreServerData server) {
  return {.ServerNo = server.ServerNo,
          .ServerName = std::move(server.ServerName),
          .IsOpen = server.IsOpen,
          .IsNew = server.IsNew,
          .IsTestServer = server.IsTestServer,
          .LanguageList = std::move(server.LanguageList),
          .SortOrder = server.SortOrder,
          .LanguageSortOrder = std::move(server.LanguageSortOrder)};
}

}  // namespace

Routine ServerInfoLoadSystem::OnLoadServerInfo() {
  const std::string platform = GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore ? "apple" : "google";
  Answer<Document> metaAnswer;
  co_await AskUntilAnswered("[ServerListLoad] 메타 정보 로드 실패: ", metaAnswer,
                            [&platform] { return Services::Get().Documents.Get("ServerListMeta", platform); });
  FirestoreServerListMeta meta;
  if (metaAnswer.IsFound()) {
    std::vector<std::string> faults;  // a mistyped version opens no server that is closed
    const JsonResult result = FromOldJson(metaAnswer.Value.Json, meta, faults);
    if (!result) faults.push_back(result.Message());
    for (const std::string& fault : faults) CustomLog::ErrorStop("[ServerListLoad] 메타 정보 파싱 실패: " + fault);
  }

  const DocumentQuery query{"ServerList", {{"Platform", {platform, "all"}}}, "SortOrder"};
  Answer<std::vector<Document>> answer;
  co_await AskUntilAnswered("[ServerListLoad] 서버 리스트 로드 실패: ", answer,
                            [&query] { return Services::Get().Documents.Query(query); });
  std::vector<ServerRowData> servers;
  for (const Document& document : answer.Value) {
    FirestoreServerData server;
    const JsonResult result = FromJson(document.Json, server);
    if (result && server.ServerNo > 0) {
      servers.push_back(ConvertToServerRowData(std::move(server)));
    } else {
      Log::Error("a server of the list can't be read and is left out: " +
                 (result ? document.Id + " has no number" : result.Message()));
    }
  }
  const std::string noServer = GetWord::Key("Lang_Server_Select_System_Not_Open", {""});
  if (servers.empty()) co_await TellToQuit(noServer);

  ServerSelectAndConnectSystem::OnSetCustomMyLanguageServerList(servers);
  *DataManager::GetInstance().serverInfoContainer = {std::move(servers), meta.AppVersion, meta.GameVersion,
                                                     meta.ReviewVersion, meta.Connection};
}

void ServerSelectAndConnectSystem::OnSetCustomMyLanguageServerList(std::vector<ServerRowData>& list) {
  const std::string_view language = NameOf(GetDataRealTime.LanguageUse);
  std::erase_if(list, [&](const ServerRowData& server) {
    return !IsLanguageCorrect(server, language) && !UserInfoCheckSystem::IsUseServer(server.ServerNo);
  });
  std::ranges::stable_sort(list, {}, [&](const ServerRowData& server) {
    return std::pair(SortOrderFor(server, language), -server.ServerNo);
  });
}

bool ServerSelectAndConnectSystem::ShouldShowTestServers() {
  return GetDataRealTime.IsAppleReviewVersion || ServerWhiteListCheckSystem::IsVerifyWhiteListPlayfabId();
}

std::vector<const ServerRowData*> ServerSelectAndConnectSystem::GetVisibleServerList() {
  const bool isTestShown = ShouldShowTestServers();
  std::vector<const ServerRowData*> visible;
  for (const ServerRowData& server : All()) {
    if (isTestShown || !server.IsTestServer) visible.push_back(&server);
  }
  return visible;
}

const ServerRowData* ServerSelectAndConnectSystem::GetFirstVisibleServerDataOrDefault() {
  const std::vector<const ServerRowData*> visible = GetVisibleServerList();
  return visible.empty() ? nullptr : visible.front();
}

const ServerRowData* ServerSelectAndConnectSystem::GetLastNumberServerDataFromVisibleList() {
  const std::vector<const ServerRowData*> visible = GetVisibleServerList();
  const auto last = std::ranges::max_element(visible, {}, &ServerRowData::ServerNo);
  return last == visible.end() ? nullptr : *last;
}

const ServerRowData* ServerSelectAndConnectSystem::GetServerDataFromServerList(int serverNo) {
  const ServerRowData* server = FindServer(serverNo);
  if (!server) CustomLog::ErrorStop("GetServerDataFromServerList Fault : " + std::to_string(serverNo));
  return server;
}

bool ServerSelectAndConnectSystem::IsServerOpened(int serverNo) {
  const ServerRowData* server = GetServerDataFromServerList(serverNo);
  return server && server->IsOpen;
}

int ServerSelectAndConnectSystem::GetLastConnectServerNo() {
  const int onDevice = SystemManager::GetInstance().PlayerPrefsSys->GetLastConnectServerNo();
  return onDevice != 0 ? onDevice : GetData::UserInfo().LastConnectServerNo.Get();
}

const ServerRowData* ServerSelectAndConnectSystem::GetLastConnectServerDataOrDefault() {
  return FindServer(GetLastConnectServerNo());
}

const ServerRowData* ServerSelectAndConnectSystem::GetUseServerLastDataOrDefault() {
  int last = 0;
  for (const PlayerServerInfoData& server : GetData::UserInfo().PlayerServerInfoList) {
    last = std::max<int>(last, server.ServerNo);
  }
  return last == 0 ? nullptr : GetServerDataFromServerList(last);
}

void ServerSelectAndConnectSystem::OnSetLastConnectServer(int serverNo) {
  ObscuredInt& last = GetData::UserInfo().LastConnectServerNo;
  if (last != serverNo) SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest();  // for other devices of the player
  last = serverNo;
  SaveLoadSaveRequestSystem::OnSetClientUserInfoSaveRequest();
  SystemManager::GetInstance().PlayerPrefsSys->OnSetLastConnectServerNo(serverNo);
}

int VersionNumber(double version) {
  return ToInt32(RoundHalfEven(version * 100));
}

int AppVersionNumber() {
  return VersionNumber(std::atof(TOVALEN_VERSION));
}

bool ServerAppleReviewVersionSystem::IsAppleReviewVersion() {
  return VersionNumber(DataManager::GetInstance().serverInfoContainer->ReviewVersion) == AppVersionNumber();
}

void ServerAppleReviewVersionSystem::OnCheckSetReviewVersionTutorialOff() {
  if (IsAppleReviewVersion()) GetDataRealTime.IsAppleReviewVersion = true;
}

Routine ServerMarketMoveSystem::TellToUpdate() {
  return TellToQuit(GetWord::Key("Lang_App_Version_Is_Low_Title"), GetWord::Key("Lang_App_Version_Is_Low_Desc"),
                    OnGoToMarket);
}

void ServerMarketMoveSystem::OnGoToMarket() {
  const BuildMarketEnum market = GetDataRealTime.CurrentMarket;
  if (market == BuildMarketEnum::GooglePlayStore) OpenUrl(GetWord::Key("URL_Google_Market"));
  if (market == BuildMarketEnum::AppStore) OpenUrl(GetWord::Key("URL_IOS_Market"));
  QuitGame();
}

}  // namespace Tovalen
