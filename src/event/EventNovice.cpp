#include "event/EventNovice.h"

#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/EventRecords.h"
#include "data/records/PlayerData.h"
#include "data/tables/EventSTO.h"
#include "progress/QuestTracker.h"
#include "server/EventLog.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

const ClaimMarks Claimed = ClaimMarks::In([]() -> auto& { return GetData::PlayerEventData().EventNoviceClaimList; });

double Counted(std::initializer_list<QuestConditionTargetEnum> targets) {
  double count = 0;
  for (const QuestConditionTargetEnum target : targets) count += QuestAccumulateRecordSystem::GetAccumulateData(target);
  return count;
}

void LogClaims(const std::vector<std::string>& goals, const ItemAmounts&) {
  for (const std::string& goal : goals) ServerEventLogSystem::OnEventNoviceClaim(goal);
}

}  // namespace

double EventNoviceCheckSystem::GetCurrentCount(EventNoviceConditionEnum type) {
  using enum QuestConditionTargetEnum;
  switch (type) {
    case EventNoviceConditionEnum::Level:
      return GetData::PlayerTitleData().Level;
    case EventNoviceConditionEnum::BattlePower:
      return StatBattlePowerSystem::GetNormalBattlePower();
    case EventNoviceConditionEnum::PlayTime:
      return Counted({Play_Time_Count});
    case EventNoviceConditionEnum::Summon:
      return Counted({Gacha_Equip_Count, Gacha_Skill_Count, Gacha_Artifact_Count});
    case EventNoviceConditionEnum::EquipmentLevel:
      return Counted({Equip_Upgrade_Count});
    case EventNoviceConditionEnum::SkillLevel:
      return Counted({Skill_Up_Count});
    case EventNoviceConditionEnum::ClassLevel:
      return GetData::PlayerContentData().ClassChallengeLevel;
    case EventNoviceConditionEnum::None:
      break;
  }
  return 0;
}

ClaimTrack EventNoviceCheckSystem::Goals(std::string_view noviceKey) {
  const auto steps = [noviceKey = std::string(noviceKey)] {
    const EventSTO& table = EventSTO::GetInstance();
    const EventNoviceConditionEnum type = table.EventNoviceInfoDic.at(noviceKey).Condition_Type;
    const bool isPower = type == EventNoviceConditionEnum::BattlePower;
    const double now = GetCurrentCount(type);
    std::vector<ClaimStep> goals;
    for (const auto& [key, row] : table.EventNoviceConditionInfoDic) {
      if (row.Info_Key != noviceKey) continue;
      const double goal = isPower ? std::pow(10, row.Condition_Count) : row.Condition_Count;
      goals.push_back(ClaimStep(key, now, goal, {row.Reward_Key}));
    }
    return goals;
  };
  return {.GetSteps = steps, .Columns = {{.Marks = Claimed}}, .Log = &LogClaims};
}

bool EventNoviceCheckSystem::IsEventAllClear() {
  const EventSTO& table = EventSTO::GetInstance();
  const auto claimed =
      std::ranges::count_if(table.EventNoviceConditionInfoDic, [](const auto& goal) { return Claimed.Has(goal.Key); });
  return claimed >= table.EventNoviceAllClearCount;
}

}  // namespace Tovalen
