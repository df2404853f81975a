#include "save/DeviceCache.h"

#include <filesystem>

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "data/BuildLocalSettingData.h"
#include "data/DataManager.h"
#include "data/records/PlayerCacheData.h"
#include "data/records/PlayfabContainer.h"
#include "data/tables/SettingSTO.h"
#include "engine/data/OldRecord.h"
#include "engine/storage/PlainFile.h"
#include "save/Encryption.h"
#include "save/SaveFormat.h"
#include "save/SaveLoadManager.h"

namespace Tovalen {

namespace {

constexpr int SnapshotSchemaVersion = 3;
constexpr double StageRankingSeconds = 180;
constexpr double PowerRankingSeconds = 600;
constexpr double SnapshotSeconds = 1800;

PlayerCacheData* Cache() {
  return DataManager::GetInstance().PlayerCacheUseData.get();
}

// The same, loaded when it isn't yet; null before a server is chosen, and when the account is gone.
PlayerCacheData* LoadedCache() {
  if (!Cache() && !GetDataRealTime.IsPauseSaveBlocked) SaveLoadManager::GetInstance().CacheSys->LoadCache();
  return Cache();
}

void SaveCache() {
  SaveLoadManager::GetInstance().CacheSys->SaveCache();
}

// A time that is still to come was noted by a wrong clock.
bool IsPassed(DateTime last, double seconds) {
  const double passed = (GetDataRealTime.ServerDateTime - last).TotalSeconds();
  return !last.IsSet() || passed < 0 || passed >= seconds;
}

template <class Entries, class T>
T EntryOf(Entries PlayerCacheData::*entries, const std::string& key, T otherwise) {
  const auto* found = Cache() ? (Cache()->*entries).Find(key) : nullptr;
  return found ? T(*found) : otherwise;
}

template <class Entries, class T>
void SetEntry(Entries PlayerCacheData::*entries, const std::string& key, const T& value) {
  if (Cache()) (Cache()->*entries)[key] = value;
}

}  // namespace

SaveLoadCacheSystem::SaveLoadCacheSystem(std::string folder) : folder(std::move(folder)), writes(&PlainFile::Write) {}

void SaveLoadCacheSystem::LoadCache() {
  const DataManager& data = DataManager::GetInstance();
  const std::optional<LoginResult>& login = data.PlayfabContainerUse->LoginResultUse;
  if (login && !login->PlayFabId.empty() && data.UseServerNo != 0) LoadCache(login->PlayFabId, data.UseServerNo);
}

void SaveLoadCacheSystem::LoadCache(const std::string& playfabId, int serverNo) {
  OnFinishSaves();
  cacheFilePath = folder + "/" + std::string(GetDataRealTime.CACHE_FILE_NAME) + "." + std::to_string(serverNo);
  try {
    const std::optional<std::string> file = PlainFile::Read(cacheFilePath);
    if (!file) return CreateNewCache(playfabId, serverNo);
    auto cache = std::make_unique<PlayerCacheData>();
    const std::string json = Encryption::Decrypt(*file, BuildLocalSettingData::Get().CacheEncryptionKey);
    std::vector<std::string> leftOut;
    const JsonResult result = FromOldJson(json, *cache, leftOut);
    if (!result) throw std::runtime_error(result.Message());
    TellWhatIsLeftOut(cacheFilePath, leftOut);
    if (cache->PlayfabId != playfabId || cache->ServerNo != serverNo) return CreateNewCache(playfabId, serverNo);
    DataManager::GetInstance().PlayerCacheUseData = std::move(cache);
  } catch (const std::exception& error) {
    CustomLog::ErrorStop(std::string("CacheSystem LoadCache Error: ") + error.what());
    PlainFile::SetAside(cacheFilePath);
    CreateNewCache(playfabId, serverNo);
  }
}

void SaveLoadCacheSystem::CreateNewCache(const std::string& playfabId, int serverNo) {
  DataManager::GetInstance().PlayerCacheUseData = std::make_unique<PlayerCacheData>(
      PlayerCacheData{.PlayfabId = playfabId, .ServerNo = serverNo, .CameraViewIndex = GetDefaultCameraViewIndex()});
  SaveCache();
}

void SaveLoadCacheSystem::SaveCache() {
  PlayerCacheData* cache = Cache();
  if (!cache) return CustomLog::ErrorStop("CacheSystem: CacheData is null, cannot save");
  ++cache->Version;
  TellFailure();
  writes.Add(cacheFilePath, Encryption::Encrypt(ToJson(*cache), BuildLocalSettingData::Get().CacheEncryptionKey));
}

void SaveLoadCacheSystem::OnFinishSaves() {
  writes.WaitForAll();
  TellFailure();
}

void SaveLoadCacheSystem::TellFailure() {
  const std::string reason = writes.TakeNewFailure(cacheFilePath);
  if (!reason.empty()) CustomLog::ErrorStop("CacheSystem SaveCache Error: " + reason);
}

int SaveLoadCacheSystem::GetDefaultCameraViewIndex() const {
  const int count = static_cast<int>(SettingSTO::GetInstance().CameraViewSizeArray.size());
  return count > 0 ? (count - 1) / 2 : 0;
}

int SaveLoadCacheSystem::GetCameraViewIndex() const {
  const int count = static_cast<int>(SettingSTO::GetInstance().CameraViewSizeArray.size());
  if (!Cache() || count == 0) return GetDefaultCameraViewIndex();
  return std::clamp(Cache()->CameraViewIndex, 0, count - 1);
}

void SaveLoadCacheSystem::OnSetCameraViewIndex(int index) {
  if (!Cache() || Cache()->CameraViewIndex == index) return;  // each stage sets it anew
  Cache()->CameraViewIndex = index;
  SaveCache();
}

int SaveLoadCacheSystem::GetBossSpeedUpMultiplier() const {
  return Cache() ? Cache()->BossSpeedUpMultiplier : 0;
}

void SaveLoadCacheSystem::OnSetBossSpeedUpMultiplier(int multiplier) {
  if (!Cache()) return;
  Cache()->BossSpeedUpMultiplier = multiplier;
  SaveCache();
}

std::string SaveLoadCacheSystem::GetString(const std::string& key, const std::string& otherwise) const {
  return EntryOf(&PlayerCacheData::StringCache, key, otherwise);
}
int SaveLoadCacheSystem::GetInt(const std::string& key, int otherwise) const {
  return EntryOf(&PlayerCacheData::IntCache, key, otherwise);
}
float SaveLoadCacheSystem::GetFloat(const std::string& key, float otherwise) const {
  return EntryOf(&PlayerCacheData::FloatCache, key, otherwise);
}
void SaveLoadCacheSystem::SetString(const std::string& key, const std::string& value) {
  SetEntry(&PlayerCacheData::StringCache, key, value);
}
void SaveLoadCacheSystem::SetInt(const std::string& key, int value) {
  SetEntry(&PlayerCacheData::IntCache, key, value);
}
void SaveLoadCacheSystem::SetFloat(const std::string& key, float value) {
  SetEntry(&PlayerCacheData::FloatCache, key, value);
}
void SaveLoadCacheSystem::DeleteFilesOf(const std::string& playfabId) {
  OnFinishSaves();
  DataManager::GetInstance().PlayerCacheUseData.reset();
  const std::string start = std::string(GetDataRealTime.CACHE_FILE_NAME) + ".";
  for (const std::string& path : PlainFile::FilesIn(folder)) {
    if (!std::filesystem::path(path).filename().string().starts_with(start)) continue;
    try {
      JsonValue cache;
      const std::string text = PlainFile::Read(path).value_or("");
      if (!FromJson(Encryption::Decrypt(text, BuildLocalSettingData::Get().CacheEncryptionKey), cache)) continue;
      if (cache["PlayfabId"].AsText() == playfabId) PlainFile::Delete(path);
    } catch (const std::exception& error) {
      CustomLog::ErrorStop(std::string("CacheSystem: ") + error.what());
    }
  }
}

void SaveLoadCacheSystem::DeleteAll() {
  PlayerCacheData* cache = Cache();
  if (!cache) return;
  cache->StringCache.Clear();
  cache->IntCache.Clear();
  cache->FloatCache.Clear();
  cache->BoolCache.Clear();
  SaveCache();
}

bool SaveLoadCacheStageRankingSystem::IsStageRankingPending() {
  return GetPendingStageRankingLevel() > 0;
}

void SaveLoadCacheStageRankingSystem::SetPendingStageRanking(int stageLevel) {
  PlayerCacheData* cache = LoadedCache();
  if (!cache || stageLevel <= cache->PendingStageRankingLevel) return;
  cache->PendingStageRankingLevel = stageLevel;
  SaveCache();
}

int SaveLoadCacheStageRankingSystem::GetPendingStageRankingLevel() {
  return Cache() ? int(Cache()->PendingStageRankingLevel) : 0;
}

void SaveLoadCacheStageRankingSystem::ClearPendingStageRanking() {
  if (!LoadedCache()) return;
  Cache()->PendingStageRankingLevel = 0;
  SaveCache();
}

void SaveLoadCacheStageRankingSystem::UpdateStageRankingTime() {
  if (!LoadedCache()) return;
  Cache()->StageRankingLastUpdateTime = GetDataRealTime.ServerDateTime;
  SaveCache();
}

bool SaveLoadCacheStageRankingSystem::IsStageRankingCooldownPassed() {
  return Cache() && IsPassed(Cache()->StageRankingLastUpdateTime, StageRankingSeconds);
}

bool SaveLoadCacheBattlePowerRankingSystem::IsPowerRankingCooldownPassed() {
  return LoadedCache() && IsPassed(Cache()->BattlePowerRankingLastUpdateTime, PowerRankingSeconds);
}

int SaveLoadCacheBattlePowerRankingSystem::GetLastSavedPower() {
  return LoadedCache() ? Cache()->LastSavedBattlePowerForRanking : 0;
}

void SaveLoadCacheBattlePowerRankingSystem::UpdateAfterSave(DateTime saveTime, int savedPower) {
  if (!LoadedCache()) return;
  Cache()->BattlePowerRankingLastUpdateTime = saveTime;
  Cache()->LastSavedBattlePowerForRanking = savedPower;
  SaveCache();
}

void SaveLoadCachePlayerBattleSnapshotSystem::MarkDirty() {
  if (!LoadedCache() || IsDirty()) return;
  Cache()->IsBattleSnapshotDirty = true;
  SaveCache();
}

bool SaveLoadCachePlayerBattleSnapshotSystem::IsDirty() {
  return LoadedCache() && Cache()->IsBattleSnapshotDirty;
}

bool SaveLoadCachePlayerBattleSnapshotSystem::NeedsSchemaMigration() {
  return LoadedCache() && Cache()->LastBattleSnapshotSchemaVersion < SnapshotSchemaVersion;
}

bool SaveLoadCachePlayerBattleSnapshotSystem::IsUploadCooldownPassed(bool forceUpload) {
  return forceUpload || (LoadedCache() && IsPassed(Cache()->BattleSnapshotLastUploadTime, SnapshotSeconds));
}

bool SaveLoadCachePlayerBattleSnapshotSystem::IsSameHashAsLastUpload(std::string_view snapshotHash) {
  return !snapshotHash.empty() && LoadedCache() && Cache()->LastBattleSnapshotHash == snapshotHash;
}

void SaveLoadCachePlayerBattleSnapshotSystem::UpdateAfterUpload(std::string_view snapshotHash, DateTime uploadTime) {
  if (!LoadedCache()) return;
  Cache()->LastBattleSnapshotHash = snapshotHash;
  Cache()->IsBattleSnapshotDirty = false;
  Cache()->BattleSnapshotLastUploadTime = uploadTime;
  Cache()->LastBattleSnapshotSchemaVersion = SnapshotSchemaVersion;
  SaveCache();
}

}  // namespace Tovalen
