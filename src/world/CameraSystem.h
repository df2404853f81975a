// What of the field is seen: how near, whom the view follows, and when it shakes.
#pragma once

#include "engine/loop/Tween.h"
#include "engine/scene/Object.h"

namespace Tovalen {

class CameraSystem {
 public:
  // --- How near: one of the table's steps, kept on the device ---
  void OnReapplyCachedCameraViewSize();
  void OnSetNextCameraViewSize(int index);  // one that the table lacks: the first
  void OnSetNextCameraViewSize();  // after the last comes the first
  int GetCurrentCameraViewNumberFromIndex() const { return currentCameraViewIndex + 1; }

  // --- Whom it follows ---
  void OnDefaultSetTargetToPlayer();
  void OnStoryDialogueSetTargetToPartner(Object* partner);
  void OnStoryDialogueRestoreTargetToPlayer();
  void OnCutsceneRemoveCameraTarget();
  void OnCutsceneRestoreCameraTarget();

  // --- Shakes, unless the player has turned effects off ---
  void OnStartMiddleShake();
  void OnStartMiddleSizeShake();
  void OnStartHugeShake();
  void OnCutsceneCameraShake(std::string type);  // "middle" or "huge"

  // --- By hand ---
  void OnSetFixedCameraPosition(float x, float y);
  void OnCutsceneForceMoveCamera(float x, float y);
  void OnCutsceneMoveCamera(float x, float y, double seconds);
  Tween OnCutsceneZoom(float size, double seconds);

 private:
  int currentCameraViewIndex = 0;
};

}  // namespace Tovalen
