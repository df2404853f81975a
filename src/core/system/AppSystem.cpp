#include "core/system/AppSystem.h"

#include "core/UpdateManager.h"
#include "core/system/UpdateEventSystems.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

void AppSystem::OnGameQuit() {
  Time.Scale = 0;
  FrameLoop::Get().RequestQuit();
}

void AppSystem::OnAppStartCountPlus() {
  ++GetData::UserInfo().AppStartCount;
}

bool AppSystem::IsFirstInstall() const {
  return GetData::UserInfo().AppStartCount < 1;
}

void AppFocusSystem::OnFocus(bool isFocused) {
  UpdateManager& update = UpdateManager::GetInstance();
  if (isFocused && update.isDone) update.AppFocusOnEventSys->OnStartEventAndClear();
}

}  // namespace Tovalen
