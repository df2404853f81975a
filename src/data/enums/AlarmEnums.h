// Red dots.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

// What one calls the player for.
enum class DotFor { Chance, Gift };

// Every place that can have one: entries of the menus, tabs, buttons.
NAMED_ENUM(NewIconObjectEnum, None, MainIconMenu, MainIconPostBox, MainIconGamePass, MainIconSevenDayQuest,
           MainIconSpinRoulette, MainIconTreasureBox, MainIconBlessingBuff, MainIconMonthlyDungeon, MainIconEventNovice,
           MainIconSevenDayAttendance, MainIconEventExchange, MainIconEventBoardRoulette, MainIconEventInventory,
           MainIconRanking, MainIconAttendancePass, MainIconAttendanceLoginDay, MainIconEventMaturingPot,
           MaturingPot_Section_DailyReward, MainIconAttendanceMonth, MainIconHonor, MainIconMonsterHunt,
           MainIconDragonRaising, MonsterHuntPassTab, MonsterHuntTechTreeTab, StagePassTab, LevelPassTab,
           MonsterPassTab, SummonPassTab, Quest_Daily_Tab, Quest_Weekly_Tab, Quest_Archive_Tab, GlobalMenu_Ability,
           GlobalMenu_Equipment, GlobalMenu_Gacha, GlobalMenu_Contents, GlobalMenu_Shop, GlobalMenu_Friends,
           GlobalMenu_Ability_Tab_Gold, GlobalMenu_Ability_Tab_Statpoint, GlobalMenu_Ability_Tab_Mastery,
           GlobalMenu_Ability_Tab_Artifact, GlobalMenu_Ability_Tab_Rite, GlobalMenu_Ability_Tab_Herb, Gacha_Tab_Skill,
           Gacha_Tab_Partner, Gacha_Tab_TreasureBox, World_Exploration_Button_Partner_Gear_Spawn,
           World_Exploration_Button_Pet_Spawn, World_Exploration_Button_Dragon_Egg_Spawn, Partner_Level_Up,
           Partner_Promotion, Equipment_Inventory_Tab_Weapon, Equipment_Inventory_Tab_Ring,
           Equipment_Inventory_Tab_Necklace, Equipment_Inventory_Tab_Bracelet, Equipment_Inventory_Tab_Skill,
           Skill_Inventory_Button_Upgrade, Equipment_Inventory_Tab_Collection, Equipment_Inventory_Tab_Inventory,
           Shop_Inventory_Tab_Limit_Package, Shop_Inventory_Tab_Term_Package, QuestButton, StageCollectionButton,
           BossChallengeButton, Gacha_Partner_Slot_Machine_Play, BlessingBuffVipDailyRewardButton,
           Collection_Tab_Weapon, Collection_Tab_Necklace, Collection_Tab_Ring, Collection_Tab_Bracelet,
           Collection_Tab_Skill, Collection_Tab_Partner, Gacha_Tab_Equipment, Equipment_Inventory_Tab_Main_Equipment,
           Partner_Batch_Upgrade_Star_Tier, RankingDailyRewardButton, MainIconEventWorldBoss, EventWorldBoss_Tab_Pass,
           ExchangeTab_Dungeon, ExchangeTab_World_Boss, ExchangeTab_Partner, ExchangeTab_Monster_Hunt,
           MainIconWorldExploration, MonsterHuntBossTab, ExchangeTab_Merge_Garden, ExchangeTab_Slot_Machine,
           MergeGarden_Tab_Milestone, ExchangeTab_Diamond, MainIconEventArena, EventArena_Tab_Pass, ExchangeTab_Arena,
           MonthlyDungeonMilestoneButton, Partner_Forge)

}  // namespace Tovalen
