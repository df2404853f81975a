#include "common/ui/AlarmManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

using enum NewIconObjectEnum;

constexpr size_t AskedPerFrame = 6;
constexpr double LatelySeconds = 30;

// These dots stand where the thing itself is done.
constexpr NewIconObjectEnum StayWhenTouched[] = {
    MonsterHuntTechTreeTab,
    World_Exploration_Button_Partner_Gear_Spawn,
    World_Exploration_Button_Pet_Spawn,
    World_Exploration_Button_Dragon_Egg_Spawn,
    Partner_Level_Up,
    Partner_Promotion,
    Partner_Batch_Upgrade_Star_Tier,
};

}  // namespace

AlarmManager::AlarmManager() : dots(static_cast<size_t>(std::ranges::distance(NamesOf<NewIconObjectEnum>()))) {}

void AlarmManager::LightWhile(NewIconObjectEnum dot, Question isDue, DotFor what) {
  std::vector<Reason>& reasons = Of(dot).Reasons;  // gifts are asked first, so that the first news says how it looks
  reasons.insert(what == DotFor::Gift ? reasons.begin() : reasons.end(), {std::move(isDue), what});
}

// By each of them on its own, so that something new is told though the player has seen the rest.
void AlarmManager::LightWithAny(NewIconObjectEnum dot, std::vector<NewIconObjectEnum> others) {
  for (const NewIconObjectEnum other : others) {
    for (const DotFor what : {DotFor::Gift, DotFor::Chance}) {
      LightWhile(
          dot, [other, what] { return Of(other).IsDue(what); }, what);
    }
  }
}

void AlarmManager::DarkUntilOpen(NewIconObjectEnum dot, const Lock& lock) {
  Of(dot).Closed = lock;
}

void AlarmManager::OneAfterTheOther(const std::vector<NewIconObjectEnum>& dots) {
  for (auto dot = dots.begin(); dot != dots.end(); ++dot) Of(*dot).Earlier.assign(dots.begin(), dot);
}

bool AlarmManager::IsOn(NewIconObjectEnum dot) {
  return Of(dot).IsOn;
}

bool AlarmManager::IsDue(NewIconObjectEnum dot) {
  return Of(dot).IsDue(DotFor::Gift) || Of(dot).IsDue(DotFor::Chance);
}

std::optional<DotFor> AlarmManager::ShownFor(NewIconObjectEnum dot) {
  return IsOn(dot) ? std::optional(Of(dot).Shown) : std::nullopt;
}

void AlarmManager::ShowMark(Object& mark, std::optional<DotFor> what) {
  mark.SetActive(what.has_value());
  Image* image = what ? mark.Get<Image>() : nullptr;
  if (!image) return;
  image->SetBox(what == DotFor::Gift ? "dot" : "");
  image->SetPicture(what == DotFor::Gift ? "" : "Icon_Grow");
}

void AlarmManager::OnCheck(NewIconObjectEnum dot) {
  Of(dot).Forget();
  Of(dot).Ask();
}

void AlarmManager::OnShow(NewIconObjectEnum dot) {
  Of(dot).Forget();
  Of(dot).Set(true);
}

void AlarmManager::OnTouch(NewIconObjectEnum dot) {
  if (std::ranges::find(StayWhenTouched, dot) != std::end(StayWhenTouched)) return;
  Of(dot).OnSeen();
}

void AlarmManager::OnTellAgain() {
  for (Dot& dot : GetInstance().dots) dot.Forget();
  OnSomethingChanged();
}

void AlarmManager::OnSomethingChanged() {
  GetInstance().due = GetInstance().dots.size();
  GetInstance().changedAt = Time.Real;
}

void AlarmManager::OnMinute() {
  if (Time.Real - GetInstance().changedAt >= LatelySeconds) OnSomethingChanged();
}

void AlarmManager::OnAddPlace(NewIconObjectEnum type, Object& place) {
  Dot& dot = Of(type);
  if (dot.Place == place) return;
  if (dot.Place) return CustomLog::ErrorStop("OnAddNewObject Duplicate Key " + std::string(NameOf(type)));
  dot.Place = place;
  ShowMark(place, ShownFor(type));
  for (Object* above = place.Parent(); above; above = above->Parent()) {
    Button* button = above->Get<Button>();
    if (!button) continue;
    return button->Click.Add(&place, [type] { OnTouch(type); });
  }
}

void AlarmManager::OnFrame() {
  if (!GetDataRealTime.IsPlaySceneLoadDone) return;
  for (size_t asked = 0; due > 0 && asked < AskedPerFrame; --due) {
    Dot& dot = dots[next];
    next = (next + 1) % dots.size();
    if (dot.Reasons.empty()) continue;
    ++asked;
    dot.Ask();
  }
}

bool AlarmManager::Dot::IsDue(DotFor what) const {
  if (!Closed.IsOpen()) return false;
  if (Reasons.empty()) return IsOn && what == DotFor::Chance;
  return std::ranges::any_of(Reasons, [what](const Reason& reason) { return reason.What == what && reason.IsDue(); });
}

bool AlarmManager::Dot::IsWaiting() const {
  return std::ranges::any_of(Earlier, &AlarmManager::IsOn) && !IsDue(DotFor::Gift);
}

void AlarmManager::Dot::OnSeen() {
  if (!IsOn && !IsWaiting()) return;
  for (Reason& reason : Reasons) reason.IsSeen = reason.What != DotFor::Gift && reason.IsDue();
  Reasons.empty() ? Set(false) : Ask();
}

void AlarmManager::Dot::Forget() {
  for (Reason& reason : Reasons) reason.IsSeen = false;
}

void AlarmManager::Dot::Ask() {
  bool isNews = false;
  for (Reason& reason : Reasons) {
    if (isNews && !reason.IsSeen) continue;
    const bool isDue = reason.IsDue();
    if (isDue && !reason.IsSeen && !std::exchange(isNews, true)) Shown = reason.What;
    reason.IsSeen &= isDue;
  }
  Set(isNews && Closed.IsOpen() && !IsWaiting());
}

void AlarmManager::Dot::Set(bool isOn) {
  IsOn = isOn;
  if (Place) ShowMark(*Place, isOn ? std::optional(Shown) : std::nullopt);
}

}  // namespace Tovalen
