// Companions of the hero, from their first pieces to what they wear.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class PartnerManager : public Singleton<PartnerManager> {
 public:
  void OnInit();
};

}  // namespace Tovalen
