/*
 * One table serves both directions, so a new category needs a row here to be written or read.
 */
#include "data/WorldExplorationCategory.h"

namespace Tovalen {

namespace {

using Category = WorldExplorationCategoryTypeEnum;

struct CategoryText {
  Category Value;
  const char* Text;
  const char* Name;
};

constexpr CategoryText Texts[] = {
    {Category::PartnerGear, "동료장비", "PartnerGear"},
    {Category::Pet, "펫", "Pet"},
    {Category::SkinEnhanceMaterial, "스킨강화재료", "SkinEnhanceMaterial"},
    {Category::DragonEgg, "DragonEgg", "DragonEgg"},
};

}  // namespace

// None has no row and gives nullptr, so a caller must test before using the text.
const char* EnumText<Category>::ToText(Category category) {
  const auto* found = std::ranges::find(Texts, category, &CategoryText::Value);
  return found == std::end(Texts) ? nullptr : found->Text;
}

// Either spelling is read, but the match is exact: "Pet" is found, while "pet" gives None.
Category EnumText<Category>::FromText(std::string_view text) {
  const auto* found =
      std::ranges::find_if(Texts, [&](const CategoryText& row) { return text == row.Text || text == row.Name; });
  return found == std::end(Texts) ? Category::None : found->Value;
}

}  // namespace Tovalen
