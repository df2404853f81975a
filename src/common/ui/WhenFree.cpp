#include "common/ui/WhenFree.h"

#include "common/GetDataRealTime.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/enums/StageEnums.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

namespace {

constexpr double RestSeconds = 3;

}  // namespace

void WhenFree::Open(const Action& open) {
  Forget(open);
  if (open) GetInstance().waiting.push_back(open);
}

void WhenFree::Forget(const Action& open) {
  std::erase(GetInstance().waiting, open);
}

bool WhenFree::IsLooking() {
  return !UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack();
}

bool WhenFree::IsFree() {
  return GetDataRealTime.IsPlaySceneLoadDone && GetDataRealTime.PlayStageType == StageEnum::MainWorld &&
         !BlackWallUIMgr.IsOpen() && IsLooking();
}

void WhenFree::OnFrame() {
  if (waiting.empty() || IsReading || !IsFree()) {
    freeSince = Time.Real;
    return;
  }
  if (Time.Real - freeSince < RestSeconds) return;
  const Action open = waiting.front();
  waiting.erase(waiting.begin());
  open();
}

}  // namespace Tovalen
