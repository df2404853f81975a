#include "server/UserManager.h"

#include "server/AuthFlowLog.h"

namespace Tovalen {

UserManager::UserManager() = default;
UserManager::~UserManager() = default;

void UserManager::OnInit() {
  AuthFlowLogBufferSys = std::make_unique<AuthFlowLogBufferSystem>();
  IsDone = true;
}

}  // namespace Tovalen
