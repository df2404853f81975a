#include "guide/ui/DialogueGuideUI.h"

#include "common/open/OpenNoticeUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/tables/DialogueSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "shell/MenuScreens.h"
#include "stage/StageMode.h"
#include "stage/ui/PlayerDieUI.h"
#include "talk/ui/DialogueUI.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

Screen<DialogueGuideUIManager> DialogueGuideUIMgr{"DialogueGuideUI"};

namespace {

// Where its foot stands: so far from the upper or the lower end. On the field that is upon the quest's bar, below the fight,
// and what was won flows by above it.
constexpr float HighPlace = 545, LowPlace = 846, FieldPlace = 708;
constexpr float RoomOnField = 132;
constexpr double SecondsToRead = 15;  // then the field belongs to the fight, and others have their say
constexpr int BelowWindows = 695, AboveShade = 995;

// Whoever stands in the window keeps their face, unless that would cover what is pointed at.
bool IsPlaceOfFaces(const Object& target) {
  constexpr float height = 220;
  const Rect button = UIRect::Of(target)->ScreenRect();
  const float foot = CanvasHeight() - FieldPlace;
  if (button.Y < foot && button.Y + button.H > foot - height) return false;
  bool isSomebodyThere = false;
  target.GetInParents<Canvas>()->GetObject().Visit(
      [&](const Object& object) { isSomebodyThere |= object.Get<FighterView>() && object.IsActiveInHierarchy(); });
  return isSomebodyThere;
}

// The last of several lines tells of the window to which the quest leads.
bool IsOfWindow(const std::string& lineKey) {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  return quest && quest->Command_Keys.size() > 1 && quest->Dialogue_Keys.size() > 1 &&
         quest->Dialogue_Keys.back() == lineKey;
}

// In a window she speaks of what is to be pressed there, and not of the way out of it.
bool IsOfThisPlace(const std::string& lineKey, const Object* target, bool isInWindow) {
  return isInWindow ? target && !target->IsWithin(GlobalMenuUIMgr->GetObject()) : !IsOfWindow(lineKey);
}

bool IsToldElsewhere() {
  const UIBase* past = UIManager::GetInstance().Find("StoryTimelineUI");
  return OpenNoticeUIMgr->IsDue() || (past && past->IsOpen) || DialogueUIMgr->IsTalking() || PlayerDieUIMgr.IsOpen() ||
         WorldEffectUIMgr->IsClassCompleteShown();
}

// A battle has the player's whole attention, unless the way leads off the ladder; so have its end and other windows.
bool IsHeard(const Object* target) {
  return !IsToldElsewhere() && (PlayedMode().IsFarmed || (PlayedMode().IsStageLadder && target));
}

// Away from what is pointed at: in the half of the window where that isn't.
float FootInWindow(const Object* target) {
  if (target && IsPlaceOfFaces(*target)) return FieldPlace;
  const bool isHigh = target && UIRect::Of(*target)->ScreenRect().Center().Y <= CanvasHeight() / 2;
  return isHigh ? LowPlace : CanvasHeight() - HighPlace;
}

}  // namespace

void DialogueGuideUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide_Next).Click.Add({this, &DialogueGuideUIManager::OnNextButtonClick});
  ButtonOf(ButtonEnum::Button_Story_Timeline).Click.Add([] { UIManager::GetInstance().Open("StoryTimelineUI"); });
}

void DialogueGuideUIManager::OnOpenUI(std::vector<std::string> dialogueKeys, const Action& atEnd) {
  if (dialogueKeys.empty()) return OnCloseUI();
  GetObject().SetActive(true);
  BeginTalk(std::move(dialogueKeys), atEnd);
}

void DialogueGuideUIManager::OnCloseUI() {
  LeaveTalk();
}

void DialogueGuideUIManager::OnMakeRoomFor(const Object* target) {
  const double last = std::exchange(askedAt, Time.Real);
  if (IsOpen) seenFor += Time.Real - last;
  const bool isInWindow = UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
  const bool isShown = IsTalking() && IsOfThisPlace(CurrentLineKey(), target, isInWindow) && IsHeard(target);
  GetObject().SetActive(isShown);
  GetObject().Get<Canvas>()->SortingOrder = target ? AboveShade : BelowWindows;
  UIRect::Of(ButtonOf(ButtonEnum::Button_Guide_Next).GetObject())->Offset.Y =
      -(isInWindow ? FootInWindow(target) : FieldPlace);
  if (isInWindow || !isShown) room.reset();
  if (!isInWindow && isShown && !room) room.emplace(RoomOnField);
  if (seenFor > SecondsToRead) OnNextButtonClick();
}

void DialogueGuideUIManager::OnFrame() {
  if (IsToldElsewhere()) HideTalk();  // until the hand looks again
}

void DialogueGuideUIManager::ShowLine(const DialogueInfo& dialogue) {
  seenFor = 0;
  askedAt = Time.Real;
  TextOf(TextEnum::Set_Guide_Name).SetText(Talk::Words(dialogue.Char_Name_Language_Key));
  TextOf(TextEnum::Set_Guide_Talk).SetText(Talk::Words(dialogue.Talk_Language_Key));
  ImageOf(ImageEnum::Set_Guide_Profile).SetPicture(Talk::Portrait(dialogue));
}

void DialogueGuideUIManager::HideTalk() {
  GetObject().SetActive(false);
  room.reset();
}

void DialogueGuideUIManager::OnGoOn() {
  if (GetObject().IsActive()) OnNextButtonClick();
}

bool DialogueGuideUIManager::IsToHear(const std::string& dialogueKey) {
  return !DialogueUIMgr->IsCutsceneMode() && heard.insert(dialogueKey).second;
}

}  // namespace Tovalen
