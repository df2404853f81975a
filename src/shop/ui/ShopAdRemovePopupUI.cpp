#include "common/GetDataRealTime.h"
#include "common/ui/Screen.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/RewardRow.h"
#include "post/PostTable.h"
#include "progress/MenuEntries.h"
#include "shop/ShopInfo.h"
#include "shop/ShopOffers.h"

namespace Tovalen {
namespace {

// What the removal of ads brings, for who still watches them.
class ShopAdRemovePopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Wall_Close, Button_Ad_Remove_Purchase)
  WIDGETS(TextEnum, Set_Mileage_Amount, Set_Price)
  WIDGETS(SlotContentEnum, Slot_Content_Immediately_Reward, Slot_Content_Daily_Post)
  WIDGETS(GetObjectEnum, Get_Mileage_Panel)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnAdRemovePurchaseButtonClick();

  RewardRow atOnce, daily;
};

Screen<ShopAdRemovePopupUIManager> ShopAdRemovePopupUIMgr{"ShopAdRemovePopupUI"};

using AdRemoval = PostAdRemoveDailySendSystem;

void ShopAdRemovePopupUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Button_Ad_Remove_Window", [] { return !GetDataRealTime.IsAdPass; });
}

void ShopAdRemovePopupUIManager::OnInit() {
  constexpr float size = 164;
  ButtonOf(ButtonEnum::Button_Back_Wall_Close).Click.Add({this, &ShopAdRemovePopupUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Ad_Remove_Purchase)
      .Click.Add({this, &ShopAdRemovePopupUIManager::OnAdRemovePurchaseButtonClick});
  atOnce.Make(SlotContentOf(SlotContentEnum::Slot_Content_Immediately_Reward), size);
  daily.Make(SlotContentOf(SlotContentEnum::Slot_Content_Daily_Post), size);
}

void ShopAdRemovePopupUIManager::OnOpenUI() {
  const ShopPackageInfo* info = ShopInfoSystem::GetShopAllPackageInfo(AdRemoval::ShopKey);
  if (GetDataRealTime.IsAdPass || !info) return;
  atOnce.Show(ItemPackSystem::GetItemPackList(info->Product_Pack_Key));
  daily.Show(ItemPackSystem::GetItemPackList(AdRemoval::PackKey));
  ObjectOf(GetObjectEnum::Get_Mileage_Panel).SetActive(!info->Reward_Pack_Key.empty());
  TextOf(TextEnum::Set_Mileage_Amount)
      .SetText("+" + FormatNumber(ItemPackSystem::GetFirstItemAmount(info->Reward_Pack_Key), "#,###"));
  TextOf(TextEnum::Set_Price).SetText(PurchasePriceTextSystem::GetPriceText(AdRemoval::ShopKey));
  ShowPopup({this, &ShopAdRemovePopupUIManager::OnCloseUI});
}

void ShopAdRemovePopupUIManager::OnCloseUI() {
  HidePopup({this, &ShopAdRemovePopupUIManager::OnCloseUI});
}

void ShopAdRemovePopupUIManager::OnAdRemovePurchaseButtonClick() {
  OnCloseUI();
  if (!GetDataRealTime.IsAdPass) ShopOfferSystem::OnPackagePurchaseButton(std::string(AdRemoval::ShopKey));
}

}  // namespace
}  // namespace Tovalen
