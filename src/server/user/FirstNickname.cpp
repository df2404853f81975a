#include "server/user/FirstNickname.h"

#include "common/CustomLog.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/Random.h"
#include "engine/loop/DeviceClock.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "server/user/UserInfo.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr double NextNameSeconds = 0.3;
constexpr int NamesBeforeAsking = 5;

bool IsNameRefused(const ServiceError& error) {
  return error.Code == ServiceError::NameNotAvailable;
}
}  // namespace

Routine ServerFirstNicknameSystem::OnWaitSetFirstNickname() {
  std::string name = GetRandomNickname();
  Answer<Done> answer;
  for (int names = 1;; ++names) {
    co_await AskUntilAnswered(
        "UpdateUserTitleDisplayName: ", answer,
        [&name] { return Services::Get().Player.UpdateUserTitleDisplayName(name); }, &IsNameRefused);
    if (answer.IsFound()) break;
    CustomLog::ErrorStop("중복 닉네임으로 세팅 재 시도");
    if (names % NamesBeforeAsking == 0) co_await AskForNameAgain();
    co_await RealSeconds(NextNameSeconds);
    name = GetRandomNickname();
  }
  UserInfoRecordSystem::OnSetDisplayNickname(name);
  UserInfoRecordSystem::OnPlusNicknameChangeCount();
  SaveLoadManager::GetInstance().ClientSaveSys->OnUserInfoDataSave();
  SaveLoadSaveRequestSystem::OnSetServerUserInfoSaveRequest();
}

std::string ServerFirstNicknameSystem::GetRandomNickname() {
  const TimeSpan age = DeviceClock::Get().UtcNow() - DateTime::Of(2024, 1, 1);
  return "U" + std::to_string(Random::Shared().Range(0, 10'000)) + FormatNumber(ToInt64(age.TotalSeconds()));
}

void ServerFirstNicknameSystem::OnSetServerNicknameToUserInfo() {
  const std::string name = UserInfoCheckSystem::GetLoginDisplayName();
  const std::string& own = GetData::UserInfo().DisplayNickname;
  if (GetWord::IsNullOrWhiteSpace(name)) {
    CustomLog::ErrorStop("로그인 오류로 DisplayName 데이터 없음 : 닉네임 세팅불가");
    // The servers have lost it, and the others would see somebody without a name.
    if (!own.empty()) Services::Get().Player.UpdateUserTitleDisplayName(own);
  } else if (own.empty()) {
    UserInfoRecordSystem::OnSetDisplayNickname(name);
  }
}

}  // namespace Tovalen
