#include "server/UserManager.h"

#include "server/AuthFlowLog.h"
#include "server/UserInfo.h"
#include "server/UserLogin.h"

namespace Tovalen {

UserManager::UserManager() = default;
UserManager::~UserManager() = default;

void UserManager::OnInit() {
  TermSys = std::make_unique<UserTermSystem>();
  loginProcessSys = std::make_unique<UserLoginProcessSystem>();
  PlayfabLoginAnonymousSys = std::make_unique<UserPlayfabLoginAnonymousSystem>();
  InfoRecordSys = std::make_unique<UserInfoRecordSystem>();
  InfoCheckSys = std::make_unique<UserInfoCheckSystem>();
  FirebaseLoginByGuestSys = std::make_unique<UserFirebaseLoginByGuestSystem>();
  AuthFlowLogBufferSys = std::make_unique<AuthFlowLogBufferSystem>();
  IsDone = true;
}

}  // namespace Tovalen
