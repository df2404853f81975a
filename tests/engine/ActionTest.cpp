#include "engine/Action.h"
#include "engine/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

namespace Tovalen {
namespace {

struct Screen : Component {
  void OnOpenUI() { Log += "open "; }
  void OnCloseUI() { Log += "close "; }
  void OnBreak() { throw std::out_of_range("no such button"); }
  std::string Log;
};

struct Popup : Screen {};

class ActionTest : public testing::Test {
 protected:
  ~ActionTest() override { Scenes::Get().Clear(); }

  Object& object = Scenes::Get().Current().AddChild("Screen");
  Screen& screen = object.Add<Screen>();
  Event event;
};

TEST_F(ActionTest, EqualsWhatRunsTheSameMethodOfTheSameObject) {
  Screen& other = object.Add<Screen>();
  EXPECT_EQ(Action(&screen, &Screen::OnCloseUI), Action(&screen, &Screen::OnCloseUI));
  EXPECT_FALSE(Action(&screen, &Screen::OnCloseUI) == Action(&screen, &Screen::OnOpenUI));
  EXPECT_FALSE(Action(&screen, &Screen::OnCloseUI) == Action(&other, &Screen::OnCloseUI));

  Popup& popup = object.Add<Popup>();
  EXPECT_EQ(Action(&popup, &Popup::OnCloseUI), Action(static_cast<Screen*>(&popup), &Screen::OnCloseUI));

  int calls = 0;
  const Action lambda(&screen, [&] { ++calls; });
  const Action copy = lambda;
  EXPECT_EQ(lambda, copy);
  EXPECT_FALSE(lambda == Action(&screen, [&] { ++calls; }));
  copy();
  Action()();
  EXPECT_EQ(calls, 1);
}

TEST_F(ActionTest, AnEventRemovesTheLastEqualActionAndRunsWhatWasThereWhenItBegan) {
  event.Add({&screen, &Screen::OnOpenUI});
  event.Add({&screen, &Screen::OnCloseUI});
  event.Add({&screen, &Screen::OnOpenUI});
  event.Remove({&screen, &Screen::OnOpenUI});
  event.Run();
  EXPECT_EQ(screen.Log, "open close ");

  screen.Log.clear();
  event.Replace(&screen, [&] {
    event.Clear();
    event.Add({&screen, &Screen::OnOpenUI});
    screen.Log += "first ";
  });
  event.RunThenClear();
  event.Run();
  EXPECT_EQ(screen.Log, "first ");
}

TEST_F(ActionTest, DoesNothingOnceItsObjectIsGone) {
  std::string log;
  event.Add({&screen, &Screen::OnOpenUI});
  event.Add(&screen, [&] { log += "destroyed "; });
  event.Add(Action::Free([&] { log += "nobody's "; }));
  object.Destroy();
  Scenes::Get().EndFrame();
  event.Run();
  EXPECT_EQ(log, "nobody's ");
}

// What a copy from a pool is wired with holds on; what it added while it was out ends when it is given back.
TEST_F(ActionTest, EndsWithTheLifeOfALentObjectButNotWhatItWasMadeWith) {
  std::string log;
  Template slot{"Slot", [&](Object& copy) { event.Add(&copy, [&] { log += "made "; }); }};
  Object& copy = slot.MakeCopy(object);
  event.Add(&copy, [&] { log += "lent "; });
  event.Run();
  copy.BeginNewLife();
  event.Run();
  EXPECT_EQ(log, "made lent made ");
  copy.Destroy();
  Scenes::Get().EndFrame();
  event.Run();
  EXPECT_EQ(log, "made lent made ");
}

TEST_F(ActionTest, AFailingListenerIsToldNowAndThenAndSkipped) {
  LogCapture log;
  event.Add({&screen, &Screen::OnBreak});
  event.Add({&screen, &Screen::OnOpenUI});
  for (int i = 0; i < 50; ++i) event.Run();
  event.RunThenClear();
  EXPECT_TRUE(event.IsEmpty());
  EXPECT_EQ(screen.Log.size(), 51 * std::string("open ").size());
  ASSERT_EQ(log.Lines.size(), 2u);
  EXPECT_NE(log.Lines[0].find("Screen failed: no such button"), std::string::npos) << log.Lines[0];
  EXPECT_NE(log.Lines[1].find("(10 times)"), std::string::npos) << log.Lines[1];
}

}  // namespace
}  // namespace Tovalen
