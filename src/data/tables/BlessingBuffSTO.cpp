#include "data/tables/BlessingBuffSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(BlessingBuffSTO)

void BlessingBuffSTO::OnCheck(TableCheck& check) const {
  check.ExpectGapless(BlessingBuffVipInfoDic, &BlessingBuffVipInfo::Vip_Level, &BlessingBuffVipInfo::Vip_Level,
                      std::ssize(BlessingBuffVipInfoDic), "BlessingBuffVipInfoDic", "Vip_Level");
}

}  // namespace Tovalen
