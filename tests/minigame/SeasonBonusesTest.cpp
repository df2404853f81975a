#include "common/GetDataRealTime.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/records/EventRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/EditTable.h"
#include "data/tables/ItemSTO.h"
#include "event/EventSeason.h"

namespace Tovalen {
namespace {

class SeasonBonusesTest : public PlayerFixture {
 protected:
  ~SeasonBonusesTest() override { GetDataRealTime = {}; }

  void GoTo(int month, int day) {
    GetDataRealTime.ServerDateTime = DateTime::Of(2027, month, day, 12);
    EventSeason::BindAll();
  }
  static std::string Letters() {
    std::string all;
    for (const PostboxPostRowData& post : GetData::PlayerTitleData().LocalPostboxUseList) {
      all += post.Titles + ":";
      for (const ItemInventoryData& item : post.ItemRewardList) {
        all += " " + item.ItemKey + " " + std::to_string(item.Amount);
      }
    }
    return std::exchange(GetData::PlayerTitleData().LocalPostboxUseList, {}), all;
  }
};

TEST_F(SeasonBonusesTest, WhatNobodyClaimedComesByLetterOnce) {
  EditTable<ItemSTO> table;  // so that letters tell how many packs are in them
  for (auto&& [key, rows] : table->ItemPackDic) {
    for (ItemPackRowData& row : rows) row.Item_Amount = 1;
  }
  struct Case {
    int Month, Day;  // of the season, which lasts for two weeks
    void (*Play)(EventData& data);
    std::string Letter;
  };
  const Case cases[] = {
      {4, 2, [](EventData& data) { data.RoulettePlayData.BonusPoint = 125; },  // the second round, too
       "Old Docks: rewards you left behind: Item_Diamond 3 Item_Enchant_Stone 1 Item_Gacha_Skill_Ticket 1 "
       "Item_Dragon_Feed 1"},
      {2, 2,
       [](EventData& data) {
         data.BingoPlayData.MarkedNumberList = {0, 1, 2, 3};
       },
       ""},
      {6, 16,
       [](EventData& data) {
         data.BingoPlayData.MarkedNumberList = {0, 1, 2, 3, 4};
       },
       "Greta's Sheep: rewards you left behind: Item_Enchant_Stone 1"},
      {7, 16, [](EventData& data) { data.EscapeRoomPlayData.Level = 3; },
       "Escape room: rewards you left behind: Item_Enchant_Stone 1"},
      {9, 2, [](EventData& data) { data.EventSlotMachinePlayData.BonusPoint = 10; },
       "Midnight Kitchen: rewards you left behind: Item_Enchant_Stone 1"},
      {4, 16,
       [](EventData& data) {
         data.EventSlotMachinePlayData.TotalSpinCount = 10;
         data.EventSlotMachinePlayData.PassPurchasedEventKeyList = {"Event_Kitchen_2027_04"};
       },
       "Midnight Kitchen: rewards you left behind: Item_Soul_Stone 1 Item_Diamond 1"},
      {8, 2, [](EventData& data) { data.MergeGardenPlayData.TotalHarvestCount = 5; },
       "Merge garden: rewards you left behind: Item_Enchant_Stone 1"}};
  for (const Case& c : cases) {
    GoTo(c.Month, c.Day);
    c.Play(GetData::PlayerEventData());
    GoTo(c.Month, c.Day + 1);
    EXPECT_EQ(Letters(), "") << "it goes on";
    GoTo(c.Month - 1, 20);
    EXPECT_EQ(Letters(), "") << "a clock that is wrong";
    GoTo(c.Month, c.Day + 14);
    EXPECT_EQ(Letters(), c.Letter);
    GoTo(c.Month, c.Day);
    GoTo(c.Month, c.Day + 14);
    EXPECT_EQ(Letters(), "") << "twice";
  }
}

}  // namespace
}  // namespace Tovalen
