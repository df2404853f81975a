// What every fighting object carries in memory. None of it is saved.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/data/Dic.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

// The values that a fight computes with, made from the stats. Percentages are fractions.
struct BattleData {
  ObscuredFloat AttackDelay;  // seconds between normal attacks
  ObscuredFloat AttackRange;
  ObscuredFloat AttackSpeed;
  ObscuredDouble BattlePower;
  ObscuredDouble CriticalChance;
  ObscuredDouble CriticalDamage;
  ObscuredDouble CurrentHp;
  ObscuredFloat DecreaseAllSkillCoolTimePer;
  ObscuredFloat DecreaseBossAttackPer;
  ObscuredFloat DecreaseBossHpPer;
  ObscuredFloat DecreaseMonsterHpPer;
  ObscuredDouble FullHp;
  ObscuredDouble GetExpPer;
  ObscuredDouble GetGoldPer;
  ObscuredFloat MoveSpeed;
  ObscuredDouble NormalDamage;
  ObscuredDouble SkillDamagePer;
  ObscuredDouble SkillDamagePerStatElement1;
  ObscuredDouble SkillDamagePerStatElement2;
  ObscuredDouble SkillDamagePerStatElement3;
  ObscuredDouble SkillDamagePerStatElement4;
  ObscuredDouble SmiteDamagePer;
  ObscuredDouble SuperCriticalChance;
  ObscuredDouble SuperCriticalDamage;
  ObscuredDouble HyperCriticalChance;
  ObscuredDouble HyperCriticalDamage;
  ObscuredDouble UltraCriticalChance;
  ObscuredDouble UltraCriticalDamage;

  void OnClear() { *this = {}; }
  void SetFullHp(double hp) { CurrentHp = FullHp = hp; }
  void SetHpMinus(double damage) { CurrentHp -= damage; }  // may go below 0
  bool IsRemainHp() const { return CurrentHp > 0; }
  float GetHpFillAmount() const { return FullHp > 0 ? std::max(0.0f, static_cast<float>(CurrentHp / FullHp)) : 0; }
};

// One source of stats, such as the worn weapon: a value for each stat.
struct StatData {
  bool IsTemporary = false;  // left out where the lasting strength is asked for
  bool IsUse = true;
  std::array<ObscuredDouble, 55> StatKeyList;  // by StatEnum; the places after its last value are spare

  void OnSetClear() { *this = {}; }

  double GetStatValue(int index) const { return StatKeyList.at(index); }
  double GetStatValue(StatEnum stat) const { return GetStatValue(static_cast<int>(stat)); }
  // Nothing makes weaker: an impossible level in a save, least of all.
  void OnSetPlusStatValue(int index, double amount) { StatKeyList.at(index) += std::max(amount, 0.0); }
  void OnSetPlusStatValue(StatEnum stat, double amount) { OnSetPlusStatValue(static_cast<int>(stat), amount); }
  void OnSetReplaceStatValue(int index, double amount) { StatKeyList.at(index) = amount; }
  void OnSetReplaceStatValue(StatEnum stat, double amount) { OnSetReplaceStatValue(static_cast<int>(stat), amount); }
};

// Where the stats of a fighter come from.
NAMED_ENUM(StatDicEnum, PlayerDefault, BlessingBuff, BlessingVipBuff, AbilityGold, AbilityStatPoint, WeaponHave,
           NecklaceHave, RingHave, BraceletHave, WeaponEquip, NecklaceEquip, RingEquip, BraceletEquip, Artifact,
           ClassGrade, SkinHave, SkinWeaponHave, SkinBonus, CollectionSet, MasteryPlayer, EquipmentTranscendenceWeapon,
           PartnerEquip, PartnerGearEquip, PartnerEndowment, PartnerStarUpgrade, StageCollection, HonorHave, Rite,
           HerbTrait, MonsterHuntTech, DragonEquip, DragonEndowment, PartnerRaceBuff, PartnerEnhance, CampaignRecipe,
           CampaignHeroine)

// All stats of a fighter, source by source.
using StatDic = Dic<StatDicEnum, StatData>;

}  // namespace Tovalen
