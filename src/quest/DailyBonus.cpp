#include "quest/DailyBonus.h"

#include "ad/AdManager.h"
#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/records/QuestRecords.h"
#include "data/tables/QuestDailySTO.h"
#include "engine/Random.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "quest/Quests.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

std::vector<int> RewardsLeft() {
  std::vector<int> left;
  for (int i = 0; i < static_cast<int>(QuestDailySTO::GetInstance().AdRewardList.size()); ++i) {
    if (!QuestDailyAdSystem::IsClaimed(i)) left.push_back(i);
  }
  return left;
}

std::vector<int>& Claimed() {
  return GetData::PlayerQuestData().DailyAdRewardClaimedIndexList;
}

int CountOfDay() {  // that may still be had
  return QuestDailySTO::GetInstance().SettingInfo.Daily_Ad_Limit - static_cast<int>(Claimed().size());
}

// One reward for a film. Who needs no films gets all of the day at once.
void Pay() {
  std::vector<int> drawn = RewardsLeft();
  if (drawn.empty()) return CustomLog::ErrorStop("[ButtonAdClaimUISystem] No available rewards (all claimed)");
  Random::Shared().Shuffle(drawn);
  drawn.resize(
      GetDataRealTime.IsAdPass ? static_cast<size_t>(std::clamp(CountOfDay(), 1, static_cast<int>(drawn.size()))) : 1);

  const auto packOf = [](int index) { return QuestDailySTO::GetInstance().AdRewardList[static_cast<size_t>(index)]; };
  std::vector<ItemInventoryData> gains;
  for (const int index : drawn)
    std::ranges::copy(ItemPackSystem::GetItemPackList(packOf(index)), std::back_inserter(gains));
  const auto tell = [&] {
    if (drawn.size() == 1) return ServerEventLogSystem::OnAdQuestClaimLog(packOf(drawn.front()));
    ServerEventLogSystem::OnAdQuestBatchClaimLog(static_cast<int>(drawn.size()));
  };
  ItemTransaction{.Gains = gains,
                  .IsDrawn = true,
                  .Change = [&drawn] { Claimed().insert(Claimed().end(), drawn.begin(), drawn.end()); },
                  .Log = tell}
      .Run();
}

}  // namespace

const ClaimTrack DailyBonuses{
    .GetSteps =
        [] {
          return ClaimStepsOf(QuestDailySTO::GetInstance().BonusDic, [](const auto& bonus) {
            return ClaimStep(bonus.Key, GetData::PlayerQuestData().DailyBonusPoint, bonus.Value.Clear_Point,
                             {bonus.Value.Reward_Item_Pack_Key});
          });
        },
    .Columns = {{{.Has = [](std::string_view key) { return GetData::PlayerQuestData().DailyBonusClaimDic[key]; },
                  .Add = [](std::string_view key) { GetData::PlayerQuestData().DailyBonusClaimDic[key] = true; }}}},
    .Toast = GainToast::Lines,
    .NothingKey = "Lang_Quest_Already_All_Claimed"};

bool QuestDailyAdSystem::IsOffered() {
  return QuestSystem::IsAllDailyQuestCleared() && !RewardsLeft().empty() && CountOfDay() > 0;
}

bool QuestDailyAdSystem::IsClaimed(int index) {
  return std::ranges::find(Claimed(), index) != Claimed().end();
}

void QuestDailyAdSystem::OnDailyAdRewardClaim() {
  if (!IsOffered()) return;
  AdManager::GetInstance().OnShowAd(&Pay, AdTrackingEnum::Quest);
}

}  // namespace Tovalen
