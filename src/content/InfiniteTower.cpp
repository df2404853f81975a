#include "content/InfiniteTower.h"

#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "content/ui/ContentTowerUI.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/tables/TowerSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "monster/MonsterInfo.h"
#include "ranking/RankingManager.h"
#include "server/Analytics.h"
#include "stage/Fights.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {
namespace {

using Info = InfiniteTowerDataInfoSystem;

constexpr std::string_view TowerKey = "Content_Infinite_Tower";

void OnFail(const std::string&) {
  AnalyticsLogSystem::LogContentFail(TowerKey, Info::GetPlayFloorLevel());
}

Action OnVictory(const std::string&) {
  const int floor = Info::GetPlayFloorLevel();
  ItemTransaction{
      .Gains = ItemPackSystem::GetItemPackList(Info::GetPlayInfinityTowerInfoByFloor(floor).Reward_Item_Pack_Key),
      .Change = [floor] { GetData::PlayerContentData().InfiniteTowerLastClearFloor = floor; },
      .Log = [floor] { AnalyticsLogSystem::LogContentClear(TowerKey, floor); }}
      .Run();
  RankingManager::OnNewScore(LeaderboardEnum::Tower);
  return {};
}

}  // namespace

int InfiniteTowerDataInfoSystem::GetLastClearFloor() {
  return GetData::PlayerContentData().InfiniteTowerLastClearFloor;
}

int InfiniteTowerDataInfoSystem::GetStageNeeded(int floor) {
  constexpr int first = 200, earlier = 850;  // a crowd falls that many stages before the boss of its own
  return std::max(first, CalculationInfiniteTowerFloorToStageLevelSystem::GetStageLevelByFloorLevel(floor) - earlier);
}

int InfiniteTowerDataInfoSystem::GetMaxFloor() {
  return TowerSTO::GetInstance().InfiniteTowerSettingInfoData.Max_Floor_Level;
}

const InfiniteTowerInfo& InfiniteTowerDataInfoSystem::GetPlayInfinityTowerInfoByFloor(int floor) {
  const auto& steps = TowerSTO::GetInstance().InfiniteTowerInfoList;
  return steps[static_cast<size_t>(floor - 1) % steps.size()];
}

std::vector<std::string> InfiniteTowerDataInfoSystem::GetTowerMonsterSpriteList(int floor) {
  std::vector<std::string> pictures;
  for (const MonsterSpawnPackData& row :
       MonsterSpawnPackInfoSystem::GetSpawnPackList(GetPlayInfinityTowerInfoByFloor(floor).Monster_Spawn_Key)) {
    pictures.push_back(MonsterInfoSystem::GetMonsterProfileSprite(row.Monster_Key));
  }
  return pictures;
}

ItemInventoryData InfiniteTowerDataInfoSystem::GetRewardItem(int floor) {
  return ItemPackSystem::GetFirstItemData(GetPlayInfinityTowerInfoByFloor(floor).Reward_Item_Pack_Key);
}

void StageInfiniteTowerPlaySystem::OnEnter(bool isAutoPlay) {
  if (InfiniteTowerCheckSystem::IsMaxFloor()) {
    return Alert::FlowNotice::Key("Lang_Content_Infinite_Tower_Alert_Max_Floor");
  }
  Fights::Enter(StageEnum::InfiniteTower, {}, isAutoPlay);
}

Routine StageInfiniteTowerPlaySystem::Play(std::string) {
  const int floor = Info::GetPlayFloorLevel();
  const InfiniteTowerInfo& info = Info::GetPlayInfinityTowerInfoByFloor(floor);
  const LiveText title = GetWord::Key("Lang_Default_N_Area", {floor});
  QuestTracker::Set(QuestConditionTargetEnum::Content_Tower_Count, 1, QeustAddType::Current);
  const Fight fight{.MapKey = info.Map_Key,
                    .SpawnKey = info.Monster_Spawn_Key,
                    .StageLevel = CalculationInfiniteTowerFloorToStageLevelSystem::GetStageLevelByFloorLevel(floor),
                    .Seconds = info.Battle_Time,
                    .Title = title,
                    .Floor = std::to_string(floor),
                    .Win = &OnVictory,
                    .Lose = &OnFail,
                    .GoesOn = [](const std::string&) { return !InfiniteTowerCheckSystem::IsMaxFloor(); },
                    .Back = [](const std::string&) { ContentTowerUIMgr->OnOpenUI(); }};
  return FightCrowd(fight);
}

}  // namespace Tovalen
