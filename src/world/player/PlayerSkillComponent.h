// What a player can do with skills at this moment.
#pragma once

#include "data/records/SkillRecords.h"
#include "engine/Action.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class PlayerEntity;
class SkillBehaviorActive;
class SkillBehaviorDash;
class SkillBehaviorDefaultBulletAttack;
class SkillBehaviorTeleport;

// Only holds; the systems of SkillManager read and change it.
class PlayerSkillComponent : public Component {
 public:
  bool IsSkillPlayWait = false;  // a skill is being played
  bool IsSkillStop = false;  // no skill may be used
  bool IsUseAutoSkill = false;  // uses skills and walks to its enemies by itself
  int AutoSkillIndex = -1;  // the slot that was used last by itself

  std::vector<ActiveSkillRowData> ActiveSkillPlayList;  // the slots, as they cool down
  std::deque<std::string> WaitingSkillQueue;  // skills that the user asked for, each once

  // What is to happen when the play of a skill ends, by skill.
  Dic<std::string, Event> SkillActionCompleteEventDic;
  Dic<std::string, Event> SkillActionStopEventDic;
  Dic<std::string, Event> SkillAnimationCompleteEventDic;

  Dic<std::string, SkillBehaviorActive*> ActiveBehaviorDic;  // what plays each skill
  SkillBehaviorDash* BehaviorDash = nullptr;
  SkillBehaviorDefaultBulletAttack* BehaviorDefaultBulletAttack = nullptr;
  SkillBehaviorTeleport* BehaviorTeleport = nullptr;

  void OnInitSkillBehavior(PlayerEntity& player);
  SkillBehaviorActive* GetBehaviorByKey(std::string_view skillKey) const;
  void OnClear();  // as new, but for the behaviours
};

}  // namespace Tovalen
