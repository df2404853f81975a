// Codes that are typed for a reward, each once by a player. Some the game knows itself, all others the servers.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

class CouponSystem {
 public:
  static void OnInit();
  static void OnUseCoupon(std::string_view typed);  // the player is told what came of it

 private:
  static void UseOwn(const std::string& code);
  static Routine UseOnline(std::string code);

  static inline Routine asking;
};

}  // namespace Tovalen
