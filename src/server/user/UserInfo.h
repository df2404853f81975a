// What is known of the account, the same on all servers.
#pragma once

namespace Tovalen {

// Whether the terms were agreed to.
class UserTermSystem {
 public:
  static bool IsTermsAgree();
};

// The changes reach the servers with the next save that is asked for.
class UserInfoRecordSystem {
 public:
  static void OnSetStartGuestUser();
  static void OnSetClearGuest();  // the account was linked
  static void OnSetPlayServer(int serverNo);  // a new one is saved on the device at once
  static void OnSetDisplayNickname(std::string_view nickname);
  static void OnPlusNicknameChangeCount();
};

class UserInfoCheckSystem {
 public:
  static bool IsUseServer(int serverNo);
  static bool IsFirstNickname();  // the account has no name yet
  static std::string GetLoginDisplayName();  // as the servers told it at the login
};

}  // namespace Tovalen
