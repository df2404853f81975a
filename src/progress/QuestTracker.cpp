#include "progress/QuestTracker.h"

#include "data/GetData.h"
#include "data/records/QuestRecords.h"

namespace Tovalen {

void QuestTracker::Set(QuestConditionTargetEnum target, double amount, QeustAddType addType) {
  QuestTrackerSystem::GetInstance().OnSetAddQuestTrack(target, amount, addType);
}

double QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum target) {
  const QuestAccumulateData* data = GetData::PlayerQuestData().AccumulateDic.Find(NameOf(target));
  return data ? data->Count.Get() : 0;
}

void QuestTrackerSystem::OnAddFollower(QuestConditionTargetEnum target, Follower follower) {
  followers[target].push_back(std::move(follower));
}

void QuestTrackerSystem::OnSetAddQuestTrack(QuestConditionTargetEnum target, double amount, QeustAddType addType) {
  QuestAccumulateData& data = GetData::PlayerQuestData().AccumulateDic[NameOf(target)];
  data.Count = addType == QeustAddType::Add ? data.Count + amount : amount;

  const std::vector<Follower>* quests = followers.Find(target);
  if (!quests) return;
  for (const Follower& quest : *quests) quest(amount, addType);
}

}  // namespace Tovalen
