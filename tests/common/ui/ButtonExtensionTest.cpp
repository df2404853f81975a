#include "GameFixture.h"
#include "common/sound/SoundManager.h"
#include "common/ui/ButtonExtension.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, EveryButtonIsHeardUnlessItsLayoutSaysOtherwise) {
  Start();
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_List"); }));
  AudioSource& effects = *SoundManager::GetInstance().EffectAudioSource;
  Button& button = *FindOnScreen("ServerSelectUI/Button_List")->Get<Button>();
  const auto isHeard = [&](std::string_view sound) {
    Run(0.2);
    effects.Stop();
    button.Sound = sound;
    ScreenInput::Get().Press(button);
    return effects.IsPlaying();
  };
  EXPECT_TRUE(isHeard(""));
  EXPECT_TRUE(isHeard("Sound_Claim"));
  EXPECT_FALSE(isHeard("none"));
  button.Click.Clear();
  EXPECT_FALSE(isHeard(""));  // it does nothing
}

TEST_F(GameFixture, AHeldButtonTellsMoreAndIsNotPressed) {
  Start();
  ASSERT_TRUE(RunUntil([&] { return IsShown("ServerSelectUI/Button_List"); }));
  Object& object = *FindOnScreen("ServerSelectUI/Button_List");
  Button& button = *object.Get<Button>();
  int clicks = 0, holds = 0;
  button.Click.Clear();
  button.Click.Add(Action::Free([&] { ++clicks; }));
  ButtonExtension::OnAddHold(button, Action::Free([&] { ++holds; }));
  const auto press = [&](double seconds) {
    const Vec2 at = UIRect::Of(object)->ScreenRect().Center();
    ScreenInput::Get().PointerDown(at);
    Run(seconds);
    ScreenInput::Get().PointerUp(at);
    return std::pair(clicks, holds);
  };
  EXPECT_EQ(press(0.2), std::pair(1, 0));
  EXPECT_EQ(press(1), std::pair(1, 1));
  button.Enabled = false;  // what it stands for is told all the same
  EXPECT_EQ(press(1), std::pair(1, 2));
}

}  // namespace
}  // namespace Tovalen
