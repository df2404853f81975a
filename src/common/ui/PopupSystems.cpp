#include "common/ui/PopupSystems.h"

#include "engine/loop/Tween.h"
#include "engine/scene/Object.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

// A window that shrinks takes no presses any more: what it was about is over.
void SetCovered(Object& window, bool isCovered) {
  constexpr const char* name = "Closing_Cover";
  if (Object* cover = window.Find(name)) cover->Destroy();
  if (!isCovered) return;
  UIRect& cover = UIRect::AddChild(window, name);
  cover.TakesPointer = cover.Rules.IsAnchored = cover.Rules.IsBleeding = true;
  cover.Rules.Horizontal = cover.Rules.Vertical = Align::Stretch;
}

}  // namespace

void UIPopupAnimationSystem::OnDefaultPopOpenAnimationStart(Object& window) {
  SetCovered(window, false);
  Tween::KillAll(window);
  window.LocalScale = {0.9f, 0.9f, 0.9f};
  Tween::Scale(window, 1.05f, 0.1).Then(Tween::Scale(window, 0.98f, 0.1)).Then(Tween::Scale(window, 1, 0.1));
}

void UIPopupAnimationSystem::OnDefaultPopCloseAnimation(Object& window, const Action& atEnd) {
  SetCovered(window, true);
  Tween::KillAll(window);
  Tween::Scale(window, 0.8f, 0.1).OnComplete({&window, [&window, atEnd] {
                                                SetCovered(window, false);
                                                atEnd();
                                                window.LocalScale = {1, 1, 1};
                                              }});
}

void UIAndroidBackButtonCloseSystem::OnAddStack(const Action& close, Canvas* canvas) {
  OnRemoveStack(close);  // opened again, it comes to the top
  Opened added{close, canvas, canvas ? canvas->SortingOrder : 0};
  for (const Opened& below : open) {
    if (canvas && below.Raised) canvas->SortingOrder = std::max(canvas->SortingOrder, below.Raised->SortingOrder + 1);
  }
  open.push_back(std::move(added));
}

void UIAndroidBackButtonCloseSystem::OnRemoveStack(const Action& close) {
  std::erase_if(open, [&](const Opened& opened) {
    if (opened.Close != close) return false;
    if (opened.Raised) opened.Raised->SortingOrder = opened.OwnOrder;
    return true;
  });
}

void UIAndroidBackButtonCloseSystem::OnUseStack() {
  if (open.empty()) return;
  const Action close = open.back().Close;
  close();
}

void UIAndroidBackButtonCloseSystem::OnCloseAll() {
  const std::vector<Opened> all = open;
  for (auto opened = all.rbegin(); opened != all.rend(); ++opened) {
    if (std::ranges::find(open, opened->Close, &Opened::Close) != open.end()) opened->Close();
  }
}

}  // namespace Tovalen
