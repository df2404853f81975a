// All that has to do with skills: slots and presets, plays, bullets and hits.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class SkillCoolTimeSystem;
class SkillWaitQueueSystem;

class SkillManager : public Singleton<SkillManager> {
 public:
  SkillManager();
  ~SkillManager() override;

  void OnInit();

  std::unique_ptr<SkillWaitQueueSystem> WaitQueueSys;  // what the player asked for
  SkillCoolTimeSystem* CoolTimeSys = nullptr;  // how long until a slot is ready again
};

}  // namespace Tovalen
