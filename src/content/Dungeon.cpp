#include "content/Dungeon.h"

#include "common/GetDateTime.h"
#include "common/RowOf.h"
#include "common/open/CheckOpen.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "content/ui/ContentDungeonUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/DungeonSTO.h"
#include "engine/Number.h"
#include "event/DungeonMilestone.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"
#include "server/Analytics.h"
#include "stage/Fights.h"
#include "stage/ui/BattleBarUI.h"
#include "stat/RewardFormulas.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Info = DungeonInfoSystem;
using Check = DungeonCheckSystem;
using Record = DungeonRecordSystem;

const Dic<OpenKey, DungeonInfo>& Dungeons() {
  return DungeonSTO::GetInstance().DungeonInfoDic;
}

// Of what the dungeon is visited for.
int64_t AmountOf(const DungeonInfo& dungeon, const DungeonChapterInfo& chapter) {
  using Formula = CalculationStageGoldAndExpRewardConvertSystem;
  std::vector<ItemInventoryData> kill{{.ItemKey = dungeon.Reward_Item_Key,
                                       .Amount = Formula::GetStagePerTo(dungeon.Reward_Item_Key, chapter.Stage_Level)}};
  Formula::OnSetGoldAndExpByGetPer(kill, WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse);
  return SaturatingMultiply(kill.front().Amount, dungeon.Reward_Kill_Count) + dungeon.Reward_Base_Amount +
         dungeon.Reward_Step_Per_Chapter * (chapter.Chapter_Index - 1);
}

// What runs or sweeps pay and cost, with all that hears of it.
bool TakeVisits(std::string_view dungeonKey, int count, const std::vector<ItemInventoryData>& rewards,
                GainToast toast) {
  return Check::Visits(dungeonKey)
      .Take({.Gains = rewards,
             .Toast = toast,
             .Change = [&] { DungeonMilestoneRecordSystem::OnAddWeeklyPlayCount(count); },
             .Quests = {{QuestConditionTargetEnum::Content_Dungeon_Count, static_cast<double>(count)}},
             .NotEnoughKey = "Lang_Default_UI_Not_Enough_Ticket"},
            count);
}

// --- The battle: always for the next chapter ---

void ShowInBar(const std::string& dungeonKey) {
  const Tries visits = Check::Visits(dungeonKey);
  BattleBarUIMgr->OnShowDungeon(Info::GetPlayChapterIndex(dungeonKey), visits.Ticket,
                                visits.Left() + ItemInventoryRecordSystem::GetItemAmount(visits.Ticket));
}

void OpenWindowOf(const std::string& dungeonKey) {
  ContentDungeonUIMgr->OnOpenUI();
  ContentDungeonUIMgr->OnOpenWindowDungeonUI(dungeonKey);
}

void OnFail(const std::string& dungeonKey) {
  AnalyticsLogSystem::LogContentFail(dungeonKey, Info::GetPlayChapterIndex(dungeonKey));
}

Action OnVictory(const std::string& dungeonKey) {
  const int chapter = Info::GetPlayChapterIndex(dungeonKey);
  const std::vector<ItemInventoryData> rewards = Info::GetDungeonRewardItemList(dungeonKey, chapter);
  const bool isAutoPlay = DataManager::GetInstance().stageContainer->IsAutoPlay;
  // A sweep during the battle may have taken the last key. Then nothing was won.
  if (!TakeVisits(dungeonKey, 1, rewards, isAutoPlay ? GainToast::Lines : GainToast::None)) return {};
  Record::GetDungeonPlayDataOrNew(dungeonKey).ClearChapterIndex = chapter;
  AnalyticsLogSystem::LogContentClear(dungeonKey, chapter);
  if (isAutoPlay) return {};  // told already, as those before it
  return Action::Free([rewards] { Alert::ItemGet::ToastPop(rewards); });
}

}  // namespace

const DungeonInfo* DungeonInfoSystem::GetDungeonInfo(std::string_view dungeonKey) {
  return FindRow(Dungeons(), dungeonKey, "GetDungeonInfo Not Found Key : ");
}

const DungeonChapterInfo* DungeonInfoSystem::GetChapterInfo(std::string_view dungeonKey, int chapterIndex) {
  const auto* chapters = DungeonSTO::GetInstance().ChapterDic.Find(dungeonKey);
  const bool isThere = chapters && chapterIndex >= 1 && chapterIndex <= static_cast<int>(chapters->size());
  return isThere ? &(*chapters)[static_cast<size_t>(chapterIndex) - 1] : nullptr;
}

int DungeonInfoSystem::GetMaxChapter(std::string_view dungeonKey) {
  const auto* chapters = DungeonSTO::GetInstance().ChapterDic.Find(dungeonKey);
  const DungeonInfo* info = GetDungeonInfo(dungeonKey);
  const int all = chapters ? static_cast<int>(chapters->size()) : 0;
  return info && info->Chapter_Index_Max > 0 ? std::min(info->Chapter_Index_Max, all) : all;
}

int DungeonInfoSystem::GetPlayChapterIndex(std::string_view dungeonKey) {
  return std::min(Record::GetLastClearChapterIndex(dungeonKey) + 1, GetMaxChapter(dungeonKey));
}

std::vector<ItemInventoryData> DungeonInfoSystem::GetDungeonRewardItemList(std::string_view dungeonKey,
                                                                           int chapterIndex) {
  const DungeonInfo* dungeon = GetDungeonInfo(dungeonKey);
  const DungeonChapterInfo* chapter = GetChapterInfo(dungeonKey, chapterIndex);
  if (!dungeon || !chapter) return {};
  std::vector<std::string> packs{chapter->Clear_Reward_Pack_Key};
  const DateTime now = GetDateTime::GetServerTime();
  const ContentDungeonEventRewardInfo* event = nullptr;  // the one that began first
  for (const auto& [key, row] : DungeonSTO::GetInstance().DungeonEventRewardInfoDic) {
    const bool isRunning = row.Start_Date_UTC_Time <= now && now < row.End_Date_UTC_Time;
    if (isRunning && (!event || row.Start_Date_UTC_Time < event->Start_Date_UTC_Time)) event = &row;
  }
  if (event) packs.push_back(event->Event_Pack_Key);

  const ItemInventoryData visitedFor{.ItemKey = dungeon->Reward_Item_Key, .Amount = AmountOf(*dungeon, *chapter)};
  std::vector<ItemInventoryData> items{visitedFor};
  for (const ItemInventoryData& item : ItemPackSystem::GetItemPackList(packs)) {
    items.push_back(item.ItemKey == visitedFor.ItemKey ? visitedFor : item);  // an event brings it as a second helping
  }
  return items;
}

bool DungeonCheckSystem::IsVerifiedClassLevelCondition(std::string_view dungeonKey) {
  const DungeonInfo* info = Info::GetDungeonInfo(dungeonKey);
  return info && info->Need_Entrance_Item_Amount > 0 && CheckOpen::IsContentOpen(dungeonKey);
}

Tries DungeonCheckSystem::Visits(std::string_view dungeonKey) {
  const DungeonInfo& info = Dungeons().at(dungeonKey);
  return {.Free = info.Daily_Charge_Max_Point,
          .Ticket = info.Need_Entrance_Ticket_Item_Key,
          .Points = info.Need_Entrance_Item_Amount,
          .Unused = &Record::GetDungeonPlayDataOrNew(dungeonKey).DailyChargePoint};
}

bool DungeonCheckSystem::IsPossibleAutoPlay(std::string_view dungeonKey) {
  if (!Lock{.Switch = FeatureGateEnum::DungeonAutoChallengeContent}.IsOpenOrTell()) return false;
  if (!Visits(dungeonKey).IsReady()) {
    Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Ticket");
    return false;
  }
  if (Info::GetPlayChapterIndex(dungeonKey) >= Info::GetMaxChapter(dungeonKey)) {
    Alert::FlowNotice::Key("Lang_Content_Dungeon_Alert_Max_Chapter_Reached");
    return false;
  }
  return IsVerifiedClassLevelCondition(dungeonKey);
}

bool DungeonCheckSystem::IsPossiblePlayAnyone() {
  return std::ranges::any_of(Dungeons(), [](const auto& dungeon) {
    return IsVerifiedClassLevelCondition(dungeon.Key) && Visits(dungeon.Key).IsReady();
  });
}

DungeonPlayData& DungeonRecordSystem::GetDungeonPlayDataOrNew(std::string_view dungeonKey) {
  Dic<std::string, DungeonPlayData>& records = GetData::PlayerContentData().DungeonRecordDic;
  if (DungeonPlayData* record = records.Find(dungeonKey)) return *record;
  DungeonPlayData& record = records[dungeonKey];
  record.DungeonKey = dungeonKey;
  if (const DungeonInfo* info = Info::GetDungeonInfo(dungeonKey))
    record.DailyChargePoint = info->Daily_Charge_Max_Point;
  return record;
}

int DungeonRecordSystem::GetLastClearChapterIndex(std::string_view dungeonKey) {
  return GetDungeonPlayDataOrNew(dungeonKey).ClearChapterIndex;
}

void StageDungeonPlaySystem::OnEnter(const std::string& dungeonKey, bool isAutoPlay) {
  if (!Check::IsVerifiedClassLevelCondition(dungeonKey)) {
    return Alert::FlowNotice::Key("Lang_Content_Dungeon_Alert_No_Dungeon");
  }
  if (Record::GetLastClearChapterIndex(dungeonKey) >= Info::GetMaxChapter(dungeonKey)) {
    return Alert::FlowNotice::Key("Lang_Content_Dungeon_Alert_No_Chapter");
  }
  if (!Check::Visits(dungeonKey).IsReady()) return Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Ticket");
  Fights::Enter(StageEnum::Dungeon, dungeonKey, isAutoPlay);
}

bool StageDungeonPlaySystem::OnSweep(std::string_view dungeonKey, int playCount) {
  if (!Lock{.Switch = FeatureGateEnum::DungeonQuickPlay}.IsOpenOrTell()) return false;
  const int chapter = std::min(Record::GetLastClearChapterIndex(dungeonKey), Info::GetMaxChapter(dungeonKey));
  if (chapter < 1) {
    Alert::FlowNotice::Key("Lang_Content_Dungeon_Alert_Not_Yet_Clear");
    return false;
  }
  std::vector<ItemInventoryData> rewards = Info::GetDungeonRewardItemList(dungeonKey, chapter);
  ItemMultipleSystem::OnMultipleMergeList(rewards, playCount);
  return TakeVisits(dungeonKey, playCount, rewards, GainToast::Popup);
}

Routine StageDungeonPlaySystem::Play(std::string dungeonKey) {
  const DungeonInfo& dungeon = Dungeons().at(dungeonKey);
  const DungeonChapterInfo& chapter = *Info::GetChapterInfo(dungeonKey, Info::GetPlayChapterIndex(dungeonKey));
  const std::string place = GetWord::Key(dungeon.Place_Language_Key);
  const std::string title = GetWord::Key("Lang_Content_Dungeon_UI_Chapter_Title_N", {chapter.Chapter_Index});
  const Fight fight{.Key = dungeonKey,
                    .MapKey = dungeon.Map_Key,
                    .SpawnKey = chapter.Monster_Spawn_Key,
                    .StageLevel = chapter.Stage_Level,
                    .Seconds = chapter.Battle_Time,
                    .Title = place + "  " + title,
                    .OnField = &ShowInBar,
                    .Win = &OnVictory,
                    .Lose = &OnFail,
                    .GoesOn = &Check::IsPossibleAutoPlay,
                    .Back = &OpenWindowOf};
  return FightCrowd(fight);
}

}  // namespace Tovalen
