#include "dragon/Dragon.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

Dic<std::string, ItemInventoryData>& Rows() {
  return GetData::PlayerInventoryData().DragonInventoryDic;
}

const ItemInventoryData* OwnedRow(std::string_view dragonKey) {
  const ItemInventoryData* row = Rows().Find(dragonKey);
  return row && row->IsGet ? row : nullptr;
}

void SetWorn(std::string_view dragonKey) {
  for (auto&& [key, item] : Rows()) item.IsEquip = key == dragonKey;
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

int MilestonesAt(const DragonInfoRowData& dragon, int level) {
  const auto levels = CalculationDragonMilestoneSystem::GetMilestoneThresholds(dragon.Upgrade_Max_Level);
  return static_cast<int>(std::ranges::count_if(levels, [level](int milestone) { return milestone <= level; }));
}

void TellLevel(std::string_view dragonKey, bool isHigher) {
  if (!isHigher) return;
  const DragonInfoRowData& dragon = DragonInfoSystem::GetDragonInfo(dragonKey);
  const int level = Rows().at(dragonKey).Level, before = level - 1;
  ServerEventLogSystem::OnFairyLevelUpLog.Later(dragonKey, before, level);
  const int milestones = MilestonesAt(dragon, level), had = MilestonesAt(dragon, before);
  if (milestones > had) ServerEventLogSystem::OnFairyEnchantLog.Later(dragonKey, had, milestones);
}

void TellMerge(std::string_view dragonKey, int64_t copies) {
  const DragonInfoRowData& dragon = DragonInfoSystem::GetDragonInfo(dragonKey);
  const int grown = DragonInfoSystem::GetDragonInfo(dragon.Next_Dragon_Key).Grade;
  ServerEventLogSystem::OnFairyDismantleLog.Later(dragonKey, dragon.Grade, copies);
  ServerEventLogSystem::OnFairyPromoteLog.Later(dragonKey, dragon.Grade, grown);
}

void AddStats(StatData& stats, const DragonInfoRowData& dragon, int level, std::string_view statKey,
              std::string_view milestoneKey) {
  for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(statKey)) {
    stats.OnSetPlusStatValue(
        row.Stat_Type, CalculationEquipmentEnchantSystem::GetEquipStatValue(level, row.Start_Value, row.Upgrade_Per));
  }
  const double multiplier = CalculationDragonMilestoneSystem::GetMilestoneMultiplier(level, dragon.Upgrade_Max_Level);
  for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(milestoneKey)) {
    stats.OnSetPlusStatValue(row.Stat_Type, row.Start_Value * multiplier);
  }
}

}  // namespace

const DragonInfoRowData& DragonInfoSystem::GetDragonInfo(std::string_view dragonKey) {
  return RowOf(DragonSTO::GetInstance().InfoDic, dragonKey, "[Dragon-Info] GetDragonInfo fault key=");
}

std::vector<std::string> DragonInfoSystem::GetAllDragonKeyList() {
  const auto& dragons = DragonSTO::GetInstance().InfoDic;
  std::vector<std::string> keys = dragons.Keys();
  std::ranges::stable_sort(keys, {}, [&](const std::string& key) { return dragons.at(key).Index_No; });
  return keys;
}

const ItemInventoryData* DragonInventoryRecordSystem::GetDragonItemDataOrDefault(std::string_view dragonKey) {
  return Rows().Find(dragonKey);
}

std::string DragonInventoryRecordSystem::GetEquipDragonKey() {
  for (const auto& [key, item] : Rows()) {
    if (item.IsEquip) return key;
  }
  return "";
}

std::string DragonInventoryRecordSystem::GetNextEgg() {
  constexpr std::array eggs{"Item_Dragon_Egg_Fire", "Item_Dragon_Egg_Water", "Item_Dragon_Egg_Wind",
                            "Item_Dragon_Egg_Thunder", "Item_Dragon_Egg_Random"};
  const auto egg =
      std::ranges::find_if(eggs, [](const char* key) { return ItemInventoryRecordSystem::GetItemAmount(key) > 0; });
  return egg == eggs.end() ? "" : *egg;
}

int DragonInventoryRecordSystem::GetHighestOwnedDragonGrade() {
  int highest = 0;
  for (const auto& [key, item] : Rows()) {
    const DragonInfoRowData* info = item.IsGet ? DragonSTO::GetInstance().InfoDic.Find(key) : nullptr;
    if (info) highest = std::max(highest, info->Grade);
  }
  return highest;
}

int DragonInventoryRecordSystem::GetHighestOwnedDragonLevel() {
  int highest = 0;
  for (const auto& [key, item] : Rows()) {
    const bool isKnown = item.IsGet && DragonSTO::GetInstance().InfoDic.Find(key);
    if (isKnown) highest = std::max(highest, DragonEnchant.GetLevel(key));
  }
  return highest;
}

void DragonStatSystem::AddFlying(StatData& stats, std::string_view dragonKey, int level) {
  const DragonInfoRowData& dragon = DragonInfoSystem::GetDragonInfo(dragonKey);
  AddStats(stats, dragon, level, dragon.Equip_Stat_Key, dragon.Equip_Level_Stat_Key);
}

void DragonStatSystem::AddOwned(StatData& stats, std::string_view dragonKey, int level) {
  const DragonInfoRowData& dragon = DragonInfoSystem::GetDragonInfo(dragonKey);
  AddStats(stats, dragon, level, dragon.Endowment_Stat_Key, dragon.Endowment_Level_Stat_Key);
}

const UpgradeTrack DragonEnchant{
    .IsOpen = [](std::string_view dragonKey) { return OwnedRow(dragonKey) != nullptr; },
    .ReadLevel = &ItemInventoryRecordSystem::GetItemLevel,
    .GetMaxLevel =
        [](std::string_view dragonKey) {
          const int highest = DragonInfoSystem::GetDragonInfo(dragonKey).Upgrade_Max_Level;
          return highest > 0 ? highest : INT_MAX;
        },
    .GetPrice =
        [](std::string_view dragonKey, int level) {
          const DragonInfoRowData& info = DragonInfoSystem::GetDragonInfo(dragonKey);
          if (info.Upgrade_Use_Item.empty()) return ItemAmounts();
          return ItemAmounts(info.Upgrade_Use_Item,
                             CalculationDragonEnchantSystem::GetDragonUpgradeNeedAmount(info, level));
        },
    .SetLevel = [](std::string_view dragonKey, int level) { Rows().at(dragonKey).Level = level; },
    .TooPoorKey = "Lang_Ability_Inventory_UI_Not_Enough_Item",
    .OnTried = &TellLevel,
};

int64_t DragonMergeSystem::GetMaxMergeCount(std::string_view dragonKey) {
  const ItemInventoryData* row = OwnedRow(dragonKey);
  if (!row) return 0;
  const DragonInfoRowData& info = DragonInfoSystem::GetDragonInfo(dragonKey);
  return info.Next_Dragon_Key.empty() || info.Merge_Need_Amount < 1 ? 0 : row->Amount / info.Merge_Need_Amount;
}

ItemAmounts DragonMergeSystem::OnBatchMergeAll() {
  const std::vector<std::string> dragons = DragonInfoSystem::GetAllDragonKeyList();
  std::vector<int64_t> before;
  for (const std::string& key : dragons) before.push_back(ItemInventoryRecordSystem::GetItemAmount(key));
  for (const std::string& key : dragons) {
    const int64_t count = GetMaxMergeCount(key);
    if (count < 1) continue;
    const DragonInfoRowData& info = DragonInfoSystem::GetDragonInfo(key);
    const int64_t copies = count * info.Merge_Need_Amount;
    ItemTransaction{.Price = {key, copies},
                    .Gains = {info.Next_Dragon_Key, count},
                    .Toast = GainToast::None,
                    .Log = [&] { TellMerge(key, copies); }}
        .Run();
  }

  ItemAmounts made;
  for (size_t i = 0; i < dragons.size(); ++i) {
    made.Add(dragons[i], ItemInventoryRecordSystem::GetItemAmount(dragons[i]) - before[i]);
  }
  return made;
}

bool DragonCheckSystem::IsPossibleMergeEvenOne() {
  return std::ranges::any_of(DragonSTO::GetInstance().InfoDic,
                             [](const auto& row) { return DragonMergeSystem::GetMaxMergeCount(row.Key) > 0; });
}

bool DragonCheckSystem::IsPossibleMergeOrLevelUpEvenOne() {
  return IsPossibleMergeEvenOne() || std::ranges::any_of(DragonSTO::GetInstance().InfoDic, [](const auto& row) {
           return Upgrade::Check(DragonEnchant, row.Key) == UpgradeState::Possible;
         });
}

bool DragonCheckSystem::IsNobodyFlying() {
  return DragonInventoryRecordSystem::GetEquipDragonKey().empty() &&
         DragonInventoryRecordSystem::GetHighestOwnedDragonGrade() > 0;
}

bool DragonEquipAndUnEquipSystem::OnEquip(std::string_view dragonKey) {
  if (!OwnedRow(dragonKey)) return false;
  SetWorn(dragonKey);
  return true;
}

void DragonEquipAndUnEquipSystem::OnUnEquip() {
  SetWorn("");
}

}  // namespace Tovalen
