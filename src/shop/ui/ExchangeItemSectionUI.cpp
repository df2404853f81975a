#include "shop/ui/ExchangeItemSectionUI.h"

#include "common/ui/ButtonExtension.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "shop/ShopOffers.h"
#include "shop/ui/ShopInventoryUI.h"

namespace Tovalen {

Screen<ExchangeItemSectionUIManager> ExchangeItemSectionUIMgr{"ExchangeItemSectionUI"};

void ExchangeItemSectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ExchangeItemSectionUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Amount_Down).Click.Add(this, [this] { OnMoveAmount(-1); });
  ButtonOf(ButtonEnum::Button_Amount_Up).Click.Add(this, [this] { OnMoveAmount(1); });
  ButtonExtension::OnAddButtonRepeat(ButtonOf(ButtonEnum::Button_Amount_Down));
  ButtonExtension::OnAddButtonRepeat(ButtonOf(ButtonEnum::Button_Amount_Up));
  ObjectOf(GetObjectEnum::Get_Price)
      .Find("Buy_Button")
      ->Get<Button>()
      ->Click.Add({this, &ExchangeItemSectionUIManager::OnApply});
  ObjectOf(GetObjectEnum::Get_Amount_Slider)
      .Get<Slider>()
      ->Changed.Add({this, &ExchangeItemSectionUIManager::OnAmountChange});
}

void ExchangeItemSectionUIManager::OnOpenUI(const std::string& shopKey) {
  const int64_t most = MileageUseSystem::GetMostTimes(shopKey);
  if (most < 1) return;
  selectedShopKey = shopKey;
  TextOf(TextEnum::Set_Item_Name).SetText(GetWord::ItemName(MileageUseSystem::GetGoods(shopKey).begin()->ItemKey));
  Slider& slider = *ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>();
  slider.SetRange(0, static_cast<float>(most));
  slider.SetValue(static_cast<float>(most));
  OnAmountChange();
  ShowPopup({this, &ExchangeItemSectionUIManager::OnCloseUI});
}

void ExchangeItemSectionUIManager::OnCloseUI() {
  HidePopup({this, &ExchangeItemSectionUIManager::OnCloseUI});
}

void ExchangeItemSectionUIManager::OnMoveAmount(int by) {
  ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>()->SetValue(static_cast<float>(selectedAmount + by));
}

void ExchangeItemSectionUIManager::OnAmountChange() {
  selectedAmount = std::llround(ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>()->Value());
  const ItemInventoryStruct goods = *MileageUseSystem::GetGoods(selectedShopKey).begin();
  const ItemInventoryStruct price = *MileageUseSystem::GetPrice(selectedShopKey).begin();
  Kit::Fill(ObjectOf(GetObjectEnum::Get_Item), Kit::ItemOf(goods.ItemKey, goods.Amount * selectedAmount));
  TextOf(TextEnum::Set_Amount).SetText("×" + FormatNumber(selectedAmount, "#,##0"));
  Object& apply = ObjectOf(GetObjectEnum::Get_Price);
  Kit::Fill(apply, Kit::Price{.ItemKey = price.ItemKey, .Amount = price.Amount * selectedAmount});
  apply.Find("Buy_Button")->Get<Button>()->Interactable = selectedAmount > 0;
}

void ExchangeItemSectionUIManager::OnApply() {
  if (selectedAmount < 1) return;
  ShopInventoryUIMgr->OnUseMileage(selectedShopKey, selectedAmount);
  OnCloseUI();
}

}  // namespace Tovalen
