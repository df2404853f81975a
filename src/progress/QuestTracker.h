// Where every feature tells what the player has done. It costs next to nothing, so report from the first day on:
//
//   QuestTracker::Set(QuestConditionTargetEnum::Equip_Upgrade_Count, 1, QeustAddType::Add);
//   QuestTracker::Set(QuestConditionTargetEnum::Current_Level, level, QeustAddType::Current);
//
// A report asks for no save; what led to it does.
#pragma once

#include "engine/data/Dic.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

enum class QuestConditionTargetEnum : int32_t;  // its names: data/enums/QuestEnums.h

enum class QeustAddType { Current, Add };  // the amount is the new count, or comes on top

struct QuestTracker {
  static void Set(QuestConditionTargetEnum target, double amount, QeustAddType addType);
};

// Counts since the first day.
struct QuestAccumulateRecordSystem {
  static double GetAccumulateData(QuestConditionTargetEnum target);
};

// Passes reports on to the quests that count them.
class QuestTrackerSystem : public Singleton<QuestTrackerSystem> {
 public:
  using Follower = std::function<void(double amount, QeustAddType addType)>;

  // From now on, in the order in which they were added; the count since the first day is already raised. A quest that
  // has nothing to do with a target costs its reports nothing.
  void OnAddFollower(QuestConditionTargetEnum target, Follower follower);

  void OnSetAddQuestTrack(QuestConditionTargetEnum target, double amount, QeustAddType addType);

 private:
  Dic<QuestConditionTargetEnum, std::vector<Follower>> followers;
};

}  // namespace Tovalen
