/*
 * Plays a list of dialogue keys one line at a time, with a voice where the line has one, and runs
 * an action once the list is through. BeginTalk and OnNextButtonClick both reach a line through
 * ShowCurrent, which looks it up, hands it to the subclass and starts the voice routine. Running
 * past the last line leads to EndTalk; LeaveTalk clears the same state without the action. A list
 * that isn't empty is what counts as talking.
 */
#include "talk/TalkWindow.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/items/GetSprite.h"
#include "common/sound/SoundManager.h"
#include "common/sound/SoundVolume.h"
#include "common/ui/Screen.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/DialogueSTO.h"
#include "engine/AsWritten.h"
#include "skin/Skin.h"

namespace Tovalen {

// A talk still running is replaced, and its end action is dropped without being run. An empty list
// goes straight to EndTalk, so the new action runs before this returns.
void TalkWindow::BeginTalk(std::vector<std::string> dialogueKeys, const Action& atEnd) {
  StopVoice();
  lines = std::move(dialogueKeys);
  line = 0;
  end = atEnd;
  ShowCurrent();
}

void TalkWindow::OnNextButtonClick() {
  if (lines.empty()) return;
  ++line;
  ShowCurrent();
}

void TalkWindow::EndTalk() {
  const Action atEnd = end;  // it may begin another talk
  LeaveTalk();
  atEnd();
}

bool TalkWindow::IsAnybodyTalking() {
  return std::ranges::any_of(AnyScreen::All(), [](const AnyScreen* screen) {
    const auto* window = dynamic_cast<const TalkWindow*>(screen->Get());
    return window && window->IsTalking();
  });
}

void TalkWindow::LeaveTalk() {
  StopVoice();
  lines.clear();
  end = {};
  HideTalk();
}

std::string TalkWindow::CurrentLineKey() const {
  return line < lines.size() ? lines[line] : std::string();
}

void TalkWindow::ShowCurrent() {
  StopVoice();
  const auto& known = DialogueSTO::GetInstance().DialogueInfoDic;
  while (line < lines.size() && !known.Contains(lines[line])) CustomLog::ErrorStop("[Talk] no line " + lines[line++]);
  if (line >= lines.size()) return EndTalk();
  const DialogueInfo& dialogue = known.at(lines[line]);
  ShowLine(dialogue);
  const bool isVoice = !dialogue.KR_Voice_Sound_Key.empty() && GetDataRealTime.IsUseVoice;
  if (isVoice && IsToHear(lines[line])) speaking = Speak(dialogue.KR_Voice_Sound_Key);
}

Routine TalkWindow::Speak(std::string voiceKey) {
  SoundManager& sound = SoundManager::GetInstance();
  const bool isKorean = GetDataRealTime.LanguageUse == SystemLanguage::Korean;
  sound.VolumeSys->OnStartDialogueBackgroundVolumeDown();
  sound.DialogueVoiceSys->OnVoicePlay(voiceKey, isKorean ? 1 : Pitch());
  GetDataRealTime.IsGuideQuestVoicePlaying = sound.DialogueVoiceSys->IsPlay;
  co_await Until{[&sound] { return !sound.DialogueVoiceSys->IsPlay; }};
  GetDataRealTime.IsGuideQuestVoicePlaying = false;
}

void TalkWindow::StopVoice() {
  // Without this, a window that isn't speaking would cut off a voice started by somebody else.
  if (!speaking.IsRunning()) return;
  speaking.Stop();
  SoundManager::GetInstance().DialogueVoiceSys->OnVoiceStop();
  // The stopped routine doesn't get to its own last line, so the flag is cleared here.
  GetDataRealTime.IsGuideQuestVoicePlaying = false;
}

LiveText Talk::Words(const std::string& languageKey) {
  return LiveText::Of([languageKey] {
    constexpr std::string_view Place = "{Name}";
    const std::string name = AsWritten(GetData::UserInfo().DisplayNickname);
    std::string text = GetWord::Key(languageKey);
    // The search goes on behind the inserted name, so a name that itself holds {Name} can't loop
    // forever. With the name Bo, "Hi {Name}!" is hit at 3 and searched on from 5.
    for (size_t at = 0; (at = text.find(Place, at)) != text.npos; at += name.size()) {
      text.replace(at, Place.size(), name);
    }
    return text;
  });
}

std::string Talk::Portrait(const DialogueInfo& dialogue) {
  if (dialogue.Char_Icon_Address != "Hero") return dialogue.Char_Icon_Address;
  return GetSprite::ItemIcon(SkinInfoSystem::GetEquipSkinItemKey());
}

}  // namespace Tovalen
