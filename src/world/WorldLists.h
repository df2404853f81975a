// How the lists of the world are filled and emptied.
#pragma once

namespace Tovalen {

class Object;
class ObjectEntity;

struct WorldObjectListSystem {
  static void SetAddList(ObjectEntity& entity);
  static void SetDeleteList(ObjectEntity& entity);
};

struct WorldBulletListSystem {
  static void OnAddBulletEntity(Object& bullet);
  static void OnRemoveBulletEntity(Object& bullet);
  static void OnAllClearActiveBulletAndRelease();
};

struct WorldEffectListSystem {
  static void OnAdd(std::string_view effectKey, Object& effect, int ownerInstanceId);
  static void OnReleaseListByObject(Object& effect);  // the object goes back to its pool by the caller
  static void OnReleasePoolAndListByOwnerAndKey(int ownerInstanceId, std::string_view effectKey);
  static void OnReleaseAll();
};

}  // namespace Tovalen
