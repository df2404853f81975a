// Accounts, servers, rankings.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

// How the player signs in. The device remembers the name.
NAMED_ENUM(LoginEnum, None, Google, Apple, Guest)
// What the servers can switch off.
NAMED_ENUM(FeatureGateEnum, MonthlyDungeon, ContentRite, Mastery, WorldExploration, MonsterHunt,
           DungeonAutoChallengeContent, DungeonQuickPlay, EquipmentFreeGacha, ArtifactHardPlay, HeroineUpgradeButtonUi,
           NpcTradeButton, SkinMakerUi, Adventure, AdventureQuickPlay)
NAMED_ENUM(LeaderboardEnum, None, Stage, Tower, Class, Level, Power, GeneralBoss, WorldBoss, PvpDuel)
// Why a server save was made.
NAMED_ENUM(ServerSaveType, Auto10MSave, SaveButton, PurchaseForceSave = 3, CallSave, PetSummon200Save, GachaSave,
           ArtifactUpgradeSave, SpinPlay10Save, RoulettePlaySave, DiceMarblePlaySave, LoginConnect, AppPauseSave,
           ForceSave)

}  // namespace Tovalen
