// What the table of items says of a key.
#pragma once

#include "data/enums/ItemEnums.h"

namespace Tovalen {

struct ItemInfo;

namespace GetItemInfo {

const ItemInfo& GetInfo(std::string_view itemKey);  // an unknown key is reported and has an empty row
int GetClassGrade(std::string_view itemKey);
int GetStarGrade(std::string_view itemKey);

}  // namespace GetItemInfo

namespace GetItemType {

ItemTypeEnum Get(std::string_view itemKey);  // None for what is no item

}  // namespace GetItemType

}  // namespace Tovalen
