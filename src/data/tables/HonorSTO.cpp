#include "data/tables/HonorSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(HonorSTO)

void HonorSTO::OnCheck(TableCheck& check) const {
  using enum HonorCategoryEnum;
  for (const auto& [key, honor] : HonorInfoDic) {
    const bool isCounted = honor.Condition_Type != HonorConditionTypeEnum::None || honor.Category_Enum == Quest ||
                           honor.Category_Enum == BattlePower || honor.Category_Enum == Purchase;
    check.Expect(isCounted, {"HonorInfoDic", key, "Category_Enum"}, "has no goal without a Condition_Type");
  }
}

}  // namespace Tovalen
