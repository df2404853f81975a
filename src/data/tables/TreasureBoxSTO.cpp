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

void TreasureBoxSTO::OnCheck(TableCheck& check) const {
  int nextClass = 0;
  for (const auto& [key, row] : TreasureBoxStageDropInfoDic) {
    check.Expect(row.Class_Level_Start == nextClass, {"TreasureBoxStageDropInfoDic", key, "Class_Level_Start"},
                 "must follow the row before; the first is for class 0");
    nextClass = row.Class_Level_End + 1;
    check.Expect(!row.Drop_Item.empty() && row.Drop_Item.size() == row.Drop_Rate.size(),
                 {"TreasureBoxStageDropInfoDic", key, "Drop_Rate"}, "must have a number for each item");
  }
}

}  // namespace Tovalen
