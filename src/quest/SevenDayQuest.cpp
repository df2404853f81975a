#include "quest/SevenDayQuest.h"

#include "artifact/Artifact.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "progress/QuestTracker.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Check = QuestSevenDayCheckSystem;

const SevenDayQuestSTO& Table() {
  return SevenDayQuestSTO::GetInstance();
}

void Count(QuestConditionTargetEnum target, double amount, QeustAddType addType) {
  if (!GetDataRealTime.IsSevenDayQuestPlay) return;
  for (auto& [key, count] : GetData::PlayerQuestData().SevenDayFromNowOnCountDic) {
    const SevenDayQuestInfo* quest = Table().InfoDic.Find(key);
    if (!quest || quest->Condition_Target_Type != target) continue;
    count = addType == QeustAddType::Add ? count + amount : amount;
  }
}

// With all artifacts at their highest, nothing is left to draw or to raise.
bool CanBeCounted(QuestConditionTargetEnum target) {
  const bool isOfArtifacts =
      target == QuestConditionTargetEnum::Gacha_Artifact_Count || target == QuestConditionTargetEnum::Artifact_Up_Count;
  return !isOfArtifacts || !ArtifactCheckSystem::IsAllMax();
}

double CountOf(std::string_view questKey) {
  const SevenDayQuestInfo& quest = Table().InfoDic.at(questKey);
  if (quest.Condition_Time_Type == QuestConditionTimeEnum::All) {
    return QuestAccumulateRecordSystem::GetAccumulateData(quest.Condition_Target_Type);
  }
  const ObscuredDouble* count = GetData::PlayerQuestData().SevenDayFromNowOnCountDic.Find(questKey);
  return count ? count->Get() : 0;
}

bool IsClaimed(std::string_view questKey) {
  const SevenDayQuestPlayRowData* quest = GetData::PlayerQuestData().SevenDayQuestPlayDic.Find(questKey);
  return quest && quest->IsClaimAndClear;
}

const ClaimMarks BonusMarks =
    ClaimMarks::In([]() -> auto& { return GetData::PlayerQuestData().SevenDayQuestBonusClaimList; });

std::vector<ClaimStep> GetBonuses() {
  return ClaimStepsOf(Table().BonusDic, [](const auto& bonus) {
    return ClaimStep(bonus.Key, Check::GetClearBonusPoint(), bonus.Value.Clear_Point,
                     {bonus.Value.Reward_Item_Pack_Key});
  });
}

void MarkClaimed(std::string_view questKey) {
  GetData::PlayerQuestData().SevenDayQuestPlayDic[questKey].IsClaimAndClear = true;
  ServerEventLogSystem::OnSevenDayQuestClaim(questKey);
}

}  // namespace

void QuestSevenDayStartSystem::OnInit() {
  std::set<QuestConditionTargetEnum> targets;
  for (const auto& [key, quest] : Table().InfoDic) targets.insert(quest.Condition_Target_Type);
  for (const QuestConditionTargetEnum target : targets) {
    QuestTrackerSystem::GetInstance().OnAddFollower(
        target, [target](double amount, QeustAddType addType) { Count(target, amount, addType); });
  }
}

void QuestSevenDayStartSystem::OnFirstCheckSevenDayQuestPlaying() {
  DateTime& start = GetData::PlayerQuestData().SevenDayStartDateTime;
  if (!start.IsSet() && Check::IsPlay()) start = GetDateTime::GetServerTime();
  OnCheckSetDay();
}

void QuestSevenDayStartSystem::OnCheckSetDay() {
  QuestData& quests = GetData::PlayerQuestData();
  for (const auto& [key, quest] : Table().InfoDic) {
    if (!Check::IsPlay() || !Check::IsDayCome(quest.Day) || quests.SevenDayQuestPlayDic.Contains(key)) continue;
    quests.SevenDayQuestPlayDic[key].QuestKey = key;
    if (quest.Condition_Time_Type == QuestConditionTimeEnum::From_Now_On) {
      quests.SevenDayFromNowOnCountDic[key] = CanBeCounted(quest.Condition_Target_Type) ? 0 : quest.Conditon_Count;
    }
  }
  GetDataRealTime.IsSevenDayQuestPlay = Check::IsShown();
}

// The countdown ends with the last day; one more is left to claim.
bool QuestSevenDayCheckSystem::IsPlay() {
  const SevenDayQuestSettingInfo& setting = Table().SevenDayQuestSettingInfoData;
  const DateTime start = GetData::PlayerQuestData().SevenDayStartDateTime;
  return setting.Total_Day > 0 && (!start.IsSet() || (GetDateTime::GetServerTime() - start).Days() <= setting.Play_Day);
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
  return std::ranges::all_of(Table().BonusDic, [](const auto& bonus) { return BonusMarks.Has(bonus.Key); }) &&
         std::ranges::all_of(Table().InfoDic, [](const auto& quest) { return IsClaimed(quest.Key); });
}

bool QuestSevenDayCheckSystem::IsHavePossibleClaim() {
  for (int day = 1; day <= GetCurrentPlayDay(); ++day) {
    if (Claim::IsPossibleEvenOne(QuestSevenDayClaims::OfDay(day))) return true;
  }
  return Claim::IsPossibleEvenOne(QuestSevenDayClaims::Bonuses);
}

int QuestSevenDayCheckSystem::GetClearBonusPoint() {
  const auto& quests = GetData::PlayerQuestData().SevenDayQuestPlayDic;
  return static_cast<int>(std::ranges::count_if(quests, [](const auto& quest) { return quest.Value.IsClaimAndClear; }));
}

ClaimTrack QuestSevenDayClaims::OfDay(int day) {
  const auto steps = [day] {
    std::vector<ClaimStep> quests;
    for (const auto& [key, quest] : Table().InfoDic) {
      if (quest.Day != day) continue;
      quests.push_back(ClaimStep(key, CountOf(key), quest.Conditon_Count, {quest.Reward_Item_Pack_Key}));
    }
    return quests;
  };
  return {.GetSteps = steps,
          .Columns = {{.Marks = {.Has = &IsClaimed, .Add = &MarkClaimed},
                       .IsOpen = [day] { return Check::IsDayCome(day) && Check::IsPlay(); }}},
          .Bonuses = &Bonuses,
          .NothingKey = "Lang_Quest_Already_All_Claimed"};
}

const ClaimTrack QuestSevenDayClaims::Bonuses{.GetSteps = &GetBonuses,
                                              .Columns = {{.Marks = BonusMarks, .IsOpen = &Check::IsPlay}},
                                              .Toast = GainToast::Lines,
                                              .NothingKey = "Lang_Quest_Already_All_Claimed"};

}  // namespace Tovalen
