#include "item/ItemInfoSystem.h"

#include "common/items/GetItemInfo.h"
#include "common/words/GetWord.h"

namespace Tovalen {

std::string ItemInfoSystem::GetClassGradeNameByLanguage(std::string_view itemKey) {
  return GetItemClassGradeTextByGradeLevel(GetItemInfo::GetClassGrade(itemKey));
}

std::string ItemInfoSystem::GetItemClassGradeTextByGradeLevel(int gradeLevel) {
  return GetWord::Key("Lang_Default_UI_Class_Grade_" + std::to_string(gradeLevel));
}

}  // namespace Tovalen
