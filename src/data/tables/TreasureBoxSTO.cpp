#include "data/tables/TreasureBoxSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(TreasureBoxSTO)

void TreasureBoxSTO::OnLoad() {
  for (const TreasureBoxGachaData& row : TreasureBoxGachaList) {
    TreasureBoxGachaInfo& box = TreasureBoxGachaInfoDic[row.Gacha_Key];
    box.ItemKeyList.push_back(row.Drop_Item_Key);
    box.ItemAmountList.push_back(row.Drop_Item_Amount);
    box.DropRateList.push_back(row.Drop_Rate);
  }
}

}  // namespace Tovalen
