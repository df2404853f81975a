// What an item is, how many the player has, and what can be made of it.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "item/ItemUse.h"

namespace Tovalen {

class ItemUseInfoPopupUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Guide, Button_Amount_Down, Button_Amount_Up, Button_Use)
  WIDGETS(TextEnum, Set_Name, Set_Description, Set_Way, Set_Use)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_Rewards)
  WIDGETS(GetObjectEnum, Get_Use_Layer, Get_Amount_Layer, Get_Amount_Slider)

  void OnInit();
  void OnOpenUI(const std::string& itemKey, bool isShowUseOption = false);
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void OnRefreshOwned();
  void OnMoveAmount(int64_t by);
  void OnAmountChange();
  void OnChoose(const std::string& rewardKey);
  void OnUseButton();

  std::string selectedItemKey, chosenRewardKey;
  bool canUse = false;
  int64_t amount = 0;  // how often it is to be used
  SlotList<UIBase, ItemUseSystem::Content> rewards;
};

extern Screen<ItemUseInfoPopupUIManager> ItemUseInfoPopupUIMgr;

// As with the other ways to tell the player something: common/ui/Alert.h.
namespace Alert::ItemInfo {
inline void Key(const std::string& itemKey, bool isShowUseOption = false) {
  ItemUseInfoPopupUIMgr->OnOpenUI(itemKey, isShowUseOption);
}
void WhenPressed(Object& itemSlot, const std::string& itemKey);  // its picture, in place of what it did before
}  // namespace Alert::ItemInfo

}  // namespace Tovalen
