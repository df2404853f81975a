#include "shop/ui/ShopAdRemovePopupUI.h"

#include "common/GetDataRealTime.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "progress/MenuEntries.h"
#include "shop/ShopInfo.h"
#include "shop/ShopOffers.h"

namespace Tovalen {

Screen<ShopAdRemovePopupUIManager> ShopAdRemovePopupUIMgr{"ShopAdRemovePopupUI"};

namespace {

constexpr std::string_view AdRemoval = "Shop_Package_Ad_Remove";

}  // namespace

void ShopAdRemovePopupUIManager::OnInit() {
  constexpr float size = 164;
  ButtonOf(ButtonEnum::Button_Back_Wall_Close).Click.Add({this, &ShopAdRemovePopupUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Ad_Remove_Purchase)
      .Click.Add({this, &ShopAdRemovePopupUIManager::OnAdRemovePurchaseButtonClick});
  atOnce.Make(SlotContentOf(SlotContentEnum::Slot_Content_Immediately_Reward), size);
  daily.Make(SlotContentOf(SlotContentEnum::Slot_Content_Daily_Post), size);
  MenuEntrySystem::ShowWhile("Button_Ad_Remove_Window", [] { return !GetDataRealTime.IsAdPass; });
}

void ShopAdRemovePopupUIManager::OnOpenUI() {
  const ShopPackageInfo* info = ShopInfoSystem::GetShopAllPackageInfo(AdRemoval);
  if (GetDataRealTime.IsAdPass || !info) return;
  atOnce.Show(ItemPackSystem::GetItemPackList(info->Product_Pack_Key));
  daily.Show(ItemPackSystem::GetItemPackList("Pack_Post_Ad_Remove_Plus_Daily"));
  ObjectOf(GetObjectEnum::Get_Mileage_Panel).SetActive(!info->Reward_Pack_Key.empty());
  TextOf(TextEnum::Set_Mileage_Amount)
      .SetText("+" + FormatNumber(ItemPackSystem::GetFirstItemAmount(info->Reward_Pack_Key), "#,###"));
  TextOf(TextEnum::Set_Price).SetText(PurchasePriceTextSystem::GetPriceText(AdRemoval));
  ShowPopup({this, &ShopAdRemovePopupUIManager::OnCloseUI});
}

void ShopAdRemovePopupUIManager::OnCloseUI() {
  HidePopup({this, &ShopAdRemovePopupUIManager::OnCloseUI});
}

void ShopAdRemovePopupUIManager::OnAdRemovePurchaseButtonClick() {
  OnCloseUI();
  if (!GetDataRealTime.IsAdPass) ShopOfferSystem::OnPackagePurchaseButton(std::string(AdRemoval));
}

}  // namespace Tovalen
