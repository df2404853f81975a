#include "quest/DailyBonus.h"

#include "ad/AdManager.h"
#include "common/CustomLog.h"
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

void Pay() {
  const std::vector<int> left = RewardsLeft();
  if (left.empty()) return CustomLog::ErrorStop("[ButtonAdClaimUISystem] No available rewards (all claimed)");
  const int index = left[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(left.size())))];
  const std::string& packKey = QuestDailySTO::GetInstance().AdRewardList[static_cast<size_t>(index)];
  ItemTransaction{.Gains = ItemPackSystem::GetItemPackList(packKey),
                  .IsDrawn = true,
                  .Change = [index] { GetData::PlayerQuestData().DailyAdRewardClaimedIndexList.push_back(index); },
                  .Log = [&packKey] { ServerEventLogSystem::OnAdQuestClaimLog(packKey); }}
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
  const int taken = static_cast<int>(GetData::PlayerQuestData().DailyAdRewardClaimedIndexList.size());
  return QuestSystem::IsAllDailyQuestCleared() && !RewardsLeft().empty() &&
         taken < QuestDailySTO::GetInstance().SettingInfo.Daily_Ad_Limit;
}

bool QuestDailyAdSystem::IsClaimed(int index) {
  const std::vector<int>& claimed = GetData::PlayerQuestData().DailyAdRewardClaimedIndexList;
  return std::ranges::find(claimed, index) != claimed.end();
}

void QuestDailyAdSystem::OnDailyAdRewardClaim() {
  if (!IsOffered()) return;
  AdManager::GetInstance().OnShowAd(&Pay, AdTrackingEnum::Quest);
}

}  // namespace Tovalen
