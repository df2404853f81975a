// What the item table says beyond GetItemInfo, GetWord and GetSprite.
#pragma once

#include "engine/LiveText.h"

namespace Tovalen {

struct ItemInfoSystem {
  static LiveText GetClassGradeNameByLanguage(std::string_view itemKey);  // empty for grades outside 1 to 10
  static LiveText GetItemClassGradeTextByGradeLevel(int gradeLevel);
};

}  // namespace Tovalen
