#include "data/tables/HelpSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(HelpSTO)

void HelpSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, value] : NamesOf<HelpKeyEnum>()) {
    check.Expect(HelpRateInfoDic.Contains(key) || HelpIconInfoDic.Contains(key), {"HelpIconInfoDic", key},
                 "is missing, so a help button would open nothing");
  }
}

}  // namespace Tovalen
