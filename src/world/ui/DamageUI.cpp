#include "world/ui/DamageUI.h"

#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/UIRect.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

Screen<DamageUIManager> DamageUIMgr{"DamageUI"};

namespace {

constexpr double Lifetime = 0.8;  // seconds
constexpr float MostWidth = 248;  // pixels: there is room beside the hero

struct NumberLook {
  float Size;
  Color Top, Foot;
  float Turn = 0;
  float Seconds = 1;  // times the usual life
};

// Plain hits by their strength, then those of skills; a new level comes last.
constexpr size_t Strengths = 4, LevelUp = 2 * Strengths;
constexpr std::array<NumberLook, LevelUp + 1> Looks{{
    {46, {255, 255, 255}, {214, 224, 250}},
    {68, {255, 247, 176}, {255, 150, 31}, -5},
    {78, {255, 214, 150}, {255, 66, 60}, -6},
    {90, {255, 200, 250}, {186, 70, 255}, -7},
    {54, {232, 251, 255}, {127, 208, 255}},
    {70, {200, 244, 255}, {52, 150, 255}, -5},
    {80, {190, 214, 255}, {84, 92, 255}, -6},
    {92, {250, 206, 255}, {150, 76, 255}, -7},
    {104, {255, 250, 190}, {255, 168, 28}, 0, 2},
}};

struct FlyingNumber {
  std::string Words;
  Vec2 Place;
  float Height;  // above it, in world units
  const NumberLook* Look;
  double Since;
  float UpperEnd = 470;  // it begins further down, in pixels: below the bars
  float Scale = 1;
  double CountedAt = Since;  // the last blow that was as hard
  int Count = 1;  // so many were hit
  float Drift = 0;  // to the side, while it flies, in pixels
  // So far beside and above its place, in pixels: off faces, and off those that were there before.
  float Aside = 0, Line = 0;

  bool IsOfHit() const { return Look != &Looks[LevelUp]; }

  // Of its life, since then: 1 is its end.
  float Share(double since) const { return static_cast<float>((Time.Game - since) / Lifetime) / Look->Seconds; }
  float Age() const { return Share(CountedAt); }

  // Long ones are smaller: none takes more than a side of the hero.
  float Size() const { return Scale * (IsOfHit() ? std::min(Look->Size, MostWidth / Letters()) : Look->Size); }
  float Width() const { return Size() * Letters(); }

 private:
  float Letters() const { return 0.58f * static_cast<float>(Words.size()) + 1.4f; }  // and room for how many: ×14
};

constexpr float DriftWay = 46, RiseWay = 96;  // pixels
constexpr float AboveFoot = 170;  // of the view: further down none begins
constexpr float FreeWidth = 760;  // between the buttons on both sides

// Draws all numbers itself: many come each second, and each lives shortly.
class FlyingNumbers final : public Widget {
 public:
  void Add(FlyingNumber number) {
    std::erase_if(numbers, [](const FlyingNumber& old) { return old.Age() >= 1; });
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return;
    if (WorldObjectPeopleSystem::IsAnybodyToMeet()) LeaveThePeople(number, *camera);
    if (number.IsOfHit() && (Join(number) || !FindRoom(number, *camera))) return;  // without room nobody could read it
    if (numbers.size() >= Most) numbers.pop_front();
    numbers.push_back(std::move(number));
  }

  void Draw(Painter& painter, const Rect&) override {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return;
    painter.PushClip(painter.BeyondCanvas(camera->View()));
    for (const FlyingNumber& number : numbers) {
      if (number.Age() < 1) DrawNumber(painter, number, PlaceOf(number, *camera));
    }
    painter.Pop();
  }

 private:
  static constexpr size_t Most = 6;
  static constexpr float Farthest = 300;  // from the hit, in pixels

  static Vec2 PlaceOf(const FlyingNumber& number, const FollowCamera& camera) {
    const Vec2 place = camera.ToCanvas(number.Place) - Vec2{0, number.Height * camera.PixelsPerUnit()};
    const float room = std::max((FreeWidth - number.Width()) / 2 - DriftWay, 0.f), middle = CanvasWidth / 2;
    return {std::clamp(place.X + number.Aside, middle - room, middle + room),
            std::max(place.Y, number.UpperEnd) - number.Line};
  }

  // In a town they stand behind the hero: numbers are smaller there, and rise to his chest at most. A new level is told at
  // his feet.
  static void LeaveThePeople(FlyingNumber& number, const FollowCamera& camera) {
    const Rect hero = OutlineOfHero(camera);
    number.Scale = 0.8f;
    number.UpperEnd = (number.IsOfHit() ? hero.Center().Y : hero.Y + hero.H + number.Size() / 2) + RiseWay;
  }

  // Beside the hero, else over his head or at his feet. It leaves a boss's face, as far as those that were there before let it.
  bool FindRoom(FlyingNumber& number, const FollowCamera& camera) const {
    const Rect hero = OutlineOfHero(camera), bosses = OutlineOfBosses(camera);
    const float lowerEnd = camera.View().H - AboveFoot;
    const Vec2 hit = PlaceOf(number, camera);
    if (bosses.Contains(hit)) {
      LeaveBosses(number, bosses, camera);
    } else {
      StepAside(number, hero, hit.X < hero.Center().X ? -1.f : 1.f, camera);
    }
    for (float far = 0; far < Farthest; far += number.Size() / 2) {
      for (const float line : {far, -far}) {
        number.Line = line;
        const Vec2 place = PlaceOf(number, camera);
        if (place.Y < number.UpperEnd || place.Y > lowerEnd || IsOn(hero, number, place)) continue;
        if (std::ranges::none_of(numbers, [&](const FlyingNumber& old) { return Touch(old, number, camera); })) {
          return true;
        }
      }
    }
    return false;
  }

  // To that side of somebody, and it flies on from there.
  static void StepAside(FlyingNumber& number, const Rect& body, float side, const FollowCamera& camera) {
    const float away = PlaceOf(number, camera).X - body.Center().X, apart = (body.W + number.Width()) / 2;
    number.Drift = DriftWay * side;
    if (std::abs(away) < apart) number.Aside = side * apart - away;
  }

  // Where there is more room beside them; above, if they fill the view.
  static void LeaveBosses(FlyingNumber& number, const Rect& bosses, const FollowCamera& camera) {
    const float sideward = bosses.Center().X - CanvasWidth / 2;
    if (FreeWidth / 2 + std::abs(sideward) - bosses.W / 2 > number.Width() / 2) {
      return StepAside(number, bosses, sideward > 0 ? -1.f : 1.f, camera);
    }
    number.Height += (PlaceOf(number, camera).Y - bosses.Y) / camera.PixelsPerUnit();
  }

  static Rect OutlineOfBosses(const FollowCamera& camera) {
    Rect all;
    for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
      if (entity->MonsterEnt && entity->MonsterEnt->IsBoss) all = all.With(entity->SeenIn(camera));
    }
    return all;
  }

  static Rect OutlineOfHero(const FollowCamera& camera) {
    const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
    if (!hero) return {};
    constexpr float slim = 0.6f;
    const Rect body = hero->ObjectEnt->SeenIn(camera);
    return {body.Center().X - slim * body.W / 2, body.Y, slim * body.W, body.H};
  }

  // One blow shows one number, and the next that is as hard counts it up.
  bool Join(const FlyingNumber& number) {
    constexpr double oneBlow = 0.05, nextBlow = 0.4;
    constexpr float near = 2.5f;  // world units
    const auto known = std::ranges::find_if(numbers, [&](const FlyingNumber& old) {
      if (old.Look != number.Look || old.Words != number.Words) return false;
      const double later = number.Since - old.CountedAt;
      return later < oneBlow || (later < nextBlow && Distance(old.Place, number.Place) < near);
    });
    if (known == numbers.end()) return false;
    ++known->Count;
    if (number.Since - known->CountedAt >= oneBlow) known->CountedAt = number.Since;
    return true;
  }

  // It rises ever slower.
  static Vec2 WayAt(float share, const FlyingNumber& number) {
    const float left = 1 - std::min(share, 1.f);
    return Vec2{number.Drift, -RiseWay} * (1 - left * left * left);
  }

  static bool IsOn(const Rect& hero, const FlyingNumber& number, Vec2 place) {
    return std::ranges::any_of(std::array{0.f, 1.f}, [&](float share) {
      const Vec2 apart = place + WayAt(share, number) - hero.Center();
      return std::abs(apart.X) < (hero.W + number.Width()) / 2 - 1 && std::abs(apart.Y) < (hero.H + number.Size()) / 2;
    });
  }

  // Now, or as long as the old one can be read: the new one follows it.
  static bool Touch(const FlyingNumber& old, const FlyingNumber& fresh, const FollowCamera& camera) {
    constexpr float readable = 0.8f;
    return std::ranges::any_of(std::array{0.f, std::max(readable - old.Age(), 0.f)}, [&](float later) {
      const Vec2 apart = PlaceOf(old, camera) + WayAt(old.Share(old.Since) + later, old) - PlaceOf(fresh, camera) -
                         WayAt(later, fresh);
      return std::abs(apart.X) < (old.Width() + fresh.Width()) / 2 &&
             std::abs(apart.Y) < (old.Size() + fresh.Size()) / 2;
    });
  }

  // It leaps out of the hit, rises and fades; each time it counts up it swells a little.
  static void DrawNumber(Painter& painter, const FlyingNumber& number, Vec2 place) {
    constexpr float leap = 0.16f, leapScale = 0.35f, countScale = 0.1f, fadeFrom = 0.6f;
    constexpr float largeEnough = 1.2f;  // for the leap: what is turned has to be drawn anew anyway
    const float age = number.Age();
    const float more = number.CountedAt > number.Since ? countScale : leapScale;
    const float scale = 1 + more * std::max(1 - age / leap, 0.f);
    const float fading = age < fadeFrom ? 1 : (1 - age) / (1 - fadeFrom);
    const NumberLook& look = *number.Look;
    const float made = look.Turn != 0 ? largeEnough : 1, size = number.Size() * made;
    painter.PushAlpha(fading);
    painter.PushTransform(place, Vec2{scale, scale} / made, look.Turn, WayAt(number.Share(number.Since), number));
    const std::string times = number.Count > 1 ? "<size=70%> ×" + std::to_string(number.Count) + "</size>" : "";
    painter.Text(number.Words + times, {place.X - 400, place.Y - 60, 800, 120},
                 {.Size = size,
                  .Tint = look.Top,
                  .Outline = Ink,
                  .OutlineWidth = size / 9,
                  .Horizontal = AlignX::Center,
                  .Vertical = AlignY::Middle,
                  .Wrap = false,
                  .Foot = look.Foot});
    painter.Pop();
    painter.Pop();
  }

  std::deque<FlyingNumber> numbers;
};

}  // namespace

std::string DamageUIManager::Short(double damage) {
  std::string words = GetWord::ShortNumber(damage);
  const size_t dot = words.find('.');
  if (dot == words.npos) return words;
  const size_t figures = dot < 3 ? 4 - dot : 0;  // behind the dot, and itself
  const size_t end = std::min(words.find_first_not_of("0123456789", dot + 1), words.size());
  return dot + figures < end ? words.erase(dot + figures, end - dot - figures) : words;
}

void DamageUIManager::OnInit() {
  GetObject().Add<FlyingNumbers>();
  GetObject().SetActive(true);
}

// The looks follow the kinds of attack. The hardest blow always looks like a skill.
void DamageUIManager::OnShow(double damage, Vec3 place, AttackTypeEnum attackType, float height) {
  using enum AttackTypeEnum;
  if (attackType == None) return;
  const AttackTypeEnum look = attackType == HyperCritical ? HyperCriticalSkill : attackType;
  const size_t strength = static_cast<size_t>(look) - static_cast<size_t>(Normal);
  Show(Short(damage), place.Flat(), strength, height);
}

void DamageUIManager::OnShowLevelUp(Vec3 place) {
  constexpr float aboveHero = 2.9f;
  Show(GetWord::Key("Lang_Damage_UI_Level_Up"), place.Flat(), LevelUp, aboveHero);
}

void DamageUIManager::Show(const std::string& words, Vec2 place, size_t look, float height) {
  if (GetDataRealTime.IsPowerSaveMode || !GetDataRealTime.IsShowDamage) return;
  GetObject().Get<FlyingNumbers>()->Add({words, place, height, &Looks[look], Time.Game});
}

}  // namespace Tovalen
