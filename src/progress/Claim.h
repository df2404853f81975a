// What pays once a count has reached its goal: quests, days of a calendar, milestones, passes, gauges. A track says what its
// steps are, in which columns they pay, and where the record keeps what was claimed:
//
//   const ClaimTrack HarvestMilestones{
//       .GetSteps =
//           [] {
//             return ClaimStepsOf(Table().MilestoneList, [](const MilestoneRow& row) {
//               return ClaimStep(std::to_string(row.Order), Harvests(), row.Need_Harvest_Count, {row.Free_Pack, row.Pass_Pack});
//             });
//           },
//       .Columns = {{.Marks = ClaimMarks::In([]() -> auto& { return Record().ClaimedFree; })},
//                   {.Marks = ClaimMarks::In([]() -> auto& { return Record().ClaimedPass; }), .IsOpen = &HasPass}}};
//
//   if (Claim::RunAll(HarvestMilestones)) OnRefreshUI();
//   AlarmManager::LightWhile(Dot, [] { return Claim::IsPossibleEvenOne(HarvestMilestones); }, DotFor::Gift);
//
// All that is due is paid in one transaction, told once and logged once.
#pragma once

#include "engine/Action.h"
#include "engine/data/Obscured.h"
#include "item/ItemAmounts.h"
#include "item/ItemTransaction.h"

namespace Tovalen {

enum class AdTrackingEnum : int32_t;

struct ClaimStep {
  std::string Key;  // by which the record knows it; a number as text
  double Count = 0, Goal = 0;  // it is reached as soon as the count is there
  std::vector<std::string> PackKeys;  // what it pays in each column; blank: nothing
};

std::vector<ClaimStep> ClaimStepsOf(const auto& rows, auto makeStep) {
  std::vector<ClaimStep> steps;
  for (const auto& row : rows) steps.push_back(makeStep(row));
  return steps;
}

// Where a record keeps which steps were claimed. Any two functions will do; these are the usual ones.
struct ClaimMarks {
  std::function<bool(std::string_view stepKey)> Has;
  std::function<void(std::string_view stepKey)> Add;

  static ClaimMarks In(std::function<std::vector<std::string>&()> claimedKeys);
  static ClaimMarks In(std::function<std::vector<int>&()> claimedNumbers);
  // Steps are numbers, and all up to the one that is kept were claimed. Only for tracks that are claimed as a whole.
  static ClaimMarks UpTo(std::function<ObscuredInt&()> last);
  // Each step that was ever claimed has a row with a flag for each column: Flag(rows, &Row::Day, &Row::IsPassClaim).
  template <class Row, class Id>
  static ClaimMarks Flag(auto getRows, Id Row::*id, bool Row::*flag);

  static int NumberOf(std::string_view stepKey);

 private:
  static bool IsKey(const std::string& id, std::string_view stepKey) { return id == stepKey; }
  static bool IsKey(int id, std::string_view stepKey) { return id == NumberOf(stepKey); }
  static void SetKey(std::string& id, std::string_view stepKey) { id = stepKey; }
  static void SetKey(ObscuredInt& id, std::string_view stepKey) { id = NumberOf(stepKey); }
};

struct ClaimColumn {
  ClaimMarks Marks;
  std::function<bool()> IsOpen = {};  // blank: for everybody; else whether its pass was bought
  AdTrackingEnum Film = {};  // each of its steps takes a film; none for who has bought the removal of ads
};

constexpr size_t PaidColumn = 1;  // of passes: the first one is free

struct ClaimTrack {
  std::function<std::vector<ClaimStep>()> GetSteps;  // in the order in which they pay; none while it is closed
  std::vector<ClaimColumn> Columns;

  // A single step, where each blow asks for it: that saves making all the others.
  std::function<ClaimStep(std::string_view stepKey)> GetStep = {};
  std::function<ItemAmounts(const ClaimStep& step)> GetReward = {};  // where that is more than a pack
  // After the last step: takes its goal from the points and clears the marks. The next round takes a press of its own.
  std::function<void(double lastGoal)> BeginAnew = {};
  const ClaimTrack* Bonuses = nullptr;  // for the points that its claims give; who claims all of it takes them along
  GainToast Toast = GainToast::Popup;  // of all that is paid at once; a single step is told by lines
  std::string_view NothingKey = "Lang_Game_Pass_UI_Alert_Empty_Claim";  // what is told when nothing is due
  QuestConditionTargetEnum Quest = {};  // that counts the claims
  std::function<void(const std::vector<std::string>& stepKeys, const ItemAmounts& paid)> Log = {};
};

// From Closed on the goal is reached. Where a column has nothing to give, nothing is left: Claimed.
enum class ClaimState : uint8_t { Coming, Closed, ForFilm, Possible, Claimed };

struct Claim {
  struct Due {
    ClaimStep Step;
    size_t Column;
  };

  static ClaimStep StepOf(const ClaimTrack& track, std::string_view stepKey);  // an unknown one is never reached
  static ClaimState StateOf(const ClaimTrack& track, const ClaimStep& step, size_t column = 0);
  static bool IsPossible(const ClaimTrack& track, std::string_view stepKey);  // in the first column
  static bool IsPossibleEvenOne(const ClaimTrack& track);
  static std::vector<Due> GetDue(const ClaimTrack& track);  // what can be claimed now

  static bool Run(const ClaimTrack& track, std::string_view stepKey, size_t column = 0);  // one reward
  static void RunForFilm(const ClaimTrack& track, std::string_view stepKey, size_t column, const Action& then);
  // All that is due, also what the first claims reach. When there is nothing, the player is told.
  static bool RunAll(const ClaimTrack& track);
  static bool CanRunAll(const ClaimTrack& track);
  // For a letter: noted as claimed, round after round, but not paid. From PaidColumn on: only what a pass has paid for.
  static ItemAmounts TakeAll(const ClaimTrack& track, size_t firstColumn = 0);

 private:
  struct Receipt {
    std::vector<std::string> StepKeys;
    ItemAmounts Items;
  };
  static ItemAmounts RewardOf(const ClaimTrack& track, const std::vector<Due>& due);
  static void Mark(const ClaimTrack& track, const std::vector<Due>& due);
  static bool Pay(const ClaimTrack& track, const std::vector<Due>& due, Receipt& receipt);
  static void PayAll(const ClaimTrack& track, Receipt& receipt);
  static bool Tell(const ClaimTrack& track, const Receipt& receipt, GainToast toast);
};

template <class Row, class Id>
ClaimMarks ClaimMarks::Flag(auto getRows, Id Row::*id, bool Row::*flag) {
  // Steps are mostly asked for in the order in which they were claimed.
  auto find = [getRows, id, last = ptrdiff_t{0}](std::string_view key) mutable {
    auto& rows = getRows();
    const auto isIt = [&](const Row& row) { return IsKey(row.*id, key); };
    const auto from = rows.begin() + std::min(last, std::ssize(rows));
    auto row = std::find_if(from, rows.end(), isIt);
    if (row == rows.end()) {
      row = std::find_if(rows.begin(), from, isIt);
      if (row == from) row = rows.end();
    }
    last = row - rows.begin();
    return row;
  };
  return {.Has =
              [=](std::string_view key) mutable {
                const auto row = find(key);
                return row != getRows().end() && (*row).*flag;
              },
          .Add =
              [=](std::string_view key) mutable {
                auto row = find(key);
                if (row == getRows().end()) {
                  SetKey(getRows().emplace_back().*id, key);
                  row = std::prev(getRows().end());
                }
                (*row).*flag = true;
              }};
}

}  // namespace Tovalen
