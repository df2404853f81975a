// Errands: each place on the board holds one, for which so many partners go away and bring something back. A place can be used
// once a day.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct MissionQuestOrderInfo;

enum class MissionQuestState { Locked, Idle, ClearedToday, Playing, Complete };

struct MissionQuestInfoSystem {
  static int GetFullSlotCount();
  static MissionQuestState GetState(int slot);
  static const MissionQuestOrderInfo* GetMissionQuestOrderInfo(int slot);  // none: nothing hangs there
  static double GetRemainSeconds(int slot);  // until they are back
  static int64_t GetTotalResetResourceAmount();  // free draws and tickets
  static std::vector<std::string> GetPossiblePartners(int slot);  // at home, with enough stars
};

struct MissionQuestCheckSystem {
  static bool CanStart(int slot);  // enough partners are at home
  static bool CanResetSlot(int slot);
  static bool IsAnyComplete();
  static bool CanStartAny();
  static bool HasAnybodyGone();  // today, or is still away
};

struct MissionQuestRecordSystem {
  static void OnCheckAndFirstDataSetting();  // pins up what is missing, and new errands for a new day
  static bool OnStart(int slot, const std::vector<std::string>& partnerKeys);
  static bool OnClaim(int slot);
  static bool OnReset(int slot);  // another errand
};

}  // namespace Tovalen
