#include "save/ServerLoad.h"

#include "common/ui/StartQuestions.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "save/Compression.h"
#include "save/ServerSync.h"
#include "server/ServerCallNameSystem.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

Routine AskForText(std::string key, Answer<std::string>& answer) {
  co_await AskUntilAnswered("Server Connection Error > GetData > " + key + " ", answer,
                            [&key] { return Services::Get().Player.GetUserData(key); });
}

template <class T>
SavedCopy<T> Unpack(const Answer<std::string>& answer, const std::string& login) {
  if (!answer.IsFound()) return {};
  try {
    SavedCopy<T> copy = ReadSaved<T>(Compression::Decompress(answer.Value), "the servers' copy");
    if (!copy.Record || copy.Record->PlayfabId.empty() || copy.Record->PlayfabId == login) return copy;
    CustomLog::ErrorStop("CompareServerClientPlayerDataSystem: 서버 데이터 PlayfabId 불일치 - 로그인: " + login +
                         ", 서버: " + copy.Record->PlayfabId);
  } catch (const std::exception& error) {
    CustomLog::ErrorStop(std::string("The servers' copy can't be read: ") + error.what());
  }
  return {CopyState::Unusable};
}

template <class T>
Routine LoadFromServer(std::string key, std::string keyForUnusable, SavedCopy<T>& copy) {
  Answer<std::string> answer;
  co_await AskForText(key, answer);
  copy = Unpack<T>(answer, DataManager::GetInstance().PlayfabContainerUse->LoginResultUse->PlayFabId);
  if (copy.State != CopyState::Unusable && !copy.IsPartLost) co_return;
  co_await ServerPlayerDataBackupSystem::Keep(keyForUnusable, answer.Value);
}

}  // namespace

ServerPlayerDataLoadSystem::ServerPlayerDataLoadSystem() = default;
ServerPlayerDataLoadSystem::~ServerPlayerDataLoadSystem() = default;

Routine ServerPlayerDataLoadSystem::LoadRequest() {
  const int serverNo = DataManager::GetInstance().UseServerNo;
  return LoadFromServer(ServerCallNameSystem::GetPlayerDataClientFileName(serverNo),
                        ServerCallNameSystem::GetPlayerDataBackupFileName(serverNo), Result);
}

ServerUserInfoLoadSystem::ServerUserInfoLoadSystem() = default;
ServerUserInfoLoadSystem::~ServerUserInfoLoadSystem() = default;

Routine ServerUserInfoLoadSystem::LoadRequest() {
  const std::string key = ServerCallNameSystem::GetUserInfoClientFileName();
  return LoadFromServer(key, key + "Backup", Result);
}

}  // namespace Tovalen
