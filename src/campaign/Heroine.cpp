#include "campaign/Heroine.h"

#include "common/RowOf.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "item/ItemInventory.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Info = CampaignHeroineInfoSystem;
using Check = CampaignHeroineCheckSystem;

constexpr int FirstLevel = 1;

const Dic<std::string, CampaignHeroineStatInfo>& AllSongs() {
  return CampaignSTO::GetInstance().CampaignHeroineStatInfoDic;
}

int GetLevel(std::string_view songKey) {
  const ObscuredInt* level = GetData::PlayerContentData().HeroineStatDic.Find(songKey);
  return level ? std::max(level->Get(), FirstLevel) : FirstLevel;
}

ItemAmounts GetPrice(std::string_view songKey, int level) {
  const CampaignHeroineStatInfo& song = Info::GetHeroineStatInfo(songKey);
  return {song.Upgrade_Need_Item_Key,
          CalculationHeroineSystem::GetUpgradeNeedAmount(level, song.Upgrade_Need_Item_Amount_Start,
                                                         song.Upgrade_Need_Item_Amount_Per)};
}

}  // namespace

const UpgradeTrack HeroineSongs{
    .IsOpen =
        [](std::string_view key) {
          return Check::SongLock().IsOpen() && Check::IsHaveHeroine(Info::GetHeroineStatInfo(key).Heroine_Key);
        },
    .ReadLevel = &GetLevel,
    .GetMaxLevel = [](std::string_view key) { return Info::GetHeroineStatInfo(key).Max_Level; },
    .GetPrice = &GetPrice,
    .SetLevel = [](std::string_view key, int level) { GetData::PlayerContentData().HeroineStatDic[key] = level; },
};

std::string CampaignHeroineInfoSystem::GetHeroineFirstItemKey() {
  return AllSongs().empty() ? "" : std::string(AllSongs().begin()->Value.Heroine_Key);
}

const CampaignHeroineStatInfo& CampaignHeroineInfoSystem::GetHeroineStatInfo(std::string_view songKey) {
  return RowOf(AllSongs(), songKey, "GetHeroineInfo Error : ");
}

std::vector<std::string> CampaignHeroineInfoSystem::GetHeroineStatList(std::string_view heroineKey) {
  std::vector<std::string> keys;
  for (const auto& [key, song] : AllSongs()) {
    if (song.Heroine_Key == heroineKey) keys.push_back(key);
  }
  return keys;
}

void CampaignHeroineInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, song] : AllSongs()) {
    if (!Check::IsHaveHeroine(song.Heroine_Key)) continue;
    stats.OnSetPlusStatValue(song.Stat_Type, song.Stat_Value_Per * HeroineSongs.GetLevel(key));
  }
}

bool CampaignHeroineCheckSystem::IsHaveHeroine(std::string_view itemKey) {
  return ItemInventoryCheckSystem::IsHaveItem(itemKey);
}

Lock CampaignHeroineCheckSystem::LockNow() {
  const bool isAnybody =
      std::ranges::any_of(AllSongs(), [](const auto& song) { return IsHaveHeroine(song.Value.Heroine_Key); });
  return {.Reason = isAnybody ? "" : GetWord::Key("Lang_Heroine_UI_Not_Yet")};
}

Lock CampaignHeroineCheckSystem::SongLock() {
  return {.Switch = FeatureGateEnum::HeroineUpgradeButtonUi};
}

bool CampaignHeroineCheckSystem::IsPossibleUpgradeEvenOne() {
  return std::ranges::any_of(
      AllSongs(), [](const auto& song) { return Upgrade::Check(HeroineSongs, song.Key) == UpgradeState::Possible; });
}

bool CampaignHeroineCheckSystem::IsAllMax(std::string_view heroineKey) {
  return std::ranges::all_of(Info::GetHeroineStatList(heroineKey), [](const std::string& key) {
    return HeroineSongs.GetLevel(key) >= HeroineSongs.GetMaxLevel(key);
  });
}

}  // namespace Tovalen
