#include "save/CompareCopies.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/ServerDocuments.h"
#include "data/records/UserInfoData.h"
#include "engine/storage/SaveFileStore.h"
#include "save/ClientLoad.h"
#include "save/OwnGames.h"
#include "save/SaveLoadManager.h"
#include "save/ServerLoad.h"
#include "server/EventLog.h"
#include "server/ServerCallNameSystem.h"
#include "server/ServerList.h"
#include "server/TitleData.h"
#include "server/user/DeviceChange.h"
#include "server/user/UserDuplicate.h"
#include "server/user/UserManager.h"

namespace Tovalen {

namespace {

constexpr int WarningChangeCount = 1;
constexpr int GreatestChangeCount = 10;
constexpr double UsualMinutesToServers = 5;  // more than that, even when the game was killed

Routine Refuse(std::string_view reasonKey) {
  return TellToQuit(GetWord::Key("Lang_Default_Notice"), GetWord::Key(reasonKey), {},
                    GetWord::Key("Lang_Default_Game_Exit"));
}

// Lets the other player's game wait aside. Who agreed for the account needn't agree again for each server.
Routine MoveAside(std::string key, std::string owner) {
  SaveFileStore& files = *SaveLoadManager::GetInstance().SaveFiles;
  if (!files.Exists(OwnGames::WaitingKey(owner, ServerCallNameSystem::GetUserInfoClientFileName())))
    co_await AskToOpenOwnGame();
  while (!files.Rename(key, OwnGames::WaitingKey(owner, key))) co_await AskToSaveAgain();
}

// The device's copy that belongs to this player.
template <class Device, class T>
Routine LoadOwn(Device& device, std::string key, SavedCopy<T>& copy) {
  SaveFileStore& files = *SaveLoadManager::GetInstance().SaveFiles;
  const std::string login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse->PlayFabId;
  copy = device.Load();
  const std::string owner = copy.Record ? copy.Record->PlayfabId : login;
  if (!owner.empty() && owner != login) {
    CustomLog::DevelopWarning("유저 데이터는 - 로그인/로컬 이 달라서 - 로컬 데이터 초기화");
    co_await MoveAside(key, owner);
    copy = {};
  }
  const std::string own = OwnGames::WaitingKey(login, key);
  if (copy.State != CopyState::Absent || !files.Exists(own)) co_return;
  while (!files.Rename(own, key)) co_await AskToSaveAgain();
  copy = device.Load();
}

template <class T>
bool IsServerCopyTaken(const SavedCopy<T>& device, const SavedCopy<T>& server) {
  return server.Record && (!device.Record || IsServerFirst(*device.Record, *server.Record));
}

// The player got on without the servers.
bool HasUnsentPlay(const SavedCopy<PlayerData>& device) {
  if (!device.Record) return false;
  const DateTime played = device.Record->PlayerTitleUseData.LastPlayDateTime;
  return played > device.Record->ServerVersionLastDateTime.AddMinutes(UsualMinutesToServers);
}

// For the developers' log.
std::string_view WhichIsTaken(const SavedCopy<UserInfoData>& device, const SavedCopy<UserInfoData>& server) {
  if (!server.Record) return "유저 데이터는 - 서버 데이터가 없어서 - 로컬 데이터 사용";
  if (!IsServerCopyTaken(device, server)) return "유저 데이터는 - 클라이언트 버전이 높아 - 로컬 데이터 사용";
  const bool isSame = device.Record && device.Record->Version == server.Record->Version;
  return isSame ? "유저 데이터는 - 버전이 같아 - 서버 데이터 사용"
                : "유저 데이터는 - 서버 버전이 높아 - 서버 데이터 사용";
}

// Ends when it is clear on which copies the player can go on: none, one or two. What can't be used is given up only when
// the player agrees.
template <class Device, class Server, class T>
Routine LoadCopies(Device& device, Server& server, std::string key, SavedCopy<T>& onDevice, SavedCopy<T>& onServer) {
  for (bool isFirstTry = true;; isFirstTry = false) {
    co_await LoadOwn(device, key, onDevice);
    co_await server.LoadRequest();
    onServer = std::move(server.Result);
    if (onDevice.State == CopyState::Newer || onServer.State == CopyState::Newer) {
      co_await ServerMarketMoveSystem::TellToUpdate();
    }
    const bool isLost = onDevice.State == CopyState::Unusable || onServer.State == CopyState::Unusable;
    if (!isLost || onDevice.Record || onServer.Record) break;
    if (isFirstTry) {
      co_await AskToReadAgain();
      continue;
    }
    co_await AskToBeginAnew();
    break;
  }
  if (onDevice.State == CopyState::Unusable) SaveLoadManager::GetInstance().SaveFiles->SetAside(key);
}

}  // namespace

Routine CompareServerClientUserInfoSystem::OnCompareData() {
  SaveLoadManager& manager = SaveLoadManager::GetInstance();
  DataManager& data = DataManager::GetInstance();
  if (!data.PlayfabContainerUse->LoginResultUse) {
    CustomLog::ErrorStop("CompareServerClientUserInfoSystem: LoginResultUse is null");
    co_await Refuse("Lang_User_Login_System_Error");
  }
  const std::string key = ServerCallNameSystem::GetUserInfoClientFileName();
  SavedCopy<UserInfoData> device, server;
  co_await LoadCopies(*manager.ClientUserInfoLoadSys, *manager.ServerUserInfoLoadSys, key, device, server);
  CustomLog::DevelopWarning(WhichIsTaken(device, server));
  std::unique_ptr<UserInfoData>& newer = IsServerCopyTaken(device, server) ? server.Record : device.Record;
  *data.UserInfoUseData = newer ? std::move(*newer) : manager.ClientUserInfoLoadSys->Create();
  data.UserInfoUseData->PlayfabId = data.PlayfabContainerUse->LoginResultUse->PlayFabId;
  data.UserInfoUseData->IsGuestUser = GetDataRealTime.IsGuestUser;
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
    co_await Refuse("Lang_User_Login_System_Error");
    co_return;
  }
  const std::string key = ServerCallNameSystem::GetPlayerDataClientFileName(data.UseServerNo);
  SavedCopy<PlayerData> device, server;
  co_await LoadCopies(*manager.ClientPlayerDataLoadSys, *manager.ServerPlayerDataLoadSys, key, device, server);
  bool isAsked = false;
  co_await AskIfPlayedElsewhere(device, server, isAsked);
  // Another device may play on until now, and have bought something while this one began.
  co_await UserManager::GetInstance().DuplicateSys->OnTakeOver();
  co_await manager.ServerPlayerDataLoadSys->LoadRequest();
  SavedCopy<PlayerData>& now = manager.ServerPlayerDataLoadSys->Result;
  if (now.Record) server = std::move(now);
  co_await AskIfPlayedElsewhere(device, server, isAsked);
  std::unique_ptr<PlayerData>& newer = IsServerCopyTaken(device, server) ? server.Record : device.Record;
  SaveLoadAddPlayerUseDataSystem::AddPlayerDataToDataManager(newer ? std::move(*newer)
                                                                   : manager.ClientPlayerDataLoadSys->Create());
  data.PlayerUseData->PlayfabId = login->PlayFabId;
  ClientPlayerDataLoadSystem::OnCheckUpdateData(*data.PlayerUseData);
  data.IsDoneLoadPlayerData = true;
}

Routine CompareServerClientPlayerDataSystem::AskIfPlayedElsewhere(const SavedCopy<PlayerData>& device,
                                                                  const SavedCopy<PlayerData>& server, bool& isAsked) {
  const int deviceVersion = device.Record ? int(device.Record->Version) : 0;
  if (isAsked || !IsServerCopyTaken(device, server) || deviceVersion == server.Record->Version) co_return;
  isAsked = true;
  if (device.State == CopyState::Unusable) {
    co_await AskForServerCopy(server.Record->ServerVersionLastDateTime);
  } else {
    co_await ChangeDevice(deviceVersion, HasUnsentPlay(device), *server.Record);
  }
}

// The player goes on where another device has stopped.
Routine CompareServerClientPlayerDataSystem::ChangeDevice(int deviceVersion, bool isLostHere,
                                                          const PlayerData& server) {
  using Check = UserDeviceChangeCheckSystem;
  co_await ServerFirestoreTotalUserInfoLoadSystem::OnLoadWait();
  if (Check::IsPastLocalTimeByDeviceChangeDateTime()) {
    co_await ServerFirestoreTotalUserInfoSaveSystem::OnSave();  // the next start finds the right time
    co_await Refuse("Lang_User_Login_System_Error");
  }
  if (Check::IsDayChange()) ServerFirestoreTotalUserInfoDayChangeSaveSystem::OnSetDataCountZero();
  const int changesToday = DataManager::GetInstance().TotalUserInfoUseData->DeviceChangeDailyCount;
  if (Check::IsSameDevice()) ServerEventLogSystem::OnDeviceChangeOverLog(changesToday);
  if (Check::IsChangeCountOver(WarningChangeCount)) co_await WarnOfDeviceChanges();
  if (Check::IsChangeCountOver(GreatestChangeCount) && !ServerWhiteListCheckSystem::IsVerifyWhiteListPlayfabId() &&
      !Check::IsPassedOneHourFromPrevChange()) {
    co_await Refuse("Lang_User_Data_Compare_Wait_Hour");
  }
  co_await AskForServerCopy(server.ServerVersionLastDateTime, isLostHere);
  ServerFirestoreTotalUserInfoSaveSystem::OnSave();
  ServerEventLogSystem::OnDeviceChangeLog(deviceVersion, server.Version, true, GetDeviceId());
}

void SaveLoadAddPlayerUseDataSystem::AddPlayerDataToDataManager(PlayerData&& player) {
  *DataManager::GetInstance().PlayerUseData = std::move(player);
}

}  // namespace Tovalen
