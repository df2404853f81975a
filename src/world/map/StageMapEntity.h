// The ground on which a stage is played.
#pragma once

#include "engine/scene/Sprite.h"
#include "world/map/MapLook.h"

namespace Tovalen {

// Draws the whole map below the fighters and walls the field in. It is seen from the front: the sky begins behind the
// field's upper edge. The same map always has its things at the same places.
class StageMapEntity : public Visual {
 public:
  explicit StageMapEntity(const MapLook& look);

  void OnInit();  // after it was added: sets up the walls and becomes the current map
  void Draw(Painter& painter, const FollowCamera& camera) override;

  static constexpr Vec2 BossPlace{0, -0.6f};
  bool IsBossLight = false;  // dusk, and rays behind who stands at that place

  // How the camera looks at any map, and how much higher than usual it has to stay.
  static void SetCamera(FollowCamera& camera, float higher = 0);

 private:
  struct Thing {
    const MapThings* Kind;
    Vec2 Place;  // of its foot
    float Size;
  };

  void Strew(const MapThings& things);
  void DrawBeyond(Painter& painter, const Rect& view, const Rect& sky, const Rect& ground, float nearEnd) const;
  void DrawPlain(Painter& painter, const Rect& part, bool isSky) const;  // its colours, and no things
  void DrawThings(Painter& painter, MapPart part, Vec2 origin, const Rect& column) const;
  void DrawEdge(Painter& painter, const FollowCamera& camera) const;
  void DrawDusk(Painter& painter, const Rect& part, bool isSky) const;
  void DrawBossLight(Painter& painter, const Rect& part, bool isSky) const;  // with the rays
  static void DrawSparks(Painter& painter, const FollowCamera& camera);

  MapLook look;
  std::vector<Thing> things;  // as they are drawn
  float keptUnit = 0, lastUnit = 0;  // pixels of a world unit: in the kept pictures, and in the last frame
  Random chance{1};  // of its own, so that looks never change what happens
};

}  // namespace Tovalen
