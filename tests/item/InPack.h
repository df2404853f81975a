// What designers have put into a pack: EXPECT_EQ(Diamonds() - before, InPack("Pack_Daily_Mail"));
#pragma once

#include "item/ItemPack.h"

namespace Tovalen {

inline int64_t InPack(std::string_view packKey, std::string_view itemKey = "Item_Diamond") {
  int64_t amount = 0;
  for (const ItemInventoryData& item : ItemPackSystem::GetItemPackList(packKey)) {
    if (item.ItemKey == itemKey) amount += item.Amount;
  }
  EXPECT_GT(amount, 0) << packKey << " has no " << itemKey;
  return amount;
}

}  // namespace Tovalen
