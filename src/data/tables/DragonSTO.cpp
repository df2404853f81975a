#include "data/tables/DragonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(DragonSTO)

void DragonSTO::OnCheck(TableCheck& check) const {
  check.Expect(!ConfigDic.empty(), {"ConfigDic"}, "a row is needed");
  check.ExpectGapless(InfoDic, &DragonInfoRowData::Index_No, &DragonInfoRowData::Index_No, std::ssize(InfoDic),
                      "InfoDic", "Index_No");
}

}  // namespace Tovalen
