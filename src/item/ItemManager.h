// Everything that the player owns: what comes in, what is spent, what is there.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct ItemContainerRecordSystem;
struct ItemDataConverterSystem;
struct ItemInfoSystem;
struct ItemInventoryCheckSystem;
struct ItemInventoryDataListMergeSystem;
struct ItemInventoryRecordSystem;
struct ItemMultipleSystem;
struct ItemPackSystem;
struct ItemUseInventorySystem;

class ItemManager : public Singleton<ItemManager> {
 public:
  ItemManager();
  ~ItemManager() override;

  void OnInit();
  bool isDone = false;

  std::unique_ptr<ItemPackSystem> PackSys;  // rewards and costs as tables name them
  std::unique_ptr<ItemInfoSystem> InfoSys;  // what the item table says
  std::unique_ptr<ItemUseInventorySystem> ItemUseInventorySys;  // spends
  std::unique_ptr<ItemDataConverterSystem> DataConverterSys;  // lists of items in other shapes
  std::unique_ptr<ItemMultipleSystem> MultipleSys;  // multiplies a list
  std::unique_ptr<ItemInventoryDataListMergeSystem> InventoryDataListMergeSys;  // each item once
  std::unique_ptr<ItemInventoryRecordSystem> InventoryRecordSys;  // gives, and finds what is owned
  std::unique_ptr<ItemInventoryCheckSystem> InventoryCheckSys;  // is there enough?
  std::unique_ptr<ItemContainerRecordSystem> ContainerRecordSys;  // high-grade items to be shown
};

}  // namespace Tovalen
