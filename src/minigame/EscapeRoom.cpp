#include "minigame/EscapeRoom.h"

#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "engine/Random.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "progress/Claim.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

using Check = EventEscapeRoomCheckSystem;

EventEscapeRoomPlayData& Data() {
  return GetData::PlayerEventData().EscapeRoomPlayData;
}

std::string& SeasonKey() {
  return Data().EventKey;
}

const EventEscapeRoomSettingInfo& Setting() {
  return EventSTO::GetInstance().EventEscapeRoomSetting;
}

std::string ExitKeyOf(int level) {
  const int index = (level - 1) % EventSTO::EscapeRoomExits + 1;
  for (const auto& [key, exit] : EventSTO::GetInstance().EventEscapeRoomExitInfoDic) {
    if (exit.Index_No == index) return key;
  }
  return {};
}

void BeginLevel(int level) {
  Data().Level = level;
  auto& board = Data().BoardList;
  board.clear();
  for (const auto& [key, treasure] : EventSTO::GetInstance().EventEscapeRoomRewardInfoDic) {
    board.push_back({.EscapeRoomType = EventEscapeRoomEnum::Reward, .InfoKey = key});
  }
  board.push_back({.EscapeRoomType = EventEscapeRoomEnum::Exit, .InfoKey = ExitKeyOf(level)});
  Random::Shared().Shuffle(board);
}

std::string PackKeyOf(const EventEscapeRoomBoardRowData& row) {
  if (row.EscapeRoomType == EventEscapeRoomEnum::Exit) return Check::GetExitPackKey(Data().Level);
  const auto* treasure = EventSTO::GetInstance().EventEscapeRoomRewardInfoDic.Find(row.InfoKey);
  return treasure ? std::string(treasure->Reward_Item_Pack_Key) : std::string();
}

}  // namespace

const EventSeason EscapeRoomSeason({.Event = EventEnum::Escape_Room,
                                    .Key = &SeasonKey,
                                    .Record = SeasonRecord::Of(&Data),
                                    .Bonuses = {&EscapeRoomLevelRewards}});

const ClaimTrack EscapeRoomLevelRewards{
    .GetSteps =
        [] {
          return ClaimStepsOf(EventSTO::GetInstance().EventEscapeRoomLevelInfoDic, [](const auto& row) {
            const auto& [key, info] = row;
            return ClaimStep(key, Data().Level, info.Level, {info.Reward_Item_Pack_Key});
          });
        },
    .Columns = {{.Marks = ClaimMarks::In([]() -> auto& { return Data().LevelRewardClaimList; })}}};

Tries EventEscapeRoomCheckSystem::GetDoors() {
  return {.Free = Setting().Daily_Charge_Point,
          .Ticket = Setting().Ticket_Item_Key,
          .Unused = &Data().DailyPlayPoint,
          .Noted = &Data().PlayYearMonthDayInt};
}

bool EventEscapeRoomCheckSystem::IsBoardOpen(int door) {
  const auto& board = Data().BoardList;
  return door < 0 || door >= std::ssize(board) || board[static_cast<size_t>(door)].IsOpen;
}

bool EventEscapeRoomCheckSystem::IsBoardLevelMax() {
  return Data().Level >= Setting().Board_Reset_Max;
}

bool EventEscapeRoomCheckSystem::IsPossiblePlay() {
  return EventCheckSystem::IsPlayingEvent(EventEnum::Escape_Room) && !IsBoardLevelMax() && GetDoors().IsReady();
}

std::string EventEscapeRoomCheckSystem::GetExitPackKey(int level) {
  const auto* exit = EventSTO::GetInstance().EventEscapeRoomExitInfoDic.Find(ExitKeyOf(level));
  return exit ? std::string(exit->Reward_Item_Pack_Key) : std::string();
}

bool EventEscapeRoomRecordSystem::OnPrepare() {
  if (!EscapeRoomSeason.Bind()) return false;
  const bool hasWayOut = std::ranges::any_of(Data().BoardList, [](const EventEscapeRoomBoardRowData& row) {
    return row.EscapeRoomType == EventEscapeRoomEnum::Exit && !row.IsOpen;
  });
  if (!hasWayOut) {
    BeginLevel(std::max<int>(Data().Level, 1));
    SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  }
  return true;
}

EscapeRoomFind EventEscapeRoomRecordSystem::OnOpenDoor(int door) {
  if (!OnPrepare()) {
    Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
    return {};
  }
  if (Check::IsBoardLevelMax()) {
    Alert::FlowNotice::Key("Lang_Default_Notice_Max_Level");
    return {};
  }
  if (Check::IsBoardOpen(door)) return {};
  EventEscapeRoomBoardRowData& row = Data().BoardList[static_cast<size_t>(door)];
  const bool isExit = row.EscapeRoomType == EventEscapeRoomEnum::Exit;
  const EscapeRoomFind find{.Door = door, .IsExit = isExit, .Won = ItemPackSystem::GetItemPackList(PackKeyOf(row))};
  const auto open = [&row, isExit] {
    row.IsOpen = true;
    if (isExit) BeginLevel(Data().Level + 1);
  };
  const bool isPaid = Check::GetDoors().Take({.Gains = find.Won,
                                              .Toast = GainToast::None,
                                              .IsDrawn = true,
                                              .Change = open,
                                              .NotEnoughKey = "Lang_Event_Escape_Room_UI_Alert_No_Ticket"});
  return isPaid ? find : EscapeRoomFind();
}

}  // namespace Tovalen
