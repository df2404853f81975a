#include <regex>

#include "GameFixture.h"
#include "artifact/Artifact.h"
#include "campaign/Campaign.h"
#include "common/GetDataRealTime.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "content/MonsterHunt.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/QuestRecords.h"
#include "data/records/ServerRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "dragon/Dragon.h"
#include "engine/Random.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "gacha/PetSummon.h"
#include "gacha/ui/GachaLevelRewardUI.h"
#include "growth/Mastery.h"
#include "growth/Rite.h"
#include "guide/GrowthWays.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuidePointerUI.h"
#include "item/ItemInventory.h"
#include "item/ItemUse.h"
#include "partner/Partner.h"
#include "post/Postbox.h"
#include "progress/QuestTracker.h"
#include "skill/ui/SkillEquipUI.h"
#include "skin/Skin.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"

namespace Tovalen {
namespace {

constexpr std::string_view Bar = "GuideQuestUI/Button_Check", Menu = "MainIconUI/Menu_Button/Button_Go";

// The first reward was taken; the next quest is done in the window of the gear.
class GuidePointerTest : public GameFixture {
 protected:
  GuidePointerTest() {
    Start();
    StartPlaying();
    RunUntil(&GuideQuestCheckSystem::IsGuideQuestGoal);
    TapOn(Bar);
    Run(0.5);
  }

  void Press() {
    EXPECT_EQ(Tap(*GuidePointerSystem::GetTarget().Next), "");
    Run(0.5);
  }
  // As a player does: the hand hears of it.
  static void Follow() {
    GuidePointerUIMgr->OnLead();
    if (Object* next = GuidePointerUIMgr->Next()) Tap(*next);
  }
  static std::string Pointed() {
    const Object* next = GuidePointerSystem::GetTarget().Next;
    return next ? next->Name : "";
  }
  static bool CanPress(std::string_view path) { return WhyNotPressable(*FindOnScreen(path)).empty(); }

  // However much he grows.
  static void KeepBossesTooStrong() {
    if (!PlayedMode().IsFarmed) return;
    for (const StageEnum stage : {StageEnum::ClassChallenge, StageEnum::MainBoss}) {
      GetDataRealTime.PlayStageType = stage;
      StageDefeatSystem::OnLose(1);
    }
    GetDataRealTime.PlayStageType = StageEnum::MainWorld;
  }
};

TEST_F(GuidePointerTest, FollowsThePlayerFromWindowToWindow) {
  Press();
  EXPECT_EQ(Pointed(), "Button_Recommend_Equip");
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();
  Run(0.5);
  EXPECT_EQ(Pointed(), "Button_Go");  // back to the menu
  Press();
  Press();
  EXPECT_EQ(Pointed(), "Button_Close");  // the reward waits behind the window
  Press();
  EXPECT_EQ(Pointed(), "Button_Check");
}

TEST_F(GuidePointerTest, TheBarOpensTheTabWhereItIsDone) {
  const std::pair<const char*, std::string_view> places[] = {
      {"G_0190", "SkillInventorySectionUI/Button_Skill_Upgrade"},
      {"G_0130", "AbilityInventoryUI/Tab_Content_Stat_Point"},
      {"G_0300", "GachaInventoryUI/Tab_Content_Skill"},
  };
  for (const auto& [quest, place] : places) {
    GuideQuestManager::GetInstance().Play = {.QuestKey = quest};
    TapOn(Bar);
    Run(0.5);
    EXPECT_TRUE(IsShown(place)) << VisibleTree();
    EXPECT_NE(Pointed(), "Tab_Button") << quest << ": it is open already";
    UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
    Run(0.5);
  }
}

TEST_F(GuidePointerTest, ScrollsToTheNameOfWhatIsBought) {
  UIManager::GetInstance().Open("AbilityInventoryUI");
  Run(0.5);
  ScrollView& list = *FindOnScreen("AbilityInventoryUI/Tab_Content_Gold/UpgradeSlot[0]")->GetInParents<ScrollView>();
  const float top = list.VerticalPosition();
  list.DragBy({0, -100});  // the first price stays in sight
  EXPECT_NE(list.VerticalPosition(), top);
  GuideQuestManager::GetInstance().Play = {.QuestKey = "G_0050"};
  GuidePointerUIMgr->OnLead();
  EXPECT_NEAR(list.VerticalPosition(), top, 0.05);  // but for the edge
}

TEST_F(GuidePointerTest, OonaSpeaksInAWindowOnlyOfWhatTheQuestAsksThere) {
  const auto isHeard = [this](std::string_view quest) {
    GuideQuestManager::GetInstance().Play = {.QuestKey = std::string(quest)};
    DialogueGuideUIMgr->OnOpenUI({"G_0050_1"}, {});
    GuidePointerUIMgr->OnLead();
    return IsShown("DialogueGuideUI");
  };
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  ASSERT_TRUE(RunUntil([] {
    if (Pointed() == "Button_Equipment_Free") return true;  // a gift on the way to the challenge
    Follow();
    return false;
  }));
  EXPECT_FALSE(isHeard("GQ_Class_Challenge"));
  UIManager::GetInstance().Open("AbilityInventoryUI");
  Run(0.5);
  EXPECT_TRUE(isHeard("G_0050"));
}

// Most of them are needed only after days.
TEST_F(GuidePointerTest, EachTouchHasItsButton) {
  GetData::PlayerContentData().ClassChallengeLevel = 40;
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Skill_Active_01", 1);
  SkillEquipUIMgr->OnOpenUI(1);  // of the first preset, so that no table can open it
  GachaLevelRewardUIMgr->OnOpenUI("Item_Gacha_Equipment");
  UIManager::GetInstance().Open("EquipmentInventoryUI");
  FindOnScreen("EquipmentInventoryUI/Tab_Button_Skin/Tab_Button")->Get<Button>()->Click.Run();
  for (const auto& [key, touch] : GuideQuestSTO::GetInstance().GuideTouchDic) {
    UIManager::GetInstance().Open(touch.Button.substr(0, touch.Button.find('/')));
    if (key == "T_Wanted_Mission") FindOnScreen("ContentWantedUI/Button_Castle")->Get<Button>()->Click.Run();
    if (key == "T_Bag_Gift") {
      FindOnScreen("EquipmentInventoryUI/Tab_Button_Inventory/Tab_Button")->Get<Button>()->Click.Run();
    }
    const std::string path = std::regex_replace(touch.Button, std::regex(R"(\[[?!+*-]\])"), "[0]");
    const Object* found = FindOnScreen(path);
    ASSERT_TRUE(found) << key << " " << path;
    const bool isScreen = path.find('/') == std::string::npos;  // which is asked what to press
    EXPECT_TRUE(isScreen ? dynamic_cast<GuidedUI*>(UIManager::GetInstance().Find(path)) != nullptr
                         : found->Get<Button>() != nullptr)
        << key << " " << path;
    UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  }
}

TEST_F(GuidePointerTest, EachDrawPaysForItsLevelsInItsOwnWindow) {
  GetData::PlayerTitleData().GachaCountUseList = {{.GachaKey = "Item_Gacha_Skill", .GachaCount = 300}};
  GachaLevelRewardUIMgr->OnOpenUI("Item_Gacha_Equipment");
  EXPECT_FALSE(GachaLevelRewardUIMgr->FindNextPress());
  GachaLevelRewardUIMgr->OnOpenUI("Item_Gacha_Skill");
  EXPECT_TRUE(GachaLevelRewardUIMgr->FindNextPress());
}

TEST_F(GuidePointerTest, AllElseCanBePressedBesideWhatItShows) {
  EXPECT_TRUE(CanPress(Menu));
  TapOn(Menu);
  Run(0.5);
  EXPECT_TRUE(IsShown("MenuUI"));
}

TEST_F(GuidePointerTest, ItsLightVanishesBehindTheWall) {
  const auto brightness = [] { return UIRect::Of(*FindOnScreen("GuidePointerUI/Get_Light"))->Alpha; };
  BlackWallUIMgr->OnOpenPlainFade(0, 1, 0);
  Run(0.5);
  EXPECT_EQ(brightness(), 0);
  Run(1);
  EXPECT_EQ(brightness(), 1);
}

TEST_F(GuidePointerTest, LeavesTheWheelAloneWhileItTurns) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Roulette"};
  GetData::PlayerContentData().ClassChallengeLevel = 10;
  const auto isTurning = [this] {
    Follow();
    return IsShown("SpinRouletteUI") && Pointed().empty();
  };
  EXPECT_TRUE(RunUntil(isTurning, 20)) << VisibleTree();
  Run(5);
  EXPECT_EQ(Pointed(), "Button_Play");
}

TEST_F(GuidePointerTest, WhoWasBeatenGrowsBeforeTheNextTry) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "G_0040"};  // a boss
  EXPECT_EQ(Pointed(), "Button_Boss_Challenge");
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
  Run(5);
  EXPECT_EQ(Pointed(), "");  // nobody misses the first bosses
  GetData::PlayerMainStageData().StageLevel = 4;
  EXPECT_EQ(Pointed(), "Button_Go");  // to what makes the fight shorter
  const Spotlight& light = *FindOnScreen("GuidePointerUI/Get_Light")->Get<Spotlight>();
  EXPECT_FALSE(light.Bright());  // first he may watch it
  Run(20);
  EXPECT_TRUE(light.Bright());
  ASSERT_TRUE(RunUntil([] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; }, 150));
  Run(5);
  EXPECT_LT(GuidePointerSystem::GetStrength(), 1);
  EXPECT_NE(Pointed(), "Button_Boss_Challenge");
  const auto isBackAtTheBoss = [] {
    if (Pointed() == "Button_Boss_Challenge") return true;
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return false;
  };
  EXPECT_TRUE(RunUntil(isBackAtTheBoss, 600)) << VisibleTree();
  EXPECT_EQ(GuidePointerSystem::GetStrength(), 1);
}

TEST_F(GuidePointerTest, WhoWasBeatenOpensChestsAndCallsPartners) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  GetData::PlayerContentData().ClassChallengeLevel = 7;
  ItemInventoryRecordSystem::OnAddItemToInventory({{"Item_Treasure_Box_2", 3}, {"Item_Soul_Stone", 1000}});
  GetData::PlayerContentData().PartnerPaidGachaCount = PartnerGachaBonusSystem::GetProgress().Goal;
  for (const char* piece : {"Item_Partner_Piece_01", "Item_Partner_Piece_02", "Item_Partner_Piece_04"}) {
    ItemInventoryRecordSystem::OnAddItemToInventory(piece, 30);
  }
  ASSERT_TRUE(PartnerCheckSystem::IsAnyPartnerIdle());
  GetDataRealTime.PlayStageType = StageEnum::ClassChallenge;
  StageDefeatSystem::OnLose(1);
  GetDataRealTime.PlayStageType = StageEnum::MainWorld;
  const auto isAllTaken = [] {
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return ItemInventoryRecordSystem::GetItemAmount("Item_Treasure_Box_2") == 0 &&
           ItemInventoryRecordSystem::GetItemAmount("Item_Soul_Stone") < 1000 &&
           !PartnerGachaBonusSystem::IsPossibleBonusClaim() && !PartnerCheckSystem::IsAnyPartnerIdle();
  };
  EXPECT_TRUE(RunUntil(isAllTaken, 60)) << VisibleTree();
}

TEST_F(GuidePointerTest, AMuchStrongerPartnerTakesThePlaceOfTheWeakest) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  GetData::PlayerContentData().ClassChallengeLevel = 4;  // opens two places
  const std::string rare = "Item_Partner_01", epic = "Item_Partner_05", legendary = "Item_Partner_09";
  for (const char* number : {"01", "05", "06", "09"}) {
    ItemInventoryRecordSystem::OnAddItemToInventory(std::string("Item_Partner_Piece_") + number, 30);
  }
  GetData::PlayerInventoryData().PartnerInventoryDic.at(rare).Level = 40;
  PartnerPlaceSystem::OnPlace(rare);
  PartnerPlaceSystem::OnPlace(epic);
  GetDataRealTime.PlayStageType = StageEnum::ClassChallenge;
  StageDefeatSystem::OnLose(1);
  GetDataRealTime.PlayStageType = StageEnum::MainWorld;
  const auto isSettled = [] {
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return PartnerCheckSystem::IsEquipMax() && PartnerPlaceSystem::GetWhoShouldRest().empty();
  };
  EXPECT_TRUE(RunUntil(isSettled, 60)) << VisibleTree();
  EXPECT_EQ(PartnerInventoryRecordSystem::GetEquipPartnerKeyList(), (std::vector{epic, legendary}));
}

TEST_F(GuidePointerTest, WhoWasBeatenUnpacksHisBagAndRaisesTheGearOfPartners) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  GetData::PlayerContentData().ClassChallengeLevel = 7;
  GetData::PlayerQuestData().GuideQuestClearList = {"G_0150"};
  ItemInventoryRecordSystem::OnAddItemToInventory({{"Item_Partner_Piece_01", 30},
                                                   {"Item_Random_Box_Partner_Gear_Grade_1", 2},
                                                   {"Item_Wish_Box", 1},
                                                   {"Item_Mithril", 1000}});
  const auto isGearRaised = [] {
    KeepBossesTooStrong();
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return !ItemUseSystem::IsPossibleUseEvenOne() && ItemInventoryRecordSystem::GetItemAmount("Item_Mithril") < 500;
  };
  EXPECT_TRUE(RunUntil(isGearRaised, 200)) << VisibleTree();
}

TEST_F(GuidePointerTest, WhoWasBeatenSpendsAllThatRaisesHim) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  GetData::PlayerContentData().ClassChallengeLevel = 10;
  GetData::PlayerTitleData().Level = 60;
  GetData::PlayerTitleData().GachaCountUseList = {{.GachaKey = "Item_Gacha_Equipment", .GachaCount = 1250}};
  const std::vector<std::string> artifacts = ArtifactInfoSystem::GetArtifactKeyListByMode(ArtifactModeEnum::Easy);
  const std::string costume = "Item_Skin_Player_01", sword = "Item_Skin_Weapon_01";
  for (const std::string& key : {costume, sword}) {
    ItemInventoryRecordSystem::OnAddItemToInventory(SkinMakerSystem::GetSkinMakerRecipeList(key));
  }
  ItemInventoryRecordSystem::OnAddItemToInventory({{"Item_Mastery_Point", 6},
                                                   {"Item_Monster_Hunt_Tech_Core", 120},
                                                   {"Item_Dragon_Egg_Fire", 3},
                                                   {"Item_Dragon_Feed", 60},
                                                   {"Item_Rite_Point", 2},
                                                   {"Item_Diamond", 3000}});
  const std::string rite = RiteInfoSystem::GetAllSlotList().front();  // which the tab shows first
  RiteUpgrade.SetLevel(rite, RiteUpgrade.GetMaxLevel(rite));
  MasteryUpgrade.SetLevel(MasteryInfoSystem::GetPlayerMasteryKeyList(MasteryCategoryTypeEnum::Easy).front(), 97);
  const auto isAllSpent = [&] {
    KeepBossesTooStrong();
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return !SkinMakerSystem::IsPossibleMake(costume) && !SkinMakerSystem::IsPossibleMake(sword) &&
           !RiteCheckSystem::IsPossibleUpgradeEvenOne() && !MasteryCheckSystem::IsPossibleUpgradeEvenOne() &&
           !MonsterHuntTechCheckSystem::IsAnyPossibleUpgrade() &&
           std::ranges::any_of(artifacts, &ItemInventoryCheckSystem::IsGetItem) &&
           !DragonInventoryRecordSystem::GetEquipDragonKey().empty() &&
           !DragonCheckSystem::IsPossibleMergeOrLevelUpEvenOne();
  };
  EXPECT_TRUE(RunUntil(isAllSpent, 200)) << VisibleTree();
}

TEST_F(GuidePointerTest, WhoLeavesForTheBossesTakesTheGiftsOfTheDayAlong) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "G_0040"};
  EXPECT_EQ(Pointed(), "Button_Boss_Challenge");
  GetData::PlayerQuestData().GuideQuestClearList = {"G_0150"};  // the first quests are short, and go straight there
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Stage_10000"};
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  QuestTracker::Set(QuestConditionTargetEnum::Enemy_Kill_Count, 200'000, QeustAddType::Add);  // an honour
  const NewIconObjectEnum gifts[] = {NewIconObjectEnum::MainIconHonor, NewIconObjectEnum::RankingDailyRewardButton,
                                     NewIconObjectEnum::GlobalMenu_Shop};
  EXPECT_TRUE(std::ranges::all_of(gifts, &AlarmManager::IsDue));
  const auto isAtTheBoss = [] {
    if (Pointed() == "Button_Boss_Challenge") return true;
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return false;
  };
  EXPECT_TRUE(RunUntil(isAtTheBoss, 300)) << VisibleTree();
  EXPECT_TRUE(std::ranges::none_of(gifts, &AlarmManager::IsDue));
}

TEST_F(GuidePointerTest, WhoClimbsFeedsPartnersMeanwhile) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Stage_10000"};
  GetData::PlayerContentData().ClassChallengeLevel = 3;
  GetData::PlayerMainStageData().StageLevel = 200;
  ItemInventoryRecordSystem::OnAddItemToInventory(
      {{"Item_Partner_Piece_01", 30}, {"Item_Partner_Piece_04", 30}, {"Item_Partner_Feed", 1000}});
  PartnerPlaceSystem::OnPlace("Item_Partner_01");  // the other one comes first in the list, but there is no place left
  ASSERT_TRUE(PartnerCheckSystem::IsEquipMax());
  GetDataRealTime.PlayStageType = StageEnum::MainBoss;
  const auto isFed = [] {
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return PartnerRecordSystem::GetPartnerLevel("Item_Partner_01") > 1;
  };
  EXPECT_TRUE(RunUntil(isFed, 100)) << VisibleTree();
  EXPECT_EQ(PartnerRecordSystem::GetPartnerLevel("Item_Partner_04"), 1);
}

TEST_F(GuidePointerTest, WhoClimbsForLongIsLedToOtherPlacesNowAndThen) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Stage_10000"};
  GetData::PlayerContentData().ClassChallengeLevel = 9;
  GetData::PlayerMainStageData().StageLevel = 200;
  const auto isLedTo = [this](bool (*isThere)()) {
    return RunUntil(
        [isThere] {
          if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
          return isThere();
        },
        200);
  };
  GetDataRealTime.PlayStageType = StageEnum::MainBoss;
  Run(200);
  GetDataRealTime.PlayStageType = StageEnum::MainWorld;
  EXPECT_TRUE(isLedTo([] { return PlayedMode().IsOfPlace(); })) << VisibleTree();
  Run(60);
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  EXPECT_TRUE(isLedTo([] { return PlayedMode().IsStageLadder; })) << VisibleTree();
  GetData::PlayerContentData().ClassChallengeLevel = 0;  // no other place is open: then home, for what waits there
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Stage_Collection_Easy", 1000);
  const GrowthWay* outing = GrowthWays::NextOuting();
  EXPECT_TRUE(outing && outing->IsAtHomeOnly);
}

TEST_F(GuidePointerTest, WhoCantRiseYetGoesOnWithTheStages) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  const auto isAtTheBoss = [] {
    GetDataRealTime.PlayStageType = StageEnum::ClassChallenge;
    StageDefeatSystem::OnLose(1);  // however much he grows
    GetDataRealTime.PlayStageType = StageEnum::MainWorld;
    if (Pointed() == "Button_Boss_Challenge") return true;
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return false;
  };
  EXPECT_TRUE(RunUntil(isAtTheBoss, 300)) << VisibleTree();
  Run(1);
  EXPECT_FALSE(GuidePointerUIMgr->IsWaitingForGold());
}

TEST_F(GuidePointerTest, StonesThatAreTooFewForTheWeaponRaiseOtherGear) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "G_0220"};
  EquipmentEnchant.SetLevel(EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(ItemTypeEnum::Weapon), 50);
  ItemInventoryRecordSystem::OnAddItemToInventory({{"Item_Enchant_Stone", 500}, {"Item_Ring_01", 1}});
  EquipmentEquipSystem::OnEquip("Item_Ring_01");
  const auto isDone = [] {
    if (Object* next = GuidePointerSystem::GetTarget().Next) Tap(*next);
    return GuideQuestCheckSystem::IsGuideQuestGoal();
  };
  EXPECT_TRUE(RunUntil(isDone, 30)) << VisibleTree();
}

TEST_F(GuidePointerTest, WhoCantPayForADrawFetchesWhatPaysForIt) {
  GetData::PlayerContentData().ClassChallengeLevel = 10;
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Partner_Draw_5"};
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Soul_Stone", 930);
  PostSendSystem::OnSendLeftBehind("Lang_Default_Notice", {{"Item_Soul_Stone", 70}});
  const auto isDrawn = [] {
    Follow();
    return GuideQuestCheckSystem::IsGuideQuestGoal();
  };
  EXPECT_TRUE(RunUntil(isDrawn, 300)) << VisibleTree();
}

TEST_F(GuidePointerTest, BeforeTheNextClassAllIsSpentInFewPresses) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Stat_Point", 345);
  int presses = 0;
  const auto isThere = [&] {
    if (Pointed() == "Button_Challenge") return true;
    if (Object* next = GuidePointerSystem::GetTarget().Next; next && Tap(*next).empty()) ++presses;
    return false;
  };
  EXPECT_TRUE(RunUntil(isThere, 300)) << VisibleTree();
  EXPECT_LT(ItemInventoryRecordSystem::GetItemAmount("Item_Stat_Point"), 5);  // nobody is called for fewer
  EXPECT_LT(presses, 150);
}

TEST_F(GuidePointerTest, LeadsOffTheLadderToTheNextClass) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
  Run(5);
  for (int touch = 0; touch < 10 && GetDataRealTime.PlayStageType != StageEnum::ClassChallenge; ++touch) {
    if (GuidePointerSystem::GetTarget().Next) Press();
    Run(2);
  }
  EXPECT_EQ(GetDataRealTime.PlayStageType, StageEnum::ClassChallenge) << VisibleTree();
}

TEST_F(GuidePointerTest, WhoHasWonIsLedOnRatherThanIntoTheNextFight) {
  GetData::PlayerContentData().ClassChallengeLevel = 1;
  GuideQuestManager::GetInstance().Play = {.QuestKey = "G_0340"};  // a dungeon
  std::vector<StageEnum> played{StageEnum::MainWorld};
  const auto isRewarded = [&] {
    Follow();
    if (played.back() != GetDataRealTime.PlayStageType) played.push_back(GetDataRealTime.PlayStageType);
    return GuideQuestCheckSystem::IsGuideQuestClearAndClaimed("G_0340");
  };
  EXPECT_TRUE(RunUntil(isRewarded, 200)) << VisibleTree();
  EXPECT_EQ(played, (std::vector{StageEnum::MainWorld, StageEnum::Dungeon, StageEnum::MainWorld}));
}

TEST_F(GuidePointerTest, TheWayToAGiftLeadsPastTheNextAdventure) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Stage_10000"};
  GetData::PlayerQuestData().GuideQuestClearList = {"G_0150"};
  GetData::PlayerContentData().ClassChallengeLevel = 9;
  GetData::PlayerMainStageData().StageLevel = 200;
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Stage_Collection_Easy", 1000);
  UIManager::GetInstance().Open("AdventureUI");
  Run(0.5);
  EXPECT_EQ(Pointed(), "Button_Close");
}

TEST_F(GuidePointerTest, LeadsIntoTheFightsOfPlacesOnceAllIsSpent) {
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Stat_Point", 100);
  const std::pair<std::string_view, StageEnum> quests[] = {{"G_0440", StageEnum::GeneralBoss},
                                                           {"G_0470", StageEnum::Wanted},
                                                           {"GQ_Hunt_1", StageEnum::MonsterHuntBoss},
                                                           {"GQ_Dungeon_Exp", StageEnum::Dungeon},
                                                           {"GQ_Tower_5", StageEnum::InfiniteTower}};
  for (const auto& [quest, stage] : quests) {
    GuideQuestManager::GetInstance().Play = {.QuestKey = std::string(quest)};
    const auto isFighting = [stage] {
      Follow();
      return GetDataRealTime.PlayStageType == stage;
    };
    EXPECT_TRUE(RunUntil(isFighting, 200)) << quest << VisibleTree();
    if (stage == StageEnum::InfiniteTower) {
      DataManager::GetInstance().stageContainer->NewTimerRemainSeconds = 0;
      StageDefeatSystem::OnLose(1);
    }
    StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
    Run(3);
  }
  EXPECT_LT(GuidePointerSystem::GetStrength(), 1);  // before the next try in the tower
  EXPECT_LT(ItemInventoryRecordSystem::GetItemAmount("Item_Stat_Point"), 5);
}

TEST_F(GuidePointerTest, TheHuntRestsWhenItsVisitsAreUsedUp) {
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  GetData::MonsterHuntPlayData().BossClearedTierLevel = 1;
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Hunt_12"};
  EXPECT_FALSE(GuideQuestStartSystem::IsToPassOver());
  while (MonsterHuntBossRecordSystem::OnQuick()) continue;
  EXPECT_TRUE(GuideQuestStartSystem::IsToPassOver());
  GetDataRealTime.PlayStageType = StageEnum::MainBoss;  // between bosses, too
  EXPECT_TRUE(RunUntil([] { return GuideQuestManager::GetInstance().Play.QuestKey != "GQ_Hunt_12"; }, 5));
}

TEST_F(GuidePointerTest, LeadsAlongTheCampaignAsFarAsTheJourneyPointsGo) {
  GetData::PlayerContentData().ClassChallengeLevel = 12;
  GetData::PlayerMainStageData().StageLevel = 1300;
  const auto follow = [this](const auto& isThere) {
    GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Campaign_5"};
    for (int touch = 0; touch < 200 && !isThere(); ++touch) {  // he spends what he has first
      if (GuidePointerSystem::GetTarget().Next) Press();
      Run(2);
    }
    EXPECT_TRUE(isThere()) << VisibleTree();
  };
  follow([] { return GetDataRealTime.PlayStageType == StageEnum::CampaignDungeon; });  // past the town before it
  CampaignRecordSystem::OnSetCampaignLevel("Campaign_002", 2)();
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  Run(3);
  follow([] { return Pointed() == "Button_Slot_Machine_Play"; });  // at the door of the next one
  Random::Shared().Seed(7);  // no luck: it stays shut
  follow([] { return CampaignRecordSystem::GetPlayPoint() < 2; });
  Run(1);
  EXPECT_NE(GuideQuestManager::GetInstance().Play.QuestKey, "GQ_Campaign_5");  // another one meanwhile
}

TEST_F(GuidePointerTest, NobodyIsLedToAPlaceThatTheOperatorsHaveClosed) {
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  GetData::PlayerContentData().ClassChallengeLevel = 9;
  const auto isLedThere = [] {
    KeepBossesTooStrong();
    Object* next = GuidePointerSystem::GetTarget().Next;
    if (next && next->Parent()->Name == "Button_Monthly_Dungeon") return true;
    if (next) Tap(*next);
    return false;
  };
  bool& isOn = DataManager::GetInstance().FeatureGateContainer->FeatureGateDic["MonthlyDungeon"];
  isOn = false;
  EXPECT_FALSE(RunUntil(isLedThere, 200));
  isOn = true;
  EXPECT_TRUE(RunUntil(isLedThere, 200)) << VisibleTree();
}

TEST_F(GuidePointerTest, ClimbsTheGoldDungeonAndWaitsForGoldWithGamesAndFilms) {
  GetData::PlayerContentData().ClassChallengeLevel = 2;
  GuideQuestManager::GetInstance().Play = {.QuestKey = "GQ_Class_Challenge"};
  std::set<std::string> pressed;
  const auto isAllSeen = [&] {
    KeepBossesTooStrong();
    if (Object* next = GuidePointerSystem::GetTarget().Next; next && Tap(*next).empty()) pressed.insert(next->Name);
    return std::ranges::all_of(std::array{"Button_Dungeon_Play", "Button_Play", "Ad_Gacha_Button"},
                               [&](const char* button) { return pressed.contains(button); });
  };
  EXPECT_TRUE(RunUntil(isAllSeen, 600)) << VisibleTree();
}

}  // namespace
}  // namespace Tovalen
