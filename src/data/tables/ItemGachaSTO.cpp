#include "data/tables/ItemGachaSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ItemGachaSTO)

void ItemGachaSTO::OnLoad() {
  GachaRateListDic = GroupBy(&ItemGachaRateInfo::Gacha_Info_Key, GachaRateList);
  for (const ItemGachaRateInfo& row : GachaRateList) {
    int& highest = GachaMaxLevelDic[row.Gacha_Info_Key];
    highest = std::max(highest, row.Level);
  }
}

}  // namespace Tovalen
