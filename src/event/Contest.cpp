#include "event/Contest.h"

#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "data/records/CompetitionRecords.h"
#include "data/tables/EventSTO.h"
#include "event/EventSchedule.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "post/Postbox.h"
#include "ranking/RankingManager.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "shop/Purchase.h"
#include "shop/PurchaseGoods.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

constexpr double SecondsToNextTry = 60;

const EventSTO& Table() {
  return EventSTO::GetInstance();
}

const ContestInfo* InfoOf(std::string_view eventKey) {
  return Table().ContestInfoDic.Find(eventKey);
}

bool IsOver(std::string_view eventKey) {
  const EventInfo* event = EventInfoSystem::GetEventInfoByKey(eventKey);
  return event && InfoOf(eventKey) && event->End_Date_UTC_Time < GetDateTime::GetServerTime();
}

// Until then the season's places are paid, and its board is shown.
DateTime EndOfLetters(std::string_view eventKey) {
  const EventInfo* event = EventInfoSystem::GetEventInfoByKey(eventKey);
  const ContestInfo* info = InfoOf(eventKey);
  return event && info ? event->End_Date_UTC_Time.AddDays(info->Ranking_Reward_Grace_Day) : DateTime();
}

bool IsTimeOfLetters(std::string_view eventKey) {
  return IsOver(eventKey) && GetDateTime::GetServerTime() <= EndOfLetters(eventKey);
}

int NumberOf(std::string_view eventKey) {
  const EventInfo& event = *EventInfoSystem::GetEventInfoByKey(eventKey);
  return static_cast<int>(std::ranges::count_if(Table().InfoDic, [&](const auto& other) {
    return other.Value.Event_Type == event.Event_Type && other.Value.Start_Date_UTC_Time <= event.Start_Date_UTC_Time;
  }));
}

std::string PackForRank(int rank) {
  for (const auto& [key, band] : Table().ContestRankingRewardInfoDic) {
    if (band.Rank_Min <= rank && rank <= band.Rank_Max) return band.Reward_Item_Pack_Key;
  }
  return "";
}

}  // namespace

Contest::Contest(Rules rules) : Rule(std::move(rules)), Pass(MakePass(false)), season(MakeSeason()) {}

EventSeason::Rules Contest::MakeSeason() const {
  const auto key = [this]() -> auto& {
    return Rule.Play().BoundEventKey;
  };
  SeasonRecord record = Rule.Record;
  record.BeginAnew = [this] {
    Rule.Record.BeginAnew();
    RankingManager::GetInstance().SaveSys.OnBeginAnew(Rule.Board);
  };
  const auto settle = [this](const std::string& endedKey) { Settle(endedKey); };
  return {.Event = Rule.Event, .Key = key, .Record = record, .Settle = settle};
}

std::string Contest::GetSeason() const {
  return EventInfoSystem::GetPlayEventKeyOrNull(Rule.Event);
}

const ContestInfo* Contest::GetInfo() const {
  return InfoOf(GetSeason());
}

bool Contest::IsOn() const {
  const std::string key = GetSeason();
  return !key.empty() && key == Rule.Play().BoundEventKey;
}

bool Contest::HasFought() const {
  return IsOn() && Rule.Play().TotalPlayCount > 0;
}

bool Contest::IsOnBoard() const {
  return !GetSeason().empty() || IsTimeOfLetters(Rule.Play().BoundEventKey);
}

// --- Fights ---

Tries Contest::Fights() const {
  const ContestInfo* info = GetInfo();
  ContestPlayData& play = Rule.Play();
  if (!info) return {.Used = &play.DailyPlayCount, .Noted = &play.LastPlayDateInt};
  return {.Free = info->Daily_Play_Limit,
          .Ticket = info->Ticket_Item_Key,
          .Used = &play.DailyPlayCount,
          .Noted = &play.LastPlayDateInt};
}

bool Contest::CanFight() const {
  return !GetSeason().empty() && Fights().IsReady();
}

int64_t Contest::GetFightsLeft() const {
  const Tries fights = Fights();
  return fights.Left() + (fights.Ticket.empty() ? 0 : ItemInventoryRecordSystem::GetItemAmount(fights.Ticket));
}

bool Contest::Fight(ItemTransaction what) const {
  if (!Bind()) return false;
  what.Change = [this, change = std::move(what.Change)] {
    Rule.Play().TotalPlayCount = Rule.Play().TotalPlayCount + 1;
    if (change) change();
  };
  what.Log = [this] {
    const std::string name = "Event_" + std::string(NameOf(Rule.Event));
    ServerEventLogSystem::OnContentPlayLog.Later(name, 1, NumberOf(GetSeason()));
  };
  return Fights().Take(std::move(what));
}

ItemAmounts Contest::GetGift() const {
  const ContestInfo* info = GetInfo();
  return info ? ItemPackSystem::GetItemPackList(info->Participation_Reward_Pack_Key) : ItemAmounts();
}

// --- The pass ---

ClaimTrack Contest::MakePass(bool isAlsoOver) const {
  const auto steps = [this, isAlsoOver] {
    std::vector<ClaimStep> all;
    if (!isAlsoOver && !IsOn()) return all;
    for (const auto& [key, row] : Table().ContestPassInfoDic) {
      if (row.Event_Type != Rule.Event) continue;
      all.push_back({key,
                     static_cast<double>(Rule.Play().TotalPlayCount),
                     static_cast<double>(row.Need_Play_Count),
                     {row.Free_Reward_Pack_Key, row.Paid_Reward_Pack_Key}});
    }
    return all;
  };
  const auto free = [this]() -> auto& {
    return Rule.Play().ClaimedFreePassStepKeyList;
  };
  const auto paid = [this]() -> auto& {
    return Rule.Play().ClaimedPaidPassStepKeyList;
  };
  const auto isBought = [this] { return HasPassOf(Rule.Play().BoundEventKey); };
  return {.GetSteps = steps,
          .Columns = {{.Marks = ClaimMarks::In(free)}, {.Marks = ClaimMarks::In(paid), .IsOpen = isBought}}};
}

bool Contest::HasPassOf(std::string_view eventKey) {
  const ContestInfo* info = InfoOf(eventKey);
  return info && !info->Pass_Shop_Key.empty() && PurchaseCheckSystem::IsPurchased(info->Pass_Shop_Key);
}

void Contest::OnPurchasePass(const Action& whenBought) const {
  const ContestInfo* info = GetInfo();
  if (!info) return Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
  if (info->Pass_Shop_Key.empty() || HasPass()) return;
  PurchaseManager::GetInstance().OnPurchasePass(info->Pass_Shop_Key, whenBought, GetSeason());
}

void Contest::OnInit() {
  for (const auto& [key, info] : Table().ContestInfoDic) {
    if (!info.Pass_Shop_Key.empty()) PurchaseGoods::WhenBought(info.Pass_Shop_Key, &OnPassPurchased);
  }
}

// A payment may arrive long after its season. It is for the next one, too, then.
void Contest::OnPassPurchased(std::string_view eventKey) {
  const EventInfo* bought = EventInfoSystem::GetEventInfoByKey(eventKey);
  const DateTime now = GetDateTime::GetServerTime();
  if (!bought || now <= EndOfLetters(eventKey)) return;
  for (const auto& [key, event] : Table().InfoDic) {
    if (event.Event_Type != bought->Event_Type || event.End_Date_UTC_Time < now || HasPassOf(key)) continue;
    const std::string& pass = InfoOf(key)->Pass_Shop_Key;
    if (!pass.empty()) return PurchaseDataInfoSystem::SetAddPurchaseRecord(pass);
  }
}

// --- The end of a season ---

void Contest::Settle(const std::string& endedKey) const {
  if (IsOver(endedKey)) SendPassLetters(endedKey);
  if (IsTimeOfLetters(endedKey) && !sending.IsRunning()) sending = SendRankLetter(endedKey);
}

// A letter for each step that was paid for and not fetched, however late the player comes back.
void Contest::SendPassLetters(const std::string& endedKey) const {
  const ClaimTrack pass = MakePass(true);
  for (const Claim::Due& due : Claim::GetDue(pass)) {
    if (due.Column != PaidColumn) continue;
    PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key(Rule.PassLetterKey), due.Step.PackKeys[PaidColumn],
                                            InfoOf(endedKey)->Ranking_Reward_Grace_Day);
    pass.Columns[PaidColumn].Marks.Add(due.Step.Key);
  }
}

// By the place that the board showed after the end. Who can't load it is asked again until the letters end.
Routine Contest::SendRankLetter(std::string endedKey) const {
  const DateTime end = EventInfoSystem::GetEventInfoByKey(endedKey)->End_Date_UTC_Time;
  const auto isOpen = [this, &endedKey] {
    const ContestPlayData& play = Rule.Play();
    return play.BoundEventKey == endedKey && play.TotalPlayCount > 0 && !play.IsRankingRewardMailSent &&
           IsTimeOfLetters(endedKey);
  };
  while (isOpen()) {
    co_await RankingManager::GetInstance().LoadSys.OnLoadMyRankingWait(Rule.Board, end);
    if (RankingContainerRecordSystem::GetMyRankingDataOrNew(Rule.Board).LastLoadDateTime > end) break;
    co_await RealSeconds(SecondsToNextTry);
  }
  const std::string packKey = PackForRank(RankingContainerRecordSystem::GetMyRanking(Rule.Board));
  if (!isOpen() || packKey.empty()) co_return;
  PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key(Rule.RankLetterKey, std::to_string(NumberOf(endedKey))),
                                          packKey, InfoOf(endedKey)->Ranking_Reward_Grace_Day);
  Rule.Play().IsRankingRewardMailSent = true;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace Tovalen
