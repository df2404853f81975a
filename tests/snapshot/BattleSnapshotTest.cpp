#include "GameFixture.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SkillRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "services/local/Inhabitants.h"
#include "services/local/LocalServices.h"
#include "snapshot/BattleSnapshot.h"

namespace Tovalen {
namespace {

using Build = PlayerBattleSnapshotBuildSystem;

class BattleSnapshotTest : public GameFixture {
 protected:
  BattleSnapshotTest() {
    Start();
    StartPlaying();
    GetData::PlayerContentData().ClassChallengeLevel = 30;
    Run(2);
  }
  int Sent() {
    const std::string call = "SetDocument PlayerBattleSnapshot@1/" + GetData::UserInfo().PlayfabId;
    return static_cast<int>(std::ranges::count(Online().CallLog, call));
  }
};

TEST_F(BattleSnapshotTest, IsPublishedWhenItChangesAndFoundByOthers) {
  ServerPlayerBattleSnapshotSaveSystem& save = PlayerBattleSnapshotManager::GetInstance().SaveSys;
  save.OnScheduleSave(true);
  Run(1);
  const int sent = Sent();
  ASSERT_GT(sent, 0);
  save.OnScheduleSave(false);
  Run(301);  // five minutes gather changes
  EXPECT_EQ(Sent(), sent) << "half an hour lies between two";
  const std::string hash = Build::ComputeUploadSkipHash();
  EXPECT_EQ(hash.size(), 44u);
  GetData::PlayerTitleData().Level += 5;
  EXPECT_EQ(Build::ComputeUploadSkipHash(), hash);

  const std::string me = GetData::UserInfo().PlayfabId;
  const std::string other = Inhabitants::All()[0].PlayFabId;
  PlayerBattleSnapshotManager& snapshots = PlayerBattleSnapshotManager::GetInstance();
  snapshots.LoadSys.OnLoadBatchWait({me, "nobody", "", other});
  Run(1);
  EXPECT_FALSE(snapshots.ContainerRecordSys.TryGetCachedSnapshot("nobody"));
  EXPECT_TRUE(snapshots.ContainerRecordSys.TryGetCachedSnapshot(other));
  const PlayerBattleSnapshotData* found = snapshots.ContainerRecordSys.TryGetCachedSnapshot(me);
  ASSERT_TRUE(found);
  EXPECT_TRUE(Build::ParseDisplayJson(found->DisplayJson).equip.skinItemKey.has_value());
  EXPECT_GT(Build::ParseCombatJson(found->CombatJson).coreStats.fullHp, 0);
}

TEST_F(BattleSnapshotTest, WhoLeavesIsMetAsHeIsNow) {
  const std::string skill = "Item_Skill_Active_01";
  GetData::PlayerInventoryData().SkillInventoryDic[skill] = {.ItemKey = skill, .IsGet = true, .Amount = 1, .Level = 7};
  GetData::PlayerSkillPlayData().ActiveSkillPresetDic[1] = {{.IsUse = true, .SkillItemKey = skill}};
  const std::string me = GetData::UserInfo().PlayfabId;
  Restart();
  const std::string sent =
      Online()
          .Data.Text("SELECT json FROM document WHERE collection = 'PlayerBattleSnapshot@1' AND id = ?1", {me})
          .value_or("");
  PlayerBattleSnapshotData snapshot;
  ASSERT_TRUE(FromJson(sent, snapshot));
  const auto skills = Build::ParseCombatJson(snapshot.CombatJson).skills;
  ASSERT_FALSE(skills.empty());
  EXPECT_EQ(skills[0].skillLevel, 7);
}

TEST_F(BattleSnapshotTest, OfOthersMayHoldAnything) {
  for (const std::string& json : {std::string(), std::string("null"), std::string("{{{"), std::string("[1,2]"),
                                  std::string(R"({"equip": 5})"), std::string(300'000, '[')}) {
    EXPECT_TRUE(Build::ParseDisplayJson(json).skills.empty()) << json.substr(0, 20);
    EXPECT_EQ(Build::ParseCombatJson(json).coreStats.fullHp, 0);
  }
  const auto display = Build::ParseDisplayJson(
      R"({"equip": {"weapon": {"itemKey": "Item_Diamond", "enchantLevel": 3}, "skinItemKey": "<b>"},
          "partners": [{"partnerKey": "nobody"}], "skills": [{"skillItemKey": "Item_Skill_Active_01", "skillLevel": -7}],
          "statsSummary": [{"statType": "Nonsense", "value": 1}], "extensions": {"a": 1}, "more": []})");
  EXPECT_FALSE(display.equip.weapon.itemKey || display.equip.skinItemKey);
  EXPECT_TRUE(display.partners.empty() && display.statsSummary.empty() && display.extensions.empty());
  ASSERT_EQ(display.skills.size(), 1u);
  EXPECT_EQ(display.skills[0].skillLevel, 0);
  EXPECT_EQ(Build::ParseCombatJson(R"({"coreStats": {"fullHp": -1e300}})").coreStats.fullHp, 0);
}

}  // namespace
}  // namespace Tovalen
