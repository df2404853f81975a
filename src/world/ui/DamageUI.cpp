#include "world/ui/DamageUI.h"

#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/UIRect.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

Screen<DamageUIManager> DamageUIMgr{"DamageUI"};

namespace {

constexpr double Lifetime = 0.8;  // seconds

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
  int Count = 1;  // so many were hit as hard
  float Drift = 0;  // to the side, while it flies, in pixels
  float Line = 0;  // so far above its place, in pixels, beside those that were there before

  float Age() const { return static_cast<float>((Time.Game - Since) / Lifetime) / Look->Seconds; }
};

constexpr float DriftWay = 46, RiseWay = 96;  // pixels
constexpr float UpperEnd = 470;  // of where they begin: below the bars
constexpr float FreeWidth = 760;  // between the buttons on both sides

// Draws all numbers itself: many come each second, and each lives shortly.
class FlyingNumbers final : public Widget {
 public:
  void Add(FlyingNumber number) {
    std::erase_if(numbers, [](const FlyingNumber& old) { return old.Age() >= 1; });
    const bool isOfHit = number.Look != &Looks[LevelUp];
    if (isOfHit) LeaveTheHero(number);
    if (isOfHit && Join(number)) return;
    if (numbers.size() >= Most) numbers.pop_front();
    FindRoom(number);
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
  static constexpr size_t Most = 10;
  static constexpr float Farthest = 300;  // from the hit, in pixels

  static Vec2 PlaceOf(const FlyingNumber& number, const FollowCamera& camera) {
    const Vec2 place = camera.ToCanvas(number.Place) - Vec2{0, number.Height * camera.PixelsPerUnit()};
    const float room = std::max((FreeWidth - WidthOf(number)) / 2 - DriftWay, 0.f), middle = CanvasWidth / 2;
    return {std::clamp(place.X, middle - room, middle + room), std::max(place.Y, UpperEnd) - number.Line};
  }

  // Above those that were there before, or below them where the bars begin: over a tall boss.
  void FindRoom(FlyingNumber& number) const {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return;
    for (float away = 0; away < Farthest; away += number.Look->Size / 2) {
      for (const float line : {away, -away}) {
        number.Line = line;
        const bool isFree =
            std::ranges::none_of(numbers, [&](const FlyingNumber& old) { return Touch(old, number, *camera); });
        if (isFree && PlaceOf(number, *camera).Y >= UpperEnd) return;
      }
    }
  }

  // One blow shows one number, and the next that is as hard counts it up: it leaps anew.
  bool Join(const FlyingNumber& number) {
    constexpr double oneBlow = 0.05, nextBlow = 0.4;
    constexpr float near = 1;  // world units
    const auto known = std::ranges::find_if(numbers, [&](const FlyingNumber& old) {
      if (old.Look != number.Look || old.Words != number.Words) return false;
      const double later = number.Since - old.Since;
      return later < oneBlow || (later < nextBlow && Distance(old.Place, number.Place) < near);
    });
    if (known == numbers.end()) return false;
    ++known->Count;
    if (number.Since - known->Since >= oneBlow) known->Since = number.Since;
    return true;
  }

  // Away from the hero, and from his outline to begin with.
  static void LeaveTheHero(FlyingNumber& number) {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
    if (!camera || !hero) return;
    const float unit = camera->PixelsPerUnit();
    const float height = hero->ObjectEnt->BodySprite->Size * hero->GetObject().Scale().Y * unit;
    const Vec2 away = PlaceOf(number, *camera) - camera->ToCanvas(hero->ObjectEnt->Position().Flat());
    const float side = away.X < 0 ? -1.f : 1.f;
    number.Drift = DriftWay * side;
    const float apart = height / 2 + WidthOf(number) / 2;
    const bool isOnHim = std::abs(away.X) < apart && away.Y > -1.15f * height && away.Y < 0;
    if (isOnHim) number.Place.X += (side * apart - away.X) / unit;
  }

  static float WidthOf(const FlyingNumber& number) {
    const float times = number.Count > 1 ? 2 : 0.f;  // small letters
    return number.Look->Size * (static_cast<float>(number.Words.size()) + times + 0.5f) * 0.6f;
  }

  // It rises ever slower.
  static Vec2 WayAt(float age, const FlyingNumber& number) {
    return Vec2{number.Drift, -RiseWay} * (1 - (1 - age) * (1 - age) * (1 - age));
  }

  // Now, or as long as the old one can be read: the new one follows it.
  static bool Touch(const FlyingNumber& old, const FlyingNumber& fresh, const FollowCamera& camera) {
    constexpr float readable = 0.8f;
    const float age = old.Age();
    return std::ranges::any_of(std::array{0.f, std::max(readable - age, 0.f)}, [&](float later) {
      const Vec2 apart = PlaceOf(old, camera) + WayAt(age + later, old) - PlaceOf(fresh, camera) - WayAt(later, fresh);
      return std::abs(apart.X) < (WidthOf(old) + WidthOf(fresh)) / 2 &&
             std::abs(apart.Y) < (old.Look->Size + fresh.Look->Size) / 2;
    });
  }

  // It leaps out of the hit, rises and fades.
  static void DrawNumber(Painter& painter, const FlyingNumber& number, Vec2 place) {
    constexpr float leap = 0.16f, leapScale = 1.5f, fadeFrom = 0.6f;
    constexpr float largeEnough = 1.2f;  // for the leap: what is turned has to be drawn anew anyway
    const float age = number.Age();
    const float scale = age < leap ? leapScale + (1 - leapScale) * age / leap : 1;
    const float fading = age < fadeFrom ? 1 : (1 - age) / (1 - fadeFrom);
    const NumberLook& look = *number.Look;
    const float made = look.Turn != 0 ? largeEnough : 1, size = look.Size * made;
    painter.PushAlpha(fading);
    painter.PushTransform(place, Vec2{scale, scale} / made, look.Turn, WayAt(age, number));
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
