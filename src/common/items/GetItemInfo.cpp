#include "common/items/GetItemInfo.h"

#include "common/RowOf.h"
#include "data/tables/ItemSTO.h"

namespace Tovalen {

const ItemInfo& GetItemInfo::GetInfo(std::string_view itemKey) {
  return RowOf(ItemSTO::GetInstance().ItemInfoDic, itemKey, "GetItemInfo Item Key Failed : ");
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
