// What a partner can wear in one place.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/enums/ItemEnums.h"

namespace Tovalen {

class PartnerGearEquipSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Equip)
  WIDGETS(TextEnum, Set_Item_Name, Set_Item_Stat, Set_Equip)

  std::string PieceKey;

  void OnUpdateUI(const std::string& pieceKey, std::string_view partnerKey);
};

class PartnerGearEquipUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Forge)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_Empty_Layer)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(std::string_view partnerKey, ItemTypeEnum slot);
  void OnCloseUI() { HidePopup({this, &PartnerGearEquipUIManager::OnCloseUI}); }
  void OnRefreshUI();

 private:
  void OnEquipButton(const std::string& pieceKey);

  std::string currentPartnerKey;
  ItemTypeEnum currentSlot{};
  SlotList<PartnerGearEquipSlotUIEntity, std::string> pieces;
};

extern Screen<PartnerGearEquipUIManager> PartnerGearEquipUIMgr;

}  // namespace Tovalen
