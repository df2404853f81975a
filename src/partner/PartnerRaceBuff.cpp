#include "partner/PartnerRaceBuff.h"

#include "data/tables/PartnerSTO.h"
#include "partner/Partner.h"

namespace Tovalen {
namespace {

// The row that asks for the most and still has enough.
std::string Best(const auto& rows, int count, auto needed, auto isListed) {
  std::string best;
  int most = 0;
  for (const auto& [key, row] : rows) {
    if (!isListed(row) || row.*needed > count || row.*needed <= most) continue;
    best = key;
    most = row.*needed;
  }
  return best;
}

}  // namespace

int PartnerRaceBuffInfoSystem::GetEquipRaceCount(ElementalEnum race) {
  return static_cast<int>(std::ranges::count(PartnerInventoryRecordSystem::GetEquipPartnerKeyList(), race,
                                             &PartnerInfoSystem::GetPartnerRace));
}

int PartnerRaceBuffInfoSystem::GetEquipRaceKindCount() {
  return static_cast<int>(std::ranges::count_if(Races, [](ElementalEnum race) { return GetEquipRaceCount(race) > 0; }));
}

std::string PartnerRaceBuffInfoSystem::GetBestRaceBuffInfoKeyOrDefault(ElementalEnum race, int equipRaceCount) {
  return Best(PartnerSTO::GetInstance().PartnerRaceBuffInfoDic, equipRaceCount,
              &PartnerRaceBuffInfo::Race_Equip_Condition,
              [race](const PartnerRaceBuffInfo& row) { return row.Race_Type == race; });
}

std::string PartnerRaceBuffInfoSystem::GetActiveDiversityBuffKeyOrDefault(int equipRaceKindCount) {
  return Best(PartnerSTO::GetInstance().PartnerRaceDiversityBuffInfoDic, equipRaceKindCount,
              &PartnerRaceDiversityBuffInfo::Diversity_Race_Count, [](const auto&) { return true; });
}

std::vector<std::string> PartnerRaceBuffInfoSystem::GetActiveRaceBuffStatKeyList() {
  const PartnerSTO& table = PartnerSTO::GetInstance();
  std::vector<std::string> keys;
  for (const ElementalEnum race : Races) {
    const std::string buff = GetBestRaceBuffInfoKeyOrDefault(race, GetEquipRaceCount(race));
    if (!buff.empty()) keys.push_back(table.PartnerRaceBuffInfoDic.at(buff).Race_Buff_Stat_Key);
  }
  const std::string variety = GetActiveDiversityBuffKeyOrDefault(GetEquipRaceKindCount());
  if (!variety.empty()) keys.push_back(table.PartnerRaceDiversityBuffInfoDic.at(variety).Race_Buff_Stat_Key);
  return keys;
}

bool PartnerRaceBuffCheckSystem::IsActiveRaceBuff(std::string_view raceBuffKey) {
  const PartnerRaceBuffInfo* info = PartnerSTO::GetInstance().PartnerRaceBuffInfoDic.Find(raceBuffKey);
  return info && PartnerRaceBuffInfoSystem::GetBestRaceBuffInfoKeyOrDefault(
                     info->Race_Type, PartnerRaceBuffInfoSystem::GetEquipRaceCount(info->Race_Type)) == raceBuffKey;
}

bool PartnerRaceBuffCheckSystem::IsActiveDiversityBuff(std::string_view diversityBuffKey) {
  return !diversityBuffKey.empty() && PartnerRaceBuffInfoSystem::GetActiveDiversityBuffKeyOrDefault(
                                          PartnerRaceBuffInfoSystem::GetEquipRaceKindCount()) == diversityBuffKey;
}

}  // namespace Tovalen
