#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/StatSTO.h"
#include "dragon/Dragon.h"
#include "dragon/ui/DragonInventoryUI.h"
#include "item/ItemInventory.h"
#include "stat/StatSources.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class DragonTest : public GameFixture {
 protected:
  DragonTest() {
    Start();
    StartPlaying();
  }

  static ItemInventoryData& Row(std::string_view dragonKey) {
    return GetData::PlayerInventoryData().DragonInventoryDic.at(dragonKey);
  }
  static double Gain(std::string_view statKey) { return StatInfoSystem::GetStatInfoList(statKey).front().Upgrade_Per; }
  static double Stat(StatDicEnum source, StatEnum stat) {
    StatDic stats;
    StatSourceSystem::OnRebuild(stats);
    return stats[source].GetStatValue(stat);
  }
};

TEST_F(DragonTest, CopiesGrowUpAlongTheirFamily) {
  EXPECT_EQ(DragonInventoryRecordSystem::GetHighestOwnedDragonGrade(), 0);
  const int64_t need = DragonInfoSystem::GetDragonInfo("Item_Dragon_01").Merge_Need_Amount;
  Items::OnAddItemToInventory(
      {{"Item_Dragon_01", need * need + 2}, {"Item_Dragon_05", 50}, {"Item_Dragon_06", need - 1}});
  Row("Item_Dragon_01").Level = 7;

  const ItemAmounts made = DragonMergeSystem::OnBatchMergeAll();
  ASSERT_EQ(std::ranges::distance(made), 1);
  EXPECT_EQ(made.begin()->ItemKey, "Item_Dragon_03");
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_01"), 2);
  EXPECT_EQ(Row("Item_Dragon_01").Level, 7);
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_02"), 0);
  EXPECT_TRUE(Row("Item_Dragon_02").IsGet);
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_05"), 50);  // the last of its family
  EXPECT_EQ(DragonInventoryRecordSystem::GetHighestOwnedDragonGrade(), 5);
  EXPECT_FALSE(DragonCheckSystem::IsPossibleMergeEvenOne());
  EXPECT_TRUE(DragonMergeSystem::OnBatchMergeAll().empty());
}

TEST_F(DragonTest, PeppersMakeItStronger) {
  const int last = DragonInfoSystem::GetDragonInfo("Item_Dragon_01").Upgrade_Max_Level;
  struct Case {
    int Level;
    int64_t Peppers;
    int Reached;
  };
  Items::OnAddItemToInventory("Item_Dragon_01", 1);
  for (const Case& one : {Case{0, 10, 1}, {0, 9, 0}, {1, 10, 2}, {2, 19, 2}, {2, 20, 3}, {last, 100000, last}}) {
    Row("Item_Dragon_01").Level = one.Level;
    ItemUseInventorySystem::OnAllUseItemFromInventory("Item_Dragon_Feed");
    Items::OnAddItemToInventory("Item_Dragon_Feed", one.Peppers);
    EXPECT_EQ(Upgrade::Run(DragonEnchant, "Item_Dragon_01"), one.Reached > one.Level);
    EXPECT_EQ(Row("Item_Dragon_01").Level, one.Reached) << one.Level << " with " << one.Peppers;
  }
  EXPECT_FALSE(Upgrade::Run(DragonEnchant, "Item_Dragon_02"));  // never owned
}

TEST_F(DragonTest, OneFliesWithTheHeroAndAllHelp) {
  using enum StatDicEnum;
  Items::OnAddItemToInventory({{"Item_Dragon_01", 1}, {"Item_Dragon_06", 1}});
  Row("Item_Dragon_01").Level = 10;
  EXPECT_EQ(Stat(DragonEquip, StatEnum::AttackDragonPerStat), 0);
  EXPECT_TRUE(DragonEquipAndUnEquipSystem::OnEquip("Item_Dragon_06"));
  EXPECT_TRUE(DragonEquipAndUnEquipSystem::OnEquip("Item_Dragon_01"));
  EXPECT_FALSE(DragonEquipAndUnEquipSystem::OnEquip("Item_Dragon_02"));
  EXPECT_EQ(DragonInventoryRecordSystem::GetEquipDragonKey(), "Item_Dragon_01");
  EXPECT_FALSE(Row("Item_Dragon_06").IsEquip);
  EXPECT_NEAR(Stat(DragonEquip, StatEnum::AttackDragonPerStat), 0.1 + (10 + 8) * Gain("Stat_Dragon_01_Equip"), 1e-9);
  EXPECT_NEAR(Stat(DragonEndowment, StatEnum::SkillDamagePerStatElement1),
              0.05 + (10 + 8) * Gain("Stat_Dragon_01_Have"), 1e-9);
  EXPECT_NEAR(Stat(DragonEndowment, StatEnum::SkillDamagePerStatElement2), 0.05, 1e-9);
}

TEST_F(DragonTest, APlayerRaisesOne) {
  Items::OnAddItemToInventory({{"Item_Dragon_01", 5}, {"Item_Dragon_Feed", 25}, {"Item_Dragon_Egg_Water", 4}});
  DragonInventoryUIMgr->OnOpenUI();
  Run(0.5);
  TapOn("DragonInventoryUI/Button_Hatch");
  Run(0.5);
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_Egg_Water"), 0);
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_06") + Items::GetItemAmount("Item_Dragon_07") +
                Items::GetItemAmount("Item_Dragon_08"),
            4);
  RunUntil([this] { return IsShown("RevealUI/Close_Button"); }, 10);
  TapOn("RevealUI/Close_Button");
  Run(0.5);
  TapOn("DragonInventoryUI/Button_Batch_Merge");
  TapOn("DragonInventoryUI/Slot_Content_List/GearSlot/Slot_Item/Item_Button");
  Run(0.5);
  TapOn("DragonEnchantUI/Button_Right_Item");
  for (int press = 0; press < 3; ++press) TapOn("DragonEnchantUI/Button_Upgrade");  // the third would cost 20
  TapOn("DragonEnchantUI/Button_Equip");
  TapOn("DragonEnchantUI/Button_Close");
  Run(0.5);
  EXPECT_EQ(Row("Item_Dragon_02").Level, 2);
  EXPECT_EQ(Items::GetItemAmount("Item_Dragon_Feed"), 5);
  EXPECT_EQ(TextAt("DragonInventoryUI/Set_Flying_Level"), "Lv.2");
  Row("Item_Dragon_02").Level = 10;
  DragonInventoryUIMgr->OnRefreshUI();
  EXPECT_EQ(TextAt("DragonInventoryUI/Slot_Content_Stats/Set_Before"),
            GetWord::UnitValue(StatEnum::AttackDragonPerStat, 0.2 + (10 + 16) * Gain("Stat_Dragon_02_Equip")));
}

}  // namespace
}  // namespace Tovalen
