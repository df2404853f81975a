// The menu of somebody in a town: the places that he knows, what he asks for, his trades and recipes.
#pragma once

#include "campaign/Npcs.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class NpcInteractionSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Command)
  WIDGETS(TextEnum, Set_Button_Name)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Lock, Get_Grow, Get_Dot)

  NpcCommand Command;
};

class NpcInteractionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Command)
  WIDGETS(GetObjectEnum, Get_Head)

  void OnInit();
  void OnOpenUI(const std::string& npcKey);  // who has nothing to offer opens none
  void OnCloseUI() { HidePopup({this, &NpcInteractionUIManager::OnCloseUI}); }

 private:
  void FillCommand(NpcInteractionSlotUIEntity& slot, const NpcCommand& command);

  std::string npcKey;
  SlotList<NpcInteractionSlotUIEntity, NpcCommand> commands;
};

extern Screen<NpcInteractionUIManager> NpcInteractionUIMgr;

}  // namespace Tovalen
