#include "content/MonsterHunt.h"

#include "common/GetDataRealTime.h"
#include "common/open/CheckOpen.h"
#include "common/ui/Alert.h"
#include "common/words/StatInfo.h"
#include "content/ui/MonsterHuntUI.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/MonsterHuntSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "post/Postbox.h"
#include "progress/QuestTracker.h"
#include "progress/Tries.h"
#include "stage/Fights.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using BossInfo = MonsterHuntBossInfoSystem;
using BossCheck = MonsterHuntBossCheckSystem;

const MonsterHuntSTO& Table() {
  return MonsterHuntSTO::GetInstance();
}

MonsterHuntPlayData& Record() {
  return GetData::MonsterHuntPlayData();
}

bool IsHuntOn() {
  return CheckOpen::IsFeatureEnabled(FeatureGateEnum::MonsterHunt);
}

// --- Bosses ---

Tries Visits() {
  return {.Free = Table().BossConfigData.Daily_Challenge_Count,
          .Ticket = Table().BossConfigData.Ticket_Item_Key,
          .Unused = &Record().BossPlayPointCount,
          .Noted = &Record().BossLastChargeDateInt};
}

bool TakeVisit(const MonsterHuntBossInfoRowData& tier, GainToast toast) {
  const auto note = [&tier] {
    Record().BossClearedTierLevel = std::max<int>(Record().BossClearedTierLevel, tier.Level);
  };
  return Visits().Take({.Gains = BossInfo::GetRewardItemList(tier), .Toast = toast, .Change = note});
}

Action OnVictory(const std::string&) {
  TakeVisit(BossInfo::GetCurrentChallengeTier(), GainToast::Lines);
  return {};
}

// --- The week ---

// Steps for a later day than that count nothing yet.
ClaimTrack PassOn(int (*getWeekDay)()) {
  const auto steps = [getWeekDay] {
    return ClaimStepsOf(Table().PassInfoDic, [day = getWeekDay()](const auto& pass) {
      const bool isCome = day >= pass.Value.Available_Day;
      return ClaimStep(pass.Key, isCome ? static_cast<double>(Record().WeeklyOnlineKillCount) : -1,
                       static_cast<double>(pass.Value.Need_Online_Kill_Count), {pass.Value.Reward_Item_Pack_Key});
    });
  };
  return {.GetSteps = steps, .Columns = {{.Marks = ClaimMarks::In([]() -> auto& { return Record().PassClaimList; })}}};
}

// Of the week that is over: all its days have come.
void SendLeftBehind() {
  const ClaimTrack pass = PassOn([] { return DaysOfWeek; });
  if (CheckOpen::IsContentOpen("Content_Monster_Hunt")) {
    PostSendSystem::OnSendLeftBehind("Lang_Open_Content_Monster_Hunt", Claim::TakeAll(pass));
  }
}

// --- Techniques ---

const MonsterHuntTechInfoRowData& TechOf(std::string_view techKey) {
  return Table().TechInfoDic.at(techKey);
}

int GetTechLevel(std::string_view techKey) {
  const std::vector<MonsterHuntTechPlayRowData>& rows = Record().TechPlayList;
  const auto row = std::ranges::find(rows, techKey, &MonsterHuntTechPlayRowData::TechKey);
  return row == rows.end() ? 0 : row->Level.Get();
}

void SetTechLevel(std::string_view techKey, int level) {
  std::vector<MonsterHuntTechPlayRowData>& rows = Record().TechPlayList;
  auto row = std::ranges::find(rows, techKey, &MonsterHuntTechPlayRowData::TechKey);
  if (row == rows.end()) row = rows.insert(row, {.TechKey = std::string(techKey)});
  row->Level = level;
}

}  // namespace

const UpgradeTrack MonsterHuntTechUpgrade{
    .IsOpen = [](std::string_view key) { return IsHuntOn() && MonsterHuntTechCheckSystem::IsOpenTech(key); },
    .ReadLevel = &GetTechLevel,
    .GetMaxLevel = [](std::string_view key) { return TechOf(key).Max_Level; },
    .GetPrice =
        [](std::string_view key, int) {
          return ItemAmounts(TechOf(key).Upgrade_Need_Item_Key, TechOf(key).Upgrade_Need_Item_Amount);
        },
    .SetLevel = &SetTechLevel,
};

void MonsterHuntKillRecordSystem::OnInit() {
  QuestTrackerSystem::GetInstance().OnAddFollower(QuestConditionTargetEnum::Enemy_Kill_Count,
                                                  [](double, QeustAddType) { OnMonsterKilled(); });
}

void MonsterHuntKillRecordSystem::OnMonsterKilled() {
  if (!IsHuntOn()) return;
  MonsterHuntPassRecordSystem::OnEnsureWeeklyPassReset();
  ++Record().WeeklyOnlineKillCount;
  OnMonsterKilledBatch(1);
}

void MonsterHuntKillRecordSystem::OnMonsterKilledBatch(int64_t killCount) {
  if (!IsHuntOn() || killCount <= 0) return;
  MainStagePlayData& stage = GetData::PlayerMainStageData();
  stage.MonsterHunterTotalKillPoint += killCount;
  stage.MonsterHunterRemainKillPoint += killCount;
}

int MonsterHuntPassInfoSystem::GetCurrentPassWeekDay() {
  const int day = GetDataRealTime.ServerDateTime.DayOfWeek();
  return day == 0 ? DaysOfWeek : day;
}

double MonsterHuntPassInfoSystem::GetPassWeeklyRemainTimeSeconds() {
  return (Period::Week.GetEnd() - GetDataRealTime.ServerDateTime).TotalSeconds();
}

const ClaimTrack MonsterHuntPass = PassOn(&MonsterHuntPassInfoSystem::GetCurrentPassWeekDay);

bool MonsterHuntPassCheckSystem::IsAnyClaimable() {
  MonsterHuntPassRecordSystem::OnEnsureWeeklyPassReset();
  return IsHuntOn() && Claim::IsPossibleEvenOne(MonsterHuntPass);
}

// The first week that a player meets isn't cleared: it may have begun a moment ago.
void MonsterHuntPassRecordSystem::OnEnsureWeeklyPassReset() {
  const bool isFirst = Record().PassWeeklyNextResetDateInt == 0;
  if (!Period::Week.Begin(Record().PassWeeklyNextResetDateInt) || isFirst) return;
  SendLeftBehind();
  Record().WeeklyOnlineKillCount = 0;
  Record().PassClaimList.clear();
}

const MonsterHuntBossInfoRowData* MonsterHuntBossInfoSystem::GetTierInfo(int level) {
  const auto& tiers = Table().BossInfoList;
  const bool isThere = level >= 1 && level <= static_cast<int>(tiers.size());
  return isThere ? &tiers[static_cast<size_t>(level) - 1] : nullptr;
}

const MonsterHuntBossInfoRowData& MonsterHuntBossInfoSystem::GetCurrentChallengeTier() {
  const MonsterHuntBossInfoRowData* next = GetTierInfo(Record().BossClearedTierLevel + 1);
  return next ? *next : Table().BossInfoList.back();
}

std::vector<ItemInventoryData> MonsterHuntBossInfoSystem::GetRewardItemList(const MonsterHuntBossInfoRowData& tier) {
  const MonsterHuntBossConfigRowData& config = Table().BossConfigData;
  std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(tier.Clear_Reward_Item_Pack_Key);
  for (ItemInventoryData& item : items) {
    if (item.ItemKey != "Item_Monster_Hunt_Tech_Core") continue;
    item.Amount = config.Tech_Core_Base_Amount + config.Tech_Core_Step_Per_Level * (tier.Level - 1);
  }
  return items;
}

int64_t MonsterHuntBossInfoSystem::GetFreeVisits() {
  return Visits().Left();
}

int64_t MonsterHuntBossInfoSystem::GetTicketAmount() {
  return ItemInventoryRecordSystem::GetItemAmount(Table().BossConfigData.Ticket_Item_Key);
}

bool MonsterHuntBossCheckSystem::CanChallenge() {
  return IsHuntOn() && Visits().IsReady();
}

bool MonsterHuntBossCheckSystem::CanQuick() {
  return Record().BossClearedTierLevel > 0 && CanChallenge();
}

bool MonsterHuntBossRecordSystem::OnQuick() {
  if (!BossCheck::CanQuick()) {
    Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
    return false;
  }
  const MonsterHuntBossInfoRowData* tier = BossInfo::GetTierInfo(Record().BossClearedTierLevel);
  return tier && TakeVisit(*tier, GainToast::Popup);
}

void StageMonsterHuntBossPlaySystem::OnEnter() {
  if (!BossCheck::CanChallenge()) return Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
  Fights::Enter(StageEnum::MonsterHuntBoss);
}

// On the ground of the stage that the player is at.
Routine StageMonsterHuntBossPlaySystem::Play(std::string) {
  const MonsterHuntBossInfoRowData& tier = BossInfo::GetCurrentChallengeTier();
  const Fight fight{.SpawnKey = tier.Boss_Spawn_Key,
                    .StageLevel = tier.Stage_Level,
                    .Seconds = Table().BossConfigData.Battle_Time,
                    .Win = &OnVictory,
                    .Back = [](const std::string&) { MonsterHuntUIMgr->OnOpenUI(MonsterHuntTabEnum::Boss); }};
  return FightBoss(fight);
}

void MonsterHuntTechInfoSystem::AddStats(StatData& stats) {
  for (const MonsterHuntTechPlayRowData& row : Record().TechPlayList) {
    const MonsterHuntTechInfoRowData* technique = Table().TechInfoDic.Find(row.TechKey);
    const StatInfoData* stat = technique ? StatInfoSystem::GetStatInfoFirst(technique->Stat_Key) : nullptr;
    if (!stat) continue;
    stats.OnSetPlusStatValue(stat->Stat_Type, CalculationMonsterHuntTechSystem::GetTechStatValue(
                                                  technique->Stat_Key, MonsterHuntTechUpgrade.GetLevel(row.TechKey)));
  }
}

bool MonsterHuntTechCheckSystem::IsOpenTech(std::string_view techKey) {
  const MonsterHuntTechInfoRowData& technique = TechOf(techKey);
  for (size_t i = 0; i < technique.Open_Condition_Key.size(); ++i) {
    if (GetTechLevel(technique.Open_Condition_Key[i]) < technique.Open_Condition_Level[i]) return false;
  }
  return true;
}

bool MonsterHuntTechCheckSystem::IsAnyPossibleUpgrade() {
  return std::ranges::any_of(Table().TechInfoDic.Keys(), [](const std::string& key) {
    return Upgrade::Check(MonsterHuntTechUpgrade, key) == UpgradeState::Possible;
  });
}

}  // namespace Tovalen
