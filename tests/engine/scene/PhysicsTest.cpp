#include "engine/scene/Physics.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {
namespace {

class PhysicsTest : public testing::Test {
 protected:
  ~PhysicsTest() override { Scenes::Get().Clear(); }

  Object& Place(std::string name, Vec2 at, Vec2 size, ColliderShape shape = ColliderShape::Capsule) {
    Object& object = Scenes::Get().Current().AddChild(std::move(name));
    object.SetPosition(at);
    object.Add<Collider>(size, shape);
    return object;
  }

  std::string Names() const {
    std::string names;
    for (const Collider* collider : found) names += collider->GetObject().Name;
    return names;
  }

  Physics& physics = Physics::Get();
  std::vector<Collider*> found;
};

TEST_F(PhysicsTest, FindsShapesAndNotCentresInTheOrderOfCreation) {
  Place("a", {2, 0}, {1, 2});
  Place("b", {0, 0}, {1, 1}, ColliderShape::Box).Get<Collider>()->IsTrigger = true;
  Object& hidden = Place("c", {0, 0}, {1, 1});
  Object& big = Place("d", {5, 0}, {1, 1});
  hidden.SetActive(false);
  big.LocalScale = {-4, 4, 1};
  struct {
    Vec2 At;
    float Radius;
    const char* Names;
  } const cases[] = {{{0, 0}, 1.4f, "b"},        {{0, 0}, 1.5f, "ab"},   {{0, 0}, 3, "abd"}, {{0.6f, 0.6f}, 0.13f, ""},
                     {{0.6f, 0.6f}, 0.15f, "b"}, {{2.4f, 1}, 0.13f, ""}, {{20, 0}, 1, ""}};
  for (const auto& [at, radius, names] : cases) {
    EXPECT_EQ(physics.OverlapCircle(at, radius, found), std::string_view(names).size());
    EXPECT_EQ(Names(), names) << at.X << " " << radius;
  }
  physics.OverlapCircle({}, 100, found, 2);
  EXPECT_EQ(Names(), "ab");
}

TEST_F(PhysicsTest, MovesABodyInTheNextStepToWhereItWasSentLast) {
  Object& fighter = Place("fighter", {0, 0}, {1, 1});
  Body& body = fighter.Add<Body>();
  fighter.LocalPosition.Z = 3;
  Place("other", {1, 0}, {1, 1});
  body.MovePosition({9, 9});
  body.MovePosition({1, 0});
  EXPECT_EQ(fighter.Position(), Vec3(0, 0, 3));
  physics.Step();
  EXPECT_EQ(fighter.Position(), Vec3(1, 0, 3));  // fighters don't stop each other

  body.MovePosition({2, 0});
  fighter.SetPosition({50, 0});
  physics.OverlapCircle({50, 0}, 0.1f, found);
  EXPECT_EQ(Names(), "fighter");
  physics.Step();
  EXPECT_EQ(fighter.Position().X, 50);
}

TEST_F(PhysicsTest, AWallStopsABodyHoweverFastAndLetsItSlide) {
  Object& fighter = Place("fighter", {0, 0}, {1, 1});
  Body& body = fighter.Add<Body>();
  Place("wall", {3, 0}, {0.2f, 10}, ColliderShape::Box).Tag = "Wall";
  body.MovePosition({20, 2});
  physics.Step();
  EXPECT_NEAR(fighter.Position().X, 2.4, 1e-3);
  EXPECT_NEAR(fighter.Position().Y, 2, 1e-3);
  fighter.Get<Collider>()->IsTrigger = true;
  body.MovePosition({20, 2});
  physics.Step();
  EXPECT_EQ(fighter.Position().X, 20);
}

struct Sight : Component {
  void OnTriggerEnter(Object& other) override { Log += "+" + other.Name; }
  void OnTriggerStay(Object& other) override { Log += "=" + other.Name; }
  void OnTriggerExit(Object& other) override { Log += "-" + other.Name; }
  std::string Log;
};

TEST_F(PhysicsTest, ATriggerTellsWhoEntersStaysAndLeaves) {
  Object& area = Place("area", {0, 0}, {4, 4});
  area.Get<Collider>()->IsTrigger = true;
  Sight& sight = area.Add<Sight>();
  Object& a = Place("a", {10, 0}, {1, 1});
  Object& b = Place("b", {1, 0}, {1, 1});
  physics.Step();
  a.SetPosition({2, 0});
  physics.Step();
  a.SetPosition({3, 0});
  b.BeginNewLife();  // given back and lent again between two steps: another one came in
  physics.Step();
  b.SetActive(false);
  physics.Step();
  EXPECT_EQ(sight.Log, "+b+a=b-a+b-b");
}

TEST_F(PhysicsTest, ATriggerThatHidesItselfHearsNoMore) {
  struct Bullet : Sight {
    void OnTriggerEnter(Object& other) override {
      Sight::OnTriggerEnter(other);
      GetObject().SetActive(false);
    }
  };
  Object& object = Place("bullet", {0, 0}, {4, 4});
  object.Get<Collider>()->IsTrigger = true;
  const Bullet& bullet = object.Add<Bullet>();
  Place("a", {1, 0}, {1, 1});
  Place("b", {1, 0}, {1, 1});
  physics.Step();
  EXPECT_EQ(bullet.Log, "+a");
}

}  // namespace
}  // namespace Tovalen
