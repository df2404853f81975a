// What the item table says beyond GetItemInfo, GetWord and GetSprite.
#pragma once

namespace Tovalen {

struct ItemInfoSystem {
  static std::string GetClassGradeNameByLanguage(std::string_view itemKey);  // empty for grades outside 1 to 10
  static std::string GetItemClassGradeTextByGradeLevel(int gradeLevel);
};

}  // namespace Tovalen
