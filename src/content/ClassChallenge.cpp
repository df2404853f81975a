#include "content/ClassChallenge.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/open/OpenInfo.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "content/ui/ClassChallengeSectionUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/AbilitySTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "ranking/RankingManager.h"
#include "save/ClientSave.h"
#include "server/Analytics.h"
#include "server/EventLog.h"
#include "stage/Fights.h"
#include "stage/StageMode.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {
namespace {

using Info = ClassChallengeInfoSystem;
using Check = ClassChallengeCheckSystem;

const Dic<std::string, ClassChallengeInfo>& Classes() {
  return AbilitySTO::GetInstance().ClassChallengeInfoDic;
}

Routine TellNewClass(std::string classKey) {
  const ClassChallengeInfo& info = *Info::GetClassInfo(classKey);
  co_await WorldEffectUIMgr->OnOpenClassCompleteWindowUI(GetWord::Key(info.Name_Language_Key), info.Class_Icon_Address);
  OpenClassLevelCheckSystem::OnCheckStart();
}

Action OnVictory(const std::string& classKey) {
  const float left = DataManager::GetInstance().stageContainer->NewTimerRemainSeconds;
  if (!ClassChallengeRecordSystem::OnRecordClear(classKey, Classes().at(classKey).Battle_Time - left)) {
    ServerEventLogSystem::OnClassReplayLog(classKey, left);
    SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
    return {};
  }
  ItemTransaction{.Gains = Info::GetRewardItemList(classKey),
                  .Quests = {{QuestConditionTargetEnum::Class_Up_Count,
                              static_cast<double>(Check::GetClassChallengeLevel()), QeustAddType::Current}},
                  .Log =
                      [&] {
                        ServerEventLogSystem::OnClassUpLog(classKey, left);
                        AnalyticsLogSystem::LogClassPromotionUp(classKey, Check::GetClassChallengeLevel());
                      }}
      .Run();
  RankingManager::OnNewScore(LeaderboardEnum::Class);
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  return Action::Free([classKey] { TellNewClass(classKey); });
}

}  // namespace

const ClassChallengeInfo* ClassChallengeInfoSystem::GetClassInfo(std::string_view classKey) {
  return FindRow(Classes(), classKey, "GetClassInfo Error : ");
}

std::string ClassChallengeInfoSystem::GetClassInfoKey(int classLevel) {
  for (const auto& [key, info] : Classes()) {
    if (info.Class_Level == classLevel) return key;
  }
  return "";
}

LiveText ClassChallengeInfoSystem::GetClassName(int classLevel) {
  const ClassChallengeInfo* info = Classes().Find(GetClassInfoKey(classLevel));
  return info ? GetWord::Key(info->Name_Language_Key) : LiveText();
}

std::string ClassChallengeInfoSystem::GetClassIconSprite(int classLevel) {
  const ClassChallengeInfo* info = Classes().Find(GetClassInfoKey(classLevel));
  return info ? std::string(info->Class_Icon_Address) : "";
}

int ClassChallengeInfoSystem::GetClassChallengeMaxLevel() {
  int last = 0;
  for (const auto& [key, info] : Classes()) last = std::max(last, info.Class_Level);
  return last;
}

std::string ClassChallengeInfoSystem::GetPossiblePlayClassKeyOrFirstKey() {
  return GetClassInfoKey(std::min(Check::GetClassChallengeLevel() + 1, GetClassChallengeMaxLevel()));
}

std::vector<ItemInventoryData> ClassChallengeInfoSystem::GetRewardItemList(std::string_view classKey) {
  const ClassChallengeInfo* info = GetClassInfo(classKey);
  return info ? ItemPackSystem::GetItemPackList(info->Clear_Reward_Pack_Key) : std::vector<ItemInventoryData>();
}

LiveText ClassChallengeInfoSystem::GetClassStatString(std::string_view classKey) {
  const ClassChallengeInfo* info = GetClassInfo(classKey);
  if (!info) return {};
  return LiveText::Of([statKey = info->Stat_Key] {
    std::string lines;
    for (const StatInfoData& stat : StatInfoSystem::GetStatInfoList(statKey)) {
      lines += (lines.empty() ? "" : "\n") + std::string(GetWord::StatName(stat.Stat_Type)) + " +" +
               GetWord::UnitValue(stat.Stat_Type, stat.Start_Value);
    }
    return lines;
  });
}

bool ClassChallengeCheckSystem::IsPossiblePlay(std::string_view classKey) {
  const ClassChallengeInfo* info = Classes().Find(classKey);
  return info && info->Is_Open && !IsClear(classKey) &&
         (info->Class_Level == 1 || IsClear(Info::GetClassInfoKey(info->Class_Level - 1)));
}

bool ClassChallengeCheckSystem::IsClear(std::string_view classKey) {
  const std::vector<ClassChallengeRowData>& clears = GetData::PlayerContentData().ClassChallengePlayList;
  return std::ranges::count(clears, classKey, &ClassChallengeRowData::ClassKey) > 0;
}

int ClassChallengeCheckSystem::GetClassChallengeLevel() {
  return std::clamp<int>(GetData::PlayerContentData().ClassChallengeLevel, 0, Info::GetClassChallengeMaxLevel());
}

float ClassChallengeRecordSystem::GetClassChallengePlayClearSeconds(std::string_view classKey) {
  const std::vector<ClassChallengeRowData>& clears = GetData::PlayerContentData().ClassChallengePlayList;
  const auto found = std::ranges::find(clears, classKey, &ClassChallengeRowData::ClassKey);
  return found == clears.end() ? 0 : float(found->ClearMinimumSeconds);
}

bool ClassChallengeRecordSystem::OnRecordClear(std::string_view classKey, float clearSeconds) {
  constexpr float shortest = 0.01f;  // 0 stands for a time that isn't known
  clearSeconds = std::max(clearSeconds, shortest);
  ContentPlayData& data = GetData::PlayerContentData();
  const auto found = std::ranges::find(data.ClassChallengePlayList, classKey, &ClassChallengeRowData::ClassKey);
  if (found != data.ClassChallengePlayList.end()) {
    const float best = found->ClearMinimumSeconds;
    found->ClearMinimumSeconds = best > 0 ? std::min(best, clearSeconds) : clearSeconds;
    return false;
  }
  data.ClassChallengePlayList.push_back({std::string(classKey), clearSeconds});
  data.ClassChallengeLevel = std::max(int(data.ClassChallengeLevel), Info::GetClassInfo(classKey)->Class_Level);
  return true;
}

void StageClassChallengePlaySystem::OnStart(std::string_view classKey) {
  const std::string& scene = Classes().at(classKey).Dialogue_Scene_Group_Key;
  if (!scene.empty() && TellBefore && TellBefore(scene, classKey)) return;
  Fights::Enter(StageEnum::ClassChallenge, std::string(classKey));
}

Routine StageClassChallengePlaySystem::Play(std::string classKey) {
  const ClassChallengeInfo& info = Classes().at(classKey);
  const Fight fight{
      .Key = classKey,
      .MapKey = info.Map_Key,
      .SpawnKey = info.Boss_Spawn_Key,
      .StageLevel = info.Stage_Level,
      .Seconds = info.Battle_Time,
      .OnBegin = [](const std::string&) { Alert::FlowNotice::Key("Lang_Content_Class_Challenge_Alert_Round_Start"); },
      .Win = &OnVictory,
      .Back = [](const std::string&) { ClassChallengeSectionUIMgr->OnOpenUI(); }};
  return FightBoss(fight);
}

}  // namespace Tovalen
