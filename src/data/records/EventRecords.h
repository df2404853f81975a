// Timed events, attendance and mini-games. A record that carries an event key starts anew when another event of its
// kind begins.
#pragma once

#include "data/enums/EventEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct EventSlotMachinePlayData {
  ObscuredInt ChargePoint;
  ObscuredInt ChargeLevel;
  ObscuredInt ChargeDateInt;
  ObscuredInt BonusPoint;
  ObscuredInt BonusClearPoint;
  std::string SavedEventKey;
  ObscuredInt TotalSpinCount;
  std::vector<int> ClaimedFreeMilestoneOrderList;
  std::vector<int> ClaimedPaidMilestoneOrderList;
  std::vector<std::string> PassPurchasedEventKeyList;
  FIELDS(EventSlotMachinePlayData, ChargePoint, ChargeLevel, ChargeDateInt, BonusPoint, BonusClearPoint, SavedEventKey,
         TotalSpinCount, ClaimedFreeMilestoneOrderList, ClaimedPaidMilestoneOrderList, PassPurchasedEventKeyList)
};

struct RoulettePlayData {
  ObscuredInt BonusPoint;
  ObscuredInt BonusClearPoint;
  std::string SavedEventKey;
  FIELDS(RoulettePlayData, BonusPoint, BonusClearPoint, SavedEventKey)
};

struct EventAttendanceLoginDayPlayData {
  ObscuredInt ClaimDay;
  ObscuredInt StartTodayInt;  // day of the first login
  FIELDS(EventAttendanceLoginDayPlayData, ClaimDay, StartTodayInt)
};

struct AttendanceDailyClaimDayData {
  ObscuredInt Day;
  bool IsFreeClaim = false;
  bool IsPassClaim = false;
  FIELDS(AttendanceDailyClaimDayData, Day, IsFreeClaim, IsPassClaim)
};

struct AttendanceDailyPlayData {
  Dic<std::string, std::vector<AttendanceDailyClaimDayData>> ClaimDic;  // by key of the week
  std::vector<std::string> PassPurchasedWeekList;
  FIELDS(AttendanceDailyPlayData, ClaimDic, PassPurchasedWeekList)
};

struct AttendancePassClaimRecordRowData {
  std::string ShopPassKey;
  ObscuredInt Day;
  bool IsFreeClaim = false;
  bool IsPaidClaim = false;
  FIELDS(AttendancePassClaimRecordRowData, ShopPassKey, Day, IsFreeClaim, IsPaidClaim)
};

struct AttendanceHolidayProgressData {
  std::string EventKey;
  ObscuredInt FirstLoginDateInt;
  std::vector<int> ClaimedDateIntList;
  FIELDS(AttendanceHolidayProgressData, EventKey, FirstLoginDateInt, ClaimedDateIntList)
};

struct DungeonMilestonePlayData {
  Dic<std::string, ObscuredInt> WeeklyPlayCountDic;  // by key of the week
  Dic<std::string, std::vector<int>> ClaimDic;  // milestones, likewise
  FIELDS(DungeonMilestonePlayData, WeeklyPlayCountDic, ClaimDic)
};

struct EventBingoPlayData {
  std::string SavedEventKey;
  std::vector<int> MarkedNumberList;
  ObscuredInt BoardLevel;
  ObscuredInt CurrentDuplicateCount;
  ObscuredInt SelectionVoucherCount;
  std::vector<int> ClaimedLineMilestoneList;
  FIELDS(EventBingoPlayData, SavedEventKey, MarkedNumberList, BoardLevel, CurrentDuplicateCount, SelectionVoucherCount,
         ClaimedLineMilestoneList)
};

struct EventEscapeRoomBoardRowData {
  EventEscapeRoomEnum EscapeRoomType = EventEscapeRoomEnum::None;
  std::string InfoKey;
  bool IsOpen = false;
  FIELDS(EventEscapeRoomBoardRowData, EscapeRoomType, InfoKey, IsOpen)
};

struct EventEscapeRoomPlayData {
  std::string EventKey;
  ObscuredInt PlayYearMonthDayInt;  // the day that DailyPlayPoint is for
  ObscuredInt DailyPlayPoint;
  ObscuredInt Level;
  std::vector<EventEscapeRoomBoardRowData> BoardList;
  std::vector<std::string> LevelRewardClaimList;
  FIELDS(EventEscapeRoomPlayData, EventKey, PlayYearMonthDayInt, DailyPlayPoint, Level, BoardList, LevelRewardClaimList)
};

struct EventMergeGardenPlayData {
  std::string BoundEventKey;
  std::vector<int> GardenSlotTierList;
  ObscuredInt TotalHarvestCount;
  std::vector<int> ClaimedMilestoneOrderList;
  FIELDS(EventMergeGardenPlayData, BoundEventKey, GardenSlotTierList, TotalHarvestCount, ClaimedMilestoneOrderList)
};

struct DiceMarblePlayRecordRowData {
  std::string EventKey;
  ObscuredInt PlayCount;
  ObscuredInt StartPassCount;  // rounds of the board
  ObscuredInt CurrentCellIndex = 1;
  FIELDS(DiceMarblePlayRecordRowData, EventKey, PlayCount, StartPassCount, CurrentCellIndex)
};

struct EventMaturingPotProgressData {
  std::string EventKey;
  DateTime StartMatureUTCDateTime;
  DateTime DailyRewardStartUTCDateTime;
  std::vector<std::string> ClaimedMilestoneKeys;
  ObscuredInt DailyRewardLastClaimedDateInt;
  ObscuredInt DailyRewardClaimCount;
  FIELDS(EventMaturingPotProgressData, EventKey, StartMatureUTCDateTime, DailyRewardStartUTCDateTime,
         ClaimedMilestoneKeys, DailyRewardLastClaimedDateInt, DailyRewardClaimCount)
};

struct EventData {
  std::vector<std::string> UseCouponList;
  std::vector<std::string> EventNoviceClaimList;
  Dic<std::string, ObscuredInt> ExchangeRecordDic;  // exchanges done
  Dic<std::string, ObscuredInt> ExchangeCategoryResetKeyDic;  // the day or week that was last begun
  Dic<std::string, std::vector<std::string>> SevenDayClaimDic;  // days claimed, by event key
  ObscuredInt RotationAttendanceLastClaimDay;
  DateTime RotationAttendanceLastClaimDate;
  std::string BoardRouletteEventKey;
  std::vector<std::string> BoardRouletteRewardGetList;
  Dic<std::string, ObscuredInt> AttendancePassDayDic;  // the day reached
  std::vector<AttendancePassClaimRecordRowData> AttendancePassClaimList;
  std::string AttendanceLastCheckDate = "2000-01-01";
  Dic<std::string, std::string> AttendancePassFreeCompleteDateDic;  // by pass: when all of it was claimed
  std::vector<std::string> HotTimeGiftClaimList;
  std::vector<std::string> HotTimeClearList;
  std::string HotTimePlayKey;  // the hot time that runs, or empty
  DateTime HotTimeEndUTCDateTime;
  ObscuredInt SpinRouletteChargePoint;
  ObscuredInt SpinRouletteAdPoint;
  ObscuredInt SpinRouletteLastChargeDateInt;
  DateTime SpinRouletteLastPlayDateTime;
  ObscuredInt SpinRouletteBonusPoint;
  ObscuredInt SpinRouletteBonusClearPoint;
  std::vector<DiceMarblePlayRecordRowData> DiceMarblePlayRecordList;
  ObscuredLong DiceMarbleChargePoint;
  ObscuredInt DiceMarbleLastChargeDateInt;
  Tovalen::EventSlotMachinePlayData EventSlotMachinePlayData;
  Tovalen::RoulettePlayData RoulettePlayData;
  EventAttendanceLoginDayPlayData AttendanceLoginDayPlayData;
  std::vector<AttendanceHolidayProgressData> AttendanceHolidayProgressList;
  Tovalen::AttendanceDailyPlayData AttendanceDailyPlayData;
  Tovalen::DungeonMilestonePlayData DungeonMilestonePlayData;
  Dic<std::string, EventMaturingPotProgressData> MaturingPotProgressDic;  // by event key
  EventBingoPlayData BingoPlayData;
  EventEscapeRoomPlayData EscapeRoomPlayData;
  EventMergeGardenPlayData MergeGardenPlayData;
  Dic<std::string, std::string> SeasonRecordDic;  // of past seasons, by event key, as text; see event/EventSeason.h
  FIELDS(EventData, UseCouponList, EventNoviceClaimList, ExchangeRecordDic, ExchangeCategoryResetKeyDic,
         SevenDayClaimDic, RotationAttendanceLastClaimDay, RotationAttendanceLastClaimDate, BoardRouletteEventKey,
         BoardRouletteRewardGetList, AttendancePassDayDic, AttendancePassClaimList, AttendanceLastCheckDate,
         AttendancePassFreeCompleteDateDic, HotTimeGiftClaimList, HotTimeClearList, HotTimePlayKey,
         HotTimeEndUTCDateTime, SpinRouletteChargePoint, SpinRouletteAdPoint, SpinRouletteLastChargeDateInt,
         SpinRouletteLastPlayDateTime, SpinRouletteBonusPoint, SpinRouletteBonusClearPoint, DiceMarblePlayRecordList,
         DiceMarbleChargePoint, DiceMarbleLastChargeDateInt, EventSlotMachinePlayData, RoulettePlayData,
         AttendanceLoginDayPlayData, AttendanceHolidayProgressList, AttendanceDailyPlayData, DungeonMilestonePlayData,
         MaturingPotProgressDic, BingoPlayData, EscapeRoomPlayData, MergeGardenPlayData, SeasonRecordDic)
};

}  // namespace Tovalen
