#include "minigame/EventSlotMachine.h"

#include "common/GetChance.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "event/EventSeason.h"
#include "item/ItemInventory.h"
#include "minigame/BonusGauge.h"
#include "progress/Tries.h"
#include "save/ClientSave.h"
#include "shop/Purchase.h"
#include "shop/PurchaseGoods.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

using Info = EventSlotMachineInfoSystem;

constexpr double LeastDaysForPass = 3;

EventSlotMachinePlayData& Data() {
  return GetData::PlayerEventData().EventSlotMachinePlayData;
}

std::string RunningKey() {
  return EventInfoSystem::GetPlayEventKeyOrNull(EventEnum::Slot_Machine);
}

bool HasPassOf(std::string_view eventKey) {
  return std::ranges::count(Data().PassPurchasedEventKeyList, eventKey) > 0;
}

// Points first, then butter.
Tries Turns() {
  const EventSlotMachineInfo* info = Info::GetPlaySlotMachineEventInfoOrDefault();
  const bool hasTicket = info && info->Charge_Point > 0;
  return {.Ticket = hasTicket ? std::string(info->Charge_Item_Key) : std::string(), .Unused = &Data().ChargePoint};
}

void BeginSeason() {
  Data().BonusPoint = Data().BonusClearPoint = Data().TotalSpinCount = Data().ChargeLevel = 0;
  Data().ClaimedFreeMilestoneOrderList.clear();
  Data().ClaimedPaidMilestoneOrderList.clear();
}

// What is bought and what is still to be played outlives a season.
void TakeUpSeason(std::string_view past) {
  const EventSlotMachinePlayData now = Data();
  FromJson(past, Data());
  Data().ChargePoint = now.ChargePoint;
  Data().ChargeDateInt = now.ChargeDateInt;
  Data().PassPurchasedEventKeyList = now.PassPurchasedEventKeyList;
}

std::vector<ClaimStep> MilestoneSteps() {
  return ClaimStepsOf(EventSTO::GetInstance().EventSlotMachineMilestoneList, [](const auto& row) {
    return ClaimStep(std::to_string(row.Milestone_Order), Data().TotalSpinCount, row.Need_Spin_Count,
                     {row.Reward_Item_Free_Pack_Key, row.Reward_Item_Paid_Pack_Key});
  });
}

std::string& SeasonKey() {
  return Data().SavedEventKey;
}
const auto& BonusRows() {
  return EventSTO::GetInstance().EventSlotMachineBonusInfoDic;
}
ObscuredInt& BonusPoints() {
  return Data().BonusPoint;
}
ObscuredInt& ClaimedBonus() {
  return Data().BonusClearPoint;
}
std::vector<int>& FreeMilestones() {
  return Data().ClaimedFreeMilestoneOrderList;
}
std::vector<int>& PaidMilestones() {
  return Data().ClaimedPaidMilestoneOrderList;
}

}  // namespace

const EventSeason SlotMachineSeason(
    {.Event = EventEnum::Slot_Machine,
     .Key = &SeasonKey,
     .Record = {.BeginAnew = &BeginSeason, .Write = [] { return ToJson(Data()); }, .Read = &TakeUpSeason},
     .Bonuses = {&SlotMachineBonuses, &SlotMachineMilestones}});

const ClaimTrack SlotMachineBonuses =
    MakeBonusGauge<EventSlotMachineBonusInfo>({.Rows = &BonusRows, .Points = &BonusPoints, .Claimed = &ClaimedBonus});

const ClaimTrack SlotMachineMilestones{
    .GetSteps = &MilestoneSteps,
    .Columns = {{.Marks = ClaimMarks::In(&FreeMilestones)},
                {.Marks = ClaimMarks::In(&PaidMilestones), .IsOpen = [] { return HasPassOf(SeasonKey()); }}}};

const EventSlotMachineInfo* EventSlotMachineInfoSystem::GetPlaySlotMachineEventInfoOrDefault() {
  const auto& infos = EventSTO::GetInstance().EventSlotMachineInfoDic;
  return RunningKey().empty() || infos.empty() ? nullptr : &(*infos.begin()).Value;
}

std::vector<EventSlotMachineSlotInfo> EventSlotMachineInfoSystem::GetReel(EventSlotMachineSlotEnum reel) {
  std::vector<EventSlotMachineSlotInfo> rows;
  for (const auto& [key, row] : EventSTO::GetInstance().EventSlotMachineSlotInfoDic) {
    if (row.Slot_Type == reel) rows.push_back(row);
  }
  return rows;
}

std::string EventSlotMachineInfoSystem::GetPassShopKeyOrNull() {
  const EventSlotMachineInfo* info = GetPlaySlotMachineEventInfoOrDefault();
  const bool isSold = info && info->Charge_Point > 0 && ShopInfoSystem::FindProduct(info->Pass_Shop_Key);
  return isSold ? std::string(info->Pass_Shop_Key) : std::string();
}

bool EventSlotMachineCheckSystem::IsPossiblePlay() {
  return !RunningKey().empty() && Turns().IsReady();
}

bool EventSlotMachineCheckSystem::HasPass() {
  const std::string key = RunningKey();
  return !key.empty() && HasPassOf(key);
}

bool EventSlotMachineCheckSystem::IsPassPurchaseBlockedByEventEndSoon() {
  const EventInfo* event = EventSTO::GetInstance().InfoDic.Find(RunningKey());
  return !event || (event->End_Date_UTC_Time - GetDateTime::GetServerTime()).TotalDays() < LeastDaysForPass;
}

void EventSlotMachineRecordSystem::OnInit() {
  for (const auto& [key, info] : EventSTO::GetInstance().EventSlotMachineInfoDic) {
    if (!info.Pass_Shop_Key.empty()) PurchaseGoods::WhenBought(info.Pass_Shop_Key, &OnPassPurchased);
  }
}

int64_t EventSlotMachineRecordSystem::GetPointAndTicketAmount() {
  const Tries turns = Turns();
  return turns.Ticket.empty() ? 0 : turns.Left() + ItemInventoryRecordSystem::GetItemAmount(turns.Ticket);
}

std::optional<EventSlotMachineRecordSystem::Bake> EventSlotMachineRecordSystem::OnPlay() {
  const bool isOn = SlotMachineSeason.Bind();
  if (!isOn || Turns().IsOver()) {
    Alert::FlowNotice::Key(isOn ? "Lang_Event_Slot_Machine_UI_Alert_No_Ticket" : "Lang_Default_Alert_Event_End");
    return {};
  }
  using enum EventSlotMachineSlotEnum;
  Bake bake;
  std::array<EventSlotMachineSlotInfo, 3> drawn;
  for (size_t i = 0; i < drawn.size(); ++i) {
    const std::vector<EventSlotMachineSlotInfo> reel =
        Info::GetReel(std::array{FirstReward, SecondReward, MultiplePer}[i]);
    std::vector<float> weights;
    for (const EventSlotMachineSlotInfo& row : reel) weights.push_back(row.Gacha_Rate);
    bake.Places[i] = GetChance::WeightRandomIndex(weights);
    drawn[i] = reel.at(static_cast<size_t>(bake.Places[i]));
  }
  for (size_t i = 0; i < 2; ++i) {
    bake.Won.Add(drawn[i].Reward_Item_Key, drawn[i].Reward_Item_Amount * drawn[2].Reward_Item_Amount);
  }
  const auto count = [] {
    Data().BonusPoint = Data().BonusPoint + 1;
    Data().TotalSpinCount = Data().TotalSpinCount + 1;
  };
  const bool isBaked = Turns().Take({.Gains = bake.Won,
                                     .Toast = GainToast::None,
                                     .IsDrawn = true,
                                     .Change = count,
                                     .NotEnoughKey = "Lang_Event_Slot_Machine_UI_Alert_No_Ticket"});
  if (!isBaked) return {};
  // There may be room now. The next day begins elsewhere: here a full oven would have room for one bake of it alone.
  if (Period::Day.IsNow(Data().ChargeDateInt)) EventSlotMachineStartSystem::OnStartCheckPlayAndDailyCharge();
  return bake;
}

void EventSlotMachineRecordSystem::OnPurchaseButton(const Action& whenBought) {
  const std::string shopKey = Info::GetPassShopKeyOrNull();
  if (shopKey.empty() || EventSlotMachineCheckSystem::HasPass() ||
      EventSlotMachineCheckSystem::IsPassPurchaseBlockedByEventEndSoon()) {
    return;
  }
  PurchaseManager::GetInstance().OnPurchasePass(shopKey, whenBought, RunningKey());
}

void EventSlotMachineRecordSystem::OnPassPurchased(std::string_view eventKey) {
  std::vector<std::string> notOver;
  for (const auto& [key, event] : EventSTO::GetInstance().InfoDic) {
    const bool isOver = event.End_Date_UTC_Time < GetDateTime::GetServerTime();
    if (event.Event_Type == EventEnum::Slot_Machine && !isOver) notOver.push_back(key);
  }
  PurchaseGoods::AddPass(Data().PassPurchasedEventKeyList, eventKey, notOver);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void EventSlotMachineStartSystem::OnStartCheckPlayAndDailyCharge() {
  const EventSlotMachineInfo* info = Info::GetPlaySlotMachineEventInfoOrDefault();
  if (!info || info->Charge_Point == 0) return;
  const bool isNewDay = Period::Day.Begin(Data().ChargeDateInt);
  if (isNewDay) Data().ChargeLevel = 0;
  // Points that found no room wait until there is room for all: else the first few would come in, and the rest be gone.
  const int leastRoom = isNewDay ? 1 : std::min<int>(info->Charge_Point, info->Max_Point);
  if (Data().ChargeLevel > 0 || info->Max_Point - Data().ChargePoint < leastRoom) return;
  Data().ChargePoint = std::min(Data().ChargePoint + info->Charge_Point, info->Max_Point);
  Data().ChargeLevel = 1;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen
