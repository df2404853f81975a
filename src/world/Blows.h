// What is seen of a blow. No rule depends on it.
#pragma once

namespace Tovalen {

class MonsterEntity;
class PlayerEntity;
struct Hit;

struct BlowSystem {
  static void OnStrike(PlayerEntity& striker);  // turns arm and lunge to the target
  static std::string SoundOf(const std::string& weapon);  // how its stroke is heard
  static void OnHit(MonsterEntity& monster, const Hit& hit, float healthBefore);  // its share
  static void OnBeaten(MonsterEntity& monster, const Hit& hit);  // while it still is what it was
};

}  // namespace Tovalen
