#include "data/tables/EquipmentSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(EquipmentSTO)

void EquipmentSTO::OnCheck(TableCheck& check) const {
  for (const auto& [name, ladder] : {std::pair{"WeaponDic", &WeaponDic}, std::pair{"RingDic", &RingDic},
                                     std::pair{"NecklaceDic", &NecklaceDic}, std::pair{"BraceletDic", &BraceletDic}}) {
    check.ExpectGapless(*ladder, &EquipmentInfo::Index_No, &EquipmentInfo::Index_No, std::ssize(*ladder), name,
                        "Index_No");
    for (const auto& [key, info] : *ladder) {
      check.Expect(info.Upgrade_Per >= 1, {name, key, "Upgrade_Per"},
                   "must be 1 or more, else the first level is free");
    }
  }
}

}  // namespace Tovalen
