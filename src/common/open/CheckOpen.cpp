#include "common/open/CheckOpen.h"

#include "common/open/OpenInfo.h"
#include "data/DataManager.h"
#include "data/records/ServerRecords.h"

namespace Tovalen {

bool CheckOpen::IsContentOpen(std::string_view openKey) {
  return OpenCheckSystem::IsContentOpen(openKey);
}

bool CheckOpen::IsFeatureEnabled(FeatureGateEnum feature) {
  return IsFeatureEnabled(NameOf(feature));
}

bool CheckOpen::IsFeatureEnabled(std::string_view featureKey) {
  const bool* isEnabled = DataManager::GetInstance().FeatureGateContainer->FeatureGateDic.Find(featureKey);
  return isEnabled && *isEnabled;
}

}  // namespace Tovalen
