#include "server/user/UserManager.h"

#include "server/AuthFlowLog.h"
#include "server/user/UserDuplicate.h"

namespace Tovalen {

UserManager::UserManager() : DuplicateSys(std::make_unique<UserDuplicateSystem>()) {}
UserManager::~UserManager() = default;

void UserManager::OnInit() {
  AuthFlowLogBufferSys = std::make_unique<AuthFlowLogBufferSystem>();
}

}  // namespace Tovalen
