#include "engine/draw/SdlPainter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Scroll.h"

namespace Tovalen {
namespace {

// Writes down texts and the height at which each box lies.
struct Notes : Painter {
  std::string Drawn;
  int Depth = 0;
  void Clear(Color) override {}
  void Fill(const Rect&, Color) override { Drawn += "fill "; }
  void Gradient(const Rect&, Color, Color) override {}
  void Ellipse(const Rect&, Color) override {}
  void Box(const Rect& rect, const BoxStyle&, float) override {
    Drawn += "box" + std::to_string(static_cast<int>(rect.Y)) + ' ';
  }
  void Picture(std::string_view name, const Rect&, const PictureLook&) override { Drawn += std::string(name) + ' '; }
  void Text(std::string_view text, const Rect&, const TextStyle&, int) override { Drawn += std::string(text) + ' '; }
  void PushClip(const Rect&) override { ++Depth; }
  void PushAlpha(float) override { ++Depth; }
  void PushTransform(Vec2, Vec2, float, Vec2) override { ++Depth; }
  void Pop() override { --Depth; }
};

class DrawScreensTest : public ScreenFixture {
 protected:
  std::string Draw() {
    Notes notes;
    DrawScreens(notes);
    EXPECT_EQ(notes.Depth, 0);
    return notes.Drawn;
  }
};

TEST_F(DrawScreensTest, DrawsByOrderAndOnlyWhatIsSeen) {
  Load(R"(<text text="popup"/>)", "order=\"2\" dim=\"true\"");
  Object& low = Load(R"(<scroll name="View" height="100" align="top"><text text="first" height="90"/>
                          <stack height="3000"/><text text="last"/></scroll>
                        <text text="off" hidden="true"/><text text="clear" alpha="0"/>)");
  EXPECT_EQ(Draw().substr(0, 6), "first ");
  EXPECT_NE(Draw().find("fill popup"), std::string::npos);
  low.Find("View")->Get<ScrollView>()->SetVerticalPosition(0);
  EXPECT_EQ(Draw().substr(0, 5), "last ");
  low.SetActive(false);
  EXPECT_EQ(Draw(), "fill popup ");
}

TEST_F(DrawScreensTest, NothingPeepsOutBesideAWindow) {
  Load(R"(<text text="side"/>)", "yields=\"true\"");
  Object& window = Load(R"(<panel name="Window_Main" window="true" size="100"/>)", "order=\"2\"");
  EXPECT_EQ(Draw().find("side"), std::string::npos);
  window.SetActive(false);
  EXPECT_NE(Draw().find("side"), std::string::npos);
}

// Their pictures are made aside, which takes some frames.
TEST_F(DrawScreensTest, ACurtainFallsBeforeThoseBelowAreDrawn) {
  std::string pictures;
  for (int i = 0; i < 40; ++i) pictures += "<image picture=\"🗡️\" size=\"" + std::to_string(600 + 10 * i) + "\"/>";
  Load(pictures);
  Object& curtain = Load(R"(<stack box="black" size="100%"/>)", "order=\"2\"");
  curtain.Get<Canvas>()->IsCurtain = true;
  SdlPainter painter(540, 960);
  painter.UseWorkshop();
  painter.Clear({255, 0, 0});
  DrawScreens(painter);
  painter.Finish();
  EXPECT_EQ(painter.Pixels().Row(480)[270] & 0xff0000, 0x070000u);
}

TEST_F(DrawScreensTest, APressedButtonSinksWithItsLabel) {
  Object& screen = Load(R"(<button name="A" align="top" height="100" text="Go"/>)");
  screen.Find("A")->Get<Button>()->Click.Add([] {});  // one that does nothing keeps still
  Time.Advance(1);
  EXPECT_EQ(Draw(), "box0 Go ");
  UIRect& label = RectOf(screen, "Label");
  const float before = label.ScreenRect().Y;
  ScreenInput::Get().PointerDown({540, 50});
  EXPECT_EQ(Draw(), "box11 Go ");
  EXPECT_EQ(label.ScreenRect().Y, before + 11);
  ScreenInput::Get().PointerUp({540, 50});
  EXPECT_EQ(Draw(), "box0 Go ");
}

TEST_F(DrawScreensTest, ALongTextStaysInItsFieldAndShowsItsEnd) {
  struct Lines : Notes {
    Rect Seen;
    AlignY Kept = AlignY::Top;
    void PushClip(const Rect& rect) override { Notes::PushClip(Seen = rect); }
    void Text(std::string_view, const Rect&, const TextStyle& style, int) override { Kept = style.Vertical; }
  } notes;
  Object& screen = Load(R"(<input name="Get_Message" width="400" height="100"/>)");
  screen.Find("Get_Message")->Get<InputField>()->SetText(std::string(120, 'W'));
  DrawScreens(notes);
  const Rect field = RectOf(screen, "Get_Message").ScreenRect();
  EXPECT_GT(notes.Seen.Y, field.Y);
  EXPECT_LT(notes.Seen.Y + notes.Seen.H, field.Y + field.H);
  EXPECT_EQ(notes.Kept, AlignY::Bottom);
}

}  // namespace
}  // namespace Tovalen
