#include "data/tables/ArtifactSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ArtifactSTO)

void ArtifactSTO::OnCheck(TableCheck& check) const {
  const auto chance = [this](int level) {
    const ArtifactEnchantInfo* info = EnchantInfoDic.Find(level);
    return info ? info->Enchant_Chance : 0;
  };
  int highest = 0;
  while (chance(highest + 1) > 0) ++highest;
  for (const auto& [key, artifact] : ArtifactInfoDic) {
    check.Expect(artifact.Max_Level <= highest, {"ArtifactInfoDic", key, "Max_Level"},
                 "EnchantInfoDic has no chance for level " + std::to_string(highest + 1));
  }
}

}  // namespace Tovalen
