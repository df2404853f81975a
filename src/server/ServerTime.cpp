#include "server/ServerTime.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "engine/loop/FrameTime.h"
#include "server/PlayFabErrorClassifier.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr int Tries = 3;
constexpr double RetrySeconds = 2;
constexpr double SecondsBehindTheNotice = 10;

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
  const auto pace = Time.Scale;
  Routine notice;
  for (int failures = 0;;) {
    const Call<DateTime> call = Services::Get().Player.GetTime();
    co_await call;
    const Answer<DateTime>& answer = call.Answer();
    if (answer.IsFound() && answer.Value.IsSet()) {
      GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTimeCapture = answer.Value;
      GetDataRealTime.IsSetServerDateTime = true;
      break;
    }
    Report(answer);
    if (++failures == Tries) {
      Time.Scale = 0;
      notice = TellToQuit(GetWord::Key("Lang_Server_Network_Check_System_Not_Reachable_Title"),
                          GetWord::Key("Lang_Server_Network_Check_System_Not_Reachable_Description"));
    }
    co_await RealSeconds(failures < Tries ? RetrySeconds : SecondsBehindTheNotice);
  }
  if (notice.IsRunning()) {
    notice.Stop();
    Alert::NoticePopup::Close();
    Time.Scale = pace;
  }
  Told.Run();
}

}  // namespace Tovalen
