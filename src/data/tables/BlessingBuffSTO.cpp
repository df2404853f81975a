#include "data/tables/BlessingBuffSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(BlessingBuffSTO)

void BlessingBuffSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, info] : BlessingBuffInfoDic) {
    check.Expect(info.Need_Ad_Count > 0, {"BlessingBuffInfoDic", key, "Need_Ad_Count"}, "must be above 0");
    check.Expect(info.Duration_Time > 0, {"BlessingBuffInfoDic", key, "Duration_Time"}, "must be above 0");
  }
  check.ExpectGapless(BlessingBuffVipInfoDic, &BlessingBuffVipInfo::Vip_Level, &BlessingBuffVipInfo::Vip_Level,
                      std::ssize(BlessingBuffVipInfoDic), "BlessingBuffVipInfoDic", "Vip_Level");
}

}  // namespace Tovalen
