#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/PetSummonSTO.h"
#include "gacha/FreeDraws.h"
#include "gacha/PetSummon.h"
#include "item/ItemInventory.h"
#include "partner/Partner.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;
using Play = PetSummonPlaySystem;

class PetSummonTest : public GameFixture {
 protected:
  PetSummonTest() {
    Start();
    StartPlaying();
  }

  static int PaidToday() {
    const auto& records = GetData::PlayerContentData().PartnerGachaDailyPlayCountList;
    return records.empty() ? 0 : records[0].GachaPlayCount.Get();
  }
  static int64_t Pieces() {
    int64_t pieces = 0;
    for (const auto& [key, partner] : GetData::PlayerInventoryData().PartnerInventoryDic) pieces += partner.Amount;
    return pieces;
  }
  static void Pass(double seconds) {
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(seconds);
  }
};

TEST_F(PetSummonTest, SoulStonesPayForSoManyAtOnce) {
  struct Case {
    std::string_view Summon;
    int Count;
    int64_t Stones;
    bool IsDrawn;
  };
  for (const Case& at : {Case{PartnerSummonKey, 10, 999, false}, Case{PartnerSummonKey, 10, 1000, true},
                         Case{PartnerSummonKey, 30, 3000, true}, Case{PartnerSummonKey, 31, 3100, false},
                         Case{PartnerSummonKey, 0, 100, false}, Case{"Pet_Summon_Other", 10, 1000, false}}) {
    ItemUseInventorySystem::OnAllUseItemFromInventory("Item_Soul_Stone");
    Items::OnAddItemToInventory("Item_Soul_Stone", at.Stones);
    EXPECT_EQ(std::ssize(Play::OnGacha(at.Summon, at.Count)), at.IsDrawn ? at.Count : 0) << at.Count;
    EXPECT_EQ(Items::GetItemAmount("Item_Soul_Stone"), at.IsDrawn ? 0 : at.Stones) << at.Count;
  }
  EXPECT_EQ(PaidToday(), 40);
  EXPECT_EQ(QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Gacha_Pet_Partner_Count), 40);
  EXPECT_GT(Pieces(), 0);
}

TEST_F(PetSummonTest, FilmsPayToo) {
  GetDataRealTime.ServerDateTime = DateTime::Of(2026, 3, 2, 23, 35);
  for (int film = 1; film <= 3; ++film) {
    EXPECT_EQ(Play::OnAdShowComplete(PartnerSummonKey).size(), 10u);
    EXPECT_TRUE(Play::OnAdShowComplete(PartnerSummonKey).empty());  // there is a pause
    if (film < 3) Pass(601);
  }
  EXPECT_EQ(PaidToday(), 0);

  Pass(5 * 60);
  EXPECT_FALSE(Play::IsAdGachaPossible(PartnerSummonKey));  // the pause goes on over midnight
  Pass(601);
  EXPECT_TRUE(Play::IsAdGachaPossible(PartnerSummonKey));
}

TEST_F(PetSummonTest, TicketsPayForAllOfItAndDontCountForTheDay) {
  EditTable<PetSummonSTO> table;
  PetSummonInfo& info = table->PetSummonInfoDic[std::string(PartnerSummonKey)];
  info.Summon_Exclusive_Item_Key = "Item_Gacha_Skill_Ticket";
  info.Max_Types_Daily_Count = 15;
  Items::OnAddItemToInventory("Item_Gacha_Skill_Ticket", 9 + 10);
  Items::OnAddItemToInventory("Item_Soul_Stone", 3000);

  EXPECT_EQ(Play::OnGacha(PartnerSummonKey, 10).size(), 10u);
  EXPECT_EQ(Items::GetItemAmount("Item_Gacha_Skill_Ticket"), 9);
  EXPECT_EQ(PaidToday(), 0);
  EXPECT_EQ(Play::OnGacha(PartnerSummonKey, 10).size(), 10u);
  EXPECT_EQ(Items::GetItemAmount("Item_Gacha_Skill_Ticket"), 9);
  EXPECT_EQ(Items::GetItemAmount("Item_Soul_Stone"), 2000);
  EXPECT_EQ(PaidToday(), 10);

  EXPECT_TRUE(Play::OnGacha(PartnerSummonKey, 10).empty());
  EXPECT_EQ(Play::OnGacha(PartnerSummonKey, 5).size(), 5u);
  EXPECT_EQ(PartnerGachaBonusSystem::GetProgress().Now, 25);
}

TEST_F(PetSummonTest, ManyDrawsBringAGiftAndTheRestCountsOn) {
  Items::OnAddItemToInventory("Item_Soul_Stone", 12000);
  for (int draw = 0; draw < 4; ++draw) {
    EXPECT_FALSE(PartnerGachaBonusSystem::OnClaim());
    Play::OnGacha(PartnerSummonKey, 30);
  }
  GetData::PlayerContentData().PartnerPaidGachaCount += 200;  // one press takes all three
  const ItemInventoryData gift = PartnerGachaBonusSystem::GetBonusRewardItemData().front();
  const int64_t before = Items::GetItemAmount(gift.ItemKey);
  EXPECT_TRUE(PartnerGachaBonusSystem::OnClaim());
  EXPECT_FALSE(PartnerGachaBonusSystem::OnClaim());
  EXPECT_EQ(Items::GetItemAmount(gift.ItemKey) - before, 3 * gift.Amount);
  EXPECT_EQ(PartnerGachaBonusSystem::GetProgress().Now, 20);
}

TEST_F(PetSummonTest, TheSlotMachineGoesOnWhileThereArePoints) {
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  TapOn("GlobalMenuUI/FriendsUI_Button/Button_Go");
  Run(0.5);
  TapOn("PartnerUI/Button_Gacha");
  Run(0.5);
  const std::string machine = "GachaInventoryUI/Tab_Content_Partner/Get_Slot_Machine/";
  EXPECT_EQ(TextAt(machine + "Set_Slot_Machine_Point"), "5/12");
  TapOn(machine + "Button_Slot_Machine_Play");
  Run(1.8);
  EXPECT_EQ(ItemGachaSlotMachineSystem::GetCurrentPoint(), 4);
  TapOn(machine + "Button_Slot_Machine_Auto_Continue");
  TapOn(machine + "Button_Slot_Machine_Play");
  Run(1.4);
  EXPECT_EQ(ItemGachaSlotMachineSystem::GetCurrentPoint(), 3);
  Run(6);
  EXPECT_EQ(ItemGachaSlotMachineSystem::GetCurrentPoint(), 0);
  EXPECT_TRUE(PartnerSlotMachineSystem::OnPlay().SlotKey.empty());
}

}  // namespace
}  // namespace Tovalen
