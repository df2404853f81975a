// Who wins a duel of the arena. Both sides strike by themselves against the clock, and whoever deals more damage has won.
// The same fighters and the same seed give the same duel on every machine: what is shown later only plays it again.
//
//   const int seed = EventArenaDuelJudgeSystem::BuildMatchSeed(today, myId, opponentId);
//   const auto duel = EventArenaDuelJudgeSystem::OnJudge(DuelFighter::OfOwner(), DuelFighter::Of(combat), 30, seed);
#pragma once

#include "data/records/BattleRecords.h"

namespace Tovalen {

struct PlayerBattleSnapshotCombatPayload;

// A row of draws of which every version of the game makes the same.
class DuelRandom {
 public:
  explicit DuelRandom(int seed);

  int Next();
  double NextDouble();  // in [0, 1)

 private:
  std::array<int, 56> words{};  // the first one is never read
  size_t first = 0, second = 21;
};

struct DuelFighter {
  BattleData Stats;
  Dic<std::string, int> SkillLevels;  // the skills that it uses, the first that is ready before the others

  static DuelFighter OfOwner();  // as the player fights at this moment
  static DuelFighter Of(const PlayerBattleSnapshotCombatPayload& combat);  // somebody else, as published
};

struct EventArenaDuelHitTimelineEntry {
  float TimeSeconds = 0;  // since the duel began
  double Damage = 0;
  AttackTypeEnum AttackType{};
  std::string SkillKey;  // blank: a blow

  bool IsSkill() const { return !SkillKey.empty(); }
};

struct EventArenaDuelJudgeResult {
  double TotalDamageMine = 0, TotalDamageOpponent = 0;
  bool IsWin = false;  // also when both are equal
  std::vector<EventArenaDuelHitTimelineEntry> HitTimelineMine, HitTimelineOpponent;
};

struct EventArenaDuelJudgeSystem {
  static EventArenaDuelJudgeResult OnJudge(const DuelFighter& mine, const DuelFighter& opponent,
                                           float battleTimeSeconds, int seed);

  // The same two players have the same duel all day.
  static int BuildMatchSeed(int dateInt, std::string_view myId, std::string_view opponentId);
};

}  // namespace Tovalen
