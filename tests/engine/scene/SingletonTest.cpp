#include "common/GetDataRealTime.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {
namespace {

class SoundManager : public Singleton<SoundManager> {
 public:
  bool IsDone = false;
};

class SingletonTest : public testing::Test {
 protected:
  ~SingletonTest() override { Scenes::Get().Clear(); }
  LogCapture log;
};

TEST_F(SingletonTest, IsMadeOnceAndOutlivesScenesButNotTheGame) {
  EXPECT_FALSE(SoundManager::CheckInstance());
  SoundManager::GetInstance().IsDone = true;
  EXPECT_TRUE(SoundManager::CheckInstance());
  EXPECT_EQ(log.Lines, std::vector<std::string>{"warning: Manager: SoundManager"});

  Scenes::Get().Define("Play", [](Object&) {});
  Scenes::Get().Load("Play");
  for (int i = 0; i < 2; ++i) Scenes::Get().EndFrame();
  EXPECT_TRUE(SoundManager::GetInstance().IsDone);

  Scenes::Get().Clear();
  EXPECT_TRUE(log.Contains("SoundManagerDestroy"));
  EXPECT_FALSE(SoundManager::CheckInstance());
  EXPECT_FALSE(SoundManager::GetInstance().IsDone);
}

TEST_F(SingletonTest, UsesTheOneThatAScenePlaced) {
  SoundManager& placed = Scenes::Get().Current().AddChild("Sounds").Add<SoundManager>();
  EXPECT_EQ(&SoundManager::GetInstance(), &placed);
  EXPECT_TRUE(log.Lines.empty());
}

}  // namespace
}  // namespace Tovalen
