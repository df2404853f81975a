#include "stage/StageProgress.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/StageRecords.h"
#include "data/tables/StageSTO.h"
#include "monster/MonsterInfo.h"
#include "progress/QuestTracker.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

namespace {

constexpr int StepCount = 50;
constexpr int SectionSize = 10;

// The first row, in the order of the table, that the test accepts.
template <class T>
const T* FindRow(const Dic<std::string, T>& rows, const auto& test) {
  for (const auto& [key, row] : rows) {
    if (test(row)) return &row;
  }
  return nullptr;
}

double DamagePerSecond() {
  const BattleData hero = StatBattleDataSystem::GetPlayerNormalBattleData();
  return CalculationBlowSystem::GetMeanDamage(hero) * hero.AttackSpeed;
}

std::string LevelAndStep(int stageLevel) {
  return std::to_string(stageLevel) + "/Step:" + std::to_string(StageInfoSystem::GetStageStep(stageLevel));
}

// The share of the fight's time.
double TimeSpent() {
  const StageContainer& stage = *DataManager::GetInstance().stageContainer;
  return 1 - stage.NewTimerRemainSeconds / stage.NewTimerMaxSeconds;
}

}  // namespace

// --- What the tables say ---

int StageInfoSystem::GetStageStep(int stageLevel) {
  if (stageLevel <= StepCount) return stageLevel;
  return (stageLevel - 1) % StepCount + 1;
}

const StageInfo* StageInfoSystem::GetStageInfo(int stageLevel) {
  const int step = GetStageStep(stageLevel);
  const StageInfo* info =
      FindRow(StageSTO::GetInstance().StageInfoDic, [&](const StageInfo& row) { return row.Stage_Step == step; });
  if (!info) CustomLog::ErrorStop("GetStageInfo Error : " + LevelAndStep(stageLevel));
  return info;
}

const StageInfo* StageInfoSystem::GetPlayStageInfo() {
  return GetStageInfo(GetPlayStageLevel());
}
const StageInfo* StageInfoSystem::GetLastPlayStageInfo() {
  return GetStageInfo(GetLastPlayStage());
}
int StageInfoSystem::GetPlayStageLevel() {
  return GetData::PlayerMainStageData().PlayStageLevel;
}
int StageInfoSystem::GetLastPlayStage() {
  return GetData::PlayerMainStageData().StageLevel;
}
std::string StageInfoSystem::GetMainStageSoundKey() {
  const StageInfo* info = GetPlayStageInfo();
  return info ? info->Sound_Key : "";
}

const StageNameInfo* StageInfoSystem::GetStageNameInfoByStageLevel(int stageLevel) {
  const int step = GetStageStep(stageLevel);
  const StageNameInfo* info = FindRow(StageSTO::GetInstance().StageNameInfoDic, [&](const StageNameInfo& row) {
    return row.Step_Level_Start <= step && step <= row.Step_Level_End;
  });
  if (!info) CustomLog::ErrorStop("GetStageNameInfo Error : " + LevelAndStep(stageLevel));
  return info;
}

LiveText StageInfoSystem::GetStageName(int stageLevel) {
  const StageNameInfo* info = GetStageNameInfoByStageLevel(stageLevel);
  return info && !info->Name_Language_Key.empty() ? GetWord::Key(info->Name_Language_Key) : "";
}

std::string StageInfoSystem::GetStageWorldNameAndStageLevel(int stageLevel) {
  return GetStageName(stageLevel) + "-" + std::to_string(stageLevel);
}

LiveText StageInfoSystem::GetMainStageBossName(int stageLevel) {
  const StageInfo* info = GetStageInfo(stageLevel);
  const LiveText boss = info ? MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(info->Boss_Monster_Spawn_Key) : "";
  return GetWord::Key("Lang_World_Effect_UI_Win_Alert_Notice", {std::to_string(stageLevel), boss});
}

int StageInfoSystem::GetStageWorldSectionLevel(int stageLevel) {
  return static_cast<int>(std::ceil(static_cast<float>(stageLevel) / SectionSize));
}

int StageInfoSystem::GetWorldSectionStartStageLevel(int stageSectionLevel) {
  return stageSectionLevel * SectionSize - (SectionSize - 1);
}

std::vector<int> StageInfoSystem::GetStageLevelListByCurrentStageLevel(int stageLevel) {
  std::vector<int> levels(SectionSize);
  int next = GetWorldSectionStartStageLevel(GetStageWorldSectionLevel(stageLevel));
  for (int& level : levels) level = next++;
  return levels;
}

const StageLevelInfo* StageInfoSystem::GetStageLevelInfo(int stageLevel) {
  const StageLevelInfo* info = FindRow(StageSTO::GetInstance().StageLevelInfoDic, [&](const StageLevelInfo& row) {
    return row.Start_Stage_Level <= stageLevel && stageLevel <= row.End_Stage_Level;
  });
  if (!info) CustomLog::ErrorStop("GetStageLevelInfo Error : " + std::to_string(stageLevel));
  return info;
}

const StageLevelInfo* StageInfoSystem::GetStageLevelInfoByModeLevel(int modeLevel) {
  return FindRow(StageSTO::GetInstance().StageLevelInfoDic,
                 [&](const StageLevelInfo& row) { return static_cast<int>(row.Stage_Mode_Type) == modeLevel; });
}

int StageInfoSystem::GetCollectionModeLevel(int stageLevel) {
  const StageLevelInfo* info = GetStageLevelInfo(stageLevel);
  return info ? static_cast<int>(info->Stage_Mode_Type) : 0;
}

std::string StageInfoSystem::GetStageLevelRewardItemKey(int stageLevel) {
  const StageLevelInfo* info = GetStageLevelInfo(stageLevel);
  return info ? info->Collection_Drop_Item_Key : "";
}

ItemInventoryData StageInfoSystem::GetStageLevelRewardItemData(int stageLevel) {
  ItemInventoryData item;
  item.ItemKey = GetStageLevelRewardItemKey(stageLevel);
  item.Amount = 1;
  return item;
}

int StageInfoSystem::GetStageMaxLevel() {
  return StageSTO::GetInstance().StageSettingInfoData.Stage_Max_Level;
}

// --- Where the player stands ---

bool StageCheckSystem::IsCurrentStageTypeTrue(StageEnum stageType) {
  return GetDataRealTime.PlayStageType == stageType;
}

bool StageCheckSystem::IsStageChangeTrue() {
  return DataManager::GetInstance().stageContainer->IsStageChange;
}

bool StageCheckSystem::IsPossiblePlayStageLevel(int stageLevel) {
  return stageLevel >= 1 && GetData::PlayerMainStageData().StageLevel >= stageLevel;
}

bool StageCheckSystem::IsMaxStage(int stageLevel) {
  return stageLevel >= StageInfoSystem::GetStageMaxLevel();
}

bool StageCheckSystem::IsNewClear() {
  const MainStagePlayData& data = GetData::PlayerMainStageData();
  return data.PlayStageLevel >= data.StageLevel;
}

bool StageCheckSystem::IsPossiblePlayWorldLevel(int checkWorldLevel) {
  return StageInfoSystem::GetCollectionModeLevel(GetData::PlayerMainStageData().StageLevel) >= checkWorldLevel;
}

Lock StageCheckSystem::LockUntil(int stageLevel) {
  if (StageInfoSystem::GetLastPlayStage() >= stageLevel) return {};
  return {.Reason = GetWord::Key("Lang_Default_Stage_Limit_N",
                                 {StageInfoSystem::GetStageWorldNameAndStageLevel(stageLevel)})};
}

// --- The player gets further ---

bool StageDefeatSystem::IsBeaten(StageEnum stage) {
  return DataManager::GetInstance().stageContainer->NeededToWin.contains(stage);
}

double StageDefeatSystem::GetStrength(StageEnum stage) {
  const std::map<StageEnum, double>& needed = DataManager::GetInstance().stageContainer->NeededToWin;
  const auto found = needed.find(stage);
  return found == needed.end() ? 1 : std::min(DamagePerSecond() / found->second, 1.0);
}

bool StageDefeatSystem::IsTried() {
  constexpr double enough = 0.2;
  return TimeSpent() >= enough;
}

void StageDefeatSystem::OnLose(double left) {
  constexpr double spare = 1.05;  // luck changes from fight to fight
  constexpr double most = 4;  // times as strong: until then skills and partners have grown, too
  StageContainer& stage = *DataManager::GetInstance().stageContainer;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const bool isOver = stage.NewTimerRemainSeconds <= 0 || !hero->ObjectEnt->BattleDataUse.IsRemainHp();
  if (!isOver && !IsTried()) return;
  const double done = (1 - left) / (isOver ? 1 : TimeSpent());  // by the end of the time
  if (!isOver && done >= 1) return;
  stage.NeededToWin[GetDataRealTime.PlayStageType] = DamagePerSecond() * std::min(spare / std::max(done, 0.01), most);
}

void StageDefeatSystem::OnWin() {
  DataManager::GetInstance().stageContainer->NeededToWin.erase(GetDataRealTime.PlayStageType);
}

void StageRecordSystem::OnSetStageChange(bool isBool) {
  DataManager::GetInstance().stageContainer->IsStageChange = isBool;
}

void StageRecordSystem::OnSetPlayStageLevel(int stageLevel) {
  if (!StageCheckSystem::IsPossiblePlayStageLevel(stageLevel)) {
    return CustomLog::ErrorStop("OnSetPlayStageLevel Error : " + std::to_string(stageLevel));
  }
  GetData::PlayerMainStageData().PlayStageLevel = stageLevel;
}

void StageRecordSystem::OnSetPlayStageLevelPlus() {
  const int level = GetData::PlayerMainStageData().PlayStageLevel;
  if (!StageCheckSystem::IsMaxStage(level)) OnSetPlayStageLevel(level + 1);
}

void StageRecordSystem::OnSetStageClearLevel(int stageLevel) {
  MainStagePlayData& data = GetData::PlayerMainStageData();
  if (StageCheckSystem::IsMaxStage(data.StageLevel)) {
    return CustomLog::ErrorStop("OnSetStageClearLevel Error : " + std::to_string(stageLevel));
  }
  data.StageLevel = stageLevel;
  QuestTracker::Set(QuestConditionTargetEnum::Stage_Clear_Index_No, stageLevel, QeustAddType::Current);
}

void StageRecordSystem::OnSetStageClearLevelPlus() {
  const int level = GetData::PlayerMainStageData().StageLevel;
  if (!StageCheckSystem::IsMaxStage(level)) OnSetStageClearLevel(level + 1);
}

}  // namespace Tovalen
