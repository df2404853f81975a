#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterSpawn.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"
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
  void Text(std::string_view text, const Rect&, const TextStyle&, int) override {
    (Texts += text) += '|';
    if (text.starts_with("1.2")) Numbers.push_back(place);
  }
  void PushClip(const Rect&) override {}
  void PushAlpha(float) override {}
  void PushTransform(Vec2 about, Vec2, float, Vec2 move) override { place = about + move; }
  void Pop() override {}

  std::string Texts;
  std::vector<Vec2> Numbers;  // their middles

 private:
  Vec2 place;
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

TEST_F(DamageUITest, NumbersLieNeitherOnTheHeroNorOnEachOther) {
  Start();
  StartPlaying();
  const ObjectEntity& hero = *WorldManager::GetInstance().PlayerEnt->ObjectEnt;
  for (const auto hardness : {AttackTypeEnum::Normal, AttackTypeEnum::SuperCritical, AttackTypeEnum::NormalSkill}) {
    for (int i = 0; i < 3; ++i) DamageUIMgr->OnShow(1.23e9, hero.Position(), hardness);
  }
  Reader reader;
  DrawScreens(reader);
  ASSERT_EQ(reader.Numbers.size(), 3u);  // one for each hardness
  const Rect face = hero.SeenIn(*GetDataRealTime.MainCamera).Inset(50);
  for (size_t i = 0; i < 3; ++i) {
    EXPECT_FALSE(face.Contains(reader.Numbers[i]));
    EXPECT_GT(Distance(reader.Numbers[i], reader.Numbers[(i + 1) % 3]), 40);
  }
}

TEST_F(DamageUITest, NumbersFlyBesideABossAndOverTheHeadsOfSeveral) {
  Start();
  StartPlaying();
  const MonsterSpawnPackData pack{.Monster_Key = "Monster_Fox", .Monster_Size = 2.6f};
  double damage = 1.20e9;
  for (const float x : {1.f, -2.f, 3.5f}) {
    const MonsterEntity& boss = *MonsterSpawnSystem::OnSpawn({.Row = pack, .Place = {{x, 0}}, .IsBoss = true});
    DamageUIMgr->OnShow(damage += 1e7, boss.ObjectEnt->Position(), AttackTypeEnum::Normal);
    Reader reader;
    DrawScreens(reader);
    ASSERT_FALSE(reader.Numbers.empty());
    EXPECT_FALSE(boss.ObjectEnt->SeenIn(*GetDataRealTime.MainCamera).Contains(reader.Numbers.back())) << x;
  }
}

}  // namespace
}  // namespace Tovalen
