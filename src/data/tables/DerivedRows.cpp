#include "data/tables/EquipmentSTO.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/StatSTO.h"
#include "data/tables/TreasureBoxSTO.h"

namespace Tovalen {
namespace {

// The rows under the key that each of them names, in their order.
template <class Row>
Dic<std::string, std::vector<Row>> GroupBy(std::string Row::*key, const std::vector<Row>& rows) {
  Dic<std::string, std::vector<Row>> groups;
  for (const Row& row : rows) groups[row.*key].push_back(row);
  return groups;
}

template <class Box, class Row>
void PutInto(Box* box, const Row& row) {
  if (!box) return;
  box->GachaDataList.push_back(row);
  box->DropRateList.push_back(row.Drop_Rate);
}

ItemRandomBoxInfo* FindBoxOfGroup(Dic<std::string, ItemRandomBoxInfo>& boxes, std::string_view group) {
  for (auto& [key, box] : boxes) {
    if (box.Box_Group_Key == group) return &box;
  }
  return nullptr;
}

std::string KeyOfLast(const Dic<std::string, EquipmentInfo>& ladder) {
  std::string last;
  int highest = std::numeric_limits<int>::min();
  for (const auto& [key, info] : ladder) {
    if (info.Index_No < highest) continue;
    highest = info.Index_No;
    last = key;
  }
  return last;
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
  for (auto& [key, reward] : ItemChoiceBoxRewardInfoDic) reward.Main_Key = key;
}

void MonsterSTO::OnLoad() {
  MonsterSpawnPackListDic = GroupBy(&MonsterSpawnPackData::Spawn_Key, std::exchange(MonsterSpawnPackList, {}));
  for (auto& [key, monster] : MonsterInfoDic) monster.Monster_Key = key;
}

void StatSTO::OnLoad() {
  InfoListDic = GroupBy(&StatInfoData::Stat_Info_Key, InfoList);
}

void EquipmentSTO::OnLoad() {
  LastEquipmentWeaponItemKey = KeyOfLast(WeaponDic);
  LastEquipmentNecklaceItemKey = KeyOfLast(NecklaceDic);
  LastEquipmentRingItemKey = KeyOfLast(RingDic);
  LastEquipmentBraceletItemKey = KeyOfLast(BraceletDic);
}

void ItemGachaSTO::OnLoad() {
  GachaRateListDic = GroupBy(&ItemGachaRateInfo::Gacha_Info_Key, GachaRateList);
  GachaMaxLevelDic.Clear();
  for (const ItemGachaRateInfo& row : GachaRateList) {
    int& highest = GachaMaxLevelDic[row.Gacha_Info_Key];
    highest = std::max(highest, row.Level);
  }
}

void TreasureBoxSTO::OnLoad() {
  TreasureBoxGachaInfoDic.Clear();
  for (const TreasureBoxGachaData& row : TreasureBoxGachaList) {
    TreasureBoxGachaInfo& box = TreasureBoxGachaInfoDic[row.Gacha_Key];
    box.ItemKeyList.push_back(row.Drop_Item_Key);
    box.ItemAmountList.push_back(row.Drop_Item_Amount);
    box.DropRateList.push_back(row.Drop_Rate);
  }
}

}  // namespace Tovalen
