/*
 * Fills the screen on which the player looks back at what was told. OnInit ties each of the two
 * lists to the function that fills its rows, and OnOpenUI gathers guide lines and chapters anew at
 * each opening. The rows look up texts and pictures by key in the tables. A guide row can play its
 * voice, while a chapter row closes the screen and has the story told again.
 */
#include "cutscene/ui/StoryTimelineUI.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "cutscene/StoryTimeline.h"
#include "data/tables/DialogueSTO.h"
#include "data/tables/GuideQuestSTO.h"
#include "data/tables/StoryTimelineSTO.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "guide/ui/DialogueGuideUI.h"
#include "talk/TalkWindow.h"

namespace Tovalen {

Screen<StoryTimelineUIManager> StoryTimelineUIMgr{"StoryTimelineUI"};

namespace {

constexpr int RowsAbove = 3;  // of the line at which it opens

}  // namespace

void StoryTimelineGuideUIEntity::OnSetData(int questNo, const std::string& dialogueKey) {
  const DialogueInfo& dialogue = DialogueSTO::GetInstance().DialogueInfoDic.at(dialogueKey);
  TextOf(TextEnum::Set_Quest_Level).SetText(GetWord::Key("Lang_Guide_Quest_UI_Number", {questNo}));
  TextOf(TextEnum::Set_Story_Dialogue).SetText(Talk::Words(dialogue.Talk_Language_Key));
  ImageOf(ImageEnum::Set_Profile).SetPicture(Talk::Portrait(dialogue));
  Button& voice = ButtonOf(ButtonEnum::Button_Voice);
  // A line with no sound key hides the button, so the handler below is reached only with a key to
  // play.
  voice.GetObject().SetActive(!dialogue.KR_Voice_Sound_Key.empty());
  voice.SetStyle(GetDataRealTime.IsUseVoice ? "blue" : "off");  // a press tells why
  // Replace keeps a row that is filled again from holding on to its former line. The key is
  // copied, since the press comes long after this call, and the voice setting is read at the press
  // because it may have changed by then.
  voice.Click.Replace(this, [key = dialogue.KR_Voice_Sound_Key] {
    if (!GetDataRealTime.IsUseVoice) return Alert::FlowNotice::Key("Lang_Story_Timeline_UI_Alert_Voices_Off");
    SoundManager::GetInstance().DialogueVoiceSys->OnPlayGuideSlotVoice(key);
  });
}

void StoryTimelineMeetUIEntity::OnSetData(const std::string& storyId) {
  const StoryTimelineInfo& story = StoryTimelineSTO::GetInstance().StoryTimelineInfoDic.at(storyId);
  TextOf(TextEnum::Set_Name).SetText(GetWord::Key(story.Story_Name_Language_Key));
  ImageOf(ImageEnum::Set_Icon).SetPicture(story.Icon_Address);
  ButtonOf(ButtonEnum::Button_Again).Click.Replace(this, [storyId] {
    // Closing comes first: it also stops a guide voice that would otherwise run on into the story.
    StoryTimelineUIMgr->OnCloseUI();
    StoryTimelinePlaySystem::OnTellAgain(storyId);
  });
}

void StoryTimelineUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &StoryTimelineUIManager::OnCloseUI});
  guideLines.Make(
      "StoryTimelineGuideUI", ObjectOf(GetObjectEnum::Get_Guide_Scroll_View), {},
      [](StoryTimelineGuideUIEntity& row, const GuideLine& line) { row.OnSetData(line.QuestNo, line.DialogueKey); });
  chapters.Make("StoryTimelineMeetUI", SlotContentOf(SlotContentEnum::Slot_Content_Meet), {},
                [](StoryTimelineMeetUIEntity& row, const std::string& storyId) { row.OnSetData(storyId); });
}

void StoryTimelineUIManager::OnOpenUI() {
  ShowScreen({this, &StoryTimelineUIManager::OnCloseUI});
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(0);
  const std::vector<std::string> told = GetChapters();
  chapters.Show(told);
  // The sign for an empty list depends on the chapters alone; the guide lines have no part in it.
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(told.empty());
  const std::vector<GuideLine> lines = GetGuideLines();
  guideLines.Show(lines);
  // If the guide's line is not in the list, found is the end and row equals the number of lines.
  // With 10 lines that gives row 7, near the latest; a line found at index 1 gives -2, which is
  // raised to 0.
  const auto found = std::ranges::find(lines, DialogueGuideUIMgr->CurrentLineKey(), &GuideLine::DialogueKey);
  const int row = static_cast<int>(found - lines.begin());
  ObjectOf(GetObjectEnum::Get_Guide_Scroll_View).Get<ScrollList>()->ScrollToRow(std::max(row - RowsAbove, 0));
}

void StoryTimelineUIManager::OnCloseUI() {
  SoundManager::GetInstance().DialogueVoiceSys->OnVoiceStop();
  // Both ways out, the close button and the handler given to ShowScreen, pass here, so no voice
  // outlasts the screen.
  HideScreen({this, &StoryTimelineUIManager::OnCloseUI});
}

std::vector<std::string> StoryTimelineUIManager::GetChapters() {
  std::vector<std::string> told = StoryTimelineSTO::GetInstance().StoryTimelineInfoDic.Keys();
  // Erasing in place keeps the chapters in the order in which the table gives its keys.
  std::erase_if(told, [](const std::string& id) { return !StoryTimelineCheckSystem::IsStoryCleared(id); });
  return told;
}

std::vector<StoryTimelineUIManager::GuideLine> StoryTimelineUIManager::GetGuideLines() {
  std::vector<GuideLine> lines;
  const std::string& played = GuideQuestManager::GetInstance().Play.QuestKey;
  for (const std::string& key : GuideQuestSTO::GetInstance().QuestsInOrder) {
    // The quest in play counts though it is not claimed yet. Any other must be both cleared and
    // claimed.
    if (key != played && !GuideQuestCheckSystem::IsGuideQuestClearAndClaimed(key)) continue;
    const GuideQuestInfo& quest = GuideQuestSTO::GetInstance().GuideQuestInfoDic.at(key);
    // A quest adds one row for each of its dialogue keys, all with the same number.
    for (const std::string& dialogue : quest.Dialogue_Keys) lines.push_back({quest.Index_No, dialogue});
  }
  return lines;
}

}  // namespace Tovalen
