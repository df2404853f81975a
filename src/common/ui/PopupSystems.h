// How everything that the player opens comes and goes.
#pragma once

#include "engine/Action.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class Canvas;

// Popups spring open and shrink away. A window that opens while it still shrinks stays open.
class UIPopupAnimationSystem {
 public:
  static void OnDefaultPopOpenAnimationStart(Object& window);
  static void OnDefaultPopCloseAnimation(Object& window, const Action& atEnd);  // which hides the screen
};

// What the player has opened, the last on top: there it lies on the screen, and there the back key begins. UIBase opens
// and closes screens and their windows through it; each takes only its own entry away, whatever lies on top.
class UIAndroidBackButtonCloseSystem {
 public:
  // `close` is the opener's own closing call. A screen with a canvas is raised above all that is open.
  void OnAddStack(const Action& close, Canvas* canvas = nullptr);
  void OnRemoveStack(const Action& close);
  void OnUseStack();  // the closing call removes the entry
  void OnCloseAll();
  bool IsHaveStack() const { return !open.empty(); }
  size_t Count() const { return open.size(); }  // of what lies over each other

 private:
  struct Opened {
    Action Close;
    Ref<Canvas> Raised;
    int OwnOrder = 0;  // as its layout file says
  };
  std::vector<Opened> open;
};

}  // namespace Tovalen
