#include "shell/GoodsUI.h"

#include "common/ui/WhileShown.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterManager.h"
#include "progress/MenuEntries.h"
#include "shop/ui/ShopInventoryUI.h"

namespace Tovalen {

Screen<GoodsUIManager> GoodsUIMgr{"GoodsUI"};

void GoodsUIManager::OnInit() {
  ShowItemAmount(TextOf(TextEnum::Set_Gold_Amount), "Item_Gold");
  ShowItemAmount(TextOf(TextEnum::Set_Diamond_Amount), "Item_Diamond");
  MonsterManager::GetInstance().DropCounters["Item_Gold"] = ObjectOf(GetObjectEnum::Get_Gold);
  MonsterManager::GetInstance().DropCounters["Item_Diamond"] = ObjectOf(GetObjectEnum::Get_Diamond);
  ButtonOf(ButtonEnum::Button_Shop).Click.Add([] {
    if (!ShopInventoryUIMgr.IsOpen()) MenuEntrySystem::OnGo("Shop_Button");
    ShopInventoryUIMgr->OnShowTab(ShopCategoryEnum::PackageSpecial);  // where the diamonds are
  });
}

}  // namespace Tovalen
