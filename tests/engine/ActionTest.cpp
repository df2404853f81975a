#include "engine/Action.h"

namespace Tovalen {
namespace {

struct Screen {
  void OnOpenUI() { Log += "open "; }
  void OnCloseUI() { Log += "close "; }
  std::string Log;
};

struct Popup : Screen {};

TEST(Action, EqualsWhatRunsTheSameMethodOfTheSameObject) {
  Screen a, b;
  EXPECT_EQ(Action(&a, &Screen::OnCloseUI), Action(&a, &Screen::OnCloseUI));
  EXPECT_FALSE(Action(&a, &Screen::OnCloseUI) == Action(&a, &Screen::OnOpenUI));
  EXPECT_FALSE(Action(&a, &Screen::OnCloseUI) == Action(&b, &Screen::OnCloseUI));

  Popup popup;
  EXPECT_EQ(Action(&popup, &Popup::OnCloseUI), Action(static_cast<Screen*>(&popup), &Screen::OnCloseUI));

  int calls = 0;
  const Action lambda([&] { ++calls; });
  const Action copy = lambda;
  EXPECT_EQ(lambda, copy);
  EXPECT_FALSE(lambda == Action([&] { ++calls; }));
  copy();
  Action()();
  EXPECT_EQ(calls, 1);
}

TEST(Event, RemovesTheLastEqualActionAndRunsWhatWasThereWhenItBegan) {
  Screen screen;
  Event event;
  event.Add({&screen, &Screen::OnOpenUI});
  event.Add({&screen, &Screen::OnCloseUI});
  event.Add({&screen, &Screen::OnOpenUI});
  event.Remove({&screen, &Screen::OnOpenUI});
  event.Run();
  EXPECT_EQ(screen.Log, "open close ");

  screen.Log.clear();
  event.Replace([&] {
    event.Clear();
    event.Add({&screen, &Screen::OnOpenUI});
    screen.Log += "first ";
  });
  event.RunThenClear();
  event.Run();
  EXPECT_EQ(screen.Log, "first ");
}

}  // namespace
}  // namespace Tovalen
