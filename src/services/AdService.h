// Films that others pay for, and that the player watches for a reward.
#pragma once

#include "services/Call.h"

namespace Tovalen {

class AdService {
 public:
  virtual ~AdService() = default;

  virtual Call<Done> Initialize(std::string_view adUnit) = 0;
  virtual Call<Done> LoadAd(std::string_view adUnit) = 0;  // the next film; there isn't always one

  // The film covers the game until it's over. Found: the reward is earned; absent: the player closed it early. The film
  // may be chosen by a partner whom the player likes, unless that is empty.
  virtual Call<Done> ShowAd(std::string_view adUnit, std::string_view partnerKey) = 0;
};

}  // namespace Tovalen
