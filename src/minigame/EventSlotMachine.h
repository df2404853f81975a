// The Midnight Kitchen: an oven with three windows. What the first two bake is won, as many times as the third one says.
// Each bake counts for the baker's bonus, and for the milestones of the season, whose second column a pass opens.
#pragma once

#include "engine/Action.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class EventSeason;
struct ClaimTrack;
struct EventSlotMachineInfo;
struct EventSlotMachineSlotInfo;
struct Tries;
enum class EventSlotMachineSlotEnum : int32_t;

extern const EventSeason SlotMachineSeason;
extern const ClaimTrack SlotMachineBonuses;
extern const ClaimTrack SlotMachineMilestones;  // free, and with the pass

struct EventSlotMachineInfoSystem {
  static const EventSlotMachineInfo* GetPlaySlotMachineEventInfoOrDefault();  // none: the event doesn't run
  static std::vector<EventSlotMachineSlotInfo> GetReel(EventSlotMachineSlotEnum reel);  // from top to bottom
  static std::string GetPassShopKeyOrNull();
};

struct EventSlotMachineCheckSystem {
  static bool IsPossiblePlay();
  static bool HasPass();
  static bool IsPassPurchaseBlockedByEventEndSoon();
};

struct EventSlotMachineRecordSystem {
  struct Bake {
    std::array<int, 3> Places{};  // in each reel
    ItemAmounts Won;
  };

  static void OnInit();
  static int64_t GetPointAndTicketAmount();
  static std::optional<Bake> OnPlay();  // drawn, paid, given and saved; none: the player was told why
  static void OnPurchaseButton(const Action& whenBought);
  // The order keeps the season for which it was paid. Who has that pass already, or gets it too late, has the next one.
  static void OnPassPurchased(std::string_view eventKey);
};

struct EventSlotMachineStartSystem {
  static void OnStartCheckPlayAndDailyCharge();  // once a day, as far as there is room
};

}  // namespace Tovalen
