// Makes a costume or a weapon skin of what the player has, once.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

class SkinMakerRecipeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Link)
  WIDGETS(TextEnum, Set_Item_Name, Set_Need_Amount)

  std::string ItemKey;
};

class SkinMakerUIManager : public GuidedUI {
 public:
  // Leads to where a material lies. The stages tell it: they know the wardrobe, which doesn't know them.
  static inline void (*GoToMaterial)(const std::string& itemKey) = nullptr;

  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Make)
  WIDGETS(TextEnum, Set_Skin_Name, Set_Skin_Desc, Set_Level)
  WIDGETS(GetObjectEnum, Get_Avatar)
  WIDGETS(SlotContentEnum, Slot_Content_Recipe)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& itemKey);
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void OnMakeButtonClick();
  void FillMaterial(SkinMakerRecipeSlotUIEntity& slot, const ItemInventoryStruct& material) const;

  std::string selectedItemKey;
  SlotList<SkinMakerRecipeSlotUIEntity, ItemInventoryStruct> recipe;
};

extern Screen<SkinMakerUIManager> SkinMakerUIMgr;

}  // namespace Tovalen
