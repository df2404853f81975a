#include "GameFixture.h"
#include "data/GetData.h"
#include "data/records/SkillRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/EditTable.h"
#include "item/ItemInventory.h"
#include "skill/SkillSlots.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, TheSkillBarFollowsTheFight) {
  Start();
  StartPlaying();
  EXPECT_FALSE(IsShown("ActiveSkillUI/Set_Skill_Cool_Time_Count"));
  EXPECT_FALSE(IsShown("ActiveSkillUI/Get_Grow"));
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Skill_Active_01", 1);
  Run(0.2);
  EXPECT_TRUE(IsShown("ActiveSkillUI/Get_Grow"));  // it could go into the empty slot
  SkillActiveSlotSystem::OnEquipToSlot("Item_Skill_Active_02", 2);
  TapOn("ActiveSkillUI/Button_Preset");
  EXPECT_EQ(TextAt("ActiveSkillUI/Button_Preset"), "2");
  EXPECT_EQ(TextAt("ActiveSkillUI/Set_Skill_Cool_Time_Count"), "8.0");
  TapOn("ActiveSkillUI/Auto_Skill_Button");
  Run(8.2);
  EXPECT_FALSE(IsShown("ActiveSkillUI/Set_Skill_Cool_Time_Count"));
  TapOn("ActiveSkillUI/Active_Button");
  const PlayerSkillComponent& skills = *WorldManager::GetInstance().PlayerEnt->PlayerSkillCom;
  EXPECT_EQ(skills.WaitingSkillQueue.size() + skills.IsSkillPlayWait, 1u);
  EXPECT_TRUE(IsShown("ActiveSkillUI/Get_Wait_Panel"));
}

TEST_F(GameFixture, TheFirstCoolTimeKnowsThePlayersStats) {
  EditTable<AbilitySTO> abilities;
  AbilityInfo& ability = *abilities->GoldUpDic.Find("Ability_Gold_AttackStat");
  ability.StatType = StatEnum::DecreaseAllSkillCoolTimePerStat;
  ability.Start_Stat = 0.5;
  ability.Upgrade_Stat_Per = 0;
  Start();
  StartPlaying();
  SkillActiveSlotSystem::OnEquipToSlot("Item_Skill_Active_02", 1);
  Restart();
  StartPlaying();
  EXPECT_EQ(SkillActiveSlotSystem::GetActiveSkillPlayList()[0].MaxCoolTime, 4);
}

}  // namespace
}  // namespace Tovalen
