#include "save/CompareCopies.h"

#include "common/CustomLog.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "save/ClientLoad.h"
#include "save/SaveLoadManager.h"
#include "save/ServerLoad.h"
#include "server/DeviceChange.h"
#include "server/EventLog.h"
#include "server/ServerManager.h"
#include "server/TitleData.h"

namespace Tovalen {

namespace {

constexpr int WarningChangeCount = 1;
constexpr int GreatestChangeCount = 10;

UserInfoData& Choose(UserInfoData& device, UserInfoData* server) {
  const auto take = [](UserInfoData& copy, const char* reason) -> UserInfoData& {
    CustomLog::DevelopWarning(reason);
    return copy;
  };
  if (!server) return take(device, "유저 데이터는 - 서버 데이터가 없어서 - 로컬 데이터 사용");
  if (device.Version > server->Version)
    return take(device, "유저 데이터는 - 클라이언트 버전이 높아 - 로컬 데이터 사용");
  if (device.Version < server->Version) return take(*server, "유저 데이터는 - 서버 버전이 높아 - 서버 데이터 사용");
  return take(*server, "유저 데이터는 - 버전이 같아 - 서버 데이터 사용");
}

}  // namespace

Routine CompareServerClientUserInfoSystem::OnCompareData() {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  DataManager& data = DataManager::GetInstance();
  const std::optional<LoginResult> login = data.PlayfabContainerUse->LoginResultUse;
  UserInfoData device = manager.ClientUserInfoLoadSys->Load();
  if (!login) {
    CustomLog::ErrorStop("CompareServerClientUserInfoSystem: LoginResultUse is null");
    *data.UserInfoUseData = std::move(device);
    data.IsDoneLoadUserInfoData = true;
    co_return;
  }
  if (device.PlayfabId != login->PlayFabId) {
    CustomLog::DevelopWarning("유저 데이터는 - 로그인/로컬 이 달라서 - 로컬 데이터 초기화");
    device = manager.ClientUserInfoLoadSys->Create();
  }
  co_await manager.ServerUserInfoLoadSys->LoadRequest();
  const std::unique_ptr<UserInfoData> server = std::move(manager.ServerUserInfoLoadSys->Result);
  *data.UserInfoUseData = std::move(Choose(device, server.get()));
  data.IsDoneLoadUserInfoData = true;
}

Routine CompareServerClientPlayerDataSystem::OnCampareData() {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  DataManager& data = DataManager::GetInstance();
  const std::optional<LoginResult> login = data.PlayfabContainerUse->LoginResultUse;
  if (!login || login->PlayFabId.empty()) {
    const char* fault = login ? "PlayFabId is null or empty" : "LoginResultUse is null";
    CustomLog::ErrorStop(std::string("CompareServerClientPlayerDataSystem: ") + fault +
                         " - 로그인 실패 또는 비정상 상태");
    co_await TellToQuit(GetWord::Key("Lang_User_Login_System_Error"));
    co_return;
  }
  PlayerData device = manager.ClientPlayerDataLoadSys->Load();
  if (device.PlayfabId != login->PlayFabId) device = manager.ClientPlayerDataLoadSys->Create();
  co_await manager.ServerPlayerDataLoadSys->LoadRequest();
  const std::unique_ptr<PlayerData> server = std::move(manager.ServerPlayerDataLoadSys->Result);
  if (server && device.Version < server->Version) co_await ChangeDevice(device, *server);

  const bool isServerUsed = server && device.Version <= server->Version;
  SaveLoadAddPlayerUseDataSystem::AddPlayerDataToDataManager(std::move(isServerUsed ? *server : device));
  ClientPlayerDataLoadSystem::OnCheckUpdateData(*data.PlayerUseData);
  data.IsDoneLoadPlayerData = true;
}

// The player goes on where another device has stopped.
Routine CompareServerClientPlayerDataSystem::ChangeDevice(const PlayerData& device, const PlayerData& server) {
  using Check = UserDeviceChangeCheckSystem;
  ServerManager& servers = ServerManager::GetInstance();
  co_await ServerFirestoreTotalUserInfoLoadSystem::OnLoadWait();
  if (Check::IsDayChange()) ServerFirestoreTotalUserInfoDayChangeSaveSystem::OnSetDataCountZero();
  if (Check::IsSameDevice()) servers.EventLogSys->OnDeviceChangeOverLog();
  if (Check::IsChangeCountOver(WarningChangeCount)) co_await WarnOfDeviceChanges();
  if (Check::IsChangeCountOver(GreatestChangeCount) && !ServerWhiteListCheckSystem::IsVerifyWhiteListPlayfabId() &&
      !Check::IsPassedOneHourFromPrevChange()) {
    co_await TellToQuit(GetWord::Key("Lang_User_Data_Compare_Wait_Hour"));
  }
  co_await AskForServerCopy(server.ServerVersionLastDateTime);
  ServerFirestoreTotalUserInfoSaveSystem::OnSave();
  servers.EventLogSys->OnDeviceChangeLog(device.Version, server.Version, true);
}

void SaveLoadAddPlayerUseDataSystem::AddPlayerDataToDataManager(PlayerData&& player) {
  *DataManager::GetInstance().PlayerUseData = std::move(player);
}

}  // namespace Tovalen
