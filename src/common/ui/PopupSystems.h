// How popups come and go.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

class Object;

// Popups spring open and shrink away. A window that opens while it still shrinks stays open.
class UIPopupAnimationSystem {
 public:
  void OnDefaultPopOpenAnimationStart(Object& window);
  void OnDefaultPopCloseAnimation(Object& window, const Action& atEnd);  // which hides the screen
};

// What the back key closes: the screen that was opened last. Each screen takes only its own entry away, whatever lies
// on top.
class UIAndroidBackButtonCloseSystem {
 public:
  void OnAddStack(const Action& close) { openScreens.push_back(close); }
  void OnRemoveStack(const Action& close) { std::erase(openScreens, close); }
  void OnUseStack();  // the screen's own closing removes the entry
  bool IsHaveStack() const { return !openScreens.empty(); }

 private:
  std::vector<Action> openScreens;  // the last is on top
};

}  // namespace Tovalen
