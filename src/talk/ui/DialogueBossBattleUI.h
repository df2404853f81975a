// What is called out while a boss is fought, at the lower edge of the field. The player can switch it off for this run of
// the game. A mode of battle has it by its row in StageModes.cpp: Shown<DialogueBossBattleUIMgr>
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Tween.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {

struct DialogueBossBattleInfo;

class DialogueBossBattleSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Nickname_Message)
  WIDGETS(ImageEnum, Set_Profile_Icon)

  void OnSay(const DialogueBossBattleInfo& line);  // for a few seconds
  void OnFallSilent();

 private:
  void Fade(double afterSeconds);

  Tween fade;
};

class DialogueBossBattleUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_On_Off)
  WIDGETS(SlotContentEnum, Slot_Content_Main)
  WIDGETS(GetObjectEnum, Get_Dialogue_Layer, Get_On_Layer, Get_Off_Layer)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnShowDialogue(const DialogueBossBattleInfo& line);  // in the place of the oldest one

 private:
  void OnRefreshUI();
  Routine Talk();

  bool isOn = true;
  std::optional<ToastGetItemUIManager::FreeStrip> strip;
  std::vector<DialogueBossBattleSlotUIEntity*> slots;
  size_t next = 0;
  Routine talk;
};

extern Screen<DialogueBossBattleUIManager> DialogueBossBattleUIMgr;

}  // namespace Tovalen
