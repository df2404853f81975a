#include "data/tables/EventSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(EventSTO)

namespace {

// Day after day from the first, so that nobody comes for a day without a reward.
void ExpectEachDay(TableCheck& check, const auto& rows, std::string_view member, std::string_view owner = "") {
  for (size_t i = 0; i < rows.size(); ++i) {
    if (rows[i].Day == static_cast<int>(i) + 1) continue;  // the text is only made for a fault: there are many rows
    check.Expect(
        false, {member, std::to_string(i)},
        "the days" + std::string(owner.empty() ? "" : " of ") + std::string(owner) + " must follow each other from 1");
  }
}

// Only one of a kind counts at a time.
void ExpectOneAtATime(TableCheck& check, const Dic<std::string, EventInfo>& events) {
  std::map<EventEnum, std::vector<const Dic<std::string, EventInfo>::Row*>> earlier;
  for (const auto& row : events) {
    const EventInfo& event = row.Value;
    if (event.Event_Type == EventEnum::None) continue;
    for (const auto* other : earlier[event.Event_Type]) {
      const bool isApart = event.End_Date_UTC_Time < other->Value.Start_Date_UTC_Time ||
                           other->Value.End_Date_UTC_Time < event.Start_Date_UTC_Time;
      if (isApart) continue;
      check.Expect(false, {"InfoDic", row.Key}, "runs together with " + other->Key + ", which is of the same kind");
    }
    earlier[event.Event_Type].push_back(&row);
  }
}

// Without them its tab would be blank until it is over.
void ExpectRowsOfEvents(TableCheck& check, const EventSTO& table) {
  const auto hasFruit = [&table](const std::string& event) {
    return std::ranges::any_of(table.MaturingPotMilestoneDic,
                               [&event](const auto& fruit) { return fruit.Value.Event_Key == event; });
  };
  for (const auto& [key, event] : table.InfoDic) {
    const EventEnum kind = event.Event_Type;
    check.Expect(kind != EventEnum::Dice_Marble || table.DiceMarbleInfoDic.Contains(key), {"InfoDic", key},
                 "needs a row in DiceMarbleInfoDic");
    check.Expect(kind != EventEnum::Maturing_Pot || hasFruit(key), {"InfoDic", key},
                 "needs a row in MaturingPotMilestoneDic");
  }
}

// The first row is for all seasons that have none of their own.
void ExpectSeasons(TableCheck& check, const EventSTO& table, const auto& rows, std::string_view member,
                   EventEnum kind) {
  bool isFirst = true;
  for (const auto& [key, row] : rows) {
    const EventInfo* event = table.InfoDic.Find(key);
    check.Expect(std::exchange(isFirst, false) || (event && event->Event_Type == kind), {member, key},
                 "is no season of this event");
  }
}

void ExpectMoreEachTime(TableCheck& check, const auto& bonuses, std::string_view member) {
  int need = 0;
  for (const auto& [key, bonus] : bonuses) {
    check.Expect(bonus.Need_Bonus_Point > need, {member, key, "Need_Bonus_Point"},
                 "must be more than in the row before");
    need = bonus.Need_Bonus_Point;
  }
}

void ExpectInOrder(TableCheck& check, const auto& slots, std::string_view member) {
  int index = 0;
  for (const auto& [key, slot] : slots) {
    check.Expect(slot.Slot_Index == index++, {member, key, "Slot_Index"}, "must follow the one before, from 0");
  }
}

void CheckRoulette(TableCheck& check, const EventSTO& table) {
  const auto& prizes = table.RouletteDataList;
  check.Expect(table.RouletteInfoDic.size() <= 1, {"RouletteInfoDic"}, "must have one row: there is one lighthouse");
  check.Expect(prizes.size() <= EventSTO::RoulettePlaces, {"RouletteDataList"}, "has more rows than there are places");
  check.Expect(prizes.empty() || std::ranges::any_of(prizes, &RouletteRowData::Is_Inventory_Overlap),
               {"RouletteDataList"}, "needs a prize that can be won again, or nothing is left to draw");
  ExpectMoreEachTime(check, table.RouletteBonusInfoDic, "RouletteBonusInfoDic");
}

void CheckDiceMarble(TableCheck& check, const EventSTO& table) {
  const auto& dice = table.DiceMarbleInfoDic;
  const std::vector<float>* rates = nullptr;  // of the first season
  for (const auto& [key, info] : dice) {
    if (!rates) rates = &info.Dice_Number_Rates;
    check.Expect(info.Dice_Number_Rates.size() == EventSTO::DiceFaces, {"DiceMarbleInfoDic", key, "Dice_Number_Rates"},
                 "needs a weight for each of the six faces");
    check.Expect(info.Dice_Number_Rates == *rates, {"DiceMarbleInfoDic", key, "Dice_Number_Rates"},
                 "must be those of all seasons: the help tells them once");
  }
  const auto& cells = table.DiceMarbleCellInfoDic;
  check.Expect(dice.empty() || cells.size() == EventSTO::DiceMarbleCells, {"DiceMarbleCellInfoDic"}, "needs 20 cells");
  int number = 0;
  for (const auto& [key, cell] : cells) {
    check.Expect(cell.Cell_Number == ++number, {"DiceMarbleCellInfoDic", key, "Cell_Number"},
                 "the cells must follow each other from 1");
  }
}

void CheckBingo(TableCheck& check, const EventSTO& table) {
  if (table.EventBingoInfoDic.empty()) return;
  check.Expect(table.EventBingoInfoDic.size() == 1, {"EventBingoInfoDic"}, "must have one row: all seasons share it");
  check.Expect(table.EventBingoCellRewardInfoDic.size() == EventSTO::BingoBlocks, {"EventBingoCellRewardInfoDic"},
               "must have a row for each of the 25 blocks");
  ExpectInOrder(check, table.EventBingoCellRewardInfoDic, "EventBingoCellRewardInfoDic");
  int lines = 0;
  for (const auto& [key, reward] : table.EventBingoLineRewardInfoDic) {
    check.Expect(reward.Line_Count > lines && reward.Line_Count <= 2 * EventSTO::BingoSide,
                 {"EventBingoLineRewardInfoDic", key, "Line_Count"},
                 "must be more than in the row before, and up to 10");
    lines = reward.Line_Count;
  }
}

void CheckExchange(TableCheck& check, const EventSTO& table) {
  std::set<std::string_view> traded;
  for (const auto& [key, trade] : table.ExchangeInfoDic) traded.insert(trade.Category_Key);
  for (const auto& [key, category] : table.ExchangeCategoryInfoDic) {
    check.Expect(category.Category_Type != ExchangeCategoryEnum::None,
                 {"ExchangeCategoryInfoDic", key, "Category_Type"}, "must be one that has a dot");
    check.Expect(traded.contains(key), {"ExchangeCategoryInfoDic", key}, "needs a trade");
  }
}

void CheckBoardRoulette(TableCheck& check, const EventSTO& table) {
  if (table.BoardRouletteInfoDic.empty()) return;
  ExpectSeasons(check, table, table.BoardRouletteInfoDic, "BoardRouletteInfoDic", EventEnum::Board_Roulette);
  check.Expect(!table.BoardRouletteRewardInfoDic.empty(), {"BoardRouletteRewardInfoDic"}, "must have a row");
  ExpectInOrder(check, table.BoardRouletteRewardInfoDic, "BoardRouletteRewardInfoDic");
}

void CheckMergeGarden(TableCheck& check, const EventSTO& table) {
  ExpectSeasons(check, table, table.EventMergeGardenSettingDic, "EventMergeGardenSettingDic", EventEnum::Merge_Garden);
  for (const auto& [key, setting] : table.EventMergeGardenSettingDic) {
    check.Expect(std::max(setting.Grid_Row_Count, setting.Grid_Col_Count) <= EventSTO::GardenMostInRow,
                 {"EventMergeGardenSettingDic", key},
                 "must have at most six rows of six beds, or nobody sees what grows");
    check.Expect(setting.Tier_Max <= EventSTO::GardenAges, {"EventMergeGardenSettingDic", key, "Tier_Max"},
                 "must be up to 3: no plant looks older");
  }
  int order = 0, need = 0;
  for (const EventMergeGardenMilestoneRowData& row : table.EventMergeGardenMilestoneList) {
    ++order;
    check.Expect(row.Milestone_Order == order && row.Need_Harvest_Count > need,
                 {"EventMergeGardenMilestoneList", std::to_string(order - 1)},
                 "must follow the one before, from 1, and need more");
    need = row.Need_Harvest_Count;
  }
}

void CheckEscapeRoom(TableCheck& check, const EventSTO& table) {
  if (table.EventEscapeRoomExitInfoDic.empty()) return;
  check.Expect(table.EventEscapeRoomSetting.Board_Reset_Max >= 2, {"EventEscapeRoomSetting", "Board_Reset_Max"},
               "must be 2 or more, or no door can be opened");
  check.Expect(table.EventEscapeRoomRewardInfoDic.size() < EventSTO::EscapeRoomDoors, {"EventEscapeRoomRewardInfoDic"},
               "must leave one of the 12 doors to the exit");
  check.Expect(table.EventEscapeRoomExitInfoDic.size() == EventSTO::EscapeRoomExits, {"EventEscapeRoomExitInfoDic"},
               "must have ten rows");
  int index = 0;
  for (const auto& [key, exit] : table.EventEscapeRoomExitInfoDic) {
    check.Expect(exit.Index_No == ++index, {"EventEscapeRoomExitInfoDic", key, "Index_No"},
                 "must follow the one before, from 1");
    check.Expect(!table.EventEscapeRoomRewardInfoDic.Find(key), {"EventEscapeRoomExitInfoDic", key},
                 "has the key of a treasure");
  }
}

void CheckSlotMachine(TableCheck& check, const EventSTO& table) {
  if (table.EventSlotMachineInfoDic.empty()) return;
  check.Expect(table.EventSlotMachineInfoDic.size() == 1, {"EventSlotMachineInfoDic"}, "must have one row");
  std::map<EventSlotMachineSlotEnum, int> sizes;
  for (const auto& [key, slot] : table.EventSlotMachineSlotInfoDic) {
    const bool isMultiple = slot.Slot_Type == EventSlotMachineSlotEnum::MultiplePer;
    const int64_t times = slot.Reward_Item_Amount;
    check.Expect(slot.Slot_Index == sizes[slot.Slot_Type]++, {"EventSlotMachineSlotInfoDic", key, "Slot_Index"},
                 "must follow the one before in its reel, from 0");
    check.Expect(isMultiple == slot.Reward_Item_Key.empty(), {"EventSlotMachineSlotInfoDic", key, "Reward_Item_Key"},
                 "belongs to all but the multipliers");
    check.Expect(!isMultiple || times == 1 || times == 2 || times == 3 || times == 5,
                 {"EventSlotMachineSlotInfoDic", key, "Reward_Item_Amount"}, "must be 1, 2, 3 or 5");
  }
  using enum EventSlotMachineSlotEnum;
  check.Expect(sizes[FirstReward] > 0 && sizes[SecondReward] > 0 && sizes[MultiplePer] > 0,
               {"EventSlotMachineSlotInfoDic"}, "needs rows for each of the three reels");
  ExpectMoreEachTime(check, table.EventSlotMachineBonusInfoDic, "EventSlotMachineBonusInfoDic");
  int order = 0;
  for (const EventSlotMachineMilestoneRowData& row : table.EventSlotMachineMilestoneList) {
    ++order;
    check.Expect(row.Milestone_Order == order, {"EventSlotMachineMilestoneList", std::to_string(order - 1)},
                 "the milestones must follow each other from 1");
  }
}

void CheckContests(TableCheck& check, const EventSTO& table) {
  const auto isContest = [](EventEnum kind) { return kind == EventEnum::World_Boss || kind == EventEnum::Arena; };
  std::set<std::string_view> passes;
  for (const auto& [key, event] : table.InfoDic) {
    if (!isContest(event.Event_Type)) continue;
    const ContestInfo* info = table.ContestInfoDic.Find(key);
    check.Expect(info, {"InfoDic", key}, "needs a row in ContestInfoDic");
    check.Expect(event.Event_Type != EventEnum::World_Boss || table.EventWorldBossInfoDic.Find(key), {"InfoDic", key},
                 "needs a row in EventWorldBossInfoDic");
    if (!info) continue;
    check.Expect(info->Pass_Shop_Key.empty() || passes.insert(info->Pass_Shop_Key).second,
                 {"ContestInfoDic", key, "Pass_Shop_Key"},
                 "is that of another season, whose pass would count here, too");
    const DateTime end = event.End_Date_UTC_Time, counted = end.AddDays(info->Ranking_Reward_Grace_Day);
    for (const auto& [otherKey, other] : table.InfoDic) {
      const bool isNext = other.Event_Type == event.Event_Type && other.Start_Date_UTC_Time > end;
      if (!isNext || counted < other.Start_Date_UTC_Time) continue;
      check.Expect(false, {"ContestInfoDic", key, "Ranking_Reward_Grace_Day"},
                   "reaches into " + otherKey + ", when the board has begun anew");
    }
  }
  std::map<EventEnum, int> needs;
  for (const auto& [key, step] : table.ContestPassInfoDic) {
    check.Expect(isContest(step.Event_Type), {"ContestPassInfoDic", key, "Event_Type"}, "is no contest");
    check.Expect(step.Need_Play_Count > needs[step.Event_Type], {"ContestPassInfoDic", key, "Need_Play_Count"},
                 "must be more than in the step before");
    needs[step.Event_Type] = step.Need_Play_Count;
  }
  int last = 0;
  for (const auto& [key, band] : table.ContestRankingRewardInfoDic) {
    check.Expect(band.Rank_Min == last + 1 && band.Rank_Max >= band.Rank_Min, {"ContestRankingRewardInfoDic", key},
                 "must begin after the row before, and end later");
    last = band.Rank_Max;
  }
}

// The event runs on no day without a week, and each week has something to reach.
void CheckDungeonMilestones(TableCheck& check, const EventSTO& table) {
  const auto& weeks = table.DungeonMilestoneWeekInfoDic;
  for (const auto& [key, event] : table.InfoDic) {
    if (event.Event_Type != EventEnum::Dungeon_Milestone) continue;
    DateTime day = event.Start_Date_UTC_Time;
    while (day <= event.End_Date_UTC_Time) {
      const auto week = std::ranges::find_if(weeks, [day](const auto& row) {
        return row.Value.Start_Date_UTC_Time <= day && day <= row.Value.End_Date_UTC_Time;
      });
      check.Expect(week != weeks.end(), {"InfoDic", key}, "needs a row of DungeonMilestoneWeekInfoDic for each day");
      if (week == weeks.end()) break;
      day = (*week).Value.End_Date_UTC_Time.AddSeconds(1);
    }
  }
  for (const auto& [week, info] : weeks) {
    const auto* rows = table.DungeonMilestoneInfoDic.Find(week);
    check.Expect(rows, {"DungeonMilestoneWeekInfoDic", week}, "needs milestones");
    int number = 0, need = 0;
    for (const DungeonMilestoneRowData& row : rows ? *rows : std::vector<DungeonMilestoneRowData>()) {
      check.Expect(row.Milestone_No == ++number && row.Required_Play_Count > need, {"DungeonMilestoneList"},
                   "the milestones of " + week + " must follow each other from 1, and need more each time");
      need = row.Required_Play_Count;
    }
  }
}

}  // namespace

void EventSTO::OnLoad() {
  for (const auto& [key, event] : InfoDic) EventsOfType[std::string(NameOf(event.Event_Type))].push_back(key);
  for (const EventSevenDayAttendanceRowData& row : SevenDayAttendanceList) {
    SevenDayAttendanceDic[row.Event_Key].push_back(row);
  }
  for (const AttendanceDailyRowData& row : AttendanceDailyList) AttendanceDailyInfoDic[row.Week_Key].push_back(row);
  const std::vector<AttendanceDailyRowData> usual = AttendanceDailyInfoDic[""];
  for (const auto& [week, info] : AttendanceDailyWeekInfoDic) {
    if (!AttendanceDailyInfoDic.Find(week)) AttendanceDailyInfoDic[week] = usual;
  }
  for (const DungeonMilestoneRowData& row : DungeonMilestoneList) DungeonMilestoneInfoDic[row.Week_Key].push_back(row);
  for (auto& [week, rows] : DungeonMilestoneInfoDic) {
    std::ranges::stable_sort(rows, {}, &DungeonMilestoneRowData::Milestone_No);
  }
}

void EventSTO::OnCheck(TableCheck& check) const {
  ExpectOneAtATime(check, InfoDic);
  ExpectRowsOfEvents(check, *this);
  CheckRoulette(check, *this);
  CheckDiceMarble(check, *this);
  CheckBingo(check, *this);
  CheckExchange(check, *this);
  CheckBoardRoulette(check, *this);
  CheckSlotMachine(check, *this);
  CheckMergeGarden(check, *this);
  CheckEscapeRoom(check, *this);
  CheckContests(check, *this);
  CheckDungeonMilestones(check, *this);
  const int goals = static_cast<int>(EventNoviceConditionInfoDic.size());
  check.Expect(EventNoviceAllClearCount >= std::min(goals, 1) && EventNoviceAllClearCount <= goals,
               {"EventNoviceAllClearCount"}, "must be from 1 to the number of goals");
  ExpectEachDay(check, RotationAttendanceList, "RotationAttendanceList");
  ExpectEachDay(check, AttendanceLoginDayList, "AttendanceLoginDayList");
  ExpectEachDay(check, AttendanceHolidayList, "AttendanceHolidayList");
  for (const auto& [event, rows] : SevenDayAttendanceDic) {
    ExpectEachDay(check, rows, "SevenDayAttendanceList", event);
    check.Expect(rows.size() >= DaysOfWeek, {"SevenDayAttendanceList", "0"}, event + " needs seven days");
  }
  for (const auto& [week, info] : AttendanceDailyWeekInfoDic) {
    const auto* rows = AttendanceDailyInfoDic.Find(week);
    check.Expect(rows && rows->size() == DaysOfWeek, {"AttendanceDailyWeekInfoDic", week}, "needs seven days");
    if (rows) ExpectEachDay(check, *rows, "AttendanceDailyList", week);
  }
}

}  // namespace Tovalen
