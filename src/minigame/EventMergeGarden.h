// The merge garden: each seed falls on any of its beds. There it sprouts, makes what grows there a stage older, or brings in
// the harvest of what is in full bloom.
#pragma once

#include "item/ItemAmounts.h"

namespace Tovalen {

class EventSeason;
struct ClaimTrack;
struct EventMergeGardenSettingInfo;

extern const EventSeason MergeGardenSeason;
extern const ClaimTrack MergeGardenMilestones;

// Beds count from 0, row by row. None of these changes anything.
struct EventMergeGardenInfoSystem {
  static const EventMergeGardenSettingInfo* GetSettingOrNull();
  static int GetGridSlotCount();
  static int GetSlotTier(int index);  // 0: nothing grows there
  static ItemAmounts GetTicket();  // what is sown
};

struct EventMergeGardenCheckSystem {
  static bool IsPlayEvent();
  static bool CanPlaceSeed();
};

struct MergeGardenSowing {
  int LastSlot = -1;  // none: nothing has changed, and the player was told why
  int Harvests = 0;
  ItemAmounts Rewards;  // given and saved, not told
};

struct EventMergeGardenRecordSystem {
  static constexpr int64_t AUTO_MERGE_MAX_LOOP = 1000;

  static MergeGardenSowing OnPlaceSeeds(int64_t atMost);  // as many as the player has, in one go
};

}  // namespace Tovalen
