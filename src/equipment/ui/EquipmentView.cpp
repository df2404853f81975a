#include "equipment/ui/EquipmentView.h"

#include "common/items/GetItemInfo.h"
#include "common/sound/PlaySound.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/records/ItemRecords.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "item/ItemInventory.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr double LargeShare = 10;  // 1,000%: nobody looks at hundredths then

bool IsOwned(std::string_view itemKey) {
  return EquipmentEnchant.IsOpen(itemKey);
}

// The piece is from higher up the ladder than what is worn, and yet weaker, by its level.
bool IsStrongerWorn(std::string_view itemKey, std::string_view worn) {
  return IsOwned(itemKey) && !worn.empty() && !EquipmentEquipSystem::IsBetterItemOwned(GetItemType::Get(itemKey)) &&
         EquipmentInfoSystem::GetEquipmentInfo(itemKey).Index_No > EquipmentInfoSystem::GetEquipmentInfo(worn).Index_No;
}

bool IsAtMaximum(std::string_view itemKey) {
  return EquipmentEnchant.GetLevel(itemKey) >= EquipmentEnchant.GetMaxLevel(itemKey);
}

}  // namespace

Kit::Item EquipmentView::SlotOf(std::string_view itemKey) {
  Kit::Item item = Kit::ItemOf(itemKey);
  const ItemInventoryData* row = EquipmentInventoryRecordSystem::GetEquipmentItemDataOrDefault(itemKey);
  item.Number = std::to_string(EquipmentInfoSystem::GetEquipmentInfo(itemKey).Index_No);
  item.IsOwned = IsOwned(itemKey);
  if (!item.IsOwned) return item;
  item.IsKept = row->IsLock;
  if (row->IsEquip) item.Badge = Kit::WornBadge;
  return item;
}

std::vector<Kit::Stat> EquipmentView::StatsOf(std::string_view itemKey, std::string_view statKey) {
  const int level = EquipmentEnchant.GetLevel(itemKey);
  std::vector<Kit::Stat> rows;
  for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(statKey)) {
    const auto valueAt = [&](int atLevel) {
      const double value =
          CalculationEquipmentEnchantSystem::GetEquipStatValue(atLevel, stat.Start_Value, stat.Upgrade_Per);
      return StatUnitSystem::GetStatValueAddUnitNumber(stat.Stat_Type, value, value < LargeShare ? 2 : 0);
    };
    Kit::Stat row{.Name = StatNameSystem::GetStatDefaultName(stat.Stat_Type), .Before = valueAt(level)};
    if (IsOwned(itemKey)) {
      row.After = IsAtMaximum(itemKey) ? GetWord::Key("Lang_Default_UI_Max") : LiveText(valueAt(level + 1));
    }
    rows.push_back(row);
  }
  return rows;
}

void EquipmentView::FillCopies(Object& slot, std::string_view itemKey) {
  const bool isLast = EquipmentInfoSystem::GetNextItemKeyOrNull(itemKey).empty();  // its copies become nothing
  const int64_t need = isLast ? 0 : EquipmentInfoSystem::GetEquipmentInfo(itemKey).Merge_Need_Amount;
  Kit::FillCopies(slot, ItemInventoryRecordSystem::GetItemAmount(itemKey), need);
}

void EquipmentView::FillWhyNotWorn(Object& screen, std::string_view itemKey) {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(GetItemType::Get(itemKey));
  Object& line = *screen.Find("Set_Why_Not_Worn");
  line.SetActive(IsStrongerWorn(itemKey, worn));
  if (!line.IsActive()) return;
  line.Get<Text>()->SetText(GetWord::Key("Lang_Equip_Enchant_UI_Worn_Is_Stronger", {EquipmentEnchant.GetLevel(worn)}));
}

bool EquipmentView::OnEnchant(std::string_view itemKey, Object& screen) {
  if (!Upgrade::Run(EquipmentEnchant, itemKey)) return false;
  PlaySound("Sound_Effect_Stat_Up_Button");
  screen.Find("Get_Enchant_Particle")->Get<Burst>()->Play();
  return true;
}

}  // namespace Tovalen
