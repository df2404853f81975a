// The quests that the player finds in the list: those of the day, of the week, and achievements. All of them run at once.
#pragma once

#include "common/Period.h"
#include "data/enums/AlarmEnums.h"
#include "engine/LiveText.h"
#include "progress/Claim.h"
#include "progress/QuestTracker.h"

namespace Tovalen {

struct QuestCheckData;

struct QuestKind {
  ClaimTrack Claims;
  std::function<QuestConditionTargetEnum(std::string_view key)> GetTarget;
  std::function<QuestCheckData&(std::string_view key)> GetState;
  std::function<void(std::string_view key, double amount, QeustAddType addType)>
      Count;  // none: all since the first day
  NewIconObjectEnum Dot;
  Period Each = Period::Once;  // after which they begin anew
};

extern const QuestKind DailyQuests, WeeklyQuests, Achievements;
inline const QuestKind* const QuestKinds[] = {&DailyQuests, &WeeklyQuests, &Achievements};  // as the tabs of the list

struct QuestSystem {
  static void OnInit();  // they hear of what the player does, and light their red dots

  static bool IsAllDailyQuestCleared();  // and claimed
  static int GetAchieveLevel(std::string_view questKey);

  static LiveText GetName(const QuestKind& kind, std::string_view questKey);  // what is to be done

  static void OnNewDay();
  static void OnCheckNewWeek();  // also at the start, before anything counts: longer spans begin anew here, too
};

}  // namespace Tovalen
