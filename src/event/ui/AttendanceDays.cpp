#include "event/ui/AttendanceDays.h"

#include "common/items/GetSprite.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

AttendanceDay AttendanceDayOf(const ClaimTrack& claims, const ClaimStep& day, const LiveText& name, bool isSpecial) {
  const ClaimState state = Claim::StateOf(claims, day);
  return {name, day.PackKeys.front(),
          state == ClaimState::Claimed    ? Kit::Day::Over
          : state == ClaimState::Possible ? Kit::Day::Today
          : isSpecial                     ? Kit::Day::Special
                                          : Kit::Day::Coming};
}

void FillAttendanceDay(Object& slot, const AttendanceDay& day) {
  Kit::Fill(slot, Kit::Day{.Name = day.Name,
                           .Picture = GetSprite::ItemIcon(ItemPackSystem::GetFirstItemKey(day.PackKey)),
                           .Amount = GetWord::ShortNumberNoDot(
                               static_cast<double>(ItemPackSystem::GetFirstItemAmount(day.PackKey))),
                           .State = day.State});
}

void TellAttendanceReward(std::string_view packKey) {
  const std::string item = ItemPackSystem::GetFirstItemKey(packKey);
  if (!item.empty()) Alert::ItemInfo::Key(item);
}

void AttendanceDayList::Make(std::string_view slotTemplate, Object& parent, const Action& claim) {
  slots.Make(
      slotTemplate, parent,
      [this, claim](UIBase& slot) {
        Button& button = *slot.GetObject().Find("Day_Button")->Get<Button>();
        button.Click.Add(&slot, [this, &slot, claim] {
          const size_t index = static_cast<size_t>(std::ranges::find(slots.Slots(), &slot) - slots.Slots().begin());
          const AttendanceDay& day = slots.Rows()[index];
          if (day.State != Kit::Day::Today) return TellAttendanceReward(day.PackKey);
          ScreenInput::Get().TakeDoubleTap();
          claim();
        });
      },
      [](UIBase& slot, const AttendanceDay& day) { FillAttendanceDay(slot.GetObject(), day); });
}

void AttendanceDayList::Show(const ClaimTrack& claims, std::string_view nameKey,
                             const std::function<bool(size_t)>& isSpecial) {
  std::vector<AttendanceDay> days;
  for (const ClaimStep& step : claims.GetSteps()) {
    days.push_back(AttendanceDayOf(claims, step, GetWord::Key(nameKey, {ToInt64(step.Goal)}), isSpecial(days.size())));
  }
  slots.Show(std::move(days));
}

void FillEventBanner(Object& banner, const LiveText& title, DateTime end) {
  banner.Find("Set_Event_Title")->Get<Text>()->SetText(title);
  Kit::Countdown::Of(*banner.Find("Set_Remain_Time")->Get<Text>()).Start(end);
}

}  // namespace Tovalen
