// A partner that walks beside its player.
#pragma once

#include "engine/scene/Component.h"
#include "world/AvatarEnums.h"

namespace Tovalen {

class ObjectEntity;

// Partners don't fight and are never hit.
class PartnerEntity : public Component {
 public:
  AvatarStatusEnum AvatarStatusType = AvatarStatusEnum::None;
  ObjectEntity* ObjectEnt = nullptr;

  void OnInit();
  void OnRelease();
};

}  // namespace Tovalen
