/*
 * Hands out treasure boxes and opens them. Stage boxes come from a clock in the player's record,
 * one per period, dropped during play by OnCheckOnlineDrop or returned in a batch by
 * TakeOfflineBoxes; once in the inventory they are the price OnOpen pays. Timed boxes aren't
 * items: GetState decides from class, count and time whether one is full, and OnClaim takes it
 * through Tries. Both kinds draw their contents with Draw before anything is paid, so an empty
 * draw costs nothing.
 */
#include "treasure/TreasureBox.h"

#include "common/CustomLog.h"
#include "common/GetChance.h"
#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/enums/ServerEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/ItemRecords.h"
#include "data/records/TreasureBoxRecords.h"
#include "data/tables/TreasureBoxSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"
#include "progress/Tries.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

using enum TreasureBoxTimeSystem::State;

constexpr int MostBoxesAway = 50;
constexpr int64_t ManyBoxes = 500;

int64_t openedSinceSave = 0;

DateTime& LastDropTime() {
  return GetData::PlayerTreasureBoxData().StageTreasureBoxLastClaimDateTime;
}

const TreasureBoxSettingInfo& Setting() {
  return TreasureBoxSTO::GetInstance().TreasureBoxSetting;
}

int ClassLevel() {
  return GetData::PlayerContentData().ClassChallengeLevel;
}

// What a hero of this class finds; blank when the table has nothing for it.
std::string DrawStageBox() {
  for (const auto& [key, row] : TreasureBoxSTO::GetInstance().TreasureBoxStageDropInfoDic) {
    // Both ends of the range belong to it, and the first row that fits decides: if its weights
    // give no index, the result is blank and later rows aren't tried.
    if (ClassLevel() < row.Class_Level_Start || ClassLevel() > row.Class_Level_End) continue;
    const int index = GetChance::WeightRandomIndex(row.Drop_Rate);
    return index < 0 ? "" : row.Drop_Item.at(static_cast<size_t>(index));
  }
  CustomLog::ErrorStop("no treasure box is found at class " + std::to_string(ClassLevel()));
  return "";
}

// Whole periods, so that what is left of one isn't lost. The first box starts the clock.
void MoveClock(int64_t boxes) {
  // With a period of 600 seconds and a last time of 12:00, a box given at 12:13 moves the clock to
  // 12:10, so the next is due at 12:20 and not 12:23. An unset clock is set to now, whatever the
  // number of boxes.
  DateTime& last = LastDropTime();
  last = last.IsSet() ? last.AddSeconds(Setting().Reward_Wait_Box_Seconds * static_cast<double>(boxes))
                      : GetDataRealTime.ServerDateTime;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

ItemAmounts Draw(std::string_view gachaKey, int64_t times) {
  ItemAmounts drawn;
  const TreasureBoxGachaInfo* box = TreasureBoxSTO::GetInstance().TreasureBoxGachaInfoDic.Find(gachaKey);
  if (!box) return drawn;
  const std::vector<float> weights(box->DropRateList.begin(), box->DropRateList.end());
  for (int64_t i = 0; i < times; ++i) {
    const auto index = static_cast<size_t>(GetChance::WeightRandomIndex(weights));
    // One index serves all three lists of the row, so rates, keys and amounts have to stand in the
    // same order.
    drawn.Add(box->ItemKeyList.at(index), box->ItemAmountList.at(index));
  }
  return drawn;
}

// Each box has a picture of itself, open.
void ShowFound(std::string_view boxKey, const ItemAmounts& found) {
  Alert::ItemGet::ToastPop(found, {}, "Open_" + std::string(boxKey));
}

const TreasureBoxTimeInfo& TimeInfo(std::string_view boxKey) {
  return TreasureBoxSTO::GetInstance().TreasureBoxTimeInfoDic.at(boxKey);
}

// Emptied, one has to fill again, also over midnight.
Tries Fillings(std::string_view boxKey) {
  // The result points into the player's record at Used and Next, so it is built anew for a call
  // and not kept.
  TreasureBoxPlayData& boxes = GetData::PlayerTreasureBoxData();
  return {.Free = TimeInfo(boxKey).Daily_Max,
          .PauseSeconds = TimeInfo(boxKey).Time_Seconds,
          .Used = &boxes.DailyClaimCountDic[boxKey],
          .Next = &boxes.DailyNextClaimDateTimeDic[boxKey].NextClaimDateTime};
}

}  // namespace

void TreasureBoxDropSystem::OnCheckOnlineDrop() {
  if (GetNextDropTime() > GetDataRealTime.ServerDateTime) return;
  const std::string boxKey = DrawStageBox();
  // Without a box the clock stays where it is, so the next check draws again.
  if (boxKey.empty()) return;
  ItemTransaction{.Gains = {boxKey, 1}, .Change = [] { MoveClock(1); }}.Run();
}

std::vector<ItemInventoryData> TreasureBoxDropSystem::TakeOfflineBoxes(int totalMinutes) {
  // Rounded down to whole periods: 125 minutes at 600 seconds come to 12.5, so 12 boxes; more than
  // 50 are cut to 50.
  const int count = std::min(MostBoxesAway, static_cast<int>(totalMinutes * 60 / Setting().Reward_Wait_Box_Seconds));
  std::vector<ItemInventoryData> boxes;
  for (int i = 0; i < count; ++i) {
    if (const std::string boxKey = DrawStageBox(); !boxKey.empty()) boxes.push_back({.ItemKey = boxKey, .Amount = 1});
  }
  // The clock moves by the periods counted, also when some of the draws came out blank. The boxes
  // themselves are only returned, not put in the inventory here.
  if (count > 0) MoveClock(count);
  return boxes;
}

DateTime TreasureBoxDropSystem::GetNextDropTime() {
  const DateTime last = LastDropTime();
  return last.IsSet() ? last.AddSeconds(Setting().Reward_Wait_Box_Seconds) : last;
}

double TreasureBoxDropSystem::GetPeriodSeconds() {
  return Setting().Reward_Wait_Box_Seconds;
}

bool IsTreasureBoxToOpen() {
  return TreasureBoxTimeSystem::IsAnyClaimableWithoutAd() || TreasureBoxStageSystem::IsAnyOwned();
}

std::vector<std::string> TreasureBoxStageSystem::GetBoxKeys() {
  std::vector<std::string> keys;
  for (const auto& [key, info] : TreasureBoxSTO::GetInstance().TreasureBoxStageInfoDic) keys.push_back(key);
  return keys;
}

bool TreasureBoxStageSystem::IsAnyOwned() {
  return std::ranges::any_of(GetBoxKeys(), &ItemInventoryCheckSystem::IsHaveItem);
}

bool TreasureBoxStageSystem::OnOpen(std::string_view itemKey) {
  const TreasureBoxStageInfo* info = TreasureBoxSTO::GetInstance().TreasureBoxStageInfoDic.Find(itemKey);
  // With 30 owned and a limit of 10, 10 are opened; with none owned the amount is 0 and the next
  // line refuses.
  const int64_t amount = std::min(ItemInventoryRecordSystem::GetItemAmount(itemKey), Setting().OneTimeUseAmountLimit);
  if (!info || amount < 1) return false;
  const ItemAmounts found = Draw(info->Gacha_Key, amount);
  if (found.empty()) return false;
  // Show refers to locals of this method, so it has to be called before Run returns.
  return ItemTransaction{.Price = {itemKey, amount},
                         .Gains = found,
                         .Toast = GainToast::None,
                         .IsDrawn = true,
                         .Change = [amount] { openedSinceSave += amount; },
                         .Quests = {{QuestConditionTargetEnum::Treasurebox_Open_Count, static_cast<double>(amount)}},
                         .Show = [&] { ShowFound(itemKey, found); }}
      .Run();
}

void TreasureBoxStageSystem::OnSaveAfterMany() {
  // Exactly 500 isn't enough: three openings of 200 make 600 and ask for the save, after which the
  // count starts again from 0.
  if (openedSinceSave <= ManyBoxes) return;
  openedSinceSave = 0;
  SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest(ServerSaveType::CallSave);
}

std::vector<std::string> TreasureBoxTimeSystem::GetBoxKeys() {
  std::vector<std::string> keys;
  for (const auto& [key, info] : TreasureBoxSTO::GetInstance().TreasureBoxTimeInfoDic) {
    if (info.Box_Type == TreasureBoxEnum::Ad) keys.push_back(key);
  }
  return keys;
}

TreasureBoxTimeSystem::State TreasureBoxTimeSystem::GetState(std::string_view boxKey) {
  // The order matters: a box that is both locked and used up reads Locked, and one used up reads
  // UsedUp even while its time still runs. At the very moment of the next claim time it is Full.
  if (ClassLevel() < GetClassCondition(boxKey)) return Locked;
  if (GetRemainingCount(boxKey) < 1) return UsedUp;
  return GetNextClaimTime(boxKey) > GetDataRealTime.ServerDateTime ? Filling : Full;
}

DateTime TreasureBoxTimeSystem::GetNextClaimTime(std::string_view boxKey) {
  const auto* next = GetData::PlayerTreasureBoxData().DailyNextClaimDateTimeDic.Find(boxKey);
  return next ? next->NextClaimDateTime : DateTime();
}

int TreasureBoxTimeSystem::GetDailyMost(std::string_view boxKey) {
  return TimeInfo(boxKey).Daily_Max;
}

int TreasureBoxTimeSystem::GetRemainingCount(std::string_view boxKey) {
  return static_cast<int>(Fillings(boxKey).Left());
}

int TreasureBoxTimeSystem::GetClassCondition(std::string_view boxKey) {
  return TimeInfo(boxKey).Condition_Class_Level;
}

bool TreasureBoxTimeSystem::IsAnyClaimableWithoutAd() {
  // Full says nothing about ads, so without the pass a full box doesn't count here.
  return GetDataRealTime.IsAdPass &&
         std::ranges::any_of(GetBoxKeys(), [](const std::string& key) { return GetState(key) == Full; });
}

bool TreasureBoxTimeSystem::OnClaim(std::string_view boxKey) {
  if (GetState(boxKey) != Full) return false;
  const ItemAmounts found = Draw(TimeInfo(boxKey).Gacha_Key, 1);
  if (found.empty()) return false;
  return Fillings(boxKey).Take({.Gains = found,
                                .Toast = GainToast::None,
                                .IsDrawn = true,
                                .Quests = {{QuestConditionTargetEnum::Treasurebox_Open_Count, 1}},
                                .Show = [&] { ShowFound(boxKey, found); }});
}

}  // namespace Tovalen
