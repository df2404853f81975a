// How a fighter comes to play a skill: those that are ready take turns, or the player asks for one.
#pragma once

#include "data/enums/FightEnums.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class PlayerEntity;
class PlayerSkillComponent;
struct ActiveSkillRowData;

// Starts the skill of a slot and ties up what follows from its end: the slot cools down, the fighter looks for a
// target.
struct SkillPlaySystem {
  // Nothing happens when no slot is ready, or when skills are stopped.
  static void OnAutoPlay(PlayerEntity& player, AttackTypeEnum attackType);
  static void OnManualPlay(PlayerEntity& player, AttackTypeEnum attackType);

  static void OnPlaySkill(PlayerEntity& player, const ActiveSkillRowData& slot, AttackTypeEnum attackType);
  static void OnTeleportTargetPositionPlay(PlayerEntity& player, Vec3 targetPosition);
};

// Ready slots take turns, in the order of the slots.
struct SkillAutoSkillChoiceSystem {
  static ActiveSkillRowData* GetReadySkillSlot(PlayerSkillComponent& skills);
};

// Which one the player asked for.
struct SkillManualChoiceSystem {
  static ActiveSkillRowData* GetReadySkillSlot(PlayerEntity& player);  // takes the first wish off its queue
};

// The skills that the player tapped. What isn't played within a second after the next blow was due is dropped.
class SkillWaitQueueSystem {
 public:
  static void AddQueue(PlayerEntity& player, const std::string& skillKey);
  static bool IsWaitingSkillSlotTrue(const PlayerEntity& player);
  static void OnClear(PlayerEntity& player);

  void OnPlayWaitCancel(PlayerEntity& player);

 private:
  Routine waitHandle;
};

}  // namespace Tovalen
