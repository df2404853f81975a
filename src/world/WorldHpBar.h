// The health that floats above fighters.
#pragma once

#include "engine/scene/Sprite.h"

namespace Tovalen {

class MonsterEntity;
class PlayerEntity;

// A pooled bar, a child of its fighter. What was just lost stays white for a moment.
class WorldHpBarEntity : public Visual {
 public:
  WorldHpBarEntity() { Order = 1; }

  void OnInit(float size);  // full, and hidden until the first hit
  void OnHide();
  void OnShow();
  void OnSetNotUse() { isUse = false; }
  bool IsUseHpBar() const { return isUse; }

  void SetFill(float share);
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  float FillAt(double seconds) const;  // how much is seen by a gauge that takes so long

  bool isUse = true;
  float width = 1;  // in world units
  float from = 1, to = 1;
  double changedAt = 0;
};

struct PlayerWorldHpBarSystem {
  static void OnSetHpBarEntity(PlayerEntity& entity, float size);
  static void OnSetHpBarHide(PlayerEntity& entity);  // for good, until it gets one anew
  static void OnUpdateUI(PlayerEntity& entity);
};

struct MonsterWorldHpBarSystem {
  static void OnSetHpBarEntity(MonsterEntity& entity, float size);
  static void OnSetHpBarHide(MonsterEntity& entity);
  static void OnUpdateUI(MonsterEntity& entity);
};

}  // namespace Tovalen
