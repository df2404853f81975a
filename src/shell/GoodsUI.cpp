#include "shell/GoodsUI.h"

#include "common/ui/WhileShown.h"
#include "engine/ui/Widgets.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<GoodsUIManager> GoodsUIMgr{"GoodsUI"};

void GoodsUIManager::OnInit() {
  ShowItemAmount(TextOf(TextEnum::Set_Gold_Amount), "Item_Gold");
  ShowItemAmount(TextOf(TextEnum::Set_Diamond_Amount), "Item_Diamond");
  ButtonOf(ButtonEnum::Button_Shop).Click.Add([] { MenuEntrySystem::OnGo("Shop_Button"); });
}

}  // namespace Tovalen
