#include "GameFixture.h"
#include "content/MonthlyDungeon.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/MonthlyDungeonSTO.h"
#include "partner/Partner.h"
#include "partner/PartnerForge.h"

namespace Tovalen {
namespace {

// What only the tables of another version know stays in the save, and is in nobody's way.
TEST_F(GameFixture, ASaveMayNameWhatTheTablesLack) {
  Start();
  StartPlaying();
  GetData::PlayerInventoryData().PartnerInventoryDic["Nobody"] = {
      .ItemKey = "Nobody", .IsGet = true, .Amount = 7, .Level = 3, .IsEquip = true};
  GetData::MagicWorkshopPlayData().ForgeSlot.Recipe_Key = "Nothing";
  const std::string month = MonthlyDungeonInfoSystem::GetCurrentMonthlyDungeonKey();
  MonthlyDungeonRecordSystem::GetOrCreatePlayData(month).RandomTileKeyList.front() = "Nowhere";
  Restart();
  StartPlaying();

  EXPECT_FALSE(PartnerCheckSystem::IsEquipAnyPartner());
  EXPECT_EQ(GetData::PlayerInventoryData().PartnerInventoryDic.at("Nobody").Amount, 7);
  EXPECT_TRUE(PartnerForgeCheckSystem::CanStartForge(
      PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum::None).front()));
  for (const std::string& tile : MonthlyDungeonInfoSystem::GetBoard()) {
    EXPECT_TRUE(MonthlyDungeonSTO::GetInstance().MonthlyDungeonTileDic.Contains(tile)) << tile;
  }
}

}  // namespace
}  // namespace Tovalen
