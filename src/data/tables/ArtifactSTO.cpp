#include "data/tables/ArtifactSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ArtifactSTO)

void ArtifactSTO::OnCheck(TableCheck& check) const {
  for (const auto& [key, artifact] : ArtifactInfoDic) {
    check.Expect(EnchantInfoDic.Contains(artifact.Max_Level), {"ArtifactInfoDic", key, "Max_Level"},
                 "EnchantInfoDic has no chance for it");
  }
}

}  // namespace Tovalen
