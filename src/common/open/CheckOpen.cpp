#include "common/open/CheckOpen.h"

#include "common/open/OpenManager.h"
#include "data/DataManager.h"
#include "data/records/ServerRecords.h"

namespace Tovalen {

bool CheckOpen::IsContentOpen(std::string_view openKey) {
  return OpenCheckSystem::IsContentOpen(openKey);
}

bool CheckOpen::IsContentOpen(OpenKeyEnum openKey) {
  return IsContentOpen(NameOf(openKey));
}

bool CheckOpen::IsNotYetOpen(std::string_view openKey, LiveText& className) {
  const bool isOpen = IsContentOpen(openKey);
  className = isOpen ? LiveText() : OpenInfoSystem::GetClassName(OpenCheckSystem::GetClassOpenConditionLevel(openKey));
  return !isOpen;
}

bool CheckOpen::IsFeatureEnabled(FeatureGateEnum feature) {
  return IsFeatureEnabled(NameOf(feature));
}

bool CheckOpen::IsFeatureEnabled(std::string_view featureKey) {
  const bool* isEnabled = DataManager::GetInstance().FeatureGateContainer->FeatureGateDic.Find(featureKey);
  return isEnabled && *isEnabled;
}

}  // namespace Tovalen
