#include "engine/draw/XDisplay.h"

#include <SDL.h>
#include <SDL_syswm.h>

#ifdef SDL_VIDEO_DRIVER_X11

#include <dlfcn.h>

namespace Tovalen {

namespace {

std::function<void()> endGame;

// A function of the library that SDL has opened.
template <class F>
F XFunction(const char* name) {
  void* library = dlopen("libX11.so.6", RTLD_NOW | RTLD_NOLOAD);
  return library ? reinterpret_cast<F>(dlsym(library, name)) : nullptr;
}

int EndWithDisplay(Display*) {
  if (const auto end = std::exchange(endGame, nullptr)) end();
  std::_Exit(EXIT_FAILURE);  // the game still lies on the stack: nothing may be taken apart
}

// Any error ends a program, mostly since somebody else has destroyed its window.
int EndWithWindow(Display* lost, XErrorEvent*) {
  return EndWithDisplay(lost);
}

}  // namespace

void XDisplay::ForgiveErrors() {
  const auto setErrorHandler = XFunction<decltype(&XSetErrorHandler)>("XSetErrorHandler");
  if (setErrorHandler) setErrorHandler([](Display*, XErrorEvent*) { return 0; });
}

XDisplay::XDisplay(SDL_Window* window, std::function<void()> whenLost) {
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;
  const auto setLostHandler = XFunction<decltype(&XSetIOErrorHandler)>("XSetIOErrorHandler");
  const auto setErrorHandler = XFunction<decltype(&XSetErrorHandler)>("XSetErrorHandler");
  const auto getAttributes = XFunction<decltype(&XGetWindowAttributes)>("XGetWindowAttributes");
  const auto selectInput = XFunction<decltype(&XSelectInput)>("XSelectInput");
  if (!setLostHandler || !setErrorHandler || !getAttributes || !selectInput) return;

  endGame = std::move(whenLost);
  setLostHandler(&EndWithDisplay);
  setErrorHandler(&EndWithWindow);
  XWindowAttributes attributes{};
  getAttributes(info.info.x11.display, info.info.x11.window, &attributes);
  selectInput(info.info.x11.display, info.info.x11.window, attributes.your_event_mask | VisibilityChangeMask);
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
}

void XDisplay::Take(const SDL_Event& event) {
  if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return;
  const XEvent& told = event.syswm.msg->msg.x11.event;
  if (told.type == VisibilityNotify) isCovered = told.xvisibility.state == VisibilityFullyObscured;
}

}  // namespace Tovalen

#else

namespace Tovalen {

void XDisplay::ForgiveErrors() {}
XDisplay::XDisplay(SDL_Window*, std::function<void()>) {}
void XDisplay::Take(const SDL_Event&) {}

}  // namespace Tovalen

#endif
