// Everything that the player owns: what comes in, what is spent, what is there.
#pragma once

#include "engine/scene/Singleton.h"
#include "item/ItemKinds.h"

namespace Tovalen {

class ItemManager : public Singleton<ItemManager> {
 public:
  void OnInit();

  ItemKindSystem KindSys;  // the kinds of items, as their features describe them
};

}  // namespace Tovalen
