#include "progress/Claim.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "data/enums/QuestEnums.h"
#include "engine/Number.h"
#include "item/ItemPack.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {
namespace {

// A step without a pack in a column has nothing to give there.
bool HasReward(const ClaimTrack& track, const ClaimStep& step, size_t column) {
  return track.GetReward || (column < step.PackKeys.size() && !step.PackKeys[column].empty());
}

bool IsAllClaimed(const ClaimTrack& track) {
  for (const ClaimStep& step : track.GetSteps()) {
    for (size_t column = 0; column < track.Columns.size(); ++column) {
      if (HasReward(track, step, column) && !track.Columns[column].Marks.Has(step.Key)) return false;
    }
  }
  return true;
}

}  // namespace

int ClaimMarks::NumberOf(std::string_view stepKey) {
  int number = 0;
  ReadNumber(stepKey, number);
  return number;
}

ClaimMarks ClaimMarks::In(std::function<std::vector<std::string>&()> claimedKeys) {
  return {.Has = [claimedKeys](std::string_view key) { return std::ranges::count(claimedKeys(), key) > 0; },
          .Add = [claimedKeys](std::string_view key) { claimedKeys().emplace_back(key); }};
}

ClaimMarks ClaimMarks::In(std::function<std::vector<int>&()> claimedNumbers) {
  return {
      .Has = [claimedNumbers](std::string_view key) { return std::ranges::count(claimedNumbers(), NumberOf(key)) > 0; },
      .Add = [claimedNumbers](std::string_view key) { claimedNumbers().push_back(NumberOf(key)); }};
}

ClaimMarks ClaimMarks::UpTo(std::function<ObscuredInt&()> last) {
  return {.Has = [last](std::string_view key) { return last() >= NumberOf(key); },
          .Add = [last](std::string_view key) { last() = std::max<int>(last(), NumberOf(key)); }};
}

ClaimStep Claim::StepOf(const ClaimTrack& track, std::string_view stepKey) {
  if (track.GetStep) return track.GetStep(stepKey);
  std::vector<ClaimStep> steps = track.GetSteps();
  const auto step = std::ranges::find(steps, stepKey, &ClaimStep::Key);
  return step == steps.end() ? ClaimStep{.Key = std::string(stepKey), .Goal = 1} : std::move(*step);
}

ClaimState Claim::StateOf(const ClaimTrack& track, const ClaimStep& step, size_t column) {
  const ClaimColumn& kind = track.Columns.at(column);
  if (!HasReward(track, step, column) || kind.Marks.Has(step.Key)) return ClaimState::Claimed;
  if (step.Count < step.Goal) return ClaimState::Coming;
  if (kind.IsOpen && !kind.IsOpen()) return ClaimState::Closed;
  return kind.Film == AdTrackingEnum::None || GetDataRealTime.IsAdPass ? ClaimState::Possible : ClaimState::ForFilm;
}

bool Claim::IsPossible(const ClaimTrack& track, std::string_view stepKey) {
  return StateOf(track, StepOf(track, stepKey)) == ClaimState::Possible;
}

// Red dots ask this of everything, so what is closed or not reached yet isn't looked up in the marks.
bool Claim::IsPossibleEvenOne(const ClaimTrack& track) {
  const std::vector<ClaimStep> steps = track.GetSteps();
  for (size_t column = 0; column < track.Columns.size(); ++column) {
    const ClaimColumn& kind = track.Columns[column];
    if (kind.IsOpen && !kind.IsOpen()) continue;
    const bool isDue = std::ranges::any_of(steps, [&](const ClaimStep& step) {
      return step.Count >= step.Goal && StateOf(track, step, column) == ClaimState::Possible;
    });
    if (isDue) return true;
  }
  return false;
}

std::vector<Claim::Due> Claim::GetDue(const ClaimTrack& track) {
  std::vector<Due> due;
  for (const ClaimStep& step : track.GetSteps()) {
    for (size_t column = 0; column < track.Columns.size(); ++column) {
      if (StateOf(track, step, column) == ClaimState::Possible) due.push_back({step, column});
    }
  }
  return due;
}

bool Claim::Run(const ClaimTrack& track, std::string_view stepKey, size_t column) {
  const ClaimStep step = StepOf(track, stepKey);
  Receipt receipt;
  return StateOf(track, step, column) == ClaimState::Possible && Pay(track, {{step, column}}, receipt) &&
         Tell(track, receipt, GainToast::Lines);
}

// Whoever has watched the film is paid, whatever became of the step meanwhile; but only once. In a week that has begun
// since then the step isn't claimed yet.
void Claim::RunForFilm(const ClaimTrack& track, std::string_view stepKey, size_t column, const Action& then) {
  const ClaimStep step = StepOf(track, stepKey);
  const ClaimState state = StateOf(track, step, column);
  if (state != ClaimState::ForFilm && state != ClaimState::Possible) return;
  const auto pay = [track = track, step, column, then]() mutable {
    ClaimMarks& marks = track.Columns[column].Marks;
    if (marks.Has(step.Key)) return;
    if (StepOf(track, step.Key).Count < step.Goal) marks.Add = [](std::string_view) {};
    Receipt receipt;
    if (!Pay(track, {{step, column}}, receipt)) return;
    Tell(track, receipt, GainToast::Lines);
    then();
  };
  AdManager::GetInstance().OnShowAd(Action::Free(pay), track.Columns[column].Film);
}

bool Claim::CanRunAll(const ClaimTrack& track) {
  return IsPossibleEvenOne(track) || (track.Bonuses && IsPossibleEvenOne(*track.Bonuses));
}

bool Claim::RunAll(const ClaimTrack& track) {
  if (!CanRunAll(track)) Alert::FlowNotice::Key(track.NothingKey);
  Receipt receipt;
  PayAll(track, receipt);
  if (track.Bonuses) PayAll(*track.Bonuses, receipt);
  return !receipt.StepKeys.empty() && Tell(track, receipt, track.Toast);
}

void Claim::PayAll(const ClaimTrack& track, Receipt& receipt) {
  std::vector<Due> due = GetDue(track);
  while (!due.empty() && Pay(track, due, receipt)) {
    if (track.BeginAnew) break;
    due = GetDue(track);
  }
}

ItemAmounts Claim::TakeAll(const ClaimTrack& track, size_t firstColumn) {
  constexpr int mostRounds = 100;  // more only has a damaged save
  ItemAmounts taken;
  for (int round = 0; round < mostRounds; ++round) {
    std::vector<Due> due = GetDue(track);
    std::erase_if(due, [firstColumn](const Due& one) { return one.Column < firstColumn; });
    if (due.empty()) break;
    for (const ItemInventoryStruct& item : RewardOf(track, due)) taken.Add(item.ItemKey, item.Amount);
    Mark(track, due);
  }
  return taken;
}

ItemAmounts Claim::RewardOf(const ClaimTrack& track, const std::vector<Due>& due) {
  ItemAmounts rewards;
  for (const auto& [step, column] : due) {
    const ItemAmounts reward =
        track.GetReward ? track.GetReward(step) : ItemPackSystem::GetItemPackList(step.PackKeys[column]);
    for (const ItemInventoryStruct& item : reward) rewards.Add(item.ItemKey, item.Amount);
  }
  return rewards;
}

void Claim::Mark(const ClaimTrack& track, const std::vector<Due>& due) {
  for (const auto& [step, column] : due) track.Columns[column].Marks.Add(step.Key);
  if (track.BeginAnew && IsAllClaimed(track)) track.BeginAnew(track.GetSteps().back().Goal);
}

bool Claim::Pay(const ClaimTrack& track, const std::vector<Due>& due, Receipt& receipt) {
  const ItemAmounts rewards = RewardOf(track, due);
  std::vector<ItemTransaction::QuestReport> quests;
  if (track.Quest != QuestConditionTargetEnum::None) quests.push_back({track.Quest, static_cast<double>(due.size())});
  if (!ItemTransaction{
          .Gains = rewards, .Toast = GainToast::None, .Change = [&] { Mark(track, due); }, .Quests = quests}
           .Run())
    return false;
  for (const ItemInventoryStruct& item : rewards) receipt.Items.Add(item.ItemKey, item.Amount);
  for (const auto& [step, column] : due) {
    if (std::ranges::count(receipt.StepKeys, step.Key) == 0) receipt.StepKeys.push_back(step.Key);
  }
  return true;
}

bool Claim::Tell(const ClaimTrack& track, const Receipt& receipt, GainToast toast) {
  if (toast == GainToast::Lines) Alert::ItemGet::ToastList(receipt.Items);
  if (toast == GainToast::Popup) Alert::ItemGet::ToastPop(receipt.Items);
  if (track.Log) track.Log(receipt.StepKeys, receipt.Items);
  return true;
}

}  // namespace Tovalen
