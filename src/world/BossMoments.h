// The moments that make a boss, the same in every mode that has one. Where they change the fight, they help the hero.
#pragma once

namespace Tovalen {

class MonsterEntity;

struct BossMomentSystem {
  // The boss's ring shows, then it falls from the sky; the lord of a land roars. In haste it falls at once.
  static void OnEnter(MonsterEntity& boss, bool isInHaste = false);
  // At half of its health it staggers, then yawns or throws pillows.
  static void OnHit(MonsterEntity& boss, float shareBefore);
  static void OnStrike();  // its blow lands, and the hero feels it
  static void OnFall(const MonsterEntity& boss);  // it sinks down, and the hero leaps; for a lord there is confetti

  static constexpr double FallSeconds = 0.8;  // until it lies
};

}  // namespace Tovalen
