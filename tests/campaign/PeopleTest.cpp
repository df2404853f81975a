#include "GameFixture.h"
#include "campaign/Campaign.h"
#include "campaign/Heroine.h"
#include "campaign/Npcs.h"
#include "campaign/Recipes.h"
#include "campaign/Relations.h"
#include "campaign/TownPerson.h"
#include "campaign/Towns.h"
#include "campaign/ui/NpcTradeUI.h"
#include "common/GetDataRealTime.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/tables/CampaignSTO.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/UIRect.h"
#include "guide/ui/DialogueGuideUI.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "stat/StatBattlePower.h"
#include "talk/ui/DialogueUI.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class PeopleTest : public GameFixture {
 protected:
  PeopleTest() {
    Start();
    StartPlaying();
    GetData::PlayerMainStageData().StageLevel = 3000;
    GetData::PlayerContentData().ClassChallengeLevel = 12;
  }

  static int64_t Owned(const char* item) { return Items::GetItemAmount(item); }
};

TEST_F(PeopleTest, AFavourIsPaidAtTheEndOfTheThanks) {
  const auto talk = [] {
    CampaignNpcQuestStartSystem::OnStartQuest("Npc_Albo");
    return DialogueUIMgr->CurrentLineKey();
  };
  EXPECT_EQ(talk(), "Quest_01_Ask");
  DialogueUIMgr->OnCloseUI();
  const int64_t price = InPack("Pack_Npc_Quest_01_Get", "Item_Rustling_Leaf");
  Items::OnAddItemToInventory("Item_Rustling_Leaf", price - 1);
  EXPECT_EQ(talk(), "Quest_01_Remind");
  DialogueUIMgr->OnNextButtonClick();
  Items::OnAddItemToInventory("Item_Rustling_Leaf", 3);
  EXPECT_TRUE(CampaignNpcCheckSystem::IsThanksDue("Npc_Albo"));

  // Who leaves has neither paid nor won anything; nor has he who lost the leaves meanwhile.
  EXPECT_EQ(talk(), "Quest_01_Thanks");
  DialogueUIMgr->OnCloseUI();
  EXPECT_EQ(talk(), "Quest_01_Thanks");
  ItemUseInventorySystem::OnUseItemFromInventory("Item_Rustling_Leaf", 5);
  DialogueUIMgr->OnNextButtonClick();
  EXPECT_EQ(Owned("Item_Rustling_Leaf"), price - 3);
  EXPECT_EQ(Owned("Item_Spare_Boots"), 0);

  Items::OnAddItemToInventory("Item_Rustling_Leaf", 5);
  EXPECT_EQ(talk(), "Quest_01_Thanks");
  DialogueUIMgr->OnNextButtonClick();
  EXPECT_EQ(Owned("Item_Rustling_Leaf"), 2);
  EXPECT_EQ(Owned("Item_Spare_Boots"), InPack("Pack_Npc_Quest_01", "Item_Spare_Boots"));
  EXPECT_EQ(CampaignNpcInfoSystem::GetPlayNpcQuestKeyOrDefault("Npc_Albo"), "");
  EXPECT_FALSE(CampaignNpcRecordSystem::SetQuestClear("Quest_01"));
}

TEST_F(PeopleTest, TradesEndAtTheirLimit) {
  constexpr const char* trade = "Trade_03";
  const int64_t limit = CampaignNpcInfoSystem::GetNpcTradeInfo(trade).Trade_Max_Limit;
  EXPECT_FALSE(CampaignNpcRecordSystem::OnTrade(trade));
  Items::OnAddItemToInventory("Item_Pot_of_Honey", 2 * limit + 2);
  GetData::PlayerMainStageData().StageLevel = 10;
  EXPECT_FALSE(CampaignNpcRecordSystem::OnTrade(trade));
  GetData::PlayerMainStageData().StageLevel = 3000;
  for (int64_t made = 0; made < limit; ++made) EXPECT_TRUE(CampaignNpcRecordSystem::OnTrade(trade));
  EXPECT_FALSE(CampaignNpcRecordSystem::OnTrade(trade));
  EXPECT_EQ(Owned("Item_Wish_Box"), limit);
  EXPECT_EQ(Owned("Item_Pot_of_Honey"), 2);
  EXPECT_EQ(CampaignNpcInfoSystem::GetTradeKeyList("Npc_Greta"), (std::vector<std::string>{"Trade_01", "Trade_02"}));
}

TEST_F(PeopleTest, AQuickFingerGivesNothingForTheTradeBelow) {
  constexpr int64_t many = 1000000;
  for (const char* ware : {"Item_Rustling_Leaf", "Item_Soggy_Grain"}) Items::OnAddItemToInventory(ware, many);
  while (CampaignNpcInfoSystem::GetTradeItemRemainAmount("Trade_01") > 1) CampaignNpcRecordSystem::OnTrade("Trade_01");
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  NpcTradeUIMgr->OnOpenUI("Npc_Greta");
  Run(1);
  for (int tap = 0; tap < 3; ++tap) TapOn("NpcTradeUI/Button_Trade");
  EXPECT_EQ(CampaignNpcInfoSystem::GetTradeItemRemainAmount("Trade_01"), 0);
  EXPECT_EQ(Owned("Item_Soggy_Grain"), many);
}

TEST_F(PeopleTest, WhatWimMakesStrengthensWhileItIsThere) {
  constexpr std::string_view button = "Recipe_06";
  const int most = CampaignMaterialRecipeInfoSystem::GetRecipeInfo(button).Result_Max_Have_Amount;
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  EXPECT_FALSE(Upgrade::Run(MaterialRecipes, button));
  Items::OnAddItemToInventory({{"Item_Reading_Glasses", most + 1}, {"Item_Snow_Earmuffs", most + 1}});
  for (int made = 0; made < most; ++made) EXPECT_TRUE(Upgrade::Run(MaterialRecipes, button));
  EXPECT_FALSE(Upgrade::Run(MaterialRecipes, button));
  EXPECT_EQ(Owned("Item_Snooze_Button"), most);
  EXPECT_EQ(Owned("Item_Reading_Glasses"), 1);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), power * 1.2);
}

// A visit counts once a day, help always.
TEST_F(PeopleTest, WhoIsGoodToThemWinsTheirHearts) {
  using Relation = CampaignRelationSystem;
  const std::string greta = "Npc_Greta";
  const int64_t diamonds = Owned("Item_Diamond");
  for (int day = 0; day < 3; ++day) {
    EXPECT_EQ(Relation::GetHearts(greta), 0);
    for (int visit = 0; visit < 5; ++visit) Relation::OnVisit(greta);
    GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(1);
  }
  EXPECT_EQ(Relation::GetHearts(greta), 1);
  EXPECT_GT(Owned("Item_Diamond"), diamonds);
  Items::OnAddItemToInventory("Item_Rustling_Leaf", 5 * InPack("Pack_Npc_Trade_01", "Item_Rustling_Leaf"));
  for (int trade = 0; trade < 5; ++trade) EXPECT_TRUE(CampaignNpcRecordSystem::OnTrade("Trade_01"));
  EXPECT_EQ(Relation::GetHearts(greta), 2);
  Relation::OnHelp(greta, 1000);
  EXPECT_EQ(Relation::GetHearts(greta), Relation::GetMaxHearts());
}

TEST_F(PeopleTest, SomeRecipesHaveToBeFound) {
  constexpr std::string_view sock = "Recipe_07";
  Items::OnAddItemToInventory(ItemPackSystem::GetItemPackList("Pack_Recipe_07"));
  EXPECT_EQ(Upgrade::Check(MaterialRecipes, sock), UpgradeState::Locked);
  Items::OnAddItemToInventory("Item_Recipe_07", 1);
  EXPECT_TRUE(Upgrade::Run(MaterialRecipes, sock));
  EXPECT_EQ(Owned("Item_Trumpet_Sock"), 1);
}

TEST_F(PeopleTest, NellaSingsOnceSheWasFound) {
  constexpr std::string_view song = "Song_01";
  Items::OnAddItemToInventory("Item_Lullaby_Sheet", 4);
  EXPECT_FALSE(CampaignHeroineCheckSystem::LockNow().IsOpen());
  EXPECT_FALSE(Upgrade::Run(HeroineSongs, song));
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  Items::OnAddItemToInventory("Item_Heroine_01", 1);
  EXPECT_TRUE(CampaignHeroineCheckSystem::LockNow().IsOpen());
  const double withHer = StatBattlePowerSystem::GetNormalBattlePower();
  EXPECT_GT(withHer, power);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(Upgrade::Run(HeroineSongs, song));  // 1, 1 and 2 sheets
  EXPECT_FALSE(Upgrade::Run(HeroineSongs, song));
  EXPECT_EQ(HeroineSongs.GetLevel(song), 4);
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), withHer);
}

TEST_F(PeopleTest, StandInTheirTownAndAnswerATap) {
  CampaignRecordSystem::OnFirstCheckNewOrCharge();
  TownSystem::OnEnter("Campaign_001");
  ASSERT_TRUE(RunUntil([] { return TownPerson::GetAll().size() == 4; }));
  Run(3);  // until the black wall is gone
  DialogueGuideUIMgr->OnCloseUI();  // who talks in front of them
  const auto touch = [this](bool isDrag) {
    const TownPerson& wim = *TownPerson::GetAll().at(2);
    const Vec2 at = GetDataRealTime.MainCamera->ToCanvas(wim.ObjectEnt->Position().Flat()) - Vec2{0, 60};
    ScreenInput::Get().PointerDown(at);
    if (isDrag) ScreenInput::Get().PointerMove(at + Vec2{60, 0});
    ScreenInput::Get().PointerUp(at);
    Run(0.1);
  };
  touch(true);
  EXPECT_FALSE(IsShown("NpcInteractionUI"));
  touch(false);
  EXPECT_TRUE(IsShown("NpcInteractionUI/Quest_03"));

  // Wherever the hero fights, they are soon where he sees them.
  PlayerEntity& hero = *WorldManager::GetInstance().PlayerEnt;
  PlayerPositionSystem::OnSetPosition(hero, {7, -3});
  Run(2);
  for (const TownPerson* person : TownPerson::GetAll()) {
    EXPECT_LT(Distance(person->ObjectEnt->Position().Flat(), hero.ObjectEnt->Position().Flat()), 5)
        << person->GetName();
  }

  // What one says hides nobody.
  TownPerson::GetAll().front()->OnGreet();
  Run(0.5);
  EXPECT_EQ(TextAt("TalkBoxUI/Set_Name"), TownPerson::GetAll().front()->GetName());
  const Rect box = UIRect::Of(TalkBoxUIMgr->ObjectOf(TalkBoxUIManager::GetObjectEnum::Get_Back_Panel))->Frame();
  for (const TownPerson* person : TownPerson::GetAll()) {
    const Rect body = person->ObjectEnt->SeenIn(*GetDataRealTime.MainCamera);
    EXPECT_GT(box.Y, body.Y + body.H) << person->GetName();
  }
  TownSystem::OnLeave();
  EXPECT_TRUE(RunUntil([] { return TownPerson::GetAll().empty(); }));
}

}  // namespace
}  // namespace Tovalen
