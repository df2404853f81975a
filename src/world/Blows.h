// What is seen of a blow. No rule depends on it.
#pragma once

namespace Tovalen {

class MonsterEntity;
class PlayerEntity;
struct Hit;

struct BlowSystem {
  // The better the metal of the worn weapon, the larger its arc and its star.
  static void OnArm(PlayerEntity& fighter);
  static std::string_view StarOn(bool isBoss);  // the effect that shows on whom the hero hits

  static void OnStrike(PlayerEntity& striker);  // turns arm and lunge to where the target is seen
  static std::string SoundOf(const std::string& weapon);  // how its stroke is heard
  static void OnHit(MonsterEntity& monster, const Hit& hit, float healthBefore);  // as a share
  static void OnBeaten(MonsterEntity& monster, const Hit& hit);  // before its death changes how it looks
};

}  // namespace Tovalen
