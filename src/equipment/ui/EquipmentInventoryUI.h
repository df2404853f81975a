// The gear window: what the hero wears, and sections for skills, costumes, collections and the bag.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

class TabRow;
enum class ItemTypeEnum : int32_t;

// A piece of a ladder, with its copies towards the next.
class EquipmentSlotUIEntity : public UIBase {
 public:
  std::string ItemKey;
};

// The hero's gear, a ladder for each kind. One item is chosen: it can be enchanted in place, and a second touch opens it.
// Other tabs hold all that can be used, and sections with a screen of their own: skills, costumes, collections.
class EquipmentInventoryUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Recommend_Equip, Button_Batch_Merge_Equipment, Upgrade_Button)
  WIDGETS(TextEnum, Set_Title, Set_Name, Set_Level, Set_Cost, Set_Stone_Amount)
  WIDGETS(GetObjectEnum, Get_Main_Tabs, Get_Inventory_Empty, Get_Section_Room, Get_Tabs, Get_Hero, Get_Camper)
  WIDGETS(SlotContentEnum, Slot_Content_Equipment, Slot_Content_Inventory)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnRefreshUI();
  void OnChoose(const std::string& itemKey);

 private:
  TabRow& GetMainTabs() const;
  void OnMainTabChange();
  void OnKindChange();
  void OnRefreshBag();
  void OnSlotClick(const std::string& itemKey);
  void OnEnchantButton();
  void OnRecommendButton();
  void OnBatchMergeButton();
  void FillSlot(EquipmentSlotUIEntity& slot, const std::string& itemKey);
  void FillChosen();
  void FillButtons();

  ItemTypeEnum kind{};
  std::string chosenKey;
  SlotList<EquipmentSlotUIEntity, std::string> slots;
  SlotList<EquipmentSlotUIEntity, ItemInventoryStruct> bagSlots;
};

extern Screen<EquipmentInventoryUIManager> EquipmentInventoryUIMgr;

}  // namespace Tovalen
