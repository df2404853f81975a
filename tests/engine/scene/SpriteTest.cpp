#include "engine/draw/Fighter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/ScreenPlace.h"
#include "engine/scene/Sprite.h"

namespace Tovalen {
namespace {

// Notes the pictures that are drawn.
struct Notes : Painter {
  void Clear(Color) override {}
  void Fill(const Rect&, Color) override {}
  void Gradient(const Rect&, Color, Color) override {}
  void Ellipse(const Rect&, Color) override { ++Ellipses; }
  void Box(const Rect&, const BoxStyle&, float) override {}
  void Picture(std::string_view name, const Rect& rect, const PictureLook& look) override {
    Names += std::string(name) + (look.Mirror ? "< " : " ");
    Last = rect;
  }
  void Text(std::string_view, const Rect&, const TextStyle&, int) override {}
  void PushClip(const Rect&) override { ++Depth; }
  void PushAlpha(float) override { ++Depth; }
  void PushTransform(Vec2, Vec2, float, Vec2) override { ++Depth; }
  void Pop() override { --Depth; }

  std::string Names;
  Rect Last;
  int Ellipses = 0, Depth = 0;
};

class WorldViewTest : public testing::Test {
 protected:
  WorldViewTest() { Time = {}; }
  ~WorldViewTest() override {
    Tween::Clear();
    Scenes::Get().Clear();
  }

  Object& Place(std::string picture, Vec2 at) {
    Object& object = Scenes::Get().Current().AddChild(picture);
    object.SetPosition(at);
    object.Add<Sprite>(picture, 1.f);
    return object;
  }

  void Run(double seconds) {
    for (double passed = 0; passed < seconds - 1e-6; passed += 0.05) {
      Time.Advance(0.05);
      Scenes::Get().Frame();
      Tween::StepAll();
    }
  }

  FollowCamera& camera = Scenes::Get().Current().AddChild("Camera").Add<FollowCamera>();
  Notes notes;
};

TEST_F(WorldViewTest, WhatStandsFurtherDownOrLiesHigherIsDrawnLater) {
  Place("near", {0, -1});
  Place("top", {0, 3}).Get<Sprite>()->Order = 1;
  Place("far", {0, 2}).LocalScale.X = -1;
  Place("hidden", {0, 0}).SetActive(false);
  Place("outside", {50, 0});
  Place("in a screen", {0, 0}).Add<ScreenPlace>();
  DrawWorld(notes, camera);
  EXPECT_EQ(notes.Names, "far< near top ");
  EXPECT_EQ(notes.Depth, 0);
}

TEST_F(WorldViewTest, AFighterSwingsTheWeaponThatItCarries) {
  DrawFighter(notes, "Hero+Item_Weapon_07", {500, 500}, 200);
  EXPECT_EQ(notes.Names, "Cape Hero Item_Weapon_07 ");
  const auto weapon = [this](const FighterPose& pose) {
    DrawFighter(notes, "Hero+Item_Weapon_07", {500, 500}, 200, pose);
    return notes.Last.Center();
  };
  const Vec2 carried = weapon({}), struck = weapon({.Swing = 60}), other = weapon({.Swing = 60, .LooksLeft = true});
  EXPECT_GT(struck.X, carried.X + 25);
  EXPECT_GT(struck.Y, carried.Y + 50);
  EXPECT_NEAR(500 - other.X, struck.X - 500, 0.01);
  EXPECT_EQ(notes.Depth, 0);
}

TEST_F(WorldViewTest, ABodyIsSeenBetweenTwoSteps) {
  Object& object = Place("hero", {0, 0});
  object.Add<Body>().MovePosition({1, 0});
  Physics::Get().Step();
  Time.StepShare = 0.25;
  DrawWorld(notes, camera);
  EXPECT_NEAR(notes.Last.Center().X, 540 + 0.25 * camera.PixelsPerUnit(), 0.01);
}

TEST_F(WorldViewTest, TheCameraReachesItsTargetAndKeepsItsPlaceWithoutOne) {
  Object& hero = Place("hero", {3, 4});
  camera.AddTarget(hero);
  camera.AddTarget(hero);
  Run(1.2);
  EXPECT_NEAR(camera.ToCanvas({3, 4}).X, 540, 3);
  camera.RemoveTargets();
  EXPECT_FALSE(camera.HasTarget(hero));
  camera.MoveInstantly({-1, 2});
  Run(1);
  EXPECT_EQ(camera.ToCanvas({-1, 2}), Vec2(540, 960));

  camera.SizeTo(20, 1);
  camera.SizeTo(10, 0.5);
  Run(1);
  EXPECT_EQ(camera.ToCanvas({0, 0}), Vec2(540 + 96, 960 + 192));
  EXPECT_EQ(camera.ToWorld(camera.ToCanvas({7, 8})), Vec2(7, 8));

  camera.Shake(0.2, {3, 3}, 6, 0.07f);
  Run(0.05);
  EXPECT_NE(camera.ToCanvas({-1, 2}), Vec2(540, 960));
  Run(0.15);
  EXPECT_EQ(camera.ToCanvas({-1, 2}), Vec2(540, 960));
  Time.Scale = 0;
  camera.Shake(0, {3, 3}, 6, 0.07f);  // is over before it begins, also while the game stands still
  Run(0.05);
  EXPECT_EQ(camera.ToCanvas({-1, 2}), Vec2(540, 960));
}

TEST_F(WorldViewTest, TheCameraRestsUntilItsTargetHasGoneSomeWay) {
  Object& hero = Place("hero", {0, 0});
  camera.AddTarget(hero);
  Run(1);
  for (const float step : {0.3f, -0.3f, 0.1f}) {
    hero.SetPosition({step, step});
    Run(0.5);
    EXPECT_EQ(camera.ToCanvas({0, 0}), Vec2(540, 960));
  }
  hero.SetPosition({2, 0});
  Run(0.05);
  const float first = 540 - camera.ToCanvas({0, 0}).X;
  Run(0.05);
  EXPECT_GT(540 - camera.ToCanvas({0, 0}).X, 2 * first);  // it starts softly
  Run(1.5);
  EXPECT_NEAR(camera.ToCanvas({2, 0}).X, 540, 1);
}

TEST_F(WorldViewTest, TheCameraFollowsNoFurtherThanToTheEdgeOfTheGround) {
  camera.Tilt = 0.5f;
  camera.Low = {-10, -30};
  camera.High = {10, 30};
  camera.AddTarget(Place("hero", {50, -100}));
  Run(3);
  EXPECT_NEAR(camera.ToCanvas({10, 0}).X, 1080, 1);
  EXPECT_NEAR(camera.ToCanvas({0, -30}).Y, 1920, 1);
  EXPECT_EQ(camera.ToWorld(camera.ToCanvas({8, -28})), Vec2(8, -28));
}

TEST_F(WorldViewTest, ALongerCanvasShowsMoreOfTheWorldAtTheSameSize) {
  camera.Foot = 500;
  const float unit = camera.PixelsPerUnit();
  FitCanvas(1080, 2400);
  EXPECT_EQ(camera.PixelsPerUnit(), unit);
  EXPECT_EQ(camera.ToCanvas(camera.GetObject().Position().Flat()), Vec2(540, 950));
  FitCanvas(1080, 1920);
}

TEST_F(WorldViewTest, AnEffectPlaysEachTimeItIsShown) {
  Object& object = Scenes::Get().Current().AddChild("Hit");
  object.Add<EffectPlayer>("Effect_Player_Attacked");
  for (int i = 0; i < 2; ++i) {
    notes.Ellipses = 0;
    object.SetActive(true);
    DrawWorld(notes, camera);
    EXPECT_EQ(notes.Ellipses, 7);
    Run(1);
    DrawWorld(notes, camera);
    DrawWorld(notes, camera);
    EXPECT_EQ(notes.Ellipses, 7);
    object.SetActive(false);
  }
}

}  // namespace
}  // namespace Tovalen
