#include "GameFixture.h"
#include "campaign/Campaign.h"
#include "campaign/CampaignPlay.h"
#include "campaign/Puzzle.h"
#include "campaign/Towns.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/EditTable.h"
#include "engine/ui/ScreenInput.h"
#include "item/ItemInventory.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"
#include "start/NotedDates.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Info = CampaignInfoSystem;
using Check = CampaignCheckSystem;
using Record = CampaignRecordSystem;
using Items = ItemInventoryRecordSystem;

const std::string Village = "Campaign_001", Hollow = "Campaign_002", Bear = "Campaign_003", Oasis = "Campaign_006",
                  Tower = "Campaign_009", Dragon = "Campaign_010";
const std::string Boots = "Item_Spare_Boots";

CampaignPlayData& Data() {
  return GetData::PlayerContentData().CampaignPlayUseData;
}

bool HasMap(std::string_view campaignKey) {
  return ItemInventoryCheckSystem::IsHaveItem(Info::GetCampaignInfo(campaignKey).Open_Condition_Item_Key);
}

using RoadTest = PlayerFixture;

// Points that came later stand last, also when the road goes on with them.
TEST_F(RoadTest, LeadsFromPointToPointAndBackFromWhatLiesBesideIt) {
  tables.Write("CampaignSTO.json", R"({"CampaignInfoDic": {
    "Hill": {}, "Mill": {}, "Fen": {"From_Campaign_Key": "Mill"}, "Dunes": {"From_Campaign_Key": "Hill"}, "Peak": {}}})");
  EXPECT_EQ(Info::GetPointBefore("Hill"), "");
  EXPECT_EQ(Info::GetPointBefore("Peak"), "Mill");
  const std::tuple<std::string_view, std::string_view, std::string_view> steps[] = {
      {"Hill", "Peak", "Mill"},   {"Mill", "Peak", "Peak"}, {"Fen", "Dunes", "Mill"}, {"Mill", "Dunes", "Hill"},
      {"Hill", "Dunes", "Dunes"}, {"Peak", "Hill", "Mill"}, {"Fen", "Fen", "Fen"}};
  for (const auto& [from, to, next] : steps) EXPECT_EQ(Info::GetNextStop(from, to), next) << from << " to " << to;
}

class CampaignTest : public GameFixture {
 protected:
  CampaignTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 11;
    GetData::PlayerMainStageData().StageLevel = 10000;
  }

  // All points before it are done.
  static void GetAsFarAs(const std::string& campaignKey) {
    for (const std::string& key : CampaignSTO::GetInstance().CampaignInfoDic.Keys()) {
      if (key == campaignKey) break;
      Record::OnSetCampaignLevel(key, Info::GetMaxLevel(key));
    }
    Record::OnFirstCheckNewOrCharge();
  }

  // False: it didn't begin.
  bool Fight(const std::string& campaignKey, double damage) {
    CampaignPlaySystem::OnEnter(campaignKey);
    const auto isAway = [] { return GetDataRealTime.PlayStageType != StageEnum::MainWorld; };
    if (!isAway()) return false;
    RunUntil([] { return GetDataRealTime.IsBattleStart; });
    WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse.NormalDamage = damage;
    return RunUntil([&] { return !isAway() && GetDataRealTime.IsBattleStart; }, 200);
  }
};

TEST_F(CampaignTest, JourneyPointsComeBackAndBootsWalkForMissingOnes) {
  const double interval = CampaignSTO::GetInstance().CampaignSettingData.Charge_Seconds;
  EXPECT_TRUE(Check::IsAnythingWaiting());
  GetAsFarAs(Bear);
  EXPECT_EQ(Record::GetPlayPoint(), 10);
  Data().PlayPoint = 9;
  Data().LastChargeDateTime = GetDataRealTime.ServerDateTime.AddSeconds(-10 * interval - 100);
  EXPECT_EQ(Record::GetPlayPoint(), 10);
  EXPECT_EQ(Record::GetRemainChargeSeconds(), 0);
  EXPECT_TRUE(CampaignPlaySystem::OnQuickPlay(Hollow));
  EXPECT_NEAR(Record::GetRemainChargeSeconds(), interval - 100, 2);

  Data().LastChargeDateTime = GetDataRealTime.ServerDateTime.AddDays(900);  // by a clock that was wrong
  NotedDates::OnTimeTold();
  EXPECT_LE(Record::GetRemainChargeSeconds(), interval);

  Data().PlayPoint = 1;
  Items::OnAddItemToInventory(Boots, 3);
  ItemAmounts won;
  EXPECT_TRUE(CampaignBossSystem::OnSpin(Bear, won));  // costs two
  EXPECT_EQ(Record::GetPlayPoint(), 0);
  EXPECT_EQ(Items::GetItemAmount(Boots), 2);
  EXPECT_TRUE(CampaignPlaySystem::OnQuickPlay(Hollow));
  EXPECT_TRUE(CampaignPlaySystem::OnQuickPlay(Hollow));
  EXPECT_FALSE(CampaignPlaySystem::OnQuickPlay(Hollow));
}

// What is lost costs nothing; what is won pays, and the first time it brings the next map.
TEST_F(CampaignTest, EachKindOfFightIsLostAndWon) {
  const struct {
    std::string Key;
    int Level, LevelAfter;
    std::string Pays, Next;  // the next point; blank: its map doesn't come yet
  } cases[] = {{Hollow, 1, 2, "", Bear},
               {Bear, 1, 9, "Item_Pot_of_Honey", "Campaign_004"},
               {Tower, 3, 4, "Item_Lullaby_Sheet", ""},
               {Tower, 9, 10, "Item_Heroine_01", Dragon}};
  int told = 0;
  UpdateManager::GetInstance().CampaignPointEvent.Add(Action::Free([&told] { ++told; }));
  for (const auto& [key, level, after, pays, next] : cases) {
    SCOPED_TRACE(key + " at level " + std::to_string(level));
    GetAsFarAs(key);
    Record::OnSetCampaignLevel(key, level);
    if (key == Bear) {
      EXPECT_FALSE(Fight(key, 0));  // it asks for a baguette
      Items::OnAddItemToInventory("Item_Skin_Weapon_02", 1);
    }
    Data().PlayPoint = 10;
    EXPECT_TRUE(Fight(key, 0));
    EXPECT_EQ(Record::GetCampaignLevel(key), level);
    EXPECT_EQ(Record::GetPlayPoint(), 10);

    const int64_t had = Items::GetItemAmount(pays);
    const int toldBefore = told;
    EXPECT_TRUE(Fight(key, 1e300));
    EXPECT_EQ(Record::GetCampaignLevel(key), after);
    EXPECT_EQ(Record::GetPlayPoint(), 10 - Info::GetCampaignInfo(key).Play_Need_Point_Amount);
    EXPECT_TRUE(pays.empty() || Items::GetItemAmount(pays) > had);
    EXPECT_EQ(told, toldBefore + !next.empty());
    EXPECT_TRUE(next.empty() || HasMap(next));
  }
  EXPECT_FALSE(Fight(Tower, 1e300));  // there is nothing above
}

TEST_F(CampaignTest, OtherTablesNeitherBeatNorWakeAnybody) {
  EditTable<CampaignSTO> tables;
  int& gauge = tables->CampaignBossInfoDic.at(Bear).Enter_Max_Level;
  int& storeys = tables->CampaignTowerInfoDic.at(Tower).Max_Level;
  const struct {
    std::string Key;
    int &Most, Level, MostLater;
    bool IsBeaten;
  } cases[] = {{Bear, gauge, 6, 4, false},
               {Bear, gauge, 9, 12, true},
               {Tower, storeys, 6, 6, false},
               {Tower, storeys, 10, 15, false}};
  for (const auto& [key, most, level, later, isBeaten] : cases) {
    Record::OnSetCampaignLevel(key, level);
    const int before = std::exchange(most, later);
    EXPECT_EQ(Check::IsOver(key), isBeaten) << key << " at " << level << " of " << before << ", then of " << later;
    EXPECT_LE(Record::GetCampaignLevel(key), Info::GetMaxLevel(key));
    most = before;
  }
}

TEST_F(CampaignTest, TheSlotMachineBringsWhatTheBossWants) {
  GetAsFarAs(Dragon);
  const CampaignBossInfo& boss = CampaignSTO::GetInstance().CampaignBossInfoDic.at(Dragon);
  const std::string weapon = boss.Enter_Need_Item_Skin_Weapon_Key;
  Items::OnAddItemToInventory(Boots, 1000);
  ItemAmounts won;
  int spins = 0;
  for (; !CampaignBossSystem::IsHaveWeaponSkin(Dragon); ++spins) {
    ASSERT_TRUE(CampaignBossSystem::OnSpin(Dragon, won));
    ASSERT_LE(Record::GetCampaignLevel(Dragon), boss.Enter_Max_Level);  // one more means that it is beaten
  }
  EXPECT_LT(spins, boss.Enter_Max_Level);
  EXPECT_TRUE(std::ranges::any_of(won, [&](const auto& item) { return item.ItemKey == weapon; }));
  EXPECT_FALSE(CampaignBossSystem::OnSpin(Dragon, won));
}

// Whoever compares what he has heard so far finds the trumpeter with the points of half a day.
TEST_F(CampaignTest, TheTrumpeterInTheFogIsFoundByEar) {
  using Puzzle = CampaignPuzzleSystem;
  const std::string fen = "Campaign_011";
  EXPECT_EQ(Puzzle::OnGo(fen, 3).Spot, -1);  // no map yet
  GetAsFarAs("Campaign_005");
  Puzzle::OnPrepare(fen);
  EXPECT_GT(Puzzle::GetWay(fen, 0).Points, Puzzle::GetWay(fen, Puzzle::Spots - 1).Points);  // it is further
  Items::OnAddItemToInventory(Boots, 1000);
  constexpr int rounds = 40;
  int64_t paid = 0;
  for (int round = 0; round < rounds; ++round) {
    std::vector<int> left;
    for (int spot = 0; spot < Puzzle::Spots; ++spot) left.push_back(spot);
    for (PuzzleFind find; !find.IsTrumpeter;) {
      std::erase_if(left, [&](int spot) {
        for (int heard = 0; heard < Puzzle::Spots; ++heard) {
          const int loudness = Puzzle::GetLoudness(fen, heard);
          if (loudness > 0 && loudness != Puzzle::GetDistance(heard, spot)) return true;
        }
        return false;
      });
      ASSERT_FALSE(left.empty());
      const int next = *std::ranges::min_element(left, {}, [&](int spot) { return Puzzle::GetWay(fen, spot).Points; });
      const int64_t price = Puzzle::GetWay(fen, next).Points,
                    had = Record::GetPlayPoint() + Items::GetItemAmount(Boots);
      find = Puzzle::OnGo(fen, next);
      ASSERT_EQ(find.Spot, next);
      EXPECT_EQ(Record::GetPlayPoint() + Items::GetItemAmount(Boots), had - price);
      paid += price;
    }
  }
  EXPECT_EQ(Puzzle::GetFindCount(fen), rounds);
  EXPECT_EQ(Items::GetItemAmount("Item_Recipe_07"), 1);
  EXPECT_TRUE(Check::IsDone(fen));
  EXPECT_LT(paid / rounds, 10);

  Data().PlayPoint = 0;
  ItemUseInventorySystem::OnUseItemFromInventory(Boots, Items::GetItemAmount(Boots));
  EXPECT_EQ(Puzzle::OnGo(fen, 0).Spot, -1);
  EXPECT_EQ(Puzzle::GetLoudness(fen, 0), 0);
}

TEST_F(CampaignTest, ATouchBesideAWindowClosesItAndPressesNothingBehindIt) {
  CampaignMapUIMgr->OnOpenUI();
  TapOn("CampaignMapUI/Stop_1");
  Run(0.5);
  EXPECT_TRUE(IsShown("CampaignMapUI/Window_Town"));
  const Vec2 onTheHelpButton{880, 80};
  for (const bool isWindowOpen : {true, false}) {
    ScreenInput::Get().PointerDown(onTheHelpButton);
    ScreenInput::Get().PointerUp(onTheHelpButton);
    Run(0.5);
    EXPECT_FALSE(IsShown("CampaignMapUI/Window_Town"));
    EXPECT_EQ(IsShown("HelpPopupUI"), !isWindowOpen);
  }
}

TEST_F(CampaignTest, TheOpenMapKeepsUpWithWhatChanges) {
  GetAsFarAs(Hollow);
  GetData::PlayerMainStageData().StageLevel = 999;
  CampaignMapUIMgr->OnOpenUI();
  EXPECT_TRUE(IsShown("CampaignMapUI/Stop_2/Closed"));
  GetData::PlayerMainStageData().StageLevel = 1000;
  Run(0.5);
  EXPECT_FALSE(IsShown("CampaignMapUI/Stop_2/Closed"));
  TapOn("CampaignMapUI/Stop_2");
  for (const int points : {0, 3}) {
    Data().PlayPoint = points;
    Run(0.5);
    EXPECT_EQ(TextAt("CampaignMapUI/Button_W_Info_Play/Set_Price"), std::to_string(points) + "/1");
  }
  EXPECT_TRUE(Check::CanGoOn());
  EditTable<CampaignSTO> campaign;
  campaign->CampaignInfoDic.at(Hollow).Is_Use = false;
  EXPECT_FALSE(Check::CanGoOn());
}

TEST_F(CampaignTest, OnABattleFieldTheBeatenLeaveSomethingNowAndThen) {
  const std::string dunes = "Campaign_012";
  GetAsFarAs("Campaign_007");
  TownSystem::OnEnter(dunes);
  ASSERT_TRUE(RunUntil([&] { return TownSystem::GetTown() == dunes && GetDataRealTime.IsBattleStart; }));
  EXPECT_TRUE(Check::IsDone(dunes));
  const int64_t had = Items::GetItemAmount("Item_Ball_of_Wool");
  const auto beat = [](int monsters) {
    for (int i = 0; i < monsters; ++i) UpdateManager::GetInstance().MonsterDieEvent.Run();
  };
  beat(20000);
  const int64_t found = Items::GetItemAmount("Item_Ball_of_Wool") - had;
  EXPECT_GT(found, 5);
  EXPECT_LT(found, 60);
  TownSystem::OnLeave();
  ASSERT_TRUE(RunUntil([] { return TownSystem::GetTown().empty() && GetDataRealTime.IsBattleStart; }));
  beat(20000);
  EXPECT_EQ(Items::GetItemAmount("Item_Ball_of_Wool"), had + found);
}

TEST_F(CampaignTest, WhoEntersATownStaysUntilAnotherStageBegins) {
  int told = 0;
  UpdateManager::GetInstance().TownEvent.Add(Action::Free([&told] { ++told; }));
  Record::OnFirstCheckNewOrCharge();
  EXPECT_FALSE(HasMap(Hollow));
  TownSystem::OnEnter(Oasis);  // no map yet
  Run(2);
  EXPECT_EQ(TownSystem::GetTown(), "");
  TownSystem::OnEnter(Village);
  ASSERT_TRUE(RunUntil([] { return TownSystem::GetTown() == Village && GetDataRealTime.IsBattleStart; }));
  EXPECT_TRUE(HasMap(Hollow));
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  EXPECT_EQ(TownSystem::GetTown(), "");
  TownSystem::OnEnter(Village);
  ASSERT_TRUE(RunUntil([] { return TownSystem::GetTown() == Village; }));
  TownSystem::OnLeave();
  ASSERT_TRUE(RunUntil([] { return TownSystem::GetTown().empty() && GetDataRealTime.IsBattleStart; }));
  EXPECT_EQ(told, 4);
}

TEST_F(CampaignTest, NothingHoldsTheHeroBackOnHisWayToATown) {
  Record::OnFirstCheckNewOrCharge();
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.IsBattleStart; }));
  StageManager::GetInstance().NewBattleTimerSys->SetTimerRemainSeconds(0.2f);  // the boss would send him home
  TownSystem::OnEnter(Village);
  EXPECT_TRUE(RunUntil([] { return TownSystem::GetTown() == Village; }));
}

}  // namespace
}  // namespace Tovalen
