// Red dots.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

// What one calls the player for.
enum class DotFor { Chance, Gift };

// Every place that can have one: entries of the menus, tabs, buttons.
NAMED_ENUM(
    NewIconObjectEnum, None, GachaLevelRewardWeapon, GachaLevelRewardSkill, MainIconMenu, MainIconPostBox,
    MainIconGamePass, MainIconSevenDayQuest, MainIconSpinRoulette, MainIconTreasureBox, MainIconBlessingBuff,
    MainIconMonthlyDungeon, MainIconEventNovice, MainIconSevenDayAttendance, MainIconEventRoulette,
    MainIconEventExchange, MainIconEventBoardRoulette, MainIconEventDiceMarble, MainIconEventInventory,
    MainIconEventSlotMachine, MainIconRanking, MainIconAttendancePass, MainIconAttendanceLoginDay,
    MainIconAttendanceHoliday, MainIconAttendanceDaily, MainIconDungeonMilestone, MainIconEventMaturingPot,
    MaturingPot_Section_DailyReward, MainIconAttendanceMonth, MainIconHonor, MainIconMonsterHunt, MainIconDragonRaising,
    MonsterHuntPassTab, MonsterHuntExchangeTab, MonsterHuntTechTreeTab, EventNoviceLevelTab, EventNoviceBattlePowerTab,
    EventNovicePlayTimeTab, EventNoviceSummonTab, EventNoviceEquipmentLevelTab, EventInventoryTab_DiceMarble,
    EventInventoryTab_AttendanceHoliday, EventInventoryTab_AttendanceDaily, StagePassTab, LevelPassTab, MonsterPassTab,
    SummonPassTab, PassSubTab02, Quest_Daily_Tab, Quest_Weekly_Tab, Quest_Archive_Tab, GlobalMenu_Ability,
    GlobalMenu_Equipment, GlobalMenu_Gacha, GlobalMenu_Contents, GlobalMenu_Shop, GlobalMenu_Friends,
    GlobalMenu_Ability_Tab_Gold, GlobalMenu_Ability_Tab_Statpoint, GlobalMenu_Ability_Tab_Mastery,
    GlobalMenu_Ability_Tab_Artifact, GlobalMenu_Ability_Tab_Rite, GlobalMenu_Ability_Tab_Herb, Ability_Gold_AttackStat,
    Ability_Gold_CriticalAttackPerStat, Ability_Gold_SkillDamagePerStat, Ability_Gold_SmitePerStat,
    Ability_Stat_Point_AttackStat, Ability_Stat_Point_SkillDamagePerStat_Element4,
    Ability_Stat_Point_SkillDamagePerStat_Element3, Ability_Stat_Point_SkillDamagePerStat_Element2,
    Ability_Stat_Point_SkillDamagePerStat_Element1, GlobalMenu_Ability_Artifact_01, GlobalMenu_Ability_Artifact_02,
    GlobalMenu_Ability_Artifact_03, GlobalMenu_Ability_Artifact_04, GlobalMenu_Ability_Artifact_05,
    GlobalMenu_Ability_Artifact_06, GlobalMenu_Ability_Artifact_07, GlobalMenu_Ability_Artifact_08,
    GlobalMenu_Collection_Tab_Product, Equipment_Inventory_Collection_Equipment, Gacha_Tab_Skill, Gacha_Tab_Partner,
    Gacha_Tab_TreasureBox, Summoner_Inventory_Partner, Content_Inventory_Spin_King, Content_Inventory_Deungeon,
    Content_Inventory_Arena, Content_Inventory_World_Boss, Content_Inventory_Wanted,
    Content_Inventory_World_Exploration, World_Exploration_Button_Partner_Gear_Spawn,
    World_Exploration_Button_Pet_Spawn, World_Exploration_Button_Dragon_Egg_Spawn, Content_Inventory_Tab_Second,
    Content_Inventory_Mission_Quest, Partner_Level_Up, Partner_Promotion, Partner_Summon_Button,
    Partner_Gear_Slot_Weapon, Partner_Gear_Slot_Armor, Partner_Gear_Slot_Helmet, Partner_Gear_Slot_Boots,
    Partner_Gear_Enchant_Change_Button, Equipment_Inventory_Tab_Weapon, Equipment_Inventory_Tab_Ring,
    Equipment_Inventory_Tab_Necklace, Equipment_Inventory_Tab_Bracelet, Equipment_Inventory_Tab_Skill,
    Skill_Inventory_Button_Upgrade, Equipment_Inventory_Tab_Skin, Equipment_Inventory_Tab_Collection,
    Equipment_Inventory_Tab_Inventory, Equipment_Inventory_Sub_Tab_Piece, Shop_Inventory_Tab_Limit_Package,
    Shop_Inventory_Tab_Term_Package, Shop_Inventory_Tab_Monthly, Shop_Inventory_Sub_Tab_Daily,
    Shop_Inventory_Sub_Tab_Weekly, Shop_Inventory_Sub_Tab_Monthly, QuestButton, StageCollectionButton,
    BossChallengeButton, GachaLevelRewardEquipment, Gacha_Equipment_Type_1, Gacha_Equipment_Type_2,
    Gacha_Partner_Slot_Machine_Play, BlessingBuffVipDailyRewardButton, Collection_Tab_Weapon, Collection_Tab_Necklace,
    Collection_Tab_Ring, Collection_Tab_Bracelet, Collection_Tab_Skill, Collection_Tab_Partner, Gacha_Tab_Equipment,
    EquipEnchant_Upgrade_Button, Equipment_Inventory_Tab_Main_Equipment, Partner_Batch_Upgrade_Star_Tier,
    RankingDailyRewardButton, MainIconEventWorldBoss, EventWorldBoss_Tab_Pass, ExchangeTab_Dungeon,
    ExchangeTab_World_Boss, ExchangeTab_Partner, ExchangeTab_Monster_Hunt, MainIconEventBingo, MainIconEventEscapeRoom,
    MainIconWorldExploration, EventInventoryTab_DungeonMilestone, MonsterHuntBossTab, EventInventoryTab_MergeGarden,
    EventInventoryTab_Bingo, ExchangeTab_Merge_Garden, Ability_Gold_GetExpPerStat, Ability_Gold_SuperCriticalAttackStat,
    Ability_Gold_HyperCriticalAttackStat, EventInventoryTab_SlotMachine, ExchangeTab_Slot_Machine,
    MergeGarden_Tab_Milestone, ExchangeTab_Diamond, MainIconEventArena, EventArena_Tab_Pass, ExchangeTab_Arena,
    EventInventoryTab_Roulette, SlotMachine_Tab_Milestone, EventInventoryTab_EscapeRoom, MonthlyDungeonMilestoneButton)

}  // namespace Tovalen
