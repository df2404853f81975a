#include "item/ItemManager.h"

#include "item/ItemInfoSystem.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"

namespace Tovalen {

ItemManager::ItemManager() = default;
ItemManager::~ItemManager() = default;

void ItemManager::OnInit() {
  PackSys = std::make_unique<ItemPackSystem>();
  InfoSys = std::make_unique<ItemInfoSystem>();
  ItemUseInventorySys = std::make_unique<ItemUseInventorySystem>();
  DataConverterSys = std::make_unique<ItemDataConverterSystem>();
  MultipleSys = std::make_unique<ItemMultipleSystem>();
  InventoryDataListMergeSys = std::make_unique<ItemInventoryDataListMergeSystem>();
  InventoryRecordSys = std::make_unique<ItemInventoryRecordSystem>();
  InventoryCheckSys = std::make_unique<ItemInventoryCheckSystem>();
  ContainerRecordSys = std::make_unique<ItemContainerRecordSystem>();
  isDone = true;
}

}  // namespace Tovalen
