#include "start/TimerManager.h"

#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "start/TimerSystems.h"

namespace Tovalen {

void TimerManager::OnInit() {
  RealtimeSys = &GetObject().Add<TimerRealtimeSystem>();
  ServerManager::GetInstance().ServerTimeSys->Told.Add({RealtimeSys, &TimerRealtimeSystem::OnTimeTold});
}

}  // namespace Tovalen
