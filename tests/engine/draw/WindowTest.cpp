#include <SDL.h>

#include <cstdlib>

#include "engine/draw/Bitmap.h"
#include "engine/draw/SdlPainter.h"
#include "engine/draw/Window.h"

namespace Tovalen {
namespace {

class WindowTest : public testing::Test {
 protected:
  void SetUp() override { setenv("SDL_VIDEODRIVER", "dummy", 1); }
  void TearDown() override {
    unsetenv("SDL_VIDEODRIVER");
    FitCanvas(1080, 1920);
  }
};

// The screen may have another size before the window hears of it: what was drawn for the old one must not reach it.
TEST_F(WindowTest, ChangesItsSizeBetweenDrawingAndShowing) {
  Window window("Test", [] {});
  const int before = window.Painter().Width();
  window.Painter().Clear({});
  window.ToggleFullScreen();
  window.Show();
  EXPECT_GT(window.Painter().Width(), before);
}

TEST_F(WindowTest, WritesWhatWasCopiedElsewhere) {
  Window window("Test", [] {});
  SDL_SetClipboardText("Moon Bell\nof the village");
  SDL_Event press{.type = SDL_KEYDOWN};
  press.key.keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL};
  SDL_PushEvent(&press);
  std::string written;
  for (const WindowEvent& event : window.TakeEvents()) written += event.Text;
  EXPECT_EQ(written, "Moon Bell");
}

TEST_F(WindowTest, AWordIsWrittenBeforeTheKeyThatEndsIt) {
  Window window("Test", [] {});
  const auto push = [](uint32_t type, std::string_view text) {
    SDL_Event event{.type = type};
    if (type == SDL_KEYDOWN) event.key.keysym.sym = SDLK_SPACE;
    if (type == SDL_TEXTEDITING) text.copy(event.edit.text, text.size());
    if (type == SDL_TEXTINPUT) text.copy(event.text.text, text.size());
    SDL_PushEvent(&event);
  };
  for (const bool isDraftGoneFirst : {false, true}) {
    push(SDL_TEXTEDITING, "글");
    window.TakeEvents();
    push(SDL_KEYDOWN, "");
    push(SDL_TEXTINPUT, " ");
    if (isDraftGoneFirst) push(SDL_TEXTEDITING, "");
    push(SDL_TEXTINPUT, "글");
    if (!isDraftGoneFirst) push(SDL_TEXTEDITING, "");
    std::string told;
    for (const WindowEvent& event : window.TakeEvents()) told += event.Text + "|";
    EXPECT_EQ(told, "글|Space| ||");
  }
}

}  // namespace
}  // namespace Tovalen
