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
int GetItemInfo::GetItemSortIndex(std::string_view itemKey) {
  return GetInfo(itemKey).Sort_Index;
}
int GetItemInfo::GetClassGrade(std::string_view itemKey) {
  return GetInfo(itemKey).Grade;
}
int GetItemInfo::GetStarGrade(std::string_view itemKey) {
  return GetInfo(itemKey).Star;
}
std::string GetItemInfo::GetItemDescLanguageKey(std::string_view itemKey) {
  return GetInfo(itemKey).Desc_Language_Key;
}
std::string GetItemInfo::GetItemName(std::string_view itemKey) {
  return GetWord::ItemName(itemKey);
}

ItemTypeEnum GetItemType::Get(std::string_view itemKey) {
  const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(itemKey);
  return info ? info->Item_Type : ItemTypeEnum::None;
}

}  // namespace Tovalen
