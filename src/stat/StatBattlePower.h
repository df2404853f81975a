// Condenses battle data into the one number that players compare. How much each value counts stands in SettingSTO.
#pragma once

namespace Tovalen {

struct BattleData;

struct NormalBattlePowerBreakdown {
  double TruncatedBattlePower = 0;
  double DamagePoint = 0;
  double StatPoint = 0;
  double SkillPoint = 0;
  double DamageWeight = 0;
  double StatWeight = 0;
  double SkillWeight = 0;
  double NormalDamage = 0;
  double FullHp = 0;
};

struct StatBattlePowerSystem {
  static double GetNormalBattlePower();  // the user's
  static double GetBattlePowerByBattleData(const BattleData& battleData);
  static NormalBattlePowerBreakdown ComputeBattlePowerBreakdownFromBattleData(const BattleData& battleData);

  static double GetDamageAndHpPoint(const BattleData& battleData);
  static double GetStatPoint(const BattleData& battleData);
  static double GetSkillPoint();  // from the player's skills, whosever battle data is looked at
  static double GetIdlePower();  // what skills that nobody wears add to the battle power
};

}  // namespace Tovalen
