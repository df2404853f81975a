#include "save/ServerSave.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "engine/storage/SaveFileStore.h"
#include "save/Compression.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSync.h"
#include "server/EventLog.h"
#include "server/PlayFabErrorClassifier.h"
#include "server/ServerCallNameSystem.h"
#include "server/user/DeviceChange.h"
#include "server/user/UserDuplicate.h"
#include "server/user/UserManager.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr double MinUpdateIntervalSeconds = 1;
constexpr int MaxRetryAttempts = 3;
constexpr double AutoSaveIntervalSeconds = 5 * 60;
constexpr double PackSeconds = 0.1;  // in which the device's own save gets to its disk

bool PassesByItself(const ServiceError& error) {
  return PlayFabErrorClassifier::IsTransientNetworkError(error) ||
         PlayFabErrorClassifier::IsDataUpdateRateExceeded(error);
}

// The copy says when it was sent, and by whom. The record notes the time only when the copy has arrived: it then knows of
// all that the servers got until that time.
template <class T>
std::string WriteCopy(T& record, DateTime sentAt) {
  record.ServerVersionDeviceId = GetDeviceMark(record.PlayfabId);
  const DateTime lastSent = std::exchange(record.ServerVersionLastDateTime, sentAt);
  std::string json = ToShortJson(record);
  record.ServerVersionLastDateTime = lastSent;
  return json;
}

}  // namespace

Routine PackRecord(std::string json, std::string& packed) {
  packed = Compression::Compress(json);
  co_await RealSeconds(PackSeconds);
}

void ServerRecordSave::Send(Order order) {
  next = std::move(order);
  IsComplete = false;
  if (next->IsAtOnce && sending.IsRunning()) {  // perhaps no frame follows, in which the one before could go
    sending.Stop();
    uploading.Stop();
    isSending = false;
  }
  if (!isSending) sending = SendAll();
}

Routine ServerRecordSave::SendAll() {
  isSending = true;
  while (next) {
    const double wait = lastSuccess + MinUpdateIntervalSeconds - Time.Real;
    if (wait > 0 && !next->IsAtOnce) co_await RealSeconds(wait);
    const Order order = *std::exchange(next, std::nullopt);
    try {
      uploading = Upload(order.IsAtOnce);
      co_await uploading;
    } catch (const std::exception&) {  // told already; the next one is sent all the same
      IsFailed = true;
    }
    IsComplete = !next;
    (IsFailed ? order.OnError : order.OnSuccess)();
  }
  isSending = false;
}

Routine ServerRecordSave::Upload(bool isAtOnce) {
  IsFailed = true;
  ServiceError error;
  for (int retries = 0; retries <= MaxRetryAttempts; ++retries) {
    if (retries > 0) co_await RealSeconds(retries * 2);
    std::optional<std::string> record = Write();
    if (!record) co_return;
    SaveFileStore& files = *SaveLoadManager::GetInstance().SaveFiles;
    const std::string key = Key();
    const int64_t onDevice = files.CountOf(key);
    std::string text;
    if (isAtOnce) text = Compression::Compress(*record);
    if (!isAtOnce) co_await PackRecord(std::move(*record), text);
    // First the device's own disk has it: a newer copy on the servers would look like that of another device when the game
    // starts the next time. Only a frame whose time is made up waits for that.
    if (isAtOnce || DeviceClock::Get().IsVirtual()) files.WaitForSaves();
    co_await Until([&] { return !files.IsOnItsWay(key, onDevice); });
    if (!files.IsSaved(key, onDevice)) co_return;
    UserDuplicateSystem& account = *UserManager::GetInstance().DuplicateSys;
    if (!isAtOnce) co_await account.OnAskIfPlayedElsewhere();
    if (GetDataRealTime.IsPauseSaveBlocked || !account.IsListening()) co_return;
    const Call<Done> call = Services::Get().Player.UpdateUserData(key, text, permission);
    co_await call;
    if (call.Answer().IsFound()) {
      IsFailed = false;
      lastSuccess = Time.Real;
      OnArrived();
      co_return;
    }
    account.OnNoAnswer();
    error = call.Answer().Error;
    if (!PassesByItself(error)) break;
  }
  if (!PlayFabErrorClassifier::IsServerErrorLogSkippable(error)) CustomLog::ErrorStop(error.Report);
}

void ServerPlayerDataSaveSystem::Save(ServerSaveType saveType, const std::string& additionalParam,
                                      const Action& onSuccess, const Action& onError) {
  const bool isSavedLately = !IsComplete || Time.Real - lastSuccess < AutoSaveIntervalSeconds;
  if (saveType == ServerSaveType::Auto10MSave && isSavedLately) return;
  Order order = MakeOrder(saveType, additionalParam, onSuccess);
  order.OnError = onError;
  Send(std::move(order));
}

void ServerPlayerDataSaveSystem::SaveAtOnce(ServerSaveType saveType) {
  Order order = MakeOrder(saveType);
  order.IsAtOnce = true;
  Send(std::move(order));
}

ServerRecordSave::Order ServerPlayerDataSaveSystem::MakeOrder(ServerSaveType saveType,
                                                              const std::string& additionalParam,
                                                              const Action& onSuccess) {
  // Those that somebody asked for are looked up one by one.
  const bool isAlone = saveType == ServerSaveType::ForceSave || saveType == ServerSaveType::SaveButton;
  return {Action::Free([reason = std::string(NameOf(saveType)) + additionalParam, isAlone, onSuccess] {
    CustomLog::DevelopWarning("플레이팹 서버 저장 완료");
    const auto& log = ServerEventLogSystem::OnServerSaveLog;
    isAlone ? log(reason) : log.Later(reason);
    SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->OnExternalServerPlayerDataSaved();
    onSuccess();
  })};
}

std::string ServerPlayerDataSaveSystem::Key() const {
  return ServerCallNameSystem::GetPlayerDataClientFileName(DataManager::GetInstance().UseServerNo);
}

std::optional<std::string> ServerPlayerDataSaveSystem::Write() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadPlayerData) return std::nullopt;
  SaveLoadManager::GetInstance().PendingServerPlayerDataSyncSys->OnServerCopyTaken();
  sentAt = GetDataRealTime.ServerDateTime;
  return WriteCopy(*data.PlayerUseData, sentAt);
}

void ServerPlayerDataSaveSystem::OnArrived() {
  DataManager::GetInstance().PlayerUseData->ServerVersionLastDateTime = sentAt;
}

ServerUserInfoSaveSystem::ServerUserInfoSaveSystem() {
  permission = UserDataPermission::Public;
}

std::string ServerUserInfoSaveSystem::Key() const {
  return ServerCallNameSystem::GetUserInfoClientFileName();
}

std::optional<std::string> ServerUserInfoSaveSystem::Write() {
  const DataManager& data = DataManager::GetInstance();
  if (!data.IsDoneLoadUserInfoData) return std::nullopt;
  sentAt = GetDataRealTime.ServerDateTime;
  return WriteCopy(*data.UserInfoUseData, sentAt);
}

void ServerUserInfoSaveSystem::OnArrived() {
  DataManager::GetInstance().UserInfoUseData->ServerVersionLastDateTime = sentAt;
}

}  // namespace Tovalen
