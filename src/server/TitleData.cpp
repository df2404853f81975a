#include "server/TitleData.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/ServerRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/data/OldRecord.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr int GateTries = 2;
constexpr double GateRetrySeconds = 1;

Routine GetTitleData(std::string key, Answer<std::string>& answer) {
  co_await AskUntilAnswered("Server Connection Error #91042245" + key + " ", answer,
                            [&key] { return Services::Get().Player.GetTitleData(key); });
}

DateTime ToLocal(const std::string& text) {
  const std::optional<DateTime> time = GetDateTime::TryParseUtcDateTimeStr(text);
  return time ? time->ToLocal() : DateTime();
}
}  // namespace

Routine ServerWhiteListLoadSystem::OnLoadServerWhiteList() {
  Answer<std::string> answer;
  co_await GetTitleData("WhiteList", answer);
  ServerWhiteListContainer& list = *DataManager::GetInstance().ServerWhiteListContainerUse;
  if (!FromJson(answer.Value, list)) list = {};
}

DateTime ServerWhiteListLoadSystem::GetServerDownStartDateTimeLocal() {
  return ToLocal(DataManager::GetInstance().ServerWhiteListContainerUse->ServerDownStart);
}

DateTime ServerWhiteListLoadSystem::GetServerDownEndDateTimeLocal() {
  return ToLocal(DataManager::GetInstance().ServerWhiteListContainerUse->ServerDownEnd);
}

bool ServerWhiteListCheckSystem::IsVerifyWhiteListPlayfabId() {
  const DataManager& data = DataManager::GetInstance();
  const std::optional<LoginResult>& login = data.PlayfabContainerUse->LoginResultUse;
  const std::string& id = login && !login->PlayFabId.empty() ? login->PlayFabId : GetData::UserInfo().PlayfabId;
  const std::vector<std::string>& list = data.ServerWhiteListContainerUse->PlayfabIdList;
  return !GetWord::IsNullOrWhiteSpace(id) && std::ranges::find(list, id) != list.end();
}

Routine ServerFeatureGateLoadSystem::OnLoadFeatureGate() {
  const std::string key = GetDataRealTime.IsAppleReviewVersion ? "FeatureGate_Editor" : "FeatureGate";
  Answer<std::string> answer;
  for (int i = 0; i < GateTries && answer.Value.empty(); ++i) {
    if (i > 0) co_await RealSeconds(GateRetrySeconds);
    co_await GetTitleData(key, answer);
  }
  if (answer.Value.empty()) {
    CustomLog::ErrorStop("[FeatureGateLoad] Failed to load feature gate after 2 attempts");
  } else {
    std::vector<std::string> faults;  // of single switches, which stay off
    const JsonResult result = FromOldJson(answer.Value, *DataManager::GetInstance().FeatureGateContainer, faults);
    if (!result) faults.push_back(result.Message());
    for (const std::string& fault : faults) CustomLog::ErrorStop("[FeatureGateLoad] JSON Parse Error: " + fault);
    if (result) co_return;
  }
  co_await TellToQuit(GetWord::Key("Lang_Feature_Gate_Load_Failed_Description"));
}

}  // namespace Tovalen
