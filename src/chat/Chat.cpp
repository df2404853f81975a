#include "chat/Chat.h"

#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerCacheData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "engine/Random.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/FrameTime.h"
#include "ranking/RankingManager.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "server/Coupon.h"
#include "server/EventLog.h"
#include "server/ServerManager.h"
#include "server/user/Nickname.h"
#include "services/ChatService.h"
#include "services/PlayerService.h"
#include "services/Services.h"
#include "skin/Skin.h"

namespace Tovalen {
namespace {

constexpr const char* SecretKey = "ChatSecret";
constexpr const char* ChannelName = "ch-1";
constexpr const char* CrierSkin = "Item_Skin_Player_51";
constexpr int MostTries = 3;
constexpr double SecondsBetweenTries = 2;
constexpr size_t MostRows = 100, RowsKept = 50;

ChatService& Service() {
  return Services::Get().Chat;
}

void LogError(const std::string& text) {
  ServerManager::GetInstance().EventLogSys->OnErrorLog("[BackEndChat-Error] " + text);
}

// The code of "/code GOODNIGHT"; blank for other commands.
std::string_view CodeOf(std::string_view command) {
  for (const std::string_view prefix : {"/code ", "/쿠폰 ", "/ㅋㅍ "}) {
    if (command.starts_with(prefix)) return command.substr(prefix.size());
  }
  return {};
}

size_t CountLetters(std::string_view text) {
  size_t letters = 0;
  for (size_t length = 0; !text.empty(); text.remove_prefix(length)) {
    letters += Utf8::First(text, &length) > 0xFFFF ? 2 : 1;
  }
  return letters;
}

PlayerCacheData* Cache() {
  return DataManager::GetInstance().PlayerCacheUseData.get();
}

}  // namespace

Routine TheBackEndStartSystem::OnFirstInit() {
  IsFail = true;
  PlayerService& player = Services::Get().Player;
  const Call<std::string> known = player.GetUserData(SecretKey);
  co_await known;
  if (known.Answer().IsError()) co_return LogError("Secret | " + known.Answer().Error.Report);
  std::string secret = known.Answer().Value;
  if (secret.empty()) {
    secret = Random::Shared().Id();
    const Call<Done> keeping = player.UpdateUserData(SecretKey, secret, UserDataPermission::Private);
    co_await keeping;
    if (!keeping.Answer().IsFound()) co_return LogError("Secret | " + keeping.Answer().Error.Report);
  }
  const std::string id = GetData::UserInfo().PlayfabId;
  const Call<Done> signingIn = Service().SignIn(id, secret);
  co_await signingIn;
  IsFail = !signingIn.Answer().IsFound();
  if (IsFail) LogError("CustomLogin Fail | PlayFabId=" + id + " | Result=" + signingIn.Answer().Error.Report);
}

Routine TheBackEndChatSystem::OnChatConnect() {
  if (IsConnected()) co_return;
  if (!joining.IsRunning()) joining = Join();
  const double end = Time.Real + CHANNEL_JOIN_TIMEOUT_SECONDS;
  co_await Until([this, end] { return !joining.IsRunning() || Time.Real > end; });
  if (!IsConnected()) OnDisconnect();
}

Routine TheBackEndChatSystem::Join() {
  TheBackEndStartSystem& start = *TheBackEndManager::GetInstance().StartSys;
  for (int tried = 0; tried < MostTries; ++tried) {
    if (tried > 0) co_await RealSeconds(SecondsBetweenTries);
    co_await start.OnFirstInit();
    if (start.IsFail) continue;
    const std::string group = GetDefaultChannelGroup();
    const std::string spoken(LanguageSystem::GetCultureCodeForBackEnd());
    const Call<Done> call = Service().JoinChannel(group, ChannelName, spoken);
    co_await call;
    if (call.Answer().IsFound()) {
      channelGroup = group;
      language = spoken;
      rows.clear();  // the latest messages come once more
      AddIntro();
      co_return;
    }
    LogError("Chat OnError | " + call.Answer().Error.Report);
  }
}

bool TheBackEndChatSystem::IsConnected() const {
  return Service().IsJoined() && channelGroup == GetDefaultChannelGroup() &&
         language == LanguageSystem::GetCultureCodeForBackEnd();
}

void TheBackEndChatSystem::OnDisconnect() {
  joining.Stop();
  Service().Leave();
  channelGroup.clear();
}

void TheBackEndChatSystem::OnTakeMessages() {
  if (channelGroup.empty()) return;
  const std::vector<ChatMessage> messages = Service().TakeMessages();
  if (messages.empty()) return;
  for (const ChatMessage& message : messages) Add(message);
  RowsChanged.Run();
}

void TheBackEndChatSystem::Add(const ChatMessage& message) {
  const ChatMessagePayload& said = message.Payload;
  const bool isKnown = std::ranges::find(rows, message.Index, &ChatRowData::Index) != rows.end();
  if (isKnown || GetWord::IsNullOrWhiteSpace(said.Message) || ServerChatBanSystem::IsBanChatId(said.ChatID)) return;
  ChatRowData row{message.Index,    said.ChatID,
                  said.Message,     said.Nickname,
                  said.SkinItemKey, RankingContainerRecordSystem::GetRankOf(LeaderboardEnum::Stage, said.ChatID)};
  if (!row.ChatID.empty()) row.Nickname = NicknameSystem::NameOf(said.Nickname, said.ChatID);
  if (row.ChatID.empty()) {
    row.ChatID = SystemId;
    row.SkinItemKey = CrierSkin;
  }
  if (GetItemType::Get(row.SkinItemKey) != ItemTypeEnum::Skin) {
    row.SkinItemKey = SkinInfoSystem::GetSkinItemKeyByIndexNo(0);
  }
  if (rows.size() >= MostRows) rows.erase(rows.begin(), rows.end() - RowsKept);
  rows.push_back(std::move(row));
}

void TheBackEndChatSystem::AddIntro() {
  rows.push_back({.ChatID = std::string(SystemId), .SkinItemKey = CrierSkin});
  RowsChanged.Run();
}

void TheBackEndChatSystem::OnHide(std::string_view chatId) {
  std::erase_if(rows, [chatId](const ChatRowData& row) { return row.ChatID == chatId; });
  RowsChanged.Run();
}

bool TheBackEndChatSystem::OnPublish(const std::string& typed, const Action& onRefused) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  if (GetWord::IsNullOrWhiteSpace(typed)) return false;
  if (WaitShare() > 0) {
    Alert::FlowNotice::Key("Lang_Main_Chat_System_Wait");
    return false;
  }
  if (typed.starts_with('/')) {
    const std::string_view code = CodeOf(typed);
    if (GetWord::IsNullOrWhiteSpace(code)) Alert::FlowNotice::Key("Lang_Help_Chat_3");
    CouponSystem::OnUseCoupon(code);
    return false;
  }
  if (!StringFilterSystem::IsMessagePassTrue(typed)) {
    Alert::FlowNotice::Key("Lang_String_Filter_Pass_Failed");
    return false;
  }
  const ChatMessagePayload payload{GetData::UserInfo().DisplayNickname, typed, GetData::UserInfo().PlayfabId,
                                   SkinInfoSystem::GetEquipSkinItemKey(), SkinInfoSystem::GetEquipWeaponItemKey()};
  if (CountLetters(typed) > static_cast<size_t>(setting.ChatUserMessageMaxCharCount) ||
      ToJson(payload).size() > static_cast<size_t>(setting.ChatPayloadMaxUtf8Bytes)) {
    Alert::FlowNotice::Key("Lang_Chat_UI_Too_Long");
    return false;
  }
  waitEnd = Time.Real + setting.ChatContinueDelay;
  Send(payload, onRefused);
  return true;
}

Routine TheBackEndChatSystem::Send(ChatMessagePayload payload, Action onRefused) {
  const Call<Done> call = Service().Send(payload);
  co_await call;
  if (call.Answer().IsFound()) co_return;
  const ServiceError& error = call.Answer().Error;
  LogError("Chat OnError | " + error.Report);
  const bool isWording = error.Code == ServiceError::InvalidParams;
  Alert::FlowNotice::Key(error.Code == ChatService::ChatBan          ? "Lang_Chat_UI_Banned"
                         : error.Code == ChatService::MessageTooLong ? "Lang_Chat_UI_Too_Long"
                         : isWording                                 ? "Lang_String_Filter_Pass_Failed"
                                                                     : "Lang_Default_Server_Error");
  onRefused();
}

double TheBackEndChatSystem::WaitShare() const {
  return std::clamp((waitEnd - Time.Real) / SettingSTO::GetInstance().ChatContinueDelay, 0.0, 1.0);
}

std::string TheBackEndChatSystem::GetDefaultChannelGroup() {
  return "server" + std::to_string(std::max<int>(DataManager::GetInstance().UseServerNo, 1));
}

std::string TheBackEndChatSystem::GetRankColor(int stageRanking) {
  const SettingSTO& setting = SettingSTO::GetInstance();
  for (const ChatRankColor& row : setting.ChatRankColorList) {
    if (row.Rank >= stageRanking) return row.Color;
  }
  return setting.ChatRankColorOther;
}

TheBackEndManager::TheBackEndManager()
    : StartSys(std::make_unique<TheBackEndStartSystem>()), ChatSys(std::make_unique<TheBackEndChatSystem>()) {}

bool ServerChatBanSystem::IsBanChatId(std::string_view chatId) {
  const std::vector<std::string>& banned = GetBanList();
  return std::ranges::find(banned, chatId) != banned.end();
}

std::string ServerChatBanSystem::GetBanDisplayNameOrEmpty(std::string_view chatId) {
  const std::string* name = Cache() ? Cache()->ChatBanUserDisplayNameByPlayFabId.Find(chatId) : nullptr;
  return name ? *name : "";
}

const std::vector<std::string>& ServerChatBanSystem::GetBanList() {
  static const std::vector<std::string> nobody;
  return Cache() ? Cache()->ChatBanUserIdList : nobody;
}

void ServerChatBanSystem::OnSetBan(const std::string& chatId, const std::string& nickname) {
  if (chatId.empty() || !Cache()) return;
  if (!IsBanChatId(chatId)) Cache()->ChatBanUserIdList.push_back(chatId);
  if (!nickname.empty()) Cache()->ChatBanUserDisplayNameByPlayFabId[chatId] = nickname;
  ServerEventLogSystem::OnChatBan(chatId);
  SaveLoadManager::GetInstance().CacheSys->SaveCache();
}

void ServerChatBanSystem::OnRemoveBan(const std::string& chatId) {
  if (chatId.empty() || !Cache()) return;
  std::erase(Cache()->ChatBanUserIdList, chatId);
  Cache()->ChatBanUserDisplayNameByPlayFabId.Remove(chatId);
  SaveLoadManager::GetInstance().CacheSys->SaveCache();
}

}  // namespace Tovalen
