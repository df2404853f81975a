// Who fights on the player's side: portraits with their health, beside the field.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class PlayerBattleSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Info, Get_Empty_Layer)
  WIDGETS(ImageEnum, Set_Profile_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Use_Layer, Get_Die_Layer, Get_Lock_Layer)

  void OnInit();
  void OnUpdateUI(int slot);  // the place of a partner, from 1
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

  SlotList<PlayerBattleSlotUIEntity, int> slots;
};

extern Screen<PlayerBattleUIManager> PlayerBattleUIMgr;

}  // namespace Tovalen
