#include "data/tables/ItemSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ItemSTO)

namespace {

template <class Box, class Row>
void PutInto(Box* box, const Row& row) {
  if (!box) return;
  box->GachaDataList.push_back(row);
  box->DropRateList.push_back(row.Drop_Rate);
}

ItemRandomBoxInfo* FindBoxOfGroup(Dic<ItemKey, ItemRandomBoxInfo>& boxes, std::string_view group) {
  for (auto& [key, box] : boxes) {
    if (box.Box_Group_Key == group) return &box;
  }
  return nullptr;
}

// What belongs to no inventory is lost when it is given; experience alone is meant to.
bool CanBeOwned(std::string_view key, ItemTypeEnum type) {
  switch (type) {
    case ItemTypeEnum::Point:
      return key == "Item_Exp";
    case ItemTypeEnum::None:
    case ItemTypeEnum::Collection:
      return false;
    default:
      return true;
  }
}

}  // namespace

void ItemSTO::OnLoad() {
  ItemPackDic = GroupBy(&ItemPackRowData::Pack_Key, std::exchange(ItemPackList, {}));
  for (const ItemPieceBoxRowData& row : std::exchange(ItemPieceBoxList, {})) {
    PutInto(ItemPieceBoxInfoDic.Find(row.Piece_Gacha_Item_Key), row);
  }
  for (const ItemRandomBoxRowData& row : std::exchange(ItemRandomBoxList, {})) {
    PutInto(FindBoxOfGroup(ItemRandomBoxInfoDic, row.Random_Box_Group_Key), row);
  }
}

void ItemSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, item] : ItemInfoDic) {
    check.Expect(CanBeOwned(key, item.Item_Type), {"ItemInfoDic", key, "Item_Type"}, "nobody could own it");
  }
  for (const auto& [key, rows] : ItemPackDic) {
    for (const ItemPackRowData& row : rows) {
      const ItemInfo* item = ItemInfoDic.Find(row.Item_Key);
      check.Expect(!item || item->Item_Type != ItemTypeEnum::Partner, {"ItemPackList", key, row.Item_Key, "Item_Key"},
                   "partners only come by their pieces");
    }
  }
  for (const auto& [key, box] : ItemRandomBoxInfoDic) {
    check.Expect(!box.GachaDataList.empty(), {"ItemRandomBoxInfoDic", key, "Box_Group_Key"},
                 "it holds nothing: each group of ItemRandomBoxList fills one box");
  }
}

}  // namespace Tovalen
