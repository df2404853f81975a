#include "event/WorldBoss.h"

#include "common/ui/Alert.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/EventSTO.h"
#include "event/ui/EventWorldBossUI.h"
#include "item/ui/ItemToasts.h"
#include "ranking/RankingManager.h"
#include "stage/Fights.h"

namespace Tovalen {
namespace {

EventWorldBossRecordData& Record() {
  return GetData::PlayerContentData().EventWorldBossRecordUseData;
}

ContestPlayData& Play() {
  return Record().Contest;
}

// False: the player knows why.
bool CanFight() {
  const bool isOn = WorldBossContest.Bind();
  const bool canFight = isOn && WorldBossContest.CanFight();
  if (!canFight)
    Alert::FlowNotice::Key(isOn ? "Lang_Event_World_Boss_UI_Alert_Daily_Limit" : "Lang_Default_Alert_Event_End");
  return canFight;
}

Action OnEnd(const std::string& season) {
  return EventWorldBossRecordSystem::OnBattleEnd(season, DataManager::GetInstance().stageContainer->HitDamage);
}

}  // namespace

const Contest WorldBossContest({.Event = EventEnum::World_Boss,
                                .Board = LeaderboardEnum::WorldBoss,
                                .Play = &Play,
                                .Record = SeasonRecord::Of(&Record),
                                .RankLetterKey = "Lang_Event_World_Boss_Post_Ranking_Reward_Title",
                                .PassLetterKey = "Lang_Event_World_Boss_Post_Paid_Pass_Title"});

const EventWorldBossInfo* EventWorldBossInfoSystem::GetWorldBossInfoOrNull() {
  return EventSTO::GetInstance().EventWorldBossInfoDic.Find(WorldBossContest.GetSeason());
}

double EventWorldBossRecordSystem::GetBestDamage() {
  return WorldBossContest.IsOn() ? Record().BestSingleRunDamage.Get() : 0;
}

double EventWorldBossRecordSystem::GetSeasonDamage() {
  return WorldBossContest.IsOn() ? Record().SeasonAccumulatedDamage.Get() : 0;
}

// The fight is paid for here, with its gift: one that breaks off costs nothing. What ends after the season counts no more.
Action EventWorldBossRecordSystem::OnBattleEnd(const std::string& season, double damage) {
  if (WorldBossContest.GetSeason() != season) {
    return Action::Free([] { Alert::FlowNotice::Key("Lang_Default_Alert_Event_End"); });  // not beside "Victory"
  }
  const ItemAmounts gift = WorldBossContest.GetGift();
  const auto keep = [damage] {
    Record().SeasonAccumulatedDamage = Record().SeasonAccumulatedDamage + damage;
    if (damage > Record().BestSingleRunDamage) {
      Record().BestSingleRunDamage = damage;
      Alert::FlowNotice::Key("Lang_Event_World_Boss_UI_New_Record");
    }
    RankingManager::OnNewScore(LeaderboardEnum::WorldBoss);  // who has fought stands on the board, with nothing too
  };
  if (!WorldBossContest.Fight({.Gains = gift, .Toast = GainToast::None, .Change = keep})) {
    Alert::FlowNotice::Key("Lang_Event_World_Boss_UI_Alert_Daily_Limit");  // the last one was used up meanwhile
    return {};
  }
  return Action::Free([gift] { Alert::ItemGet::ToastPop(gift); });
}

bool EventWorldBossRewardSystem::OnQuickChallenge() {
  if (!CanFight()) return false;
  if (!IsQuickPossible()) {
    Alert::FlowNotice::Key("Lang_Event_World_Boss_UI_Alert_Sweep_Requires_Prior_Best");
    return false;
  }
  return WorldBossContest.Fight({.Gains = WorldBossContest.GetGift(), .Toast = GainToast::Popup});
}

void StageWorldBossPlaySystem::OnEnter() {
  if (CanFight()) Fights::Enter(StageEnum::WorldBoss, WorldBossContest.GetSeason());
}

Routine StageWorldBossPlaySystem::Play(std::string season) {
  const EventWorldBossInfo* info = EventWorldBossInfoSystem::GetWorldBossInfoOrNull();
  if (!info) return {};  // it ended on the way there
  const int ownStage = GetData::PlayerMainStageData().StageLevel;
  const Fight fight{.Key = season,
                    .MapKey = info->Map_Key,
                    .SpawnKey = info->Boss_Spawn_Key,
                    .StageLevel = info->Stage_Level > 0 ? info->Stage_Level : ownStage,
                    .Seconds = info->Battle_Time,
                    .BestDamage = EventWorldBossRecordSystem::GetBestDamage(),
                    .Win = &OnEnd,
                    .Back = [](const std::string& fought) {
                      if (WorldBossContest.GetSeason() == fought) EventWorldBossUIMgr->OnOpenUI();
                    }};
  return FightForDamage(fight);
}

}  // namespace Tovalen
