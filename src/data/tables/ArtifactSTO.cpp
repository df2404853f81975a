#include "data/tables/ArtifactSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ArtifactSTO)

void ArtifactSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, artifact] : ArtifactInfoDic) {
    check.Expect(artifact.Level_Up_Need_Amount >= 1, {"ArtifactInfoDic", key, "Level_Up_Need_Amount"},
                 "must be above 0, or merging all would never end");
    check.Expect(EnchantInfoDic.Contains(artifact.Max_Level), {"ArtifactInfoDic", key, "Max_Level"},
                 "EnchantInfoDic has no chance for it");
  }
}

}  // namespace Tovalen
