#include <climits>

#include "GameFixture.h"
#include "common/ui/Screen.h"
#include "content/MonthlyDungeon.h"
#include "content/ui/ContentInventoryUI.h"
#include "content/ui/GeneralBossUI.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/tables/MonthlyDungeonSTO.h"
#include "gacha/FreeDraws.h"
#include "partner/Partner.h"
#include "partner/PartnerForge.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerStars.h"
#include "partner/ui/PartnerInfoUI.h"
#include "partner/ui/PartnerUI.h"
#include "skin/Skin.h"

namespace Tovalen {
namespace {

// What only the tables of another version know stays in the save, and is in nobody's way.
TEST_F(GameFixture, ASaveMayNameWhatTheTablesLack) {
  Now = InSeason;
  Start();
  StartPlaying();
  GetData::PlayerInventoryData().PartnerInventoryDic["Nobody"] = {
      .ItemKey = "Nobody", .IsGet = true, .Amount = 7, .Level = 3, .IsEquip = true};
  const std::string party = PartnerFormationInfoSystem::GetFormationList().front();
  GetData::PartnerFormationPlayData().FormationPartnerDic[party] = {"Nobody"};
  auto& costumes = GetData::PlayerInventoryData().SkinInventoryDic;
  costumes.at("Item_Skin_Player_Default").IsEquip = false;
  costumes["Nothing"] = {.IsGet = true, .IsEquip = true};
  GetData::MagicWorkshopPlayData().ForgeSlot.Recipe_Key = "Nothing";
  const std::string month = MonthlyDungeonInfoSystem::GetCurrentMonthlyDungeonKey();
  MonthlyDungeonRecordSystem::GetOrCreatePlayData(month).RandomTileKeyList.front() = "Nowhere";
  Restart();
  StartPlaying();

  EXPECT_EQ(SkinInfoSystem::GetEquipSkinItemKey(), "Item_Skin_Player_Default");
  EXPECT_FALSE(PartnerCheckSystem::IsEquipAnyPartner());
  EXPECT_EQ(GetData::PlayerInventoryData().PartnerInventoryDic.at("Nobody").Amount, 7);
  EXPECT_EQ(PartnerFormationInfoSystem::GetPartnerListInFormation(party).front(), "");
  EXPECT_EQ(GetData::PartnerFormationPlayData().FormationPartnerDic.at(party).front(), "Nobody");
  EXPECT_TRUE(PartnerForgeCheckSystem::CanStartForge(
      PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum::None).front()));
  for (const std::string& tile : MonthlyDungeonInfoSystem::GetBoard()) {
    EXPECT_TRUE(MonthlyDungeonSTO::GetInstance().MonthlyDungeonTileDic.Contains(tile)) << tile;
  }
}

// Levels and counts that can't be, of things that are worn and of things that no table has.
TEST_F(GameFixture, OddValuesInASaveStopNobody) {
  constexpr const char* partner = "Item_Partner_01";
  for (const int odd : {-7, INT_MIN, INT_MAX}) {
    SCOPED_TRACE(odd);
    Forget();
    StartPlaying();
    PlayerData& player = GetData::Player();
    ContentPlayData& content = player.ContentPlayUseData;
    content.ClassChallengeLevel = std::max(odd, 14);
    content.GeneralBossRecordUseData.LastClearStepLevel = odd;
    content.PartnerEnhanceStepLevel = content.PartnerEnhanceDamageLevel = odd;
    content.MasteryPlayList = {{"Mastery_Easy_1_1", odd}, {"Nothing", 3}};
    player.PlayerTitleUseData.ItemGachaEquipmentFreeUseData.PointAmount = odd;
    PlayerInventoryData& inventory = player.PlayerInventoryUseData;
    inventory.PartnerInventoryDic[partner] = {
        .ItemKey = partner, .IsGet = true, .Amount = 900, .Level = odd, .TierLevel = odd, .IsEquip = true};
    inventory.PartnerGearInventoryDic["1"] = {
        .ItemKey = "Nothing", .PartnerGearItemType = ItemTypeEnum::PartnerWeapon, .EquippedPartnerKey = partner};
    for (auto&& [key, preset] : player.SkillPlayUseData.ActiveSkillPresetDic) preset.front().SkillItemKey = "Nothing";
    Restart();
    StartPlaying();

    const int64_t exp = GetData::PlayerTitleData().TotalExp;
    EXPECT_TRUE(RunUntil([exp] { return GetData::PlayerTitleData().TotalExp > exp; }, 20));
    EXPECT_LE(ItemGachaEquipmentFreeSystem::GetCurrentPoint(), 1000);
    EXPECT_GE(PartnerStarSystem::OnStarAllTierUpgrade(), 0);
    for (const AnyScreen* screen :
         std::initializer_list<const AnyScreen*>{&PartnerUIMgr, &GeneralBossUIMgr, &ContentInventoryUIMgr}) {
      screen->Open();
      Run(0.5);
    }
    PartnerInfoUIMgr->OnOpenUI(partner);
    Run(0.5);
  }
}

}  // namespace
}  // namespace Tovalen
