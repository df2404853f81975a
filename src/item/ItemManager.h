// Everything that the player owns: what comes in, what is spent, what is there.
#pragma once

#include "engine/scene/Singleton.h"
#include "item/ItemKinds.h"

namespace Tovalen {

// Systems without state are called by name:
//   item/ItemInfoSystem.h
//     ItemInfoSystem: what the item table says
//   item/ItemInventory.h
//     ItemAdPassSystem: is the player spared advertisements?
//     ItemContainerRecordSystem: high-grade items to be shown
//     ItemInventoryCheckSystem: is there enough?
//     ItemInventoryRecordSystem: gives, and finds what is owned
//     ItemUseInventorySystem: spends
//   item/ItemPack.h
//     ItemDataConverterSystem: lists of items in other shapes
//     ItemInventoryDataListMergeSystem: each item once
//     ItemMultipleSystem: multiplies a list
//     ItemPackSystem: rewards and costs as tables name them
//   item/ItemTransaction.h
//     ItemTransaction: all that is opened, drawn, merged, enchanted, bought or earned
class ItemManager : public Singleton<ItemManager> {
 public:
  void OnInit();
  bool isDone = false;

  ItemKindSystem KindSys;  // the kinds of items, as their features describe them
};

}  // namespace Tovalen
