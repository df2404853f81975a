// One effect that is being played.
#pragma once

#include "engine/scene/Ref.h"

namespace Tovalen {

// The record of it in the world's list of effects, which is used again once the effect is over.
struct EffectEntity {
  std::string EffectKey;
  Ref<Object> EffectObject;
  int OwnerInstanceId = 0;  // of the object that it belongs to
  bool IsUse = false;
  float DelaySeconds = 0;  // until it starts
  float PlaySeconds = 0;

  void OnInit(std::string key, Ref<Object> copy, int ownerInstanceId) {
    EffectKey = std::move(key);
    EffectObject = copy;
    OwnerInstanceId = ownerInstanceId;
    IsUse = true;
  }

  void OnClear() {
    EffectKey.clear();
    EffectObject = nullptr;
    OwnerInstanceId = 0;
    IsUse = false;
  }
};

}  // namespace Tovalen
