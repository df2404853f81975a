#include "world/ui/DamageUI.h"

#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

namespace {

constexpr double Lifetime = 0.8;  // seconds
constexpr float AboveHead = 0.5f;  // world units

struct NumberLook {
  float Size;
  Color Tint, Outline;
};

// Plain hits by their strength, then those of skills.
constexpr size_t Strengths = 4;
constexpr std::array<NumberLook, 2 * Strengths> Looks{{
    {44, {255, 255, 255}, {16, 19, 28}},
    {58, {255, 216, 74}, {74, 35, 6}},
    {68, {255, 150, 50}, {84, 20, 6}},
    {80, {255, 92, 120}, {70, 8, 40}},
    {48, {170, 222, 255}, {12, 36, 84}},
    {62, {128, 236, 255}, {8, 52, 92}},
    {72, {178, 156, 255}, {44, 14, 100}},
    {84, {255, 128, 240}, {84, 10, 92}},
}};

struct FlyingNumber {
  std::string Words;
  Vec2 Place;
  const NumberLook* Look;
  double Since;
  float Drift = 0;  // pixels to the side
};

// Draws all numbers itself: many come each second, and each lives shortly.
class FlyingNumbers : public Widget {
 public:
  void Add(FlyingNumber number) {
    constexpr std::array<float, 5> drifts{0, 70, -70, 35, -35};  // hits on one place fly apart
    while (!numbers.empty() && numbers.front().Since + Lifetime < Time.Game) numbers.pop_front();
    number.Drift = drifts[added++ % drifts.size()];
    numbers.push_back(std::move(number));
  }

  void Draw(Painter& painter, const Rect&) override {
    const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
    if (!camera) return;
    painter.PushClip(camera->View);
    for (const FlyingNumber& number : numbers) {
      const float age = static_cast<float>((Time.Game - number.Since) / Lifetime);
      if (age < 1) DrawNumber(painter, number, camera->ToCanvas(number.Place), age);
    }
    painter.Pop();
  }

 private:
  // It leaps out of the hit, rises ever slower and fades.
  static void DrawNumber(Painter& painter, const FlyingNumber& number, Vec2 place, float age) {
    constexpr float rise = 110, leap = 0.2f, leapScale = 1.3f, fadeFrom = 0.6f;
    const float slowing = 1 - (1 - age) * (1 - age);
    const float scale = age < leap ? leapScale + (1 - leapScale) * age / leap : 1;
    const float alpha = age < fadeFrom ? 1 : (1 - age) / (1 - fadeFrom);
    const Rect around{place.X - 200, place.Y - 50, 400, 100};
    const NumberLook& look = *number.Look;
    painter.PushAlpha(alpha);
    painter.PushTransform(place, {scale, scale}, 0, {number.Drift * slowing, -rise * slowing});
    painter.Text(number.Words, around,
                 {.Size = look.Size,
                  .Tint = look.Tint,
                  .Outline = look.Outline,
                  .OutlineWidth = 5,
                  .Horizontal = AlignX::Center,
                  .Vertical = AlignY::Middle,
                  .Wrap = false});
    painter.Pop();
    painter.Pop();
  }

  std::deque<FlyingNumber> numbers;
  size_t added = 0;
};

}  // namespace

void DamageUIManager::OnInit() {
  GetObject().Add<FlyingNumbers>();
  GetObject().SetActive(true);
}

// The looks follow the kinds of attack. The hardest blow always looks like a skill.
void DamageUIManager::OnShow(double damage, Vec3 place, AttackTypeEnum attackType) {
  using enum AttackTypeEnum;
  if (attackType == None) return;
  const AttackTypeEnum look = attackType == HyperCritical ? HyperCriticalSkill : attackType;
  Show(damage, place.Flat(), static_cast<size_t>(look) - static_cast<size_t>(Normal));
}

void DamageUIManager::OnShowDamage(double damage, float x, float y, float, bool isSkill) {
  Show(damage, {x, y}, isSkill ? Strengths : 0);
}
void DamageUIManager::OnShowCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(damage, {x, y}, isSkill ? Strengths + 1 : 1);
}
void DamageUIManager::OnShowSuperCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(damage, {x, y}, isSkill ? Strengths + 2 : 2);
}
void DamageUIManager::OnShowHyperCriticalDamage(double damage, float x, float y, float, bool isSkill) {
  Show(damage, {x, y}, isSkill ? Strengths + 3 : 3);
}

void DamageUIManager::Show(double damage, Vec2 place, size_t look) {
  if (GetDataRealTime.IsPowerSaveMode || !GetDataRealTime.IsShowDamage) return;
  GetObject().Get<FlyingNumbers>()->Add(
      {GetWord::ShortNumber(damage), place + Vec2{0, AboveHead}, &Looks[look], Time.Game});
}

}  // namespace Tovalen
