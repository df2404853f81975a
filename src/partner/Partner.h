// Companions: who they are, whom the player has, who walks beside the hero. They come by their pieces: enough of them make the
// partner, and what is left over raises its stars (PartnerStars.h).
#pragma once

#include "common/open/Lock.h"
#include "data/enums/FightEnums.h"
#include "data/records/ItemRecords.h"
#include "engine/LiveText.h"
#include "progress/Upgrade.h"

namespace Tovalen {

struct PartnerInfo;
struct PartnerStarUpgradeRowData;

struct PartnerInfoSystem {
  // Keys and rows that are missing are reported.
  static const PartnerInfo* GetPartnerInfo(std::string_view partnerKey);
  static std::string GetPartnerPieceKeyToPartnerKey(std::string_view itemKey);
  static ElementalEnum GetPartnerRace(std::string_view partnerKey);
  static std::string GetRaceSprite(ElementalEnum race);  // a picture
  static std::string GetFigure(std::string_view partnerKey);  // the picture of its body
  static std::vector<std::string> GetPartnerVoiceSoundKeyList(std::string_view partnerKey);

  static std::vector<std::string> GetShownPartnerKeys(bool isDescending);

  static const PartnerStarUpgradeRowData* GetPartnerStarUpgradeInfo(std::string_view starUpgradeKey, int starTier);
  static int GetPartnerMaxLevel(std::string_view starUpgradeKey, int starTier);
  static int64_t GetPartnerNeedPieceAmountToNextStar(std::string_view partnerKey);
  static ItemInventoryStruct GetLevelUpgradeNeedItemData(std::string_view partnerKey, int level);

  // Places beside the hero are numbered from 1; the last one is for who isn't placed.
  static int GetPartnerSlotIndex(std::string_view partnerKey);  // from 0
  static Lock LockOfPlace(int slot);  // beside the hero, from 1
};

// Whom the player has, their levels, who walks along.
struct PartnerCheckSystem {
  static bool IsGetPartner(std::string_view partnerKey);
  static bool IsEquipPartner(std::string_view partnerKey);
  static bool IsEquipAnyPartner();
  static bool IsEquipMax();  // nobody else can be placed now
  static bool IsAnyPartnerIdle();  // there is a free place beside the hero, and somebody who could take it
  static bool IsPartnerEquipSlotLock(int slot);
  static bool IsPossiblePartnerLevelUpgrade(std::string_view partnerKey);
  static bool IsAnyPartnerPossibleLevelUpgrade();
  static bool IsTierMax(std::string_view partnerKey);
  static bool IsPossiblePartnerTierUpgrade(std::string_view partnerKey);
  static bool IsAnyPartnerPossibleTierUpgrade();
};

struct PartnerInventoryRecordSystem {
  static const ItemInventoryData* GetPartnerInventoryDataOrDefault(std::string_view partnerKey);
  static int64_t GetPartnerAmount(std::string_view partnerKey);  // pieces
  static std::vector<std::string> GetOwnedPartnerKeyList();
  static std::vector<std::string> GetEquipPartnerKeyList();
};

// Levels are paid for with Upgrade::Run(PartnerLevels, partnerKey).
extern const UpgradeTrack PartnerLevels;

struct PartnerRecordSystem {
  static int GetPartnerLevel(std::string_view partnerKey);
  static int GetPartnerTierLevel(std::string_view partnerKey);
  static std::vector<std::string> GetPartnerListByCurrentTierOver(int tier);
};

// Who walks beside the hero. It is noted, seen on the field, and counts in battle.
struct PartnerPlaceSystem {
  static constexpr int Places = 5;

  static bool OnPlace(std::string_view partnerKey);  // false: he isn't there yet, or no place is free
  static void OnTakeAway(std::string_view partnerKey);
  // Blank: nobody. The power that the player sees decides.
  static std::string GetStrongestAtHome();
  static std::string GetWhoShouldRest();  // no place is free, and somebody at home is much stronger
};

// What waits to be shown or told of partners. Not saved.
struct PartnerContainerRecordSystem {
  static void OnSetSelectedPartnerKey(std::string_view partnerKey);
  static std::string GetSelectedPartnerKey();
  static bool IsHaveShowPartnerList();
  static void OnClearShowPartnerList();
  static void OnAddStarMilestoneLog(std::string_view partnerKey, int displayStar);
  static void OnSendStarMilestoneLogs();
};

// Partners and their pieces as items.
void AddPartnerItemKinds();

}  // namespace Tovalen
