#include "guide/ui/DialogueGuideUI.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/sound/SoundVolume.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/DialogueSTO.h"
#include "engine/AsWritten.h"
#include "engine/ui/Widgets.h"
#include "stage/StageMode.h"

namespace Tovalen {

Screen<DialogueGuideUIManager> DialogueGuideUIMgr{"DialogueGuideUI"};

namespace {

// Where its foot stands: so far from the upper or the lower end. What was won flows by below the lower one.
constexpr float HighPlace = 640, LowPlace = 836;
constexpr int BelowWindows = 695, AboveShade = 995;
constexpr float KoreanPitch = 1, OtherPitch = 1.4f;

LiveText TalkOf(const DialogueInfo& dialogue) {
  return LiveText::Of([key = dialogue.Talk_Language_Key] {
    constexpr std::string_view Place = "{Name}";
    std::string text = GetWord::Key(key);
    const size_t at = text.find(Place);
    return at == text.npos ? text : text.replace(at, Place.size(), AsWritten(GetData::UserInfo().DisplayNickname));
  });
}

}  // namespace

void DialogueGuideUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide_Next).Click.Add({this, &DialogueGuideUIManager::OnGuideNextButtonClick});
}

void DialogueGuideUIManager::OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd) {
  StopVoice();
  lines = std::move(dialogueKeys);
  line = 0;
  end = atEnd;
  GetObject().SetActive(!lines.empty());
  if (!lines.empty()) ShowLine();
}

void DialogueGuideUIManager::OnCloseUI() {
  StopVoice();
  lines.clear();
  GetObject().SetActive(false);
}

void DialogueGuideUIManager::OnGuideNextButtonClick() {
  if (lines.empty()) return;
  StopVoice();
  if (++line < lines.size()) return ShowLine();
  OnCloseUI();
  end();
}

void DialogueGuideUIManager::OnMakeRoomFor(const Object* target) {
  const bool isInWindow = UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
  const bool isHigh = target && UIRect::Of(*target)->ScreenRect().Center().Y <= CanvasHeight() / 2;
  // A battle has the player's whole attention, and a window that isn't talked about.
  GetObject().SetActive(!lines.empty() && PlayedMode().IsFarmed && (target || !isInWindow));
  GetObject().Get<Canvas>()->SortingOrder = target ? AboveShade : BelowWindows;
  UIRect::Of(ButtonOf(ButtonEnum::Button_Guide_Next).GetObject())->Offset.Y =
      isHigh ? -LowPlace : HighPlace - CanvasHeight();  // the second is above the hero
}

void DialogueGuideUIManager::ShowLine() {
  const std::string& key = lines[line];
  const DialogueInfo* dialogue = DialogueSTO::GetInstance().DialogueInfoDic.Find(key);
  if (!dialogue) {
    CustomLog::ErrorStop("[DialogueGuideUI] there is no line " + key);
    return OnGuideNextButtonClick();
  }
  TextOf(TextEnum::Set_Guide_Name).SetText(GetWord::Key(dialogue->Char_Name_Language_Key));
  TextOf(TextEnum::Set_Guide_Talk).SetText(TalkOf(*dialogue));
  ImageOf(ImageEnum::Set_Guide_Profile).SetPicture(dialogue->Char_Icon_Address);
  const bool isToHear = !dialogue->KR_Voice_Sound_Key.empty() && GetDataRealTime.IsUseVoice && heard.insert(key).second;
  if (isToHear) speaking = Speak(dialogue->KR_Voice_Sound_Key);
}

Routine DialogueGuideUIManager::Speak(std::string voiceKey) {
  SoundManager& sound = SoundManager::GetInstance();
  const bool isKorean = GetDataRealTime.LanguageUse == SystemLanguage::Korean;
  sound.VolumeSys->OnStartDialogueBackgroundVolumeDown();
  sound.DialogueVoiceSys->OnVoicePlay(voiceKey, isKorean ? KoreanPitch : OtherPitch);
  GetDataRealTime.IsGuideQuestVoicePlaying = sound.DialogueVoiceSys->IsPlay;
  co_await Until{[&sound] { return !sound.DialogueVoiceSys->IsPlay; }};
  GetDataRealTime.IsGuideQuestVoicePlaying = false;
}

void DialogueGuideUIManager::StopVoice() {
  if (!speaking.IsRunning()) return;
  speaking.Stop();
  SoundManager::GetInstance().DialogueVoiceSys->OnVoiceStop();
  GetDataRealTime.IsGuideQuestVoicePlaying = false;
}

}  // namespace Tovalen
