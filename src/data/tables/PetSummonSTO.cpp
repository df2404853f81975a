#include "data/tables/PetSummonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PetSummonSTO)

void PetSummonSTO::OnLoad() {
  for (const auto& [summon, info] : PetSummonInfoDic) {
    PetSummonRateListContainerData& container = PetSummonRateContainerDic[summon];
    for (const auto& [key, row] : PetSummonRateInfoDic) {
      if (!row.Is_Use || row.Rate_Group_Key != info.Summon_Rate_Info_Key) continue;
      container.KeyList.push_back(key);
      container.RateList.push_back(row.Get_Rate);
    }
  }
}

void PetSummonSTO::OnCheck(TableCheck& check) const {
  for (const auto& [summon, container] : PetSummonRateContainerDic) {
    check.Expect(!container.KeyList.empty(), {"PetSummonInfoDic", summon, "Summon_Rate_Info_Key"},
                 "there is nothing to draw");
  }
}

}  // namespace Tovalen
