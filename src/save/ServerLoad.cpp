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

// Null when there is no text, or none that makes sense.
template <class T>
std::unique_ptr<T> Unpack(const Answer<std::string>& answer) {
  if (!answer.IsFound()) return nullptr;
  auto record = std::make_unique<T>();
  try {
    const JsonResult result = FromJson(Compression::Decompress(answer.Value), *record);
    if (result) return record;
    CustomLog::ErrorStop("The servers' copy can't be read: " + result.Message());
  } catch (const std::exception& error) {
    CustomLog::ErrorStop(std::string("The servers' copy can't be read: ") + error.what());
  }
  return nullptr;
}

}  // namespace

ServerPlayerDataLoadSystem::ServerPlayerDataLoadSystem() = default;
ServerPlayerDataLoadSystem::~ServerPlayerDataLoadSystem() = default;

Routine ServerPlayerDataLoadSystem::LoadRequest() {
  const DataManager& data = DataManager::GetInstance();
  const std::string& login = data.PlayfabContainerUse->LoginResultUse->PlayFabId;
  Answer<std::string> answer;
  co_await AskForText(ServerCallNameSystem::GetPlayerDataClientFileName(data.UseServerNo), answer);
  Result = Unpack<PlayerData>(answer);
  if (Result && !Result->PlayfabId.empty() && Result->PlayfabId != login) {
    CustomLog::ErrorStop("CompareServerClientPlayerDataSystem: 서버 데이터 PlayfabId 불일치 - 로그인: " + login +
                         ", 서버: " + Result->PlayfabId);
    Result = nullptr;
  }
  if (Result || !answer.IsFound()) co_return;

  // Another game will take its place.
  Answer<Done> kept;
  co_await AskUntilAnswered("The servers' copy can't be kept: ", kept,
                            [&answer] { return ServerPlayerDataBackupSystem::Save(answer.Value); });
}

ServerUserInfoLoadSystem::ServerUserInfoLoadSystem() = default;
ServerUserInfoLoadSystem::~ServerUserInfoLoadSystem() = default;

Routine ServerUserInfoLoadSystem::LoadRequest() {
  Answer<std::string> answer;
  co_await AskForText(ServerCallNameSystem::GetUserInfoClientFileName(), answer);
  Result = Unpack<UserInfoData>(answer);
}

}  // namespace Tovalen
