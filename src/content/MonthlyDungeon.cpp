#include "content/MonthlyDungeon.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/MonthlyDungeonSTO.h"
#include "engine/Random.h"
#include "growth/Rite.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "post/Postbox.h"
#include "progress/Tries.h"

namespace Tovalen {
namespace {

using Info = MonthlyDungeonInfoSystem;
using Check = MonthlyDungeonCheckSystem;
using Record = MonthlyDungeonRecordSystem;

const MonthlyDungeonSTO& Table() {
  return MonthlyDungeonSTO::GetInstance();
}

MonthlyDungeonTotalData& Total() {
  return GetData::PlayerContentData().MonthlyDungeonTotalData;
}

const std::vector<std::string>& TilesOf(std::string_view dungeonKey) {
  static const std::vector<std::string> none;
  const std::vector<std::string>* tiles = Table().TilesByDungeon.Find(dungeonKey);
  return tiles ? *tiles : none;
}

Tries Visits() {
  const MonthlyDungeonInfo* dungeon = Table().MonthlyDungeonInfoDic.Find(Info::GetCurrentMonthlyDungeonKey());
  return {.Free = dungeon ? dungeon->Daily_Play_Limit : 0,
          .Ticket = Table().MonthlyDungeonSettingData.Need_Ticket_Item_Key,
          .Used = &Total().TodayPlayCount,
          .Noted = &Total().LastPlayDate};
}

void LayBoard(MonthlyDungeonPlayData& record, std::string_view dungeonKey) {
  record.ClearedTileKeyList.clear();
  record.RandomTileKeyList = TilesOf(dungeonKey);
  Random::Shared().Shuffle(record.RandomTileKeyList);
}

// When the tables have other patches. What was opened stays open, as long as there is more to open.
void LayAnew(MonthlyDungeonPlayData& record, std::string_view dungeonKey) {
  std::vector<std::string> open = record.ClearedTileKeyList;
  LayBoard(record, dungeonKey);
  const std::vector<std::string>& tiles = record.RandomTileKeyList;
  std::erase_if(open, [&](const std::string& tile) { return std::ranges::find(tiles, tile) == tiles.end(); });
  if (open.size() < tiles.size()) record.ClearedTileKeyList = open;
}

// Older saves hold the places of the open patches in place of their keys.
void ReadPlaces(MonthlyDungeonPlayData& record) {
  const std::vector<int> places = std::exchange(record.ClearedTileIndexList, {});
  if (!record.ClearedTileKeyList.empty()) return;
  for (const int place : std::set(places.begin(), places.end())) {
    const bool isOnBoard = place >= 0 && place < static_cast<int>(record.RandomTileKeyList.size());
    if (isOnBoard) record.ClearedTileKeyList.push_back(record.RandomTileKeyList[static_cast<size_t>(place)]);
  }
}

// The last board of all stays as it is.
void GoOnWhenComplete(MonthlyDungeonPlayData& record) {
  if (record.ClearedTileKeyList.size() < record.RandomTileKeyList.size()) return;
  const int last = Table().MonthlyDungeonSettingData.Max_Board_Level;
  if (last > 0 && record.CurrentBoardLevel >= last) return;
  ++record.CurrentBoardLevel;
  LayBoard(record, Info::GetCurrentMonthlyDungeonKey());
  Alert::FlowNotice::Key("Lang_Content_Dungeon_Alert_Board_Level_Up");
}

ClaimTrack MilestonesOf(const std::function<MonthlyDungeonPlayData&()>& record) {
  const auto steps = [record] {
    const auto plays = record().MonthlyPlayCount;
    return ClaimStepsOf(Table().MonthlyDungeonMilestoneInfoList, [plays](const MonthlyDungeonMilestoneInfo& row) {
      return ClaimStep(std::to_string(row.Milestone_No), plays, row.Required_Play_Count, {row.Pack_Key});
    });
  };
  return {.GetSteps = steps,
          .Columns = {{.Marks = ClaimMarks::In([record]() -> auto& { return record().ClaimedMilestoneNoList; })}}};
}

}  // namespace

std::string MonthlyDungeonInfoSystem::GetCurrentMonthlyDungeonKey() {
  const DateTime now = GetDataRealTime.ServerDateTime;
  for (const auto& [key, dungeon] : Table().MonthlyDungeonInfoDic) {
    if (dungeon.Start_Date_UTC_Time <= now && now < dungeon.End_Date_UTC_Time) return key;
  }
  return "";
}

DateTime MonthlyDungeonInfoSystem::GetNextStart() {
  DateTime next;
  for (const auto& [key, dungeon] : Table().MonthlyDungeonInfoDic) {
    const bool isLater = dungeon.Start_Date_UTC_Time > GetDataRealTime.ServerDateTime;
    if (isLater && (!next.IsSet() || dungeon.Start_Date_UTC_Time < next)) next = dungeon.Start_Date_UTC_Time;
  }
  return next;
}

double MonthlyDungeonInfoSystem::GetRemainingSecondsUntilEnd() {
  const MonthlyDungeonInfo* dungeon = Table().MonthlyDungeonInfoDic.Find(GetCurrentMonthlyDungeonKey());
  return dungeon ? (dungeon->End_Date_UTC_Time - GetDataRealTime.ServerDateTime).TotalSeconds() : 0;
}

int MonthlyDungeonInfoSystem::GetFreePlayCount() {
  return static_cast<int>(Visits().Left());
}

int64_t MonthlyDungeonInfoSystem::GetTicketItemAmount() {
  return ItemInventoryRecordSystem::GetItemAmount(Table().MonthlyDungeonSettingData.Need_Ticket_Item_Key);
}

std::vector<std::string> MonthlyDungeonInfoSystem::GetBoard() {
  return Record::GetCurrentPlayData().RandomTileKeyList;
}

std::vector<QuiltGift> MonthlyDungeonInfoSystem::GetGifts() {
  std::vector<std::string> tileKeys = GetBoard();
  std::ranges::sort(tileKeys);
  std::vector<QuiltGift> gifts;
  for (const std::string& key : tileKeys) {
    const MonthlyDungeonTileInfo& patch = Table().MonthlyDungeonTileDic.at(key);
    auto gift = std::ranges::find_if(gifts, [&patch](const QuiltGift& other) {
      return other.Patch->Monthly_Dungeon_Type == patch.Monthly_Dungeon_Type &&
             other.Patch->Reward_Item_Pack_Key == patch.Reward_Item_Pack_Key;
    });
    if (gift == gifts.end()) gift = gifts.insert(gifts.end(), {.Patch = &patch});
    ++gift->All;
    if (Check::IsTileCleared(key)) ++gift->Opened;
  }
  return gifts;
}

bool MonthlyDungeonCheckSystem::IsTileCleared(std::string_view tileKey) {
  const std::vector<std::string>& cleared = Record::GetCurrentPlayData().ClearedTileKeyList;
  return std::ranges::find(cleared, tileKey) != cleared.end();
}

bool MonthlyDungeonCheckSystem::CanConsumePlayCost() {
  return !Info::GetCurrentMonthlyDungeonKey().empty() && Visits().IsReady();
}

bool MonthlyDungeonCheckSystem::HasAnyClaimableMilestone() {
  if (Info::GetCurrentMonthlyDungeonKey().empty()) return false;
  MonthlyDungeonPlayData& record = Record::GetCurrentPlayData();  // looked up once, not for each milestone
  return Claim::IsPossibleEvenOne(MilestonesOf([&record]() -> auto& { return record; }));
}

const ClaimTrack MonthlyDungeonMilestones = MilestonesOf(&Record::GetCurrentPlayData);

MonthlyDungeonPlayData& MonthlyDungeonRecordSystem::GetCurrentPlayData() {
  static MonthlyDungeonPlayData none;
  const std::string key = Info::GetCurrentMonthlyDungeonKey();
  return key.empty() ? none : GetOrCreatePlayData(key);
}

// A new month goes on with the boards where the best one ended.
MonthlyDungeonPlayData& MonthlyDungeonRecordSystem::GetOrCreatePlayData(std::string_view dungeonKey) {
  Dic<std::string, MonthlyDungeonPlayData>& records = GetData::PlayerContentData().MonthlyDungeonRecordDic;
  int level = 1;
  for (const auto& [key, record] : std::as_const(records)) level = std::max<int>(level, record.CurrentBoardLevel);
  if (!records.Contains(dungeonKey)) records[dungeonKey].CurrentBoardLevel = level;
  MonthlyDungeonPlayData& record = records[dungeonKey];
  ReadPlaces(record);
  if (!std::ranges::is_permutation(record.RandomTileKeyList, TilesOf(dungeonKey))) LayAnew(record, dungeonKey);
  return record;
}

void MonthlyDungeonRecordSystem::OnSendLeftBehind() {
  for (const auto& [key, dungeon] : Table().MonthlyDungeonInfoDic) {
    MonthlyDungeonPlayData* record = GetData::PlayerContentData().MonthlyDungeonRecordDic.Find(key);
    if (!record || dungeon.End_Date_UTC_Time > GetDataRealTime.ServerDateTime) continue;
    const ClaimTrack milestones = MilestonesOf([record]() -> auto& { return *record; });
    PostSendSystem::OnSendLeftBehind("Lang_Open_Content_Monthly_Dungeon", Claim::TakeAll(milestones));
  }
}

bool MonthlyDungeonRecordSystem::OnClaimTileReward(std::string_view tileKey) {
  const std::vector<std::string> board = Info::GetBoard();  // another month's, if one began while the needle jumped
  if (std::ranges::find(board, tileKey) == board.end() || Check::IsTileCleared(tileKey)) return false;
  const MonthlyDungeonTileInfo& tile = Table().MonthlyDungeonTileDic.at(tileKey);
  const std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(tile.Reward_Item_Pack_Key);
  const auto open = [&] {
    MonthlyDungeonPlayData& record = Record::GetCurrentPlayData();
    const int riteLevel = RiteInfoSystem::GetCurrentRiteLevel();
    Total().TotalRiteExp += tile.Rite_Exp_Reward;
    if (RiteInfoSystem::GetCurrentRiteLevel() > riteLevel) {  // which makes the player stronger
      UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
    }
    ++record.MonthlyPlayCount;
    record.ClearedTileKeyList.emplace_back(tileKey);
    GoOnWhenComplete(record);
  };
  return Visits().Take({.Gains = items, .Change = open, .NotEnoughKey = "Lang_Default_UI_Not_Enough_Ticket"});
}

}  // namespace Tovalen
