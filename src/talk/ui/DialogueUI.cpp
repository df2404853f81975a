/*
 * Fills the talk window with portrait, name and words, and keeps its two uses apart, plain talks
 * and the cutscene overlay. The methods that open a talk pass through OnOpenTalk, which sets up
 * the skip button and item slots, shows the screen and then lets TalkWindow walk the lines.
 * TalkWindow calls back ShowLine for a line and HideTalk at the end. The isCutscene flag decides
 * whether HideTalk also closes the whole screen.
 */
#include "talk/ui/DialogueUI.h"

#include "common/ui/kit/Slots.h"
#include "data/tables/DialogueSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<DialogueUIManager> DialogueUIMgr{"DialogueUI"};

void DialogueUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Next).Click.Add({this, &DialogueUIManager::OnNextButtonClick});
  ButtonOf(ButtonEnum::Button_Skip).Click.Add({this, &DialogueUIManager::EndTalk});
  itemSlots.Make("ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Item), {},
                 [](UIBase& slot, const ItemInventoryStruct& item) {
                   // What is there is capped at what is asked for: 12 owned of 5 reads 5/5, 2
                   // owned reads 2/5.
                   const int64_t have = ItemInventoryRecordSystem::GetItemAmount(item.ItemKey);
                   Kit::Item shown = Kit::ItemOf(item.ItemKey, item.Amount);
                   shown.Amount = std::to_string(std::min<int64_t>(have, item.Amount)) + "/" + shown.Amount;
                   Kit::Fill(slot.GetObject(), shown);
                   Alert::ItemInfo::WhenPressed(slot.GetObject(), item.ItemKey);
                 });
}

void DialogueUIManager::OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd) {
  OnOpenTalk(std::move(dialogueKeys), atEnd, false);
}

void DialogueUIManager::OnOpenNpcQuestUI(const std::string& dialogueKey, const Action& atEnd) {
  OnOpenTalk({dialogueKey}, atEnd, false);
}

void DialogueUIManager::OnOpenNpcQuestUI(const std::string& dialogueKey,
                                         const std::vector<ItemInventoryStruct>& items) {
  OnOpenTalk({dialogueKey}, {}, false, items);
}

void DialogueUIManager::OnOpenStoryUI(std::vector<std::string> dialogueKeys, const Action& atEnd) {
  OnOpenTalk(std::move(dialogueKeys), atEnd, true);
}

void DialogueUIManager::OnOpenTalk(std::vector<std::string> dialogueKeys, const Action& atEnd, bool isStory,
                                   const std::vector<ItemInventoryStruct>& items) {
  ButtonOf(ButtonEnum::Button_Skip).GetObject().SetActive(isStory);
  WindowOf(WindowEnum::Window_Item).SetActive(!items.empty());
  itemSlots.Show(items);
  WindowOf(WindowEnum::Window_Talk).SetActive(true);
  ShowScreen({this, &DialogueUIManager::OnCloseUI});
  // This comes last because a list with nothing to show ends at once, and HideTalk then has to
  // find the screen already shown.
  BeginTalk(std::move(dialogueKeys), atEnd);
}

void DialogueUIManager::OnCloseUI() {
  LeaveTalk();
}

void DialogueUIManager::ShowLine(const DialogueInfo& dialogue) {
  TextOf(TextEnum::Set_Talk).SetText(Talk::Words(dialogue.Talk_Language_Key));
  const bool isSeen = !dialogue.Char_Icon_Address.empty();
  TextOf(TextEnum::Set_Avatar_Name).GetObject().SetActive(isSeen);
  ImageOf(ImageEnum::Set_Avatar_Image).GetObject().SetActive(isSeen);
  if (!isSeen) return;
  TextOf(TextEnum::Set_Avatar_Name).SetText(Talk::Words(dialogue.Char_Name_Language_Key));
  ImageOf(ImageEnum::Set_Avatar_Image).SetPicture(Talk::Portrait(dialogue));
}

void DialogueUIManager::HideTalk() {
  WindowOf(WindowEnum::Window_Talk).SetActive(false);
  // The overlay lies in the same object, so a talk that ends during a cutscene takes away its own
  // window alone.
  if (isCutscene) return;
  HideScreen({this, &DialogueUIManager::OnCloseUI});
}

void DialogueUIManager::OnOpenCutsceneUI() {
  // The talk is left before the flag is set, so HideTalk still closes the screen in the normal
  // way; its end action isn't run.
  LeaveTalk();
  isCutscene = true;
  OnShowCutsceneSkipButton(false);
  ObjectOf(GetObjectEnum::Get_Film).SetActive(false);
  WindowOf(WindowEnum::Window_Cutscene).SetActive(true);
  GetObject().SetActive(true);
}

void DialogueUIManager::OnCloseCutsceneUI() {
  // Cleared before OnCloseUI, or HideTalk would return early and the screen would stay open.
  isCutscene = false;
  WindowOf(WindowEnum::Window_Cutscene).SetActive(false);
  OnCloseUI();
}

void DialogueUIManager::OnShowCutsceneSkipButton(bool isShown) {
  ButtonOf(ButtonEnum::Button_W_Cutscene_Skip).GetObject().SetActive(isShown);
}

}  // namespace Tovalen
