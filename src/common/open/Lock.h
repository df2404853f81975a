// Why something is closed to the player, and what he reads about it. Whatever opens later has one: an entry, a tab, a place,
// a slot. What is blank in it doesn't count.
//
//   const Lock lock{.OpenKey = "Content_Wanted", .Screen = "ContentWantedUI"};
//   if (!lock.IsOpenOrTell()) return;
//   row.WhyLocked = lock.Why();  // "Opens at class 6: Battle → Class challenge"
#pragma once

#include <span>

#include "data/enums/ServerEnums.h"
#include "engine/LiveText.h"

namespace Tovalen {

class Object;

struct Lock {
  std::string OpenKey;  // a row of OpenSTO, which names the class
  int Class = 0;  // for what names it by itself
  std::optional<FeatureGateEnum> Switch;  // by which the operators close it
  std::string Screen;  // that it opens, and that may not be there yet
  LiveText Reason;  // of its own, for as long as it holds: "This day hasn't come yet"

  bool IsOpen() const { return Find() == Cause::None; }
  bool IsOpenOrTell() const;
  LiveText Why() const;  // blank: it is open
  int MissingClass() const;  // 0: it waits for none
  LiveText Sign() const;  // "Class 6", where there is no room for more; blank: no class is missing

 private:
  enum class Cause : uint8_t { None, Own, Class, Switch, NotThere };
  Cause Find() const;
  std::optional<int> NeededClass() const;
};

// Of cards with a Get_Frame and a Get_Sign, those that open next have both in gold.
void ShowWhatOpensNext(std::span<const std::pair<Object*, Lock>> cards);

}  // namespace Tovalen
