#include "equipment/Equipment.h"

#include "common/CustomLog.h"
#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using enum ItemTypeEnum;

Dic<std::string, ItemInventoryData>& Rows() {
  return GetData::PlayerInventoryData().EquipmentInventoryDic;
}

const ItemInventoryData* OwnedRow(std::string_view itemKey) {
  const ItemInventoryData* row = Rows().Find(itemKey);
  return row && row->IsGet ? row : nullptr;
}

double WornValue(const EquipmentInfo& info, int level) {
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(info.Equip_Stat_Key);
  return stat ? CalculationEquipmentStatSystem::GetEquipmentStatValue(stat->Start_Value, stat->Upgrade_Per, level) : 0;
}

void LogHighClass(std::string_view itemKey) {
  const int grade = GetItemInfo::GetClassGrade(itemKey);
  if (grade == 6) ServerEventLogSystem::OnClass6GetItemLog(itemKey);
  if (grade == 7) ServerEventLogSystem::OnClass7GetItemLog(itemKey);
}

}  // namespace

const Dic<ItemKey, EquipmentInfo>& EquipmentInfoSystem::GetEquipmentInfoDic(ItemTypeEnum kind) {
  const EquipmentSTO& table = EquipmentSTO::GetInstance();
  switch (kind) {
    case Weapon:
      return table.WeaponDic;
    case Ring:
      return table.RingDic;
    case Necklace:
      return table.NecklaceDic;
    case Bracelet:
      return table.BraceletDic;
    default:
      CustomLog::ErrorStop("GetEquipmentInfoDic Error : " + std::string(NameOf(kind)));
      static const Dic<ItemKey, EquipmentInfo> none;
      return none;
  }
}

const EquipmentInfo& EquipmentInfoSystem::GetEquipmentInfo(std::string_view itemKey) {
  return RowOf(GetEquipmentInfoDic(GetItemType::Get(itemKey)), itemKey, "GetEquipmentInfo Fault Key : ");
}

std::string EquipmentInfoSystem::GetEquipmentKeyByIndexNo(ItemTypeEnum kind, int indexNo) {
  for (const auto& [key, info] : GetEquipmentInfoDic(kind)) {
    if (info.Index_No == indexNo) return key;
  }
  return "";
}

std::string EquipmentInfoSystem::GetNextItemKeyOrNull(std::string_view itemKey) {
  return GetEquipmentKeyByIndexNo(GetItemType::Get(itemKey), GetEquipmentInfo(itemKey).Index_No + 1);
}

std::string EquipmentInfoSystem::GetPrevItemKeyOrNull(std::string_view itemKey) {
  return GetEquipmentKeyByIndexNo(GetItemType::Get(itemKey), GetEquipmentInfo(itemKey).Index_No - 1);
}

std::vector<std::string> EquipmentInfoSystem::GetEquipmentItemByClassGrade(int classGrade) {
  std::vector<std::string> keys;
  for (const ItemTypeEnum kind : Kinds) {
    for (const auto& [key, info] : GetEquipmentInfoDic(kind)) {
      if (GetItemInfo::GetClassGrade(key) == classGrade) keys.push_back(key);
    }
  }
  return keys;
}

const ItemInventoryData* EquipmentInventoryRecordSystem::GetEquipmentItemDataOrDefault(std::string_view itemKey) {
  return Rows().Find(itemKey);
}

std::string EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(ItemTypeEnum kind) {
  for (const auto& [key, item] : Rows()) {
    if (item.IsEquip && GetItemType::Get(key) == kind) return key;
  }
  return "";
}

bool EquipmentEquipSystem::OnEquip(std::string_view itemKey) {
  if (!OwnedRow(itemKey)) return false;
  const ItemTypeEnum kind = GetItemType::Get(itemKey);
  for (auto&& [key, item] : Rows()) {
    if (GetItemType::Get(key) == kind) item.IsEquip = key == itemKey;
  }
  UpdateManager& update = UpdateManager::GetInstance();
  if (kind == Weapon) update.LookChangeEvent.Run();
  update.BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

bool EquipmentEquipSystem::OnEquipAndShow(std::string_view itemKey) {
  if (!OwnedRow(itemKey)) return false;
  if (GetItemType::Get(itemKey) == Weapon) {
    for (auto&& [key, skin] : GetData::PlayerInventoryData().SkinWeaponInventoryDic) skin.IsEquip = false;
  }
  return OnEquip(itemKey);
}

std::string EquipmentEquipSystem::GetRecommendItemKey(ItemTypeEnum kind) {
  std::string best;
  double highest = 0;
  for (const auto& [key, info] : EquipmentInfoSystem::GetEquipmentInfoDic(kind)) {
    const ItemInventoryData* row = OwnedRow(key);
    const double value = row ? WornValue(info, EquipmentEnchant.GetLevel(key)) : 0;
    if (value <= highest) continue;
    highest = value;
    best = key;
  }
  return best;
}

bool EquipmentEquipSystem::OnRecommendEquip(ItemTypeEnum kind) {
  return IsBetterItemOwned(kind) && OnEquip(GetRecommendItemKey(kind));
}

bool EquipmentEquipSystem::OnBatchEquip() {
  return std::ranges::count_if(EquipmentInfoSystem::Kinds, &OnRecommendEquip) > 0;
}

bool EquipmentEquipSystem::IsBetterItemOwned(ItemTypeEnum kind) {
  const std::string best = GetRecommendItemKey(kind);
  return !best.empty() && best != EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
}

int64_t EquipmentMergeSystem::GetMaxMergeCount(std::string_view itemKey) {
  const ItemInventoryData* row = OwnedRow(itemKey);
  if (!row || row->IsLock || EquipmentInfoSystem::GetNextItemKeyOrNull(itemKey).empty()) return 0;
  const int64_t need = EquipmentInfoSystem::GetEquipmentInfo(itemKey).Merge_Need_Amount;
  return need > 0 ? row->Amount / need : 0;
}

bool EquipmentMergeSystem::IsPossibleMergeEvenOne(ItemTypeEnum kind) {
  return std::ranges::any_of(EquipmentInfoSystem::GetEquipmentInfoDic(kind),
                             [](const auto& row) { return GetMaxMergeCount(row.Key) > 0; });
}

bool EquipmentMergeSystem::OnItemMerge(std::string_view itemKey, int64_t mergeCount, GainToast toast) {
  if (mergeCount < 1 || mergeCount > GetMaxMergeCount(itemKey)) return false;
  const std::string next = EquipmentInfoSystem::GetNextItemKeyOrNull(itemKey);
  const bool isNew = !OwnedRow(next);
  const int64_t need = EquipmentInfoSystem::GetEquipmentInfo(itemKey).Merge_Need_Amount;
  return ItemTransaction{.Price = {itemKey, mergeCount * need},
                         .Gains = {next, mergeCount},
                         .Toast = toast,
                         .Quests = {{QuestConditionTargetEnum::Merge_Equip_Count, static_cast<double>(mergeCount)}},
                         .Log =
                             [&] {
                               ServerEventLogSystem::OnEquipmentMergeLog.Later(itemKey, mergeCount);
                               if (isNew) LogHighClass(next);
                             }}
      .Run();
}

ItemAmounts EquipmentMergeSystem::OnBatchMerge(ItemTypeEnum kind) {
  const std::vector<std::string> ladder = EquipmentInfoSystem::GetEquipmentInfoDic(kind).Keys();
  std::vector<int64_t> before;
  for (const std::string& key : ladder) before.push_back(ItemInventoryRecordSystem::GetItemAmount(key));
  for (const std::string& key : ladder) OnItemMerge(key, GetMaxMergeCount(key), GainToast::None);

  ItemAmounts made;
  for (size_t i = 0; i < ladder.size(); ++i) {
    made.Add(ladder[i], ItemInventoryRecordSystem::GetItemAmount(ladder[i]) - before[i]);
  }
  return made;
}

ItemAmounts EquipmentMergeSystem::OnBatchAllEquipmentMerge() {
  ItemAmounts made;
  for (const ItemTypeEnum kind : EquipmentInfoSystem::Kinds) {
    for (const ItemInventoryStruct& item : OnBatchMerge(kind)) made.Add(item.ItemKey, item.Amount);
  }
  return made;
}

const UpgradeTrack EquipmentEnchant{
    .IsOpen = [](std::string_view itemKey) { return OwnedRow(itemKey) != nullptr; },
    .ReadLevel = &ItemInventoryRecordSystem::GetItemLevel,
    .GetMaxLevel =
        [](std::string_view itemKey) { return EquipmentInfoSystem::GetEquipmentInfo(itemKey).Upgrade_Max_Level; },
    .GetPrice =
        [](std::string_view itemKey, int level) {
          const EquipmentInfo& info = EquipmentInfoSystem::GetEquipmentInfo(itemKey);
          return ItemAmounts(info.Upgrade_Use_Item,
                             CalculationEquipmentEnchantSystem::GetNeedUpgradeItemAmount(level, info));
        },
    .SetLevel = [](std::string_view itemKey, int level) { Rows().at(itemKey).Level = level; },
    .AtMaximumKey = "Lang_Equip_Enchant_UI_Max_Level",
    .TooPoorKey = "Lang_Equip_Enchant_UI_Not_Enough_Enchant_Stone",
    .GetTryQuest = [](std::string_view) { return QuestConditionTargetEnum::Equip_Upgrade_Count; },
    .OnTried =
        [](std::string_view itemKey, bool) {
          const int level = ItemInventoryRecordSystem::GetItemLevel(itemKey);
          ServerEventLogSystem::OnEquipmentEnchantLog.Later(itemKey, level - 1, level);
        },
};

bool EquipmentCheckSystem::IsSomethingToDo(ItemTypeEnum kind) {
  return EquipmentEquipSystem::IsBetterItemOwned(kind) || EquipmentMergeSystem::IsPossibleMergeEvenOne(kind);
}

}  // namespace Tovalen
