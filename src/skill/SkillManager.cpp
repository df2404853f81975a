#include "skill/SkillManager.h"

#include "skill/SkillActionEvents.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"

namespace Tovalen {

SkillManager::SkillManager() = default;
SkillManager::~SkillManager() = default;

void SkillManager::OnInit() {
  WaitQueueSys = std::make_unique<SkillWaitQueueSystem>();
  CoolTimeSys = &GetObject().Add<SkillCoolTimeSystem>();
  ActionCompleteEventSys = std::make_unique<SkillActionCompleteEventSystem>();
  ActionStopEventSys = std::make_unique<SkillActionStopEventSystem>();
  AnimationCompleteEventSys = std::make_unique<SkillAnimationCompleteEventSystem>();
  IsDone = true;
}

}  // namespace Tovalen
