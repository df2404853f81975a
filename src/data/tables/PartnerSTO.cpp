#include "data/tables/PartnerSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PartnerSTO)

void PartnerSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, partner] : PartnerInfoDic) {
    const bool canGrow = std::ranges::any_of(PartnerStarUpgradeList, [&](const PartnerStarUpgradeRowData& row) {
      return row.Star_Upgrade_Key == partner.Star_Upgrade_Key && row.Now_Star == partner.Start_Star_Tier;
    });
    check.Expect(canGrow, {"PartnerInfoDic", key, "Star_Upgrade_Key"}, "it has no row for the first star");
  }
}

}  // namespace Tovalen
