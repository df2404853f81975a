// One partner: what it gives, what makes it stronger, what it wears.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

enum class ItemTypeEnum : int32_t;

class PartnerInfoUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_W_Partner_Close, Button_W_Partner_Prev, Button_W_Partner_Next,
          Button_W_Partner_Level_Upgrade, Button_W_Partner_Star_Upgrade, Button_W_Partner_Gear_Recommend_Equip,
          Button_Equip, Button_Gacha)
  WIDGETS(TextEnum, Set_Name, Set_Grade, Set_Power, Set_Level, Set_Level_Cost, Set_Star_Button, Set_Equip,
          Set_First_Goods_Item_Amount)
  WIDGETS(ImageEnum, Set_First_Goods_Item_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Stat_Equip_List, Slot_Content_Stat_Endow_List,
          Slot_Content_Stat_Star_Upgrade_List)
  WIDGETS(GetObjectEnum, Get_Portrait, Get_Power)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI(const std::string& partnerKey);
  void OnCloseUI() { HidePopup({this, &PartnerInfoUIManager::OnCloseUI}); }
  void OnRefreshUI();  // and the list of all partners
  Object* FindNextPress() const override;  // a rest, or his gear, as long as he walks along

 private:
  void OnRefreshStats();
  void OnRefreshGrowth();
  bool IsStarAtMaximum() const;
  void ShowWayPastLevelMaximum();
  void OnRefreshGear();
  void OnShow(const std::string& partnerKey);
  std::string Neighbour(int step) const;
  void OnLevelButton();
  void OnStarButton();
  void OnRecommendButton();
  void OnEquipButton();
  void OnGearButton(ItemTypeEnum slot);

  std::string partnerKey;
  SlotList<UIBase, Kit::Stat> placedStats, ownedStats, starStats;
};

extern Screen<PartnerInfoUIManager> PartnerInfoUIMgr;

}  // namespace Tovalen
