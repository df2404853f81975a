// The market: offers, diamonds, monthly cards and what mileage buys, each at the stall of somebody else.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/tables/ShopSTO.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class TabRow;

namespace ShopInventoryUI {

// What a slot shows of an offer, as far as it can change.
struct OfferRow {
  std::string Key;
  std::string Price;  // money, as it is written
  int64_t Left = 0;
  int WaitSeconds = 0;  // for the next film
  bool IsForFilm = false;  // not for who needn't watch them
  bool IsOn = true;
  bool operator==(const OfferRow&) const = default;
};

struct OfferSlot : UIBase {
  std::string Key;
  SlotList<UIBase, ItemInventoryStruct> Goods, Daily;
};

using OfferList = SlotList<OfferSlot, OfferRow>;

}  // namespace ShopInventoryUI

class ShopInventoryUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Daily_Reward, Button_Close)
  WIDGETS(TextEnum, Set_Mileage_Amount, Set_Diamond_Amount, Set_Notice, Set_Title, Set_Reset_Timer)
  WIDGETS(SlotContentEnum, Slot_Content_Gift, Slot_Content_Daily_Gift, Slot_Content_Ad_Remove,
          Slot_Content_Package_Limited_Big, Slot_Content_Package_Limited, Slot_Content_Item,
          Slot_Content_Package_Special_Big, Slot_Content_Package_Special, Slot_Content_Monthly, Slot_Content_Mileage)
  WIDGETS(ImageEnum, Set_Banner)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Bubble, Get_Empty_Layer, Get_Scene_Package_Limited, Get_Scene_Package_Special,
          Get_Scene_Monthly, Get_Scene_Mileage)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnShowTab(ShopCategoryEnum category);  // one that has a tab
  void OnCloseUI();
  Object* FindNextPress() const override;  // a gift

  void OnUseMileage(const std::string& shopKey, int64_t times);  // also from the popup with the slider

 private:
  void OnMakeLists();
  void OnTabChosen();
  void OnComeIn();  // of who keeps the tab, and of its cards
  void OnRefreshUI();  // each second: days end and films come back while it is open
  void OnRefreshTimer();
  void OnOfferButton(const ShopInventoryUI::OfferSlot& slot);
  void OnBuyCard(const std::string& monthlyKey);
  void OnExchangeButton(const std::string& shopKey);
  TabRow& GetTabs() const;

  ShopInventoryUI::OfferList gifts, dailyGifts, adRemoval, bigOffers, offers, diamonds, bigDailyOffers, dailyOffers,
      cards, exchanges;
  // Gifts that lay there when the tab was opened. Once taken they keep their place until the next time: nothing that costs
  // money may slip under the finger.
  std::vector<std::string> onTop;
  ItemAmounts spent, received;  // mileage and what it brought, told to the operators as the shop closes
  int lastLetter = 0;  // when it was opened
  bool hasDailyGift = false;  // of something bought since then; the first lies in the postbox
};

extern Screen<ShopInventoryUIManager> ShopInventoryUIMgr;

}  // namespace Tovalen
