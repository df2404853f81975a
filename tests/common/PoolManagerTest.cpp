#include "common/PoolManager.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {
namespace {

class PoolManagerTest : public testing::Test {
 protected:
  PoolManagerTest() {
    pools.PrefabDic.Add("Monster_Human", {"Monster_Human", [this](Object& copy) {
                                            ++made;
                                            copy.LocalScale = {2, 2, 1};
                                            copy.Add<ScreenPlace>();
                                          }});
    pools.EffectPrefabDic.Add("Effect_Monster_Spawn", {"Effect_Monster_Spawn", [this](Object&) { ++made; }});
    pools.OnInit();
  }
  ~PoolManagerTest() override { Scenes::Get().Clear(); }

  LogCapture log;
  int made = 0;
  PoolManager& pools = PoolManager::GetInstance();
  Object& scene = Scenes::Get().Current();
};

TEST_F(PoolManagerTest, LendsTheCopyThatWaitedLongestAsGoodAsNew) {
  EXPECT_EQ(made, 50);  // the effects are made ahead
  EXPECT_TRUE(pools.GetEffect("Effect_Level_Up"));
  Object* first = pools.GetPrefab("Monster_Human");
  Object* second = pools.GetPrefab("Monster_Human", &scene);
  EXPECT_EQ(made, 52);
  EXPECT_EQ(first->Name, "Monster_Human");
  EXPECT_EQ(second->Parent(), nullptr);
  second->LocalScale = {9, 9, 9};
  second->Get<ScreenPlace>()->Alpha = 0;
  const Ref<Object> target = second;
  pools.Release(second);
  pools.Release(first);
  EXPECT_FALSE(target);
  EXPECT_FALSE(second->IsActive());
  EXPECT_EQ(second->Parent()->Name, "Pool_Monster_Human");

  EXPECT_EQ(pools.GetPrefab("Monster_Human", &scene), second);
  EXPECT_EQ(second->LocalScale, Vec3(2, 2, 1));
  EXPECT_EQ(second->Get<ScreenPlace>()->Alpha, 1);
  EXPECT_TRUE(second->IsActiveInHierarchy());
  EXPECT_FALSE(target);
  EXPECT_EQ(made, 52);
}

TEST_F(PoolManagerTest, TakesBackOnlyWhatItLent) {
  Object* copy = pools.GetPrefab("Monster_Human");
  pools.Release(copy);
  log.Lines.clear();
  pools.Release(copy);
  EXPECT_EQ(log.Lines, std::vector<std::string>{"warning: [PoolManager] Release unknown instance: Monster_Human"});
  EXPECT_NE(pools.GetPrefab("Monster_Human"), pools.GetPrefab("Monster_Human"));

  Object& stranger = scene.AddChild("Stranger");
  pools.Release(&stranger);
  EXPECT_TRUE(stranger.IsActive());
}

TEST_F(PoolManagerTest, KeepsOnePoolForATemplateAndOnlySoManyIdleCopies) {
  Template toast{"Toast", nullptr};
  EXPECT_EQ(pools.Acquire(&toast), nullptr);
  EXPECT_TRUE(log.Contains("[PoolManager] No pool for source: Toast"));
  PoolManagerPool* pool = pools.CreatePool({&toast, 0, 1, false, true});
  EXPECT_EQ(pools.CreatePool({&toast, 5, 100, true, true}), pool);
  const Ref<Object> copies[] = {pools.Acquire(&toast), pools.Acquire(&toast)};
  for (const Ref<Object>& copy : copies) pools.Release(copy.Get());
  EXPECT_EQ(scene.ChildCount(), 0u);
  Object* holder = Scenes::Get().FindObject("Pool_Toast");
  EXPECT_EQ(holder->ChildCount(), 2u);
  Scenes::Get().EndFrame();
  EXPECT_EQ(holder->ChildCount(), 1u);
}

}  // namespace
}  // namespace Tovalen
