#include "GameFixture.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/EventRecords.h"
#include "data/records/PlayerData.h"
#include "data/tables/EventSTO.h"
#include "event/EventNovice.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "progress/MenuEntries.h"
#include "progress/QuestTracker.h"

namespace Tovalen {
namespace {

using Check = EventNoviceCheckSystem;
using enum QuestConditionTargetEnum;

class EventNoviceTest : public GameFixture {
 protected:
  EventNoviceTest() {
    Start();
    StartPlaying();
  }
  static size_t Due(std::string_view noviceKey) { return Claim::GetDue(Check::Goals(noviceKey)).size(); }
};

TEST_F(EventNoviceTest, GoalsAreMeasuredByWhatGrows) {
  EXPECT_EQ(Due("Novice_Summon"), 0);
  QuestTracker::Set(Gacha_Equip_Count, 10, QeustAddType::Add);
  QuestTracker::Set(Gacha_Skill_Count, 10, QeustAddType::Add);
  EXPECT_EQ(Due("Novice_Summon"), 0);
  QuestTracker::Set(Gacha_Artifact_Count, 10, QeustAddType::Add);
  EXPECT_EQ(Due("Novice_Summon"), 1);
  GetData::PlayerTitleData().Level = 60;
  EXPECT_EQ(Due("Novice_Level"), 3);
  EXPECT_EQ(Claim::StepOf(Check::Goals("Novice_Battle_Power"), "Novice_Battle_Power_1").Goal, 100000);
}

TEST_F(EventNoviceTest, ItOpensWhereARewardWaitsAndEndsWithTheLastOne) {
  QuestTracker::Set(Equip_Upgrade_Count, 30, QeustAddType::Add);
  MenuEntrySystem::OnGo("Event_Novice");
  Run(0.1);
  EXPECT_EQ(TextAt("EventNoviceUI/Set_Event_Title"), "Gear");
  EXPECT_EQ(TextAt("EventNoviceUI/Set_Current_Count"), "So far: 30");
  const int64_t diamonds = ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
  TapOn("EventNoviceUI/QuestRow[0]/Claim_Button");
  Run(0.1);
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), diamonds + InPack("Pack_Novice_1"));
  EXPECT_EQ(TextAt("EventNoviceUI/QuestRow[0]/Set_Title"), "Enchant gear 30 times");  // what is claimed stands last
  TapOn("EventNoviceUI/Button_All_Claim");
  EXPECT_EQ(Due("Novice_Equip_Level"), 0);

  EXPECT_TRUE(MenuEntrySystem::IsShown("Event_Novice"));
  GetData::PlayerEventData().EventNoviceClaimList = EventSTO::GetInstance().EventNoviceConditionInfoDic.Keys();
  EXPECT_FALSE(MenuEntrySystem::IsShown("Event_Novice"));
}

}  // namespace
}  // namespace Tovalen
