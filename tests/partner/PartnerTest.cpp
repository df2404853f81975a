#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/StatSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Object.h"
#include "item/ItemInventory.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerRaceBuff.h"
#include "partner/PartnerStars.h"
#include "partner/ui/PartnerInfoUI.h"
#include "stat/StatBattleData.h"
#include "stat/StatSources.h"
#include "world/BuffManager.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

const std::string Guard = "Item_Partner_01", Otter = "Item_Partner_02";

class PartnerTest : public GameFixture {
 protected:
  PartnerTest() {
    Start();
    StartPlaying();
  }

  static ItemInventoryData& Row(std::string_view partnerKey) {
    return GetData::PlayerInventoryData().PartnerInventoryDic.at(partnerKey);
  }
  static void Give(std::string_view itemKey, int64_t amount) {
    ItemInventoryRecordSystem::OnAddItemToInventory(itemKey, amount);
  }
};

TEST_F(PartnerTest, PiecesMakeAPartnerAndRaiseItsStars) {
  const int64_t needed = PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(Guard);
  Give("Item_Partner_Piece_01", needed - 1);
  EXPECT_FALSE(PartnerCheckSystem::IsGetPartner(Guard));
  EXPECT_FALSE(PartnerStarSystem::TryStarTierUpgrade(Guard));
  Give("Item_Partner_Piece_01", 6);
  EXPECT_TRUE(PartnerCheckSystem::IsGetPartner(Guard));
  EXPECT_EQ(PartnerInventoryRecordSystem::GetPartnerAmount(Guard), 5);
  EXPECT_TRUE(PartnerContainerRecordSystem::IsHaveShowPartnerList());

  Give("Item_Partner_Piece_01", 100000);
  EXPECT_EQ(PartnerStarSystem::OnStarAllTierUpgrade(), 9);
  EXPECT_EQ(PartnerTranscendenceInfoSystem::GetDisplayStar(Guard), 10);

  // Past the tenth star it takes a level, and more than pieces.
  const PartnerTranscendenceRowData& next = *PartnerTranscendenceInfoSystem::GetNextTranscendenceRow(Guard);
  Give("Item_Soul_Stone", 1000000);
  Give("Item_Mithril", 1000000);
  Row(Guard).Level = next.Required_Current_Level - 1;
  EXPECT_FALSE(PartnerTranscendenceRecordSystem::TryTranscend(Guard));
  Row(Guard).Level = next.Required_Current_Level;
  const int64_t pieces = PartnerInventoryRecordSystem::GetPartnerAmount(Guard);
  EXPECT_TRUE(PartnerTranscendenceRecordSystem::TryTranscend(Guard));
  EXPECT_EQ(pieces - PartnerInventoryRecordSystem::GetPartnerAmount(Guard), next.Need_Partner_Piece);
  EXPECT_EQ(PartnerTranscendenceInfoSystem::GetDisplayStar(Guard), 11);
  EXPECT_EQ(PartnerTranscendenceInfoSystem::GetEffectiveMaxLevel(Guard, 10), next.Next_Level_Max);

  // The eleventh star gives eleven steps at once, on top of what the ten gave.
  StatData ten, eleven;
  PartnerTranscendenceInfoSystem::AddStarStats(ten, Guard, 10);
  PartnerTranscendenceInfoSystem::AddStarStats(eleven, Guard, 11);
  constexpr StatEnum attack = StatEnum::AttackPartnerPerStat;
  const double step = StatInfoSystem::GetStatInfoList(next.Transcendence_Stat_Key).front().Upgrade_Per;
  EXPECT_NEAR(eleven.GetStatValue(attack) - ten.GetStatValue(attack), 11 * step, 1e-9);
  StatDic stats;
  StatSourceSystem::OnRebuild(stats);
  EXPECT_EQ(stats.at(StatDicEnum::PartnerStarUpgrade).GetStatValue(attack), eleven.GetStatValue(attack));
}

TEST_F(PartnerTest, WhoCantRiseIsToldWhy) {
  Give("Item_Partner_Piece_01", PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(Guard));
  Row(Guard).Level = PartnerLevels.GetMaxLevel(Guard);
  PartnerInfoUIMgr->OnOpenUI(Guard);
  Run(0.5);
  const std::string screen = "PartnerInfoUI/", notice = "FlowNoticeUI/Set_Notice";
  EXPECT_EQ(TextAt(screen + "Set_Level_Cost"), GetWord::Key("Lang_Partner_UI_Button_W_Partner_Max_Level"));
  TapOn(screen + "Button_W_Partner_Level_Upgrade");
  EXPECT_EQ(TextAt(notice), GetWord::Key("Lang_Partner_UI_Alert_Level_Max"));
  TapOn(screen + "Button_W_Partner_Star_Upgrade");
  EXPECT_TRUE(TextAt(notice).starts_with(std::string(GetWord::Key("Lang_Default_UI_Not_Enough_Goods"))));

  Give("Item_Partner_Piece_01", PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(Guard));
  TapOn(screen + "Button_W_Partner_Star_Upgrade");
  TapOn("PartnerStarUI/Button_W_Start_Upgrade_Close");
  EXPECT_NE(TextAt(screen + "Set_Level_Cost"), GetWord::Key("Lang_Partner_UI_Button_W_Partner_Max_Level"));
}

TEST_F(PartnerTest, ADoubleTapTakesSomebodyAlongAndDoesntSendHimHome) {
  Give("Item_Partner_Piece_01", 1000);
  GetData::PlayerContentData().ClassChallengeLevel = 3;  // opens one place
  PartnerInfoUIMgr->OnOpenUI(Guard);
  for (const bool isAlong : {true, false}) {
    DoubleTapOn("PartnerInfoUI/Button_Equip");
    EXPECT_EQ(PartnerCheckSystem::IsEquipPartner(Guard), isAlong);
  }
}

TEST_F(PartnerTest, PlacedPartnersWalkAlong) {
  Give("Item_Partner_Piece_01", 1000);
  Give("Item_Partner_Piece_02", 1000);
  GetData::PlayerContentData().ClassChallengeLevel = 3;  // opens one place
  EXPECT_FALSE(PartnerCheckSystem::IsEquipMax());
  EXPECT_FALSE(PartnerPlaceSystem::OnPlace("Item_Partner_03"));  // isn't there yet
  EXPECT_TRUE(PartnerPlaceSystem::OnPlace(Guard));
  EXPECT_TRUE(PartnerCheckSystem::IsEquipMax());
  EXPECT_FALSE(PartnerPlaceSystem::OnPlace(Otter));
  const PartnerEntity* guard = PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(Guard);
  ASSERT_TRUE(guard);
  const Vec3 start = guard->GetObject().Position();
  Run(5);
  EXPECT_NE(guard->GetObject().Position(), start);
  EXPECT_EQ(PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(Otter), nullptr);
  ASSERT_TRUE(RunUntil([&] { return guard->AvatarAnimator->Playing() == "OnMove"; }, 20));
  PartnerPlaceSystem::OnTakeAway(Guard);
  EXPECT_FALSE(PartnerCheckSystem::IsEquipPartner(Guard));
  EXPECT_EQ(PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(Guard), nullptr);

  const PartnerEntity& next = PartnerSpawnSystem::OnSpawnAndStart(Otter);  // in the body of the last one
  ASSERT_TRUE(RunUntil([&] { return next.AvatarStatusType == AvatarStatusEnum::Move; }, 5));
  Run(0.1);
  EXPECT_EQ(next.AvatarAnimator->Playing(), "OnMove");
}

TEST_F(PartnerTest, ARarerOneIsWorthThePlaceOfWhoHasNotGrownFar) {
  GetData::PlayerContentData().ClassChallengeLevel = 3;  // opens one place
  Give("Item_Partner_Piece_01", 30);
  Give("Item_Partner_Piece_09", 30);
  PartnerPlaceSystem::OnPlace(Guard);
  Row(Guard).Level = 30;
  EXPECT_EQ(PartnerPlaceSystem::GetWhoShouldRest(), Guard);
  Row(Guard).Level = 200;
  EXPECT_EQ(PartnerPlaceSystem::GetWhoShouldRest(), "");
}

TEST_F(PartnerTest, NobodyLosesAPlaceThatThePlayerDidNotChoose) {
  GetData::PlayerContentData().ClassChallengeLevel = 30;
  for (const char* number : {"01", "02", "03", "04", "05", "06"}) {
    Give(std::string("Item_Partner_Piece_") + number, 1000);
  }
  const std::string party = PartnerFormationInfoSystem::GetFormationList().front();
  const auto names = [&party] { return PartnerFormationInfoSystem::GetPartnerListInFormation(party); };
  UIManager::GetInstance().Open("PartnerFormationUI");
  const auto choose = [this](int place, const char* slot) {
    TapOn(std::string("PartnerFormationUI/") + slot + "[" + std::to_string(place) + "]/Button_Select");
  };
  constexpr const char *Partner = "PartnerFormationInventorySlotUI", *Place = "PartnerFormationEquipSlotUI";
  for (int partner = 0; partner < 5; ++partner) choose(partner, Partner);  // the first free place takes each
  const std::vector<std::string> full = names();
  EXPECT_EQ(std::ranges::count(full, ""), 0);
  choose(5, Partner);
  EXPECT_EQ(names(), full);
  choose(1, Place);
  choose(5, Partner);
  EXPECT_NE(names()[1], full[1]);

  UIManager::GetInstance().Open("PartnerUI");
  TapOn("PartnerUI/PartnerEquipSlotUI[0]/Button_Select");  // a free place takes the strongest
  EXPECT_TRUE(PartnerCheckSystem::IsEquipAnyPartner());
}

TEST_F(PartnerTest, CheersMakeTheHeroHitHarderForAWhile) {
  Give("Item_Partner_Piece_01", 1000);
  Give("Item_Partner_Piece_02", 1000);
  GetData::PlayerContentData().ClassChallengeLevel = 12;
  PartnerPlaceSystem::OnPlace(Guard);
  PartnerPlaceSystem::OnPlace(Otter);
  StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData();
  const BattleData& hero = WorldManager::GetInstance().PlayerEnt->ObjectEnt->BattleDataUse;
  const double before = hero.NormalDamage;
  const PartnerSettingInfo& setting = PartnerSTO::GetInstance().PartnerSettingInfoData;
  GetDataRealTime.IsBattleStart = true;
  PartnerCheerSystem::OnCheer();
  EXPECT_NEAR(hero.NormalDamage, before * (1 + 2 * setting.Cheer_Damage_Per), 1e-6);
  Time.Delta = setting.Cheer_Seconds;
  BuffManager::GetInstance().OnFrame();
  EXPECT_EQ(hero.NormalDamage, before);
}

TEST_F(PartnerTest, ElementsHelpEachOther) {
  GetData::PlayerContentData().ClassChallengeLevel = 30;  // all places are open
  std::map<ElementalEnum, int> placed{{ElementalEnum::Fire, 3}, {ElementalEnum::Water, 1}};
  for (const auto& [key, info] : PartnerSTO::GetInstance().PartnerInfoDic) {
    if (placed[info.Elemental_Type]-- <= 0) continue;
    Give(info.Piece_Item_Key, 1000);
    PartnerPlaceSystem::OnPlace(key);
  }
  EXPECT_EQ(PartnerRaceBuffInfoSystem::GetEquipRaceCount(ElementalEnum::Fire), 3);
  EXPECT_EQ(PartnerRaceBuffInfoSystem::GetEquipRaceKindCount(), 2);
  EXPECT_TRUE(PartnerRaceBuffCheckSystem::IsActiveDiversityBuff("Diversity_2"));
  EXPECT_FALSE(PartnerRaceBuffCheckSystem::IsActiveDiversityBuff("Diversity_3"));
  StatDic stats;
  StatSourceSystem::OnRebuild(stats);
  EXPECT_GT(stats.at(StatDicEnum::PartnerRaceBuff).GetStatValue(StatEnum::GetGoldLastPerStat), 0);
}

}  // namespace
}  // namespace Tovalen
