#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "content/Adventure.h"
#include "content/ui/AdventureUI.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/AdventureSTO.h"
#include "item/ItemInventory.h"
#include "start/NotedDates.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Info = AdventureInfoSystem;
using Check = AdventureCheckSystem;
using Record = AdventureRecordSystem;
using Items = ItemInventoryRecordSystem;

constexpr double Hour = 3600, Day = 24 * Hour;
const std::string Gold = "Adventure_Slot_01", Mithril = "Adventure_Slot_07", Diamonds = "Adventure_Slot_08";

class AdventureTest : public GameFixture {
 protected:
  AdventureTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 9;
  }

  static void Pass(double seconds) {
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddSeconds(seconds);
  }
  static int64_t Points() { return Items::GetItemAmount("Item_Mastery_Point"); }
};

TEST_F(AdventureTest, APlaceThatTheTablesLackForADayKeepsItsLevel) {
  const std::string gone = "Adventure_Slot_Gone";
  Record::OnSetAdventureSlotLevelPlus(gone);
  Restart();
  StartPlaying();
  EXPECT_EQ(Record::GetAdventurePointSlotLevel(gone), 1);
  EXPECT_TRUE(Info::GetOpenPoints().empty());
}

TEST_F(AdventureTest, AStoreFillsUpToItsMostAndQuestionsChangeNothing) {
  Record::OnSetAdventureSlotLevelPlus(Mithril);
  const int64_t each = Info::GetSlotMakePerOneItemAmount(Mithril), most = Info::GetSlotMakeAmountMax(Mithril);
  const struct {
    double Passed;
    int64_t Amount;
    double Remain;
  } cases[] = {{0, 0, Hour},
               {1.5 * Hour, each, Hour / 2},
               {19 * Hour, 20 * each, Hour / 2},
               {Hour, most, 0},
               {30 * Day, most, 0}};
  for (const auto& [passed, amount, remain] : cases) {
    Pass(passed);
    EXPECT_EQ(Record::GetMakeResultAmount(Mithril), amount);
    EXPECT_NEAR(Record::GetMakePlayRemainTimeSeconds(Mithril), remain, 1);
    EXPECT_EQ(Check::IsAdventureSlotStorageFullEvenOne(), amount == most);
  }
  EXPECT_TRUE(Record::OnClaim({Mithril}));
  EXPECT_EQ(Items::GetItemAmount("Item_Mithril"), most);
  EXPECT_FALSE(Record::OnClaim({Mithril}));
  EXPECT_NEAR(Record::GetMakePlayRemainTimeSeconds(Mithril), Hour, 1);

  Pass(1.5 * Hour);  // what was made before a win is of the old level
  Record::OnSetAdventureSlotLevelPlus(Mithril);
  EXPECT_EQ(Record::GetMakeResultAmount(Mithril), each);
  EXPECT_GT(Info::GetSlotMakePerOneItemAmount(Mithril), each);

  GetData::PlayerContentData().AdventureExpPlayUseData.PointPlayList[0].MakeStartDateTime =
      GetDataRealTime.ServerDateTime.AddDays(900);  // by a clock that was wrong
  NotedDates::OnTimeTold();
  EXPECT_LE(Record::GetMakePlayRemainTimeSeconds(Mithril), Hour);
}

TEST_F(AdventureTest, WhoLooksInDailyRisesSixLevelsADayWhateverIsOpen) {
  Record::OnSetAdventureSlotLevelPlus(Mithril);
  for (int day = 1; day <= 30; ++day) {
    if (day == 10) Record::OnSetAdventureSlotLevelPlus(Gold);
    Pass(Day);
    Record::OnClaim(Info::GetOpenPoints());
    while (Info::GetQuickPlays().Left() > 0) ASSERT_TRUE(Record::OnQuickPlay());
  }
  EXPECT_NEAR(Record::GetAdventureLevel(), 180, 12);
  EXPECT_EQ(Points(), Record::GetAdventureLevel());

  GetData::PlayerContentData().AdventureExpPlayUseData.Level =
      AdventureSTO::GetInstance().AdventureSetting.Adventure_Max_Level;
  const int64_t points = Points();
  Pass(Day);
  Record::OnClaim(Info::GetOpenPoints());
  EXPECT_EQ(Points(), points);
}

TEST_F(AdventureTest, AShortcutPaysTheGoodsOfEachPlaceAndThenTakesATicket) {
  EXPECT_FALSE(Record::OnQuickPlay());  // nobody works yet
  EXPECT_EQ(Info::GetQuickPlays().Left(), 3);
  Record::OnSetAdventureSlotLevelPlus(Mithril);
  Record::OnSetAdventureSlotLevelPlus(Diamonds);
  const int64_t diamonds = Items::GetItemAmount("Item_Diamond");
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Record::OnQuickPlay());
  EXPECT_EQ(Items::GetItemAmount("Item_Mithril"), 3 * Info::GetSlotMakePerOneItemAmount(Mithril));
  EXPECT_EQ(Items::GetItemAmount("Item_Diamond"), diamonds + Info::GetSlotMakePerOneItemAmount(Diamonds));
  EXPECT_FALSE(Record::OnQuickPlay());
  Items::OnAddItemToInventory("Item_Shortcut_Ticket", 1);
  EXPECT_TRUE(Record::OnQuickPlay());
  EXPECT_EQ(Items::GetItemAmount("Item_Shortcut_Ticket"), 0);
  Pass(Day);
  EXPECT_EQ(Info::GetQuickPlays().Left(), 3);
}

TEST_F(AdventureTest, ButtonsThatCanDoNothingTellWhy) {
  AdventureUIMgr->OnOpenUI();
  const auto toldBy = [this](const std::string& button) {
    TapOn("AdventureUI/" + button);
    Run(0.1);
    return TextAt("FlowNoticeUI/Set_Notice");
  };
  EXPECT_EQ(toldBy("Button_Batch_Reward"), GetWord::Key("Lang_Adventure_UI_Alert_First_Clear"));
  Record::OnSetAdventureSlotLevelPlus(Mithril);
  EXPECT_EQ(toldBy("Button_Batch_Reward"), GetWord::Key("Lang_Adventure_UI_Alert_Nothing_Made"));
  while (Info::GetQuickPlays().Left() > 0) ASSERT_TRUE(Record::OnQuickPlay());
  EXPECT_TRUE(toldBy("Button_Quick").starts_with(GetWord::Key("Lang_Default_UI_Not_Enough_Goods")));
  EXPECT_FALSE(IsShown("ChoicePopupUI"));
}

TEST_F(AdventureTest, TheFirstWinOpensAPlaceAndTakesItsPrice) {
  const std::string library = "Adventure_Slot_02";
  const AdventureInfo& info = Info::GetAdventureInfo(library);
  const auto isFighting = [] { return GetDataRealTime.PlayStageType == StageEnum::AdventureDungeon; };
  Items::OnAddItemToInventory(info.Open_Slot_Item_Key, info.Open_Slot_Item_Amount);
  AdventurePlaySystem::OnEnter(library);
  EXPECT_FALSE(isFighting());  // its stage wasn't reached
  GetData::PlayerMainStageData().StageLevel = info.Open_Stage_Level;
  EXPECT_EQ(Info::GetNextChapterPlayLevel(library), info.Open_Stage_Level);
  const std::string notice = "FlowNoticeUI/Set_Notice", tooPoor = GetWord::Key("Lang_Default_UI_Not_Enough_Goods");
  for (const auto& [damage, isSpent] : {std::pair(0., false), std::pair(1e15, true), std::pair(1e15, false)}) {
    AdventurePlaySystem::OnEnter(library);
    ASSERT_TRUE(RunUntil([&] { return GetDataRealTime.IsBattleStart && isFighting(); }));
    ObscuredLong& goods = GetData::PlayerInventoryData().ItemInventoryDic[info.Open_Slot_Item_Key].Amount;
    if (isSpent) goods = 0;  // during the fight
    WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = damage;
    ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }, 120));
    if (isSpent) {
      EXPECT_TRUE(RunUntil([&] { return TextAt(notice).starts_with(tooPoor); }, 5)) << "and read at home";
      goods = info.Open_Slot_Item_Amount;
    }
    const bool isWon = damage > 0 && !isSpent;
    EXPECT_EQ(Record::GetAdventurePointSlotLevel(library), isWon ? 1 : 0);
    EXPECT_EQ(Items::GetItemAmount(info.Open_Slot_Item_Key), isWon ? 0 : info.Open_Slot_Item_Amount);
    EXPECT_EQ(IsShown("AdventureUI/Window_Info"), isWon);
  }
  EXPECT_EQ(Info::GetNextChapterPlayLevel(library), info.Open_Stage_Level + info.Play_Stage_Level_Per);
}

}  // namespace
}  // namespace Tovalen
