// The hero's wardrobe: all costumes and weapon skins, and what their number brings. A section of the gear window.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class SkinSlotUIEntity : public UIBase {
 public:
  std::string ItemKey;
};

class SkinInventorySectionUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Skin_Bonus_Level, Set_Skin_Bonus_Gauge_Amount, Set_Points)
  WIDGETS(ImageEnum, Set_Skin_Bonus_Gauge)
  WIDGETS(GetObjectEnum, Get_Avatar)
  WIDGETS(SlotContentEnum, Slot_Content_Skin, Slot_Content_Skin_Weapon)

  void OnInit();

 private:
  void OnRefreshUI();
  void FillBonus();

  SlotList<SkinSlotUIEntity, std::string> costumes, weapons;
};

extern Screen<SkinInventorySectionUIManager> SkinInventorySectionUIMgr;

}  // namespace Tovalen
