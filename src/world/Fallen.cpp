#include "world/Fallen.h"

#include "engine/draw/Fighter.h"
#include "engine/draw/Pictures.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

constexpr size_t Most = 12, MostDozing = 60;  // then the oldest goes
constexpr int Crowd = 6;  // with more at a time they go sooner
constexpr float LifeInCrowd = 0.75f, FadeSeconds = 0.25f;
constexpr float Flight = 0.92f;  // of its height, as the clip has it
constexpr float BesideHero = 1.45f;  // there the flight begins, out of his outline

// In seconds: it is white, it lies and snores, it is gone.
struct Course {
  std::string_view Clip;
  float White, Down, Life;
};
constexpr Course Courses[] = {
    {"Beaten", 0.06f, Fallen::SecondsToGround, 1.25f}, {"Fall", 0.14f, 0.8f, 1.45f}, {"Doze", 0, 0.3f, 1.4f}};

constexpr float StarSeconds = 0.16f;
constexpr double OneBlow = 0.05;  // those hit within this time have one star together
constexpr float CrownFrom = 0.2f, CrownTo = 0.95f;

constexpr Color Shadow{13, 42, 26, 102};

float Share(float time, float from, float to) {
  return std::clamp((time - from) / (to - from), 0.f, 1.f);
}

Rect Around(Vec2 middle, float side) {
  return {middle.X - side / 2, middle.Y - side / 2, side, side};
}

// What grows is made once, in its greatest size.
void DrawGrowing(Painter& painter, std::string_view picture, Vec2 middle, float greatest, float share,
                 const PictureLook& look = {}) {
  painter.PushTransform(middle, Vec2{1, 1} * share, 0, {});
  painter.Picture(picture, Around(middle, greatest), look);
  painter.Pop();
}

}  // namespace

// The pictures take turns.
Fallen& Fallen::Take(size_t most) {
  std::vector<Ref<Fallen>>& all = WorldManager::GetInstance().FallenList;
  std::erase_if(all, [](const Ref<Fallen>& one) { return !one; });
  const bool isFree = !all.empty() && all.front()->Age() >= all.front()->life;
  if (!isFree && all.size() < most) return *all.emplace_back(Scenes::Get().Current().AddChild("Fallen").Add<Fallen>());
  std::ranges::rotate(all, all.begin() + 1);
  return *all.back();
}

void Fallen::Begin(const MonsterEntity& monster, Kind of, Vec2 place, Vec2 thrown) {
  const Sprite& body = *monster.ObjectEnt->BodySprite;
  kind = of;
  picture = body.Picture;
  size = body.Size * std::abs(body.GetObject().Scale().Y);
  way = thrown;
  looksLeft = body.GetObject().Scale().X > 0;
  isMirrored = looksLeft == body.LooksRight;
  since = Time.Game;
  life = Courses[kind].Life;
  hasStar = false;
  GetObject().SetPosition(place);
}

void Fallen::Show(const MonsterEntity& monster, Vec3 from) {
  int awake = 0;
  bool isFirst = true;
  for (const Ref<Fallen>& one : WorldManager::GetInstance().FallenList) {
    if (!one) continue;
    awake += one->Age() < one->life;
    isFirst = isFirst && Time.Game > one->since + OneBlow;
  }
  const Vec2 place = monster.ObjectEnt->BodyObject->Position().Flat(), away = place - from.Flat();
  const float distance = away.Length();
  const Vec2 way = distance > 0.2f ? away / distance : Vec2{monster.IsFlip ? -1.f : 1.f, 0};
  const bool isAtHero = !monster.IsBoss && distance < BesideHero;
  Fallen& own = Take(Most);
  own.Begin(monster, monster.IsBoss ? Boss : Beaten, isAtHero ? from.Flat() + way * BesideHero : place, way);
  own.hasStar = isFirst;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  own.blade = hero ? hero->ObjectEnt->BodySprite->Blade : BladeLight();
  if (!monster.IsBoss && awake >= Crowd) own.life = LifeInCrowd;
}

void Fallen::ShowDozing(const MonsterEntity& monster, double after) {
  const Vec2 place = monster.ObjectEnt->BodyObject->Position().Flat();
  Fallen& own = Take(MostDozing);
  own.Begin(monster, Dozing, place, {monster.IsFlip ? 1.f : -1.f, 0});
  own.since += after;
}

void Fallen::HideAll() {
  for (const Ref<Fallen>& one : WorldManager::GetInstance().FallenList) {
    if (one) one->since = -1000;
  }
}

std::vector<Vec2> Fallen::Places() {
  std::vector<Vec2> places;
  for (const Ref<Fallen>& one : WorldManager::GetInstance().FallenList) {
    if (!one || one->kind != Beaten || one->Age() > one->life - FadeSeconds) continue;
    places.push_back(one->GetObject().Position().Flat() + one->way * (Flight * one->size));
  }
  return places;
}

float Fallen::Age() const {
  return static_cast<float>(Time.Game - since);
}

// Struck down in front of everybody, but not in front of the hero when it was behind him; then among the others; at last
// below them.
int Fallen::OrderNow() const {
  constexpr float justNow = 0.18f, behind = 0.35f;
  if (kind == Beaten && Age() < justNow && way.Y < behind) return Struck;
  return Age() < Courses[kind].Down ? Standing : OnGround;
}

void Fallen::Draw(Painter& painter, const FollowCamera& camera) {
  const float age = Age();
  if (age >= life) return;
  const Course& course = Courses[kind];
  const ClipPose pose = PoseOf("Anybody", course.Clip, age);
  const float side = size * camera.PixelsPerUnit(), direction = way.X < 0 ? -1.f : 1.f;
  const Vec2 ground = camera.ToCanvas(GetObject().Position().Flat() + way * (pose.Move.X * size));
  const Vec2 middle = ground - Vec2{0, side / 2};
  const bool isWhite = age >= 0 && age < course.White;

  painter.PushAlpha(1 - Share(age, life - FadeSeconds, life));
  const float width = side * 0.9f, height = side * 0.2f;
  painter.Ellipse({ground.X - width / 2, ground.Y - height / 2, width, height}, Shadow);
  painter.PushTransform(kind == Boss ? ground : middle, pose.Size, direction * pose.Turn, {0, -pose.Move.Y * side});
  DrawFighter(painter, picture, ground, side,
              {.LooksLeft = looksLeft, .Mirror = isMirrored, .White = isWhite, .Asleep = age > course.White});
  painter.Pop();
  if (hasStar && age < StarSeconds) DrawStar(painter, middle, side);
  if (kind == Boss) DrawCrown(painter, ground, side);
  if (age > course.Down) DrawSnore(painter, ground, side);
  painter.Pop();
}

// On the side from which the blow came.
void Fallen::DrawStar(Painter& painter, Vec2 middle, float side) const {
  constexpr Color plain{255, 196, 60};
  constexpr float growth = 0.5f;  // of its arc's
  constexpr float begin = 0.8f, speed = 4, end = begin + speed * StarSeconds;
  const bool isPlain = blade.Size <= 1;
  const float age = Age(), grown = 1 + (blade.Size - 1) * growth;
  const float star = side * grown * (kind == Boss ? 0.55f : 1) * end, share = (begin + speed * age) / end;
  const Vec2 at = middle - Vec2{way.X, -way.Y} * (side * (kind == Boss ? 0.16f : 0.4f));
  painter.PushAlpha(std::min(1.f, 2 - 2 * age / StarSeconds));
  DrawGrowing(painter, "Hit_Star", at, star, share, {.Tint = isPlain ? plain : blade.Edge, .Turn = 20});
  DrawGrowing(painter, "Hit_Star", at, star, share * 0.64f);
  painter.Pop();
}

// Slides off the head, rolls and comes to rest beside it.
void Fallen::DrawCrown(Painter& painter, Vec2 ground, float side) const {
  const std::optional<BodyParts::Thing>& crown = Pictures::PartsOf(picture).Crown;
  const float age = Age();
  if (!crown || age < Courses[Boss].White) return;
  const float gone = Share(age, CrownFrom, CrownTo), direction = way.X < 0 ? -1.f : 1.f;
  const Vec2 start{(crown->At.X - 0.5f) * (isMirrored ? -1.f : 1.f), 1 - crown->At.Y};
  const Vec2 end{direction * 0.56f, crown->Size * 0.4f};
  const float hop = 0.9f * gone * (1 - gone) + 0.06f * gone * std::abs(std::sin(9 * gone));
  const Vec2 place{start.X + (end.X - start.X) * gone, start.Y + (end.Y - start.Y) * gone * gone + hop * 0.5f};
  painter.Picture("Crown", Around(ground + Vec2{place.X, -place.Y} * side, crown->Size * side),
                  {.Turn = crown->Turn + direction * 360 * gone});
}

void Fallen::DrawSnore(Painter& painter, Vec2 ground, float side) const {
  const float risen = Share(Age(), Courses[kind].Down, life), direction = way.X < 0 ? -1.f : 1.f;
  constexpr float growth = 0.7f;
  const float letters = side * (kind == Boss ? 0.22f : 0.28f) * (1 + growth);
  const Vec2 at{(kind == Boss ? 0.12f : direction * 0.34f) + 0.08f * std::sin(risen * 7),
                (kind == Boss ? 0.7f : 0.62f) + risen / 2};
  DrawGrowing(painter, "💤", ground + Vec2{at.X, -at.Y} * side, letters, (1 + growth * risen) / (1 + growth));
}

}  // namespace Tovalen
