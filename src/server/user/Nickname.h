// What a player may be called, and what it costs to be called otherwise.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct Outcome;

class NicknameSystem {
 public:
  static bool IsNextChangeFree();  // the first name that the player chooses
  static bool IsEnoughChangeTicket();
  static bool IsSameNickname(std::string_view nickname);

  // Of another player. One that no game gives, empty or endless, was forged: he is called by his id.
  static std::string NameOf(std::string_view told, std::string_view playFabId);

  // The notice that tells why the player can't take this name. Empty: the servers may be asked.
  static std::string_view FindFault(std::string_view nickname);
};

class ServerNicknameChangeSystem {
 public:
  // Only what the servers have taken is paid and noted. Check it first.
  static Routine OnSet(std::string nickname, Outcome& outcome);

  // The game ended before it heard that the servers took the name it asked for: it is noted now, and paid. One that the
  // operators gave costs nothing.
  static void OnStart();

 private:
  static void OnChanged(const std::string& nickname);
  static Routine SendPriceAndName();
};

// Words that names and chat may not hold.
class StringFilterSystem {
 public:
  static bool IsStringFilterPassTrue(std::string_view text);  // of a name
  static bool IsMessagePassTrue(std::string_view text);
};

}  // namespace Tovalen
