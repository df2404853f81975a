#include "skill/SkillManager.h"

#include "skill/SkillActionEvents.h"
#include "skill/SkillBullets.h"
#include "skill/SkillHitBox.h"
#include "skill/SkillInfo.h"
#include "skill/SkillMoves.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"

namespace Tovalen {

SkillManager::SkillManager() = default;
SkillManager::~SkillManager() = default;

void SkillManager::OnInit() {
  PresetSys = std::make_unique<SkillPresetSystem>();
  AutoSkillChoiceSys = std::make_unique<SkillAutoSkillChoiceSystem>();
  ManualChoiceSys = std::make_unique<SkillManualChoiceSystem>();
  WaitQueueSys = std::make_unique<SkillWaitQueueSystem>();
  ActiveSlotSys = std::make_unique<SkillActiveSlotSystem>();
  PlaySys = std::make_unique<SkillPlaySystem>();
  AutoUseSys = std::make_unique<SkillAutoUseSystem>();
  CoolTimeSys = &GetObject().Add<SkillCoolTimeSystem>();
  ActiveSlotStopSys = std::make_unique<SkillActiveSlotStopSystem>();
  StatusSys = std::make_unique<SkillStatusSystem>();
  ActionCompleteEventSys = std::make_unique<SkillActionCompleteEventSystem>();
  TriggerEnterToAddTargetObjectListSys = std::make_unique<SkillTriggerEnterToAddTargetObjectListSystem>();
  OnlineBattleDataSys = std::make_unique<SkillOnlineBattleDataSystem>();
  ObjectEntityGatherSys = std::make_unique<SkillObjectEntityGatherSystem>();
  HitBoxSys = std::make_unique<SkillHitBoxSystem>();
  ActionStopEventSys = std::make_unique<SkillActionStopEventSystem>();
  AnimationCompleteEventSys = std::make_unique<SkillAnimationCompleteEventSystem>();
  BulletCompleteEventSys = std::make_unique<SkillBulletCompleteEventSystem>();
  BulletExplosionToDamageSys = std::make_unique<SkillBulletExplosionToDamageSystem>();
  DashPlaySys = std::make_unique<SkillDashPlaySystem>();
  TeleportPlaySys = std::make_unique<SkillTeleportPlaySystem>();
  InfoSys = std::make_unique<SkillInfoSystem>();
  RecordSys = std::make_unique<SkillRecordSystem>();
  BulletMoveSys = std::make_unique<SkillBulletMoveSystem>();
  BulletBombStartSys = std::make_unique<SkillBulletBombStartSystem>();
  BulletPathMoveSys = std::make_unique<SkillBulletPathMoveSystem>();
  ActiveSlotStopAndClearSys = std::make_unique<SkillActiveSlotStopAndClearSystem>();
  DefaultAttackSys = std::make_unique<SkillDefaultAttackSystem>();
  IsDone = true;
}

}  // namespace Tovalen
