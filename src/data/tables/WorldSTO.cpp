#include "data/tables/WorldSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(WorldSTO)

const WorldExplorationAreaInfo* WorldSTO::FindArea(std::string_view categoryKey, std::string_view areaKey) const {
  const auto* areas = WorldExplorationAreaInfoDic.Find(categoryKey);
  if (!areas) return nullptr;
  const auto found = std::ranges::find(*areas, areaKey, &WorldExplorationAreaInfo::Area_Key);
  return found == areas->end() ? nullptr : &*found;
}

void WorldSTO::OnLoad() {
  WorldExplorationAreaInfoDic = GroupBy(&WorldExplorationAreaInfo::Category_Key, WorldExplorationAreaInfoList);
}

void WorldSTO::OnCheck(TableCheck& check) const {
  constexpr int places = 12;  // of the map
  check.Expect(WorldExplorationSettingInfoData.Max_Spawn_Count <= places,
               {"WorldExplorationSettingInfoData", "Max_Spawn_Count"}, "the sea has no more than 12 places");
  for (const auto type : {WorldExplorationCategoryTypeEnum::PartnerGear, WorldExplorationCategoryTypeEnum::DragonEgg,
                          WorldExplorationCategoryTypeEnum::Pet}) {
    check.Expect(std::ranges::count_if(WorldExplorationInfoDic,
                                       [type](const auto& entry) { return entry.Value.Category_Type == type; }) == 1,
                 {"WorldExplorationInfoDic"}, "gear, eggs and pets must be there once each");
  }
  for (const auto& [key, category] : WorldExplorationInfoDic) {
    check.Expect(WorldExplorationAreaInfoDic.Contains(key), {"WorldExplorationInfoDic", key}, "needs islands");
  }
}

}  // namespace Tovalen
