#include <cstdlib>

#include "engine/draw/Bitmap.h"
#include "engine/draw/SdlPainter.h"
#include "engine/draw/Window.h"

namespace Tovalen {
namespace {

// The screen may have another size before the window hears of it: what was drawn for the old one must not reach it.
TEST(WindowTest, ChangesItsSizeBetweenDrawingAndShowing) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  {
    Window window("Test", [] {});
    const int before = window.Painter().Width();
    window.Painter().Clear({});
    window.ToggleFullScreen();
    window.Show();
    EXPECT_GT(window.Painter().Width(), before);
  }
  unsetenv("SDL_VIDEODRIVER");
  FitCanvas(1080, 1920);
}

}  // namespace
}  // namespace Tovalen
