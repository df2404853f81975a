#include "GameFixture.h"
#include "common/sound/SoundManager.h"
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

}  // namespace
}  // namespace Tovalen
