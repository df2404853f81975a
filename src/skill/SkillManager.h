// All that has to do with skills: slots and presets, plays, bullets and hits.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class SkillCoolTimeSystem;
class SkillWaitQueueSystem;
struct SkillActionCompleteEventSystem;
struct SkillActionStopEventSystem;
struct SkillActiveSlotStopAndClearSystem;
struct SkillActiveSlotStopSystem;
struct SkillActiveSlotSystem;
struct SkillAnimationCompleteEventSystem;
struct SkillAutoSkillChoiceSystem;
struct SkillAutoUseSystem;
struct SkillBulletBombStartSystem;
struct SkillBulletCompleteEventSystem;
struct SkillBulletExplosionToDamageSystem;
struct SkillBulletMoveSystem;
struct SkillBulletPathMoveSystem;
struct SkillDashPlaySystem;
struct SkillDefaultAttackSystem;
struct SkillHitBoxSystem;
struct SkillInfoSystem;
struct SkillManualChoiceSystem;
struct SkillObjectEntityGatherSystem;
struct SkillOnlineBattleDataSystem;
struct SkillPlaySystem;
struct SkillPresetSystem;
struct SkillRecordSystem;
struct SkillStatusSystem;
struct SkillTeleportPlaySystem;
struct SkillTriggerEnterToAddTargetObjectListSystem;

class SkillManager : public Singleton<SkillManager> {
 public:
  SkillManager();
  ~SkillManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<SkillPresetSystem> PresetSys;  // the three saved sets of skills
  std::unique_ptr<SkillAutoSkillChoiceSystem> AutoSkillChoiceSys;  // which skill comes next by itself
  std::unique_ptr<SkillManualChoiceSystem> ManualChoiceSys;  // which one the player asked for
  std::unique_ptr<SkillWaitQueueSystem> WaitQueueSys;  // what the player asked for
  std::unique_ptr<SkillActiveSlotSystem> ActiveSlotSys;  // the six slots in battle
  std::unique_ptr<SkillPlaySystem> PlaySys;  // starts a skill
  std::unique_ptr<SkillAutoUseSystem> AutoUseSys;  // whether a fighter acts by itself
  SkillCoolTimeSystem* CoolTimeSys = nullptr;  // how long until a slot is ready again
  std::unique_ptr<SkillActiveSlotStopSystem> ActiveSlotStopSys;  // no skills for a while
  std::unique_ptr<SkillStatusSystem> StatusSys;  // what a slot is doing
  std::unique_ptr<SkillActionCompleteEventSystem> ActionCompleteEventSys;  // a skill has done its work
  std::unique_ptr<SkillTriggerEnterToAddTargetObjectListSystem> TriggerEnterToAddTargetObjectListSys;  // who can be hit
  std::unique_ptr<SkillOnlineBattleDataSystem> OnlineBattleDataSys;  // the skills that others see
  std::unique_ptr<SkillObjectEntityGatherSystem> ObjectEntityGatherSys;  // pulls enemies together
  std::unique_ptr<SkillHitBoxSystem> HitBoxSys;  // who stands in a circle
  std::unique_ptr<SkillActionStopEventSystem> ActionStopEventSys;  // a skill was cut short
  std::unique_ptr<SkillAnimationCompleteEventSystem> AnimationCompleteEventSys;  // its fighter is free to move again
  std::unique_ptr<SkillBulletCompleteEventSystem> BulletCompleteEventSys;  // a bullet has arrived
  std::unique_ptr<SkillBulletExplosionToDamageSystem> BulletExplosionToDamageSys;  // hurts all around a bullet
  std::unique_ptr<SkillDashPlaySystem> DashPlaySys;
  std::unique_ptr<SkillTeleportPlaySystem> TeleportPlaySys;
  std::unique_ptr<SkillInfoSystem> InfoSys;  // rows of the skill table
  std::unique_ptr<SkillRecordSystem> RecordSys;  // the skills that the player owns
  std::unique_ptr<SkillBulletMoveSystem> BulletMoveSys;  // straight flights
  std::unique_ptr<SkillBulletBombStartSystem> BulletBombStartSys;  // volleys
  std::unique_ptr<SkillBulletPathMoveSystem> BulletPathMoveSys;  // flights in an arc
  std::unique_ptr<SkillActiveSlotStopAndClearSystem> ActiveSlotStopAndClearSys;
  std::unique_ptr<SkillDefaultAttackSystem> DefaultAttackSys;  // the hit without a skill
};

}  // namespace Tovalen
