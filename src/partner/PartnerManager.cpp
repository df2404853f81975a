#include "partner/PartnerManager.h"

#include "common/ui/AlarmManager.h"
#include "partner/Partner.h"
#include "partner/PartnerForge.h"
#include "partner/PartnerGear.h"
#include "partner/PartnerStars.h"

namespace Tovalen {

namespace {

using enum NewIconObjectEnum;

// While it is so of the partner whose window is open.
void LightForSelected(NewIconObjectEnum dot, const std::function<bool(std::string_view partnerKey)>& isDue) {
  AlarmManager::LightWhile(dot, [isDue] {
    const std::string partnerKey = PartnerContainerRecordSystem::GetSelectedPartnerKey();
    return PartnerCheckSystem::IsGetPartner(partnerKey) && isDue(partnerKey);
  });
}

void AddDots() {
  AlarmManager::LightWhile(GlobalMenu_Friends, &PartnerCheckSystem::IsAnyPartnerIdle);
  AlarmManager::LightWhile(GlobalMenu_Friends, &PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade);
  AlarmManager::LightWhile(GlobalMenu_Friends, &PartnerCheckSystem::IsAnyPartnerPossibleLevelUpgrade);
  AlarmManager::LightWhile(GlobalMenu_Friends, &PartnerTranscendenceCheckSystem::IsAnyPartnerPossibleTranscendence);
  AlarmManager::LightWhile(Partner_Forge, &PartnerForgeCheckSystem::CanClaim, DotFor::Gift);
  AlarmManager::LightWithAny(GlobalMenu_Friends, {Partner_Forge});
  AlarmManager::LightWhile(Partner_Batch_Upgrade_Star_Tier, &PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade);

  LightForSelected(Partner_Level_Up, &PartnerCheckSystem::IsPossiblePartnerLevelUpgrade);
  LightForSelected(Partner_Promotion, &PartnerStarSystem::IsNextPossible);
}

}  // namespace

void PartnerManager::OnInit() {
  AddPartnerItemKinds();
  AddPartnerGearItemKinds();
  AddDots();
}

}  // namespace Tovalen
