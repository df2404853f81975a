#include "partner/PartnerGear.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/Random.h"
#include "item/ItemManager.h"
#include "partner/Partner.h"
#include "save/ClientSave.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Record = PartnerGearRecordSystem;
using Check = PartnerGearCheckSystem;

Dic<std::string, PartnerGearInventoryData>& Inventory() {
  return GetData::PlayerInventoryData().PartnerGearInventoryDic;
}

int MostPieces() {
  return PartnerSTO::GetInstance().PartnerSettingInfoData.Max_Partner_Gear_Inventory_Count;
}

// A piece that only another version knows stays in the save, and is in nobody's way.
bool IsKnown(const PartnerGearInventoryData& gear) {
  return PartnerGearInfoSystem::GetPartnerGearInfoRow(gear.ItemKey) != nullptr;
}

std::vector<std::string> PiecesOf(auto isListed) {
  std::vector<std::string> keys;
  for (const auto& [key, gear] : std::as_const(Inventory())) {
    if (IsKnown(gear) && isListed(gear)) keys.push_back(key);
  }
  return keys;
}

std::vector<std::string> FreePiecesOf(std::string_view gearKey) {
  return PiecesOf([&](const auto& gear) { return gear.ItemKey == gearKey && gear.EquippedPartnerKey.empty(); });
}

void OnAfterGearInventoryChanged() {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

// --- As items ---

void Add(std::string_view gearKey, int64_t amount) {
  const ItemTypeEnum slot = GetItemType::Get(gearKey);
  constexpr int64_t most = 1000;  // boxes give fewer at once; a million would be too many for any save
  amount = std::min(amount, most);
  for (int64_t i = 0; i < amount; ++i) {
    PartnerGearInventoryData& gear = Inventory()[Random::Shared().Id()];
    gear.ItemKey = gearKey;
    gear.GearEnchantLevel = 1;
    gear.PartnerGearItemType = slot;
  }
  if (MostPieces() > 0 && static_cast<int>(Inventory().size()) > MostPieces()) {
    Alert::FlowNotice::Key("Lang_Partner_Gear_Inventory_Full");
  }
  OnAfterGearInventoryChanged();
}

const ItemInventoryData* Find(std::string_view gearKey) {
  static ItemInventoryData row;
  const size_t count = PiecesOf([&](const auto& gear) { return gear.ItemKey == gearKey; }).size();
  if (count == 0) return nullptr;
  row = {.ItemKey = std::string(gearKey)};
  row.Amount = static_cast<int64_t>(count);
  row.IsGet = true;
  return &row;
}

bool Use(std::string_view gearKey, int64_t amount) {
  std::vector<std::string> pieces = FreePiecesOf(gearKey);
  if (static_cast<int64_t>(pieces.size()) < amount) return false;
  pieces.resize(static_cast<size_t>(amount));
  return Record::OnRemovePartnerGearInstancesFromInventory(pieces);
}

// The stat that the piece is there for, with all that it gives of it.
std::pair<StatEnum, double> MainStat(const PartnerGearInventoryData& gear) {
  const PartnerGearInfoRowData* row = PartnerGearInfoSystem::GetPartnerGearInfoRow(gear.ItemKey);
  const StatInfoData* main = row ? StatInfoSystem::GetStatInfoFirst(row->Equip_Stat_Key) : nullptr;
  if (!main) return {};
  StatData all;
  PartnerGearInfoSystem::AddStats(all, *row, gear.GearEnchantLevel);
  return {main->Stat_Type, all.GetStatValue(main->Stat_Type)};
}

}  // namespace

void AddPartnerGearItemKinds() {
  ItemManager::GetInstance().KindSys.OnAddKind(
      {ItemTypeEnum::PartnerWeapon, ItemTypeEnum::PartnerArmor, ItemTypeEnum::PartnerBoots,
       ItemTypeEnum::PartnerHelmet},
      {.Add = &Add,
       .Find = &Find,
       .Use = &Use,
       .GetUsableAmount = [](std::string_view gearKey) { return static_cast<int64_t>(FreePiecesOf(gearKey).size()); },
       .GetFullKey =
           [] {
             return PartnerGearCheckSystem::IsPartnerGearInventoryAtOrOverMax() ? "Lang_Partner_Gear_Inventory_Full"
                                                                                : std::string_view();
           }});
}

const PartnerGearInfoRowData* PartnerGearInfoSystem::GetPartnerGearInfoRow(std::string_view gearKey) {
  return PartnerSTO::GetInstance().PartnerGearInfoDic.Find(gearKey);
}

LiveText PartnerGearInfoSystem::GetPartnerGearStatSummaryLine(std::string_view gearKey, int enchantLevel) {
  const PartnerGearInfoRowData* row = GetPartnerGearInfoRow(gearKey);
  const StatInfoData* main = row ? StatInfoSystem::GetStatInfoFirst(row->Equip_Stat_Key) : nullptr;
  if (!main) return {};
  const double value =
      CalculationEquipmentEnchantSystem::GetEquipStatValue(enchantLevel, main->Start_Value, main->Upgrade_Per);
  return LiveText::Of(
      [type = main->Stat_Type, value] { return GetWord::StatName(type) + " " + GetWord::UnitValue(type, value); });
}

void PartnerGearInfoSystem::AddStats(StatData& stats, const PartnerGearInfoRowData& row, int enchantLevel) {
  const auto add = [&](std::string_view statKey, int level) {
    for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(statKey)) {
      stats.OnSetPlusStatValue(stat.Stat_Type, CalculationEquipmentEnchantSystem::GetEquipStatValue(
                                                   level, stat.Start_Value, stat.Upgrade_Per));
    }
  };
  add(row.Equip_Stat_Key, enchantLevel);
  if (enchantLevel >= 10) add(row.Level_10_Stat_Key, 0);
  if (enchantLevel >= 20) add(row.Level_20_Stat_Key, 0);
  if (enchantLevel >= 30) add(row.Level_30_Stat_Key, 0);
  if (enchantLevel >= row.Max_Level) add(row.Master_Stat_Key, 0);
}

const PartnerGearInventoryData* PartnerGearRecordSystem::GetGear(std::string_view pieceKey) {
  const PartnerGearInventoryData* gear = std::as_const(Inventory()).Find(pieceKey);
  return gear && IsKnown(*gear) ? gear : nullptr;
}

std::string PartnerGearRecordSystem::GetEquippedGear(std::string_view partnerKey, ItemTypeEnum slot) {
  if (partnerKey.empty()) return "";
  const std::vector<std::string> worn = PiecesOf(
      [&](const auto& gear) { return gear.PartnerGearItemType == slot && gear.EquippedPartnerKey == partnerKey; });
  return worn.empty() ? "" : worn.back();
}

std::vector<std::string> PartnerGearRecordSystem::GetEquippablePartnerGearList(std::string_view partnerKey,
                                                                               ItemTypeEnum slot) {
  std::vector<std::string> keys = PiecesOf([&](const auto& gear) {
    return gear.PartnerGearItemType == slot &&
           (gear.EquippedPartnerKey.empty() || gear.EquippedPartnerKey == partnerKey);
  });
  std::ranges::sort(keys, {}, [](const std::string& key) {
    return std::pair(-int(GetGear(key)->GearEnchantLevel), std::string_view(key));
  });
  return keys;
}

bool PartnerGearRecordSystem::TryEquipToPartner(std::string_view pieceKey, std::string_view partnerKey) {
  PartnerGearInventoryData* gear = Inventory().Find(pieceKey);
  if (!gear || !PartnerCheckSystem::IsGetPartner(partnerKey)) return false;
  for (auto& [key, other] : Inventory()) {
    const bool isInTheWay =
        other.PartnerGearItemType == gear->PartnerGearItemType && other.EquippedPartnerKey == partnerKey;
    if (isInTheWay) other.EquippedPartnerKey.clear();
  }
  gear->EquippedPartnerKey = partnerKey;
  OnAfterGearInventoryChanged();
  return true;
}

bool PartnerGearRecordSystem::OnRecommendEquip(std::string_view partnerKey) {
  return std::ranges::count_if(PartnerGearSlots, [partnerKey](ItemTypeEnum slot) {
           const std::string best = PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(partnerKey, slot);
           return !best.empty() && TryEquipToPartner(best, partnerKey);
         }) > 0;
}

bool PartnerGearRecordSystem::TryUnequip(std::string_view pieceKey) {
  PartnerGearInventoryData* gear = Inventory().Find(pieceKey);
  if (!gear) return false;
  gear->EquippedPartnerKey.clear();
  OnAfterGearInventoryChanged();
  return true;
}

bool PartnerGearRecordSystem::OnRemovePartnerGearInstancesFromInventory(const std::vector<std::string>& pieceKeys) {
  const bool areFree = std::ranges::all_of(pieceKeys, [](const std::string& key) {
    const PartnerGearInventoryData* gear = GetGear(key);
    return gear && gear->EquippedPartnerKey.empty();
  });
  if (pieceKeys.empty() || !areFree) return false;
  for (const std::string& key : pieceKeys) Inventory().Remove(key);
  OnAfterGearInventoryChanged();
  return true;
}

// Pieces for different stats can't be compared.
bool PartnerGearCheckSystem::IsBetterPartnerGearInstance(std::string_view pieceKey, std::string_view thanPieceKey) {
  const PartnerGearInventoryData* gear = Record::GetGear(pieceKey);
  const PartnerGearInventoryData* other = Record::GetGear(thanPieceKey);
  if (!gear || !other || gear == other || gear->PartnerGearItemType != other->PartnerGearItemType) return false;
  const auto [stat, value] = MainStat(*gear);
  const auto [otherStat, otherValue] = MainStat(*other);
  return stat == otherStat &&
         std::pair(value, int(gear->GearEnchantLevel)) > std::pair(otherValue, int(other->GearEnchantLevel));
}

std::string PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(std::string_view partnerKey, ItemTypeEnum slot) {
  if (!PartnerCheckSystem::IsGetPartner(partnerKey)) return "";
  const std::string worn = Record::GetEquippedGear(partnerKey, slot);
  std::string best = worn;
  for (const std::string& key : Record::GetEquippablePartnerGearList(partnerKey, slot)) {
    if (best.empty() || IsBetterPartnerGearInstance(key, best)) best = key;
  }
  return best == worn ? "" : best;
}

bool PartnerGearCheckSystem::IsPossiblePartnerGearRecommendEquip(std::string_view partnerKey) {
  return std::ranges::any_of(PartnerGearSlots, [&](ItemTypeEnum slot) {
    return !GetRecommendedPartnerGearInstance(partnerKey, slot).empty();
  });
}

bool PartnerGearCheckSystem::IsPartnerGearSlotNewIconPossible(std::string_view partnerKey, ItemTypeEnum slot,
                                                              int levels) {
  return !GetRecommendedPartnerGearInstance(partnerKey, slot).empty() ||
         Upgrade::Check(PartnerGearLevels, Record::GetEquippedGear(partnerKey, slot), levels) == UpgradeState::Possible;
}

bool PartnerGearCheckSystem::IsGearToRaise(std::string_view partnerKey, int levels) {
  return std::ranges::any_of(
      PartnerGearSlots, [&](ItemTypeEnum slot) { return IsPartnerGearSlotNewIconPossible(partnerKey, slot, levels); });
}

bool PartnerGearCheckSystem::IsPartnerGearInventoryAtOrOverMax() {
  return MostPieces() > 0 && static_cast<int>(Inventory().size()) >= MostPieces();
}

const UpgradeTrack PartnerGearLevels{
    .IsOpen = [](std::string_view pieceKey) { return Record::GetGear(pieceKey) != nullptr; },
    .ReadLevel = [](std::string_view pieceKey) { return int(Record::GetGear(pieceKey)->GearEnchantLevel); },
    .GetMaxLevel =
        [](std::string_view pieceKey) {
          const auto* row = PartnerGearInfoSystem::GetPartnerGearInfoRow(Record::GetGear(pieceKey)->ItemKey);
          return row ? row->Max_Level : 0;
        },
    .GetPrice =
        [](std::string_view pieceKey, int level) {
          return CalculationPartnerGearEnhanceCostSystem::GetEnhanceNeedItemAmountList(
              *PartnerGearInfoSystem::GetPartnerGearInfoRow(Record::GetGear(pieceKey)->ItemKey), level);
        },
    .SetLevel = [](std::string_view pieceKey, int level) { Inventory().at(pieceKey).GearEnchantLevel = level; },
    .AtMaximumKey = "Lang_Equip_Enchant_UI_Max_Level",
    .TooPoorKey = "Lang_Ability_Inventory_UI_Not_Enough_Item",
};

}  // namespace Tovalen
