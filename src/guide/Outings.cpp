#include "guide/Outings.h"

#include "common/open/CheckOpen.h"
#include "content/Adventure.h"
#include "content/Dungeon.h"
#include "content/InfiniteTower.h"
#include "content/MonsterHunt.h"
#include "content/Story.h"
#include "content/Wanted.h"
#include "data/enums/StageEnums.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/MonsterHuntSTO.h"
#include "data/tables/StorySTO.h"
#include "minigame/SpinRoulette.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

// The hero got so far on the ladder of stages. Once he has lost there, that tells better how strong he has to be.
bool IsBeatable(StageEnum place, int stageLevel) {
  return StageDefeatSystem::IsBeaten(place) ? StageDefeatSystem::GetStrength(place) >= 1
                                            : stageLevel <= StageInfoSystem::GetLastPlayStage();
}

// To one of the dungeons that are called so.
GrowthWay WayInto(const std::string& name, std::string_view button, std::function<bool(const std::string&)> isWanted,
                  Outings::Visits visits) {
  const std::string key = "Content_Dungeon_" + name;
  const auto isPossible = [=, isWanted = std::move(isWanted)] {
    const Tries left = DungeonCheckSystem::Visits(key);
    return DungeonCheckSystem::IsVerifiedClassLevelCondition(key) && left.IsReady() &&
           (visits == Outings::Visits::ForKeys || left.Left() > 0) && isWanted(key);
  };
  return {.IsPossible = isPossible,
          .Touches = {"T_Global_Content", "T_Content_Dungeon", "T_Dungeon_" + name, std::string(button)},
          .IsAtHomeOnly = true,
          .Place = "Lang_Open_" + key};
}

bool IsHuntBossBeatable() {
  return MonsterHuntBossCheckSystem::CanChallenge() && MonsterHuntBossInfoSystem::GetFreeVisits() > 0 &&
         IsBeatable(StageEnum::MonsterHuntBoss, MonsterHuntBossInfoSystem::GetCurrentChallengeTier().Stage_Level);
}

bool IsFloorBeatable() {
  using Info = InfiniteTowerDataInfoSystem;
  return !InfiniteTowerCheckSystem::IsMaxFloor() &&
         IsBeatable(StageEnum::InfiniteTower, Info::GetStageNeeded(Info::GetPlayFloorLevel()));
}

bool IsStoryBeatable() {
  const std::string next = StoryDataInfoSystem::GetNextEpisodeKey();
  return !next.empty() &&
         IsBeatable(StageEnum::Story, StorySTO::GetInstance().StoryEpisodeInfoDic.at(next).Stage_Level);
}

bool IsWantedBeatable() {
  return !WantedDataInfoSystem::GetNextMissionKey().empty() && StageDefeatSystem::GetStrength(StageEnum::Wanted) >= 1;
}

bool IsAdventureBeatable() {
  return !AdventureInfoSystem::GetNextFightKey().empty() &&
         StageDefeatSystem::GetStrength(StageEnum::AdventureDungeon) >= 1;
}

// The place's name is that of its open key.
GrowthWay OutingTo(const std::string& place, bool (*isWorthIt)(), std::vector<std::string> touches) {
  return {.IsPossible = [place, isWorthIt] { return CheckOpen::IsContentOpen(place) && isWorthIt(); },
          .Touches = std::move(touches),
          .IsAtHomeOnly = true,
          .Place = "Lang_Open_" + place};
}

}  // namespace

// Each chapter pays more than the last one: nobody sweeps while the next lies below his stage.
GrowthWay Outings::ClimbOf(const std::string& name, Visits visits) {
  const auto isNextBeatable = [](const std::string& key) {
    const int next = DungeonInfoSystem::GetPlayChapterIndex(key);
    return DungeonRecordSystem::GetLastClearChapterIndex(key) < next &&
           IsBeatable(StageEnum::Dungeon, DungeonInfoSystem::GetChapterInfo(key, next)->Stage_Level);
  };
  return WayInto(name, "T_Dungeon_Play", isNextBeatable, visits);
}

// Who climbs from stage to stage keeps the visits for the next chapter, which soon pays many times as much.
GrowthWay Outings::SweepOf(const std::string& name, Visits visits) {
  const auto isWorthIt = [](const std::string& key) {
    constexpr int soon = 10;  // stages
    const int last = DungeonRecordSystem::GetLastClearChapterIndex(key),
              next = DungeonInfoSystem::GetPlayChapterIndex(key);
    const bool isNextNear = last < next && DungeonInfoSystem::GetChapterInfo(key, next)->Stage_Level <=
                                               StageInfoSystem::GetLastPlayStage() + soon;
    return CheckOpen::IsFeatureEnabled(FeatureGateEnum::DungeonQuickPlay) && last > 0 &&
           (!isNextNear || StageDefeatSystem::IsBeaten(StageEnum::MainBoss) ||
            StageDefeatSystem::IsBeaten(StageEnum::Dungeon));
  };
  return WayInto(name, "T_Dungeon_Sweep", isWorthIt, visits);
}

const std::vector<GrowthWay>& Outings::All() {
  static const std::vector<GrowthWay> all{
      OutingTo("Content_Story", &IsStoryBeatable, {"T_Global_Content", "T_Content_Story", "T_Story"}),
      OutingTo("Content_Wanted", &IsWantedBeatable, {"T_Global_Content", "T_Content_Wanted", "T_Wanted"}),
      OutingTo("Content_Adventure", &IsAdventureBeatable, {"T_Global_Content", "T_Content_Adventure", "T_Adventure"}),
      OutingTo("Content_Monster_Hunt", &IsHuntBossBeatable,
               {"T_Main_Icon_Menu", "T_Main_Icon_Hunt", "T_Hunt_Tab_Boss", "T_Hunt_Boss_Play"}),
      OutingTo("Content_Infinite_Tower", &IsFloorBeatable,
               {"T_Global_Content", "T_Content_Tower", "T_Content_Tower_Play"}),
      OutingTo("Spin_Roulette", &SpinRouletteCheckSystem::IsPossiblePlayNow,
               {"T_Main_Icon_Spin_Roulette", "T_Roulette_Play"}),
      ClimbOf("Enchant_Stone"),
      SweepOf("Enchant_Stone"),
      ClimbOf("Soul_Stone"),
      SweepOf("Soul_Stone"),
      ClimbOf("Exp"),
      SweepOf("Exp"),
      ClimbOf("Partner_Feed"),
      SweepOf("Partner_Feed"),
      ClimbOf("Dragon_Feed"),
      SweepOf("Dragon_Feed"),
      ClimbOf("Mithril"),
      SweepOf("Mithril"),
  };
  return all;
}

}  // namespace Tovalen
