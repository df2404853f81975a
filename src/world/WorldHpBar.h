// The health that floats above fighters.
#pragma once

#include "engine/scene/Sprite.h"

namespace Tovalen {

class Fighter;

// A pooled bar, a child of its fighter's body: it lies as deep in the crowd. What was just lost stays white for a moment.
class WorldHpBarEntity : public Visual {
 public:
  void OnInit(float size);  // full, and hidden until the first hit
  void OnHide();
  void OnSetNotUse() { isUse = false; }
  bool IsUseHpBar() const { return isUse; }

  void Show(float share);  // of the full health
  void Draw(Painter& painter, const FollowCamera& camera) override;

 private:
  // A gauge that moves to its new share.
  struct Gauge {
    double Seconds;
    float From = 1, To = 1;
    double ChangedAt = 0;

    void MoveTo(float share);
    float Now() const;
  };

  bool isUse = true;
  float width = 0;  // in world units
  Gauge fillGauge{0.1};
  Gauge fillGaugeWhite{1};
};

struct WorldHpBarSystem {
  static void OnSetHpBarEntity(Fighter& entity, float size);  // a new one if it has none
  static void OnSetHpBarHide(Fighter& entity);  // for good, until it is set anew
  static void OnUpdateUI(Fighter& entity);  // after a hit
};

}  // namespace Tovalen
