#include "content/GeneralBoss.h"

#include "common/Period.h"
#include "common/ui/Alert.h"
#include "content/ui/GeneralBossUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/GeneralBossSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "post/Postbox.h"
#include "ranking/RankingManager.h"
#include "save/ClientSave.h"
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

// At least as many as the boss has, and always one more than was reached.
const ClaimTrack GeneralBossSteps{
    .GetSteps =
        [] {
          std::vector<ClaimStep> steps;
          const int reached = Formula::GetGoalDamageToStepLevel(Record().MyBestRecord);
          static const int most = Formula::GetGoalDamageToStepLevel(std::numeric_limits<double>::max());
          const int next = std::min(std::max<int>(reached, Record().LastClaimRewardStepLevel), most) + 1;
          for (int step = 1; step <= std::max(Info().Max_Step_Level, next); ++step) {
            steps.push_back(ClaimStep(std::to_string(step), reached, step));
          }
          return steps;
        },
    .Columns = {{.Marks = ClaimMarks::UpTo([]() -> auto& { return Record().LastClaimRewardStepLevel; })}},
    .GetReward = [](const ClaimStep& step) { return GeneralBossInfoSystem::GetRewardItemData(ToInt32(step.Goal)); },
    .Log =
        [](const std::vector<std::string>&, const ItemAmounts& paid) {
          const int reached = Record().LastClaimRewardStepLevel;
          ServerEventLogSystem::OnGeneralBossClaim(reached, reached, paid);
        }};

bool GeneralBossCheckSystem::IsMonthlyRewardClaimable() {
  const int month = Period::Month.NumberOf();
  return Record().GeneralBossDealInsertDateInt == month && Record().GeneralBossMonthlyRewardSnapshotStepLevel > 0 &&
         Record().GeneralBossMonthlyRewardClaimedYearMonthInt != month && !Info().Monthly_Reward_Pack_Key.empty();
}

double GeneralBossRecordSystem::GetScore() {
  return Period::Month.IsNow(Record().GeneralBossDealInsertDateInt) ? Record().MyBestRecord.Get() : -1;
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
  RankingManager::OnNewScore(LeaderboardEnum::GeneralBoss);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void GeneralBossRecordSystem::OnMonthlyReset() {
  if (!Period::Month.Begin(Record().GeneralBossDealInsertDateInt)) return;
  PostSendSystem::OnSendLeftBehind("Lang_Open_Content_General_Boss", Claim::TakeAll(GeneralBossSteps));
  Record().GeneralBossMonthlyRewardSnapshotStepLevel = Record().LastClaimRewardStepLevel;
  Record().MyBestRecord = 0;
  Record().LastClearStepLevel = 0;
  RankingManager::GetInstance().SaveSys.OnBeginAnew(LeaderboardEnum::GeneralBoss);
  RankingContainerRecordSystem::GetMyRankingDataOrNew(LeaderboardEnum::GeneralBoss).Point = 0;  // nobody has a rank yet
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

void StageGeneralBossPlaySystem::OnEnter() {
  Fights::Enter(StageEnum::GeneralBoss);
}

Routine StageGeneralBossPlaySystem::Play(std::string) {
  QuestTracker::Set(QuestConditionTargetEnum::Content_General_Count, 1, QeustAddType::Current);
  const Fight fight{.MapKey = Info().Map_Key,
                    .SpawnKey = Info().Boss_Spawn_Key,
                    .StageLevel = Info().Stage_Level,
                    .Seconds = Info().Battle_Time,
                    .BestDamage = Record().MyBestRecord,
                    .Win = &OnEnd,
                    .Back = [](const std::string&) { GeneralBossUIMgr->OnOpenUI(); }};
  return FightForDamage(fight);
}

}  // namespace Tovalen
