#include "shop/ui/ShopInventoryUI.h"

#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/PostRecords.h"
#include "engine/Number.h"
#include "engine/ui/UIRect.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "post/PostTable.h"
#include "post/Postbox.h"
#include "post/ui/PostBoxUI.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSync.h"
#include "server/EventLog.h"
#include "shop/MonthlyCards.h"
#include "shop/Purchase.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"
#include "shop/ShopOffers.h"
#include "shop/ui/ExchangeItemSectionUI.h"

namespace Tovalen {

Screen<ShopInventoryUIManager> ShopInventoryUIMgr{"ShopInventoryUI"};

namespace ShopInventoryUI {
namespace {

using Manager = ShopInventoryUIManager;
using AdRemoval = PostAdRemoveDailySendSystem;

constexpr float SceneWay = 300, CardWay = 30;
constexpr double SceneSeconds = 0.25, CardSeconds = 0.2, SecondsBetweenCards = 0.04;

struct ShopTab {
  std::string_view Name;  // of its button and its contents
  std::string_view InfoKey, Caption, Picture;
  NewIconObjectEnum Dot;
  Manager::GetObjectEnum Scene;
  float BubbleX;  // beside who speaks
  const Period* Reset;
};
// The first of ShopCategoryEnum, in their order.
constexpr ShopTab AllTabs[] = {
    {"Package_Limited", "Shop_Package_Limited", "Package", "🎁", NewIconObjectEnum::Shop_Inventory_Tab_Limit_Package,
     Manager::GetObjectEnum::Get_Scene_Package_Limited, 420, nullptr},
    {"Package_Special", "Shop_Package_Daily", "Package_Term", "🗓️",
     NewIconObjectEnum::Shop_Inventory_Tab_Term_Package, Manager::GetObjectEnum::Get_Scene_Package_Special, 216,
     &Period::Day},
    {"Monthly", "Shop_Monthly", "Monthly", "🌙", NewIconObjectEnum::None, Manager::GetObjectEnum::Get_Scene_Monthly, 230,
     nullptr},
    {"Mileage", "Shop_Mileage", "Mileage", "Item_Mileage", NewIconObjectEnum::None,
     Manager::GetObjectEnum::Get_Scene_Mileage, 230, &Period::Week},
};

// Each heap of diamonds lies on a richer ground than the one before.
constexpr std::string_view Grounds[] = {"grade2", "grade3", "grade7", "grade4", "grade8", "grade5"};

const ShopPackageInfo& InfoOf(const std::string& key) {
  return ShopSTO::GetInstance().ShopAllPackageDic.at(key);
}

// Blank ones are hidden; a slot needn't have it.
void Write(const UIBase& slot, std::string_view name, const LiveText& words) {
  Text* const* text = slot.TextUIDic.Find(name);
  if (!text) return;
  (*text)->SetText(words);
  (*text)->GetObject().SetActive(!words.empty());
}

LiveText LimitText(const ShopPackageInfo& info, const OfferRow& row) {
  if (info.Purchase_Limit_Language_Key.empty()) return {};
  return GetWord::Key(info.Purchase_Limit_Language_Key,
                      {row.Left, PurchaseDataInfoSystem::GetTotalLimitCount(row.Key)});
}

LiveText PriceText(const ShopPackageInfo& info, const OfferRow& row) {
  if (info.Purchase_Type == PurchaseEnum::Cash) return row.Price;
  if (row.WaitSeconds > 0) return GetDateTime::GetSecondsToMs(row.WaitSeconds);
  if (!row.IsForFilm) return GetWord::Key("Lang_Shop_Inventory_Button_Free");
  return LiveText::Of([] { return "<picture=📺> " + GetWord::Key("Lang_Shop_Inventory_Button_Ad"); });
}

OfferRow RowOfOffer(const std::string& key) {
  const ShopPackageInfo& info = InfoOf(key);
  const int64_t total = PurchaseDataInfoSystem::GetTotalLimitCount(key);
  OfferRow row{.Key = key, .Left = std::max<int64_t>(total - PurchaseDataInfoSystem::GetCurrentLimitCount(key), 0)};
  if (info.Purchase_Type == PurchaseEnum::Cash) row.Price = PurchasePriceTextSystem::GetPriceText(key);
  row.IsForFilm = info.Purchase_Type == PurchaseEnum::Ad && !GetDataRealTime.IsAdPass;
  const bool isOver = ShopOfferSystem::IsOver(key);  // then there is nothing to wait for
  if (!isOver) row.WaitSeconds = static_cast<int>(std::ceil(ShopOfferSystem::GetAdWaitSeconds(key)));
  row.IsOn = !isOver && row.WaitSeconds == 0;
  if (info.Purchase_Type == PurchaseEnum::Mileage) row.IsOn = MileageUseSystem::GetMostTimes(key) > 0;
  return row;
}

std::vector<OfferRow> RowsOf(ShopCategoryEnum category, const std::function<bool(const std::string&)>& isWanted = {}) {
  std::vector<OfferRow> rows;
  for (const std::string& key : ShopOfferSystem::GetOffers(category)) {
    if (!isWanted || isWanted(key)) rows.push_back(RowOfOffer(key));
  }
  return rows;
}

void MakeGoods(SlotList<UIBase, ItemInventoryStruct>& goods, const UIBase& slot, std::string_view content) {
  if (Object* const* parent = slot.SlotContentUIDic.Find(content)) {
    goods.Make("ItemSlot", **parent, nullptr, [](UIBase& item, const ItemInventoryStruct& row) {
      Kit::Fill(item.GetObject(), Kit::ItemOf(row.ItemKey, row.Amount > 1 ? row.Amount.Get() : 0));
      item.GetObject().Find("Item_Button")->Get<Button>()->Click.Replace(&item, [key = row.ItemKey] {
        Alert::ItemInfo::Key(key);
      });
    });
  }
}

void ShowGoods(SlotList<UIBase, ItemInventoryStruct>& goods, std::string_view packKey) {
  goods.Show(ItemPackSystem::GetItemPackStructListBySort(packKey));
}

void FillOffer(OfferSlot& slot, const OfferRow& row) {
  const ShopPackageInfo& info = InfoOf(row.Key);
  slot.Key = row.Key;
  Write(slot, "Set_Package_Name", GetWord::Key(info.Title_Language_Key));
  const int64_t mileage = ItemPackSystem::GetFirstItemAmount(info.Reward_Pack_Key);
  Write(slot, "Set_Mileage_Amount", mileage > 0 ? "<picture=Item_Mileage> +" + FormatNumber(mileage, "#,##0") : "");
  Write(slot, "Set_Limit", LimitText(info, row));
  Write(slot, "Set_Price", PriceText(info, row));
  Button& buy = *slot.ButtonUIDic.at("Button_Purchase");
  const bool isForMoney = info.Purchase_Type == PurchaseEnum::Cash;
  const std::string_view color = !isForMoney ? "green" : info.Is_Big_Slot ? "gold" : "blue";
  buy.SetStyle(row.IsOn ? color : "off");  // a press tells why
  if (Object* const* dot = slot.GetObjectUIDic.Find("Get_New_Icon_Layer")) (*dot)->SetActive(!isForMoney && row.IsOn);
  if (slot.SlotContentUIDic.Contains("Slot_Content_Item_List")) ShowGoods(slot.Goods, info.Product_Pack_Key);
  if (row.Key == AdRemoval::ShopKey) ShowGoods(slot.Daily, AdRemoval::PackKey);
}

void FillDiamonds(OfferSlot& slot, const OfferRow& row) {
  const ShopPackageInfo& info = InfoOf(row.Key);
  FillOffer(slot, row);
  const int64_t amount = ItemPackSystem::GetFirstItemAmount(info.Product_Pack_Key);
  Write(slot, "Set_Item_Desc", GetWord::Key(info.Title_Language_Key, {FormatNumber(amount, "#,##0")}));
  slot.ImageUIDic.at("Set_Item_Icon")->SetPicture(info.Title_Icon_Address);
  for (const int step : {5, 6}) {
    slot.GetObjectUIDic.at("Get_Chest_" + std::to_string(step))->SetActive(info.Sort_Index == step);
  }
  const size_t step = std::clamp<size_t>(static_cast<size_t>(info.Sort_Index), 1, std::size(Grounds)) - 1;
  slot.GetObjectUIDic.at("Get_Ground")->Get<Image>()->SetBox(Grounds[step]);
}

// The left number of a card is that of its days.
std::vector<OfferRow> RowsOfCards() {
  std::vector<OfferRow> rows;
  for (const std::string& key : ShopSTO::GetInstance().ShopMonthlyInfoDic.Keys()) {
    if (!PurchaseManager::GetInstance().IsSold(key)) continue;
    rows.push_back({.Key = key,
                    .Price = PurchasePriceTextSystem::GetPriceText(key),
                    .Left = PurchaseMonthlyRecordSystem::GetRemainDay(key),
                    .IsOn = PurchaseMonthlyCheckSystem::IsBuyable(key)});
  }
  return rows;
}

void FillCard(OfferSlot& slot, const OfferRow& row, bool isFirstToBuy) {
  const ShopMonthlyInfo& info = ShopSTO::GetInstance().ShopMonthlyInfoDic.at(row.Key);
  const bool isForever = info.Shop_Monthly_Type == ShopMonthlyEnum::Forever;
  slot.Key = row.Key;
  Write(slot, "Set_Monthly_Name", GetWord::Key(info.Title_Language_Key));
  Write(slot, "Set_Price", row.Price);
  Write(slot, "Set_Total_Day",
        row.IsOn || isForever ? LiveText() : GetWord::Key("Lang_Shop_Inventory_UI_Month_N_Day", {row.Left}));
  Button& buy = *slot.ButtonUIDic.at("Button_Purchase");
  buy.GetObject().SetActive(row.IsOn);
  buy.SetStyle(isFirstToBuy ? "gold" : "blue");
  slot.ImageUIDic.at("Set_Banner")->SetPicture(info.Title_Banner_Address);
  slot.GetObjectUIDic.at("Get_Done")->SetActive(isForever && !row.IsOn);
  ShowGoods(slot.Goods, info.Immediately_Reward_Pack_Key);
  ShowGoods(slot.Daily, info.Daily_Reward_Pack_Key);
  slot.GetObject()
      .Find("Set_Lang_Shop_Inventory_Monthly_Slot_UI_Daily")
      ->SetActive(!info.Daily_Reward_Pack_Key.empty());
}

void FillExchange(OfferSlot& slot, const OfferRow& row) {
  const ShopPackageInfo& info = InfoOf(row.Key);
  slot.Key = row.Key;
  const ItemInventoryStruct goods = *MileageUseSystem::GetGoods(row.Key).begin();
  const ItemInventoryStruct price = *MileageUseSystem::GetPrice(row.Key).begin();
  Write(slot, "Set_Package_Name", GetWord::Key(info.Title_Language_Key));
  Write(slot, "Set_Limit", LimitText(info, row));
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), Kit::ItemOf(goods.ItemKey, goods.Amount));
  Object& button = *slot.GetObject().Find("Slot_Price");
  Kit::Fill(button, Kit::Price{.ItemKey = price.ItemKey, .Amount = price.Amount});
  button.Find("Buy_Button")->Get<Button>()->SetStyle(ShopOfferSystem::IsOver(row.Key) ? "off" : "blue");
}

// What costs nothing, or a film, and is still to be had.
bool IsGift(const std::string& key) {
  return InfoOf(key).Purchase_Type != PurchaseEnum::Cash && !ShopOfferSystem::IsOver(key);
}

}  // namespace
}  // namespace ShopInventoryUI

using namespace ShopInventoryUI;

void ShopInventoryUIManager::OnGameStart() {
  using Dot = NewIconObjectEnum;
  AlarmManager::LightWhile(
      Dot::Shop_Inventory_Tab_Limit_Package,
      [] { return ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum::PackageLimited); }, DotFor::Gift);
  AlarmManager::LightWhile(
      Dot::Shop_Inventory_Tab_Term_Package,
      [] {
        return ShopDailyGiftSystem::IsCanClaimShopInventorySpecialDailyReward() ||
               ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum::PackageSpecial) ||
               ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum::Diamond);
      },
      DotFor::Gift);
  AlarmManager::LightWithAny(Dot::GlobalMenu_Shop,
                             {Dot::Shop_Inventory_Tab_Limit_Package, Dot::Shop_Inventory_Tab_Term_Package});
}

void ShopInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ShopInventoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Daily_Reward).Click.Add(this, [this] {
    ShopDailyGiftSystem::OnClickDailyReward();
    OnRefreshUI();
  });
  ShowItemAmount(TextOf(TextEnum::Set_Mileage_Amount), "Item_Mileage");
  ShowItemAmount(TextOf(TextEnum::Set_Diamond_Amount), "Item_Diamond");
  OnMakeLists();

  std::vector<Tab> tabs;
  for (const ShopTab& tab : AllTabs) {
    tabs.push_back({.Key = "Tab_Button_" + std::string(tab.Name),
                    .Name = GetWord::Key("Lang_Shop_Inventory_UI_Tab_Button_" + std::string(tab.Caption)),
                    .Picture = std::string(tab.Picture),
                    .Dot = tab.Dot,
                    .IsDue = [dot = tab.Dot] { return AlarmManager::IsDue(dot); },
                    .Shows = "Tab_Content_" + std::string(tab.Name)});
  }
  GetTabs().Changed.Add({this, &ShopInventoryUIManager::OnTabChosen});
  GetTabs().Show(std::move(tabs));
  UpdateWhileShown(GetObject(), 1, {this, &ShopInventoryUIManager::OnRefreshUI});
}

void ShopInventoryUIManager::OnMakeLists() {
  const auto make = [this](OfferList& list, std::string_view slotName, SlotContentEnum content,
                           void (*fill)(OfferSlot&, const OfferRow&)) {
    const auto prepare = [this](OfferSlot& slot) {
      MakeGoods(slot.Goods, slot, "Slot_Content_Item_List");
      MakeGoods(slot.Daily, slot, "Slot_Content_Daily");
      slot.ButtonUIDic.at("Button_Purchase")->Click.Add(&slot, [this, &slot] { OnOfferButton(slot); });
    };
    list.Make(slotName, SlotContentOf(content), prepare, fill);
  };
  make(gifts, "ShopInventoryGiftSlotUI", SlotContentEnum::Slot_Content_Gift, &FillOffer);
  make(dailyGifts, "ShopInventoryGiftSlotUI", SlotContentEnum::Slot_Content_Daily_Gift, &FillOffer);
  make(adRemoval, "ShopInventoryAdRemoveSlotUI", SlotContentEnum::Slot_Content_Ad_Remove, &FillOffer);
  make(bigOffers, "ShopInventoryPackageBigListSlotUI", SlotContentEnum::Slot_Content_Package_Limited_Big, &FillOffer);
  make(offers, "ShopInventoryPackageListSlotUI", SlotContentEnum::Slot_Content_Package_Limited, &FillOffer);
  make(diamonds, "ShopInventoryItemSlotUI", SlotContentEnum::Slot_Content_Item, &FillDiamonds);
  make(bigDailyOffers, "ShopInventoryPackageBigListSlotUI", SlotContentEnum::Slot_Content_Package_Special_Big,
       &FillOffer);
  make(dailyOffers, "ShopInventoryPackageListSlotUI", SlotContentEnum::Slot_Content_Package_Special, &FillOffer);
  cards.Make(
      "ShopInventoryMonthlySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Monthly),
      [this](OfferSlot& slot) {
        MakeGoods(slot.Goods, slot, "Slot_Content_Item_List");
        MakeGoods(slot.Daily, slot, "Slot_Content_Daily");
        slot.ButtonUIDic.at("Button_Purchase")->Click.Add(&slot, [this, &slot] { OnBuyCard(slot.Key); });
      },
      [this](OfferSlot& slot, const OfferRow& row) {
        const auto first = std::ranges::find(cards.Rows(), true, &OfferRow::IsOn);
        FillCard(slot, row, first != cards.Rows().end() && first->Key == row.Key);
      });
  exchanges.Make(
      "ShopInventoryMileageSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Mileage),
      [this](OfferSlot& slot) {
        Object& object = slot.GetObject();
        object.Find("Slot_Price")->Find("Buy_Button")->Get<Button>()->Click.Add(&slot, [this, &slot] {
          OnExchangeButton(slot.Key);
        });
        object.Find("Slot_Item")
            ->Find("Item_Button")
            ->Get<Button>()
            ->Click.Add(
                {&slot, [&slot] { Alert::ItemInfo::Key(MileageUseSystem::GetGoods(slot.Key).begin()->ItemKey); }});
      },
      &FillExchange);
}

TabRow& ShopInventoryUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

void ShopInventoryUIManager::OnOpenUI() {
  lastLetter = GetData::PlayerPostData().PostUniqueNo;
  hasDailyGift = false;
  PurchaseListMileageClearSystem::OnFirstLimitDayAndNoneClear();
  ShowScreen({this, &ShopInventoryUIManager::OnCloseUI});
  OnShowTab(ShopCategoryEnum::PackageLimited);
}

void ShopInventoryUIManager::OnShowTab(ShopCategoryEnum category) {
  GetTabs().Choose(GetTabs().Rows().at(static_cast<size_t>(category)).Key);
  OnTabChosen();
}

void ShopInventoryUIManager::OnCloseUI() {
  if (!IsOpen) return;
  HideScreen({this, &ShopInventoryUIManager::OnCloseUI});
  if (!spent.empty()) {
    ServerEventLogSystem::OnMileageUseLog(ItemDataConverterSystem::GetItemListToStr(spent),
                                          ItemDataConverterSystem::GetItemListToStr(received));
    spent = received = {};
  }
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->OnFlushSoon();
  const bool isLetterDue = hasDailyGift || PostCheckSystem::IsHaveShopPostInPostbox(lastLetter);
  if (isLetterDue && !PostBoxUIMgr.IsOpen()) PostBoxUIMgr->OnOpenUI();
}

Object* ShopInventoryUIManager::FindNextPress() const {
  const Button& daily = ButtonOf(ButtonEnum::Button_Daily_Reward);
  if (daily.CanBePressed()) return &daily.GetObject();
  for (const OfferList* list : {&gifts, &dailyGifts, &diamonds, &offers, &dailyOffers}) {
    const auto gift = std::ranges::find_if(
        list->Rows(), [](const OfferRow& row) { return row.IsOn && row.Price.empty() && !row.IsForFilm; });
    if (gift == list->Rows().end()) continue;
    const OfferSlot* slot = list->Slots()[static_cast<size_t>(gift - list->Rows().begin())];
    if (slot->GetObject().IsActiveInHierarchy()) return &slot->ButtonUIDic.at("Button_Purchase")->GetObject();
  }
  return GetTabs().FindDue();
}

void ShopInventoryUIManager::OnTabChosen() {
  const size_t chosen = GetTabs().ChosenIndex();
  for (const ShopTab& tab : AllTabs) ObjectOf(tab.Scene).SetActive(&tab == &AllTabs[chosen]);
  const ShopInfo& info = ShopSTO::GetInstance().ShopInfoDic.at(AllTabs[chosen].InfoKey);
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(info.Title_Language_Key));
  TextOf(TextEnum::Set_Notice).SetText(GetWord::Key(info.Notice_Language_Key));
  ImageOf(ImageEnum::Set_Banner).SetPicture(info.Banner_Address);
  UIRect& bubble = *UIRect::Of(ObjectOf(GetObjectEnum::Get_Bubble));
  bubble.Offset.X = AllTabs[chosen].BubbleX;
  bubble.MarkDirty();
  onTop.clear();
  for (const ShopCategoryEnum category : {ShopCategoryEnum::PackageLimited, ShopCategoryEnum::PackageSpecial}) {
    std::ranges::copy_if(ShopOfferSystem::GetOffers(category), std::back_inserter(onTop), &IsGift);
  }
  OnRefreshUI();
  OnComeIn();
}

void ShopInventoryUIManager::OnComeIn() {
  Object& scene = ObjectOf(AllTabs[GetTabs().ChosenIndex()].Scene);
  Tween::KillAll(scene);
  UIRect::Of(scene)->Offset = {SceneWay, 0};
  Tween::Offset(scene, {}, SceneSeconds);
  int order = 0;
  for (const OfferList* list : {&gifts, &dailyGifts, &adRemoval, &bigOffers, &offers, &diamonds, &bigDailyOffers,
                                &dailyOffers, &cards, &exchanges}) {
    for (OfferSlot* slot : list->Slots()) {
      if (!slot->GetObject().IsActiveInHierarchy()) continue;
      Tween::KillAll(slot->GetObject());
      UIRect::Of(slot->GetObject())->Offset = {0, CardWay};
      Tween::Offset(slot->GetObject(), {}, CardSeconds).SetDelay(SecondsBetweenCards * order++);
    }
  }
}

void ShopInventoryUIManager::OnRefreshUI() {
  using enum ShopCategoryEnum;
  OnRefreshTimer();
  const auto isOnTop = [this](const std::string& key) { return std::ranges::find(onTop, key) != onTop.end(); };
  const auto isPlain = [&](const std::string& key) { return key != AdRemoval::ShopKey && !isOnTop(key); };
  const auto isBig = [&](const std::string& key) { return isPlain(key) && InfoOf(key).Is_Big_Slot; };
  const auto isSmall = [&](const std::string& key) { return isPlain(key) && !InfoOf(key).Is_Big_Slot; };
  const auto tab = static_cast<ShopCategoryEnum>(GetTabs().ChosenIndex());
  std::vector<const OfferList*> shown;
  const auto show = [&shown](OfferList& list, std::vector<OfferRow> rows) {
    if (rows != list.Rows()) list.Show(std::move(rows));
    shown.push_back(&list);
  };
  if (tab == PackageLimited) {
    show(gifts, RowsOf(PackageLimited, isOnTop));
    show(adRemoval, RowsOf(PackageLimited, [](const auto& key) { return key == AdRemoval::ShopKey; }));
    show(bigOffers, RowsOf(PackageLimited, isBig));
    show(offers, RowsOf(PackageLimited, isSmall));
  }
  if (tab == PackageSpecial) {
    show(diamonds, RowsOf(Diamond));
    show(dailyGifts, RowsOf(PackageSpecial, isOnTop));
    show(bigDailyOffers, RowsOf(PackageSpecial, isBig));
    show(dailyOffers, RowsOf(PackageSpecial, isSmall));
  }
  if (tab == Monthly) show(cards, RowsOfCards());
  if (tab == Mileage) show(exchanges, RowsOf(Mileage));
  ObjectOf(GetObjectEnum::Get_Empty_Layer).SetActive(std::ranges::all_of(shown, [](const OfferList* list) {
    return list->Rows().empty();
  }));
  ButtonOf(ButtonEnum::Button_Daily_Reward)
      .GetObject()
      .SetActive(tab == PackageSpecial && ShopDailyGiftSystem::IsCanClaimShopInventorySpecialDailyReward());
}

void ShopInventoryUIManager::OnRefreshTimer() {
  const Period* reset = AllTabs[GetTabs().ChosenIndex()].Reset;
  Text& timer = TextOf(TextEnum::Set_Reset_Timer);
  timer.GetObject().SetActive(reset != nullptr);
  if (!reset) return;
  const double left = (reset->GetEnd() - GetDateTime::GetServerTime()).TotalSeconds();
  timer.SetText("⏱️ " + GetDateTime::GetSecondsToDayHmOrHm(left));
}

void ShopInventoryUIManager::OnOfferButton(const OfferSlot& slot) {
  const Vec2 place = UIRect::Of(slot.GetObject())->ScreenRect().Center();
  const bool isDiamonds = ShopSTO::GetInstance().ShopDiamondDic.Contains(slot.Key);
  const auto show = [this, place, isDiamonds, key = slot.Key] {
    if (isDiamonds) Kit::FlyToCounter("Item_Diamond", place, TextOf(TextEnum::Set_Diamond_Amount).GetObject());
    hasDailyGift |= key == AdRemoval::ShopKey && PurchaseCheckSystem::IsPurchased(key);
    OnRefreshUI();
  };
  ShopOfferSystem::OnPackagePurchaseButton(slot.Key, {this, show});
}

void ShopInventoryUIManager::OnBuyCard(const std::string& monthlyKey) {
  if (!PurchaseMonthlyCheckSystem::IsBuyable(monthlyKey)) {
    return Alert::FlowNotice::Key("Lang_Shop_Inventory_Alert_Monthly_Already_Paid");
  }
  PurchaseManager::GetInstance().OnPurchase(monthlyKey, {this, [this] {
                                                           hasDailyGift = true;
                                                           OnRefreshUI();
                                                         }});
}

void ShopInventoryUIManager::OnExchangeButton(const std::string& shopKey) {
  if (MileageUseSystem::IsUseSlider(shopKey) && MileageUseSystem::GetMostTimes(shopKey) > 1) {
    return ExchangeItemSectionUIMgr->OnOpenUI(shopKey);
  }
  OnUseMileage(shopKey, 1);
}

void ShopInventoryUIManager::OnUseMileage(const std::string& shopKey, int64_t times) {
  if (!MileageUseSystem::OnUseMileage(shopKey, times)) return;
  PlaySound("Sound_Item_Upgrade");
  for (const ItemInventoryStruct& item : MileageUseSystem::GetPrice(shopKey, times))
    spent.Add(item.ItemKey, item.Amount);
  for (const ItemInventoryStruct& item : MileageUseSystem::GetGoods(shopKey, times)) {
    received.Add(item.ItemKey, item.Amount);
  }
  if (IsOpen) OnRefreshUI();
}

}  // namespace Tovalen
