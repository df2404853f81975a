#include "ad/AdManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "common/sound/SoundVolume.h"
#include "common/ui/Alert.h"
#include "data/BuildLocalSettingData.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/loop/FrameTime.h"
#include "server/Analytics.h"
#include "services/AdService.h"
#include "services/Services.h"

namespace Tovalen {
namespace {

constexpr int MostRetries = 6;
constexpr double LongestRetryDelay = 64;

const std::string& AdUnit() {
  const BuildLocalSettingData& settings = BuildLocalSettingData::Get();
  return GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore ? settings.AppLovinAppleId
                                                                    : settings.AppLovinAndroidId;
}

// Who travels with the player; nobody is told without his consent.
std::string GetTaste() {
  if (!SystemManager::GetInstance().PlayerPrefsSys->HasConsent(ConsentEnum::Ads)) return "";
  for (const auto& [key, partner] : GetData::PlayerInventoryData().PartnerInventoryDic) {
    if (partner.IsEquip) return key;
  }
  return "";
}

}  // namespace

Routine AdManager::StartInitFlow() {
  for (const double patience : {60, 30}) {
    const Call<Done> call = Services::Get().Ads.Initialize(AdUnit());
    const double end = Time.Real + patience;
    co_await Until([&call, end] { return call.IsDone() || Time.Real >= end; });
    if (call.IsDone() && !call.Answer().IsTimedOut()) break;
  }
  isInitialized = true;
  OnAdReload();
}

void AdManager::OnAdReload() {
  if (!isInitialized || isReady) return;
  loading.Stop();
  loading = LoadAhead();
}

Routine AdManager::LoadAhead() {
  double delay = 1;
  for (int retry = 0; retry <= MostRetries; ++retry) {
    const Call<Done> call = Services::Get().Ads.LoadAd(AdUnit());
    co_await call;
    isReady = call.Answer().IsFound();
    if (isReady) co_return;
    if (retry == MostRetries) co_return;
    co_await RealSeconds(delay);
    delay = std::min(delay * 2, LongestRetryDelay);
  }
}

void AdManager::OnShowAd(const Action& completeAction, AdTrackingEnum placement) {
  if (GetDataRealTime.IsAdPass) return completeAction();
  if (isReady) {
    Show(completeAction, placement);
    return;
  }
  Alert::FlowNotice::Key("Lang_Admob_System_Ad_Loading");
  OnAdReload();
}

Routine AdManager::Show(Action completeAction, AdTrackingEnum placement) {
  isReady = false;
  SoundVolumeSystem& volume = *SoundManager::GetInstance().VolumeSys;
  volume.OnAllStopSound();
  const Call<Done> film = Services::Get().Ads.ShowAd(AdUnit(), GetTaste());
  co_await film;
  volume.OnAllStopCancelSound();
  OnAdReload();
  if (film.Answer().IsError()) {
    CustomLog::ErrorStop("Ad display error: " + film.Answer().Error.Report);
    Alert::FlowNotice::Key("Lang_Admob_System_Ad_Loading");
  }
  if (!film.Answer().IsFound()) co_return;
  completeAction();
  AnalyticsLogSystem::LogAdView(NameOf(placement));
}

}  // namespace Tovalen
