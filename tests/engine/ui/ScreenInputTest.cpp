#include "engine/Log.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Tabs.h"

namespace Tovalen {
namespace {

class ScreenInputTest : public ScreenFixture {
 protected:
  ScreenInput& input = ScreenInput::Get();

  int* CountClicks(Object& button) {
    const auto count = std::make_shared<int>(0);
    button.Get<Button>()->Click.Add(Action::Free([count] { ++*count; }));
    counts.push_back(count);
    return count.get();
  }

 private:
  std::vector<std::shared_ptr<int>> counts;
};

struct Probe : Component {
  std::string Calls;
  void OnPointerDown(Vec2) override { Calls += "down "; }
  void OnPointerUp(Vec2) override { Calls += "up "; }
  void OnDrag(Vec2, Vec2) override { Calls += "drag "; }
  void OnEndDrag() override { Calls += "end "; }
};

TEST_F(ScreenInputTest, ClicksTheTopmostButton) {
  Object& low = Load(R"(<button name="Low" size="200"><image picture="Hero"/></button>)");
  Object& high = Load(R"(<button name="High" size="100"/>)", "order=\"5\"");
  int* lowClicks = CountClicks(*low.Find("Low"));
  int* highClicks = CountClicks(*high.Find("High"));
  const auto clickAt = [&](Vec2 at) {
    input.PointerDown(at);
    input.PointerUp(at);
  };
  clickAt({540, 960});
  EXPECT_EQ(std::pair(*lowClicks, *highClicks), std::pair(0, 1));
  clickAt({450, 960});  // beside the upper one
  EXPECT_EQ(*lowClicks, 1);
  UIRect::Of(high)->Alpha = 0;  // what isn't seen isn't touched
  clickAt({540, 960});
  EXPECT_EQ(*lowClicks, 2);
  low.Find("Low")->Get<Button>()->Interactable = false;
  clickAt({540, 960});
  EXPECT_EQ(*lowClicks, 2);
  input.PointerDown({450, 960});  // a finger that leaves the button takes the click back
  input.PointerUp({10, 10});
  EXPECT_EQ(*lowClicks, 2);
  EXPECT_EQ(input.BegunTouches().size(), 5u);
  input.EndFrame();
  EXPECT_TRUE(input.BegunTouches().empty());
}

TEST_F(ScreenInputTest, ADoubleTapPressesNothingThatItBringsToLight) {
  Object& low = Load(R"(<button name="Low" size="200"/>)");
  Object& high = Load(R"(<button name="High" size="100"/>)", "order=\"5\"");
  const int* lowClicks = CountClicks(*low.Find("Low"));
  const int* highClicks = CountClicks(*high.Find("High"));
  high.Find("High")->Get<Button>()->Click.Add(Action::Free([&high, highClicks] { high.SetActive(*highClicks < 2); }));
  const auto tapAfter = [&](double seconds) {
    Time.Real += seconds;
    input.PointerDown({540, 960});
    input.PointerUp({540, 960});
  };
  tapAfter(1);
  tapAfter(0.15);
  EXPECT_EQ(*highClicks, 2);
  tapAfter(0.15);
  EXPECT_EQ(*lowClicks, 0);
  tapAfter(0.15);
  tapAfter(0.15);
  EXPECT_EQ(*lowClicks, 2);
}

TEST_F(ScreenInputTest, TwoQuickTapsCloseTwoWindowsAndPressNothingBelow) {
  const int* below = CountClicks(*Load(R"(<button name="Below" size="900"/>)").Find("Below"));
  std::vector<const int*> closed;
  for (const char* order : {"order=\"5\"", "order=\"6\""}) {
    Object& window = Load(R"(<button name="Cross" style="close" align="center" anchor="center" offset="0 0"/>)", order);
    closed.push_back(CountClicks(*window.Find("Cross")));
    window.Find("Cross")->Get<Button>()->Click.Add(Action::Free([&window] { window.SetActive(false); }));
  }
  for (int tap = 0; tap < 3; ++tap) {
    Time.Real += 0.1;
    input.PointerDown({540, 960});
    input.PointerUp({540, 960});
  }
  EXPECT_EQ(*closed[0] + *closed[1], 2);
  EXPECT_EQ(*below, 0);
}

TEST_F(ScreenInputTest, SmallButtonsAreFoundByAFingerBesideThem) {
  Load(R"(<panel padding="0" size="600" align="top left"><row gap="20">
                             <button name="A" size="40"/><button name="B" size="40"/></row></panel>)");
  const auto at = [&](float x, float y) {
    const Object* found = ScreenInput::Find({x, y});
    return found ? found->Name : "";
  };
  EXPECT_EQ(at(20, 20), "A");
  EXPECT_EQ(at(20, 75), "A");
  EXPECT_EQ(at(48, 20), "A");  // between both: the nearer one
  EXPECT_EQ(at(53, 20), "B");
  EXPECT_EQ(at(62, 20), "B");
  EXPECT_EQ(at(20, 130), "panel");
}

TEST_F(ScreenInputTest, ASpotlightLeavesOneButtonPressable) {
  Object& screen = Load(R"(<column gap="200"><button name="A"/><button name="B"/></column>)");
  Spotlight& light = *Load(R"(<spotlight name="Get_Light"/>)", "order=\"9\"").Find("Get_Light")->Get<Spotlight>();
  EXPECT_EQ(WhyNotPressable(*screen.Find("A")), "");
  light.PointAt(screen.Find("B"));
  EXPECT_NE(WhyNotPressable(*screen.Find("A")), "");
  EXPECT_EQ(WhyNotPressable(*screen.Find("B")), "");
}

TEST_F(ScreenInputTest, TabsShowWhatBelongsToThem) {
  Object& screen = Load(R"(<column><tabs name="Tabs"><button name="A" style="tab" shows="First"/>
                             <button name="B" style="tab" shows="Second"/><button name="C" style="tab" off="true"/></tabs>
                             <stack name="First"/><stack name="Second"/></column>)");
  Tabs& tabs = *screen.Find("Tabs")->Get<Tabs>();
  const auto shown = [&] { return std::pair(screen.Find("First")->IsActive(), screen.Find("Second")->IsActive()); };
  EXPECT_EQ(shown(), std::pair(true, false));
  Tap(*screen.Find("B"));
  EXPECT_EQ(shown(), std::pair(false, true));
  Tap(*screen.Find("C"));  // opens later
  EXPECT_EQ(tabs.Chosen(), 1);
}

TEST_F(ScreenInputTest, TellsWhatCantBePressedAndWhy) {
  Object& screen =
      Load(R"(<column><button name="A"/><button name="Off" off="true"/><button name="Hidden" hidden="true"/>
                             <scroll height="300"><column gap="0"><stack height="900"/><button name="Far"/></column></scroll>
                           </column>)");
  int* clicks = CountClicks(*screen.Find("Far"));
  EXPECT_EQ(Tap(*screen.Find("Off")), "not interactable");
  EXPECT_EQ(Tap(*screen.Find("Hidden")), "hidden");
  EXPECT_EQ(WhyNotPressable(*screen.Find("Far")), "out of sight");
  EXPECT_EQ(Tap(*screen.Find("Far")), "");  // scrolls there first
  EXPECT_EQ(*clicks, 1);
  Object& popup = Load(R"(<panel name="Window_Main" size="300" align="center"/>)", "dim=\"true\" order=\"9\"");
  EXPECT_EQ(Tap(*screen.Find("A")), "covered by " + popup.Name);
  popup.SetActive(false);
  EXPECT_EQ(Tap(*screen.Find("A")), "");
}

TEST_F(ScreenInputTest, FindsByPathAndWritesDownWhatIsSeen) {
  Object& screen =
      Load(R"(<template name="Slot"><row><text name="Set_Name"/><button name="Buy" text="Buy"/></row></template>
                           <column name="Slot_Content_Goods"/><text name="Set_Old" text="x" hidden="true"/>)");
  for (const char* name : {"Sword", "Bow\nand arrow"}) {
    MakeSlot("Slot", *screen.Find("Slot_Content_Goods")).Find("Set_Name")->Get<Text>()->SetText(name);
  }
  Object* second = FindOnScreen(screen.Name + "/Slot[1]/Set_Name");
  ASSERT_NE(second, nullptr);
  EXPECT_EQ(second->Get<Text>()->GetText(), "Bow\nand arrow");
  EXPECT_EQ(FindOnScreen(screen.Name + "/Slot[2]"), nullptr);
  EXPECT_EQ(FindOnScreen(screen.Name + "/Slot[x]"), nullptr);
  EXPECT_EQ(FindOnScreen("Nowhere/Slot"), nullptr);
  // What is shown goes first, whatever its place in the tree.
  screen.Find("Slot")->SetActive(false);
  EXPECT_EQ(FindOnScreen(screen.Name + "/Set_Name"), second);
  EXPECT_EQ(VisibleTree(screen), screen.Name +
                                     "\n"
                                     "  Slot_Content_Goods\n"
                                     "    Slot\n"
                                     "      Set_Name \"Bow\\nand arrow\"\n"
                                     "      Buy button\n"
                                     "        Label \"Buy\"\n");
}

TEST_F(ScreenInputTest, ADragMovesTheViewAndNotTheButton) {
  Object& screen = Load(R"(<scroll name="View" height="400"><column gap="0"><button name="A" height="300"/>
                             <slider name="Volume" height="100"/><stack height="1600"/></column></scroll>)");
  ScrollView& view = *screen.Find("View")->Get<ScrollView>();
  Probe& probe = screen.Find("A")->Add<Probe>();
  int* clicks = CountClicks(*screen.Find("A"));
  const Vec2 start = RectOf(screen, "A").ScreenRect().Center();
  const auto drag = [&](Vec2 from, Vec2 by) {
    input.PointerDown(from);
    for (int i = 1; i <= 5; ++i) {
      Time.Advance(FrameTime::FrameSeconds);
      input.PointerMove(from + by * (static_cast<float>(i) / 5));
    }
    input.PointerUp(from + by);
  };
  drag(start, {0, -10});  // no finger is quite still
  EXPECT_EQ(*clicks, 1);
  EXPECT_EQ(probe.Calls, "down up ");
  drag(start, {0, -100});
  EXPECT_EQ(*clicks, 1);
  EXPECT_EQ(probe.Calls, "down up down up ");
  const float dragged = view.VerticalPosition();
  EXPECT_LT(dragged, 1);
  Scenes::Get().Frame();  // it runs on
  EXPECT_LT(view.VerticalPosition(), dragged);
  view.StopMovement();
  view.SetVerticalPosition(1);
  view.Enabled = false;  // as while a button is held
  probe.Calls.clear();
  drag(start, {0, -100});
  EXPECT_EQ(view.VerticalPosition(), 1);
  EXPECT_EQ(probe.Calls, "down drag drag drag drag up end ");
  view.Enabled = true;
  Slider& volume = *screen.Find("Volume")->Get<Slider>();
  drag(RectOf(screen, "Volume").ScreenRect().Center(), {400, -90});
  EXPECT_GT(volume.Value(), 0.8f);
  EXPECT_EQ(view.VerticalPosition(), 1);
  input.Wheel(start, -1);
  EXPECT_LT(view.VerticalPosition(), 1);
}

TEST_F(ScreenInputTest, AFailingListenerEndsOnlyItself) {
  Object& screen = Load(R"(<column><button name="A"/><input name="Get_Name"/><slider name="Amount"/></column>)");
  const LogCapture log;
  int others = 0;
  Slider& slider = *screen.Find("Amount")->Get<Slider>();
  Event& submitted = screen.Find("Get_Name")->Get<InputField>()->Submitted;
  for (Event* event : {&screen.Find("A")->Get<Button>()->Click, &submitted, &slider.Changed}) {
    event->Add([] { throw std::out_of_range("no row"); });
    event->Add(Action::Free([&] { ++others; }));
  }
  EXPECT_EQ(Tap(*screen.Find("A")), "");
  Tap(*screen.Find("Get_Name"));
  input.SubmitTyped();
  for (int i = 0; i < 2; ++i) slider.SetValue(0.5f);
  EXPECT_TRUE(log.Contains("no row"));
  EXPECT_EQ(others, 4);
}

TEST_F(ScreenInputTest, TypesIntoTheFieldThatWasTouched) {
  Object& screen = Load(R"(<column><input name="Get_Name" limit="4" text="Your name"/><button name="A"/></column>)");
  InputField& field = *screen.Find("Get_Name")->Get<InputField>();
  input.TypeText("lost");
  EXPECT_EQ(Tap(field.GetObject()), "");
  input.TypeText("Ab한글d");
  EXPECT_EQ(field.GetText(), "Ab한글");
  input.EraseTyped();
  input.EraseTyped();
  input.SetDraft("한");
  input.TypeText("한");
  EXPECT_EQ(input.Draft(), "") << "it is seen twice";
  EXPECT_EQ(field.GetText(), "Ab한");
  input.SetDraft("글");
  Tap(*screen.Find("A"));
  EXPECT_EQ(field.GetText(), "Ab한글") << "the last syllable was lost";
  EXPECT_TRUE(input.TakeDraftEnd()) << "it will be written twice";
  EXPECT_EQ(InputField::Focused(), nullptr);
  Tap(field.GetObject());
  screen.SetActive(false);
  EXPECT_EQ(InputField::Focused(), nullptr);
}

TEST_F(ScreenInputTest, APressThatDoesNothingLeavesTheFieldOpen) {
  Object& screen = Load(R"(<column><input name="Get_Name"/><button name="Send" size="200"/></column>)");
  Object& above = Load(R"(<button name="Start" size="2000"/>)", "order=\"5\"");
  InputField& field = *screen.Find("Get_Name")->Get<InputField>();
  Button& send = *screen.Find("Send")->Get<Button>();
  above.Find("Start")->Get<Button>()->Click.Add(Action::Free([&] {
    above.SetActive(false);
    field.Focus();
  }));
  const auto isOpenAfterTap = [&](double pause) {
    Time.Real += pause;
    const Vec2 at = UIRect::Of(send.GetObject())->ScreenRect().Center();
    input.PointerDown(at);
    input.PointerUp(at);
    return InputField::Focused() == &field;
  };
  EXPECT_TRUE(isOpenAfterTap(1));
  EXPECT_TRUE(isOpenAfterTap(0.15)) << "the second tap of a double one";
  send.Interactable = false;
  EXPECT_TRUE(isOpenAfterTap(1));
  send.Interactable = true;
  EXPECT_FALSE(isOpenAfterTap(1));
}

TEST_F(ScreenInputTest, SlidersTellEachValueThatIsSet) {
  Object& screen = Load(R"(<slider name="Amount" min="1" max="10" whole="true"/>)");
  Slider& slider = *screen.Find("Amount")->Get<Slider>();
  std::string told;
  slider.Changed.Add(&slider, [&] {
    told += std::to_string(static_cast<int>(slider.Value())) + ' ';
    slider.SetValue(slider.Value());  // a listener that sets it again goes in no circle
  });
  slider.SetValue(1);
  slider.SetValue(7.4f);
  slider.SetRange(1, 5);
  EXPECT_EQ(told, "1 7 5 ");
}

}  // namespace
}  // namespace Tovalen
