/*
 * Lists the dialogue lines of the guide quests the player has behind him, plus the quest in play,
 * and lets the voiced ones be heard again. OnOpenUI gathers the lines afresh through
 * GetGuideLines, gives them to the slot list and scrolls to the one asked for. How a row looks is
 * fixed once in OnInit, whose filler looks up the dialogue by the key in GuideLine.
 */
#include "talk/ui/StoryTimelineUI.h"

#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "data/tables/DialogueSTO.h"
#include "data/tables/GuideQuestSTO.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "talk/TalkWindow.h"

namespace Tovalen {

Screen<StoryTimelineUIManager> StoryTimelineUIMgr{"StoryTimelineUI"};

namespace {

constexpr int RowsAbove = 3;  // of the line at which it opens

}  // namespace

void StoryTimelineUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &StoryTimelineUIManager::OnCloseUI});
  guideLines.Make(
      "StoryTimelineGuideUI", ObjectOf(GetObjectEnum::Get_Guide_Scroll_View), {},
      [](StoryTimelineGuideUIEntity& row, const GuideLine& line) {
        using enum StoryTimelineGuideUIEntity::TextEnum;
        const DialogueInfo& dialogue = DialogueSTO::GetInstance().DialogueInfoDic.at(line.DialogueKey);
        row.TextOf(Set_Quest_Level).SetText(GetWord::Key("Lang_Guide_Quest_UI_Number", {line.QuestNo}));
        row.TextOf(Set_Story_Dialogue).SetText(Talk::Words(dialogue.Talk_Language_Key));
        row.ImageOf(StoryTimelineGuideUIEntity::ImageEnum::Set_Profile).SetPicture(Talk::Portrait(dialogue));
        Button& voice = row.ButtonOf(StoryTimelineGuideUIEntity::ButtonEnum::Button_Voice);
        voice.GetObject().SetActive(!dialogue.KR_Voice_Sound_Key.empty());
        // Replace rather than Add, so a row filled again for another line doesn't also play the
        // old voice.
        voice.Click.Replace({&row, [key = dialogue.KR_Voice_Sound_Key] {
                               SoundManager::GetInstance().DialogueVoiceSys->OnPlayGuideSlotVoice(key);
                             }});
      });
}

void StoryTimelineUIManager::OnOpenUI(const std::string& dialogueKey) {
  ShowScreen({this, &StoryTimelineUIManager::OnCloseUI});
  const std::vector<GuideLine> lines = GetGuideLines();
  guideLines.Show(lines);
  const auto found = std::ranges::find(lines, dialogueKey, &GuideLine::DialogueKey);
  // A key that isn't in the list counts as the row after the last. Of 20 lines, one found at 10
  // scrolls to 7, one found at 1 to 0, and one not found to 17.
  const int row = static_cast<int>((found == lines.end() ? lines.size() : static_cast<size_t>(found - lines.begin())));
  ObjectOf(GetObjectEnum::Get_Guide_Scroll_View).Get<ScrollList>()->ScrollToRow(std::max(row - RowsAbove, 0));
}

void StoryTimelineUIManager::OnCloseUI() {
  SoundManager::GetInstance().DialogueVoiceSys->OnVoiceStop();
  HideScreen({this, &StoryTimelineUIManager::OnCloseUI});
}

std::vector<StoryTimelineUIManager::GuideLine> StoryTimelineUIManager::GetGuideLines() {
  std::vector<GuideLine> lines;
  const std::string& played = GuideQuestManager::GetInstance().Play.QuestKey;
  for (const std::string& key : GuideQuestSTO::GetInstance().QuestsInOrder) {
    // The whole order is gone through, not cut off at the quest in play. A quest that is cleared
    // but not yet claimed is left out unless it is the one in play.
    if (key != played && !GuideQuestCheckSystem::IsGuideQuestClearAndClaimed(key)) continue;
    const GuideQuestInfo& quest = GuideQuestSTO::GetInstance().GuideQuestInfoDic.at(key);
    for (const std::string& dialogue : quest.Dialogue_Keys) lines.push_back({quest.Index_No, dialogue});
  }
  return lines;
}

}  // namespace Tovalen
