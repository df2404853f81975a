#include "guide/ui/GuidePointerUI.h"

#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "common/ui/WhileShown.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Widgets.h"
#include "guide/GuideQuest.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuideQuestUI.h"
#include "stage/StageMode.h"

namespace Tovalen {

Screen<GuidePointerUIManager> GuidePointerUIMgr{"GuidePointerUI"};

namespace {

constexpr double RefreshSeconds = 0.3;
constexpr double UnwatchedRefreshSeconds = 15;
constexpr double IdleRefreshSeconds = 3;  // what comes next changes slowly while nobody touches anything
constexpr double RestSeconds = 3;  // after a touch, before a hint that nobody asked for
constexpr double ReadingSeconds = 12;  // the same in a window, where people read
constexpr double WatchingSeconds = 20;  // and while boss follows boss: gold makes that shorter

// With the row around it: a price alone doesn't say what it buys.
void ScrollIntoSight(Object& target) {
  ScrollView* scroll = target.GetInParents<ScrollView>();
  if (!scroll) return;
  const Vec2 view = scroll->ViewportSize();
  const auto isRow = [&](Object* around) {
    if (around == &scroll->GetObject() || !UIRect::Of(*around)) return false;
    const Rect place = UIRect::Of(*around)->ScreenRect();
    return place.W <= view.X && place.H <= view.Y / 2;
  };
  Object* row = &target;
  while (isRow(row->Parent())) row = row->Parent();
  scroll->Show(*row);
}

bool IsInWindow() {
  return UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
}

bool IsFighting() {
  return !IsInWindow() && !PlayedMode().IsFarmed;
}

}  // namespace

void GuidePointerUIManager::OnInit() {
  Spotlight& light = *ObjectOf(GetObjectEnum::Get_Light).Get<Spotlight>();
  light.IsDim = false;
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GuidePointerUIManager::OnTime});
  UIManager::GetInstance().ScreensChanged.Add(this, [this, &light] {
    light.PointAt(nullptr);  // what it showed may lie below a window now
    refreshedAt = 0;
  });
}

void GuidePointerUIManager::OnLead() {
  touchedAt = 0;
  ObjectOf(GetObjectEnum::Get_Light).Get<Spotlight>()->PointAnew();
  OnRefresh();
}

void GuidePointerUIManager::OnTime() {
  const double idle = AreScreensWatched ? IdleRefreshSeconds : UnwatchedRefreshSeconds;
  if (Time.Real - touchedAt < RestSeconds || Time.Real - refreshedAt >= idle) OnRefresh();
}

void GuidePointerUIManager::OnRefresh() {
  refreshedAt = Time.Real;
  GuidePointerSystem::OnPassNeedlessSteps();
  const auto [next, step, place] = GuidePointerSystem::GetTarget();
  outing = place;
  ListenTo(next, step);

  const bool isDone = GuideQuestCheckSystem::IsGuideQuestGoal();
  if (!isDone) undoneAt = Time.Real;
  strength = PlayedMode().IsFarmed && !isDone ? GuidePointerSystem::GetStrength() : 1;
  TellWhyToGrow();

  // A step of the quest is shown at once, all else to who hasn't touched anything for a while.
  const bool isFighting = IsFighting();
  const bool isToGrow = step == GuidePointerSystem::GrowthStep;
  const bool isStep = step >= 0 || (isToGrow && !isFighting);
  const bool isHint = (isToGrow || !isFighting) && Time.Real - touchedAt > SecondsBeforeHint(isDone);
  const bool isAdvised = WhenFree::GetInstance().IsReading;  // which covers what the hand would point at
  ObjectOf(GetObjectEnum::Get_Light)
      .Get<Spotlight>()
      ->PointAt(!isAdvised && (isStep || isHint) ? GuideQuestUIMgr->FaceOf(next) : nullptr);
  DialogueGuideUIMgr->OnMakeRoomFor(step >= 0 ? next : nullptr);  // she speaks of the quest
}

void GuidePointerUIManager::ListenTo(Object* next, int step) {
  if (shown) shown->Get<Button>()->Click.Remove(press);
  if (next && shown.Get() != next) ScrollIntoSight(*next);
  shown = next;
  press = {this, [this, step] { OnPressed(step); }};
  if (next) next->Get<Button>()->Click.Add(press);
}

double GuidePointerUIManager::SecondsBeforeHint(bool isDone) const {
  if (IsFighting()) return WatchingSeconds;
  const bool isJustDone = isDone && Time.Real - undoneAt < ReadingSeconds;  // the window hides that
  return IsInWindow() && !isJustDone ? ReadingSeconds : RestSeconds;
}

// The way leads away from the boss. Later the quest's bar says it alone.
void GuidePointerUIManager::TellWhyToGrow() {
  if (isGrowthExplained || strength >= 1 || DialogueGuideUIMgr->IsTalking()) return;
  isGrowthExplained = true;
  DialogueGuideUIMgr->OnOpenUI({"Guide_Grow_First"}, {});
}

void GuidePointerUIManager::OnPressed(int step) {
  if (step == GuidePointerSystem::NoStep) return;
  GuidePointerSystem::OnStepDone(step);
  DialogueGuideUIMgr->OnGoOn();
  OnLead();
}

void GuidePointerUIManager::OnFrame() {
  const bool isWatching = UIManager::GetInstance().Show.IsRunning();  // who watches isn't lost
  if (isWatching || !ScreenInput::Get().BegunTouches().empty()) touchedAt = Time.Real;
  // What the hand shows vanishes behind the black wall, above which the hand itself lies.
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Light))->Alpha = 1 - UIRect::Of(BlackWallUIMgr->GetObject())->Alpha;
}

}  // namespace Tovalen
