#include "GameFixture.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/MasterySTO.h"
#include "growth/HerbTrait.h"
#include "growth/Mastery.h"
#include "item/ItemInventory.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using enum MasteryCategoryTypeEnum;

class TreesTest : public GameFixture {
 protected:
  TreesTest() {
    Start();
    StartPlaying();
  }
};

TEST_F(TreesTest, AHerbRaisesATraitOnceItsClassIsReached) {
  constexpr std::string_view trait = "Herb_AttackHerbTraitPerStat";
  Items::OnAddItemToInventory("Item_Herb", 1);
  EXPECT_FALSE(Upgrade::Run(HerbTraitUpgrade, trait));
  GetData::PlayerContentData().ClassChallengeLevel =
      HerbTraitInfoSystem::GetTraitInfo(trait).Lock_Condition_Class_Level;
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  EXPECT_EQ(HerbTraitUpgrade.GetLevel(trait), 1);
  EXPECT_TRUE(Upgrade::Run(HerbTraitUpgrade, trait));
  EXPECT_FALSE(Upgrade::Run(HerbTraitUpgrade, trait));
  EXPECT_EQ(HerbTraitUpgrade.GetLevel(trait), 2);
  EXPECT_EQ(Items::GetItemAmount("Item_Herb"), 0);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), power);
}

TEST_F(TreesTest, MasteriesOpenOneAfterTheOther) {
  const std::vector<std::string> easy = MasteryInfoSystem::GetPlayerMasteryKeyList(Easy);
  const std::string &first = easy.at(0), &second = easy.at(1);
  const int levels = MasteryInfoSystem::GetPlayerMasteryInfo(second).Open_Condition_Level.front();
  Items::OnAddItemToInventory("Item_Mastery_Point", levels + 2);
  EXPECT_FALSE(Upgrade::Run(MasteryUpgrade, second));
  for (int level = 1; level <= levels; ++level) EXPECT_TRUE(Upgrade::Run(MasteryUpgrade, first));
  EXPECT_TRUE(Upgrade::Run(MasteryUpgrade, second));
  EXPECT_EQ(Items::GetItemAmount("Item_Mastery_Point"), 1);

  // The next tree waits for all of this one.
  const std::string next = MasteryInfoSystem::GetPlayerMasteryKeyList(Normal).at(0);
  for (const std::string& key : easy) {
    EXPECT_FALSE(Upgrade::Run(MasteryUpgrade, next));
    MasteryUpgrade.SetLevel(key, MasteryUpgrade.GetMaxLevel(key));
  }
  EXPECT_TRUE(MasteryCheckSystem::IsPossibleUpgradeEvenOne());
  EXPECT_TRUE(Upgrade::Run(MasteryUpgrade, next));
}

}  // namespace
}  // namespace Tovalen
