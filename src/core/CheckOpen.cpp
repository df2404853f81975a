#include "core/CheckOpen.h"

#include "core/OpenManager.h"

namespace Tovalen {

bool CheckOpen::IsContentOpen(std::string_view openKey) {
  return OpenManager::GetInstance().CheckSys->IsContentOpen(openKey);
}

bool CheckOpen::IsContentOpen(OpenKeyEnum openKey) {
  return IsContentOpen(NameOf(openKey));
}

}  // namespace Tovalen
