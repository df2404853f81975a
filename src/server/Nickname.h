// What a player may be called, and what it costs to be called otherwise.
#pragma once

namespace Tovalen {

class NicknameSystem {
 public:
  static bool IsEnoughChangeTicket();
  static bool IsSameNickname(std::string_view nickname);
};

// Words that names and chat may not hold.
class StringFilterSystem {
 public:
  static bool IsStringFilterPassTrue(std::string_view text);
};

}  // namespace Tovalen
