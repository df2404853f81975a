#include "progress/ui/PassLadder.h"

#include "ad/AdManager.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/ClaimView.h"

namespace Tovalen {
namespace {

constexpr int RowsAbove = 2;  // of the one that is looked for
constexpr float FallWay = 130;
constexpr double FallSeconds = 0.25, SecondsBetweenLocks = 0.05;

struct Lane {
  std::string_view Slot, Button, Glow, Coming, Lock;
};
constexpr std::array<Lane, 2> Lanes{
    {{"Slot_Free", "Button_Free_Reward", "Get_Free_Glow", "Get_Free_Coming", "Get_Free_Lock"},
     {"Slot_Paid", "Button_Paid_Reward", "Get_Paid_Glow", "Get_Paid_Coming", "Get_Paid_Lock"}}};

bool CanClaim(ClaimState state) {
  return state == ClaimState::Possible || state == ClaimState::ForFilm;
}

}  // namespace

bool PassLadder::Row::operator==(const Row& other) const {
  return Step.Key == other.Step.Key && Step.Goal == other.Step.Goal && Step.PackKeys == other.Step.PackKeys &&
         States == other.States && IsReached == other.IsReached && IsNext == other.IsNext &&
         IsNextReached == other.IsNextReached;
}

void PassLadder::Make(Object& content, Press onClaim) {
  list = content.Get<ScrollList>();
  const auto prepare = [this, onClaim = std::move(onClaim)](UIBase& slot) {
    for (const Column column : {Free, Bonus}) {
      Object& reward = *slot.GetObject().Find(Lanes[column].Slot);
      const auto stepOf = [this, &slot]() -> const ClaimStep& {
        const auto row =
            std::ranges::find(rows.Rows(), slot.GetObject().Name, [](const Row& row) { return row.Step.Key; });
        return row->Step;
      };
      slot.GetObject().Find(Lanes[column].Button)->Get<Button>()->Click.Add(&slot, [stepOf, onClaim, column, &reward] {
        Kit::Swell(reward);
        onClaim(std::string(stepOf().Key), column);
      });
      reward.Find("Item_Button")->Get<Button>()->Click.Add(&slot, [stepOf, column] {
        Alert::ItemInfo::Key(ItemPackSystem::GetFirstItemKey(stepOf().PackKeys[column]));
      });
    }
  };
  rows.Make("PassLadderRow", content, prepare, [this](UIBase& slot, const Row& row) { Fill(slot, row); });
}

void PassLadder::Show(ClaimTrack shown, const LiveText& words) {
  track = std::move(shown);
  std::vector<Row> newRows;
  for (ClaimStep& step : track.GetSteps()) {
    Row row{.States = {Claim::StateOf(track, step, Free), Claim::StateOf(track, step, Bonus)},
            .IsReached = step.Count >= step.Goal};
    row.Step = std::move(step);
    row.IsNext = !row.IsReached && (newRows.empty() || newRows.back().IsReached);
    if (!newRows.empty()) newRows.back().IsNextReached = row.IsReached;
    newRows.push_back(std::move(row));
  }
  newRows.emplace_back();
  if (newRows == rows.Rows() && notice == words) return;
  notice = words;
  rows.Show(std::move(newRows));
}

void PassLadder::Show(ClaimTrack shown, const LiveText& words, std::function<bool(const ClaimStep&)> sparkles) {
  isSpecial = std::move(sparkles);
  Show(std::move(shown), words);
}

void PassLadder::DropLocks() {
  double delay = 0;
  for (int index = 0; index < list->Count(); ++index) {
    Object* cell = list->CellOf(index);
    if (!cell || !rows.Rows()[static_cast<size_t>(index)].IsReached) continue;
    Object& lock = *cell->Find("Get_Falling_Lock");
    const Vec2 place = UIRect::Of(lock)->Offset;
    lock.SetActive(true);
    Tween::Offset(lock, place + Vec2{0, FallWay}, FallSeconds).SetDelay(delay).OnComplete({&lock, [&lock, place] {
                                                                                             lock.SetActive(false);
                                                                                             UIRect::Of(lock)->Offset =
                                                                                                 place;
                                                                                           }});
    delay += SecondsBetweenLocks;
  }
}

void PassLadder::ScrollToNext() {
  const std::vector<Row>& all = rows.Rows();
  auto next = std::ranges::find_if(
      all, [](const Row& row) { return !row.Step.Key.empty() && std::ranges::any_of(row.States, &CanClaim); });
  if (next == all.end()) next = std::ranges::find(all, false, &Row::IsReached);
  const bool isAllDone = next == all.end() || next->Step.Key.empty();
  list->ScrollToRow(isAllDone ? 0 : std::max(static_cast<int>(next - all.begin()) - RowsAbove, 0));
}

void PassLadder::Fill(UIBase& slot, const Row& row) {
  Object& object = slot.GetObject();
  const bool isStep = !row.Step.Key.empty();
  object.Name = row.Step.Key;  // by which scripts find it, too
  object.Find("Get_Step")->SetActive(isStep);
  object.Find("Get_Pass_Notice")->SetActive(!isStep);
  if (!isStep) return object.Find("Set_Notice")->Get<Text>()->SetText(notice);
  object.Find("Set_Condition")->Get<Text>()->SetText(FormatNumber(row.Step.Goal, "#,##0"));
  const bool isForFilms = track.Columns[Bonus].Film != AdTrackingEnum::None;
  object.Find("Get_Gold")->SetActive(!isForFilms);
  object.Find("Get_Green")->SetActive(isForFilms);
  object.Find("Get_Reached")->SetActive(row.IsReached);
  object.Find("Get_Grown_Above")->SetActive(row.IsReached);
  object.Find("Get_Grown_Below")->SetActive(row.IsNextReached);
  object.Find("Get_Ad_Layer")->SetActive(isForFilms && row.States[Bonus] != ClaimState::Claimed);
  object.Find("Set_Paid_Claim")
      ->Get<Text>()
      ->SetText(GetWord::Key(row.States[Bonus] == ClaimState::ForFilm ? "Lang_Shop_Inventory_Button_Ad"
                                                                      : "Lang_Default_UI_Claim"));
  object.Find("Get_Particle_Slot")->SetActive(isSpecial && isSpecial(row.Step));
  FillSide(object, row, Free);
  FillSide(object, row, Bonus);
}

void PassLadder::FillSide(Object& slot, const Row& row, Column column) const {
  const Lane& lane = Lanes[column];
  const ClaimState state = row.States[column];
  const bool isWaitingForPass = column == Bonus && track.Columns[Bonus].IsOpen && !track.Columns[Bonus].IsOpen();
  Kit::Item item = ClaimView::RewardOf(track, row.Step, column);
  item.CanClaim = item.IsKept = false;  // the row has its own signs of both
  Kit::Fill(*slot.Find(lane.Slot), item);
  slot.Find(lane.Button)->SetActive(CanClaim(state));
  slot.Find(lane.Glow)->SetActive(CanClaim(state));
  slot.Find(lane.Coming)->SetActive(state == ClaimState::Coming && !row.IsNext);
  slot.Find(lane.Lock)->SetActive(state != ClaimState::Claimed && (!row.IsReached || isWaitingForPass));
}

}  // namespace Tovalen
