// What growing costs, and what a grown thing adds. Formulas take rows of tables and levels; they look nothing up. Amounts
// are cut to whole numbers, and what isn't said to be cut isn't.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

// Names are enough here because the formulas take these rows by reference. A source file that
// reads a field of a row has to include the header that defines it.
struct AbilityInfo;
struct BlessingBuffInfo;
struct CollectionSetInfo;
struct CollectionStageStatInfo;
struct DragonInfoRowData;
struct EquipmentInfo;
struct HerbTraitInfo;
struct MasteryPlayerInfo;
struct PartnerEnhanceInfo;
struct PartnerGearInfoRowData;
struct RiteSlotInfo;
struct StatInfoData;

struct CalculationPlayerLevelSystem {
  static int64_t GetNeedExp(int level);  // to the next level
};

struct CalculationStatPointResetSystem {
  static int64_t GetResetPoint(int playerLevel);  // all that the levels gave
};

struct CalculationAbilityUpgradeSystem {
  static int64_t GetNeedAmount(const AbilityInfo& ability, int level);  // from this level to the next
};

struct CalculationAbilityStatSystem {
  static double GetStatValue(const AbilityInfo& ability, int abilityLevel);
};

struct CalculationEquipmentEnchantSystem {
  static int64_t GetNeedUpgradeItemAmount(int itemLevel, const EquipmentInfo& equipment);
  // Takes the level first, while GetEquipmentStatValue below takes it last. All three arguments
  // are numbers that convert into one another, so a call with the order of the other method still
  // compiles and computes with the level as a start value.
  static double GetEquipStatValue(int level, double startValue, double upgradePer);  // cut after four decimals
};

struct CalculationEquipmentStatSystem {
  static double GetEquipmentStatValue(double startValue, double upgradePer, int level);
};

struct CalculationArtifactUpgradeSystem {
  // The level comes in as a double here, unlike the int levels of the other formulas, so a
  // fraction in it reaches the formula uncut.
  static double GetStatValue(double level, double upgradePer);
};

struct CalculationMasterySystem {
  static double GetPlayerMasteryStatValue(const MasteryPlayerInfo& mastery, int level);
};

struct CalculationMonsterHuntTechSystem {
  static double GetTechStatValue(std::string_view statKey, int level);
};

struct CalculationHerbSystem {
  static double GetTraitStatValue(const HerbTraitInfo& trait, int traitLevel);
};

struct CalculationHeroineSystem {
  // Gets the start amount and the growth as plain numbers instead of a row, so the caller picks
  // which stat of a heroine they belong to.
  static int64_t GetUpgradeNeedAmount(int statLevel, int64_t amountStart, double amountPer);
};

struct CalculationCollectionSetSystem {
  static double GetStatValue(int targetLevel, const CollectionSetInfo& set);
};

struct CalculationCollectionStageSystem {
  static double GetStatValue(const CollectionStageStatInfo& stage, int collectionLevel);
  static int64_t GetUpgradeNeedAmount(int collectionLevel, const CollectionStageStatInfo& stage);
};

struct CalculationBlessingBuffStatSystem {
  static double GetBuffStatValue(const BlessingBuffInfo& buff, int buffLevel);
  static double GetVipStatValue(const StatInfoData& stat, int vipLevel);
  static std::string GetBuffStatValueTextByUnitValue(const BlessingBuffInfo& buff, int buffLevel);
};

struct CalculationDragonEnchantSystem {
  static int64_t GetDragonUpgradeNeedAmount(const DragonInfoRowData& dragon, int currentLevel);
};

// What a dragon gives more from levels 10, 20, 30 and the last one on.
struct CalculationDragonMilestoneSystem {
  // Sizes the threshold array below. Raising it without adding a value there still compiles and
  // leaves the new last threshold at 0.
  static constexpr int TierCount = 4;
  // The array counts from 0 and the tiers from 1, so tier 1 stands at index 0 and tier 4 at index
  // 3. With a maxLevel of 50 the thresholds are 10, 20, 30 and 50. They ascend as long as maxLevel
  // is above 30.
  static std::array<int, TierCount> GetMilestoneThresholds(int maxLevel) { return {10, 20, 30, maxLevel}; }
  static double GetMilestoneMultiplierAtTier(int tier);  // 1 to 4; others give 0
  static double GetMilestoneMultiplier(int level, int maxLevel);
};

struct CalculationRiteStatSystem {
  static double GetSlotCurrentEffect(const RiteSlotInfo& slot, int investLevel);
  static double GetLevelFixedBonusEffect(int level);
};

struct CalculationPartnerStatSystem {
  static double GetDefaultStatValue(const StatInfoData& stat, int partnerLevel);
  static double GetPartnerStarUpgradeStatValue(const StatInfoData& stat, int tierLevel);
};

struct CalculationPartnerEnhanceSystem {
  static double GetPartnerEnhanceDamagePer(const PartnerEnhanceInfo& step, int enhanceLevel);
  static double GetPartnerEnhanceHpPer(const PartnerEnhanceInfo& step, int enhanceLevel);
  static double GetPartnerEnhanceCriticalDamagePer(const PartnerEnhanceInfo& step, int enhanceLevel);
  static int64_t GetPartnerEnhanceNeedAmount(const PartnerEnhanceInfo& step, int enhanceLevel, double perCount);
};

struct CalculationPartnerGearEnhanceCostSystem {
  // Goes by the level that the step leads to, while the cost list below is asked with the level
  // the step starts from. For the step from 9 to 10 that is 10 here and 9 there.
  static double GetSegmentMultiplier(int levelAfter);
  static ItemAmounts GetEnhanceNeedItemAmountList(const PartnerGearInfoRowData& gear, int levelBefore);
};

}  // namespace Tovalen
