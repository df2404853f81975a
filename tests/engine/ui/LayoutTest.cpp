#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Scroll.h"

namespace Tovalen {
namespace {

class LayoutTest : public ScreenFixture {};

struct Case {
  const char* Contents;
  Rect Expected;  // of the object named X, in its parent
};

void PrintTo(const Case& example, std::ostream* out) {
  *out << example.Contents;
}

class PlaceTest : public LayoutTest, public testing::WithParamInterface<Case> {};

TEST_P(PlaceTest, StandsWhereTheFileSays) {
  Object& screen = Load(GetParam().Contents);
  const Rect found = RectOf(screen, "X").Frame();
  const Rect& expected = GetParam().Expected;
  EXPECT_NEAR(found.X, expected.X, 0.01);
  EXPECT_NEAR(found.Y, expected.Y, 0.01);
  EXPECT_NEAR(found.W, expected.W, 0.01);
  EXPECT_NEAR(found.H, expected.H, 0.01);
}

INSTANTIATE_TEST_SUITE_P(
    Rules, PlaceTest,
    testing::Values(
        Case{R"(<stack name="X"/>)", {0, 0, 1080, 1920}}, Case{R"(<stack name="X" size="100"/>)", {490, 910, 100, 100}},
        Case{R"(<stack name="X" size="100 50" align="bottom right"/>)", {980, 1870, 100, 50}},
        Case{R"(<stack name="X" size="50% 25%" align="top"/>)", {270, 0, 540, 480}},
        Case{R"(<row gap="20"><stack size="100"/><stack name="X" grow="1" height="90"/><stack size="60"/></row>)",
             {120, 915, 880, 90}},
        Case{R"(<row gap="10" pack="center"><stack size="100"/><stack name="X" size="100"/></row>)",
             {545, 910, 100, 100}},
        Case{R"(<row gap="10" pack="between"><stack size="100"/><stack name="X" size="100"/></row>)",
             {980, 910, 100, 100}},
        // Too much for the row: what has no size of its own yields.
        Case{R"(<row gap="0"><stack width="880" height="9"/><stack name="X"><stack size="400 9"/></stack></row>)",
             {880, 955.5, 200, 9}},
        Case{R"(<column gap="10" padding="30 40"><stack height="100"/><stack name="X" height="50"/></column>)",
             {30, 150, 1020, 50}},
        Case{R"(<column gap="0"><stack height="100"/><stack name="X" grow="1"/><stack height="100"/></column>)",
             {0, 100, 1080, 1720}},
        Case{
            R"(<column gap="0"><stack height="1700"/><stack name="X" grow="1" least="240"/><stack height="100"/></column>)",
            {0, 1700, 1080, 0}},
        Case{R"(<column name="X" align="center" width="300" gap="10" padding="5">
                  <stack height="100"/><stack size="40"/><stack height="9" hidden="true"/></column>)",
             {390, 880, 300, 160}},
        Case{
            R"(<grid columns="4" gap="20"><stack height="60"/><stack/><stack/><stack/><stack/><stack name="X"/></grid>)",
            {275, 80, 255, 60}},
        Case{R"(<grid cell="220 100" gap="20"><stack/><stack/><stack/><stack/><stack name="X"/></grid>)",
             {0, 120, 220, 100}},
        // Where there is room its lines are higher, and the last one takes what is left of its own.
        Case{
            R"(<grid columns="4" cell="0 60" gap="20" spare="50" flush="true"><stack/><stack/><stack/><stack/><stack/><stack name="X"/></grid>)",
            {275, 130, 805, 110}},
        Case{
            R"(<column align="top" width="500"><column name="X" width="fit" padding="10"><stack size="80 20"/></column></column>)",
            {200, 0, 100, 40}},
        // At its greatest height, what scrolls yields to the rest.
        Case{
            R"(<column align="top" most="600" gap="0"><scroll name="X"><stack height="900"/></scroll><stack height="100"/></column>)",
            {0, 0, 1080, 500}},
        // An anchored object stands apart from the rest and ignores the padding.
        Case{R"(<column padding="50"><stack name="X" size="30" anchor="top right"/><stack height="100"/></column>)",
             {1050, 0, 30, 30}}));

TEST_F(LayoutTest, FollowsChangesAlsoOfHiddenScreens) {
  Object& screen = Load(R"(<column gap="0"><stack name="A" height="100"/><stack name="B" height="50"/>
                             <row name="Row"><text name="Set_X" size="40"/></row></column>)");
  UIRect& row = RectOf(screen, "Row");
  EXPECT_EQ(row.Frame().Y, 150);
  screen.SetActive(false);
  screen.Find("A")->SetActive(false);
  EXPECT_EQ(row.Frame().Y, 50);
  screen.Find("B")->SetSiblingIndex(2);
  EXPECT_EQ(row.Frame().Y, 0);
  RectOf(screen, "B").SetSize({10, 70});
  EXPECT_EQ(RectOf(screen, "B").Frame().H, 70);
  const float before = row.Size().Y;
  screen.Find("Set_X")->Get<Text>()->SetText("one\ntwo");
  EXPECT_GT(row.Size().Y, before * 1.5f);
  screen.Find("B")->Destroy();
  Scenes::Get().EndFrame();
  EXPECT_EQ(screen.Find("B"), nullptr);
  UIRect::AddChild(*screen.Find("Row"), "New").SetSize({5, 500});
  EXPECT_EQ(row.Size().Y, 500);
}

// On a long phone what stands at the foot goes down with it, windows and lists take the room, and popups stay in the middle.
TEST_F(LayoutTest, FollowsTheCanvas) {
  Object& screen = Load(R"(<stack name="Window" width="900" height="-500" anchor="top" offset="0 100"/>
    <column name="Popup" align="center" width="800" most="-300" gap="0">
      <scroll name="List"><stack height="9000"/></scroll><stack height="100"/></column>
    <stack name="Menu" size="300" anchor="bottom"/>)");
  struct Shape {
    int Width, Height;  // of what shows the canvas
    float Canvas;
  };
  for (const Shape& shape :
       {Shape{1080, 2400, 2400}, {540, 960, 1920}, {1000, 2000, 2160}, {300, 900, 2400}, {900, 300, 1920}}) {
    FitCanvas(shape.Width, shape.Height);
    EXPECT_EQ(CanvasHeight(), shape.Canvas);
    EXPECT_EQ(RectOf(screen, "Window").ScreenRect(), (Rect{90, 100, 900, shape.Canvas - 500}));
    EXPECT_EQ(RectOf(screen, "Popup").ScreenRect(), (Rect{140, 150, 800, shape.Canvas - 300}));
    EXPECT_EQ(RectOf(screen, "List").Size().Y, shape.Canvas - 400);
    EXPECT_EQ(RectOf(screen, "Menu").ScreenRect().Y, shape.Canvas - 300);
  }
}

TEST_F(LayoutTest, KnowsWhereAnObjectIsSeen) {
  Object& screen = Load(R"(<stack name="Window" size="400" align="top left" offset="100 200">
                             <stack name="X" size="100" align="top left"/></stack>)");
  UIRect& rect = RectOf(screen, "X");
  EXPECT_EQ(rect.ScreenRect(), (Rect{100, 200, 100, 100}));
  screen.Find("Window")->LocalScale = {0.5f, 0.5f, 1};  // about its middle
  EXPECT_EQ(rect.ScreenRect(), (Rect{200, 300, 50, 50}));
  screen.Find("Window")->LocalScale = {1, 1, 1};
  screen.Find("Window")->LocalTurn = 90;  // the upper left corner goes to the lower left
  const Rect turned = rect.ScreenRect();
  EXPECT_NEAR(turned.X, 100, 0.01);
  EXPECT_NEAR(turned.Y, 500, 0.01);
}

TEST_F(LayoutTest, ScrollsByNormalisedPositions) {
  Object& screen = Load(R"(<scroll name="View" size="300 400" align="top left">
    <column name="Rows" gap="0"><stack height="500"/><stack name="X" height="100"/><stack height="400"/></column></scroll>)");
  ScrollView& view = *screen.Find("View")->Get<ScrollView>();
  EXPECT_EQ(view.VerticalPosition(), 1);
  EXPECT_EQ(view.ContentSize().Y, 1000);
  EXPECT_EQ(view.ViewportSize().Y, 400);
  view.SetVerticalPosition(0);
  EXPECT_EQ(RectOf(screen, "X").ScreenRect().Y, -100);
  EXPECT_EQ(RectOf(screen, "X").RectIn(view.GetObject()).Y, 500);
  view.Show(*screen.Find("X"));
  EXPECT_EQ(RectOf(screen, "X").ScreenRect().Y, 0);
  EXPECT_NEAR(view.VerticalPosition(), 1 - 500.0 / 600, 1e-5);
  screen.Find("Rows")->DestroyChildren();
  Scenes::Get().EndFrame();
  EXPECT_EQ(view.VerticalPosition(), 1);
}

TEST_F(LayoutTest, LongListsReuseTheirCells) {
  Object& screen = Load(R"(<template name="Cell"><text name="Set_Row"/></template>
                           <list name="List" template="Cell" cell="100" size="300 400" align="top left"/>)");
  ScrollList& list = *screen.Find("List")->Get<ScrollList>();
  int filled = 0;
  list.Fill = [&](Object& cell, int index) {
    cell.Find("Set_Row")->Get<Text>()->SetText(std::to_string(index));
    ++filled;
  };
  list.Reload(1000);
  EXPECT_EQ(filled, 5);
  EXPECT_EQ(list.GetObject().ChildCount(), 5u);
  list.ScrollToRow(500);
  EXPECT_EQ(filled, 10);
  list.DragBy({0, -100});  // one row further: one cell changes
  EXPECT_EQ(filled, 11);
  EXPECT_EQ(list.GetObject().ChildCount(), 5u);
  ASSERT_NE(list.CellOf(502), nullptr);
  EXPECT_EQ(list.CellOf(502)->Find("Set_Row")->Get<Text>()->GetText(), "502");
  EXPECT_EQ(UIRect::Of(*list.CellOf(502))->ScreenRect(), (Rect{0, 100, 300, 100}));
  list.Reload(2);
  EXPECT_EQ(list.VerticalPosition(), 1);
  EXPECT_EQ(list.CellOf(2), nullptr);
  EXPECT_TRUE(list.CellOf(1)->IsActive());
}

}  // namespace
}  // namespace Tovalen
