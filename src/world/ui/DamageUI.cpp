#include "world/ui/DamageUI.h"

#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/UIRect.h"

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
    {50, {255, 255, 255}, {214, 224, 250}},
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
  float Line = 0;  // above those that were there before, in pixels

  float Age() const { return static_cast<float>((Time.Game - Since) / Lifetime) / Look->Seconds; }
};

// Draws all numbers itself: many come each second, and each lives shortly.
class FlyingNumbers : public Widget {
 public:
  // Above the numbers that fly there already, so that all can be read.
  void Add(FlyingNumber number) {
    constexpr float highest = 300;
    std::erase_if(numbers, [](const FlyingNumber& old) { return old.Age() >= 1; });
    while (number.Line < highest &&
           std::ranges::any_of(numbers, [&](const FlyingNumber& old) { return Touch(old, number); })) {
      number.Line += number.Look->Size / 2;
    }
    numbers.push_back(std::move(number));
  }

  void Draw(Painter& painter, const Rect&) override {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return;
    painter.PushClip(camera->View());
    for (const FlyingNumber& number : numbers) {
      if (number.Age() < 1) DrawNumber(painter, number, PlaceOf(number, *camera));
    }
    painter.Pop();
  }

 private:
  static Vec2 PlaceOf(const FlyingNumber& number, const FollowCamera& camera) {
    return camera.ToCanvas(number.Place) - Vec2{0, number.Height * camera.PixelsPerUnit() + number.Line};
  }

  static bool Touch(const FlyingNumber& a, const FlyingNumber& b) {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return false;
    const Vec2 apart = PlaceOf(a, *camera) - PlaceOf(b, *camera);
    const auto width = [](const FlyingNumber& number) {
      return number.Look->Size * (number.Words.size() + 0.5f) * 0.6f;
    };
    return std::abs(apart.X) < (width(a) + width(b)) / 2 && std::abs(apart.Y) < (a.Look->Size + b.Look->Size) / 2;
  }

  // It leaps out of the hit, rises ever slower and fades.
  static void DrawNumber(Painter& painter, const FlyingNumber& number, Vec2 place) {
    constexpr float rise = 44, leap = 0.22f, leapScale = 1.45f, fadeFrom = 0.6f;
    const float age = number.Age(), slowing = 1 - (1 - age) * (1 - age);
    const float scale = age < leap ? leapScale + (1 - leapScale) * age / leap : 1;
    const float fading = age < fadeFrom ? 1 : (1 - age) / (1 - fadeFrom);
    const NumberLook& look = *number.Look;
    painter.PushAlpha(fading);
    painter.PushTransform(place, {scale, scale}, look.Turn, {0, -rise * slowing});
    painter.Text(number.Words, {place.X - 400, place.Y - 60, 800, 120},
                 {.Size = look.Size,
                  .Tint = look.Top,
                  .Outline = Ink,
                  .OutlineWidth = look.Size / 9,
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
  Show(GetWord::ShortNumber(damage), place.Flat(), strength, height);
}

void DamageUIManager::OnShowLevelUp(Vec3 place) {
  constexpr float aboveHero = 2.9f;
  Show(GetWord::Key("Lang_Damage_UI_Level_Up"), place.Flat(), LevelUp, aboveHero);
}

void DamageUIManager::OnShowDamage(double damage, float x, float y, float, bool isSkill) {
  Show(GetWord::ShortNumber(damage), {x, y}, isSkill ? Strengths : 0);
}
void DamageUIManager::OnShowCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(GetWord::ShortNumber(damage), {x, y}, isSkill ? Strengths + 1 : 1);
}
void DamageUIManager::OnShowSuperCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(GetWord::ShortNumber(damage), {x, y}, isSkill ? Strengths + 2 : 2);
}
void DamageUIManager::OnShowHyperCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(GetWord::ShortNumber(damage), {x, y}, isSkill ? Strengths + 3 : 3);
}

void DamageUIManager::Show(const std::string& words, Vec2 place, size_t look, float height) {
  if (GetDataRealTime.IsPowerSaveMode || !GetDataRealTime.IsShowDamage) return;
  GetObject().Get<FlyingNumbers>()->Add({words, place, height, &Looks[look], Time.Game});
}

}  // namespace Tovalen
