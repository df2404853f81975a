#include "engine/draw/Window.h"

#include <SDL.h>

#include <filesystem>

#include "engine/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/PixelScreen.h"
#include "engine/draw/SdlPainter.h"
#include "engine/draw/XDisplay.h"

namespace Tovalen {
namespace {

constexpr float firstHeight = 960;  // of a new window, where the screen has the room
constexpr float firstShare = 2 / 3.f;  // of the screen's height at least: fine screens have small pixels
constexpr int smallestHeight = 320;

using Kind = WindowEvent::Kind;

// Without a graphics card the system offers one that the processor plays: slower than drawing plainly.
bool IsPlayedByProcessor() {
  using GetString = const char* (*)(unsigned);
  const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
  const char* name = getString && SDL_GL_GetCurrentContext() ? getString(0x1F01) : nullptr;
  return name && (std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe"));
}

// To ask the system for a card takes 40 MB alone: it isn't even tried where there can be none.
bool HasCard() {
  std::error_code error;
  return std::ranges::any_of(std::array{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"},
                             [&](const char* device) { return std::filesystem::exists(device, error); });
}

SDL_Renderer* MakeRenderer(SDL_Window* window) {
  // What is drawn plainly must not go through such a card either, but there is no other way to a Wayland window.
  const bool isWayland = SDL_GetCurrentVideoDriver() == std::string_view("wayland");
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, isWayland ? "1" : "0");
  // Who names a driver gets it, also one that the processor plays.
  const bool isNamed = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
  if (!isNamed && !HasCard()) return nullptr;
  XDisplay::ForgiveErrors();  // of a card whose driver is broken
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
  if (renderer && (isNamed || !IsPlayedByProcessor())) return renderer;
  if (renderer) SDL_DestroyRenderer(renderer);
  return nullptr;
}

// Where the screen's pixels are made otherwise than those that are drawn.
void CopyPixels(const Bitmap& pixels, const std::vector<SDL_Rect>& changes, SDL_Surface& screen) {
  SDL_Surface* drawn = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.Pixels.data()), pixels.Width,
                                                          pixels.Height, 32, pixels.Width * 4, SDL_PIXELFORMAT_RGB888);
  for (SDL_Rect change : changes) {
    SDL_Rect place = change;
    SDL_BlitSurface(drawn, &change, &screen, &place);
  }
  SDL_FreeSurface(drawn);
}

// The first line of what was copied anywhere: no field has more.
std::string Pasted() {
  char* copied = SDL_GetClipboardText();
  const std::string text = copied ? copied : "";
  SDL_free(copied);
  return text.substr(0, text.find_first_of("\r\n"));
}

}  // namespace

bool Window::HasDisplay() {
  const auto isSet = [](const char* name) { return std::getenv(name) != nullptr; };
  if (!isSet("DISPLAY") && !isSet("WAYLAND_DISPLAY") && !isSet("SDL_VIDEODRIVER")) return false;
  // Stays connected: a display server may start anew when its last client leaves.
  static const bool isConnected = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
  if (!isConnected) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "dummy" && driver != "offscreen";
}

Window::Window(const std::string& title, std::function<void()> whenLost) : title(title) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("No display: ") + SDL_GetError());

  SDL_Rect room{0, 0, 1080, 1920};
  SDL_GetDisplayUsableBounds(0, &room);
  const int height = static_cast<int>(std::min(std::max(firstHeight, room.h * firstShare), room.h * 0.92f));
  const int width = static_cast<int>(std::lround(height * CanvasWidth / ShortestCanvas));
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (window) renderer = MakeRenderer(window);
  if (!renderer && !(window && SDL_GetWindowSurface(window))) {
    const std::string reason = SDL_GetError();
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("No window: " + reason);
  }
  SDL_SetWindowMinimumSize(window, smallestHeight * 9 / 16, smallestHeight);
  painter = renderer ? std::make_unique<SdlPainter>(renderer) : std::make_unique<SdlPainter>(width, height);
  FitSize();
  painter->UseWorkshop();
  display = std::make_unique<XDisplay>(window, std::move(whenLost));
  SDL_StopTextInput();
}

Window::~Window() {
  painter.reset();
  if (renderer) SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::SetIcon(std::string_view picture) {
  constexpr int size = 128;
  const DrawnPicture drawn = Pictures::Draw(picture, size);
  Bitmap icon(size, size);
  icon.Lay(drawn.Pixels, size / 2 - Rounded(drawn.Center.X), size / 2 - Rounded(drawn.Center.Y));
  std::vector<uint32_t> pixels = icon.Unmultiplied();
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_ARGB8888);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

void Window::CallPlayer(const std::string& why) {
  SDL_SetWindowTitle(window, why.empty() ? title.c_str() : why.c_str());
  SDL_FlashWindow(window, why.empty() ? SDL_FLASH_CANCEL : SDL_FLASH_UNTIL_FOCUSED);
}

void Window::FitSize() {
  int width = 0, height = 0;
  SDL_GetWindowSizeInPixels(window, &width, &height);
  if (const SDL_Surface* screen = renderer ? nullptr : SDL_GetWindowSurface(window)) {
    width = screen->w;  // on Wayland it can have fewer pixels than the window
    height = screen->h;
  }
  FitCanvas(width, height);
  painter->Resize(width, height);
  isDamaged = true;
}

// Only what differs from the frame before goes to the screen. The window may have got another size since it was drawn,
// before the event tells: then the next frame is the first one that fits.
void Window::ShowPixels() {
  SDL_Surface* screen = SDL_GetWindowSurface(window);
  if (!screen) return;
  if (screen->w != painter->Width() || screen->h != painter->Height()) return FitSize();
  const bool isPlain = screen->format->format == SDL_PIXELFORMAT_RGB888;
  if (isPlain) painter->DrawOn({static_cast<uint32_t*>(screen->pixels), screen->pitch / 4});
  std::vector<SDL_Rect> changes;
  for (const Area& area : painter->Finish()) {
    changes.push_back({area.Left, area.Top, area.Right - area.Left, area.Bottom - area.Top});
  }
  if (std::exchange(isDamaged, false)) changes = {{0, 0, screen->w, screen->h}};
  if (changes.empty()) return;
  if (!isPlain) CopyPixels(painter->Pixels(), changes, *screen);
  SDL_UpdateWindowSurfaceRects(window, changes.data(), static_cast<int>(changes.size()));
}

bool Window::IsCovered() const {
  return display->IsCovered();
}

// A texture to draw on first would be kept by SDL for each size that the window ever had.
void Window::Show() {
  if (!renderer) return ShowPixels();
  painter->Finish();
  SDL_RenderPresent(renderer);
}

bool Window::SavePng(const std::string& path) {
  return painter->SavePng(path);
}

void Window::SetTyping(const std::optional<Rect>& field) {
  if (field) TellField(*field);
  if (field.has_value() == bool(SDL_IsTextInputActive())) return;
  if (!field) return SDL_StopTextInput();
  SDL_StartTextInput();
  SDL_PumpEvents();
  SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);  // the end of what was written before
}

void Window::TellField(const Rect& field) {
  const Rect pixels = painter->ToPixels(field);
  const Vec2 unit = PixelsPerUnit();
  const Rect place{pixels.X / unit.X, pixels.Y / unit.Y, pixels.W / unit.X, pixels.H / unit.Y};
  if (std::exchange(typedAt, place) == place) return;
  const SDL_Rect area{Rounded(place.X), Rounded(place.Y), Rounded(place.W), Rounded(place.H)};
  SDL_SetTextInputRect(&area);
}

void Window::ToggleFullScreen() {
  const uint32_t flags = SDL_GetWindowFlags(window);
  const bool isFull = flags & SDL_WINDOW_FULLSCREEN_DESKTOP;
  SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
  if (!isFull) wasMaximized = flags & SDL_WINDOW_MAXIMIZED;
  if (isFull && wasMaximized) SDL_MaximizeWindow(window);
}

std::vector<WindowEvent> Window::TakeEvents() {
  std::vector<WindowEvent> events;
  const std::string drafted = draft;
  for (SDL_Event event; SDL_PollEvent(&event);) {
    display->Take(event);
    switch (event.type) {
      case SDL_QUIT:
        events.push_back({Kind::Quit});
        break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        events.push_back({event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                          ToCanvas(event.button.x, event.button.y)});
        break;
      case SDL_MOUSEMOTION:
        events.push_back({Kind::PointerMove, ToCanvas(event.motion.x, event.motion.y)});
        break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP: {
        int width = 0, height = 0;
        SDL_GetWindowSize(window, &width, &height);
        const Kind what = event.type == SDL_FINGERDOWN ? Kind::PointerDown
                          : event.type == SDL_FINGERUP ? Kind::PointerUp
                                                       : Kind::PointerMove;
        const int finger = FingerOf(event.tfinger.fingerId, what == Kind::PointerDown);
        if (finger == 0) break;
        events.push_back({what, ToCanvas(event.tfinger.x * width, event.tfinger.y * height), finger});
        if (what == Kind::PointerUp) fingers[finger - 1].reset();
        break;
      }
      case SDL_MOUSEWHEEL: {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        const float lines = event.wheel.preciseY * (event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1);
        events.push_back({.What = Kind::Wheel, .At = ToCanvas(x, y), .Lines = lines});
        break;
      }
      case SDL_KEYDOWN:
      case SDL_KEYUP: {
        const SDL_Keycode pressed = event.key.keysym.sym, key = pressed == SDLK_KP_ENTER ? SDLK_RETURN : pressed;
        const bool isDown = event.type == SDL_KEYDOWN;
        if (key == SDLK_F11 || (key == SDLK_RETURN && event.key.keysym.mod & KMOD_ALT)) {
          if (isDown && !event.key.repeat) ToggleFullScreen();
          break;
        }
        if (isDown && key == SDLK_v && event.key.keysym.mod & KMOD_CTRL) {
          events.push_back({.What = Kind::Text, .Text = Pasted()});
          break;
        }
        events.push_back({.What = isDown ? Kind::KeyDown : Kind::KeyUp, .Text = SDL_GetKeyName(key)});
        break;
      }
      case SDL_TEXTINPUT: {
        // The key that ends a draft, such as the space after a Korean word, is told before what was drafted.
        const bool isLate = !drafted.empty() && drafted == event.text.text;
        const auto place = isLate ? std::ranges::find(events, Kind::KeyDown, &WindowEvent::What) : events.end();
        events.insert(place, {.What = Kind::Text, .Text = event.text.text});
        break;
      }
      case SDL_TEXTEDITING:  // a long one comes in pieces
        draft = (event.edit.start > 0 ? draft : "") + event.edit.text;
        events.push_back({.What = Kind::Draft, .Text = draft});
        break;
      case SDL_WINDOWEVENT:
        HandleWindowEvent(event.window.event, events);
        break;
      case SDL_RENDER_DEVICE_RESET:
        painter->ForgetTextures();
        break;
    }
  }
  return events;
}

void Window::HandleWindowEvent(uint8_t what, std::vector<WindowEvent>& events) {
  const auto hide = [&](bool hidden) {
    if (std::exchange(isHidden, hidden) != hidden) events.push_back({hidden ? Kind::Hidden : Kind::Shown});
  };
  switch (what) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      FitSize();
      break;
    case SDL_WINDOWEVENT_EXPOSED:
      isDamaged = true;
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      events.push_back({Kind::FocusGained});
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      events.push_back({Kind::FocusLost});
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      hide(true);
      break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
      hide(false);
      break;
  }
}

// Mouse and input methods speak in the window's own units, which can be larger than pixels.
Vec2 Window::PixelsPerUnit() const {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return {static_cast<float>(painter->Width()) / std::max(width, 1),
          static_cast<float>(painter->Height()) / std::max(height, 1)};
}

Vec2 Window::ToCanvas(float x, float y) const {
  const Vec2 unit = PixelsPerUnit();
  return painter->ToCanvas({x * unit.X, y * unit.Y});
}

// Small numbers for fingers, from 1; 0 for one that nobody saw come down.
int Window::FingerOf(int64_t id, bool isNew) {
  const auto known = std::find(fingers.begin(), fingers.end(), id);
  if (known != fingers.end()) return static_cast<int>(known - fingers.begin()) + 1;
  if (!isNew) return 0;
  const auto free = std::find(fingers.begin(), fingers.end(), std::nullopt);
  if (free != fingers.end()) {
    *free = id;
    return static_cast<int>(free - fingers.begin()) + 1;
  }
  fingers.emplace_back(id);
  return static_cast<int>(fingers.size());
}

}  // namespace Tovalen
