// What partners wear: four kinds of gear. Pieces aren't counted: each has its own key, level and wearer. They are named here by
// that key, and by the item's key where any piece will do.
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/LiveText.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct PartnerGearInfoRowData;
struct PartnerGearInventoryData;
struct StatData;

constexpr ItemTypeEnum PartnerGearSlots[] = {ItemTypeEnum::PartnerWeapon, ItemTypeEnum::PartnerArmor,
                                             ItemTypeEnum::PartnerHelmet, ItemTypeEnum::PartnerBoots};

struct PartnerGearInfoSystem {
  static const PartnerGearInfoRowData* GetPartnerGearInfoRow(std::string_view gearKey);
  static LiveText GetPartnerGearStatSummaryLine(std::string_view gearKey, int enchantLevel);  // "Attack 12%"
  static void AddStats(StatData& stats, const PartnerGearInfoRowData& row, int enchantLevel);
};

struct PartnerGearRecordSystem {
  static const PartnerGearInventoryData* GetGear(std::string_view pieceKey);  // none: there is no such piece
  static std::string GetEquippedGear(std::string_view partnerKey, ItemTypeEnum slot);  // blank: nothing
  // Free pieces and the partner's own, the highest levels first.
  static std::vector<std::string> GetEquippablePartnerGearList(std::string_view partnerKey, ItemTypeEnum slot);
  static bool TryEquipToPartner(std::string_view pieceKey, std::string_view partnerKey);
  static bool OnRecommendEquip(std::string_view partnerKey);  // the best for each slot; false: he wears it already
  static bool TryUnequip(std::string_view pieceKey);
  // All of them or none; nobody may wear one.
  static bool OnRemovePartnerGearInstancesFromInventory(const std::vector<std::string>& pieceKeys);
};

struct PartnerGearCheckSystem {
  static bool IsBetterPartnerGearInstance(std::string_view pieceKey, std::string_view thanPieceKey);
  static std::string GetRecommendedPartnerGearInstance(std::string_view partnerKey, ItemTypeEnum slot);  // blank: none
  static bool IsPossiblePartnerGearRecommendEquip(std::string_view partnerKey);
  // A better piece to wear, or so many levels of the worn one.
  static bool IsPartnerGearSlotNewIconPossible(std::string_view partnerKey, ItemTypeEnum slot, int levels = 1);
  static bool IsGearToRaise(std::string_view partnerKey, int levels = 1);  // in any slot
  static bool IsPartnerGearInventoryAtOrOverMax();
};

// One level of a piece: Upgrade::Run(PartnerGearLevels, pieceKey).
extern const UpgradeTrack PartnerGearLevels;

void AddPartnerGearItemKinds();

}  // namespace Tovalen
