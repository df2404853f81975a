// The talk window across the foot of the screen: a list of lines by whoever speaks, and the overlay of cutscenes.
//
//   DialogueUIMgr->OnOpenNpcQuestUI("Quest_01_Thanks", {this, &Quest::Pay});
//   DialogueUIMgr->OnOpenStoryUI({"Boss_Pantry_1", "Boss_Pantry_2"}, {this, &Boss::Fight});
//
// The action runs once, after the last line or when a story talk is skipped. Who leaves before, by the back key or for
// another place, has neither paid nor won anything.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"
#include "talk/TalkWindow.h"

namespace Tovalen {

class DialogueUIManager : public TalkWindow {
 public:
  WIDGETS(ButtonEnum, Button_Next, Button_Skip, Button_W_Cutscene_Skip)
  WIDGETS(TextEnum, Set_Talk, Set_Avatar_Name, Set_Lang_Dialogue_UI_Button_Skip)
  WIDGETS(ImageEnum, Set_Avatar_Image)
  WIDGETS(SlotContentEnum, Slot_Content_Item)
  WIDGETS(WindowEnum, Window_Talk, Window_Item, Window_Cutscene)
  WIDGETS(GetObjectEnum, Get_Film)

  void OnInit();
  void OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd);
  void OnOpenNpcQuestUI(const std::string& dialogueKey, const Action& atEnd);
  // It also shows how many of the items are there.
  void OnOpenNpcQuestUI(const std::string& dialogueKey, const std::vector<ItemInventoryStruct>& items);
  void OnOpenStoryUI(std::vector<std::string> dialogueKeys, const Action& atEnd);  // can be skipped
  void OnCloseUI();

  // While a cutscene plays, the guide is silent. What its skip button does is added to the button's Click.
  void OnOpenCutsceneUI();
  void OnCloseCutsceneUI();
  void OnShowCutsceneSkipButton(bool isShown);
  bool IsCutsceneMode() const { return isCutscene; }

 private:
  void OnOpenTalk(std::vector<std::string> dialogueKeys, const Action& atEnd, bool isStory,
                  const std::vector<ItemInventoryStruct>& items = {});
  void ShowLine(const DialogueInfo& dialogue) override;
  void HideTalk() override;
  float Pitch() const override { return 1.3f; }

  bool isCutscene = false;
  SlotList<UIBase, ItemInventoryStruct> itemSlots;
};

extern Screen<DialogueUIManager> DialogueUIMgr;

}  // namespace Tovalen
