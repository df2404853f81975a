#include "growth/Rite.h"

#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/GrowthRecords.h"

namespace Tovalen {
namespace {

const Dic<std::string, RiteSlotInfo>& AllRites() {
  return RiteSTO::GetInstance().SlotInfoDic;
}

int InvestLevel(std::string_view riteKey) {
  const auto* level = GetData::PlayerRiteData().SlotInvestLevelDic.Find(riteKey);
  return level ? static_cast<int>(*level) : 0;
}

}  // namespace

const UpgradeTrack RiteUpgrade{
    .IsOpen = &RiteCheckSystem::IsSlotUnlocked,
    .ReadLevel = &InvestLevel,
    .GetMaxLevel = [](std::string_view key) { return RiteInfoSystem::GetSlotInfo(key).Max_Level; },
    .GetPrice = [](std::string_view, int) { return ItemAmounts("Item_Rite_Point", 1); },
    .SetLevel = [](std::string_view key,
                   int level) { GetData::PlayerRiteData().SlotInvestLevelDic[std::string(key)] = level; },
};

const RiteSlotInfo& RiteInfoSystem::GetSlotInfo(std::string_view riteKey) {
  return RowOf(AllRites(), riteKey, "[Rite-Info] GetSlotInfo - Not found: ");
}

std::vector<std::string> RiteInfoSystem::GetAllSlotList() {
  std::vector<std::string> keys = AllRites().Keys();
  std::ranges::stable_sort(keys, {}, [](const std::string& key) { return AllRites().at(key).Unlock_Rite_Level; });
  return keys;
}

int RiteInfoSystem::GetCurrentRiteLevel() {
  const int exp = GetData::PlayerContentData().MonthlyDungeonTotalData.TotalRiteExp;
  int reached = 1;
  for (const auto& [level, info] : RiteSTO::GetInstance().LevelInfoDic) {
    if (info.Start_Total_Exp <= exp) reached = std::max(reached, level);
  }
  return reached;
}

bool RiteCheckSystem::IsSlotUnlocked(std::string_view riteKey) {
  const RiteSlotInfo* info = AllRites().Find(riteKey);
  return info && RiteInfoSystem::GetCurrentRiteLevel() >= info->Unlock_Rite_Level;
}

bool RiteCheckSystem::IsPossibleUpgradeEvenOne() {
  return std::ranges::any_of(
      AllRites(), [](const auto& row) { return Upgrade::Check(RiteUpgrade, row.Key) == UpgradeState::Possible; });
}

}  // namespace Tovalen
