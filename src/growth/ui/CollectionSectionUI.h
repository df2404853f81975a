// The collection sets of one kind of things: a section of the gear screen.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

enum class ItemTypeEnum : int32_t;

class CollectionSetItemSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Level_Condition)
  WIDGETS(ImageEnum, Set_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Light, Get_Tick)

  std::string ItemKey;
};

class CollectionSetSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Upgrade)
  WIDGETS(TextEnum, Set_Set_Name, Set_Collection_Level, Set_Stat, Set_Value)
  WIDGETS(GetObjectEnum, Get_Case)
  WIDGETS(SlotContentEnum, Slot_Content_Set_List)

  std::string CollectionKey;
  SlotList<CollectionSetItemSlotUIEntity, std::string> Items;
};

class CollectionSectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Batch_Upgrade, Button_All_Batch_Upgrade)
  WIDGETS(SlotContentEnum, Slot_Content_Collection)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Scroll)

  void OnInit();

 private:
  void OnTabChange();
  void OnRefreshUI();
  void OnUpgradeButton(const std::string& setKey);
  void OnBatchUpgraded(int levels);
  void PrepareSlot(CollectionSetSlotUIEntity& slot);
  static void FillSlot(CollectionSetSlotUIEntity& slot, const std::string& setKey);
  ItemTypeEnum Kind() const;

  SlotList<CollectionSetSlotUIEntity, std::string> slots;
};

extern Screen<CollectionSectionUIManager> CollectionSectionUIMgr;

}  // namespace Tovalen
