// Fills the slots that all screens share (assets/screens/slots.xml): plain values in, a finished slot out.
//
//   Kit::Fill(slot, Kit::ItemOf("Item_Diamond", 300));
//   Kit::Fill(*row.Find("Slot_Price"), price);
//
// Their buttons are wired by name: slot.Find("Buy_Button")->Get<Button>()->Click.Add(...)
#pragma once

#include "engine/LiveText.h"

namespace Tovalen {
class Object;
}  // namespace Tovalen

namespace Tovalen::Kit {

constexpr int Epic = 4, Legendary = 5;  // from these grades on an item is celebrated
constexpr const char* WornBadge = "<picture=Icon_Check>";  // no word: it would cover the item's number

// ItemSlot: whatever is owned, won or sold. What is blank or false doesn't show.
struct Item {
  std::string Picture;
  int Grade = 1;
  std::string Number;  // upper left: its step
  std::string Amount;  // lower right: amount or level
  LiveText Badge;  // "New", WornBadge
  int Stars = 0;
  bool IsOwned = true;
  bool IsClaimed = false, IsKept = false, IsChosen = false;
  bool CanGrow = false, CanClaim = false;
};
Item ItemOf(std::string_view itemKey, int64_t amount = 0);
void Fill(Object& slot, const Item& item);

// A row of stars: five of a colour, then those of the next one take their place.
void SetStars(Object& row, int count);
std::string StarPicture(int star);  // the first is 1

// "Set_Copies" of a slot and its gauge: those that are there, and those that merging takes.
void FillCopies(Object& slot, int64_t copies, int64_t need);

// PriceButton
struct Price {
  std::string ItemKey;  // blank: it is free
  int64_t Amount = 0;
  LiveText Action;  // a word before it
};
void Fill(Object& slot, const Price& price);

// QuestRow. Its button is off until the goal is reached and once the reward was taken.
struct Quest {
  LiveText Title, Claim;
  int64_t Now = 0, Goal = 1;
  Item Reward;
};
void Fill(Object& slot, const Quest& quest);

// RankingRow
struct Ranked {
  int Rank = 0;  // 0: none
  LiveText Name, Place, Score;
  Item Portrait;
  bool IsOwn = false;
};
void Fill(Object& slot, const Ranked& ranked);

// MailRow
struct Mail {
  LiveText Title, Days, Claim;
  Item Gift;
  bool IsForFilm = false;  // then a film is its price
};
void Fill(Object& slot, const Mail& mail);

// DayCell
struct Day {
  enum When : uint8_t { Coming, Today, Special, Over };
  LiveText Name;
  std::string Picture, Amount;
  When State = Coming;
};
void Fill(Object& slot, const Day& day);

// StatRow. Without a value after it, there is only the one.
struct Stat {
  std::string Picture;
  LiveText Name, Before, After;
};
void Fill(Object& slot, const Stat& stat);

// MilestoneBar: rewards at their places along a bar that ends with the last.
struct Milestone {
  double At = 0;
  LiveText Label;
  Item Reward;
};
void Fill(Object& slot, double now, const std::vector<Milestone>& milestones);

}  // namespace Tovalen::Kit
