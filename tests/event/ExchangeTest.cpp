#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/EventSTO.h"
#include "event/Exchange.h"
#include "event/ui/ExchangeUI.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"

namespace Tovalen {
namespace {

using Check = ExchangeCheckSystem;
using Info = ExchangeInfoSystem;

const std::string Category = "Exchange_Teeth", Trade = "Exchange_Teeth_Enchant_Stone";
constexpr int64_t Price = 10000;

class ExchangeTest : public PlayerFixture {
 protected:
  ExchangeTest() {
    ItemManager::GetInstance().OnInit();
    GoTo(7);
  }
  ~ExchangeTest() override { GetDataRealTime = {}; }

  // The 7th of March 2027 is a Sunday.
  static void GoTo(int day) { GetDataRealTime.ServerDateTime = DateTime::Of(2027, 3, day, 23, 59, 59); }
  static int64_t Owned(const char* item) { return ItemInventoryRecordSystem::GetItemAmount(item); }
};

TEST_F(ExchangeTest, TradesUpToTheLimitOfTheWeek) {
  EditTable<EventSTO> events;
  events->ExchangeInfoDic.at(Trade).Exchange_Limit = 2;
  EXPECT_FALSE(ExchangeRecordSystem::OnExchange(Trade));
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Milk_Tooth", 3 * Price);
  const int64_t stones = Owned("Item_Enchant_Stone");
  EXPECT_TRUE(Check::IsPossibleExchangeEvenOne(ExchangeCategoryEnum::MonsterHunt));
  EXPECT_TRUE(ExchangeRecordSystem::OnExchange(Trade));
  EXPECT_TRUE(ExchangeRecordSystem::OnExchange(Trade));
  EXPECT_FALSE(ExchangeRecordSystem::OnExchange(Trade));
  EXPECT_EQ(Owned("Item_Milk_Tooth"), Price);
  EXPECT_EQ(Owned("Item_Enchant_Stone"),
            stones + 2 * InPack("Pack_Exchange_Teeth_Enchant_Stone", "Item_Enchant_Stone"));
  GoTo(8);
  EXPECT_EQ(Check::GetRemainCount(Trade), 2);
  // Another trade of the category begins the week for all of them.
  EXPECT_TRUE(ExchangeRecordSystem::OnExchange("Exchange_Teeth_Soul_Stone"));
  EXPECT_EQ(Check::GetRemainCount(Trade), 2);
}

TEST_F(ExchangeTest, CategoriesComeAndGo) {
  EditTable<EventSTO> events;
  events->ExchangeCategoryInfoDic.RemoveIf([](const std::string& key, const auto&) { return key != Category; });
  EventExchangeCategoryInfo& season = events->ExchangeCategoryInfoDic["Season"];
  season.Category_Type = ExchangeCategoryEnum::Arena;
  season.Start_Date_UTC_Time = GetDataRealTime.ServerDateTime;
  season.End_Date_UTC_Time = season.Start_Date_UTC_Time.AddDays(1);
  season.Reset_Type = ExchangeResetTypeEnum::Weekly;
  EXPECT_EQ(Info::GetActiveCategoryList(), (std::vector<std::string>{"Season", Category}));
  EXPECT_EQ(Info::GetActiveCategoryKeyByType(ExchangeCategoryEnum::Arena), "Season");
  GoTo(8);
  EXPECT_EQ(Info::GetActiveCategoryList(), std::vector<std::string>{Category});
  EXPECT_EQ(Info::GetCategoryRemainTimeTargetDate(season), season.End_Date_UTC_Time);
}

TEST_F(ExchangeTest, ForgetsTradesThatAreNoMore) {
  auto& records = GetData::PlayerEventData().ExchangeRecordDic;
  records["Gone"] = 1;
  records[Trade] = 1;
  ExchangeRecordClearSystem::OnCheckRemoveKeyToClearExchangeDic();
  EXPECT_FALSE(records.Contains("Gone"));
  EXPECT_TRUE(records.Contains(Trade));
}

class ExchangeUITest : public GameFixture {};

TEST_F(ExchangeUITest, ATradeThatCantBeMadeSaysWhy) {
  Now = InSeason;
  Start();
  StartPlaying();
  const std::string button = "ExchangeUI/Slot_Content_List/Buy_Button", notice = "FlowNoticeUI/Set_Notice";
  ExchangeUIMgr->OnOpenUI();
  TapOn(button);
  EXPECT_TRUE(TextAt(notice).starts_with(std::string(GetWord::Key("Lang_Default_UI_Not_Enough_Goods"))));
  const std::string trade = Info::GetExchangeKeyListByCategory(Info::GetActiveCategoryList().front()).front();
  ItemInventoryRecordSystem::OnAddItemToInventory(EventSTO::GetInstance().ExchangeInfoDic.at(trade).Need_Item_Key,
                                                  100'000'000);
  while (ExchangeRecordSystem::OnExchange(trade)) continue;
  TapOn(button);
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Shop_Inventory_Package_Set_System_Limit_Over"));
}

TEST_F(ExchangeUITest, NobodyPaysForACostumeThatHeHas) {
  Now = InSeason;
  Start();
  StartPlaying();
  EditTable<EventSTO> events;
  events->ExchangeInfoDic.at(Trade).Exchange_Limit = 2;
  events->ExchangeInfoDic.at(Trade).Reward_Item_Pack_Key = "Pack_Shop_Mileage_Skin";
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Milk_Tooth", 2 * Price);
  EXPECT_TRUE(ExchangeRecordSystem::OnExchange(Trade));
  EXPECT_FALSE(ExchangeRecordSystem::OnExchange(Trade));
}

}  // namespace
}  // namespace Tovalen
