#include "engine/Log.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {
namespace {

std::string calls;

struct Probe : Component {
  void OnStart() override { calls += "start "; }
  void OnEnable() override { calls += "on "; }
  void OnDisable() override { calls += "off "; }
  void OnDestroy() override { calls += "gone "; }
  void OnFrame() override { calls += "frame "; }
};

class ObjectTest : public testing::Test {
 protected:
  ObjectTest() { calls.clear(); }
  ~ObjectTest() override { Scenes::Get().Clear(); }
  Object& scene = Scenes::Get().Current();
};

TEST_F(ObjectTest, CallsItsComponentsWhileItIsShown) {
  Object& parent = scene.AddChild("Parent");
  parent.SetActive(false);
  Object& child = parent.AddChild("Child");
  child.Add<Probe>();
  Scenes::Get().Frame();
  EXPECT_EQ(calls, "");
  parent.SetActive(true);
  EXPECT_EQ(calls, "on ");
  EXPECT_TRUE(child.IsActiveInHierarchy());
  Scenes::Get().Frame();
  child.Destroy();
  Scenes::Get().Frame();
  EXPECT_EQ(calls, "on start frame frame ");
  Scenes::Get().EndFrame();
  Scenes::Get().Frame();
  EXPECT_EQ(calls, "on start frame frame off gone ");
}

TEST_F(ObjectTest, StartsWhatCameInTheMiddleOfAFrameBeforeItsOwnFirstFrame) {
  struct Maker : Component {
    void OnFrame() override { GetObject().GetOrAdd<Probe>(); }
  };
  scene.AddChild("Maker").Add<Maker>();
  Scenes::Get().Frame();
  EXPECT_EQ(calls, "on ");
  Scenes::Get().Frame();
  EXPECT_EQ(calls, "on start frame ");
}

TEST_F(ObjectTest, AFailingCallbackIsLoggedAndTheOthersAreCalled) {
  struct Broken : Component {
    void OnEnable() override { throw std::runtime_error("enable"); }
    void OnStart() override { throw std::runtime_error("start"); }
    void OnFrame() override { throw std::runtime_error("frame"); }
    void OnStep(float) override { throw std::runtime_error("step"); }
    void OnDisable() override { throw std::runtime_error("disable"); }
    void OnDestroy() override { throw std::runtime_error("destroy"); }
    void OnQuit() override { throw 1; }
  };
  LogCapture log;
  Object& object = scene.AddChild("Monster");
  object.Add<Broken>();
  object.Add<Probe>();
  Scenes::Get().Frame();
  Scenes::Get().Step(0.02f);
  Scenes::Get().TellQuit();
  object.Destroy();
  Scenes::Get().EndFrame();
  EXPECT_EQ(calls, "on start frame off gone ");
  ASSERT_EQ(log.Lines.size(), 7u);
  EXPECT_TRUE(log.Lines[2].ends_with("Broken of Monster failed: frame")) << log.Lines[2];
}

TEST_F(ObjectTest, ReferencesEndWithTheLifeTheyWereMadeIn) {
  Object& object = scene.AddChild("Monster");
  const Ref<Object> first = object;
  const Ref<Probe> probe = object.Add<Probe>();
  object.BeginNewLife();
  EXPECT_FALSE(first);
  EXPECT_FALSE(probe);
  const Ref<Object> second = object;
  EXPECT_TRUE(second);
  object.Destroy();
  Scenes::Get().EndFrame();
  EXPECT_FALSE(second);
  scene.AddChild("Takes the same slot");
  EXPECT_FALSE(second);
}

TEST_F(ObjectTest, KeepsItsWorldPlaceInANewParent) {
  Object& outer = scene.AddChild("Outer");
  outer.LocalPosition = {10, 0, 0};
  outer.LocalScale = {2, 2, 1};
  outer.LocalTurn = 90;
  Object& object = scene.AddChild("Object");
  object.LocalPosition = {10, 4, 0};
  object.SetParent(&outer);
  EXPECT_NEAR(object.Position().X, 10, 1e-4);
  EXPECT_NEAR(object.Position().Y, 4, 1e-4);
  EXPECT_NEAR(object.LocalPosition.X, 2, 1e-4);
  EXPECT_NEAR(object.LocalScale.X, 0.5, 1e-4);
  outer.SetParent(&object);
  EXPECT_EQ(outer.Parent(), nullptr);  // an object can't go into its own child
  object.SetParent(nullptr);
  EXPECT_NEAR(object.Position().X, 10, 1e-4);
}

TEST_F(ObjectTest, ASceneWaitsForItsActivationAndReplacesAllButWhatIsKept) {
  Scenes::Get().Define("Play", [](Object& built) { built.AddChild("Start").Add<Probe>(); });
  Scenes::Get().Kept().AddChild("Manager");
  scene.AddChild("Title");
  const auto load = Scenes::Get().Load("Play");
  load->IsActivationAllowed = false;
  for (int i = 0; i < 3; ++i) Scenes::Get().EndFrame();
  EXPECT_DOUBLE_EQ(load->Progress, 0.9);
  EXPECT_TRUE(Scenes::Get().FindObject("Title"));
  load->IsActivationAllowed = true;
  Scenes::Get().EndFrame();
  EXPECT_TRUE(load->IsDone);
  EXPECT_FALSE(Scenes::Get().FindObject("Title"));
  EXPECT_TRUE(Scenes::Get().FindObject("Manager"));
  EXPECT_TRUE(Scenes::Get().Find<Probe>());
}

}  // namespace
}  // namespace Tovalen
