// All that has to do with skills: slots and presets, plays, bullets and hits.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class SkillCoolTimeSystem;
class SkillWaitQueueSystem;

// Systems without state are called by name:
//   skill/SkillActionEvents.h
//     SkillActionCompleteEventSystem: a skill has done its work
//     SkillActionStopEventSystem: it was cut short
//     SkillAnimationCompleteEventSystem: its fighter is free to move again
//     SkillActiveSlotStopSystem: no skills for a while
//   skill/SkillBullets.h
//     SkillBulletBombStartSystem: volleys
//     SkillBulletCompleteEventSystem: a bullet has arrived
//     SkillBulletExplosionToDamageSystem: hurts all around a bullet
//     SkillBulletMoveSystem: straight flights
//     SkillBulletPathMoveSystem: flights in an arc
//   skill/SkillGrowth.h
//     SkillCheckSystem: whether copies reach for a level or a merge
//     SkillUpgradeOrMergeSystem: spends them
//   skill/SkillHitBox.h
//     SkillHitBoxSystem: who stands in a circle
//     SkillObjectEntityGatherSystem: pulls enemies together
//     SkillTriggerEnterToAddTargetObjectListSystem: who can be hit
//   skill/SkillInfo.h
//     SkillInfoSystem: rows of the skill table
//     SkillRecordSystem: the skills that the player owns
//   skill/SkillMoves.h
//     SkillDashPlaySystem
//     SkillDefaultAttackSystem: the hit without a skill
//     SkillTeleportPlaySystem
//   skill/SkillPlay.h
//     SkillAutoSkillChoiceSystem: which skill comes next by itself
//     SkillManualChoiceSystem: which one the player asked for
//     SkillPlaySystem: starts a skill
//   skill/SkillSlots.h
//     SkillActiveSlotSystem: the six slots in battle
//     SkillAutoUseSystem: whether a fighter acts by itself
//     SkillOnlineBattleDataSystem: the skills that others see
//     SkillPresetSystem: the three saved sets of skills
//     SkillStatusSystem: what a slot is doing
class SkillManager : public Singleton<SkillManager> {
 public:
  SkillManager();
  ~SkillManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<SkillWaitQueueSystem> WaitQueueSys;  // what the player asked for
  SkillCoolTimeSystem* CoolTimeSys = nullptr;  // how long until a slot is ready again
};

}  // namespace Tovalen
