#include <fstream>

#include "engine/Assets.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {
namespace {

class ClipPlayerTest : public testing::Test {
 protected:
  ClipPlayerTest() {
    Time = {};
    player.Listener = [this](std::string_view event) { log += std::string(event) + " "; };
  }
  ~ClipPlayerTest() override { Scenes::Get().Clear(); }

  std::string Run(double seconds, double frame = 0.05) {
    log.clear();
    for (double passed = 0; passed < seconds - 1e-6; passed += frame) {
      Time.Advance(frame);
      Scenes::Get().Frame();
    }
    return log;
  }

  Object& object = Scenes::Get().Current().AddChild("Body");
  ClipPlayer& player = object.Add<ClipPlayer>("Human");
  std::string log;
};

TEST_F(ClipPlayerTest, RaisesEachEventOfASwingOnceAndFasterAtItsSpeed) {
  EXPECT_EQ(Run(5), "");
  player.SetTrigger("OnAttack");
  EXPECT_EQ(Run(0.15), "OnAttackStart ");
  EXPECT_LT(player.Pose().Move.X, 0);
  EXPECT_EQ(Run(0.4), "OnAttackEvent OnAttackEndEvent ");
  EXPECT_EQ(Run(3), "");
  EXPECT_EQ(player.Playing(), "OnIdle");
  player.Speed = 3;
  player.SetTrigger("OnAttack");
  EXPECT_EQ(Run(0.2), "OnAttackStart OnAttackEvent OnAttackEndEvent ");
  player.SetTrigger("OnAttack");
  EXPECT_EQ(Run(2, 2), "OnAttackStart OnAttackEvent OnAttackEndEvent ");
}

TEST_F(ClipPlayerTest, ATriggerWaitsUntilTheBlowHasLandedOrIsReset) {
  player.SetTrigger("OnAttack");
  Run(0.1);
  player.SetTrigger("OnMove");
  player.SetTrigger("OnIdle");
  player.ResetTrigger("OnIdle");
  EXPECT_EQ(Run(0.05), "");
  EXPECT_EQ(player.Playing(), "OnAttack");
  EXPECT_EQ(Run(0.4), "OnAttackEvent OnAttackEndEvent ");
  EXPECT_EQ(player.Playing(), "OnMove");

  player.SetTrigger("OnIdle");  // asked for in the same frame as the blow, as the fighters do
  player.SetTrigger("OnAttack");
  EXPECT_EQ(Run(0.15), "OnAttackStart ");
  player.SetTrigger("OnAttack");
  EXPECT_EQ(Run(0.15), "OnAttackStart ");  // a new swing replaces the blow that was to come
  player.Rebind();
  EXPECT_EQ(Run(1), "");
}

TEST_F(ClipPlayerTest, ABodyStandsStillWhileItsClipRunsOn) {
  player.SetTrigger("OnAttack");
  Run(0.3);
  const ClipPose struck = player.Pose();
  player.StandStill(0.1f);
  Run(0.1);
  EXPECT_EQ(player.Pose().Swing, struck.Swing);
  EXPECT_EQ(Run(0.1), "OnAttackEndEvent ");
  EXPECT_NE(player.Pose().Swing, struck.Swing);
}

TEST_F(ClipPlayerTest, WhatFallsGetsFaster) {
  const auto height = [](float seconds) { return PoseOf("Anybody", "Enter", seconds).Move.Y; };
  EXPECT_GT(height(0.05f) - height(0.1f), 0);
  EXPECT_GT(height(0.2f) - height(0.3f), 2 * (height(0) - height(0.1f)));
  EXPECT_EQ(height(5), 0);
}

TEST_F(ClipPlayerTest, ADeadBodyStaysDownUntilItIsUsedAgain) {
  player.SetTrigger("OnDie");
  EXPECT_EQ(Run(3), "OnDieEndEvent ");
  EXPECT_EQ(player.Pose().Turn, -90);
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_EQ(player.Playing(), "OnIdle");
  EXPECT_EQ(player.Pose().Turn, 0);
}

TEST_F(ClipPlayerTest, FaultsInTheFileAreToldWithTheirLine) {
  const std::string path = testing::TempDir() + "clips.txt";
  std::ofstream(path) << "0.1 turn=3\n[Human]\nOnIdle\nOnMove 1 loop\n  0.5 trun=3\n  2 turn=3\n";
  EXPECT_EQ(LoadClips(path),
            (std::vector<std::string>{
                path + ":1: belongs to no [Body] or clip", path + ":3: OnIdle: \"its seconds\" makes no sense",
                path + ":5: 0.5: \"trun=3\" makes no sense", path + ":6: 2: is not within the clip"}));
  Run(3);
  EXPECT_EQ(LoadClips(AssetPath("clips.txt")), std::vector<std::string>());
}

}  // namespace
}  // namespace Tovalen
