#include <fstream>

#include "engine/Log.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/VideoPlayer.h"

namespace Tovalen {
namespace {

TEST(VideoPlayer, KnowsItsFramesAtOnceAndStaysOnTheLast) {
  LogCapture log;
  const std::string path = testing::TempDir() + "videos.txt";
  std::ofstream(path) << "# films\nVideo/Opening 2\nVideo/Broken\n";
  EXPECT_FALSE(FindVideoClip("Video/Broken", path));
  EXPECT_TRUE(log.Contains(path + ":3: "));

  Time = {};
  VideoPlayer player;
  player.Play();
  EXPECT_FALSE(player.IsPlaying());
  player.Clip = FindVideoClip("Video/Opening", path);
  EXPECT_EQ(player.FrameCount(), 60);
  player.Play();
  Time.Advance(1);
  EXPECT_TRUE(player.IsPlaying());
  EXPECT_EQ(player.Frame(), 30);
  Time.Advance(1.5);
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(player.Frame(), 59);
  player.IsLoop = true;
  EXPECT_TRUE(player.IsPlaying());
  EXPECT_EQ(player.Frame(), 15);
  player.Stop();
  EXPECT_EQ(player.Frame(), 0);
}

}  // namespace
}  // namespace Tovalen
