// How a fighter comes to play a skill: those that are ready take turns, or the player asks for one.
#pragma once

#include "data/Enums.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class PlayerEntity;
class PlayerSkillComponent;
struct ActiveSkillRowData;

// Starts the skill of a slot and ties up what follows from its end: the slot cools down, the fighter looks for a
// target.
class SkillPlaySystem {
 public:
  // Nothing happens when no slot is ready, or when skills are stopped.
  void OnAutoPlay(PlayerEntity& player, AttackTypeEnum attackType) const;
  void OnManualPlay(PlayerEntity& player, AttackTypeEnum attackType) const;

  void OnSetSkillPlayOn(PlayerEntity& player) const;
  void OnSetSkillPlayOff(PlayerEntity& player) const;

  void OnTeleportTargetPositionPlay(PlayerEntity& player, Vec3 targetPosition) const;

 private:
  void OnPlay(PlayerEntity& player, const ActiveSkillRowData* slot, AttackTypeEnum attackType) const;
  void OnPlaySkill(PlayerEntity& player, const std::string& skillKey, AttackTypeEnum attackType) const;
};

// Ready slots take turns, in the order of the slots.
class SkillAutoSkillChoiceSystem {
 public:
  ActiveSkillRowData* GetReadySkillSlot(PlayerSkillComponent& skills) const;
};

class SkillManualChoiceSystem {
 public:
  // Takes the first wish off the fighter's queue.
  ActiveSkillRowData* GetReadySkillSlot(PlayerEntity& player) const;
};

// The skills that the player tapped. A wish that isn't met within a second is dropped.
class SkillWaitQueueSystem {
 public:
  void AddQueue(PlayerEntity& player, const std::string& skillKey) const;
  bool IsWaitingSkillSlotTrue(const PlayerEntity& player) const;
  void OnClear(PlayerEntity& player) const;

  void OnPlayWaitCancel(PlayerEntity& player);
  void OnStopWaitCancel();

 private:
  Routine waitHandle;
};

}  // namespace Tovalen
