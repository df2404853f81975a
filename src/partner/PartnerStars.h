// A partner's stars. Ten are bought with its pieces, the next ten with pieces and more: it transcends. People see one number
// from 1 to 20.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct PartnerTranscendenceRowData;
struct StatData;

constexpr int HighestTier = 10;  // the stars before it transcends

// Who lacks something for a step is told what.
struct PartnerStarSystem {
  static bool IsNextPossible(std::string_view partnerKey);  // of either kind
  static bool TryStarTierUpgrade(std::string_view partnerKey);
  static int OnStarAllTierUpgrade();  // everybody, as far as their pieces go; how many stars that gave
};

struct PartnerTranscendenceInfoSystem {
  static int GetDisplayStar(std::string_view partnerKey);
  static int GetHighestStar();
  // All that so many stars give.
  static void AddStarStats(StatData& stats, std::string_view partnerKey, int displayStar);
  static const PartnerTranscendenceRowData* GetTranscendenceRow(int transcendenceLevel);
  static int GetMaxOpenLevel();
  static const PartnerTranscendenceRowData* GetNextTranscendenceRow(std::string_view partnerKey);  // none at the end
  static int GetEffectiveMaxLevel(std::string_view partnerKey, int tierLevel);
  static int64_t GetNextStarNeedPiece(std::string_view partnerKey);
  static std::vector<ItemInventoryStruct> GetNeedItemList(const PartnerTranscendenceRowData& row);  // besides pieces
  static double GetPowerMultiplier(std::string_view partnerKey);
};

struct PartnerTranscendenceRecordSystem {
  static int GetTranscendenceLevel(std::string_view partnerKey);
  static bool TryTranscend(std::string_view partnerKey);
};

struct PartnerTranscendenceCheckSystem {
  static bool IsTranscendenceTarget(std::string_view partnerKey);  // it has all ten stars
  static bool IsTranscendenceOpenMax(std::string_view partnerKey);
  static bool IsEnoughTranscendenceLevel(std::string_view partnerKey);
  static bool IsEnoughTranscendenceMaterial(std::string_view partnerKey);
  static bool IsPossibleTranscendence(std::string_view partnerKey);
  static bool IsAnyPartnerPossibleTranscendence();
};

}  // namespace Tovalen
