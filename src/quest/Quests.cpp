#include "quest/Quests.h"

#include "common/ui/AlarmManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/QuestRecords.h"
#include "data/tables/QuestAchieveSTO.h"
#include "data/tables/QuestDailySTO.h"
#include "data/tables/SettingSTO.h"
#include "item/ItemPack.h"
#include "progress/QuestTracker.h"
#include "quest/DailyBonus.h"
#include "quest/ui/QuestListUI.h"

namespace Tovalen {

namespace {

using enum NewIconObjectEnum;

using Rows = Dic<std::string, QuestDailyInfo> QuestDailySTO::*;
using States = Dic<std::string, QuestCheckData> QuestData::*;
using Counts = Dic<std::string, QuestFromNowOnData> QuestData::*;

const QuestAchieveInfo& Achievement(std::string_view key) {
  return QuestAchieveSTO::GetInstance().InfoDic.at(key);
}

ClaimStep NextGoal(std::string_view key) {
  const QuestAchieveInfo& row = Achievement(key);
  const int level = std::min(QuestSystem::GetAchieveLevel(key), row.Quest_Max - 1);
  return ClaimStep(std::string(key), QuestAccumulateRecordSystem::GetAccumulateData(row.Condition_Target_Type),
                   row.Quest_Section * level, {row.Reward_Item_Pack_Key});
}

// What counts from when a day or a week began.
QuestKind Repeated(Period each, Rows rows, States states, Counts counts, NewIconObjectEnum dot) {
  const auto row = [rows](std::string_view key) -> const QuestDailyInfo& {
    return (QuestDailySTO::GetInstance().*rows).at(key);
  };
  const auto state = [states](std::string_view key) -> QuestCheckData& {
    return (GetData::PlayerQuestData().*states)[key];
  };
  const auto count = [counts](std::string_view key) -> ObscuredDouble& {
    QuestFromNowOnData& data = (GetData::PlayerQuestData().*counts)[key];
    if (data.QuestKey.empty()) data.QuestKey = key;
    return data.Count;
  };
  const auto step = [row, count](std::string_view key) {
    const QuestDailyInfo& quest = row(key);
    return ClaimStep(std::string(key), count(key), quest.Conditon_Count, {quest.Reward_Item_Pack_Key});
  };
  return {
      .Claims = {.GetSteps = [rows, step] { return ClaimStepsOf((QuestDailySTO::GetInstance().*rows).Keys(), step); },
                 .Columns = {{{.Has = [state](std::string_view key) { return state(key).IsClaim; },
                               .Add = [state](std::string_view key) { state(key).IsClaim = true; }}}},
                 .GetStep = step,
                 .Toast = GainToast::Lines,
                 .NothingKey = "Lang_Quest_Already_All_Claimed"},
      .GetTarget = [row](std::string_view key) { return row(key).Condition_Target_Type; },
      .GetState = state,
      .Count = [count](
                   std::string_view key, double amount,
                   QeustAddType addType) { count(key) = addType == QeustAddType::Add ? count(key) + amount : amount; },
      .Dot = dot,
      .Each = each};
}

// Each quest that is claimed gives points besides.
QuestKind Daily() {
  QuestKind daily = Repeated(Period::Day, &QuestDailySTO::InfoDic, &QuestData::DailyQuestDic,
                             &QuestData::DailyFromNowOnDic, Quest_Daily_Tab);
  daily.Claims.Quest = QuestConditionTargetEnum::Clear_Quest_Count;
  daily.Claims.Bonuses = &DailyBonuses;
  daily.Claims.GetReward = [](const ClaimStep& step) -> ItemAmounts {
    return ItemPackSystem::GetItemPackList(step.PackKeys.front());  // also one that has nothing else to give
  };
  ClaimMarks& marks = daily.Claims.Columns.front().Marks;
  marks.Add = [add = marks.Add](std::string_view key) {
    add(key);
    GetData::PlayerQuestData().DailyBonusPoint += SettingSTO::GetInstance().DAILY_BONUS_POINT_PER_PLAY;
  };
  return daily;
}

// The dot is there at once, and again when the player has seen it for another quest.
void OnCheckGoal(const QuestKind& kind, std::string_view key) {
  QuestCheckData& state = kind.GetState(key);
  if (std::exchange(state.IsClear, Claim::IsPossible(kind.Claims, key)) || !state.IsClear) return;
  AlarmManager::OnCheck(kind.Dot);
  AlarmManager::OnCheck(QuestButton);
}

void Follow(const QuestKind& kind) {
  AlarmManager::LightWhile(
      kind.Dot, [&kind] { return Claim::IsPossibleEvenOne(kind.Claims); }, DotFor::Gift);
  AlarmManager::LightWithAny(QuestButton, {kind.Dot});
  for (const ClaimStep& step : kind.Claims.GetSteps()) {
    const std::string& key = step.Key;
    QuestTrackerSystem::GetInstance().OnAddFollower(kind.GetTarget(key),
                                                    [&kind, key](double amount, QeustAddType addType) {
                                                      if (kind.Count) kind.Count(key, amount, addType);
                                                      OnCheckGoal(kind, key);
                                                    });
  }
}

}  // namespace

const QuestKind DailyQuests = Daily();

const QuestKind WeeklyQuests = Repeated(Period::Week, &QuestDailySTO::WeeklyInfoDic, &QuestData::WeeklyQuestDic,
                                        &QuestData::WeeklyFromNowOnDic, Quest_Weekly_Tab);

const QuestKind Achievements{
    .Claims = {.GetSteps = [] { return ClaimStepsOf(QuestAchieveSTO::GetInstance().InfoDic.Keys(), &NextGoal); },
               .Columns = {{{.Has =
                                 [](std::string_view key) {
                                   return QuestSystem::GetAchieveLevel(key) >= Achievement(key).Quest_Max;
                                 },
                             .Add =
                                 [](std::string_view key) {
                                   ++GetData::PlayerQuestData().AchieveQuestDic[key].QuestGoalLevel;
                                 }}}},
               .GetStep = &NextGoal,
               .Toast = GainToast::Lines,
               .NothingKey = "Lang_Quest_Already_All_Claimed"},
    .GetTarget = [](std::string_view key) { return Achievement(key).Condition_Target_Type; },
    .GetState = [](std::string_view key) -> QuestCheckData& { return GetData::PlayerQuestData().AchieveQuestDic[key]; },
    .Dot = Quest_Archive_Tab};

void QuestSystem::OnInit() {
  for (const QuestKind* kind : QuestKinds) Follow(*kind);
  AlarmManager::LightWhile(
      Quest_Daily_Tab, [] { return Claim::IsPossibleEvenOne(DailyBonuses); }, DotFor::Gift);
}

bool QuestSystem::IsAllDailyQuestCleared() {
  return std::ranges::all_of(QuestDailySTO::GetInstance().InfoDic.Keys(), DailyQuests.Claims.Columns.front().Marks.Has);
}

int QuestSystem::GetAchieveLevel(std::string_view questKey) {
  return GetData::PlayerQuestData().AchieveQuestDic[questKey].QuestGoalLevel;
}

LiveText QuestSystem::GetName(const QuestKind& kind, std::string_view questKey) {
  return GetWord::Key("Lang_Quest_Default_Name_" + std::string(NameOf(kind.GetTarget(questKey))),
                      {FormatNumber(Claim::StepOf(kind.Claims, questKey).Goal, "#,##0")});
}

void QuestSystem::OnNewDay() {
  QuestData& quests = GetData::PlayerQuestData();
  quests.DailyQuestDic.Clear();
  quests.DailyFromNowOnDic.Clear();
  quests.DailyBonusPoint = 0;
  quests.DailyBonusClaimDic.Clear();
  quests.DailyAdRewardClaimedIndexList.clear();
  QuestTracker::Set(QuestConditionTargetEnum::Game_Online_Count, 1, QeustAddType::Current);
  if (QuestListUIMgr.IsOpen()) QuestListUIMgr->OnRefreshUIAfterDailyNewDayReset();
}

void QuestSystem::OnCheckNewWeek() {
  QuestData& quests = GetData::PlayerQuestData();
  if (!Period::Week.Begin(quests.WeeklyQuestNextResetDate)) return;
  quests.WeeklyQuestDic.Clear();
  quests.WeeklyFromNowOnDic.Clear();
}

}  // namespace Tovalen
