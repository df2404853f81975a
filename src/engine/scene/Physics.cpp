#include "engine/scene/Physics.h"

#include "engine/loop/FrameTime.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {

namespace {

template <class T>
void Forget(std::vector<T*>& list, const T* gone) {
  const auto last = std::find(list.rbegin(), list.rend(), gone);
  if (last != list.rend()) list.erase(std::next(last).base());
}

// Never less than the length of the way.
float AcrossAndUp(Vec2 way) {
  return std::abs(way.X) + std::abs(way.Y);
}

}  // namespace

Collider::Collider(Vec2 size, ColliderShape shape, bool isTrigger)
    : Size(size), Shape(shape), IsTrigger(isTrigger), number(Physics::Get().made++) {
  Physics::Get().newcomers.push_back(this);
}

Collider::~Collider() {
  Physics& physics = Physics::Get();
  for (auto* list : {&physics.colliders, &physics.triggers, &physics.stops, &physics.newcomers}) Forget(*list, this);
}

void Collider::OnEnable() {
  Physics& physics = Physics::Get();
  physics.areWallsKnown = false;
  const auto place = std::ranges::lower_bound(physics.colliders, number, {}, &Collider::number);
  if (place == physics.colliders.end() || *place != this) physics.colliders.insert(place, this);
}

void Collider::OnDisable() {
  Physics& physics = Physics::Get();
  physics.areWallsKnown = false;
  Forget(physics.colliders, this);
  inside.clear();
}

Body::~Body() {
  Forget(Physics::Get().bodies, this);
}

void Body::OnEnable() {
  std::vector<Body*>& bodies = Physics::Get().bodies;
  if (std::ranges::find(bodies, this) == bodies.end()) bodies.push_back(this);
}

void Body::OnDisable() {
  Forget(Physics::Get().bodies, this);
  isMoving = false;
  strides = 0;
  lastWay = {};
  freeReach = 0;
}

void Body::MovePosition(Vec2 target) {
  isMoving = true;
  from = GetObject().Position().Flat();
  to = target;
  Stop();
}

void Body::Walk(Vec2 way, int steps, const Component& whoSends) {
  stride = way;
  strides = steps;
  sender = &whoSends;
  Scenes::Get().Rest(whoSends);
}

void Body::Stop() {
  if (std::exchange(strides, 0) > 0) Scenes::Get().Wake(*sender);
}

Vec2 Body::Lag() const {
  return lastWay * static_cast<float>(Time.StepShare - 1);
}

Physics& Physics::Get() {
  static Physics* const physics = new Physics;  // outlives every static object
  return *physics;
}

inline Physics::Outline Physics::OutlineOf(const Collider& collider) {
  const Object& object = collider.GetObject();
  const Vec2 scale = object.Scale().Flat();
  const Vec2 center = object.Position().Flat() + Vec2{collider.Offset.X * scale.X, collider.Offset.Y * scale.Y};
  const Vec2 half{std::abs(collider.Size.X * scale.X) / 2, std::abs(collider.Size.Y * scale.Y) / 2};
  const float radius = collider.Shape == ColliderShape::Capsule ? std::min(half.X, half.Y) : 0;
  return {center, {half.X - radius, half.Y - radius}, radius};
}

Vec2 Physics::Gap(const Outline& a, const Outline& b) {
  return {std::abs(a.Center.X - b.Center.X) - a.Half.X - b.Half.X,
          std::abs(a.Center.Y - b.Center.Y) - a.Half.Y - b.Half.Y};
}

bool Physics::Touch(const Outline& a, const Outline& b) {
  const Vec2 gap = Gap(a, b);
  const float apart = a.Radius + b.Radius;
  if (gap.X > apart || gap.Y > apart) return false;  // as nearly all are
  return Vec2{std::max(gap.X, 0.f), std::max(gap.Y, 0.f)}.Length() <= apart;
}

size_t Physics::Overlap(const Outline& area, std::vector<Collider*>& found, size_t atMost) const {
  found.clear();
  for (Collider* collider : colliders) {
    if (found.size() >= atMost) break;
    if (collider->GetObject().IsActiveInHierarchy() && Touch(area, OutlineOf(*collider))) found.push_back(collider);
  }
  return found.size();
}

size_t Physics::OverlapCircle(Vec2 center, float radius, std::vector<Collider*>& found, size_t atMost) const {
  return Overlap({center, {}, radius}, found, atMost);
}

void Physics::Step() {
  FindWalls();
  MoveBodies();
  for (size_t i = 0; i < triggers.size(); ++i) {
    const Object& object = triggers[i]->GetObject();
    if (object.IsActiveInHierarchy() && object.HearsTriggers()) TellTrigger(*triggers[i]);
  }
}

void Physics::FindWalls() {
  if (std::exchange(areWallsKnown, true)) return;
  for (Collider* collider : std::exchange(newcomers, {})) {
    if (collider->IsTrigger) {
      triggers.push_back(collider);
    } else if (collider->GetObject().Tag == "Wall") {
      stops.push_back(collider);
    }
  }
  std::vector<Outline> now;
  for (const Collider* collider : stops) {
    if (collider->GetObject().IsActiveInHierarchy()) now.push_back(OutlineOf(*collider));
  }
  if (now == walls) return;
  walls = std::move(now);
  ++wallsChanged;
}

// Straight to the nearest wall.
float Physics::FreeWay(const Outline& outline) const {
  float free = std::numeric_limits<float>::max();
  for (const Outline& wall : walls) {
    const Vec2 gap = Gap(outline, wall);
    free = std::min(free, std::max(gap.X, gap.Y) - outline.Radius - wall.Radius);
  }
  return free;
}

// Most are far from all walls.
void Physics::MoveBodies() {
  for (Body* body : bodies) {
    const bool isOrdered = std::exchange(body->isMoving, false);
    const bool isWalking = !isOrdered && body->strides > 0;
    if (isWalking && --body->strides == 0) Scenes::Get().Wake(*body->sender);
    if (!isOrdered && (!isWalking || body->stride == Vec2())) {
      body->lastWay = {};
      continue;
    }
    Object& object = body->GetObject();
    const Vec3 position = object.Position();
    const Vec2 from = position.Flat();
    if (isOrdered && from != body->from) {
      body->lastWay = {};
      continue;
    }
    Vec2 to = isOrdered ? body->to : from + body->stride;
    const bool isFree = body->wallsKnown == wallsChanged && AcrossAndUp(to - body->freeMiddle) < body->freeReach;
    if (!isFree) to = UpToWalls(*body, from, to);
    object.SetPosition({to, position.Z});
    body->lastWay = to - from;
  }
}

Vec2 Physics::UpToWalls(Body& body, Vec2 from, Vec2 to) const {
  if (!body.collider) body.collider = body.GetObject().GetInChildren<Collider>();
  const Collider* collider = body.collider.Get();
  if (!collider || collider->IsTrigger || walls.empty()) return to;

  Outline outline = OutlineOf(*collider);
  const Vec2 way = to - from;
  body.wallsKnown = wallsChanged;
  body.freeMiddle = from;
  body.freeReach = FreeWay(outline);
  if (AcrossAndUp(way) < body.freeReach) return to;

  // In parts so short that it can't jump over a wall.
  const Vec2 offset = outline.Center - from;
  const float reach = std::max(std::min(outline.Half.X, outline.Half.Y) + outline.Radius, 0.01f);
  const int parts = std::clamp(static_cast<int>(std::ceil(way.Length() / reach)), 1, 1000);
  for (int i = 0; i < parts; ++i) {
    outline.Center += way / static_cast<float>(parts);
    for (const Outline& wall : walls) {
      if (!Touch(outline, wall)) continue;
      const Vec2 gap = Gap(outline, wall);
      const float apart = outline.Radius + wall.Radius;
      const Vec2 side{outline.Center.X < wall.Center.X ? -1.f : 1.f, outline.Center.Y < wall.Center.Y ? -1.f : 1.f};
      const float corner = gap.Length();
      if (gap.X > 0 && gap.Y > 0) {
        const float push = (apart - corner) / corner;
        outline.Center += {side.X * gap.X * push, side.Y * gap.Y * push};
      } else if (gap.X > gap.Y) {
        outline.Center.X += side.X * (apart - gap.X);
      } else {
        outline.Center.Y += side.Y * (apart - gap.Y);
      }
    }
  }
  return outline.Center - offset;
}

void Physics::TellTrigger(Collider& trigger) {
  Object& object = trigger.GetObject();
  Overlap(OutlineOf(trigger), touched, colliders.size());
  std::vector<Ref<Object>> now;
  for (const Collider* collider : touched) {
    const Ref<Object> other = collider->GetObject();
    if (other.Get() != &object && std::find(now.begin(), now.end(), other) == now.end()) now.push_back(other);
  }
  const std::vector<Ref<Object>> before = std::exchange(trigger.inside, now);
  const auto has = [](const auto& list, const Ref<Object>& one) {
    return std::find(list.begin(), list.end(), one) != list.end();
  };
  // Whoever is told may hide the object or give it back: then it hears no more.
  const auto isHearing = [&object, life = object.GetLife()] { return life.IsOn() && object.IsActiveInHierarchy(); };
  const auto tell = [&](auto callback, Object& other) {
    for (size_t i = 0; isHearing() && i < object.Components().size(); ++i) {
      object.Components()[i]->Tell(callback, other);
    }
  };
  for (const Ref<Object>& other : before) {
    if (other && !has(now, other)) tell(&Component::OnTriggerExit, *other);
  }
  for (const Ref<Object>& other : now) {
    if (other) tell(has(before, other) ? &Component::OnTriggerStay : &Component::OnTriggerEnter, *other);
  }
}

}  // namespace Tovalen
