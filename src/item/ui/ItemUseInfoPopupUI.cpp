#include "item/ui/ItemUseInfoPopupUI.h"

#include "common/ui/ButtonExtension.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"

namespace Tovalen {

void ItemUseInfoPopupUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &ItemUseInfoPopupUIManager::OnCloseUI});
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
}

void ItemUseInfoPopupUIManager::OnOpenUI(const std::string& itemKey) {
  Kit::Fill(*GetObject().Find("Slot_Item"), Kit::ItemOf(itemKey, ItemInventoryRecordSystem::GetItemAmount(itemKey)));
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(itemKey));
  TextOf(TextEnum::Set_Description).SetText(GetWord::ItemDescription(itemKey));
  ShowPopup({this, &ItemUseInfoPopupUIManager::OnCloseUI});
}

}  // namespace Tovalen
