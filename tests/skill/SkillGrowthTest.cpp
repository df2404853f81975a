#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/SkillSTO.h"
#include "item/ItemInventory.h"
#include "progress/QuestTracker.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillInfo.h"
#include "skill/SkillSlots.h"
#include "skill/ui/SkillEquipUI.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using Growth = SkillUpgradeOrMergeSystem;

class SkillGrowthTest : public GameFixture {
 protected:
  SkillGrowthTest() {
    Start();
    StartPlaying();
  }

  static void Own(const std::string& skillKey, int level, int64_t amount) {
    Items::OnAddItemToInventory(skillKey, 1);
    ItemInventoryData& row = GetData::PlayerInventoryData().SkillInventoryDic.at(skillKey);
    row.Level = level;
    row.Amount = amount;
  }
  static int64_t StepsCounted() {
    return static_cast<int64_t>(
        QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Skill_Up_Count));
  }
};

TEST_F(SkillGrowthTest, CopiesRaiseLevelsThenMergeUpTheLadder) {
  EditTable<SkillSTO> table;
  for (const std::string& key : table->ActiveDic.Keys()) {
    table->ActiveDic.Find(key)->Upgrade_Max_Level = 3;  // 2 copies, then 3
    table->ActiveDic.Find(key)->Merge_Need_Amount = 4;
  }
  Own("Item_Skill_Active_01", 1, 5 + 4 * 3 + 1);
  Own("Item_Skill_Active_05", 3, 3);  // one too few
  const std::string last = table->ActiveDic.Keys().back();
  Own(last, 3, 100);  // nothing comes after it
  EXPECT_TRUE(SkillCheckSystem::IsPossibleUpgradeOrMerge());

  const std::vector<SkillGain> gains = Growth::OnSetSkillUpgradeAndMerge();
  ASSERT_EQ(gains.size(), 2u);
  EXPECT_EQ(gains[0].LevelNow, 3);
  EXPECT_EQ(gains[0].Merges, 3);
  EXPECT_EQ(Items::GetItemAmount("Item_Skill_Active_01"), 1);
  EXPECT_EQ(gains[1].SkillKey, "Item_Skill_Active_02");  // was made, and raised at once
  EXPECT_EQ(SkillRecordSystem::GetSkillLevel("Item_Skill_Active_02"), 2);
  EXPECT_EQ(Items::GetItemAmount("Item_Skill_Active_02"), 1);
  EXPECT_EQ(Items::GetItemAmount(last), 100);
  EXPECT_EQ(StepsCounted(), 2 + 3 + 1);

  EXPECT_FALSE(SkillCheckSystem::IsPossibleUpgradeOrMerge());
  EXPECT_TRUE(Growth::OnSetSkillUpgradeAndMerge().empty());
  for (const std::string& refused : {std::string("Item_Skill_Active_05"), last, std::string("Item_Skill_Active_09")}) {
    EXPECT_FALSE(Growth::OnSetOneSkillUpgradeOrMerge(refused)) << refused;
  }
  EXPECT_EQ(Items::GetItemAmount("Item_Skill_Active_05"), 3);
}

TEST_F(SkillGrowthTest, ADoubleTapPutsOnOneSkill) {
  for (const char* skill : {"Item_Skill_Active_01", "Item_Skill_Active_02"}) Own(skill, 1, 1);
  GetData::PlayerContentData().ClassChallengeLevel = 3;  // opens three places
  SkillEquipUIMgr->OnOpenUI(1);
  DoubleTapOn("SkillEquipUI/Slot_Content_Skill/Item_Button");
  EXPECT_TRUE(SkillActiveSlotSystem::IsAlreadyEquip("Item_Skill_Active_01", 1));
  EXPECT_FALSE(SkillActiveSlotSystem::IsAlreadyEquip("Item_Skill_Active_02", 1));
}

TEST_F(SkillGrowthTest, APlayerPutsOnAndRaisesASkill) {
  Own("Item_Skill_Active_02", 1, 3);
  TapOn("ActiveSkillUI/Active_Button");  // the first place is free
  Run(0.5);
  TapOn("SkillEquipUI/Slot_Content_Skill/Item_Button");
  EXPECT_TRUE(SkillActiveSlotSystem::IsAlreadyEquip("Item_Skill_Active_02", 1));
  EXPECT_FALSE(SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault("Item_Skill_Active_02"));
  TapOn("SkillEquipUI/Slot_Content_Skill/Item_Button");  // not twice
  EXPECT_FALSE(SkillPresetSystem::GetPresetSlotData(1, 1).IsUse);
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), std::string(GetWord::Key("Lang_Equipment_Inventory_UI_Worn")));
  TapOn("SkillEquipUI/Button_Back_Close");
  Run(0.5);
  EXPECT_TRUE(SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault("Item_Skill_Active_02"));

  TapOn("GlobalMenuUI/EquipmentUI_Button/Button_Go");
  TapOn("EquipmentInventoryUI/Tab_Button_Skill");
  Run(0.5);
  TapOn("SkillInventorySectionUI/Button_Skill_Upgrade");
  EXPECT_EQ(SkillRecordSystem::GetSkillLevel("Item_Skill_Active_02"), 2);
  Run(0.5);
  TapOn("SkillUpgradeUI/Button_Close");
  Run(0.5);
  TapOn("SkillInventorySectionUI/Button_Skill_Upgrade");  // a copy too few
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"),
            std::string(GetWord::Key("Lang_Ability_Inventory_UI_Alart_Not_Skill_Upgrade")));
  TapOn("EquipmentInventoryUI/Button_Close");
  EXPECT_FALSE(IsShown("SkillInventorySectionUI/Button_Skill_Upgrade"));
}

}  // namespace
}  // namespace Tovalen
