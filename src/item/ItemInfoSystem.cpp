#include "item/ItemInfoSystem.h"

#include "common/items/GetItemInfo.h"
#include "common/words/GetWord.h"

namespace Tovalen {

LiveText ItemInfoSystem::GetClassGradeNameByLanguage(std::string_view itemKey) {
  return GetItemClassGradeTextByGradeLevel(GetItemInfo::GetClassGrade(itemKey));
}

LiveText ItemInfoSystem::GetItemClassGradeTextByGradeLevel(int gradeLevel) {
  return GetWord::Key("Lang_Default_UI_Class_Grade_" + std::to_string(gradeLevel));
}

}  // namespace Tovalen
