#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/records/PostRecords.h"
#include "data/records/ShopRecords.h"
#include "data/records/TitleRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "post/PostClaim.h"
#include "post/Postbox.h"
#include "post/ui/PostBoxUI.h"
#include "services/local/LocalServices.h"
#include "shop/MonthlyCards.h"
#include "shop/PurchaseGoods.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"
#include "shop/ShopOffers.h"
#include "shop/ui/ShopInventoryUI.h"

namespace Tovalen {
namespace {

struct ShopTest : GameFixture {
  void SetUp() override {
    Start();
    StartPlaying();
    Run(1);
  }
  static void On(int year, int month, int day) { GetDataRealTime.ServerDateTime = DateTime::Of(year, month, day, 12); }
};

TEST_F(ShopTest, LimitsEndWithTheirPeriod) {
  On(2027, 12, 29);  // the Wednesday of a week that belongs to the old year and ends in the new one
  const std::string week = "Shop_Package_Miner", month = "Shop_Package_Blanket";
  PurchaseDataInfoSystem::SetAddPurchaseRecord(week, 3);
  PurchaseDataInfoSystem::SetAddPurchaseRecord(month, 2);
  EXPECT_TRUE(PurchaseCheckSystem::IsLimitOver(week) && PurchaseCheckSystem::IsLimitOver(month));
  On(2028, 1, 2);
  EXPECT_TRUE(PurchaseCheckSystem::IsLimitOver(week));
  EXPECT_FALSE(PurchaseCheckSystem::IsLimitOver(month));
  On(2028, 1, 3);
  EXPECT_FALSE(PurchaseCheckSystem::IsLimitOver(week));

  const auto claim = [](int month, int day) {
    On(2027, month, day);
    ShopFreeRecordSystem::OnSetFreePurchaseAndClaim("Shop_Package_Gift");
  };
  claim(1, 30), claim(1, 31), claim(2, 1);  // Saturday, Sunday, Monday
  const ShopFreeClaimRowData& row = GetData::PlayerPurchaseData().ShopFreeClaimList.front();
  EXPECT_EQ(std::vector({row.DailyCount.Get(), row.WeeklyCount.Get(), row.MonthlyCount.Get(), row.TotalCount.Get()}),
            std::vector({1, 1, 1, 3}));
}

TEST_F(ShopTest, ACardPaysEachDayAlsoThoseThatWereMissed) {
  const std::string card = "Shop_Monthly_Moonlight";
  const auto letters = [] { return PostInfoSystem::GetPostListByCheckEndDate().size(); };
  On(2027, 6, 1);
  size_t before = letters();
  PurchaseMonthlyRecordSystem::OnPurchase(card);
  EXPECT_EQ(letters() - before, 1);
  EXPECT_EQ(PurchaseMonthlyRecordSystem::GetRemainDay(card), 29);
  On(2027, 6, 5);
  before = letters();
  PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost();
  PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost();
  EXPECT_EQ(letters() - before, 4);
  EXPECT_EQ(PurchaseMonthlyRecordSystem::GetRemainDay(card), 25);
  EXPECT_FALSE(PurchaseMonthlyCheckSystem::IsBuyable(card));
  On(2027, 7, 20);
  PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost();
  EXPECT_TRUE(PurchaseMonthlyCheckSystem::IsBuyable(card));

  PurchaseMonthlyRecordSystem::OnPurchase("Shop_Monthly_Founder");
  const int last = GetData::PlayerPostData().PostUniqueNo;
  On(2027, 10, 28);  // a hundred days later
  PurchaseMonthlyNotClaimProcessSystem::OnSendMonthlyDailyPost();
  EXPECT_EQ(GetData::PlayerPostData().PostUniqueNo - last, 100);
}

TEST_F(ShopTest, ALetterPaysWhatWasBoughtAndACardForEverOnlyOnce) {
  const auto amount = [](std::string_view item) { return ItemInventoryRecordSystem::GetItemAmount(item); };
  PostClaimSystem::OnAllClaimPosts();
  ShopInventoryUIMgr->OnOpenUI();
  PurchaseGoods::OfOrder("Shop_Package_Traveller", "")->Change();  // it comes by mail
  ShopInventoryUIMgr->OnCloseUI();
  EXPECT_TRUE(PostBoxUIMgr.IsOpen());
  EXPECT_EQ(amount("Item_Dungeon_Key"), 0);
  PostClaimSystem::OnAllClaimPosts();
  EXPECT_EQ(amount("Item_Dungeon_Key"), InPack("Pack_Shop_Traveller", "Item_Dungeon_Key"));
  EXPECT_EQ(GetData::PlayerPurchaseData().PurchaseRecordList.size(), 1);

  const std::pair<std::string, int64_t> cards[] = {{"Shop_Monthly_Moonlight", 2 * InPack("Pack_Shop_Moonlight")},
                                                   {"Shop_Monthly_Founder", InPack("Pack_Shop_Founder")}};
  for (const auto& [card, diamonds] : cards) {
    const int64_t before = amount("Item_Diamond");
    for (int letter = 0; letter < 2; ++letter) {
      PostRecordSystem::OnAddPrivateShopItemToPost("A present", card);
      const int no = GetData::PlayerPostData().PostUniqueNo;
      EXPECT_TRUE(PostClaimSystem::OnClaimPost(no));
    }
    EXPECT_EQ(amount("Item_Diamond") - before, diamonds) << card;
  }
  EXPECT_EQ(PurchaseMonthlyRecordSystem::GetRemainDay(cards[0].first), 58);
  for (const size_t weeks : {1, 2}) {
    PostRecordSystem::OnAddPrivateShopItemToPost("A present", "Shop_Package_Daily_Pass");
    PostClaimSystem::OnAllClaimPosts();
    EXPECT_EQ(GetData::PlayerEventData().AttendanceDailyPlayData.PassPurchasedWeekList.size(), weeks);
  }
}

TEST_F(ShopTest, WhoBoughtDailyGiftsIsLedToTheFirst) {
  Online().AskToPay = [](std::string_view, auto end) { end(LocalServer::Payment::Now); };
  for (const std::string way : {"Tab_Button_Monthly/Tab_Button", "ShopInventoryAdRemoveSlotUI/Button_Purchase"}) {
    PostBoxUIMgr->OnCloseUI();
    PostClaimSystem::OnAllClaimPosts();
    ShopInventoryUIMgr->OnOpenUI();
    Run(1);
    TapOn("ShopInventoryUI/" + way);
    Run(1);
    if (way.starts_with("Tab")) TapOn("ShopInventoryUI/Slot_Content_Monthly/Button_Purchase");
    Run(3);
    ShopInventoryUIMgr->OnCloseUI();
    EXPECT_TRUE(PostBoxUIMgr.IsOpen()) << way;
    EXPECT_EQ(PostInfoSystem::GetPostListByCheckEndDate().size(), 1) << way;
  }
}

TEST_F(ShopTest, PricesAreThoseOfTheLanguageUnlessTheStoreKnowsBetter) {
  const std::pair<SystemLanguage, std::string> prices[] = {{SystemLanguage::English, "$99.99"},
                                                           {SystemLanguage::Korean, "₩149,000"},
                                                           {SystemLanguage::Japanese, "¥16,000"},
                                                           {SystemLanguage::ChineseTraditional, "NT$3,290"},
                                                           {SystemLanguage::ChineseSimplified, "$99.99"}};
  for (const auto& [language, price] : prices) {
    GetDataRealTime.LanguageUse = language;
    EXPECT_EQ(PurchasePriceTextSystem::GetPriceText("Shop_Diamond_6"), price);
  }
  Kill();
  Online().StorePrices["tovalen.shop_diamond_6"] = "99,99 €";
  Online().StorePrices["tovalen.shop_diamond_5"] = std::nullopt;  // doesn't sell it
  StartPlaying();
  Run(1);
  EXPECT_EQ(PurchasePriceTextSystem::GetPriceText("Shop_Diamond_6"), "99,99 €");
  const std::vector<std::string> offers = ShopOfferSystem::GetOffers(ShopCategoryEnum::Diamond);
  EXPECT_EQ(std::ranges::count(offers, "Shop_Diamond_5"), 0);
  EXPECT_EQ(offers.size(), 5);
}

TEST_F(ShopTest, NobodyExchangesMoreThanIsLeft) {
  const std::string keys = "Shop_Mileage_Dungeon_Key", costume = "Shop_Mileage_Skin";
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Mileage", 20'000);
  EXPECT_EQ(MileageUseSystem::GetMostTimes(keys), 5);
  EXPECT_FALSE(MileageUseSystem::OnUseMileage(keys, 6));
  EXPECT_TRUE(MileageUseSystem::OnUseMileage(keys, 5));
  EXPECT_FALSE(MileageUseSystem::OnUseMileage(keys));
  EXPECT_TRUE(MileageUseSystem::OnUseMileage("Shop_Mileage_Enchant_Stone", 10));
  EXPECT_EQ(GetData::PlayerPurchaseData().PurchaseRecordList.size(), 5u)
      << "what has no limit isn't counted, or saves would burst";
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Skin_Player_06", 1);
  EXPECT_FALSE(MileageUseSystem::OnUseMileage(costume));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Mileage"),
            20'000 - 5 * InPack("Pack_Shop_Mileage_Dungeon_Key_Price", "Item_Mileage") -
                10 * InPack("Pack_Shop_Mileage_Enchant_Stone_Price", "Item_Mileage"));

  EXPECT_TRUE(MileageUseSystem::OnUseMileage("Shop_Mileage_Equipment_Ticket", 10));
  ShopInventoryUIMgr->OnOpenUI();
  TapOn("ShopInventoryUI/Tab_Button_Mileage/Tab_Button");
  Run(0.5);
  TapOn("ShopInventoryUI/Slot_Content_Mileage/Buy_Button");  // it looks off, and says why
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Shop_Inventory_Package_Set_System_Limit_Over"));
}

TEST_F(ShopTest, AnOfferKeepsItsPlaceAfterItsLastFilmAndLeavesNoRecords) {
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Ad_Pass", 1);  // no film keeps him waiting
  const std::vector<std::string> offers = ShopOfferSystem::GetOffers(ShopCategoryEnum::PackageSpecial);
  const std::string snacks = offers.front();
  for (int day = 0; day < 2; ++day) {
    for (int film = 0; film < 3; ++film) {
      ShopOfferSystem::OnPackagePurchaseButton(snacks);
      GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddHours(1);
    }
    EXPECT_TRUE(ShopOfferSystem::IsOver(snacks));
    EXPECT_EQ(ShopOfferSystem::GetOffers(ShopCategoryEnum::PackageSpecial), offers);
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);
  }
  EXPECT_TRUE(GetData::PlayerPurchaseData().PurchaseRecordList.empty());
  EXPECT_EQ(PurchaseDataInfoSystem::GetTotalPurchaseCount(), 4);
}

TEST_F(ShopTest, WhoNeverPaysFindsSomethingFreeEachDay) {
  const std::string gift = "Shop_Package_Gift";
  const auto mileage = [] { return ItemInventoryRecordSystem::GetItemAmount("Item_Mileage"); };
  ShopOfferSystem::OnPackagePurchaseButton(gift);
  ShopOfferSystem::OnPackagePurchaseButton(gift);
  ShopDailyGiftSystem::OnClickDailyReward();
  ShopDailyGiftSystem::OnClickDailyReward();
  const int64_t daily = InPack("Pack_Shop_Daily_Gift", "Item_Mileage");
  const int64_t both = InPack("Pack_Mileage_10", "Item_Mileage") + daily;
  EXPECT_EQ(mileage(), both);
  EXPECT_FALSE(ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum::PackageLimited));
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);
  EXPECT_TRUE(ShopOfferSystem::IsSomethingToTake(ShopCategoryEnum::PackageLimited));
  ShopDailyGiftSystem::OnClickDailyReward();
  EXPECT_EQ(mileage(), both + daily);

  ShopOfferSystem::OnPackagePurchaseButton(gift);
  ShopInventoryUIMgr->OnOpenUI();
  EXPECT_EQ(ShopInventoryUIMgr->FindNextPress(), nullptr);
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);  // midnight passes while it is open
  Run(1.5);
  const Object* next = ShopInventoryUIMgr->FindNextPress();
  EXPECT_EQ(next ? next->Name : "", "Button_Purchase") << "the hand leads to the gift, not to the tab that is open";
}

}  // namespace
}  // namespace Tovalen
