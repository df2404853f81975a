#include "minigame/SpinRoulette.h"

#include "common/GetChance.h"
#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/enums/ServerEnums.h"
#include "data/records/EventRecords.h"
#include "data/tables/SpinSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "minigame/BonusGauge.h"
#include "save/ClientSave.h"
#include "save/SaveAfter.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Info = SpinRouletteInfoSystem;
using Check = SpinRouletteCheckSystem;
using Record = SpinRouletteRecordSystem;

SaveAfter unsavedTurns{ServerSaveType::SpinPlay10Save, 10};
constexpr int LoggedPlace = 8;  // the great prize

EventData& Data() {
  return GetData::PlayerEventData();
}

const Dic<std::string, SpinRouletteBonusInfo>& BonusRows() {
  return SpinSTO::GetInstance().SpinRouletteBonusInfoDic;
}
ObscuredInt& BonusPoints() {
  return Data().SpinRouletteBonusPoint;
}
ObscuredInt& ClaimedPoints() {
  return Data().SpinRouletteBonusClearPoint;
}
void LogBonus(const std::vector<std::string>& keys, const ItemAmounts& paid) {
  ServerEventLogSystem::OnSpinRouletteBonusClaimLog(keys, paid);
}

}  // namespace

const ClaimTrack SpinRouletteBonuses = MakeBonusGauge<SpinRouletteBonusInfo>(
    {.Rows = &BonusRows, .Points = &BonusPoints, .Claimed = &ClaimedPoints, .Log = &LogBonus});

const SpinRouletteInfo& Info::GetCurrentSpinRouletteInfo() {
  const auto& [key, info] = *SpinSTO::GetInstance().SpinRouletteInfoDic.begin();  // the only one
  return info;
}

int Info::GetGrade(const SpinRewardInfo& prize) {
  double sum = 0;
  for (const auto& [key, row] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) sum += row.Chance_Rate;
  constexpr double leastShares[] = {0.2, 0.15, 0.05, 0.02};  // of grades 2 to 5
  const auto rarer = std::ranges::count_if(leastShares, [&](double share) { return prize.Chance_Rate < share * sum; });
  return 2 + static_cast<int>(rarer);
}

bool Check::IsHavePoint() {
  return Data().SpinRouletteChargePoint > 0;
}

bool Check::IsHaveTicket() {
  return Record::GetTicketItemAmount() > 0;
}

bool Check::IsHaveAdPoint() {
  return Data().SpinRouletteAdPoint > 0;
}

double Check::GetWaitSeconds() {
  const DateTime last = Data().SpinRouletteLastPlayDateTime;
  if (!last.IsSet()) return 0;
  const double pause = Info::GetCurrentSpinRouletteInfo().Cool_Time_Seconds;
  return std::clamp(pause - (GetDateTime::GetServerTime() - last).TotalSeconds(), 0.0, pause);
}

bool Check::IsPossiblePlayNow() {
  return GetWaitSeconds() <= 0 && (IsHaveTicket() || IsHavePoint());
}

bool Check::IsNextSpinForFilm() {
  return !IsHaveTicket() && !IsHavePoint() && IsHaveAdPoint();
}

bool Check::ShouldShowMainIconSpinRouletteNewIcon() {
  return IsPossiblePlayNow() || (GetDataRealTime.IsAdPass && IsNextSpinForFilm() && GetWaitSeconds() <= 0);
}

int64_t Record::GetTicketItemAmount() {
  const std::string& ticket = Info::GetCurrentSpinRouletteInfo().Ticket_Item_Key;
  return ticket.empty() ? 0 : ItemInventoryRecordSystem::GetItemAmount(ticket);
}

void Record::OnStartCheckDataAndCharge() {
  EventData& data = Data();
  if (!Period::Day.Begin(data.SpinRouletteLastChargeDateInt)) return;
  const SpinRouletteInfo& info = Info::GetCurrentSpinRouletteInfo();
  data.SpinRouletteChargePoint = info.Daily_Charge_Point_Max;
  data.SpinRouletteAdPoint = info.Ad_Count;
  data.SpinRouletteLastPlayDateTime = {};
}

void Record::OnFilmWatched() {
  OnStartCheckDataAndCharge();
  EventData& data = Data();
  data.SpinRouletteAdPoint = std::max(data.SpinRouletteAdPoint - 1, 0);
  data.SpinRouletteChargePoint = data.SpinRouletteChargePoint + 1;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  SaveLoadSaveRequestSystem::OnSetSaveAtOnce();
}

const SpinRewardInfo* SpinRoulettePlaySystem::GetOneRewardInfoPick() {
  const auto& prizes = SpinSTO::GetInstance().SpinRouletteRewardInfoDic;
  std::vector<float> weights;
  for (const auto& [key, prize] : prizes) weights.push_back(static_cast<float>(prize.Chance_Rate));
  return prizes.Find(GetChance::WeightRandomIndexToKey(prizes.Keys(), weights));
}

const SpinRewardInfo* SpinRoulettePlaySystem::OnPlay() {
  Record::OnStartCheckDataAndCharge();
  if (Check::GetWaitSeconds() > 0) return nullptr;  // the button shows it
  const bool isForTicket = Check::IsHaveTicket();
  if (!isForTicket && !Check::IsHavePoint()) {
    Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
    return nullptr;
  }
  const SpinRewardInfo* prize = GetOneRewardInfoPick();
  if (!prize) return nullptr;

  const auto note = [isForTicket] {
    EventData& data = Data();
    data.SpinRouletteBonusPoint = data.SpinRouletteBonusPoint + 1;
    if (isForTicket) return;
    data.SpinRouletteChargePoint = data.SpinRouletteChargePoint - 1;
    data.SpinRouletteLastPlayDateTime = GetDateTime::GetServerTime();
  };
  const std::string& ticket = Info::GetCurrentSpinRouletteInfo().Ticket_Item_Key;
  const ItemTransaction turn{.Price = isForTicket ? ItemAmounts(ticket, 1) : ItemAmounts(),
                             .Gains = ItemPackSystem::GetItemPackList(prize->Reward_Item_Pack_Key),
                             .Toast = GainToast::None,
                             .IsDrawn = true,
                             .Change = note,
                             .Quests = {{QuestConditionTargetEnum::Roulette_Daily_Play_Count, 1}}};
  if (!turn.Run()) return nullptr;
  if (prize->Start_Angle == LoggedPlace) ServerEventLogSystem::OnSpinPlayLog(prize->Start_Angle);
  unsavedTurns.Count();
  return prize;
}

}  // namespace Tovalen
