// Who fights on the player's side: portraits with their health, beside the field.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class PlayerBattleSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Info)
  WIDGETS(ImageEnum, Set_Profile_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Die_Layer)

  void OnInit();
  void OnUpdateUI(std::string_view partnerKey);
};

// Open for as long as the bar of the battle.
class PlayerBattleUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Owner_Button_Info)
  WIDGETS(ImageEnum, Set_Owner_Profile_Icon, Set_Owner_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Player)

  void OnInit();
  void OnOpenUI() { GetObject().SetActive(true); }
  void OnCloseUI() { GetObject().SetActive(false); }

 private:
  void OnRefreshUI();

  SlotList<PlayerBattleSlotUIEntity, std::string> slots;
};

extern Screen<PlayerBattleUIManager> PlayerBattleUIMgr;

}  // namespace Tovalen
