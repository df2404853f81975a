#include "data/tables/MainMenuSTO.h"

#include "data/enums/ServerEnums.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MainMenuSTO)

void MainMenuSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, entry] : MainMenuInfoDic) {
    check.Expect(entry.Feature_Gate.empty() || ValueOf<FeatureGateEnum>(entry.Feature_Gate),
                 {"MainMenuInfoDic", key, "Feature_Gate"}, "is none of FeatureGateEnum");
  }
}

}  // namespace Tovalen
