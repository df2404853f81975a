#include "common/ui/PopupSystems.h"

#include "engine/loop/Tween.h"
#include "engine/scene/Object.h"

namespace Tovalen {

void UIPopupAnimationSystem::OnDefaultPopOpenAnimationStart(Object& window) {
  Tween::KillAll(window);
  window.LocalScale = {0.9f, 0.9f, 0.9f};
  Tween::Scale(window, 1.05f, 0.1).Then(Tween::Scale(window, 0.98f, 0.1)).Then(Tween::Scale(window, 1, 0.1));
}

void UIPopupAnimationSystem::OnDefaultPopCloseAnimation(Object& window, const Action& atEnd) {
  Tween::KillAll(window);
  Tween::Scale(window, 0.8f, 0.1).OnComplete({&window, [&window, atEnd] {
                                                atEnd();
                                                window.LocalScale = {1, 1, 1};
                                              }});
}

void UIAndroidBackButtonCloseSystem::OnUseStack() {
  if (openScreens.empty()) return;
  const Action close = openScreens.back();
  close();
}

}  // namespace Tovalen
