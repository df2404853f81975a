// The closed sets of the game that saved records and more than one feature use.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

// Fighting and skills.
NAMED_ENUM(StatEnum, None, AttackStat, AttackPerStat, AttackLastPerStat, AttackClassPerStat, AttackSkinPerStat,
           AttackContentPerStat, AttackBuffPerStat, AttackArtifactPerStat, AttackCollectionPerStat,
           AttackPartnerPerStat, AttackHonorPerStat, AttackHerbTraitPerStat, AttackRitePerStat, AttackRangeStat,
           CriticalAttackPerStat, CriticalChancePerStat, SuperCriticalAttackPerStat, SuperCriticalChancePerStat, HpStat,
           HpPerStat, AttackSpeedStat, AttackSpeedPerStat, MoveSpeedStat, MoveSpeedPerStat, GetExpPerStat,
           GetExpLastPerStat, GetGoldPerStat, GetGoldLastPerStat, SkillDamagePerStat, DecreaseAllSkillCoolTimePerStat,
           DecreaseBossAttackPerStat, DecreaseBossHpPerStat, DecreaseMonsterHpPerStat, HyperCriticalAttackPerStat,
           HyperCriticalChancePerStat, UltraCriticalAttackPerStat, UltraCriticalChancePerStat,
           SkillDamagePerStatElement1, SkillDamagePerStatElement2, SkillDamagePerStatElement3,
           SkillDamagePerStatElement4, SmitePerStat, MonterHuntAttackPerStat, AttackDragonPerStat)
NAMED_ENUM(AttackTypeEnum, None, Normal, Critical, SuperCritical, HyperCritical, NormalSkill, CriticalSkill,
           SuperCriticalSkill, HyperCriticalSkill)
NAMED_ENUM(ElementalEnum, None, Fire, Water, Wind, Thunder)
NAMED_ENUM(SkillActiveConditionEnum, Cool_Time, Hit_Count, None)
NAMED_ENUM(ActiveSkillStatusEnum, None, CoolDown, Ready, Action)

// Stages and content modes.
NAMED_ENUM(StageEnum, None, MainWorld, MainBoss, ClassChallenge, GeneralBoss, InfiniteTower, Dungeon, Wanted, Story,
           Cutscene, AdventureDungeon, CampaignDungeon, CampaignTower, CampaignBoss, HomeTown, WorldBoss,
           MonsterHuntBoss, PvpDuel)
NAMED_ENUM(StageModeEnum, None, Easy, Normal, Hard, Hell, Inferno, Abyss, Nightmare, Apocalypse, Eternal)
NAMED_ENUM(WorldExplorationAreaStateEnum, WaitingDispatch, Dispatching, Complete, Claimed)

// Items and growth.
NAMED_ENUM(ItemTypeEnum, None, Inventory, Point, Weapon, Ring, Necklace, Bracelet, Artifact, ActiveSkill, Skin,
           WeaponSkin, RandomBox, EnchantStone, MonsterMaterial, Collection, SkillStone, Partner, PartnerPiece,
           PieceBox, ChoiceBox, Bundle, Material, PartnerWeapon, PartnerArmor, PartnerBoots, PartnerHelmet, Heroine,
           Dragon)
NAMED_ENUM(GlowUiShowEnum, None, Show)
NAMED_ENUM(AbilityInventoryEnum, Gold, StatPoint)
NAMED_ENUM(PartnerFormationAssignmentTypeEnum, None, WorldExploration)

// Quests.
NAMED_ENUM(QuestConditionTargetEnum, None, Clear_Quest_Count, Game_Online_Count, Play_Time_Count, Enemy_Kill_Count,
           Merge_Equip_Count, Skill_Use_Count, Stage_Clear_Index_No, Class_Up_Count, Current_Level,
           Gacha_Artifact_Count, Gacha_Equip_Count, Screen_Touch, Gold_Up_Atk_Count, Gold_Up_Skill_Damage_Count,
           Gold_Up_Smite_Count, Gold_Up_Cri_Atk_Count, Lv_Point_Up_Atk_Count, Content_General_Count,
           Content_Tower_Count, Artifact_Up_Count, Skill_Up_Count, Content_Dungeon_Count, Equip_Upgrade_Count,
           Gacha_Skill_Count, Treasurebox_Open_Count, Touch, Gacha_Pet_Partner_Count, Equip_Partner,
           Partner_Upgrade_Count, Partner_Enhance_Upgrade_Count, Stage_Collection_Clear, Play_Day_Count,
           Roulette_Daily_Play_Count, Partner_Star_Upgrade_Count, Check_Equipment_Equip, Content_Wanted_Count)
NAMED_ENUM(QuestConditionTimeEnum, All, From_Now_On, None)

// Events.
NAMED_ENUM(EventEnum, None, Seven_Day_Attendance, Rotation_Attendance, Exchange, Board_Roulette, Slot_Machine, Roulette,
           Dice_Marble, Attendance_Login_Day, Attendance_Holiday, Attendance_Daily, Maturing_Pot, World_Boss, Bingo,
           Escape_Room, Dungeon_Milestone, Merge_Garden, Arena)
NAMED_ENUM(EventEscapeRoomEnum, None, Exit, Reward)

// Accounts and servers.
// How the player signs in. The device remembers the name.
NAMED_ENUM(LoginEnum, None, Google, Apple, Guest)
// What the servers can switch off.
NAMED_ENUM(FeatureGateEnum, MonthlyDungeon, ContentRite, Mastery, WorldExploration, MonsterHunt,
           DungeonAutoChallengeContent, DungeonQuickPlay, EquipmentFreeGacha, EquipmentMintButtonUi,
           EquipmentBatchUpgrade, ArtifactHardPlay, ArtifactHellPlay, FairyMission, HeroineUpgradeButtonUi,
           NpcTradeButton, ServerEventPlay, SkillRuneNodePlay, SkinMakerUi, Adventure, AdventureQuickPlay)
NAMED_ENUM(LeaderboardEnum, None, Stage, Tower, Class, Level, Power, GeneralBoss, WorldBoss, PvpDuel)
// Why a server save was made.
NAMED_ENUM(ServerSaveType, Auto10MSave, SaveButton, PurchaseForceSave = 3, CallSave, PetSummon200Save, GachaSave,
           ArtifactUpgradeSave, SpinPlay10Save, RoulettePlaySave, DiceMarblePlaySave, LoginConnect, AppPauseSave,
           ForceSave)

}  // namespace Tovalen
