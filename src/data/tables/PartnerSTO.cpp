#include "data/tables/PartnerSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PartnerSTO)

void PartnerSTO::OnCheck(TableCheck& check) const {
  constexpr int stars = 10;
  for (const auto& [key, partner] : PartnerInfoDic) {
    for (int star = partner.Start_Star_Tier; star <= stars; ++star) {
      const bool canGrow = std::ranges::any_of(PartnerStarUpgradeList, [&](const PartnerStarUpgradeRowData& row) {
        return row.Star_Upgrade_Key == partner.Star_Upgrade_Key && row.Now_Star == star;
      });
      check.Expect(canGrow, {"PartnerInfoDic", key, "Star_Upgrade_Key"},
                   "it has no row for star " + std::to_string(star));
    }
  }
  for (const auto& [key, step] : PartnerEnhanceInfoDic) {
    const bool isReached = step.Step_Level == 1 || std::ranges::any_of(PartnerEnhanceInfoDic, [&](const auto& row) {
                             return row.Value.Step_Level == step.Step_Level - 1;
                           });
    check.Expect(isReached, {"PartnerEnhanceInfoDic", key, "Step_Level"}, "the step before it is missing");
  }
}

}  // namespace Tovalen
