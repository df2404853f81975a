// Parties of partners that are sent out. Each partner belongs to one at most, and a party that is away can't be changed. They
// don't decide who walks beside the hero.
#pragma once

#include "data/enums/ItemEnums.h"

namespace Tovalen {

struct PartnerFormationInfo;
struct PartnerFormationStatusData;

struct PartnerFormationInfoSystem {
  static const PartnerFormationInfo* GetFormationInfo(std::string_view formationId);
  static std::vector<std::string> GetFormationList();  // ids, by number
  static std::vector<std::string> GetPartnerListInFormation(std::string_view formationId);  // by place; blank: free
  static int GetEquippedFormationDisplayNumber(std::string_view partnerKey);  // 0: in none
  static double GetFormationGroupCombatPower(std::string_view formationId);
  static double GetPartnerCombatPower(std::string_view partnerKey);
};

struct PartnerFormationCheckSystem {
  static bool IsUnlocked(std::string_view formationId);
  static bool IsFormationBusy(std::string_view formationId);
  static bool IsPartnerInOtherFormation(std::string_view partnerKey, std::string_view exceptFormationId);
  static bool CanSetPartnerAtSlot(std::string_view formationId, int slotIndex, std::string_view partnerKey);
};

struct PartnerFormationRecordSystem {
  // The partner leaves its other place; a blank key frees the place.
  static bool SetPartner(std::string_view formationId, int slotIndex, std::string_view partnerKey);
};

// What a party is away for, such as an area of the exploration.
struct PartnerFormationAssignmentSystem {
  static const PartnerFormationStatusData* GetAssignment(std::string_view formationId);  // none: it is at home
  static std::string FindFormationIdByContext(PartnerFormationAssignmentTypeEnum type, std::string_view contextId);
  static bool CanStartAssignment(std::string_view formationId);
  static bool TryStartAssignment(PartnerFormationAssignmentTypeEnum type, std::string_view formationId,
                                 std::string_view contextId);
  static bool TryEndAssignment(std::string_view formationId);
};

}  // namespace Tovalen
