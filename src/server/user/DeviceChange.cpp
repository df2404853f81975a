#include "server/user/DeviceChange.h"

#include <random>

#include "common/CustomLog.h"
#include "common/device/SystemManager.h"
#include "data/DataManager.h"
#include "data/records/ServerDocuments.h"
#include "data/records/UserInfoData.h"
#include "engine/Codec.h"
#include "engine/Random.h"
#include "engine/loop/DeviceClock.h"
#include "engine/storage/Preferences.h"
#include "server/ServerCallNameSystem.h"
#include "services/DocumentStore.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr double PauseMinutes = 20;
constexpr double MostMinutesAhead = 10;

DateTime now;

Routine AskForTime() {
  const Call<DateTime> call = Services::Get().Player.GetTime();
  co_await call;
  now = call.Answer().IsFound() ? call.Answer().Value : DeviceClock::Get().UtcNow();
}

TotalUserInfo& Known() {
  return *DataManager::GetInstance().TotalUserInfoUseData;
}

std::string_view PlayerCollection() {
  return NameOf(FirestoreCollectionEnum::TotalPlayerInfo);
}

std::optional<DateTime> LastChange() {
  return DateTime::Parse(Known().DeviceChangeLastDateTime);
}
}  // namespace

std::string GetDeviceId() {
  Preferences& device = *SystemManager::GetInstance().DevicePreferences;
  if (!device.Has("DeviceId")) device.SetString("DeviceId", Random(std::random_device{}()).Id());
  return device.GetString("DeviceId");
}

std::string GetDeviceMark(std::string_view playFabId) {
  return Sha256Hex(GetDeviceId() + "@" + std::string(playFabId));
}

Routine ServerFirestoreTotalUserInfoLoadSystem::OnLoadWait() {
  co_await AskForTime();
  const Call<Document> call =
      Services::Get().Documents.Get(PlayerCollection(), DataManager::GetInstance().UserInfoUseData->PlayfabId);
  co_await call;
  if (call.Answer().IsAbsent()) Known() = {};
  if (!call.Answer().IsFound()) co_return;
  const JsonResult result = FromJson(call.Answer().Value.Json, Known());
  if (!result) CustomLog::ErrorStop(result.Message());
}

Routine ServerFirestoreTotalUserInfoSaveSystem::OnSave() {
  co_await AskForTime();
  const TotalUserInfo changed{.PlayfabId = DataManager::GetInstance().UserInfoUseData->PlayfabId,
                              .DeviceChangeId = GetDeviceId(),
                              .DeviceChangeLastDateTime = now.Format(),
                              .DeviceChangeDailyCount = Known().DeviceChangeDailyCount + 1};
  const Call<Done> call = Services::Get().Documents.Set(PlayerCollection(), changed.PlayfabId, ToJson(changed));
  co_await call;
  if (call.Answer().IsFound()) Known() = changed;
}

void ServerFirestoreTotalUserInfoDayChangeSaveSystem::OnSetDataCountZero() {
  Known().DeviceChangeDailyCount = 0;
}

bool UserDeviceChangeCheckSystem::IsPastLocalTimeByDeviceChangeDateTime() {
  const std::optional<DateTime> last = LastChange();
  return last && *last > now.AddMinutes(MostMinutesAhead);
}

bool UserDeviceChangeCheckSystem::IsDayChange() {
  const std::optional<DateTime> last = LastChange();
  return !last || last->Date() != now.Date();  // what can't be read shuts nobody out
}

bool UserDeviceChangeCheckSystem::IsSameDevice() {
  return Known().DeviceChangeId == GetDeviceId();
}

bool UserDeviceChangeCheckSystem::IsChangeCountOver(int count) {
  return Known().DeviceChangeDailyCount > count;
}

bool UserDeviceChangeCheckSystem::IsPassedOneHourFromPrevChange() {
  const std::optional<DateTime> last = LastChange();
  return last && now >= last->AddMinutes(PauseMinutes);
}

}  // namespace Tovalen
