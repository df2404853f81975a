#include "world/CameraSystem.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "data/tables/SettingSTO.h"
#include "engine/scene/FollowCamera.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

namespace {

constexpr double SizeSeconds = 0.5;
constexpr float ShakeRandomness = 0.07f;

Object* PlayerObject() {
  PlayerEntity* player = WorldManager::GetInstance().PlayerEnt;
  return player ? &player->GetObject() : nullptr;
}

void Shake(double seconds, float strength, int vibrato) {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (camera && GetDataRealTime.IsShowEffect) camera->Shake(seconds, {strength, strength}, vibrato, ShakeRandomness);
}

void FollowOnly(Object* target) {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera || !target) return;
  camera->RemoveTargets();
  camera->AddTarget(*target);
}

}  // namespace

void CameraSystem::OnReapplyCachedCameraViewSize() {
  OnSetNextCameraViewSize(SaveLoadManager::GetInstance().CacheSys->GetCameraViewIndex());
}

void CameraSystem::OnSetNextCameraViewSize(int index) {
  const std::vector<float>& sizes = SettingSTO::GetInstance().CameraViewSizeArray;
  if (sizes.empty()) return CustomLog::ErrorStop("[CameraSystem] CameraViewSizeArray가 비어있습니다.");
  currentCameraViewIndex = index >= 0 && index < static_cast<int>(sizes.size()) ? index : 0;
  SaveLoadManager::GetInstance().CacheSys->OnSetCameraViewIndex(currentCameraViewIndex);
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (camera) camera->SizeTo(sizes[static_cast<size_t>(currentCameraViewIndex)], SizeSeconds);
}

void CameraSystem::OnSetNextCameraViewSize() {
  const int count = static_cast<int>(SettingSTO::GetInstance().CameraViewSizeArray.size());
  OnSetNextCameraViewSize(currentCameraViewIndex + 1 < count ? currentCameraViewIndex + 1 : 0);
}

void CameraSystem::OnDefaultSetTargetToPlayer() {
  OnCutsceneRestoreCameraTarget();
}

void CameraSystem::OnStoryDialogueSetTargetToPartner(Object* partner) {
  FollowOnly(partner);
}

void CameraSystem::OnStoryDialogueRestoreTargetToPlayer() {
  FollowOnly(PlayerObject());
}

void CameraSystem::OnCutsceneRemoveCameraTarget() {
  if (FollowCamera* camera = GetDataRealTime.MainCamera.Get()) camera->RemoveTargets();
}

void CameraSystem::OnCutsceneRestoreCameraTarget() {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  Object* player = PlayerObject();
  if (camera && player && !camera->HasTarget(*player)) camera->AddTarget(*player);
}

void CameraSystem::OnStartMiddleShake() {
  Shake(0.1, 2, 4);
}
void CameraSystem::OnStartMiddleSizeShake() {
  Shake(0.2, 3, 6);
}
void CameraSystem::OnStartHugeShake() {
  Shake(0.2, 4, 8);
}

void CameraSystem::OnCutsceneCameraShake(std::string type) {
  std::transform(type.begin(), type.end(), type.begin(), [](unsigned char letter) { return std::tolower(letter); });
  if (type == "middle") OnStartMiddleSizeShake();
  if (type == "huge") OnStartHugeShake();
}

void CameraSystem::OnSetFixedCameraPosition(float x, float y) {
  OnCutsceneRemoveCameraTarget();
  OnCutsceneForceMoveCamera(x, y);
}

void CameraSystem::OnCutsceneForceMoveCamera(float x, float y) {
  if (FollowCamera* camera = GetDataRealTime.MainCamera.Get()) camera->MoveInstantly({x, y});
}

void CameraSystem::OnCutsceneMoveCamera(float x, float y, double seconds) {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera) return;
  Object& object = camera->GetObject();
  Tween::Move(object, {x, y, object.Position().Z}, seconds).SetEase(Ease::InOutSine);
}

Tween CameraSystem::OnCutsceneZoom(float size, double seconds) {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  return camera ? camera->SizeTo(size, seconds, Ease::InOutSine) : Tween();
}

}  // namespace Tovalen
