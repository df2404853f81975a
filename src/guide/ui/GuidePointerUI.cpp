#include "guide/ui/GuidePointerUI.h"

#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "guide/ui/DialogueGuideUI.h"
#include "stage/StageMode.h"

namespace Tovalen {

Screen<GuidePointerUIManager> GuidePointerUIMgr{"GuidePointerUI"};

namespace {

constexpr double RefreshSeconds = 0.2;
constexpr double RestSeconds = 3;  // after a touch, before a hint that nobody asked for
constexpr double ReadingSeconds = 12;  // the same in a window, where people read

void ScrollIntoSight(Object& target) {
  if (ScrollView* scroll = target.GetInParents<ScrollView>()) scroll->Show(target);
}

}  // namespace

void GuidePointerUIManager::OnInit() {
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GuidePointerUIManager::OnRefresh});
}

void GuidePointerUIManager::OnLead() {
  isLed = isFirstFrame = true;
  OnRefresh();
}

void GuidePointerUIManager::OnRefresh() {
  GuidePointerSystem::OnPassNeedlessSteps();
  const auto [next, step] = GuidePointerSystem::GetTarget();
  if (shown) shown->Get<Button>()->Click.Remove(press);
  if (next && shown.Get() != next) ScrollIntoSight(*next);
  shown = next;
  press = {this, [this, pressed = step] { OnPressed(pressed); }};
  if (next) next->Get<Button>()->Click.Add(press);

  Spotlight& light = *ObjectOf(GetObjectEnum::Get_Light).Get<Spotlight>();
  const bool isStep = step != GuidePointerSystem::NoStep;
  const bool isReading = UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
  const double rest = isReading ? ReadingSeconds : RestSeconds;
  light.PointAt(isStep || Time.Real - touchedAt > rest ? next : nullptr);
  const bool isNew = step >= static_cast<int>(GuideQuestManager::GetInstance().Play.StepsDone);
  light.IsDim = isLed && isNew && PlayedMode().IsFarmed;  // a fight stays in sight
  DialogueGuideUIMgr->OnMakeRoomFor(isStep ? next : nullptr);
}

void GuidePointerUIManager::OnPressed(int step) {
  if (step == GuidePointerSystem::NoStep) return;
  GuidePointerSystem::OnStepDone(step);
  DialogueGuideUIMgr->OnGuideNextButtonClick();
  OnLead();
}

void GuidePointerUIManager::OnFrame() {
  if (std::exchange(isFirstFrame, false)) return;
  Spotlight& light = *ObjectOf(GetObjectEnum::Get_Light).Get<Spotlight>();
  for (const Vec2 touch : ScreenInput::Get().BegunTouches()) {
    touchedAt = Time.Real;
    if (!light.IsOpenAt(touch)) isLed = light.IsDim = false;
  }
}

}  // namespace Tovalen
