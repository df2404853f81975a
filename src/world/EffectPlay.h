// The ways to show an effect on the field. In power-save mode, or with effects switched off, none is shown.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class Fighter;
class Object;
class ObjectEntity;
struct EffectEntity;
struct EffectInfo;

struct EffectInfoSystem {
  static const EffectInfo* GetEffectInfo(std::string_view effectKey);  // a missing one is reported
};

struct EffectTargetPositionPlaySystem {
  static void OnStartPositionEffect(Vec3 position, std::string_view effectKey, bool isFlip);
};

struct EffectFollowPlaySystem {
  static void OnStartTargetPositionEffectAndFollow(ObjectEntity& entity, std::string_view effectKey);
};

struct EffectAttachPlaySystem {
  static void OnPlayEffect(std::string_view effectKey, Object& attachTo, int ownerInstanceId, bool isFlip);
  static void OnStopAndReleaseEffect(int ownerInstanceId, std::string_view effectKey);
};

// One copy for each fighter and key, made once and shown again with each play.
struct EffectObjectOnlyOnePlaySystem {
  static void OnAttachAndEffectPlay(std::string_view effectKey, ObjectEntity& entity, bool isFlip, bool isRandomOffset);
  // Makes the copy ahead of its first play; nullptr when it is there already or can't be made.
  static EffectEntity* GetAttachPreLoad(std::string_view effectKey, ObjectEntity& entity, bool isFlip);
};

struct EffectPlayerSpawnEffectPlaySystem {
  static void OnStartSpawnAndEffect(Fighter& entity);
};

}  // namespace Tovalen
