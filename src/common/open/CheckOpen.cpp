#include "common/open/CheckOpen.h"

#include "common/open/OpenManager.h"
#include "server/ServerManager.h"
#include "server/TitleData.h"

namespace Tovalen {

bool CheckOpen::IsContentOpen(std::string_view openKey) {
  return OpenManager::GetInstance().CheckSys->IsContentOpen(openKey);
}

bool CheckOpen::IsContentOpen(OpenKeyEnum openKey) {
  return IsContentOpen(NameOf(openKey));
}

bool CheckOpen::IsFeatureEnabled(FeatureGateEnum feature) {
  return ServerManager::GetInstance().FeatureGateCheckSys->IsFeatureEnabled(feature);
}

bool CheckOpen::IsFeatureEnabled(std::string_view featureKey) {
  return ServerManager::GetInstance().FeatureGateCheckSys->IsFeatureEnabled(featureKey);
}

bool CheckOpen::IsContentAccessible(FeatureGateEnum feature, std::string_view openKey) {
  return IsFeatureEnabled(feature) && (openKey.empty() || IsContentOpen(openKey));
}

}  // namespace Tovalen
