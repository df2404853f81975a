#include "content/GeneralBoss.h"

#include "common/Period.h"
#include "common/ui/Alert.h"
#include "content/ui/GeneralBossUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/GeneralBossSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"
#include "stage/Fights.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {
namespace {

using Formula = CalculationContentGeneralBossSystem;

const GeneralBossInfo& Info() {
  return GeneralBossSTO::GetInstance().GeneralBossInfoData;
}

GeneralBossRecordData& Record() {
  return GetData::PlayerContentData().GeneralBossRecordUseData;
}

Action OnEnd(const std::string&) {
  GeneralBossRecordSystem::OnBattleEnd(DataManager::GetInstance().stageContainer->HitDamage);
  return {};
}

}  // namespace

ItemInventoryData GeneralBossInfoSystem::GetRewardItemData(int stepLevel) {
  ItemInventoryData item = ItemPackSystem::GetFirstItemData(Info().Reward_Item_Pack_Key);
  item.Amount = Formula::GetItemRewardAmount(stepLevel);
  return item;
}

std::vector<ItemInventoryData> GeneralBossInfoSystem::GetMonthlyRewardItemListForClaim() {
  std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(Info().Monthly_Reward_Pack_Key);
  Formula::ApplyMonthlyRewardPackMultiplier(items, Record().GeneralBossMonthlyRewardSnapshotStepLevel);
  return items;
}

bool GeneralBossCheckSystem::IsPossibleClaimRewardStep(int stepLevel) {
  return Record().LastClearStepLevel >= stepLevel;
}

bool GeneralBossCheckSystem::IsRewardClaimed(int stepLevel) {
  return Record().LastClaimRewardStepLevel >= stepLevel;
}

bool GeneralBossCheckSystem::IsRemainReward() {
  return Record().LastClaimRewardStepLevel < Record().LastClearStepLevel;
}

bool GeneralBossCheckSystem::IsMonthlyRewardClaimable() {
  const int month = Period::Month.NumberOf();
  return Record().GeneralBossDealInsertDateInt == month && Record().GeneralBossMonthlyRewardSnapshotStepLevel > 0 &&
         Record().GeneralBossMonthlyRewardClaimedYearMonthInt != month && !Info().Monthly_Reward_Pack_Key.empty();
}

double GeneralBossRecordSystem::GetNextGoalDamage() {
  return Formula::GetCalculateGoalDamage(Record().LastClearStepLevel + 1);
}

void GeneralBossRecordSystem::OnBattleEnd(double damage) {
  OnMonthlyReset();
  if (damage <= Record().MyBestRecord) return;
  Alert::FlowNotice::Key("Lang_Content_General_Boss_UI_New_Record_Complete");
  Record().MyBestRecord = damage;
  Record().LastClearStepLevel = Formula::GetGoalDamageToStepLevel(damage);
}

void GeneralBossRecordSystem::OnMonthlyReset() {
  if (!Period::Month.Begin(Record().GeneralBossDealInsertDateInt)) return;
  OnRewardClaimProcess();  // steps that nobody fetched aren't lost with the month
  Record().GeneralBossMonthlyRewardSnapshotStepLevel = Record().LastClaimRewardStepLevel;
  Record().MyBestRecord = 0;
  Record().LastClearStepLevel = 0;
}

bool GeneralBossRecordSystem::OnRewardClaimProcess() {
  if (!GeneralBossCheckSystem::IsRemainReward()) return false;
  const int reached = Record().LastClearStepLevel;
  std::vector<ItemInventoryData> items;
  for (int step = Record().LastClaimRewardStepLevel + 1; step <= reached; ++step) {
    items.push_back(GeneralBossInfoSystem::GetRewardItemData(step));
  }
  return ItemTransaction{.Gains = items,
                         .Toast = GainToast::Popup,
                         .Change = [&] { Record().LastClaimRewardStepLevel = reached; },
                         .Log = [&] { ServerEventLogSystem::OnGeneralBossClaim(reached, reached, items); }}
      .Run();
}

bool GeneralBossRecordSystem::OnMonthlyRewardClaimProcess() {
  OnMonthlyReset();
  if (!GeneralBossCheckSystem::IsMonthlyRewardClaimable()) return false;
  const std::vector<ItemInventoryData> items = GeneralBossInfoSystem::GetMonthlyRewardItemListForClaim();
  const int step = Record().GeneralBossMonthlyRewardSnapshotStepLevel;
  return ItemTransaction{
      .Gains = items,
      .Toast = GainToast::Popup,
      .Change = [] { Record().GeneralBossMonthlyRewardClaimedYearMonthInt = Period::Month.NumberOf(); },
      .Log = [&] { ServerEventLogSystem::OnGeneralBossMonthlyRewardClaim(step, items); }}
      .Run();
}

void GeneralBossPlaySystem::OnEnter() {
  Fights::Enter(StageEnum::GeneralBoss);
}

Routine GeneralBossPlaySystem::Play(std::string) {
  QuestTracker::Set(QuestConditionTargetEnum::Content_General_Count, 1, QeustAddType::Current);
  const Fight fight{.MapKey = Info().Map_Key,
                    .SpawnKey = Info().Boss_Spawn_Key,
                    .StageLevel = Info().Stage_Level,
                    .Seconds = Info().Battle_Time,
                    .Win = &OnEnd,
                    .Back = [](const std::string&) { GeneralBossUIMgr->OnOpenUI(); }};
  co_await FightForDamage(fight);
}

}  // namespace Tovalen
