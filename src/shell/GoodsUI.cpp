#include "shell/GoodsUI.h"

#include "common/ui/ItemAmountMonitor.h"
#include "common/ui/UIManager.h"

namespace Tovalen {

void GoodsUIManager::OnOpenUI() {
  UIRealtimeItemAmountMonitorSystem& amounts = *UIManager::GetInstance().RealtimeItemAmountMonitorSys;
  amounts.OnItemMonitorStart(ItemAmountMonitorEnum::Goods, "Item_Gold", 0.3, TextOf(TextEnum::Set_Gold_Amount));
  amounts.OnItemMonitorStart(ItemAmountMonitorEnum::Goods, "Item_Diamond", 0.3, TextOf(TextEnum::Set_Diamond_Amount));
  GetObject().SetActive(true);
}

void GoodsUIManager::OnCloseUI() {
  UIManager::GetInstance().RealtimeItemAmountMonitorSys->OnItemMonitorStop(ItemAmountMonitorEnum::Goods);
  GetObject().SetActive(false);
}

}  // namespace Tovalen
