#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

// What an item is, and how many the player has.
class ItemUseInfoPopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(TextEnum, Set_Name, Set_Description)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit();
  void OnOpenUI(const std::string& itemKey);
  void OnCloseUI() { HidePopup({this, &ItemUseInfoPopupUIManager::OnCloseUI}); }
};

inline Screen<ItemUseInfoPopupUIManager> ItemUseInfoPopupUIMgr{"ItemUseInfoPopupUI"};

// As with the other ways to tell the player something: common/ui/Alert.h.
namespace Alert::ItemInfo {
inline void Key(const std::string& itemKey) {
  ItemUseInfoPopupUIMgr->OnOpenUI(itemKey);
}
}  // namespace Alert::ItemInfo

}  // namespace Tovalen
