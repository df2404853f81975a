// Where the items of each kind lie, and what coming and going means for them.
#pragma once

#include "data/enums/ItemEnums.h"

namespace Tovalen {

struct ItemInventoryData;

// What the item hub calls for the items of one kind. What is empty can't be done with them.
struct ItemKind {
  std::function<void(std::string_view itemKey, int64_t amount)> Add;
  std::function<ItemInventoryData*(std::string_view itemKey)> Find;  // nullptr when never owned
  std::function<void(std::string_view itemKey, int64_t amount)> Use;
};

const ItemKind& ItemKindOf(ItemTypeEnum type);

}  // namespace Tovalen
