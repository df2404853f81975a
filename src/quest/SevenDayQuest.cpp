#include "quest/SevenDayQuest.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "quest/QuestManager.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Check = QuestSevenDayCheckSystem;

const SevenDayQuestSTO& Table() {
  return SevenDayQuestSTO::GetInstance();
}

void Count(QuestConditionTargetEnum target, double amount, QeustAddType addType) {
  if (!GetDataRealTime.IsSevenDayQuestPlay) return;
  QuestData& quests = GetData::PlayerQuestData();
  for (auto& [key, count] : quests.SevenDayFromNowOnCountDic) {
    const SevenDayQuestInfo* quest = Table().InfoDic.Find(key);
    if (!quest || quest->Condition_Target_Type != target) continue;
    count = addType == QeustAddType::Add ? count + amount : amount;
  }
}

void DecideCounting() {
  GetDataRealTime.IsSevenDayQuestPlay = Check::IsShown();
}

bool CanBeClaimed(std::string_view questKey) {
  return Check::IsGoal(questKey) && !Check::IsClaimedAndClear(questKey);
}

bool Claim(const std::vector<std::string>& questKeys, GainToast toast) {
  std::vector<std::string> keys, packs;
  std::ranges::copy_if(questKeys, std::back_inserter(keys), &CanBeClaimed);
  for (const std::string& key : keys) packs.push_back(Table().InfoDic.at(key).Reward_Item_Pack_Key);
  if (keys.empty() || !Check::IsPlay()) return false;
  const auto mark = [&keys] {
    for (const std::string& key : keys) GetData::PlayerQuestData().SevenDayQuestPlayDic[key].IsClaimAndClear = true;
  };
  const auto log = [&keys] {
    for (const std::string& key : keys) ServerEventLogSystem::OnSevenDayQuestClaim(key);
  };
  return ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(packs), .Toast = toast, .Change = mark, .Log = log}
      .Run();
}

}  // namespace

void QuestSevenDayStartSystem::OnInit() {
  std::set<QuestConditionTargetEnum> targets;
  for (const auto& [key, quest] : Table().InfoDic) targets.insert(quest.Condition_Target_Type);
  for (const QuestConditionTargetEnum target : targets) {
    QuestManager::GetInstance().TrackerSys.OnAddFollower(
        target, [target](double amount, QeustAddType addType) { Count(target, amount, addType); });
  }
}

void QuestSevenDayStartSystem::OnFirstCheckSevenDayQuestPlaying() {
  if (!Table().SevenDayQuestSettingInfoData.Total_Day) return;
  DateTime& start = GetData::PlayerQuestData().SevenDayStartDateTime;
  if (!start.IsSet()) start = GetDateTime::GetServerTime();
  OnCheckSetDay();
}

void QuestSevenDayStartSystem::OnCheckSetDay() {
  QuestData& quests = GetData::PlayerQuestData();
  for (const auto& [key, quest] : Table().InfoDic) {
    if (!Check::IsPlay() || !Check::IsDayCome(quest.Day) || quests.SevenDayQuestPlayDic.Contains(key)) continue;
    quests.SevenDayQuestPlayDic[key].QuestKey = key;
    if (quest.Condition_Time_Type == QuestConditionTimeEnum::From_Now_On) quests.SevenDayFromNowOnCountDic[key] = 0;
  }
  DecideCounting();
}

// The countdown ends with the last day; one more is left to claim.
bool QuestSevenDayCheckSystem::IsPlay() {
  return Table().SevenDayQuestSettingInfoData.Total_Day > 0 && !IsOverEndDay();
}

bool QuestSevenDayCheckSystem::IsOverEndDay() {
  const DateTime start = GetData::PlayerQuestData().SevenDayStartDateTime;
  const TimeSpan played = GetDateTime::GetServerTime() - start;
  return start.IsSet() && played.Days() > Table().SevenDayQuestSettingInfoData.Play_Day;
}

int QuestSevenDayCheckSystem::GetCurrentPlayDay() {
  const DateTime start = GetData::PlayerQuestData().SevenDayStartDateTime;
  if (!start.IsSet()) return 0;
  const int day = (GetDateTime::GetServerTime().Date() - start.Date()).Days() + 1;
  return std::min(day, Table().SevenDayQuestSettingInfoData.Total_Day);
}

DateTime QuestSevenDayCheckSystem::GetEndDateTime() {
  return GetData::PlayerQuestData().SevenDayStartDateTime.AddDays(Table().SevenDayQuestSettingInfoData.Play_Day);
}

bool QuestSevenDayCheckSystem::IsAllClear() {
  return std::ranges::all_of(Table().BonusDic, [](const auto& bonus) { return IsClaimedBonus(bonus.Key); }) &&
         std::ranges::all_of(Table().InfoDic, [](const auto& quest) { return IsClaimedAndClear(quest.Key); });
}

bool QuestSevenDayCheckSystem::IsHavePossibleClaim() {
  if (!IsPlay()) return false;
  return std::ranges::any_of(Table().InfoDic, [](const auto& quest) { return CanBeClaimed(quest.Key); }) ||
         std::ranges::any_of(Table().BonusDic, [](const auto& bonus) {
           return IsPossibleBonus(bonus.Key) && !IsClaimedBonus(bonus.Key);
         });
}

bool QuestSevenDayCheckSystem::IsRemainClaimRewardToDay(int day) {
  return std::ranges::any_of(QuestSevenDayClaimSystem::GetQuestKeys(day), &CanBeClaimed);
}

double QuestSevenDayCheckSystem::GetCount(std::string_view questKey) {
  const SevenDayQuestInfo& quest = Table().InfoDic.at(questKey);
  if (quest.Condition_Time_Type == QuestConditionTimeEnum::All) {
    return QuestAccumulateRecordSystem::GetAccumulateData(quest.Condition_Target_Type);
  }
  const ObscuredDouble* count = GetData::PlayerQuestData().SevenDayFromNowOnCountDic.Find(questKey);
  return count ? count->Get() : 0;
}

bool QuestSevenDayCheckSystem::IsGoal(std::string_view questKey) {
  return GetData::PlayerQuestData().SevenDayQuestPlayDic.Contains(questKey) &&
         GetCount(questKey) >= Table().InfoDic.at(questKey).Conditon_Count;
}

bool QuestSevenDayCheckSystem::IsClaimedAndClear(std::string_view questKey) {
  const SevenDayQuestPlayRowData* quest = GetData::PlayerQuestData().SevenDayQuestPlayDic.Find(questKey);
  return quest && quest->IsClaimAndClear;
}

int QuestSevenDayCheckSystem::GetClearBonusPoint() {
  const auto& quests = GetData::PlayerQuestData().SevenDayQuestPlayDic;
  return static_cast<int>(std::ranges::count_if(quests, [](const auto& quest) { return quest.Value.IsClaimAndClear; }));
}

bool QuestSevenDayCheckSystem::IsPossibleBonus(std::string_view bonusKey) {
  return GetClearBonusPoint() >= Table().BonusDic.at(bonusKey).Clear_Point;
}

bool QuestSevenDayCheckSystem::IsClaimedBonus(std::string_view bonusKey) {
  const std::vector<std::string>& claimed = GetData::PlayerQuestData().SevenDayQuestBonusClaimList;
  return std::ranges::find(claimed, bonusKey) != claimed.end();
}

std::vector<std::string> QuestSevenDayClaimSystem::GetQuestKeys(int day) {
  std::vector<std::string> keys;
  for (const auto& [key, quest] : Table().InfoDic) {
    if (quest.Day == day) keys.push_back(key);
  }
  return keys;
}

bool QuestSevenDayClaimSystem::OnClaim(std::string_view questKey) {
  return Claim({std::string(questKey)}, GainToast::Lines);
}

bool QuestSevenDayClaimSystem::OnClaimAll(int day) {
  return Claim(GetQuestKeys(day), GainToast::Popup);
}

bool QuestSevenDayClaimSystem::OnClaimBonus() {
  std::vector<std::string> keys, packs;
  for (const auto& [key, bonus] : Table().BonusDic) {
    if (!Check::IsPossibleBonus(key) || Check::IsClaimedBonus(key)) continue;
    keys.push_back(key);
    packs.push_back(bonus.Reward_Item_Pack_Key);
  }
  if (keys.empty() || !Check::IsPlay()) return false;
  const auto mark = [&keys] {
    std::vector<std::string>& claimed = GetData::PlayerQuestData().SevenDayQuestBonusClaimList;
    claimed.insert(claimed.end(), keys.begin(), keys.end());
  };
  return ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(packs),
                         .Toast = keys.size() > 1 ? GainToast::Popup : GainToast::Lines,
                         .Change = mark}
      .Run();
}

}  // namespace Tovalen
