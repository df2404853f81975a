// What is to happen when a skill's play ends, in one of three ways. The play adds the actions, the skill raises them.
#pragma once

#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"

namespace Tovalen {

// Actions by skill key. The three kinds differ in where the fighter keeps them.
template <Dic<std::string, Event> PlayerSkillComponent::*Events>
struct SkillEventSystem {
  static void OnAddEvent(PlayerEntity& player, std::string_view skillKey, const Action& action) {
    (player.PlayerSkillCom->*Events)[skillKey].Add(action);
  }
  static void OnStartAndClear(PlayerEntity& player, std::string_view skillKey) {
    if (Event* event = (player.PlayerSkillCom->*Events).Find(skillKey)) std::exchange(*event, {}).Run();
  }
  static void OnClear(PlayerEntity& player, std::string_view skillKey) {
    if (Event* event = (player.PlayerSkillCom->*Events).Find(skillKey)) event->Clear();
  }
};

// The skill has done its work.
struct SkillActionCompleteEventSystem : SkillEventSystem<&PlayerSkillComponent::SkillActionCompleteEventDic> {};

// The fighter may do something else, though the skill may go on.
struct SkillAnimationCompleteEventSystem : SkillEventSystem<&PlayerSkillComponent::SkillAnimationCompleteEventDic> {};

// The skill was cut short, or found nobody to hit.
struct SkillActionStopEventSystem : SkillEventSystem<&PlayerSkillComponent::SkillActionStopEventDic> {
  static void OnStart(PlayerEntity& player, std::string_view skillKey);  // the actions stay

  static void OnAllStopStartAndClear(PlayerEntity& player);  // when it leaves the field
  static void OnAllStopStartAndClear();  // of every player in the world, when a stage ends
};

// While its skills are stopped a fighter only strikes.
struct SkillActiveSlotStopSystem {
  static void OnStopSlotUse(PlayerEntity& player);
  static void OnStartSlotUse(PlayerEntity& player);
  static bool IsSkillSlotUseStop();  // of the user's own fighter
};

}  // namespace Tovalen
