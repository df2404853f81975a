#include "data/tables/ContentSTO.h"

#include "data/enums/ServerEnums.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ContentSTO)

void ContentSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, content] : InfoDic) {
    check.Expect(content.Feature_Gate.empty() || ValueOf<FeatureGateEnum>(content.Feature_Gate),
                 {"InfoDic", key, "Feature_Gate"}, "is none of FeatureGateEnum");
  }
}

}  // namespace Tovalen
