#include "common/items/GetItemInfo.h"

#include "common/CustomLog.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemSTO.h"

namespace Tovalen {

const ItemInfo& GetItemInfo::GetInfo(std::string_view itemKey) {
  static const ItemInfo none;
  if (const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(itemKey)) return *info;
  CustomLog::ErrorStop("GetItemInfo Item Key Failed : " + std::string(itemKey));
  return none;
}

ItemTypeEnum GetItemInfo::GetItemType(std::string_view itemKey) {
  return GetInfo(itemKey).Item_Type;
}
int GetItemInfo::GetClassGrade(std::string_view itemKey) {
  return GetInfo(itemKey).Grade;
}
int GetItemInfo::GetStarGrade(std::string_view itemKey) {
  return GetInfo(itemKey).Star;
}

ItemTypeEnum GetItemType::Get(std::string_view itemKey) {
  const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(itemKey);
  return info ? info->Item_Type : ItemTypeEnum::None;
}

}  // namespace Tovalen
