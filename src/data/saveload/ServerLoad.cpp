#include "data/saveload/ServerLoad.h"

#include "core/Compression.h"
#include "core/CustomLog.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/UserInfoData.h"
#include "data/saveload/SaveLoadManager.h"
#include "data/saveload/ServerSync.h"
#include "data/saveload/StartQuestions.h"
#include "server/ServerCallNameSystem.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr int Tries = 3;
constexpr double TryAgainSeconds = 2;

template <class T>
Routine AskUntilAnswered(std::function<Call<T>()> ask, Answer<T>& answer) {
  while (true) {
    for (int i = 0; i < Tries; ++i) {
      const Call<T> call = ask();
      co_await call;
      answer = call.Answer();
      if (!answer.IsError()) co_return;
      CustomLog::ErrorStop(answer.Error.Report);
      if (answer.IsTimedOut()) break;  // the player has waited long enough
      co_await RealSeconds(TryAgainSeconds);
    }
    co_await AskToTryAgain();
  }
}

Routine AskForText(std::string key, Answer<std::string>& answer) {
  const std::function<Call<std::string>()> ask = [key] { return Services::Get().Player.GetUserData(key); };
  co_await AskUntilAnswered(ask, answer);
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
  const std::function<Call<Done>()> keep = [&] {
    return SaveLoadManager::GetInstance().ServerPlayerDataBackupSys->Save(answer.Value);
  };
  Answer<Done> kept;
  co_await AskUntilAnswered(keep, kept);
}

ServerUserInfoLoadSystem::ServerUserInfoLoadSystem() = default;
ServerUserInfoLoadSystem::~ServerUserInfoLoadSystem() = default;

Routine ServerUserInfoLoadSystem::LoadRequest() {
  Answer<std::string> answer;
  co_await AskForText(ServerCallNameSystem::GetUserInfoClientFileName(), answer);
  Result = Unpack<UserInfoData>(answer);
}

}  // namespace Tovalen
