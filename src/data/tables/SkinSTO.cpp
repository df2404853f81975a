#include "data/tables/SkinSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SkinSTO)

void SkinSTO::OnCheck(TableCheck& check) const {
  check.Expect(SkinDic.Contains(DefaultCostume), {"SkinDic"}, "the default costume is missing");
  std::set<int> numbers;
  for (const auto& [key, skin] : SkinDic) {
    const bool isFree = key == DefaultCostume ? skin.Index_No == 0 : skin.Index_No > 0;
    check.Expect(isFree && numbers.insert(skin.Index_No).second, {"SkinDic", key, "Index_No"},
                 "public profiles name costumes by a number of their own, the default one by 0");
  }

  const auto checkRecipe = [&](std::string_view member, std::string_view key, SkinPayEnum pay) {
    check.Expect((pay == SkinPayEnum::Maker) == SkinMakerInfoDic.Contains(key), {member, key, "Pay_Type"},
                 "Maker and a row of SkinMakerInfoDic belong together");
  };
  for (const auto& [key, skin] : SkinDic) checkRecipe("SkinDic", key, skin.Pay_Type);
  for (const auto& [key, skin] : SkinWeaponInfoDic) checkRecipe("SkinWeaponInfoDic", key, skin.Pay_Type);

  int last = -1;
  for (const auto& [level, bonus] : SkinBonusInfoDic) {
    check.Expect(bonus.Bonus_Amount > last, {"SkinBonusInfoDic", std::to_string(level), "Bonus_Amount"},
                 "must be more than the one before");
    last = bonus.Bonus_Amount;
  }
}

}  // namespace Tovalen
