#include "data/tables/OpenSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(OpenSTO)

void OpenSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, value] : NamesOf<OpenKeyEnum>()) {
    check.Expect(InfoDic.Contains(key), {"InfoDic", key}, "the row is missing, so it would never open");
  }
  const OpenInfo* classes = InfoDic.Find("Content_Class_Challenge");
  check.Expect(!classes || classes->Open_Class_Level_Condition == 0,
               {"InfoDic", "Content_Class_Challenge", "Open_Class_Level_Condition"},
               "must be 0, since classes rise only there");
}

}  // namespace Tovalen
