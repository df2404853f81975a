#include "start/TimerManager.h"

#include "start/TimerSystems.h"

namespace Tovalen {

void TimerManager::OnInit() {
  RealtimeSys = &GetObject().Add<TimerRealtimeSystem>();
  IsDone = true;
}

}  // namespace Tovalen
