// Timed events: when each one runs, what attendance pays on its days, and what their games draw.
#pragma once

#include "data/enums/EventEnums.h"
#include "data/tables/Keys.h"
#include "engine/DateTime.h"

namespace Tovalen {

// Of each kind the row that runs now counts. Seasons of a kind may not overlap.
struct EventInfo {
  TextKey Name_Language_Key;
  TextKey Tab_Name_Language_Key;  // shorter, as on its tab or in the menu; blank: its name
  EventEnum Event_Type{};  // None switches it off
  PictureKey Banner_Address;
  DateTime End_Date_UTC_Time;  // inclusive, as the start
  DateTime Start_Date_UTC_Time;
  bool Is_Show_Inventory = false;  // as a tab of the events window
  int Tab_Sort_No = 0;
  PictureKey Tab_Icon_Address;  // also where it is only told of
  FIELDS(EventInfo, Name_Language_Key, Tab_Name_Language_Key, Event_Type, Banner_Address, End_Date_UTC_Time,
         Start_Date_UTC_Time, Is_Show_Inventory, Tab_Sort_No, Tab_Icon_Address)
  MAY_BE_BLANK(Tab_Name_Language_Key, Banner_Address, Is_Show_Inventory, Tab_Sort_No, Tab_Icon_Address)
};

// More gold and experience for some hours, by the clock where the player lives.
struct HotTimeInfo {
  double Get_Gold_Per = 0;
  double Get_Exp_Per = 0;
  PackKey Reward_Pack_Key;
  DateTime End_Date_Time;
  DateTime Start_Date_Time;
  FIELDS(HotTimeInfo, Get_Gold_Per, Get_Exp_Per, Reward_Pack_Key, End_Date_Time, Start_Date_Time)
  MAY_BE_BLANK(Reward_Pack_Key)
};

struct EventRotationAttendanceRowData {
  int Day = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventRotationAttendanceRowData, Day, Reward_Item_Pack_Key)
};

struct EventSevenDayAttendanceRowData {
  KeyOf<"EventSTO.InfoDic"> Event_Key;
  int Day = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventSevenDayAttendanceRowData, Event_Key, Day, Reward_Item_Pack_Key)
};

struct AttendanceLoginDayRowData {
  int Day = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(AttendanceLoginDayRowData, Day, Reward_Item_Pack_Key)
};

struct AttendanceHolidayRowData {
  int Day = 0;
  PackKey Reward_Item_Pack_Key;
  bool Is_Show_Shine = false;
  FIELDS(AttendanceHolidayRowData, Day, Reward_Item_Pack_Key, Is_Show_Shine)
};

struct AttendanceDailyWeekInfoData {
  DateTime Start_Date_UTC_Time;
  DateTime End_Date_UTC_Time;  // inclusive
  FreeKey Shop_Pass_Key;  // the package of the shop that sells its pass
  FIELDS(AttendanceDailyWeekInfoData, Start_Date_UTC_Time, End_Date_UTC_Time, Shop_Pass_Key)
  MAY_BE_BLANK(Shop_Pass_Key)
};

struct AttendanceDailyRowData {
  KeyOf<"EventSTO.AttendanceDailyWeekInfoDic"> Week_Key;  // blank: each week without days of its own
  int Day = 0;
  PackKey Free_Pack_Key;
  PackKey Pass_Pack_Key;
  FIELDS(AttendanceDailyRowData, Week_Key, Day, Free_Pack_Key, Pass_Pack_Key)
  MAY_BE_BLANK(Week_Key)
};

// The docks. All seasons share the prizes.
struct RouletteInfo {
  ItemKey Need_Item_Key;  // pays for a turn
  int64_t Need_Item_Amount = 0;
  FIELDS(RouletteInfo, Need_Item_Key, Need_Item_Amount)
  ABOVE_ZERO(Need_Item_Amount)
};

struct RouletteRowData {
  PackKey Reward_Item_Pack_Key;  // its first item is the prize
  float Select_Rate = 0;  // its weight
  bool Is_Inventory_Overlap = false;  // else it is won only once: who owns it can't draw it
  FIELDS(RouletteRowData, Reward_Item_Pack_Key, Select_Rate, Is_Inventory_Overlap)
  ABOVE_ZERO(Select_Rate)
};

struct RouletteBonusInfo {
  int Need_Bonus_Point = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(RouletteBonusInfo, Need_Bonus_Point, Reward_Item_Pack_Key)
  ABOVE_ZERO(Need_Bonus_Point)
};

// The oasis, by the key of its event.
struct DiceMarbleInfo {
  ItemKey Need_Item_Key;  // pays for a roll when the day's free points are gone
  int64_t Need_Item_Amount = 0;  // points or items
  std::vector<float> Dice_Number_Rates;  // weights of the faces, from 1
  PackKey Start_Pass_Reward_Pack_Key;  // for each round of the board
  int64_t Daily_Charge_Point = 0;
  ItemKey Show_Item_Key;  // counted beside the time left
  FIELDS(DiceMarbleInfo, Need_Item_Key, Need_Item_Amount, Dice_Number_Rates, Start_Pass_Reward_Pack_Key,
         Daily_Charge_Point, Show_Item_Key)
  MAY_BE_BLANK(Start_Pass_Reward_Pack_Key, Show_Item_Key)
  ABOVE_ZERO(Need_Item_Amount)
};

// All seasons share the board.
struct DiceMarbleCellInfo {
  int Cell_Number = 0;
  PackKey Reward_Item_Pack_Key;  // for who lands on it
  DiceMarbleCellEnum Cell_Type{};  // how it looks
  FIELDS(DiceMarbleCellInfo, Cell_Number, Reward_Item_Pack_Key, Cell_Type)
  MAY_BE_BLANK(Reward_Item_Pack_Key)
};

// The patient plant: its fruits ripen from the day on which the player first saw it.
struct EventMaturingPotInfo {
  PictureKey Background_Address;  // what stands outside its window
  PackKey Daily_Reward_Item_Pack_Key;  // blank: nothing each day
  FIELDS(EventMaturingPotInfo, Background_Address, Daily_Reward_Item_Pack_Key)
  MAY_BE_BLANK(Background_Address, Daily_Reward_Item_Pack_Key)
};

struct EventMaturingPotMilestoneRowData {
  KeyOf<"EventSTO.InfoDic"> Event_Key;
  float Wait_Time_Seconds = 0;
  PackKey Reward_Item_Pack_Key;
  PictureKey Pod_Icon_Address;
  FIELDS(EventMaturingPotMilestoneRowData, Event_Key, Wait_Time_Seconds, Reward_Item_Pack_Key, Pod_Icon_Address)
};

// The sheep. All seasons share the blocks and their prizes.
struct EventBingoInfo {
  ItemKey Need_Item_Key;  // pays for a draw
  int64_t Need_Item_Amount = 0;
  int Need_Duplicate_Count_For_Pity = 0;  // so many doubles bring a block of the player's choice
  int Max_Level = 0;  // boards after the first; 0: no end
  FIELDS(EventBingoInfo, Need_Item_Key, Need_Item_Amount, Need_Duplicate_Count_For_Pity, Max_Level)
  ABOVE_ZERO(Need_Item_Amount)
  MAY_BE_BLANK(Max_Level)
};

struct EventBingoCellRewardInfo {
  int Slot_Index = 0;  // from 0, row by row
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventBingoCellRewardInfo, Slot_Index, Reward_Item_Pack_Key)
  MAY_BE_BLANK(Slot_Index)
};

struct EventBingoLineRewardInfo {
  int Line_Count = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventBingoLineRewardInfo, Line_Count, Reward_Item_Pack_Key)
  ABOVE_ZERO(Line_Count)
};

// Trades for one kind of goods. They stay some days after their season, so that what was won can be spent.
struct EventExchangeCategoryInfo {
  ExchangeCategoryEnum Category_Type{};  // by which other screens open it
  int Sort_Index = 0;
  TextKey Tab_Name_Language_Key;
  DateTime Start_Date_UTC_Time;
  DateTime End_Date_UTC_Time;  // the first moment at which it is closed
  ItemKey Main_Need_Item_Key;  // counted in the head of the screen
  ExchangeResetTypeEnum Reset_Type{};  // when its trades begin anew. None: never, so a new season needs new keys
  FIELDS(EventExchangeCategoryInfo, Category_Type, Sort_Index, Tab_Name_Language_Key, Start_Date_UTC_Time,
         End_Date_UTC_Time, Main_Need_Item_Key, Reset_Type)
};

struct ExchangeInfo {
  KeyOf<"EventSTO.ExchangeCategoryInfoDic"> Category_Key;
  int Sort_Index = 0;
  ItemKey Need_Item_Key;
  int64_t Need_Item_Amount = 0;
  PackKey Reward_Item_Pack_Key;  // its first item
  int Exchange_Limit = 0;
  FIELDS(ExchangeInfo, Category_Key, Sort_Index, Need_Item_Key, Need_Item_Amount, Reward_Item_Pack_Key, Exchange_Limit)
  ABOVE_ZERO(Need_Item_Amount, Exchange_Limit)
};

// The roofs. All seasons share the windows and their prizes.
struct BoardRouletteInfo {
  ItemKey Need_Item_Key;  // pays for a play
  int64_t Need_Item_Amount = 0;
  FIELDS(BoardRouletteInfo, Need_Item_Key, Need_Item_Amount)
  ABOVE_ZERO(Need_Item_Amount)
};

struct BoardRouletteRewardInfo {
  int Slot_Index = 0;  // from 0, row by row
  PackKey Reward_Item_Pack_Key;  // its first item is the prize
  int Select_Rate = 0;  // its weight among the windows that are still open
  FIELDS(BoardRouletteRewardInfo, Slot_Index, Reward_Item_Pack_Key, Select_Rate)
  ABOVE_ZERO(Select_Rate)
  MAY_BE_BLANK(Slot_Index)
};

struct EventMergeGardenSettingInfo {
  ItemKey Ticket_Item_Key;  // the seed
  int Grid_Row_Count = 0, Grid_Col_Count = 0;
  int Tier_Max = 0;  // what is so old is harvested
  PackKey Harvest_Reward_Item_Pack_Key;
  FIELDS(EventMergeGardenSettingInfo, Ticket_Item_Key, Grid_Row_Count, Grid_Col_Count, Tier_Max,
         Harvest_Reward_Item_Pack_Key)
  ABOVE_ZERO(Grid_Row_Count, Grid_Col_Count, Tier_Max)
};

struct EventMergeGardenMilestoneRowData {
  int Milestone_Order = 0;
  int Need_Harvest_Count = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventMergeGardenMilestoneRowData, Milestone_Order, Need_Harvest_Count, Reward_Item_Pack_Key)
  ABOVE_ZERO(Need_Harvest_Count)
};

// The castle. All seasons share its treasures, exits and rewards.
struct EventEscapeRoomSettingInfo {
  ItemKey Ticket_Item_Key;  // opens a door once the free ones of the day are used up
  int Daily_Charge_Point = 0;
  int Board_Reset_Max = 0;  // the level on which all doors stay shut
  FIELDS(EventEscapeRoomSettingInfo, Ticket_Item_Key, Daily_Charge_Point, Board_Reset_Max)
  MAY_BE_BLANK(Ticket_Item_Key, Daily_Charge_Point, Board_Reset_Max)
};

struct EventEscapeRoomRewardInfo {
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventEscapeRoomRewardInfo, Reward_Item_Pack_Key)
};

struct EventEscapeRoomExitInfo {
  int Index_No = 0;  // of the level, from 1; after the last they begin anew
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventEscapeRoomExitInfo, Index_No, Reward_Item_Pack_Key)
};

struct EventEscapeRoomLevelInfo {
  int Level = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventEscapeRoomLevelInfo, Level, Reward_Item_Pack_Key)
  ABOVE_ZERO(Level)
};

// The kitchen. All seasons share the oven and its prizes.
struct EventSlotMachineInfo {
  ItemKey Charge_Item_Key;  // pays for a bake when the points are gone
  int Charge_Point = 0;  // that each day brings; 0: no tickets and no pass either
  int Max_Point = 0;  // to which they add up
  FreeKey Pass_Shop_Key;  // the package of the shop that sells its pass
  FIELDS(EventSlotMachineInfo, Charge_Item_Key, Charge_Point, Max_Point, Pass_Shop_Key)
  MAY_BE_BLANK(Charge_Point, Pass_Shop_Key)
};

struct EventSlotMachineSlotInfo {
  EventSlotMachineSlotEnum Slot_Type{};  // its reel
  int Slot_Index = 0;  // in the reel, from 0
  ItemKey Reward_Item_Key;  // none: the amount multiplies what the others show
  int64_t Reward_Item_Amount = 0;
  float Gacha_Rate = 0;  // its weight in the reel
  FIELDS(EventSlotMachineSlotInfo, Slot_Type, Slot_Index, Reward_Item_Key, Reward_Item_Amount, Gacha_Rate)
  MAY_BE_BLANK(Slot_Index, Reward_Item_Key)
  ABOVE_ZERO(Reward_Item_Amount, Gacha_Rate)
};

struct EventSlotMachineBonusInfo {
  int Need_Bonus_Point = 0;
  PackKey Reward_Item_Pack_Key;
  FIELDS(EventSlotMachineBonusInfo, Need_Bonus_Point, Reward_Item_Pack_Key)
  ABOVE_ZERO(Need_Bonus_Point)
};

struct EventSlotMachineMilestoneRowData {
  int Milestone_Order = 0;
  int Need_Spin_Count = 0;
  PackKey Reward_Item_Free_Pack_Key;
  PackKey Reward_Item_Paid_Pack_Key;
  FIELDS(EventSlotMachineMilestoneRowData, Milestone_Order, Need_Spin_Count, Reward_Item_Free_Pack_Key,
         Reward_Item_Paid_Pack_Key)
  ABOVE_ZERO(Need_Spin_Count)
};

// A season of a contest, the world boss or the arena, by the key of its event.
struct ContestInfo {
  int Daily_Play_Limit = 0;  // fights a day that cost nothing
  ItemKey Ticket_Item_Key;  // pays for each further one; blank: there are none
  PackKey Participation_Reward_Pack_Key;  // for each fight
  int Ranking_Reward_Grace_Day = 0;  // so long its letters are sent, and so long each of them lies there
  KeyOf<"ShopSTO.ShopPackageDic"> Pass_Shop_Key;  // sells its pass, and that of no other season
  FIELDS(ContestInfo, Daily_Play_Limit, Ticket_Item_Key, Participation_Reward_Pack_Key, Ranking_Reward_Grace_Day,
         Pass_Shop_Key)
  MAY_BE_BLANK(Ticket_Item_Key, Participation_Reward_Pack_Key, Pass_Shop_Key)
  ABOVE_ZERO(Ranking_Reward_Grace_Day)
};

// A step of the pass that all seasons of a contest share.
struct ContestPassInfo {
  EventEnum Event_Type{};
  int Need_Play_Count = 0;
  PackKey Free_Reward_Pack_Key;
  PackKey Paid_Reward_Pack_Key;
  FIELDS(ContestPassInfo, Event_Type, Need_Play_Count, Free_Reward_Pack_Key, Paid_Reward_Pack_Key)
  MAY_BE_BLANK(Free_Reward_Pack_Key, Paid_Reward_Pack_Key)
  ABOVE_ZERO(Need_Play_Count)
};

// What the places at the end of a season bring, in all contests.
struct ContestRankingRewardInfo {
  TextKey Name_Language_Key;
  int Rank_Min = 0, Rank_Max = 0;  // inclusive
  PackKey Reward_Item_Pack_Key;
  FIELDS(ContestRankingRewardInfo, Name_Language_Key, Rank_Min, Rank_Max, Reward_Item_Pack_Key)
  ABOVE_ZERO(Rank_Min)
};

// How a season's world boss is fought, by the key of its event.
struct EventWorldBossInfo {
  SpawnKey Boss_Spawn_Key;
  int Stage_Level = 0;  // 0: the player's own
  MapKey Map_Key;
  float Battle_Time = 0;
  KeyOf<"scene"> Scene;  // where it lies in wait, on its screen
  FIELDS(EventWorldBossInfo, Boss_Spawn_Key, Stage_Level, Map_Key, Battle_Time, Scene)
  ABOVE_ZERO(Battle_Time)
};

// The first steps of a new player: one row for each thing that grows.
struct EventNoviceInfo {
  TextKey Name_Language_Key;
  PictureKey Banner_Address;
  EventNoviceConditionEnum Condition_Type{};  // what its goals count
  FIELDS(EventNoviceInfo, Name_Language_Key, Banner_Address, Condition_Type)
};

struct EventNoviceConditionInfo {
  KeyOf<"EventSTO.EventNoviceInfoDic"> Info_Key;
  TextKey Name_Language_Key;  // with the goal in it
  PackKey Reward_Key;  // one thing
  double Condition_Count = 0;  // of battle power: how many zeros it has
  FIELDS(EventNoviceConditionInfo, Info_Key, Name_Language_Key, Reward_Key, Condition_Count)
  ABOVE_ZERO(Condition_Count)
};

// Dungeon Rounds: each week has its own milestones for dungeons that were cleared in it.
struct DungeonMilestoneWeekInfoData {
  DateTime Start_Date_UTC_Time;
  DateTime End_Date_UTC_Time;  // inclusive
  FIELDS(DungeonMilestoneWeekInfoData, Start_Date_UTC_Time, End_Date_UTC_Time)
};

struct DungeonMilestoneRowData {
  KeyOf<"EventSTO.DungeonMilestoneWeekInfoDic"> Week_Key;
  int Milestone_No = 0;
  int Required_Play_Count = 0;
  PackKey Pack_Key;  // one thing
  FIELDS(DungeonMilestoneRowData, Week_Key, Milestone_No, Required_Play_Count, Pack_Key)
};

// The duels of the arena. All seasons share it.
struct EventArenaInfo {
  float Battle_Time = 0;  // seconds of a duel
  int Opponent_Candidate_Count = 0;  // who can be challenged at a time; no more than three are shown
  int Opponent_Around_Pull_Count = 0;  // of so many around the player on the stage board
  double Bot_Spec_Gap_K = 0,
         Bot_Spec_Gap_Cap = 0;  // how far somebody invented is above or below the player, and at most
  double Refresh_Cooldown_Seconds = 0;  // between new opponents
  int Refresh_Max_Consecutive = 0;  // so often between two duels
  int Win_Score = 0, Lose_Score = 0;  // what a duel adds, and what it takes away
  FIELDS(EventArenaInfo, Battle_Time, Opponent_Candidate_Count, Opponent_Around_Pull_Count, Bot_Spec_Gap_K,
         Bot_Spec_Gap_Cap, Refresh_Cooldown_Seconds, Refresh_Max_Consecutive, Win_Score, Lose_Score)
  ABOVE_ZERO(Battle_Time, Opponent_Candidate_Count, Opponent_Around_Pull_Count)
};

struct EventSTO {
  static constexpr size_t RoulettePlaces = 16;
  static constexpr int DiceMarbleCells = 20, DiceFaces = 6;
  static constexpr int GardenMostInRow = 6, GardenAges = 3;
  static constexpr int BingoSide = 5, BingoBlocks = BingoSide * BingoSide;
  static constexpr int EscapeRoomDoors = 12, EscapeRoomExits = 10;

  static const EventSTO& GetInstance();

  Dic<std::string, EventInfo> InfoDic;
  Built<Dic<std::string, std::vector<std::string>>> EventsOfType;  // their keys
  Dic<std::string, HotTimeInfo> HotTimeInfoDic;
  std::vector<EventRotationAttendanceRowData> RotationAttendanceList;
  std::vector<EventSevenDayAttendanceRowData> SevenDayAttendanceList;
  Built<Dic<std::string, std::vector<EventSevenDayAttendanceRowData>>> SevenDayAttendanceDic;  // by event
  std::vector<AttendanceLoginDayRowData> AttendanceLoginDayList;
  std::vector<AttendanceHolidayRowData> AttendanceHolidayList;  // of every holiday
  Dic<std::string, AttendanceDailyWeekInfoData> AttendanceDailyWeekInfoDic;
  std::vector<AttendanceDailyRowData> AttendanceDailyList;
  Built<Dic<std::string, std::vector<AttendanceDailyRowData>>> AttendanceDailyInfoDic;  // by week
  Dic<std::string, RouletteInfo> RouletteInfoDic;  // one row
  std::vector<RouletteRowData> RouletteDataList;  // clockwise
  Dic<std::string, RouletteBonusInfo> RouletteBonusInfoDic;
  Dic<std::string, DiceMarbleInfo> DiceMarbleInfoDic;  // by event
  Dic<std::string, DiceMarbleCellInfo> DiceMarbleCellInfoDic;  // clockwise from the start
  Dic<std::string, EventBingoInfo> EventBingoInfoDic;  // one row
  Dic<std::string, EventBingoCellRewardInfo> EventBingoCellRewardInfoDic;
  Dic<std::string, EventBingoLineRewardInfo> EventBingoLineRewardInfoDic;
  Dic<std::string, BoardRouletteInfo> BoardRouletteInfoDic;  // by event; the first row is for all others
  Dic<std::string, BoardRouletteRewardInfo> BoardRouletteRewardInfoDic;
  Dic<std::string, EventMergeGardenSettingInfo>
      EventMergeGardenSettingDic;  // by event; the first row is for all others
  std::vector<EventMergeGardenMilestoneRowData> EventMergeGardenMilestoneList;
  EventEscapeRoomSettingInfo EventEscapeRoomSetting;
  Dic<std::string, EventEscapeRoomRewardInfo> EventEscapeRoomRewardInfoDic;  // one behind a door, and one exit
  Dic<std::string, EventEscapeRoomExitInfo> EventEscapeRoomExitInfoDic;
  Dic<std::string, EventEscapeRoomLevelInfo> EventEscapeRoomLevelInfoDic;
  Dic<std::string, EventMaturingPotInfo> MaturingPotInfoDic;  // by event
  Dic<std::string, EventMaturingPotMilestoneRowData> MaturingPotMilestoneDic;
  Dic<std::string, EventSlotMachineInfo> EventSlotMachineInfoDic;  // one row
  Dic<std::string, EventSlotMachineSlotInfo> EventSlotMachineSlotInfoDic;  // reel by reel
  Dic<std::string, EventSlotMachineBonusInfo> EventSlotMachineBonusInfoDic;
  std::vector<EventSlotMachineMilestoneRowData> EventSlotMachineMilestoneList;
  Dic<std::string, EventNoviceInfo> EventNoviceInfoDic;
  Dic<std::string, EventNoviceConditionInfo> EventNoviceConditionInfoDic;
  int EventNoviceAllClearCount = 0;  // so many goals claimed, and the event is over
  Dic<std::string, DungeonMilestoneWeekInfoData> DungeonMilestoneWeekInfoDic;
  std::vector<DungeonMilestoneRowData> DungeonMilestoneList;
  Built<Dic<std::string, std::vector<DungeonMilestoneRowData>>> DungeonMilestoneInfoDic;  // by week

  Dic<std::string, ContestInfo> ContestInfoDic;  // by event
  Dic<std::string, ContestPassInfo> ContestPassInfoDic;  // of each contest by need
  Dic<std::string, ContestRankingRewardInfo> ContestRankingRewardInfoDic;  // from the first place on
  Dic<std::string, EventWorldBossInfo> EventWorldBossInfoDic;  // by event
  EventArenaInfo EventArenaSetting;

  Dic<std::string, EventExchangeCategoryInfo> ExchangeCategoryInfoDic;
  Dic<std::string, ExchangeInfo> ExchangeInfoDic;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(EventSTO, InfoDic, EventsOfType, HotTimeInfoDic, RotationAttendanceList, SevenDayAttendanceList,
         SevenDayAttendanceDic, AttendanceLoginDayList, AttendanceHolidayList, AttendanceDailyWeekInfoDic,
         AttendanceDailyList, AttendanceDailyInfoDic, RouletteInfoDic, RouletteDataList, RouletteBonusInfoDic,
         EventBingoInfoDic, EventBingoCellRewardInfoDic, EventBingoLineRewardInfoDic, DiceMarbleInfoDic,
         DiceMarbleCellInfoDic, BoardRouletteInfoDic, BoardRouletteRewardInfoDic, EventMergeGardenSettingDic,
         EventMergeGardenMilestoneList, EventEscapeRoomSetting, EventEscapeRoomRewardInfoDic,
         EventEscapeRoomExitInfoDic, EventEscapeRoomLevelInfoDic, MaturingPotInfoDic, MaturingPotMilestoneDic,
         EventSlotMachineInfoDic, EventSlotMachineSlotInfoDic, EventSlotMachineBonusInfoDic,
         EventSlotMachineMilestoneList, EventNoviceInfoDic, EventNoviceConditionInfoDic, EventNoviceAllClearCount,
         DungeonMilestoneWeekInfoDic, DungeonMilestoneList, DungeonMilestoneInfoDic, ContestInfoDic, ContestPassInfoDic,
         ContestRankingRewardInfoDic, EventWorldBossInfoDic, EventArenaSetting, ExchangeCategoryInfoDic,
         ExchangeInfoDic)
};

}  // namespace Tovalen
