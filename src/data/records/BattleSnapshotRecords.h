// What other players' games see of a player's strength: opponents are rebuilt from it. The names of the payloads'
// fields are those of their JSON text, in which an empty place is null.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"

namespace Tovalen {

// The document of one player.
struct PlayerBattleSnapshotData {
  static constexpr int CurrentSchemaVersion = 3;

  int SchemaVersion = CurrentSchemaVersion;
  std::string PlayfabId;
  std::string Nickname;
  int Level = 0;
  int ClassLevel = 0;
  double BattlePower = 0;
  std::string DisplayJson;  // a PlayerBattleSnapshotDisplayPayload
  std::string CombatJson;  // a PlayerBattleSnapshotCombatPayload
  std::string SnapshotHash;  // changes with what is worn, placed and learned, not with levels and power
  DateTime UpdatedAt;
  FIELDS(PlayerBattleSnapshotData, SchemaVersion, PlayfabId, Nickname, Level, ClassLevel, BattlePower, DisplayJson,
         CombatJson, SnapshotHash, UpdatedAt)
};

struct PlayerBattleSnapshotEquipSlotRow {
  std::optional<std::string> itemKey;  // none when nothing is worn
  int enchantLevel = 0;
  FIELDS(PlayerBattleSnapshotEquipSlotRow, itemKey, enchantLevel)
};

struct PlayerBattleSnapshotEquipPayload {
  PlayerBattleSnapshotEquipSlotRow weapon;
  PlayerBattleSnapshotEquipSlotRow ring;
  PlayerBattleSnapshotEquipSlotRow necklace;
  std::optional<std::string> skinItemKey;
  std::optional<std::string> weaponSkinItemKey;
  FIELDS(PlayerBattleSnapshotEquipPayload, weapon, ring, necklace, skinItemKey, weaponSkinItemKey)
};

struct PlayerBattleSnapshotSkillRow {
  std::string skillItemKey;
  int skillLevel = 0;
  int skillClassLevel = 0;
  bool isUse = false;
  FIELDS(PlayerBattleSnapshotSkillRow, skillItemKey, skillLevel, skillClassLevel, isUse)
};

struct PlayerBattleSnapshotPartnerDisplayRow {
  int slotIndex = 0;  // its place in the formation
  std::string partnerKey;
  int level = 0;
  int tierLevel = 0;
  FIELDS(PlayerBattleSnapshotPartnerDisplayRow, slotIndex, partnerKey, level, tierLevel)
};

struct PlayerBattleSnapshotStatSummaryRow {
  std::string statType;  // name of the StatEnum
  double value = 0;
  FIELDS(PlayerBattleSnapshotStatSummaryRow, statType, value)
};

// For screens that show the player.
struct PlayerBattleSnapshotDisplayPayload {
  PlayerBattleSnapshotEquipPayload equip;
  std::vector<PlayerBattleSnapshotPartnerDisplayRow> partners;
  std::vector<PlayerBattleSnapshotSkillRow> skills;
  std::vector<PlayerBattleSnapshotStatSummaryRow> statsSummary;
  Dic<std::string, JsonValue> extensions;  // room for later versions
  FIELDS(PlayerBattleSnapshotDisplayPayload, equip, partners, skills, statsSummary, extensions)
};

struct PlayerBattleSnapshotPartnerGearRow {
  std::string slot;  // name of the ItemTypeEnum
  std::string masterKey;
  int enchantLevel = 0;
  FIELDS(PlayerBattleSnapshotPartnerGearRow, slot, masterKey, enchantLevel)
};

struct PlayerBattleSnapshotPartnerCombatRow {
  std::string partnerKey;
  int level = 0;
  int tierLevel = 0;
  std::vector<PlayerBattleSnapshotPartnerGearRow> gear;
  FIELDS(PlayerBattleSnapshotPartnerCombatRow, partnerKey, level, tierLevel, gear)
};

// Values of the player's BattleData.
struct PlayerBattleSnapshotCoreStatsPayload {
  double normalDamage = 0;
  double fullHp = 0;
  double criticalChance = 0;
  double criticalDamage = 0;
  double attackSpeed = 0;
  double skillDamagePer = 0;
  double smiteDamagePer = 0;
  double skillDamagePerStatElement1 = 0;
  double skillDamagePerStatElement2 = 0;
  double skillDamagePerStatElement3 = 0;
  double skillDamagePerStatElement4 = 0;
  FIELDS(PlayerBattleSnapshotCoreStatsPayload, normalDamage, fullHp, criticalChance, criticalDamage, attackSpeed,
         skillDamagePer, smiteDamagePer, skillDamagePerStatElement1, skillDamagePerStatElement2,
         skillDamagePerStatElement3, skillDamagePerStatElement4)
};

struct PlayerBattleSnapshotPartnerEnhancePayload {
  int stepLevel = 0;
  int damageLevel = 0;
  int hpLevel = 0;
  int criticalDamageLevel = 0;
  FIELDS(PlayerBattleSnapshotPartnerEnhancePayload, stepLevel, damageLevel, hpLevel, criticalDamageLevel)
};

// For fights against the player.
struct PlayerBattleSnapshotCombatPayload {
  double battlePower = 0;
  PlayerBattleSnapshotCoreStatsPayload coreStats;
  std::vector<PlayerBattleSnapshotSkillRow> skills;
  std::vector<PlayerBattleSnapshotPartnerCombatRow> partners;
  PlayerBattleSnapshotPartnerEnhancePayload partnerEnhance;
  Dic<std::string, JsonValue> extensions;
  FIELDS(PlayerBattleSnapshotCombatPayload, battlePower, coreStats, skills, partners, partnerEnhance, extensions)
};

// The next two only go into the hash.
struct PlayerBattleSnapshotPartnerFormationHashRow {
  int slotIndex = 0;
  std::string partnerKey;
  FIELDS(PlayerBattleSnapshotPartnerFormationHashRow, slotIndex, partnerKey)
};

struct PlayerBattleSnapshotPartnerGearHashRow {
  std::string partnerKey;
  std::string slot;
  std::string masterKey;
  int enchantLevel = 0;
  FIELDS(PlayerBattleSnapshotPartnerGearHashRow, partnerKey, slot, masterKey, enchantLevel)
};

}  // namespace Tovalen
