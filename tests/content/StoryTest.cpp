#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "content/Story.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

class StoryTest : public GameFixture {};

TEST_F(StoryTest, ANightIsWonOnceAndThenThePartnerSpeaks) {
  Start();
  StartPlaying();
  GetData::PlayerContentData().ClassChallengeLevel = 8;
  const auto isHome = [] { return GetDataRealTime.PlayStageType == StageEnum::MainWorld; };
  StageStoryPlaySystem::OnStartStory("Story_02");  // the first night comes first
  EXPECT_TRUE(isHome());

  StageStoryPlaySystem::OnStartStory("Story_01");
  ASSERT_TRUE(RunUntil([&] { return GetDataRealTime.IsBattleStart && !isHome(); }));
  EXPECT_TRUE(PartnerSpawnSystem::GetPartnerEntityByPartnerEntList("Item_Partner_03"));  // watches, but isn't owned
  for (ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
    if (!entity->MonsterEnt || !entity->MonsterEnt->IsBoss) continue;
    entity->FighterEnt->OnHit({.Damage = 1e15});
    break;
  }
  Run(0.1);
  EXPECT_TRUE(GetDataRealTime.IsBattleStart);  // its friends are left
  EXPECT_NE(TextAt("BattleBarUI/Set_Counter_Count"), "");
  ASSERT_TRUE(RunUntil(
      [this] {
        for (ObjectEntity* entity : std::vector(WorldManager::GetInstance().ObjectEntList)) {
          if (entity->MonsterEnt) entity->FighterEnt->OnHit({.Damage = 1e15});
        }
        return IsShown("TalkBoxUI");
      },
      90));
  EXPECT_EQ(ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"), InPack("Pack_Story_01"));
  ASSERT_TRUE(RunUntil(isHome, 30));  // the lines end by themselves
  EXPECT_TRUE(IsShown("ContentStoryUI"));
  EXPECT_FALSE(PartnerSpawnSystem::GetPartnerEntityByPartnerEntList("Item_Partner_03"));
  EXPECT_EQ(StoryDataInfoSystem::GetNextEpisodeKey(), "Story_02");
  EXPECT_FALSE(StoryCheckSystem::IsNextInReach());
  GetData::PlayerMainStageData().StageLevel = 160;
  EXPECT_TRUE(StoryCheckSystem::IsNextInReach());

  StageStoryPlaySystem::OnStartStory("Story_01");
  EXPECT_TRUE(isHome());
}

}  // namespace
}  // namespace Tovalen
