#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Widgets.h"
#include "world/ui/DamageUI.h"

namespace Tovalen {
namespace {

// Keeps the texts instead of drawing them.
struct Reader : Painter {
  void Clear(Color) override {}
  void Fill(const Rect&, Color) override {}
  void Gradient(const Rect&, Color, Color) override {}
  void Ellipse(const Rect&, Color) override {}
  void Box(const Rect&, const BoxStyle&, float) override {}
  void Picture(std::string_view, const Rect&, const PictureLook&) override {}
  void Text(std::string_view text, const Rect&, const TextStyle&, int) override { (Texts += text) += '|'; }
  void PushClip(const Rect&) override {}
  void PushAlpha(float) override {}
  void PushTransform(Vec2, Vec2, float, Vec2) override {}
  void Pop() override {}

  std::string Texts;
};

class DamageUITest : public GameFixture {
 protected:
  static bool IsSeen(std::string_view number) {
    Reader reader;
    DrawScreens(reader);
    return reader.Texts.find(number) != std::string::npos;
  }
};

TEST_F(DamageUITest, NumbersFlyForAMomentWhenThePlayerWantsThem) {
  Start();
  StartPlaying();
  DamageUIManager& numbers = *DamageUIMgr;
  for (const auto& [isShowDamage, isPowerSaveMode] : {std::pair(false, false), {true, true}, {true, false}}) {
    EXPECT_FALSE(IsSeen("12.3M"));
    GetDataRealTime.IsShowDamage = isShowDamage;
    GetDataRealTime.IsPowerSaveMode = isPowerSaveMode;
    numbers.OnShow(12345678, {}, AttackTypeEnum::CriticalSkill);
  }
  EXPECT_TRUE(IsSeen("12.3M"));
  Run(1);
  EXPECT_FALSE(IsSeen("12.3M"));
}

}  // namespace
}  // namespace Tovalen
