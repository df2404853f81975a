#include "server/user/Nickname.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/StringFilterSTO.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/FrameTime.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/EventLog.h"
#include "server/Grants.h"
#include "server/user/UserInfo.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr int FreeNames = 2;  // the one that every account begins with, and one more
constexpr std::string_view Receipt = "Nickname-";  // then the name that was paid last
constexpr int MostOddSigns = 2;  // one after the other

constexpr std::pair<char32_t, char32_t> Letters[] = {
    {'a', 'z'},       {'A', 'Z'},       {'0', '9'},       {'-', '-'},       {'_', '_'},
    {0xC0, 0xD6},     {0xD8, 0xF6},     {0xF8, 0x1B0},    {0x1EA0, 0x1EF9},  // Vietnamese
    {0xAC00, 0xD7A3},  // Hangul: syllables, then single letters
    {0x3131, 0x3163}, {0x3041, 0x3094},  // Hiragana and Katakana
    {0x30A1, 0x30F4}, {0x30FC, 0x30FC}, {0x3005, 0x3006}, {0x3024, 0x3024}, {0x4E00, 0x9FA5},  // Chinese characters
};

bool IsLetter(char32_t sign) {
  return std::ranges::any_of(Letters,
                             [sign](const auto& range) { return sign >= range.first && sign <= range.second; });
}

int CountLetters(std::string_view text) {
  int letters = 0;
  for (size_t length = 0; !text.empty(); text.remove_prefix(length), ++letters) Utf8::First(text, &length);
  return letters;
}

bool IsReadable(std::string_view text) {
  int odd = 0;
  for (size_t length = 0; !text.empty(); text.remove_prefix(length)) {
    const char32_t sign = Utf8::First(text, &length);
    if (sign == ' ' || sign == 0x3000) return false;
    odd = IsLetter(sign) ? 0 : odd + (sign > 0xFFFF ? 2 : 1);  // a picture weighs as much as two signs
    if (odd > MostOddSigns) return false;
  }
  return true;
}

bool HoldsWord(std::string_view text, bool (*counts)(const FilterRowData&)) {
  std::string lower(text);
  for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return std::ranges::any_of(StringFilterSTO::GetInstance().FilterList, [&](const FilterRowData& row) {
    return counts(row) && lower.find(row.Filter) != std::string::npos;
  });
}

}  // namespace

bool NicknameSystem::IsNextChangeFree() {
  return GetData::UserInfo().NicknameChangeCount < FreeNames;
}

bool NicknameSystem::IsEnoughChangeTicket() {
  const SettingSTO& setting = SettingSTO::GetInstance();
  return ItemInventoryCheckSystem::IsEnoughItem(setting.NickanmeChangeNeedItemKey, setting.NickanmeChangeNeedAmount);
}

bool NicknameSystem::IsSameNickname(std::string_view nickname) {
  const std::string& current = GetData::UserInfo().DisplayNickname;
  return !current.empty() && current == nickname;
}

std::string NicknameSystem::NameOf(std::string_view told, std::string_view playFabId) {
  constexpr size_t lettersOfId = 6;
  const bool isPossible = !told.empty() && IsReadable(told) && CountLetters(told) <= LongestName;
  return isPossible ? std::string(told) : "U" + std::string(playFabId.substr(0, lettersOfId));
}

std::string_view NicknameSystem::FindFault(std::string_view nickname) {
  if (!IsNextChangeFree() && !IsEnoughChangeTicket()) return "Lang_Nickname_Change_UI_Button_System_Not_Enough_Ticket";
  if (GetWord::IsNullOrWhiteSpace(nickname)) return "Lang_Nickname_Change_UI_Alert_Empty";
  if (IsSameNickname(nickname)) return "Lang_Nickname_Change_UI_Alert_Same";
  if (!IsReadable(nickname) || !StringFilterSystem::IsStringFilterPassTrue(nickname)) {
    return "Lang_String_Filter_Pass_Failed";
  }
  const int letters = CountLetters(nickname);
  return letters < ShortestName || letters > LongestName ? "Lang_Nickname_Change_UI_Notice_Start_Scene" : "";
}

Routine ServerNicknameChangeSystem::OnSet(std::string nickname, Outcome& outcome) {
  GetData::UserInfo().AskedNickname = nickname;  // by which OnStart knows it again, also on another device
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  saves.ClientSaveSys->OnUserInfoDataSave();
  ServerUserInfoSaveSystem& sent = *saves.ServerUserInfoSaveSys;
  sent.Save();
  const double end = Time.Real + SaveLoadManager::LongestSaveSeconds;
  co_await Until([&sent, end] { return sent.IsComplete || Time.Real > end; });
  if (!sent.IsComplete || sent.IsFailed) co_return;
  const auto isReceipt = [](const GrantRecordData& record) { return record.Id.starts_with(Receipt); };
  std::erase_if(GetData::Player().GrantRecordList, isReceipt);  // this one is paid anew
  const Call<Done> call = Services::Get().Player.UpdateUserTitleDisplayName(nickname);
  co_await call;
  outcome = call.Answer();
  if (outcome.IsFound()) OnChanged(nickname);
}

void ServerNicknameChangeSystem::OnStart() {
  const std::string name = UserInfoCheckSystem::GetLoginDisplayName();
  const std::string asked = std::exchange(GetData::UserInfo().AskedNickname, "");
  if (GetWord::IsNullOrWhiteSpace(name) || NicknameSystem::IsSameNickname(name)) return;
  if (name == asked) return OnChanged(name);
  UserInfoRecordSystem::OnSetDisplayNickname(name);
  SaveLoadManager::GetInstance().ClientSaveSys->OnUserInfoDataSave();
  SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest();
}

// In this order: a device that knows the name takes it for paid.
Routine ServerNicknameChangeSystem::SendPriceAndName() {
  co_await SaveLoadManager::GetInstance().SaveOnServer(ServerSaveType::CallSave);
  SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest();
}

// The servers have the name already, even if the money has gone elsewhere meanwhile.
void ServerNicknameChangeSystem::OnChanged(const std::string& nickname) {
  const std::string before = GetData::UserInfo().DisplayNickname;
  const bool isFree = NicknameSystem::IsNextChangeFree();
  std::vector<GrantRecordData>& records = GetData::Player().GrantRecordList;
  const std::string receipt = std::string(Receipt) + nickname;
  if (!isFree && !Grants::IsTaken(receipt)) {
    const SettingSTO& setting = SettingSTO::GetInstance();
    ItemTransaction{.Price = {setting.NickanmeChangeNeedItemKey, setting.NickanmeChangeNeedAmount},
                    .Change = [&] { records.push_back({.Id = receipt}); }}
        .Run();
  }
  SaveLoadClientSaveSystem& device = *SaveLoadManager::GetInstance().ClientSaveSys;
  device.OnPlayerDataSave();  // the price first: who is killed between the two finds it paid at the next start
  UserInfoRecordSystem::OnSetDisplayNickname(nickname);
  UserInfoRecordSystem::OnPlusNicknameChangeCount();
  GetData::UserInfo().AskedNickname.clear();
  SystemManager::GetInstance().PlayerPrefsSys->OnSetDisplayName(nickname);
  device.OnUserInfoDataSave();
  SendPriceAndName();
  (isFree ? ServerEventLogSystem::OnNickNameChangeFreeLog : ServerEventLogSystem::OnNickNameChangePaidLog)(before,
                                                                                                           nickname);
}

bool StringFilterSystem::IsStringFilterPassTrue(std::string_view text) {
  return !HoldsWord(text, [](const FilterRowData&) { return true; });
}

bool StringFilterSystem::IsMessagePassTrue(std::string_view text) {
  return !HoldsWord(text, [](const FilterRowData& row) { return !row.Is_Only_For_Names; });
}

}  // namespace Tovalen
