#include "skill/SkillPlay.h"

#include "common/CustomLog.h"
#include "data/enums/QuestEnums.h"
#include "progress/QuestTracker.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillBehaviors.h"
#include "skill/SkillManager.h"
#include "skill/SkillMoves.h"
#include "skill/SkillSlots.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

namespace {
void CoolDown(PlayerEntity& player, const std::string& skillKey) {
  SkillStatusSystem::OnSetCoolDown(player, skillKey);
  SkillManager::GetInstance().CoolTimeSys->OnRestartCoolTimeByKey(player, skillKey);
}

void SendOn(PlayerEntity& player) {
  player.PlayerSkillCom->IsSkillPlayWait = false;
  PlayerBehaviorAnimationSystem::OnFindObject(player);
}

// The last blow has to be over first.
Routine DropWishesLater(Ref<PlayerEntity> player) {
  co_await Seconds(1 + player->ObjectEnt->BattleDataUse.AttackDelay);
  if (player) SkillWaitQueueSystem::OnClear(*player);
}
}  // namespace

void SkillPlaySystem::OnAutoPlay(PlayerEntity& player, AttackTypeEnum attackType) {
  if (player.PlayerSkillCom->IsSkillStop) return;
  const ActiveSkillRowData* slot = SkillAutoSkillChoiceSystem::GetReadySkillSlot(*player.PlayerSkillCom);
  if (slot) OnPlaySkill(player, *slot, attackType);
}

void SkillPlaySystem::OnManualPlay(PlayerEntity& player, AttackTypeEnum attackType) {
  if (player.PlayerSkillCom->IsSkillStop) return;
  const ActiveSkillRowData* slot = SkillManualChoiceSystem::GetReadySkillSlot(player);
  if (slot) OnPlaySkill(player, *slot, attackType);
}

void SkillPlaySystem::OnPlaySkill(PlayerEntity& player, const ActiveSkillRowData& slot, AttackTypeEnum attackType) {
  const std::string skillKey = slot.SkillItemKey;
  player.PlayerSkillCom->IsSkillPlayWait = true;
  SkillStatusSystem::OnSetAction(player, skillKey);
  PlayerBehaviorAnimationSystem::OnSkillPlay(player);
  PlayerExpressionSystem::OnSkillPlayPlayerExpression(player);

  const auto complete = [&player, skillKey] {
    CoolDown(player, skillKey);
    SkillActionStopEventSystem::OnClear(player, skillKey);
  };
  const auto stop = [&player, skillKey] {
    CoolDown(player, skillKey);
    SendOn(player);
    SkillActionCompleteEventSystem::OnClear(player, skillKey);
    SkillAnimationCompleteEventSystem::OnClear(player, skillKey);
  };
  SkillActionCompleteEventSystem::OnAddEvent(player, skillKey, {&player, complete});
  QuestTracker::Set(QuestConditionTargetEnum::Skill_Use_Count, 1, QeustAddType::Add);
  SkillAnimationCompleteEventSystem::OnAddEvent(player, skillKey, {&player, [&player] { SendOn(player); }});
  SkillActionStopEventSystem::OnAddEvent(player, skillKey, {&player, stop});

  SkillBehaviorActive* behavior = player.PlayerSkillCom->GetBehaviorByKey(skillKey);
  if (!behavior) {
    CustomLog::ErrorStop("[SkillPlaySystem] Behavior not found for skill: " + skillKey);
    SkillActionStopEventSystem::OnStart(player, skillKey);  // else the fighter would wait for its end for ever
    SkillActionStopEventSystem::OnClear(player, skillKey);
    return;
  }
  SkillActionStopEventSystem::OnAddEvent(player, skillKey, {behavior, &SkillBehaviorBase::OnStartStopEventAndClear});
  behavior->OnPlay(attackType);
}

void SkillPlaySystem::OnTeleportTargetPositionPlay(PlayerEntity& player, Vec3 targetPosition) {
  player.PlayerSkillCom->BehaviorTeleport->OnPlayStart(targetPosition);
}

ActiveSkillRowData* SkillAutoSkillChoiceSystem::GetReadySkillSlot(PlayerSkillComponent& skills) {
  const int count = static_cast<int>(skills.ActiveSkillPlayList.size());
  for (int tried = 0; tried < count; ++tried) {
    skills.AutoSkillIndex = (skills.AutoSkillIndex + 1) % count;
    ActiveSkillRowData& slot = skills.ActiveSkillPlayList[static_cast<size_t>(skills.AutoSkillIndex)];
    if (slot.IsUse && slot.CurrentStatusType == ActiveSkillStatusEnum::Ready) return &slot;
  }
  return nullptr;
}

ActiveSkillRowData* SkillManualChoiceSystem::GetReadySkillSlot(PlayerEntity& player) {
  std::deque<std::string>& queue = player.PlayerSkillCom->WaitingSkillQueue;
  if (queue.empty()) return nullptr;
  const std::string skillKey = std::move(queue.front());
  queue.pop_front();
  return SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(skillKey);
}

void SkillWaitQueueSystem::AddQueue(PlayerEntity& player, const std::string& skillKey) {
  std::deque<std::string>& queue = player.PlayerSkillCom->WaitingSkillQueue;
  if (std::find(queue.begin(), queue.end(), skillKey) == queue.end()) queue.push_back(skillKey);
}

bool SkillWaitQueueSystem::IsWaitingSkillSlotTrue(const PlayerEntity& player) {
  return !player.PlayerSkillCom->WaitingSkillQueue.empty();
}

void SkillWaitQueueSystem::OnClear(PlayerEntity& player) {
  player.PlayerSkillCom->WaitingSkillQueue.clear();
}

void SkillWaitQueueSystem::OnPlayWaitCancel(PlayerEntity& player) {
  waitHandle.Stop();  // that of a wish before, which may have been played
  waitHandle = DropWishesLater(player);
}

}  // namespace Tovalen
