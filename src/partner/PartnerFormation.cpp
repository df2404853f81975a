#include "partner/PartnerFormation.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "partner/Partner.h"
#include "partner/PartnerStars.h"
#include "save/ClientSave.h"
#include "stat/CombatFormulas.h"

namespace Tovalen {
namespace {

PartnerFormationPlayData& Data() {
  return GetData::PartnerFormationPlayData();
}

void Save() {
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

}  // namespace

const PartnerFormationInfo* PartnerFormationInfoSystem::GetFormationInfo(std::string_view formationId) {
  return FindRow(PartnerSTO::GetInstance().PartnerFormationInfoDic, formationId, "GetFormationInfo Fault Key : ");
}

std::vector<std::string> PartnerFormationInfoSystem::GetFormationList() {
  const auto& formations = PartnerSTO::GetInstance().PartnerFormationInfoDic;
  std::vector<std::string> ids = formations.Keys();
  std::ranges::sort(ids, {}, [&](const std::string& id) { return formations.at(id).Formation_Number; });
  return ids;
}

std::vector<std::string> PartnerFormationInfoSystem::GetPartnerListInFormation(std::string_view formationId) {
  const PartnerFormationInfo* info = GetFormationInfo(formationId);
  const auto* saved = std::as_const(Data().FormationPartnerDic).Find(formationId);
  std::vector<std::string> partners = saved ? *saved : std::vector<std::string>();
  partners.resize(info ? static_cast<size_t>(info->Max_Partner_Slot) : 0);
  // Whoever only the tables of another version know keeps the place until somebody else takes it.
  std::ranges::replace_if(partners, std::not_fn(&PartnerCheckSystem::IsGetPartner), "");
  return partners;
}

int PartnerFormationInfoSystem::GetEquippedFormationDisplayNumber(std::string_view partnerKey) {
  for (const std::string& id : GetFormationList()) {
    if (!partnerKey.empty() && std::ranges::count(GetPartnerListInFormation(id), partnerKey) > 0) {
      return GetFormationInfo(id)->Formation_Number;
    }
  }
  return 0;
}

double PartnerFormationInfoSystem::GetPartnerCombatPower(std::string_view partnerKey) {
  if (!PartnerCheckSystem::IsGetPartner(partnerKey)) return 0;
  return PartnerCombatPowerCalculator::CalculateFinalPower(
      PartnerInfoSystem::GetPartnerInfo(partnerKey)->Start_Star_Tier,
      PartnerRecordSystem::GetPartnerTierLevel(partnerKey), PartnerRecordSystem::GetPartnerLevel(partnerKey),
      PartnerTranscendenceInfoSystem::GetPowerMultiplier(partnerKey));
}

double PartnerFormationInfoSystem::GetFormationGroupCombatPower(std::string_view formationId) {
  double power = 0;
  for (const std::string& partner : GetPartnerListInFormation(formationId)) power += GetPartnerCombatPower(partner);
  return power;
}

bool PartnerFormationCheckSystem::IsUnlocked(std::string_view formationId) {
  const PartnerFormationInfo* info = PartnerFormationInfoSystem::GetFormationInfo(formationId);
  return info && GetData::PlayerContentData().ClassChallengeLevel >= info->Unlock_Promotion_Level;
}

bool PartnerFormationCheckSystem::IsFormationBusy(std::string_view formationId) {
  const PartnerFormationStatusData* status = PartnerFormationAssignmentSystem::GetAssignment(formationId);
  return status && status->IsBusy();
}

bool PartnerFormationCheckSystem::IsPartnerInOtherFormation(std::string_view partnerKey,
                                                            std::string_view exceptFormationId) {
  return std::ranges::any_of(PartnerFormationInfoSystem::GetFormationList(), [&](const std::string& id) {
    return id != exceptFormationId && !partnerKey.empty() &&
           std::ranges::count(PartnerFormationInfoSystem::GetPartnerListInFormation(id), partnerKey) > 0;
  });
}

// Nobody is taken from a party that is away.
bool PartnerFormationCheckSystem::CanSetPartnerAtSlot(std::string_view formationId, int slotIndex,
                                                      std::string_view partnerKey) {
  const std::vector<std::string> places = PartnerFormationInfoSystem::GetPartnerListInFormation(formationId);
  if (!IsUnlocked(formationId) || IsFormationBusy(formationId)) return false;
  if (slotIndex < 0 || slotIndex >= static_cast<int>(places.size())) return false;
  if (partnerKey.empty()) return true;
  if (!PartnerCheckSystem::IsGetPartner(partnerKey)) return false;
  const auto old = std::ranges::find(places, partnerKey);
  if (old != places.end() && old - places.begin() != slotIndex) return false;
  return std::ranges::none_of(PartnerFormationInfoSystem::GetFormationList(), [&](const std::string& id) {
    return IsFormationBusy(id) &&
           std::ranges::count(PartnerFormationInfoSystem::GetPartnerListInFormation(id), partnerKey) > 0;
  });
}

bool PartnerFormationRecordSystem::SetPartner(std::string_view formationId, int slotIndex,
                                              std::string_view partnerKey) {
  if (!PartnerFormationCheckSystem::CanSetPartnerAtSlot(formationId, slotIndex, partnerKey)) return false;
  if (!partnerKey.empty()) {
    for (auto& [id, partners] : Data().FormationPartnerDic) std::ranges::replace(partners, partnerKey, "");
  }
  std::vector<std::string>& places = Data().FormationPartnerDic[formationId];
  places.resize(PartnerFormationInfoSystem::GetPartnerListInFormation(formationId).size());
  places[static_cast<size_t>(slotIndex)] = partnerKey;
  Save();
  UpdateManager::GetInstance().PartyChangeEvent.Run();
  return true;
}

const PartnerFormationStatusData* PartnerFormationAssignmentSystem::GetAssignment(std::string_view formationId) {
  return std::as_const(Data().FormationStatusDic).Find(formationId);
}

std::string PartnerFormationAssignmentSystem::FindFormationIdByContext(PartnerFormationAssignmentTypeEnum type,
                                                                       std::string_view contextId) {
  for (const auto& [id, status] : std::as_const(Data().FormationStatusDic)) {
    if (!contextId.empty() && status.AssignmentType == type && status.ContextInstanceId == contextId) return id;
  }
  return "";
}

bool PartnerFormationAssignmentSystem::CanStartAssignment(std::string_view formationId) {
  return PartnerFormationCheckSystem::IsUnlocked(formationId) &&
         !PartnerFormationCheckSystem::IsFormationBusy(formationId) &&
         std::ranges::any_of(PartnerFormationInfoSystem::GetPartnerListInFormation(formationId),
                             [](const std::string& partner) { return !partner.empty(); });
}

bool PartnerFormationAssignmentSystem::TryStartAssignment(PartnerFormationAssignmentTypeEnum type,
                                                          std::string_view formationId, std::string_view contextId) {
  if (contextId.empty() || !CanStartAssignment(formationId) || !FindFormationIdByContext(type, contextId).empty()) {
    return false;
  }
  PartnerFormationStatusData& status = Data().FormationStatusDic[formationId] = {};
  status.AssignmentType = type;
  status.ContextInstanceId = contextId;
  Save();
  return true;
}

bool PartnerFormationAssignmentSystem::TryEndAssignment(std::string_view formationId) {
  if (!PartnerFormationCheckSystem::IsFormationBusy(formationId)) return false;
  Data().FormationStatusDic.Remove(formationId);
  Save();
  return true;
}

}  // namespace Tovalen
