#include "data/tables/BlessingBuffSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(BlessingBuffSTO)

void BlessingBuffSTO::OnCheck(TableCheck& check) const {
  check.ExpectGapless(BlessingBuffVipInfoDic, &BlessingBuffVipInfo::Vip_Level, &BlessingBuffVipInfo::Vip_Level,
                      std::ssize(BlessingBuffVipInfoDic), "BlessingBuffVipInfoDic", "Vip_Level");
  int need = 0;
  for (const auto& [key, vip] : BlessingBuffVipInfoDic) {
    check.Expect(vip.Need_Ad_Count >= need, {"BlessingBuffVipInfoDic", key, "Need_Ad_Count"},
                 "can't be less than in the row before");
    need = vip.Need_Ad_Count;
  }
}

}  // namespace Tovalen
