// What the X Window System tells beyond SDL. On other systems all of this does nothing.
#pragma once

struct SDL_Window;
union SDL_Event;

namespace Tovalen {

class XDisplay {
 public:
  // From now on until there is one of these. Otherwise the first error ends the process.
  static void ForgiveErrors();

  // The process can't outlive its display; `whenLost` is the last that runs.
  XDisplay(SDL_Window* window, std::function<void()> whenLost);

  void Take(const SDL_Event& event);
  bool IsCovered() const { return isCovered; }  // no part of the window can be seen

 private:
  bool isCovered = false;
};

}  // namespace Tovalen
