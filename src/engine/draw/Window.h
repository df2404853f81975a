// The game's window on a screen that somebody looks at.
#pragma once

#include "engine/draw/Shapes.h"

struct SDL_Renderer;
struct SDL_Window;

namespace Tovalen {

class SdlPainter;
class XDisplay;

// Something that the player or the system did to the window.
struct WindowEvent {
  enum class Kind : uint8_t {
    PointerDown,
    PointerMove,
    PointerUp,
    Wheel,
    KeyDown,
    KeyUp,
    Text,
    Draft,
    FocusGained,
    FocusLost,
    Hidden,
    Shown,
    Quit,
  };
  Kind What;
  Vec2 At;  // of a pointer or the wheel, in canvas pixels
  int Finger = 0;  // 0 is the mouse
  float Lines = 0;  // of the wheel, positive: away from the player
  std::string Text;  // what was typed or is being put together, or the name of the key: "Escape", "Return", "Backspace"
};

// The canvas takes its proportions, as far as it can, and stays centred in any size. F11 and Alt+Return switch the full screen.
class Window {
 public:
  static bool HasDisplay();

  // Throws std::runtime_error when there is no display. A display that goes away later ends the process at once;
  // `whenLost` runs before.
  Window(const std::string& title, std::function<void()> whenLost);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  void SetIcon(std::string_view picture);  // for the list of windows

  std::vector<WindowEvent> TakeEvents();
  // Input methods only get the keys while somebody writes. What they offer stands beside the field, given in canvas pixels.
  void SetTyping(const std::optional<Rect>& field);
  void ToggleFullScreen();
  void CallPlayer(const std::string& why);  // in the list of windows, until somebody comes; an empty text ends it
  bool IsCovered() const;  // others lie over all of it: what is drawn now is never seen

  // Draw a frame with it, then show it.
  SdlPainter& Painter() { return *painter; }
  void Show();

  // What was drawn last, as a picture file.
  bool SavePng(const std::string& path);

 private:
  void FitSize();
  void TellField(const Rect& field);
  void ShowPixels();
  void HandleWindowEvent(uint8_t what, std::vector<WindowEvent>& events);
  Vec2 PixelsPerUnit() const;
  Vec2 ToCanvas(float x, float y) const;
  int FingerOf(int64_t id, bool isNew);

  const std::string title;
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;  // none without a graphics card
  std::unique_ptr<SdlPainter> painter;
  std::unique_ptr<XDisplay> display;
  std::vector<std::optional<int64_t>> fingers;  // the system's own numbers of those that are down
  bool isHidden = false;
  bool wasMaximized = false;  // before it filled the screen
  bool isDamaged = true;  // the system lost what was shown
  std::string draft;  // what an input method puts together
  Rect typedAt;  // the field of which they know, in the window's units
};

}  // namespace Tovalen
