#include "GameFixture.h"
#include "common/items/GetSprite.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/TitleRecords.h"
#include "data/tables/ItemSTO.h"
#include "engine/scene/Sprite.h"
#include "equipment/Equipment.h"
#include "item/ItemInventory.h"
#include "skin/Skin.h"
#include "skin/ui/SkinPopupUI.h"
#include "snapshot/SkinAvatar.h"
#include "stat/StatSources.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

class SkinTest : public GameFixture {
 protected:
  SkinTest() {
    Start();
    StartPlaying();
  }

  static std::string Body() { return WorldManager::GetInstance().PlayerEnt->ObjectEnt->BodySprite->Picture; }
};

TEST_F(SkinTest, TheHeroWearsWhatTheUserChooses) {
  EXPECT_FALSE(SkinEquipSystem::OnEquip("Item_Skin_Player_03"));  // not owned
  Items::OnAddItemToInventory({{"Item_Skin_Player_03", 1}, {"Item_Skin_Weapon_01", 1}, {"Item_Weapon_02", 1}});
  SkinPopupUIMgr->OnOpenUI("Item_Skin_Player_03");
  Run(0.5);
  TapOn("SkinPopupUI/Button_Equip");
  EXPECT_TRUE(SkinEquipSystem::OnEquip("Item_Skin_Weapon_01"));
  EXPECT_EQ(Body(), "Hero_Vampire+Item_Skin_Weapon_01");
  EXPECT_TRUE(EquipmentEquipSystem::OnEquip("Item_Weapon_02"));
  EXPECT_EQ(Body(), "Hero_Vampire+Item_Skin_Weapon_01");
  EXPECT_TRUE(EquipmentEquipSystem::OnEquipAndShow("Item_Weapon_02"));
  EXPECT_EQ(Body(), "Hero_Vampire+Item_Weapon_02");
  SkinEquipSystem::OnUnEquip(ItemTypeEnum::Skin);
  EXPECT_EQ(Body(), "Hero+Item_Weapon_02");
  EXPECT_TRUE(SkinCheckSystem::IsEquip("Item_Skin_Player_Default"));
}

TEST_F(SkinTest, ACollectionGivesMore) {
  struct Case {
    std::string_view New;
    int Points, Level, Percent;
    double Attack;
  };
  for (const Case& one : {Case{"Item_Skin_Weapon_01", 5, 1, 17, 0},  // of 30 for the second level
                          {"Item_Skin_Player_01", 15, 1, 50, 0},
                          {"Item_Skin_Player_01", 15, 1, 50, 0},  // a second copy
                          {"Item_Skin_Player_02", 25, 1, 83, 0},
                          {"Item_Skin_Weapon_02", 35, 2, 58, 0.03},
                          {"Item_Skin_Partner_01", 35, 2, 58, 0.03}}) {
    Items::OnAddItemToInventory(one.New, 1);
    EXPECT_EQ(SkinBonusSystem::GetTotalBonusPoint(), one.Points) << one.New;
    EXPECT_EQ(SkinBonusSystem::GetCurrentBonusLevel(), one.Level) << one.New;
    EXPECT_EQ(SkinBonusSystem::GetCurrentLevelProgressPercentage(), one.Percent) << one.New;
    StatDic stats;
    StatSourceSystem::OnRebuild(stats);
    EXPECT_DOUBLE_EQ(stats[StatDicEnum::SkinBonus].GetStatValue(StatEnum::AttackSkinPerStat), one.Attack) << one.New;
  }
}

TEST_F(SkinTest, IsMadeOnceForTheExactPrice) {
  const std::string costume = "Item_Skin_Player_01";
  const std::vector<ItemInventoryStruct> recipe = SkinMakerSystem::GetSkinMakerRecipeList(costume);
  Items::OnAddItemToInventory(recipe);
  GetData::PlayerTitleData().Level = SkinMakerSystem::GetLevelCondition(costume) - 1;
  EXPECT_FALSE(SkinMakerSystem::OnMake(costume));
  GetData::PlayerTitleData().Level += 1;
  const int64_t diamonds = Items::GetItemAmount("Item_Diamond");
  ItemUseInventorySystem::OnAllUseItemFromInventory("Item_Diamond");
  EXPECT_FALSE(SkinMakerSystem::OnMake(costume));
  Items::OnAddItemToInventory("Item_Diamond", diamonds);
  EXPECT_TRUE(SkinMakerSystem::OnMake(costume));
  EXPECT_TRUE(SkinCheckSystem::IsHaveInventory(costume));
  EXPECT_LT(Items::GetItemAmount("Item_Diamond"), diamonds);
  Items::OnAddItemToInventory(recipe);
  EXPECT_FALSE(SkinMakerSystem::OnMake(costume));  // one is enough
  EXPECT_FALSE(SkinMakerSystem::OnMake("Item_Skin_Player_06"));  // nobody can
}

// Or somebody looks for it for ever, and the last bonus of the wardrobe stays out of reach.
TEST_F(SkinTest, AllOfTheWardrobeCanBeHad) {
  std::set<std::string_view> gifts;
  for (const auto& [key, pack] : ItemSTO::GetInstance().ItemPackDic) {
    for (const ItemPackRowData& row : pack) gifts.insert(row.Item_Key);
  }
  int points = 0;
  for (const ItemTypeEnum kind : {ItemTypeEnum::Skin, ItemTypeEnum::WeaponSkin}) {
    for (const std::string& key : SkinInfoSystem::GetShownKeyList(kind)) {
      const SkinInfoSystem::Row skin = *SkinInfoSystem::FindSkin(key);
      EXPECT_TRUE(skin.IsMadeByPlayer || gifts.contains(key) || SkinCheckSystem::IsHaveInventory(key)) << key;
      points += skin.BonusPoint;
    }
  }
  EXPECT_GE(points, SkinSTO::GetInstance().SkinBonusInfoDic.at(10).Bonus_Amount);

  SkinPopupUIMgr->OnOpenUI("Item_Skin_Player_06");
  Run(0.5);
  TapOn("SkinPopupUI/Button_Shop");
  EXPECT_TRUE(IsShown("ShopInventoryUI/Tab_Content_Mileage"));
}

// Profiles are texts of other players.
TEST_F(SkinTest, ReadsAnyPublicProfile) {
  struct Case {
    std::string_view Profile, Costume, Weapon;
  };
  const std::string none = "Item_Skin_Player_Default", first = "Item_Weapon_01";
  DataManager::GetInstance().UseServerNo = 2;
  for (const Case& one : {Case{R"({"L":[[1,5,3,0],[2,7,4,0],[2,8,9,0]]})", "Item_Skin_Player_08", "Item_Weapon_09"},
                          {R"({"L":[[3,5,3,0]]})", none, first},
                          {R"({"L":[[2,99,99,0]]})", none, first},
                          {"Item_A,Item_B", "Item_A", "Item_B"},
                          {"Item_A", none, first},
                          {"Item_A,", none, first},
                          {"{", none, first},
                          {"[]", none, first},
                          {R"({"L":[[2]]})", none, first},
                          {R"({"L":[[2,1e99,-1]]})", none, first},
                          {" ", none, first}}) {
    const AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::OutSkinItemKeyFromNewAvatarUrl(one.Profile);
    EXPECT_EQ(look.SkinItemKey, one.Costume) << one.Profile;
    EXPECT_EQ(look.WeaponItemKey, one.Weapon) << one.Profile;
    const AvatarLook known = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(one.Profile);
    EXPECT_FALSE(GetSprite::ItemIcon(known.SkinItemKey).empty()) << one.Profile;
  }
}

TEST_F(SkinTest, TellsOtherPlayersHowTheHeroLooks) {
  const auto profile = [] {
    return DataManager::GetInstance().PlayfabContainerUse->LoginResultUse->InfoResultPayload->PlayerProfile->AvatarUrl;
  };
  const std::string server = std::to_string(DataManager::GetInstance().UseServerNo);
  Items::OnAddItemToInventory({{"Item_Skin_Player_03", 1}, {"Item_Skin_Player_04", 1}, {"Item_Weapon_05", 1}});
  SkinEquipSystem::OnEquip("Item_Skin_Player_03");
  Run(30);
  SkinEquipSystem::OnEquip("Item_Skin_Player_04");
  Run(32);
  Restart();
  StartPlaying();
  EXPECT_EQ(profile(), R"({"L":[[)" + server + ",4,1,0]]}");
  EXPECT_TRUE(EquipmentEquipSystem::OnBatchEquip());
  Run(62);
  Restart();
  StartPlaying();
  EXPECT_EQ(profile(), R"({"L":[[)" + server + ",4,5,0]]}");
}

}  // namespace
}  // namespace Tovalen
