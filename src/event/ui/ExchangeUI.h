// The trades of Greta's barn, a tab for each category that is open.
#pragma once

#include "common/ui/SlotList.h"
#include "event/ui/EventPage.h"

namespace Tovalen {

class TabRow;

class ExchangeSlot : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Reward_Item_Name, Set_Limit)

  std::string ExchangeKey;
};

class ExchangeUIManager : public EventPage {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Need_Item_Info, Button_Close)
  WIDGETS(TextEnum, Set_Event_Title, Set_Remain_Time, Set_Need_Item_Amount)
  WIDGETS(ImageEnum, Set_Need_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Tabs)

  static void OnGameStart();
  void OnInit() override;
  void OnOpenUI(ExchangeCategoryEnum preferredType = ExchangeCategoryEnum::None);  // none: the first one
  static bool IsDue();

 private:
  TabRow& GetTabs() const;
  void OnRefreshUI() override;
  void ShowTabs();
  void ShowCategory();
  void ShowTrades();
  void OnCheckCategories();
  void OnExchangeButton(const std::string& exchangeKey);

  SlotList<ExchangeSlot, std::string> trades;
  std::vector<std::string> categories;
};

extern EventScreen<ExchangeUIManager> ExchangeUIMgr;

}  // namespace Tovalen
