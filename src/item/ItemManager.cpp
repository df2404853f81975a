#include "item/ItemManager.h"

namespace Tovalen {

void ItemManager::OnInit() {
  isDone = true;
}

}  // namespace Tovalen
