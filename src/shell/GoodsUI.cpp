#include "shell/GoodsUI.h"

#include "common/ui/WhileShown.h"

namespace Tovalen {

void GoodsUIManager::OnInit() {
  ShowItemAmount(TextOf(TextEnum::Set_Gold_Amount), "Item_Gold");
  ShowItemAmount(TextOf(TextEnum::Set_Diamond_Amount), "Item_Diamond");
}

}  // namespace Tovalen
