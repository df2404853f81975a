#include "progress/Tries.h"

#include "item/ItemInventory.h"

namespace Tovalen {
namespace {

bool IsThere(const Tries::Number& number) {
  return std::visit([](const auto* value) { return value != nullptr; }, number);
}

}  // namespace

// What is wrong about the dates is mended here, whoever asks.
bool Tries::IsCountOfNow() const {
  if (Noted) return Each.IsNow(*Noted);
  if (Last) return Each.IsNow(*Last);
  if (!Next) return true;
  DateTime last = Next->AddSeconds(-PauseSeconds);
  const bool isNow = Each.IsNow(last);
  if (!GetDateTime::IsClockLost()) *Next = std::min(*Next, GetDateTime::GetServerTime().AddSeconds(PauseSeconds));
  return isNow;
}

int64_t Tries::GetCount() const {
  const bool isUsed = IsThere(Used);
  if (!IsCountOfNow()) return isUsed ? 0 : Free;
  return std::visit([](const auto* value) -> int64_t { return *value; }, isUsed ? Used : Unused);
}

int64_t Tries::Left() const {
  return std::max<int64_t>(IsThere(Used) ? Free - GetCount() : GetCount(), 0);
}

double Tries::GetWaitSeconds() const {
  const bool isToday = IsCountOfNow();
  const DateTime end = Next ? *Next : Last && isToday ? Last->AddSeconds(PauseSeconds) : DateTime();
  return std::max(0.0, (end - GetDateTime::GetServerTime()).TotalSeconds());
}

ItemAmounts Tries::Price(int64_t times) const {
  return Ticket.empty() ? ItemAmounts() : ItemAmounts(Ticket, Points * times - Left());
}

bool Tries::IsOver(int64_t times) const {
  return Points < 1 || (Ticket.empty() && Left() < Points * times);
}

bool Tries::IsReady(int64_t times) const {
  return !IsOver(times) && GetWaitSeconds() <= 0 && ItemInventoryCheckSystem::IsEnoughItem(Price(times));
}

bool Tries::Take(ItemTransaction what, int64_t times) const {
  if (times < 1 || IsOver(times) || GetWaitSeconds() > 0) return false;
  for (const ItemInventoryStruct& ticket : Price(times)) what.Price.Add(ticket.ItemKey, ticket.Amount);
  what.Change = [this, times, change = std::move(what.Change)] {
    Count(times);
    if (change) change();
  };
  return what.Run();
}

void Tries::Count(int64_t times) const {
  const int64_t free = std::min(Points * times, Left());
  const int64_t count = GetCount() + (IsThere(Used) ? free : -free);
  std::visit([count](auto* value) { *value = static_cast<decltype(value->Get())>(count); },
             IsThere(Used) ? Used : Unused);
  if (Noted) *Noted = Each.NumberOf();
  if (Last) *Last = GetDateTime::GetServerTime();
  if (Next) *Next = GetDateTime::GetServerTime().AddSeconds(PauseSeconds);
}

}  // namespace Tovalen
