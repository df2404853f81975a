#include "core/GetDataRealTime.h"
#include "core/UpdateManager.h"
#include "core/system/UpdateEventSystems.h"
#include "core/system/UpdateInputSystems.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Scroll.h"
#include "ui/framework/PopupSystems.h"
#include "ui/framework/StandardPopups.h"
#include "ui/framework/UIManager.h"

namespace Tovalen {
namespace {

class UpdateManagerTest : public ScreenFixture {
 protected:
  UpdateManagerTest() { update.OnInit(); }
  ~UpdateManagerTest() override { FrameLoop::Get().Clear(); }

  Action Note(const char* name) {
    return Action::Free([this, name] { heard += name; });
  }

  LogCapture log;
  UpdateManager& update = UpdateManager::GetInstance();
  std::string heard;
};

TEST_F(UpdateManagerTest, ListenersGoWithAMomentThatHappensOnce) {
  UpdateStageStopAndClearEventSystem& stop = *update.StageStopAndClearEventSys;
  const Action a = Note("A");
  stop.OnAddEvent(a);
  stop.OnAddEvent(Note("B"));
  stop.OnAddEvent(a);
  stop.OnRemoveEvent(a);
  stop.OnAddEvent(Action::Free([&] { stop.OnAddEvent(Note("C")); }));
  stop.OnStartAndClearEvent();
  stop.OnStartAndClearEvent();
  EXPECT_EQ(heard, "AB");

  update.MonsterDieEventSys->Add(a);
  for (int i = 0; i < 2; ++i) update.MonsterDieEventSys->OnStartEvent();
  EXPECT_EQ(heard, "ABAA");
}

TEST_F(UpdateManagerTest, APurchaseEndsOneWay) {
  UpdatePurchaseEventSystem& purchase = *update.PurchaseEventSys;
  purchase.OnReplaceEvent(Note("earlier"));
  purchase.OnReplaceEvent(Note("bought"));
  purchase.AddFail(Note("failed"));
  purchase.OnStartFail();
  purchase.OnStart();
  EXPECT_EQ(heard, "failed");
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

TEST(BackKey, ClosesWhatIsOpenAndThenAsksToLeave) {
  const LogCapture log;
  GetDataRealTime = {};
  UIManager& screens = UIManager::GetInstance();
  screens.OnInit();
  screens.OnSetFirstUI();
  UpdateManager::GetInstance().OnInit();
  const auto hold = [](int frames) {
    ScreenInput::Get().SetBackHeld(true);
    for (int i = 0; i < frames; ++i) FrameLoop::Get().RunFrame(0.03);
    ScreenInput::Get().SetBackHeld(false);
  };
  const auto isAsked = [&] { return screens.ChoicePopupUIMgr->IsOpenUI(); };

  struct Screen {
    void Close() { UIManager::GetInstance().AndroidBackButtonCloseSys->OnRemoveStack({this, &Screen::Close}); }
  } one, two;
  screens.AndroidBackButtonCloseSys->OnAddStack({&one, &Screen::Close});
  screens.AndroidBackButtonCloseSys->OnAddStack({&two, &Screen::Close});
  hold(1);
  EXPECT_TRUE(screens.AndroidBackButtonCloseSys->IsHaveStack());
  hold(1);
  EXPECT_FALSE(screens.AndroidBackButtonCloseSys->IsHaveStack());
  hold(1);
  EXPECT_FALSE(isAsked());  // there is no game to leave yet

  GetDataRealTime.IsPlaySceneLoadDone = true;
  hold(20);
  EXPECT_TRUE(isAsked());
  screens.ChoicePopupUIMgr->ButtonOf("Cancel_Button").Click.Run();
  for (int i = 0; i < 20; ++i) FrameLoop::Get().RunFrame(0.03);
  EXPECT_FALSE(isAsked());

  FrameLoop::Get().Clear();
  GetDataRealTime = {};
}

}  // namespace
}  // namespace Tovalen
