#include "server/user/UserDuplicate.h"

#include <random>

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/ui/StartQuestions.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PlayfabContainer.h"
#include "engine/Random.h"
#include "engine/data/Record.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "save/AppSystem.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr std::string_view Collection = "UserLogin";
constexpr double RetrySeconds = 10;
constexpr double LongestAskSeconds = 5;  // nobody waits longer for what gets no answer
constexpr double LongestSilenceSeconds = 5;
constexpr int KeyLetters = 10;

std::string LoginDocument(const std::string& playfabId, DateTime signedInAt) {
  JsonValue fields;
  fields.GetOrAdd("AuthKey") = DataManager::GetInstance().UserAuthKey;
  fields.GetOrAdd("EntityID") = playfabId;
  fields.GetOrAdd("AppVersion") = TOVALEN_VERSION;
  fields.GetOrAdd("Market") = std::string(NameOf(GetDataRealTime.CurrentMarket));
  fields.GetOrAdd("Language") = std::string(NameOf(GetDataRealTime.LanguageUse));
  fields.GetOrAdd("LoginTime") = signedInAt.Format();
  return ToJson(fields);
}

template <class T>
Routine InTime(Call<T> call) {
  const double end = Time.Real + LongestAskSeconds;
  co_await Until([&call, end] { return call.IsDone() || Time.Real > end; });
}

}  // namespace

UserDuplicateSystem::~UserDuplicateSystem() {
  guard.Stop();
  hearing.Stop();
  stopping.Stop();
}

std::string UserDuplicateSystem::GetUserAuthKey() {
  constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
  // Not the shared one: two games that were told to have the same luck need different keys.
  Random own(std::random_device{}());
  std::string key;
  while (key.size() < KeyLetters) key += letters[static_cast<size_t>(own.Range(0, static_cast<int>(letters.size())))];
  return key;
}

Routine UserDuplicateSystem::OnTakeOver() {
  playfabId = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse->PlayFabId;
  DataManager::GetInstance().UserAuthKey = GetUserAuthKey();
  signedInAt = DeviceClock::Get().UtcNow();
  guard = Guard();
  hearing = KeepListening();
  const double end = Time.Real + RetrySeconds + 2 * LongestAskSeconds;  // long enough for a second try
  co_await Until([this, end] { return isWritten || Time.Real > end; });
}

// While a device sleeps no frame passes, so that a second becomes longer than one. Only an answer ends such a silence.
Routine UserDuplicateSystem::KeepListening() {
  heardUntil = DeviceClock::Get().UtcNow();
  while (true) {
    co_await RealSeconds(IsListening() ? 1 : RetrySeconds);
    if (!IsListening()) co_await OnAskIfPlayedElsewhere();
    if (IsListening()) heardUntil = DeviceClock::Get().UtcNow();
  }
}

bool UserDuplicateSystem::IsListening() const {
  const double silence = (DeviceClock::Get().UtcNow() - heardUntil).TotalSeconds();
  return !hearing.IsRunning() || std::abs(silence) < LongestSilenceSeconds;
}

// Writes the key until it stands, and listens anew whenever that has failed. Who wakes up may find a newer one.
Routine UserDuplicateSystem::Guard() {
  while (!GetDataRealTime.IsPauseSaveBlocked) {
    if (!isListening) {
      listener = Services::Get().Documents.Listen(Collection, playfabId, [this](const Answer<Document>& snapshot) {
        isListening = !snapshot.IsError();
        if (isListening) OnCheckDuplicateAuthKey(snapshot);
      });
    }
    if (!isWritten && IsListening()) {
      const Call<Done> call =
          Services::Get().Documents.Set(Collection, playfabId, LoginDocument(playfabId, signedInAt));
      co_await InTime(call);
      if (call.Answer().IsFound()) isWritten = true;
      if (call.Answer().IsError()) CustomLog::DevelopWarning("Firebase SetAsync failed: " + call.Answer().Error.Report);
    }
    co_await RealSeconds(RetrySeconds);
  }
}

void UserDuplicateSystem::OnCheckDuplicateAuthKey(const Answer<Document>& snapshot) {
  if (GetDataRealTime.IsPauseSaveBlocked || stopping.IsRunning()) return;
  if (snapshot.IsAbsent() && isWritten) {
    stopping = SetDuplicateUserToServerDown();
    return;
  }
  JsonValue fields;
  const JsonResult result = FromJson(snapshot.IsAbsent() ? "{}" : snapshot.Value.Json, fields);
  if (!result) return CustomLog::ErrorStop("Firebase listener callback error: " + result.Message());
  const std::string key = fields["AuthKey"].AsText();
  if (key == DataManager::GetInstance().UserAuthKey) {
    isWritten = true;
    if (fields["ForceSave"].AsBool()) OnForceSave();
  } else if (isWritten || HasBegunLater(key, fields["LoginTime"].AsText())) {
    stopping = SetDuplicateUserToAlert();
  } else {
    earlierKey = key;
  }
}

// The own key may stand only hours after signing in, and the first answer may come as late. Another key is that of the run
// before, then, or of an earlier device that wrote its own sooner. A time that is still to come is that of a wrong clock, and
// says nothing.
bool UserDuplicateSystem::HasBegunLater(std::string_view key, std::string_view loginTime) const {
  if (earlierKey == key) return false;
  const std::optional<DateTime> begun = DateTime::Parse(loginTime);
  const bool isTold = begun && *begun <= DeviceClock::Get().UtcNow();
  return isTold ? *begun > signedInAt : earlierKey.has_value();
}

// Only the order is taken back: to write the whole document could put the own key in the place of a newer one.
void UserDuplicateSystem::OnForceSave() {
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  saves.ServerUserInfoSaveSys->Save();
  saves.ServerPlayerDataSaveSys->Save(ServerSaveType::ForceSave);
  Services::Get().Documents.UpdateField(Collection, playfabId, "ForceSave", false);
}

Routine UserDuplicateSystem::OnAskIfPlayedElsewhere(bool isAnswerNeeded) {
  if (!hearing.IsRunning()) co_return;
  while (true) {
    const bool wasWritten = isWritten;
    const DateTime askedAt = DeviceClock::Get().UtcNow();
    const Call<Document> call = Services::Get().Documents.Get(Collection, playfabId);
    co_await InTime(call);
    const bool isAnswered = call.Answer().IsFound() || call.Answer().IsAbsent();
    if (isAnswered && isWritten == wasWritten) {  // else the key may be that of before
      if (!IsListening()) heardUntil = askedAt;  // the device may have slept since
      OnCheckDuplicateAuthKey(call.Answer());
      if (IsListening()) co_return;
    }
    if (!isAnswerNeeded || GetDataRealTime.IsPauseSaveBlocked) co_return;
    co_await RealSeconds(RetrySeconds);
  }
}

Routine UserDuplicateSystem::SetDuplicateUserToAlert() {
  GetDataRealTime.IsPauseSaveBlocked = true;  // also for what waits to be sent again
  return Stop(GetWord::Key("Lang_User_Duplicate_System_Warning"));
}

Routine UserDuplicateSystem::SetDuplicateUserToServerDown() {
  return Stop(GetWord::Key("Lang_Server_Down"));
}

Routine UserDuplicateSystem::Stop(std::string reason) {
  Time.Scale = 0;
  return TellToQuit(GetWord::Key("Lang_Default_Notice"), std::move(reason), &AppSystem::OnGameQuit,
                    GetWord::Key("Lang_User_Duplicate_System_Game_Exit"));
}

}  // namespace Tovalen
