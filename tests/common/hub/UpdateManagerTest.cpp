#include "common/GetDataRealTime.h"
#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Scroll.h"

namespace Tovalen {
namespace {

class UpdateManagerTest : public ScreenFixture {
 protected:
  ~UpdateManagerTest() override { FrameLoop::Get().Clear(); }

  Action Note(const char* name) {
    return Action::Free([this, name] { heard += name; });
  }

  LogCapture log;
  UpdateManager& update = UpdateManager::GetInstance();
  std::string heard;
};

TEST_F(UpdateManagerTest, ListenersGoWithAMomentThatHappensOnce) {
  Event& stop = update.StageStopAndClearEvent;
  const Action a = Note("A");
  stop.Add(a);
  stop.Add(Note("B"));
  stop.Add(a);
  stop.Remove(a);
  stop.Add(Action::Free([&] { stop.Add(Note("C")); }));
  stop.RunThenClear();
  stop.RunThenClear();
  EXPECT_EQ(heard, "AB");

  update.MonsterDieEvent.Add(a);
  for (int i = 0; i < 2; ++i) update.MonsterDieEvent.Run();
  EXPECT_EQ(heard, "ABAA");
}

TEST_F(UpdateManagerTest, PressesAHeldButtonUntilItCannotBePressed) {
  Object& screen =
      Load(R"(<scroll name="View" height="400"><column><button name="Up" height="900"/></column></scroll>)");
  ScrollView& view = *screen.Find("View")->Get<ScrollView>();
  Button& button = *screen.Find("Up")->Get<Button>();
  button.Click.Add(Note("+"));
  const auto run = [](int frames) {
    for (int i = 0; i < frames; ++i) FrameLoop::Get().RunFrame(0.03);
  };
  UpdateButtonRepeatSystem& repeat = *update.ButtonRepeatSys;
  repeat.OnStartRepeat(button);
  EXPECT_FALSE(view.Enabled);
  run(9);
  EXPECT_EQ(heard, "");
  run(3);
  EXPECT_EQ(heard, "+++");
  button.Interactable = false;  // say, the gold is spent
  run(1);
  EXPECT_TRUE(view.Enabled);
  button.Interactable = true;
  run(20);
  EXPECT_EQ(heard, "+++");

  repeat.OnStartRepeat(button);
  repeat.OnStopRepeat(*Load(R"(<button name="Other"/>)").Find("Other")->Get<Button>());
  run(10);
  repeat.OnStopRepeat(button);
  run(5);
  EXPECT_EQ(heard, "++++");
}

}  // namespace
}  // namespace Tovalen
