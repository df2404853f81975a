#include "GameFixture.h"
#include "common/hub/TimerSchedule.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/loop/DeviceClock.h"
#include "item/ItemInventory.h"
#include "partner/Partner.h"
#include "partner/PartnerEnhance.h"
#include "partner/PartnerForge.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerGear.h"
#include "partner/ui/PartnerEnhanceUI.h"
#include "partner/ui/PartnerInfoUI.h"

namespace Tovalen {
namespace {

using Items = ItemInventoryRecordSystem;

const std::string Guard = "Item_Partner_01", Otter = "Item_Partner_02";
const std::string Staff = "Item_Partner_Weapon_01";
constexpr ItemTypeEnum Weapon = ItemTypeEnum::PartnerWeapon;

class PartnerGearTest : public GameFixture {
 protected:
  PartnerGearTest() {
    Start();
    StartPlaying();
    for (const char* piece : {"Item_Partner_Piece_01", "Item_Partner_Piece_02"}) {
      Items::OnAddItemToInventory(piece, 1000);
    }
  }

  static std::vector<std::string> Pieces() { return GetData::PlayerInventoryData().PartnerGearInventoryDic.Keys(); }
};

TEST_F(PartnerGearTest, PiecesAreWornAndOnlyFreeOnesAreSpent) {
  Items::OnAddItemToInventory(Staff, 3);
  const std::vector<std::string> staffs = Pieces();
  ASSERT_EQ(staffs.size(), 3u);
  EXPECT_TRUE(PartnerGearRecordSystem::TryEquipToPartner(staffs[0], Guard));
  EXPECT_TRUE(PartnerGearRecordSystem::TryEquipToPartner(staffs[1], Guard));  // takes the first one's place
  EXPECT_TRUE(PartnerGearRecordSystem::TryEquipToPartner(staffs[0], Otter));
  EXPECT_EQ(PartnerGearRecordSystem::GetEquippedGear(Guard, Weapon), staffs[1]);

  EXPECT_FALSE(ItemInventoryCheckSystem::IsEnoughItem(Staff, 2));
  EXPECT_FALSE(ItemUseInventorySystem::Pay({Staff, 2}));
  EXPECT_FALSE(PartnerGearRecordSystem::OnRemovePartnerGearInstancesFromInventory(staffs));
  EXPECT_EQ(Pieces().size(), 3u);

  Items::OnAddItemToInventory("Item_Mithril", 100000);
  EXPECT_TRUE(PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(Guard, Weapon).empty());
  EXPECT_TRUE(Upgrade::Run(PartnerGearLevels, staffs[2]));
  EXPECT_EQ(PartnerGearCheckSystem::GetRecommendedPartnerGearInstance(Guard, Weapon), staffs[2]);
  EXPECT_TRUE(PartnerGearRecordSystem::OnRecommendEquip(Guard));
  EXPECT_EQ(PartnerGearRecordSystem::GetEquippedGear(Guard, Weapon), staffs[2]);
  EXPECT_FALSE(PartnerGearRecordSystem::OnRecommendEquip(Guard));
  EXPECT_TRUE(ItemUseInventorySystem::Pay({Staff, 1}));
}

TEST_F(PartnerGearTest, TheForgeTakesItsTimeAndItsMaterials) {
  const std::string recipe = PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(Weapon).front();
  EXPECT_FALSE(PartnerForgeRecordSystem::OnStartForge(recipe));  // too poor
  Items::OnAddItemToInventory("Item_Mithril", 100000);
  EXPECT_TRUE(PartnerForgeRecordSystem::OnStartForge(recipe));
  EXPECT_FALSE(PartnerForgeRecordSystem::OnStartForge(recipe));
  EXPECT_FALSE(PartnerForgeRecordSystem::OnClaimForgeResult());
  Restart();
  DeviceClock::Get().Shift(TimeSpan::FromDays(3));
  StartPlaying();
  EXPECT_TRUE(PartnerForgeRecordSystem::OnClaimForgeResult());
  EXPECT_FALSE(PartnerForgeRecordSystem::OnClaimForgeResult());
  EXPECT_EQ(Pieces().size(), 1u);
}

TEST_F(PartnerGearTest, MergedPiecesLeaveTheListThatLiesBelowTheForge) {
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  Items::OnAddItemToInventory(Staff, 3);
  PartnerInfoUIMgr->OnOpenUI(Guard);
  TapOn("PartnerInfoUI/Slot_Weapon/Item_Button");
  TapOn("PartnerGearEquipUI/Button_Forge");
  TapOn("PartnerForgeUI/Tab_Synth_Button");
  GetData::PlayerInventoryData().PartnerGearInventoryDic.at(Pieces().back()).GearEnchantLevel = 7;
  TapOn("PartnerForgeUI/Slot_Content_Synth/Button_Forge");
  EXPECT_EQ(Pieces().size(), 3u);  // it asks, since one of them is enchanted
  Run(0.5);
  TapOn("ChoicePopupUI/Accept_Button");
  EXPECT_EQ(Pieces().size(), 1u);
  Run(0.5);
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();  // skips the reveal
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();  // closes the forge
  Run(1);
  TapOn("PartnerGearEquipUI/Slot_Content_List/Button_Equip");
  EXPECT_EQ(PartnerGearRecordSystem::GetEquippedGear(Guard, Weapon), Pieces().front());
}

TEST_F(PartnerGearTest, WhoMergesBecauseTheBagIsFullIsNotToldSoAgain) {
  const PartnerSTO& table = PartnerSTO::GetInstance();
  Items::OnAddItemToInventory(Staff, table.PartnerSettingInfoData.Max_Partner_Gear_Inventory_Count);
  std::vector<std::string> staffs = Pieces();
  staffs.resize(3);
  EXPECT_TRUE(PartnerSynthSystem::OnSynthesize(table.ForgeSynthDic.Keys().front(), staffs));
  EXPECT_FALSE(IsShown("FlowNoticeUI"));
}

TEST_F(PartnerGearTest, TheOneThatIsMissingIsMadeOfOthers) {
  Items::OnAddItemToInventory(
      {{"Item_Partner_Weapon_04", 1}, {"Item_Partner_Armor_04", 2}, {"Item_Partner_Boots_04", 1}});
  const std::vector<std::string> pieces =
      PartnerSynthSystem::GetSynthCandidateGearList(PartnerSTO::GetInstance().ForgeSynthDic.at("Merge_Spare_Weapon"));
  ASSERT_EQ(pieces.size(), 4u);
  EXPECT_EQ(PartnerGearRecordSystem::GetGear(pieces.back())->PartnerGearItemType, Weapon);
}

TEST_F(PartnerGearTest, AStepOfGrowthEndsWhenAllThreeKindsAreFull) {
  using enum PartnerEnhanceKindEnum;
  using Result = PartnerEnhanceRecordSystem::Result;
  EXPECT_EQ(PartnerEnhanceRecordSystem::OnUpgrade(Damage, 1), Result::Refused);
  Items::OnAddItemToInventory("Item_Partner_Feed", 1000000);
  int ten = 10;
  const int64_t atOnce = PartnerEnhanceInfoSystem::GetPrice(Damage, ten).Amount;
  const int64_t before = Items::GetItemAmount("Item_Partner_Feed");
  for (int level = 0; level < 10; ++level) {
    EXPECT_EQ(PartnerEnhanceRecordSystem::OnUpgrade(Damage, 1), Result::Raised);
  }
  EXPECT_EQ(before - Items::GetItemAmount("Item_Partner_Feed"), atOnce);
  EXPECT_EQ(PartnerEnhanceRecordSystem::OnUpgrade(Damage, 1), Result::Refused);
  EXPECT_EQ(PartnerEnhanceRecordSystem::OnUpgrade(Hp, 100), Result::Raised);
  EXPECT_EQ(PartnerEnhanceRecordSystem::OnUpgrade(CriticalDamage, 100), Result::NextStep);
  EXPECT_EQ(PartnerEnhanceInfoSystem::GetCurrentEnhanceStepLevel(), 2);
  EXPECT_EQ(PartnerEnhanceInfoSystem::GetCurrentEnhanceLevel(Damage), 0);

  ContentPlayData& data = GetData::PlayerContentData();  // a step that was the last one when it was filled
  data.PartnerEnhanceDamageLevel = data.PartnerEnhanceHpLevel = data.PartnerEnhanceCriticalDamageLevel = 10;
  PartnerEnhanceUIMgr->OnOpenUI();
  EXPECT_EQ(PartnerEnhanceInfoSystem::GetCurrentEnhanceStepLevel(), 3);
}

TEST_F(PartnerGearTest, APartyThatIsAwayStaysTogether) {
  using enum PartnerFormationAssignmentTypeEnum;
  using Record = PartnerFormationRecordSystem;
  using Assignment = PartnerFormationAssignmentSystem;
  EXPECT_FALSE(Record::SetPartner("Formation_1", 0, Guard));  // it isn't open yet
  GetData::PlayerContentData().ClassChallengeLevel = 10;
  EXPECT_FALSE(Assignment::TryStartAssignment(WorldExploration, "Formation_1", "Cave"));  // nobody is in it
  EXPECT_TRUE(Record::SetPartner("Formation_1", 0, Guard));
  EXPECT_FALSE(Record::SetPartner("Formation_1", 2, Guard));
  EXPECT_TRUE(Record::SetPartner("Formation_2", 1, Guard));  // he moves
  EXPECT_EQ(PartnerFormationInfoSystem::GetEquippedFormationDisplayNumber(Guard), 2);
  EXPECT_TRUE(Record::SetPartner("Formation_1", 0, Otter));

  EXPECT_TRUE(Assignment::TryStartAssignment(WorldExploration, "Formation_2", "Cave"));
  EXPECT_FALSE(Assignment::TryStartAssignment(WorldExploration, "Formation_1", "Cave"));
  EXPECT_FALSE(Record::SetPartner("Formation_1", 3, Guard));
  EXPECT_FALSE(Record::SetPartner("Formation_2", 1, ""));
  EXPECT_TRUE(Assignment::TryEndAssignment(Assignment::FindFormationIdByContext(WorldExploration, "Cave")));
  EXPECT_TRUE(Record::SetPartner("Formation_1", 3, Guard));
}

}  // namespace
}  // namespace Tovalen
