#include "common/ui/GetScrollRect.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Scroll.h"

namespace Tovalen {
namespace {

using GetScrollRectTest = ScreenFixture;

TEST_F(GetScrollRectTest, BringsARowIntoSight) {
  Object& screen = Load(R"(<scroll name="View" height="400"><column gap="0"><stack height="500"/>
                             <stack name="Row" height="100"/><stack height="400"/></column></scroll>)");
  ScrollView& view = *screen.Find("View")->Get<ScrollView>();
  Object& row = *screen.Find("Row");
  EXPECT_NEAR(GetScrollRect::ScrollToBeTop(view, row), 0.1667f, 1e-4f);
  EXPECT_NEAR(GetScrollRect::ScrollToCentering(view, row), 0.4167f, 1e-4f);
  EXPECT_NEAR(view.VerticalPosition(), 0.4167f, 1e-4f);
}

TEST_F(GetScrollRectTest, LeavesAViewThatShowsAll) {
  Object& screen = Load(R"(<scroll name="View" height="400"><stack name="Row" height="400"/></scroll>)");
  ScrollView& view = *screen.Find("View")->Get<ScrollView>();
  const float before = view.VerticalPosition();
  EXPECT_EQ(GetScrollRect::ScrollToBeTop(view, *screen.Find("Row")), 0);
  EXPECT_EQ(view.VerticalPosition(), before);
}

}  // namespace
}  // namespace Tovalen
