// What somebody of a town gives for what is found along the road.
#pragma once

#include "campaign/ui/NpcHead.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class NpcTradeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Trade)
  WIDGETS(TextEnum, Set_Name, Set_Talk, Set_Cost, Set_Remain)

  std::string TradeKey;
};

class NpcTradeUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Goods, Slot_Content_Trades)
  WIDGETS(GetObjectEnum, Get_Head, Get_Empty)

  void OnInit();
  void OnOpenUI(const std::string& npcKey);
  void OnCloseUI() { HidePopup({this, &NpcTradeUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
  void OnTradeButton(const std::string& tradeKey);

  std::string npcKey;
  NpcGoods goods;
  SlotList<NpcTradeSlotUIEntity, std::string> trades;
};

extern Screen<NpcTradeUIManager> NpcTradeUIMgr;

}  // namespace Tovalen
