// Formations of partners, what they are busy with, and the forge of their gear.
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/DateTime.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct PartnerFormationStatusData {
  PartnerFormationAssignmentTypeEnum AssignmentType = PartnerFormationAssignmentTypeEnum::None;
  std::string ContextInstanceId;  // what it is assigned to, such as an area of the exploration
  std::string CurrentActionKey;
  FIELDS(PartnerFormationStatusData, AssignmentType, ContextInstanceId, CurrentActionKey)

  bool IsBusy() const {
    return AssignmentType != PartnerFormationAssignmentTypeEnum::None || !CurrentActionKey.empty();
  }
};

// Both by formation id.
struct PartnerFormationPlayData {
  Dic<std::string, std::vector<std::string>> FormationPartnerDic;  // partner keys in the order of their places
  Dic<std::string, PartnerFormationStatusData> FormationStatusDic;
  FIELDS(PartnerFormationPlayData, FormationPartnerDic, FormationStatusDic)
};

struct PartnerTranscendencePlayData {
  Dic<std::string, ObscuredInt> PartnerTranscendenceLevelDic;
  FIELDS(PartnerTranscendencePlayData, PartnerTranscendenceLevelDic)
};

struct ForgeSlotPlayData {
  std::string Recipe_Key;
  DateTime Forge_Start_DateTime;
  ObscuredInt Craft_Remain_Seconds;
  bool Is_Claimable = false;
  FIELDS(ForgeSlotPlayData, Recipe_Key, Forge_Start_DateTime, Craft_Remain_Seconds, Is_Claimable)
};

struct MagicWorkshopPlayData {
  ForgeSlotPlayData ForgeSlot;
  FIELDS(MagicWorkshopPlayData, ForgeSlot)
};

// What the partner screens have chosen and computed. Not saved.
struct PartnerContainerData {
  std::string SelectedPartnerKey;
  std::deque<std::string> ShowPartnerQueueList;  // just won, waiting to be shown
  std::vector<std::string> StarMilestoneLogList;
};

}  // namespace Tovalen
