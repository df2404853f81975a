#include "world/player/PlayerSkillComponent.h"

#include "engine/scene/Object.h"
#include "skill/SkillBehaviors.h"
#include "skill/SkillMoves.h"

namespace Tovalen {

void PlayerSkillComponent::OnInitSkillBehavior(PlayerEntity& player) {
  ActiveBehaviorDic = AddSkillBehaviors(player);
  BehaviorDash = &GetObject().Add<SkillBehaviorDash>();
  BehaviorDash->OnInit(player);
  BehaviorDefaultBulletAttack = &GetObject().Add<SkillBehaviorDefaultBulletAttack>();
  BehaviorDefaultBulletAttack->OnInit(player);
  BehaviorTeleport = &GetObject().Add<SkillBehaviorTeleport>();
  BehaviorTeleport->OnInit(player);
}

SkillBehaviorActive* PlayerSkillComponent::GetBehaviorByKey(std::string_view skillKey) const {
  SkillBehaviorActive* const* behavior = ActiveBehaviorDic.Find(skillKey);
  return behavior ? *behavior : nullptr;
}

void PlayerSkillComponent::OnClear() {
  IsSkillPlayWait = IsSkillStop = IsUseAutoSkill = false;
  AutoSkillIndex = -1;
  ActiveSkillPlayList.clear();
  WaitingSkillQueue.clear();
  SkillActionCompleteEventDic.Clear();
  SkillActionStopEventDic.Clear();
  SkillAnimationCompleteEventDic.Clear();
}

}  // namespace Tovalen
