#include "data/records/PlayerCacheData.h"
#include "engine/storage/PlainFile.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadFixture.h"

namespace Tovalen {
namespace {

class DeviceCacheTest : public SaveLoadFixture {};

TEST_F(DeviceCacheTest, IsKeptForAnAccountOnAServer) {
  SaveLoadCacheSystem& cache = *save->CacheSys;
  cache.OnSetCameraViewIndex(3);
  EXPECT_EQ(cache.GetInt("Key", 7), 7);
  EXPECT_EQ(data->PlayerCacheUseData, nullptr);

  data->UseServerNo = 3;
  cache.LoadCache();
  EXPECT_EQ(data->PlayerCacheUseData->Version, 1);
  EXPECT_EQ(cache.GetCameraViewIndex(), cache.GetDefaultCameraViewIndex());
  cache.SetInt("Key", 5);
  cache.OnSetCameraViewIndex(99);
  EXPECT_EQ(data->PlayerCacheUseData->Version, 2);

  const std::string file = folder + "/phone/Qarendus.3";
  const auto reload = [&](const std::string& id) {
    data->PlayerCacheUseData = nullptr;
    cache.LoadCache(id, 3);
  };
  reload(PlayfabId());
  EXPECT_EQ(data->PlayerCacheUseData->Version, 2);
  EXPECT_EQ(cache.GetInt("Key"), 5);
  EXPECT_GT(cache.GetCameraViewIndex(), cache.GetDefaultCameraViewIndex());
  EXPECT_LT(cache.GetCameraViewIndex(), 99);

  reload("other");
  EXPECT_EQ(cache.GetInt("Key"), 0);
  cache.OnFinishSaves();
  PlainFile::Write(file, "damaged");
  reload("other");
  EXPECT_TRUE(log.Contains("CacheSystem LoadCache Error: "));
  EXPECT_EQ(data->PlayerCacheUseData->Version, 1);
}

TEST_F(DeviceCacheTest, SpacesWhatIsSentToOthers) {
  SaveLoadCacheStageRankingSystem::SetPendingStageRanking(150);
  SaveLoadCacheStageRankingSystem::SetPendingStageRanking(120);
  EXPECT_EQ(SaveLoadCacheStageRankingSystem::GetPendingStageRankingLevel(), 150);
  SaveLoadCacheStageRankingSystem::ClearPendingStageRanking();
  EXPECT_FALSE(SaveLoadCacheStageRankingSystem::IsStageRankingPending());

  EXPECT_TRUE(SaveLoadCacheBattlePowerRankingSystem::IsPowerRankingCooldownPassed() &&
              SaveLoadCacheStageRankingSystem::IsStageRankingCooldownPassed());
  EXPECT_TRUE(SaveLoadCachePlayerBattleSnapshotSystem::NeedsSchemaMigration());
  SaveLoadCachePlayerBattleSnapshotSystem::MarkDirty();
  EXPECT_TRUE(SaveLoadCachePlayerBattleSnapshotSystem::IsDirty());
  const DateTime start = GetDataRealTime.ServerDateTime;
  SaveLoadCacheStageRankingSystem::UpdateStageRankingTime();
  SaveLoadCacheBattlePowerRankingSystem::UpdateAfterSave(start, 5000);
  SaveLoadCachePlayerBattleSnapshotSystem::UpdateAfterUpload("hash", start);
  EXPECT_EQ(SaveLoadCacheBattlePowerRankingSystem::GetLastSavedPower(), 5000);
  EXPECT_FALSE(SaveLoadCachePlayerBattleSnapshotSystem::IsDirty() ||
               SaveLoadCachePlayerBattleSnapshotSystem::NeedsSchemaMigration());
  EXPECT_TRUE(SaveLoadCachePlayerBattleSnapshotSystem::IsSameHashAsLastUpload("hash") &&
              !SaveLoadCachePlayerBattleSnapshotSystem::IsSameHashAsLastUpload(""));
  EXPECT_TRUE(SaveLoadCachePlayerBattleSnapshotSystem::IsUploadCooldownPassed(true));

  std::string passed;  // at which seconds each may be sent again
  for (const int seconds : {179, 180, 599, 600, 1799, 1800, -1}) {
    GetDataRealTime.ServerDateTime = start.AddSeconds(seconds);
    passed += std::to_string(seconds) + (SaveLoadCacheStageRankingSystem::IsStageRankingCooldownPassed() ? "s" : "") +
              (SaveLoadCacheBattlePowerRankingSystem::IsPowerRankingCooldownPassed() ? "p" : "") +
              (SaveLoadCachePlayerBattleSnapshotSystem::IsUploadCooldownPassed(false) ? "b " : " ");
  }
  EXPECT_EQ(passed, "179 180s 599s 600sp 1799sp 1800spb -1spb ");
}

}  // namespace
}  // namespace Tovalen
