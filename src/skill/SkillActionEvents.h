// What is to happen when a skill's play ends, in one of three ways. The play adds the actions, the skill raises them.
#pragma once

#include "engine/Action.h"
#include "engine/data/Dic.h"

namespace Tovalen {

class PlayerEntity;
class PlayerSkillComponent;

// Actions by fighter and skill key. The three kinds differ in where the fighter keeps them.
class SkillEventSystem {
 public:
  using EventDic = Dic<std::string, Event>;
  explicit SkillEventSystem(EventDic PlayerSkillComponent::*events) : events(events) {}

  void OnAddEvent(PlayerEntity& player, const std::string& skillKey, const Action& action) const;
  void OnStart(PlayerEntity& player, const std::string& skillKey) const;  // the actions stay
  void OnStartAndClear(PlayerEntity& player, const std::string& skillKey) const;
  void OnClear(PlayerEntity& player, const std::string& skillKey) const;

 protected:
  EventDic PlayerSkillComponent::*events;
};

// The skill has done its work.
class SkillActionCompleteEventSystem : public SkillEventSystem {
 public:
  SkillActionCompleteEventSystem();
};

// The fighter may do something else, though bullets may still fly.
class SkillAnimationCompleteEventSystem : public SkillEventSystem {
 public:
  SkillAnimationCompleteEventSystem();
};

// The skill was cut short, or found nobody to hit.
class SkillActionStopEventSystem : public SkillEventSystem {
 public:
  SkillActionStopEventSystem();

  void OnAllStopStartAndClear(PlayerEntity& player) const;  // when it leaves the field
  void OnAllStopStartAndClear() const;                      // of every player in the world, when a stage ends
};

// While skills are stopped a fighter only strikes.
class SkillActiveSlotStopSystem {
 public:
  void OnStopSlotUse(PlayerEntity& player) const;
  void OnStartSlotUse(PlayerEntity& player) const;
  bool IsSkillSlotUseStop() const;  // the player's own fighter
};

class SkillActiveSlotStopAndClearSystem {
 public:
  void OnSkillStopAndClear(PlayerEntity& player) const;
};

}  // namespace Tovalen
