#include "server/ServerTime.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/ui/StartQuestions.h"
#include "engine/loop/FrameTime.h"
#include "server/PlayFabErrorClassifier.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr int Tries = 3;
constexpr double RetrySeconds = 2;
constexpr double LongestQuestionSeconds = 30;

void Report(const Answer<DateTime>& answer) {
  if (answer.IsTimedOut()) {
    CustomLog::ErrorStop("[ServerServerTimeSystem] Server time request timeout (60s)");
  } else if (!answer.IsError()) {
    CustomLog::ErrorStop("TimeError");
  } else if (!PlayFabErrorClassifier::IsTransientNetworkError(answer.Error)) {
    CustomLog::ErrorStop("Server Connection Failed: " + answer.Error.Message);
  }
}
}  // namespace

Routine ServerServerTimeSystem::OnSetServerTimeAndWait() {
  if (!serverCallHandle.IsRunning()) serverCallHandle = Request();
  return serverCallHandle;
}

Routine ServerServerTimeSystem::Request() {
  for (int i = 1;; ++i) {
    const Call<DateTime> call = Services::Get().Player.GetTime();
    co_await call;
    const Answer<DateTime>& answer = call.Answer();
    if (answer.IsFound() && answer.Value.IsSet()) {
      GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTimeCapture = answer.Value;
      GetDataRealTime.IsSetServerDateTime = true;
      Told.Run();
      co_return;
    }
    Report(answer);
    if (i % Tries != 0) {
      co_await RealSeconds(RetrySeconds);
      continue;
    }
    const Standstill standstill;  // nothing goes on without the servers' time
    Routine question = AskToConnectAgain();
    const double end = Time.Real + LongestQuestionSeconds;
    co_await Until([&question, end] { return !question.IsRunning() || Time.Real > end; });
    if (question.IsRunning()) Alert::ChoicePopup::Close();  // the player sleeps: it tries again by itself
    question.Stop();
  }
}

}  // namespace Tovalen
