#include "server/EventLog.h"

#include <SDL_platform.h>

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "data/BuildLocalSettingData.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/ServerDocuments.h"
#include "data/records/UserInfoData.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"
#include "engine/loop/DeviceClock.h"
#include "server/DeviceChange.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

using Field = std::pair<std::string_view, JsonValue>;

void Add(JsonValue& body, std::initializer_list<Field> fields) {
  for (const auto& [key, value] : fields) body.GetOrAdd(key) = value;
}

std::string Text(int64_t number) {
  return std::to_string(number);
}

std::string_view Flag(bool isSet) {
  return isSet ? "True" : "False";
}

std::string_view Platform() {
  const std::string_view name = SDL_GetPlatform();
  return name == "Mac OS X" ? "macOS" : name;
}

JsonValue CommonLogData() {
  const DataManager& data = DataManager::GetInstance();
  JsonValue body;
  Add(body, {{"ServerNo", Text(data.UseServerNo)},
             {"MarketName", NameOf(GetDataRealTime.CurrentMarket)},
             {"LocalSaveVersion", data.IsDoneLoadPlayerData ? Text(data.PlayerUseData->Version) : "Unknown"},
             {"BuildVersion", Text(BuildLocalSettingData::Get().GameVersion)},
             {"AppVersion", TOVALEN_VERSION},
             {"Platform", Platform()},
             {"ClientTimestamp", DeviceClock::Get().UtcNow().Format()},
             {"PlayDay", "1"}});
  return body;
}

void AddPlayerContextLogData(JsonValue& body) {
  const PlayerData& player = GetData::Player();
  const bool isLoaded = DataManager::GetInstance().IsDoneLoadPlayerData;
  const auto known = [&](int64_t number) { return Text(isLoaded ? number : 0); };
  const auto amountOf = [&](std::string_view itemKey) {
    const ItemInventoryData* item = player.PlayerInventoryUseData.ItemInventoryDic.Find(itemKey);
    return known(item ? item->Amount.Get() : 0);
  };
  Add(body, {{"PlayerLevel", known(player.PlayerTitleUseData.Level)},
             {"StageLevel", known(player.MainStagePlayUseData.StageLevel)},
             {"ClassLevel", known(player.ContentPlayUseData.ClassChallengeLevel)},
             {"DiamondAmount", amountOf("Item_Diamond")},
             {"SoulStoneAmount", amountOf("Item_Soul_Stone")},
             {"PayerTier", "Unknown"}});
}

void Send(PlayfabPlayerEventEnum event, const JsonValue& body) {
  Services::Get().Player.WritePlayerEvent(NameOf(event), ToJson(body));
}

void Write(PlayfabPlayerEventEnum event, std::string_view subType, std::initializer_list<Field> fields) {
  JsonValue body = CommonLogData();
  AddPlayerContextLogData(body);
  Add(body, {{"SubType", subType}});
  Add(body, fields);
  Send(event, body);
}

}  // namespace

void ServerEventLogSystem::OnErrorLog(std::string_view message) {
  if (message == prevErrorLogMessage) return;
  prevErrorLogMessage = message;
  Write(PlayfabPlayerEventEnum::Client_Error_Log, "Error", {{"Message", message}});
}

void ServerEventLogSystem::OnAuthFlowLog(std::string_view step, std::string_view detail) {
  if (!DataManager::GetInstance().IsDoneLogin) return;
  const PlayerPrefsSystem& device = *SystemManager::GetInstance().PlayerPrefsSys;
  JsonValue body = CommonLogData();
  Add(body, {{"SubType", "Auth_Flow"},
             {"Step", step},
             {"Detail", detail},
             {"AutoLoginType", device.GetLoginTypeStringOrDefault()},
             {"BuildMarket", NameOf(GetDataRealTime.CurrentMarket)},
             {"TermsAgreed", Flag(device.GetTermsAgreeIntBool())}});
  Send(PlayfabPlayerEventEnum::System_Event, body);
}

void ServerEventLogSystem::OnServerSaveLog(std::string_view logName) {
  Write(PlayfabPlayerEventEnum::System_Event, "Server_Save", {{"LogName", logName}});
}

void ServerEventLogSystem::OnCheckFaultNicknameAndLog() {
  const std::string& nickname = GetData::UserInfo().DisplayNickname;
  if (nickname.find(' ') == std::string::npos && nickname.find("\u3000") == std::string::npos) return;
  Write(PlayfabPlayerEventEnum::System_Event, "Nickname_Change",
        {{"ErrorId", "NicknameSpacebar"}, {"SpaceBarNickname", nickname}});
}

void ServerEventLogSystem::OnLevelUpLog() {
  Write(PlayfabPlayerEventEnum::Content_Play, "Level", {});
}

void ServerEventLogSystem::OnDeviceChangeLog(int clientDataVersion, int serverDataVersion, bool isServerDataUsed) {
  Write(PlayfabPlayerEventEnum::Security_Event, "Device_Change",
        {{"ClientVersion", Text(clientDataVersion)},
         {"ServerVersion", Text(serverDataVersion)},
         {"ServerLoad", Flag(isServerDataUsed)},
         {"DeviceID", GetDeviceId()}});
}

void ServerEventLogSystem::OnDeviceChangeOverLog() {
  Write(PlayfabPlayerEventEnum::System_Event, "Device_Change_Over",
        {{"Count", DataManager::GetInstance().TotalUserInfoUseData->DeviceChangeDailyCount}});
}

void ServerEventLogSystem::OnInventoryAddOverflow(std::string_view itemKey, int64_t itemAmount) {
  Write(PlayfabPlayerEventEnum::Inventory_Event, "Overflow_Add",
        {{"itemKey", itemKey}, {"itemAmount", Text(itemAmount)}});
}

void ServerEventLogSystem::OnHighClassGetItemLog(std::string_view itemKey, int classGrade) {
  if (classGrade != 6 && classGrade != 7) return;
  Write(classGrade == 6 ? PlayfabPlayerEventEnum::Item_Get_Class_6 : PlayfabPlayerEventEnum::Item_Get_Class_7,
        "Item_Class_High", {{"ItemKey", itemKey}});
}

}  // namespace Tovalen
