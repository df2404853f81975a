#include "save/ServerSync.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "common/ui/StartQuestions.h"
#include "common/ui/WhenFree.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/ServerDocuments.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/FrameTime.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/EventLog.h"
#include "server/ServerCallNameSystem.h"
#include "services/DocumentStore.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr double RetryIntervalSeconds = 30;
constexpr double SoonSeconds = 2;  // the service refuses more than ten in a quarter of a minute
constexpr double LongGapSeconds = 10 * 60;
constexpr int BackupSlots = 7;
constexpr int GreatestBackupNumber = 9;
}  // namespace

void SaveLoadPendingServerPlayerDataSyncSystem::FlushPendingServerPlayerDataSyncIfNeeded(bool isPauseOrQuitTrigger) {
  ServerPlayerDataSaveSystem& save = *SaveLoadManager::GetInstance().ServerPlayerDataSaveSys;
  if (!HasUnsyncedServerData()) return;
  if (isPauseOrQuitTrigger) {
    // Who closes the window leaves twice, without a frame in which he could have played on.
    if (std::exchange(leftInFrame, Time.Frame) != Time.Frame) save.SaveAtOnce(ServerSaveType::AppPauseSave);
    return;
  }
  if (!save.IsComplete) return;
  if (Time.Real - lastRetryFlushAttempt < (isSoon ? SoonSeconds : RetryIntervalSeconds)) return;
  lastRetryFlushAttempt = Time.Real;
  isSoon = false;
  save.Save(ServerSaveType::AppPauseSave);
}

void SaveLoadPendingServerPlayerDataSyncSystem::OnFlushSoon() {
  isSoon = true;
}

void SaveLoadPendingServerPlayerDataSyncSystem::MarkPendingServerPlayerDataSync() {
  if (!HasUnsyncedServerData()) behindSince = Time.Real;
  ++writes;
}

void SaveLoadPendingServerPlayerDataSyncSystem::OnExternalServerPlayerDataSaved() {
  savedWrites = takenWrites;
  behindSince = Time.Real;
}

bool SaveLoadPendingServerPlayerDataSyncSystem::IsLongGap() const {
  return HasUnsyncedServerData() && Time.Real - behindSince > LongGapSeconds;
}

void SaveLoadPendingServerPlayerDataSyncSystem::OnCheckLongGap() {
  if (IsLongGap() != isGapTold) WhenFree::Open({this, &SaveLoadPendingServerPlayerDataSyncSystem::OnTellLongGap});
}

void SaveLoadPendingServerPlayerDataSyncSystem::OnDeviceFailed() {
  if (!isGapTold) behindSince = Time.Real;
}

void SaveLoadPendingServerPlayerDataSyncSystem::OnTellLongGap() {
  if (IsLongGap() == isGapTold) return;  // it was over before he was free
  isGapTold = !isGapTold;
  if (!isGapTold) return Alert::FlowNotice::Key("Lang_Save_Works_Again");
  Alert::NoticePopup::Open(GetWord::Key("Lang_Save_Only_Here_Title"), GetWord::Key("Lang_Save_Only_Here_Desc"));
}

int ServerPlayerDataFirebaseBackupSystem::GetNextSlot() {
  const int last = GetData::Player().LastBackupSlot;
  return last >= BackupSlots ? 1 : last + 1;
}

Routine ServerPlayerDataFirebaseBackupSystem::Save() {
  const DataManager& data = DataManager::GetInstance();
  PlayerData& player = *data.PlayerUseData;
  const std::string today = GetDateTime::GetServerToday();
  if (!data.IsDoneLoadPlayerData || player.LastBackupDate == today || GetDataRealTime.IsPauseSaveBlocked) co_return;
  const int slot = GetNextSlot();

  const std::string collection = ServerCallNameSystem::GetMainCollectionName(FirestoreCollectionEnum::Backup);
  const std::string id = data.UserInfoUseData->PlayfabId + "@" + std::to_string(slot);
  TotalUserInfoBackupData backup{.BackupDate = today};
  const DateTime lastSent = std::exchange(player.ServerVersionLastDateTime, GetDataRealTime.ServerDateTime);
  std::string json = ToShortJson(player);
  player.ServerVersionLastDateTime = lastSent;  // this copy isn't the one that is compared
  co_await PackRecord(std::move(json), backup.BackupPlayerDataJson);
  const Call<Done> call = Services::Get().Documents.Set(collection, id, ToJson(backup));
  co_await call;
  if (!call.Answer().IsFound()) {  // the next hour tries again
    CustomLog::ErrorStop("FirebaseBackup: " + call.Answer().Error.Report);
    co_return;
  }
  player.LastBackupSlot = slot;
  player.LastBackupDate = today;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  CustomLog::DevelopWarning("파이어베이스 일일 백업 완료");
  ServerEventLogSystem::OnServerSaveLog("FirebaseBackup");
}

Routine ServerPlayerDataBackupSystem::Keep(std::string key, std::string text) {
  std::string place = key;
  for (int number = 2; number <= GreatestBackupNumber; ++number) {
    Answer<std::string> kept;
    co_await AskUntilAnswered("The servers' copy can't be kept: ", kept,
                              [&place] { return Services::Get().Player.GetUserData(place); });
    if (kept.Value == text) co_return;
    if (kept.IsAbsent()) break;
    place = key + "-" + std::to_string(number);
  }
  Answer<Done> done;
  co_await AskUntilAnswered("The servers' copy can't be kept: ", done, [&place, &text] {
    return Services::Get().Player.UpdateUserData(place, text, UserDataPermission::Private);
  });
}

}  // namespace Tovalen
