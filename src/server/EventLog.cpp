#include "server/EventLog.h"

#include <SDL_platform.h>

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "data/BuildLocalSettingData.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "engine/Number.h"
#include "engine/data/Record.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr double ErrorAgainSeconds = 300;

using Field = std::pair<std::string_view, JsonValue>;

void Add(JsonValue& body, std::initializer_list<Field> fields) {
  for (const auto& [key, value] : fields) body.GetOrAdd(key) = value;
}

std::string_view Platform() {
  const std::string_view name = SDL_GetPlatform();
  return name == "Mac OS X" ? "macOS" : name;
}

JsonValue CommonLogData() {
  const DataManager& data = DataManager::GetInstance();
  JsonValue body;
  Add(body, {{"ServerNo", std::to_string(data.UseServerNo)},
             {"MarketName", NameOf(GetDataRealTime.CurrentMarket)},
             {"LocalSaveVersion", data.IsDoneLoadPlayerData ? std::to_string(data.PlayerUseData->Version) : "Unknown"},
             {"BuildVersion", std::to_string(BuildLocalSettingData::Get().GameVersion)},
             {"AppVersion", TOVALEN_VERSION},
             {"Platform", Platform()},
             {"ClientTimestamp", DeviceClock::Get().UtcNow().Format()},
             {"PlayDay", "1"}});
  return body;
}

void AddPlayerContextLogData(JsonValue& body) {
  const PlayerData& player = GetData::Player();
  const bool isLoaded = DataManager::GetInstance().IsDoneLoadPlayerData;
  const auto known = [&](int64_t number) { return std::to_string(isLoaded ? number : 0); };
  const auto amountOf = [&](std::string_view itemKey) {
    const ItemInventoryData* item = player.PlayerInventoryUseData.ItemInventoryDic.Find(itemKey);
    return known(item ? item->Amount.Get() : 0);
  };
  Add(body, {{"PlayerLevel", known(player.PlayerTitleUseData.Level)},
             {"StageLevel", known(player.MainStagePlayUseData.StageLevel)},
             {"ClassLevel", known(player.ContentPlayUseData.ClassChallengeLevel)},
             {"DiamondAmount", amountOf("Item_Diamond")},
             {"SoulStoneAmount", amountOf("Item_Soul_Stone")},
             {"PayerTier", ServerEventLogSystem::PayerTier()}});
}

void Send(PlayfabPlayerEventEnum event, const JsonValue& body) {
  ServerEventLogSystem::Write(event, body);
}

JsonValue SharedFields() {
  JsonValue body = CommonLogData();
  AddPlayerContextLogData(body);
  return body;
}

JsonValue Body(std::string_view subType, std::initializer_list<Field> fields) {
  JsonValue body = SharedFields();
  Add(body, {{"SubType", subType}});
  Add(body, fields);
  return body;
}

template <class T>
std::string Joined(const std::vector<T>& parts) {
  std::string all;
  for (const T& part : parts) {
    if (&part != &parts.front()) all += ',';
    if constexpr (std::is_same_v<T, std::string>) all += part;
    if constexpr (std::is_same_v<T, int>) all += std::to_string(part);
  }
  return all;
}

Routine SendOnceSignedIn(PlayfabPlayerEventEnum event, JsonValue body) {
  if (!DataManager::GetInstance().IsDoneLogin) co_await Until([] { return DataManager::GetInstance().IsDoneLogin; });
  Send(event, body);
}

}  // namespace

namespace EventValue {

JsonValue Of(std::string_view text) {
  return text;
}
JsonValue Of(int64_t number) {
  return std::to_string(number);
}
JsonValue Of(double number) {
  return FormatNumber(number, "0.####");
}
JsonValue Of(bool isSet) {
  return isSet ? "True" : "False";
}
JsonValue Of(const std::vector<std::string>& texts) {
  return Joined(texts);
}
JsonValue Of(const std::vector<int>& numbers) {
  return Joined(numbers);
}
JsonValue Of(const PostboxPostRowData& post) {
  return ToJson(post);
}

}  // namespace EventValue

ServerEventLogSystem::ServerEventLogSystem() : Batches(std::make_unique<BatchEventLogger>(&Write, &SharedFields)) {}
ServerEventLogSystem::~ServerEventLogSystem() = default;

void ServerEventLogSystem::Write(PlayfabPlayerEventEnum event, const JsonValue& body) {
  Services::Get().Player.WritePlayerEvent(NameOf(event), ToJson(body));
}

JsonValue ServerEventLogSystem::MakeBody(std::string_view subType, std::span<const std::string_view> fields,
                                         std::initializer_list<JsonValue> values) {
  JsonValue body = Body(subType, {});
  const JsonValue* value = values.begin();
  for (const std::string_view field : fields) {
    const size_t sign = field.find('=');
    const bool isFixed = sign != std::string_view::npos;
    body.GetOrAdd(field.substr(0, sign)) = isFixed ? JsonValue(field.substr(sign + 1)) : *value++;
  }
  return body;
}

void ServerEventLogSystem::OnSendPartnerStarMilestoneLogs(const std::vector<std::string>& partnerStars) {
  if (partnerStars.empty()) return;
  Send(Content_Play, Body("Partner_Star_Milestone",
                          {{"Count", std::to_string(partnerStars.size())}, {"PartnerStars", Joined(partnerStars)}}));
}

void ServerEventLogSystem::OnSendRiteUpgradeLogs(const std::vector<std::string>& slots) {
  if (slots.empty()) return;
  Send(Content_Play, Body("Content", {{"ContentName", "Rite_Upgrade"},
                                      {"Count", std::to_string(slots.size())},
                                      {"RiteSlots", Joined(slots)},
                                      {"Season", "0"}}));
}

void ServerEventLogSystem::OnPetSummonGachaLog(std::string_view summonKey, int count, const ItemAmounts& drawn,
                                               bool isAdGacha, bool isUseTicket) {
  const auto flag = [](bool isSet) { return EventValue::Of(isSet).AsText(); };
  Send(Gacha_Claim, Body("Gacha_Claim", {{"GachaId", summonKey == "Pet_Summon_Partner_Soul_Stone" ? "Partner" : "None"},
                                         {"IsAdAndTicket", flag(isAdGacha) + "|" + flag(isUseTicket)},
                                         {"Count", std::to_string(count)},
                                         {"ItemList", EventValue::Of(drawn)}}));
}

void ServerEventLogSystem::OnServerPostClaimLog(int postNo, const std::vector<ItemInventoryData>& claimed) {
  Send(Postbox_Item_Claim, Body("Online", {{"PostNo", std::to_string(postNo)}, {"ClaimedItems", ToJson(claimed)}}));
}

void ServerEventLogSystem::OnPurchaseLog(BuildMarketEnum market, std::string_view productId) {
  SendOnceSignedIn(Purchase, Body("Purchase", {{"Market", NameOf(market)}, {"ProductId", productId}}));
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
             {"TermsAgreed", EventValue::Of(device.GetTermsAgreeIntBool())}});
  Send(System_Event, body);
}

void ServerEventLogSystem::OnCheckFaultNicknameAndLog() {
  const std::string& nickname = GetData::UserInfo().DisplayNickname;
  if (nickname.find(' ') == std::string::npos && nickname.find("\u3000") == std::string::npos) return;
  Send(System_Event, Body("Nickname_Change", {{"ErrorId", "NicknameSpacebar"}, {"SpaceBarNickname", nickname}}));
}

void ServerEventLogSystem::OnErrorLog(std::string_view message) {
  const auto [sent, isNew] = errorsSentAt.try_emplace(std::string(message), Time.Real);
  if (!isNew && Time.Real - sent->second < ErrorAgainSeconds) return;
  sent->second = Time.Real;
  Send(Client_Error_Log, Body("Error", {{"Message", message}}));
}

}  // namespace Tovalen
