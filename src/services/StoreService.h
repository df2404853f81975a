// The shop from which the device has the game.
#pragma once

#include "services/Call.h"

namespace Tovalen {

class StoreService {
 public:
  virtual ~StoreService() = default;

  // The shop asks the player to rate the game, or thinks it too early. Found: its part is over, whatever it was.
  virtual Call<Done> RequestReview() = 0;
};

}  // namespace Tovalen
