#include "content/Wanted.h"

#include "common/RowOf.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "content/ui/ContentWantedUI.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/tables/WantedSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/Analytics.h"
#include "stage/Fights.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using Info = WantedDataInfoSystem;
using Check = WantedCheckSystem;

constexpr std::string_view WantedContent = "Content_Wanted";

std::string AreaOf(std::string_view missionKey) {
  const WantedMissionRowData* mission = Info::GetWantedMissionInfo(missionKey);
  return mission ? std::string(mission->Info_Key) : std::string();
}

// By which the statistics tell missions apart: 104 for Wanted_01_04.
int NumberOf(std::string_view missionKey) {
  int number = 0;
  for (const char sign : missionKey) {
    if (sign >= '0' && sign <= '9') number = number * 10 + (sign - '0');
  }
  return number;
}

bool IsWaiting(std::string_view missionKey) {
  return Check::IsVerifyStageLevelConditionToMission(missionKey) && !Check::IsMissionClear(missionKey);
}

void OpenAreaOf(const std::string& missionKey) {
  ContentWantedUIMgr->OnOpenUI();
  ContentWantedUIMgr->OnOpenWindowAreaUI(AreaOf(missionKey));
}

Action OnVictory(const std::string& missionKey) {
  ItemTransaction{.Gains = Info::GetMissionClearItemReward(missionKey),
                  .Change = [&] { GetData::PlayerContentData().WantedClearMissionKeyList.push_back(missionKey); },
                  .Log = [&] { AnalyticsLogSystem::LogContentClear(WantedContent, NumberOf(missionKey)); }}
      .Run();
  return {};
}

}  // namespace

const WantedMissionRowData* WantedDataInfoSystem::GetWantedMissionInfo(std::string_view missionKey) {
  return FindRow(WantedSTO::GetInstance().WantedMissionDic, missionKey, "GetMissionInfoData Fault Key : ");
}

std::vector<std::string> WantedDataInfoSystem::GetMissionList(std::string_view areaKey) {
  const auto& missions = WantedSTO::GetInstance().WantedMissionDic;
  std::vector<std::string> keys;
  for (const auto& [key, mission] : missions) {
    if (mission.Info_Key == areaKey) keys.push_back(key);
  }
  std::ranges::stable_sort(keys, {}, [&](const std::string& key) { return missions.at(key).Index_No; });
  return keys;
}

std::string WantedDataInfoSystem::GetNextMissionKey() {
  for (const std::string& area : WantedSTO::GetInstance().WantedInfoDic.Keys()) {
    for (std::string& mission : GetMissionList(area)) {
      const int stage = WantedSTO::GetInstance().WantedMissionDic.at(mission).Stage_Level;
      if (IsWaiting(mission) && stage <= StageInfoSystem::GetLastPlayStage()) return std::move(mission);
    }
  }
  return "";
}

std::vector<ItemInventoryData> WantedDataInfoSystem::GetMissionClearItemReward(std::string_view missionKey) {
  const WantedMissionRowData* mission = GetWantedMissionInfo(missionKey);
  return mission ? ItemPackSystem::GetItemPackList(mission->Reward_Item_Pack_Key) : std::vector<ItemInventoryData>();
}

LiveText WantedDataInfoSystem::GetAreaName(std::string_view areaKey) {
  const WantedInfo* area = WantedSTO::GetInstance().WantedInfoDic.Find(areaKey);
  return area ? GetWord::Key(area->Main_Name_Language_Key) : LiveText();
}

bool WantedCheckSystem::IsMissionClear(std::string_view missionKey) {
  const std::vector<std::string>& cleared = GetData::PlayerContentData().WantedClearMissionKeyList;
  return std::ranges::find(cleared, missionKey) != cleared.end();
}

bool WantedCheckSystem::IsVerifyStageLevelConditionToMission(std::string_view missionKey) {
  const WantedMissionRowData* mission = Info::GetWantedMissionInfo(missionKey);
  return mission && ClassChallengeCheckSystem::GetClassChallengeLevel() >= mission->Wanted_Condition_Level;
}

bool WantedCheckSystem::IsOpenConditionWantedAreaPass(std::string_view areaKey) {
  const WantedInfo* area = WantedSTO::GetInstance().WantedInfoDic.Find(areaKey);
  return area && ClassChallengeCheckSystem::GetClassChallengeLevel() >= area->Open_Level_Condition;
}

bool WantedCheckSystem::IsHaveNoClearMissionInArea(std::string_view areaKey) {
  return std::ranges::any_of(Info::GetMissionList(areaKey), &IsWaiting);
}

bool WantedCheckSystem::IsHaveNoClearMissionInAllArea() {
  return std::ranges::any_of(WantedSTO::GetInstance().WantedMissionDic.Keys(), &IsWaiting);
}

bool WantedCheckSystem::IsAllClearedInArena(std::string_view areaKey) {
  return std::ranges::all_of(Info::GetMissionList(areaKey), &IsMissionClear);
}

void StageWantedPlaySystem::OnEnter(std::string_view missionKey) {
  if (!Check::IsOpenConditionWantedAreaPass(AreaOf(missionKey)) || !IsWaiting(missionKey)) return;
  Fights::Enter(StageEnum::Wanted, std::string(missionKey));
}

Routine StageWantedPlaySystem::Play(std::string missionKey) {
  const WantedMissionRowData& mission = WantedSTO::GetInstance().WantedMissionDic.at(missionKey);
  QuestTracker::Set(QuestConditionTargetEnum::Content_Wanted_Count, 1, QeustAddType::Add);
  const Fight fight{
      .Key = missionKey,
      .MapKey = WantedSTO::GetInstance().WantedInfoDic.at(mission.Info_Key).Map_Key,
      .SpawnKey = mission.Spawn_Boss_Pack_Key,
      .FriendsKey = mission.Monster_Spawn_Pack_Key,
      .StageLevel = mission.Stage_Level,
      .Seconds = mission.Battle_Time,
      .Win = &OnVictory,
      .Lose = [](const std::string& key) { AnalyticsLogSystem::LogContentFail(WantedContent, NumberOf(key)); },
      .Back = &OpenAreaOf};
  return FightBoss(fight);
}

}  // namespace Tovalen
