#include "skin/ui/SkinPopupUI.h"

#include "common/items/GetItemInfo.h"
#include "common/open/CheckOpen.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"
#include "progress/MenuEntries.h"
#include "shop/ShopOffers.h"
#include "shop/ui/ShopInventoryUI.h"
#include "skin/Skin.h"
#include "skin/ui/SkinMakerUI.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<SkinPopupUIManager> SkinPopupUIMgr{"SkinPopupUI"};

void SkinPopupUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &SkinPopupUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Left).Click.Add(this, [this] { OnShowNeighbour(-1); });
  ButtonOf(ButtonEnum::Button_Right).Click.Add(this, [this] { OnShowNeighbour(1); });
  ButtonOf(ButtonEnum::Button_Equip).Click.Add({this, &SkinPopupUIManager::OnEquipButtonClick});
  ButtonOf(ButtonEnum::Button_Un_Equip).Click.Add({this, &SkinPopupUIManager::OnUnEquipButtonClick});
  ButtonOf(ButtonEnum::Button_Skin_Maker).Click.Add({this, &SkinPopupUIManager::OnSkinMakerButtonClick});
  ButtonOf(ButtonEnum::Button_Shop).Click.Add({this, &SkinPopupUIManager::OnShopButtonClick});
}

void SkinPopupUIManager::OnOpenUI(const std::string& itemKey) {
  selectedItemKey = itemKey;
  OnRefreshUI();
  ShowPopup({this, &SkinPopupUIManager::OnCloseUI});
}

void SkinPopupUIManager::OnCloseUI() {
  HidePopup({this, &SkinPopupUIManager::OnCloseUI});
}

void SkinPopupUIManager::OnRefreshUI() {
  TextOf(TextEnum::Set_Skin_Name).SetText(GetWord::ItemName(selectedItemKey));
  TextOf(TextEnum::Set_Skin_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(selectedItemKey));
  TextOf(TextEnum::Set_Skin_Description).SetText(GetWord::ItemDescription(selectedItemKey));

  const auto skin = SkinInfoSystem::FindSkin(selectedItemKey);
  const std::string statKey = skin ? skin->StatKey : "";
  TextOf(TextEnum::Set_Stat_Effect_value).GetObject().Parent()->SetActive(!statKey.empty());
  TextOf(TextEnum::Set_Stat_Effect_value).SetText(LiveText::Of([statKey] {
    return GetWord::Key("Lang_Skin_Popup_UI_Equip_Stat_Effect") + " " +
           StatInfoSystem::GetStatEffectTextFromFirstStatAndNoCalculation(statKey);
  }));

  Object& avatar = ObjectOf(GetObjectEnum::Get_Avatar);
  SkinView::TryOn(avatar, selectedItemKey);
  avatar.Get<ClipPlayer>()->SetTrigger("OnAttackNormal");
  FillButtons();
}

void SkinPopupUIManager::FillButtons() {
  const bool isOwned = SkinCheckSystem::IsHaveInventory(selectedItemKey);
  const bool isWorn = SkinCheckSystem::IsEquip(selectedItemKey);
  const auto skin = SkinInfoSystem::FindSkin(selectedItemKey);
  const bool canBeMade = skin && skin->IsMadeByPlayer && CheckOpen::IsFeatureEnabled(FeatureGateEnum::SkinMakerUi);
  const bool isSold = !isOwned && !canBeMade && ShopOfferSystem::WhereIsItem(selectedItemKey);
  const bool isDefault = skin && skin->IndexNo == 0;
  const auto show = [this](ButtonEnum button, bool isShown) { ButtonOf(button).GetObject().SetActive(isShown); };
  show(ButtonEnum::Button_Equip, isOwned && !isWorn);
  show(ButtonEnum::Button_Un_Equip, isWorn && !isDefault);
  show(ButtonEnum::Button_Skin_Maker, !isOwned && canBeMade);
  show(ButtonEnum::Button_Shop, isSold);
  TextOf(TextEnum::Set_Worn).GetObject().SetActive(isWorn);
  TextOf(TextEnum::Set_Worn).SetText(GetWord::Key("Lang_Equipment_Inventory_UI_Worn"));
  TextOf(TextEnum::Set_Way).GetObject().SetActive(!isOwned && !canBeMade && !isSold);
  TextOf(TextEnum::Set_Way).SetText(GetWord::Key("Lang_Skin_Popup_UI_Not_For_Making"));
  ButtonOf(ButtonEnum::Button_Left).Interactable = !NeighbourKey(-1).empty();
  ButtonOf(ButtonEnum::Button_Right).Interactable = !NeighbourKey(1).empty();
}

void SkinPopupUIManager::OnShowNeighbour(int direction) {
  const std::string neighbour = NeighbourKey(direction);
  if (neighbour.empty()) return;
  selectedItemKey = neighbour;
  OnRefreshUI();
}

std::string SkinPopupUIManager::NeighbourKey(int direction) const {
  const std::vector<std::string> all = SkinInfoSystem::GetShownKeyList(GetItemType::Get(selectedItemKey));
  const auto found = std::ranges::find(all, selectedItemKey);
  const auto place =
      (found == all.end() ? -1 : found - all.begin()) + direction;  // a hidden one stands before the first
  return place >= 0 && place < std::ssize(all) ? all[static_cast<size_t>(place)] : "";
}

void SkinPopupUIManager::OnEquipButtonClick() {
  if (!SkinEquipSystem::OnEquip(selectedItemKey)) return;
  OnCloseUI();
}

void SkinPopupUIManager::OnUnEquipButtonClick() {
  SkinEquipSystem::OnUnEquip(GetItemType::Get(selectedItemKey));
  OnCloseUI();
}

void SkinPopupUIManager::OnSkinMakerButtonClick() {
  OnCloseUI();
  SkinMakerUIMgr->OnOpenUI(selectedItemKey);
}

void SkinPopupUIManager::OnShopButtonClick() {
  const auto where = ShopOfferSystem::WhereIsItem(selectedItemKey);
  MenuEntrySystem::OnGo("Shop_Button");
  if (where && ShopInventoryUIMgr.IsOpen()) ShopInventoryUIMgr->OnShowTab(*where);
}

}  // namespace Tovalen
