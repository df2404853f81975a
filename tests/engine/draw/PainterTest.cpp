#include <SDL_image.h>

#include <filesystem>

#include "engine/draw/PixelScreen.h"
#include "engine/draw/SdlPainter.h"

namespace Tovalen {
namespace {

constexpr Color ground{20, 30, 40}, red{255, 0, 0}, blue{0, 0, 255};

// A picture file that was just saved, read back by canvas pixel.
class Saved {
 public:
  explicit Saved(SdlPainter& painter) {
    const std::string path = std::filesystem::temp_directory_path() / ("painter-" + std::to_string(getpid()) + ".png");
    EXPECT_TRUE(painter.SavePng(path));
    SDL_Surface* loaded = IMG_Load(path.c_str());
    surface = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(loaded);
    std::filesystem::remove(path);
  }
  ~Saved() { SDL_FreeSurface(surface); }

  Color At(int x, int y) const {
    const char* row = static_cast<const char*>(surface->pixels) + y / 2 * surface->pitch;
    const uint32_t pixel = reinterpret_cast<const uint32_t*>(row)[x / 2];
    return {static_cast<uint8_t>(pixel >> 16), static_cast<uint8_t>(pixel >> 8), static_cast<uint8_t>(pixel)};
  }

  // How many different colours a square shows.
  size_t Colors(int x, int y, int size) const {
    std::set<uint32_t> colors;
    for (int i = 0; i < size * size; ++i) {
      const Color color = At(x + i % size, y + i / size);
      colors.insert(color.R << 16 | color.G << 8 | color.B);
    }
    return colors.size();
  }

 private:
  SDL_Surface* surface = nullptr;
};

TEST(Painter, PutsBoxesWhereTheNestedStatesSay) {
  SdlPainter painter(540, 960);
  painter.Clear(ground);
  painter.Box({100, 100, 200, 200}, {.Top = red, .Bottom = red, .Corner = 40});
  painter.Box({100, 400, 200, 40}, {.Top = red, .Bottom = red}, 0.5f);
  painter.PushClip({400, 100, 100, 200});
  painter.PushAlpha(0.5f);
  painter.Fill({300, 100, 400, 100}, {255, 255, 255});
  painter.Pop();
  painter.PushTransform({400, 200}, {2, 2}, 90, {50, 0});
  painter.Fill({400, 200, 20, 10}, blue);  // turns to lie left of (450, 200) and below it
  painter.Pop();
  painter.Pop();

  const Saved saved(painter);
  EXPECT_EQ(saved.At(102, 102), ground);
  EXPECT_EQ(saved.At(200, 102), red);
  EXPECT_EQ(saved.At(200, 200), red);
  EXPECT_EQ(saved.At(150, 420), red);
  EXPECT_EQ(saved.At(250, 420), ground);
  EXPECT_EQ(saved.At(390, 150), ground);
  EXPECT_NEAR(saved.At(450, 150).R, (20 + 255) / 2, 2);
  EXPECT_EQ(saved.At(510, 150), ground);
  EXPECT_EQ(saved.At(440, 230), blue);
  EXPECT_EQ(saved.At(460, 210), ground);
}

TEST(Painter, SlantsWhatIsTurnedInSomethingFlatWithACardAndWithout) {
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 540, 960, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  for (const bool hasCard : {false, true}) {
    SCOPED_TRACE(hasCard);
    const auto painter = hasCard ? std::make_unique<SdlPainter>(renderer) : std::make_unique<SdlPainter>(540, 960);
    painter->Clear(ground);
    painter->PushTransform({500, 500}, {-1, 0.5f}, 0, {});
    painter->PushTransform({500, 500}, {1, 1}, 45, {});
    painter->Box({400, 400, 200, 200}, {red, red});  // reaches 141 to both sides, and 70 up and down
    painter->Pop();
    painter->Pop();
    const Saved saved(*painter);
    for (const int side : {-1, 1}) {
      EXPECT_EQ(saved.At(500 + side * 126, 500), red);
      EXPECT_EQ(saved.At(500, 500 + side * 60), red);
      EXPECT_EQ(saved.At(500, 500 + side * 80), ground);
      EXPECT_EQ(saved.At(500 + side * 80, 500 + side * 40), ground);
      EXPECT_EQ(saved.At(500 - side * 80, 500 + side * 40), ground);
    }
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(screen);
}

TEST(Painter, DrawsAnewOnlyWhatDiffersFromTheFrameBefore) {
  const auto draw = [](SdlPainter& painter, float step) {
    painter.Clear(ground);
    painter.Gradient({0, 0, 1080, 900}, red, blue);
    painter.PushTransform({300, 300}, {1.1f, 0.9f}, 10 * step, {20 * step, 0});
    painter.Picture("🗡️", {200, 200, 200, 200});
    painter.Pop();
    painter.Ellipse({250, 350, 200, 80}, {0, 0, 0, 90});
    painter.Box({350, 100, 300, 300}, {.Top = blue, .Bottom = red, .Corner = 40});
  };
  SdlPainter kept(540, 960);
  for (const float step : {0.f, 1.f, 2.f, 3.f, 3.f}) {
    SdlPainter whole(540, 960);
    draw(whole, step);
    whole.Finish();
    draw(kept, step);
    int changed = 0;
    for (const Area& area : kept.Finish()) changed += (area.Right - area.Left) * (area.Bottom - area.Top);
    EXPECT_EQ(kept.Pixels().Pixels, whole.Pixels().Pixels) << step;
    EXPECT_LT(changed, step > 0 ? 540 * 960 / 8 : 540 * 960 + 1);
  }
  draw(kept, 3);
  EXPECT_TRUE(kept.Finish().empty());
}

// Columns that are alike are kept once. That must not show, however the picture lies.
TEST(Painter, DrawsWideBoxesAsIfAllTheirColumnsWereKept) {
  constexpr int width = 300, height = 50;
  Bitmap box(width + 2, height + 2);
  box.Lay(DrawBox(width, height,
                  {.Top = red, .Bottom = {0, 0, 255, 120}, .Border = ground, .BorderWidth = 3, .Corner = 20}),
          1, 1);
  const PixelPicture narrow(box);
  PixelPicture whole(box);
  whole.Framed = box;
  whole.Alike = whole.LeftOut = 0;
  EXPECT_LT(narrow.Bytes(), whole.Bytes() / 4);

  struct Case {
    Vec2 Corner, Right, Down;
    Color Tint;
  };
  const Color faint{200, 255, 90, 130};
  for (const auto& [corner, right, down, tint] : std::vector<Case>{{{20, 20}, {1, 0}, {0, 1}, {}},
                                                                   {{-50, 90}, {1, 0}, {0, 1}, faint},
                                                                   {{10, 20}, {1.2f, 0}, {0, 2}, {}},
                                                                   {{380, 20}, {-1, 0}, {0, 1}, faint},
                                                                   {{60, 10}, {0.8f, 0.6f}, {-0.6f, 0.8f}, {}},
                                                                   {{200, 10}, {0, 0.5f}, {-1, 0}, {}}}) {
    const auto draw = [&](const PixelPicture& picture) {
      PixelScreen screen(400, 300);
      screen.Begin();
      screen.Fill({0, 0, 400, 300}, ground, {0, 0, 400, 300});
      screen.Put(picture, corner, right, down, tint, {3, 0, 390, 300});
      screen.Finish();
      return screen.Pixels().Pixels;
    };
    EXPECT_EQ(draw(narrow), draw(whole)) << corner.X;
  }
}

TEST(Painter, GoesOnWithItsFrameOnThePixelsOfAWindow) {
  SdlPainter painter(540, 960);
  const auto draw = [&painter] {
    painter.Clear(ground);
    painter.Box({100, 100, 200, 200}, {.Top = red, .Bottom = red, .Corner = 40});
  };
  draw();
  painter.Finish();
  const Bitmap before = painter.Pixels();
  Bitmap window(600, 960);  // whose rows are longer than what is seen of them
  painter.DrawOn({window.Pixels.data(), window.Width});
  draw();
  painter.Finish();
  for (int y = 0; y < before.Height; ++y) {
    ASSERT_TRUE(std::equal(before.Row(y), before.Row(y) + before.Width, window.Row(y))) << y;
  }
  EXPECT_EQ(Saved(painter).At(200, 102), red);
  draw();
  EXPECT_TRUE(painter.Finish().empty());
}

TEST(Painter, RepeatsAPartOfTheFrameBefore) {
  SdlPainter painter(540, 960);
  const int part = 0;
  painter.Clear(ground);
  EXPECT_FALSE(painter.Repeat(&part));
  painter.Part(&part, [&] { painter.Box({100, 100, 200, 200}, {.Top = red, .Bottom = red}); });
  painter.Box({500, 100, 200, 200}, {.Top = blue, .Bottom = blue});
  painter.Finish();
  painter.Clear(ground);
  ASSERT_TRUE(painter.Repeat(&part));
  painter.Box({500, 600, 200, 200}, {.Top = blue, .Bottom = blue});
  const Saved saved(painter);
  EXPECT_EQ(saved.At(200, 200), red);
  EXPECT_EQ(saved.At(600, 200), ground);
  EXPECT_EQ(saved.At(600, 700), blue);
}

TEST(Painter, RepeatsAPartInTheNewSizeOfAWindow) {
  SdlPainter painter(1080, 2000);
  const int part = 0;
  painter.Clear(ground);
  painter.Part(&part, [&] {
    painter.Box({100, 100, 200, 200}, {.Top = red, .Bottom = red});
    painter.PushClip({400, 100, 100, 200});
    painter.Fill({400, 100, 200, 200}, blue);
    painter.Pop();
  });
  painter.Finish();
  painter.Resize(540, 960);
  painter.Clear(ground);
  ASSERT_TRUE(painter.Repeat(&part));
  const Saved saved(painter);
  EXPECT_EQ(saved.At(90, 90), ground);
  EXPECT_EQ(saved.At(110, 110), red);
  EXPECT_EQ(saved.At(290, 290), red);
  EXPECT_EQ(saved.At(310, 310), ground);
  EXPECT_EQ(saved.At(490, 290), blue);
  EXPECT_EQ(saved.At(510, 290), ground);
}

// Parts that show nothing begin and end where the next one begins. Copied along with it they would double in each frame.
TEST(Painter, RepeatsAPartWithThoseInItAndNoOthers) {
  SdlPainter painter(540, 960);
  const std::array<int, 4> parts{};
  painter.Clear(ground);
  painter.Part(&parts[0], [] {});
  painter.Part(&parts[1], [] {});
  painter.Part(&parts[2], [&] { painter.Part(&parts[3], [&] { painter.Fill({100, 100, 200, 200}, red); }); });
  for (int frame = 0; frame < 60; ++frame) {
    painter.Clear(ground);
    for (const int& part : std::span(parts).first(3)) ASSERT_TRUE(painter.Repeat(&part));
  }
  painter.Clear(ground);
  EXPECT_TRUE(painter.Repeat(&parts[3]));
  EXPECT_EQ(Saved(painter).At(200, 200), red);
}

// Pictures are made on other threads, each in its own time.
TEST(Painter, ShowsNewThingsOfAPartTogether) {
  SdlPainter painter(540, 960);
  painter.UseWorkshop();
  const int window = 0;
  const auto draw = [&](Color color, int pictures) {
    painter.Clear(ground);
    painter.Part(&window, [&] {
      painter.Fill({0, 0, 100, 100}, color);
      for (int i = 0; i < pictures; ++i) {
        const Rect place{100 + 200.f * (i % 4), 200 + 200.f * (i / 4), 190, 190};  // NOLINT(bugprone-integer-division)
        painter.Picture("🗡️", place, {.Hue = 10.f * i});
      }
    });
    painter.Finish();
  };
  draw(red, 0);
  const Bitmap before = painter.Pixels();
  int frames = 0;
  do {
    draw(blue, 16);
    ASSERT_LT(++frames, 1000);
  } while (painter.Pixels().Pixels == before.Pixels);
  const Bitmap first = painter.Pixels();
  painter.WaitForPictures();
  draw(blue, 16);
  EXPECT_EQ(painter.Pixels().Pixels, first.Pixels);
}

// To send many pixels at once holds up what a weak card draws.
TEST(Painter, SendsLargePicturesToACardOverSeveralFrames) {
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 1080, 1920, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  {
    SdlPainter painter(renderer);
    painter.UseWorkshop();
    const int window = 0;
    const auto pixelAfterDrawing = [&](std::optional<Color> color) {
      painter.Clear(ground);
      painter.Part(&window, [&] {
        for (int i = 0; color && i < 4; ++i) painter.Box({0, 0, 1000 + 10.f * i, 1800}, {*color, ground});
      });
      painter.Finish();
      SDL_RenderFlush(renderer);
      return *static_cast<const uint32_t*>(screen->pixels);
    };
    const uint32_t nothing = pixelAfterDrawing({});
    painter.WaitForPictures();
    const uint32_t first = pixelAfterDrawing(red);
    EXPECT_NE(first, nothing) << "who waits for all pictures gets them at once";
    pixelAfterDrawing(blue);
    std::this_thread::sleep_for(std::chrono::milliseconds(300));  // all of them are made
    int frames = 1;
    while (pixelAfterDrawing(blue) == first) ASSERT_LT(++frames, 1000);
    EXPECT_GE(frames, 2);
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(screen);
}

TEST(Painter, ShowsSomethingForEveryPicture) {
  SdlPainter painter(540, 960);
  painter.Clear(ground);
  painter.Picture("🗡️", {100, 100, 100, 100});
  painter.Picture("No_Such_Thing", {300, 100, 100, 100});
  const Saved saved(painter);
  EXPECT_GT(saved.Colors(100, 100, 100), 20u);
  EXPECT_GT(saved.Colors(300, 100, 100), 20u);
}

}  // namespace
}  // namespace Tovalen
