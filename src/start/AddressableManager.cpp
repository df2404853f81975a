#include "start/AddressableManager.h"

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/StartQuestions.h"
#include "engine/Number.h"
#include "engine/loop/DeviceClock.h"
#include "engine/storage/Preferences.h"
#include "services/ContentService.h"
#include "services/Services.h"
#include "start/ui/LoadingUI.h"

namespace Tovalen {

namespace {

constexpr double KilobytesWithoutQuestion = 1000;
constexpr const char* FaultDay = "LaterFilesFaultDateInt";

LoadResultStruct ResultOf(const Outcome& outcome) {
  return {.IsComplete = true, .IsFail = outcome.IsError(), .IsNew = outcome.IsFound(), .Error = outcome.Error.Report};
}

}  // namespace

Routine AddressableDownloadSizeSystem::OnWaitGetDownloadSize(AddressableLabelEnum label) {
  downHandle.Stop();
  return downHandle = Ask(label);
}

Routine AddressableDownloadSizeSystem::Ask(AddressableLabelEnum label) {
  LoadResult = {};
  DownloadSize = 0;
  const Call<int64_t> call = Services::Get().Content.GetDownloadSize(NameOf(label));
  co_await call;
  DownloadSize = call.Answer().Value;
  LoadResult = ResultOf(call.Answer());
}

Routine AddressableDownloadSystem::OnStartAssetDownLoad(AddressableLabelEnum label) {
  loadingHandle.Stop();
  return loadingHandle = Load(label);
}

Routine AddressableDownloadSystem::Load(AddressableLabelEnum label) {
  LoadResult = {};
  DownloadPercent = 0;
  const auto onProgress = [this](float share) { DownloadPercent = share; };
  const Call<Done> call = Services::Get().Content.Download(NameOf(label), onProgress);
  co_await call;
  LoadResult = ResultOf(call.Answer());
  if (LoadResult.IsFail) CustomLog::DevelopWarning("Setting Load Fail : " + LoadResult.Error);
}

Routine AddressableStartLoadingSystem::OnStartLoad(LoadingUIManager& loading) {
  loadHandle.Stop();
  return loadHandle = Load(loading);
}

Routine AddressableStartLoadingSystem::Load(LoadingUIManager& loading) {
  LoadResult = {};
  loading.GaugePanelSys->OnSetGaugeText("");
  AddressableDownloadSystem& download = *AddressableManager::GetInstance().DownloadSys;
  co_await download.OnStartAssetDownLoad(AddressableLabelEnum::STO);
  LoadResult = download.LoadResult;
}

Routine AddressableRemoteLoadingSystem::OnStartLoad(LoadingUIManager& loading) {
  loadHandle.Stop();
  return loadHandle = Load(loading);
}

Routine AddressableRemoteLoadingSystem::Load(LoadingUIManager& loading) {
  LoadResult = {};
  AddressableManager& manager = AddressableManager::GetInstance();
  AddressableDownloadSizeSystem& size = *manager.DownloadSizeSys;
  co_await size.OnWaitGetDownloadSize(AddressableLabelEnum::Remote);
  if (!size.LoadResult.IsFail && !size.LoadResult.IsNew) {
    LoadResult = size.LoadResult;
    co_return;
  }
  const double kilobytes = static_cast<double>(size.DownloadSize) / 1024;
  if (kilobytes > KilobytesWithoutQuestion) co_await AskToDownload(kilobytes / 1024);

  AddressableDownloadSystem& download = *manager.DownloadSys;
  co_await Until([&download] { return !download.IsRunning(); });  // with the tables
  const Routine running = download.OnStartAssetDownLoad(AddressableLabelEnum::Remote);
  while (running.IsRunning()) {
    loading.GaugePanelSys->OnSetGaugeAmountFill(download.DownloadPercent);
    loading.GaugePanelSys->OnSetGaugeText(FormatNumber(std::round(kilobytes * download.DownloadPercent)) + "kb/" +
                                          FormatNumber(std::round(kilobytes)) + "kb");
    co_await NextFrame();
  }
  LoadResult = download.LoadResult;
}

AddressableFailedSystem::Texts AddressableFailedSystem::GetFailedMessage() {
  switch (GetDataRealTime.LanguageUse) {
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return {"服务器连接失败。请再试一次。", "退出游戏"};
    case SystemLanguage::Japanese:
      return {"サーバー接続に失敗しました。もう一度お試しください。", "ゲーム終了"};
    case SystemLanguage::Korean:
      return {"서버 연결에 실패했습니다. 다시 시도해 주세요.", "게임종료"};
    case SystemLanguage::Spanish:
      return {"Error de conexión al servidor. Por favor, inténtelo de nuevo.", "Salir"};
    case SystemLanguage::Vietnamese:
      return {"Kết nối máy chủ thất bại. Vui lòng thử lại.", "Thoát"};
    case SystemLanguage::ChineseTraditional:
      return {"伺服器連接失敗。請再試一次。", "結束遊戲"};
    default:
      return {"Server connection failed. Please try again.", "Quit"};
  }
}

bool AddressableFaultSystem::IsNoted() {
  return SystemManager::GetInstance().DevicePreferences->GetInt(FaultDay) == DeviceClock::Get().UtcNow().DayInt();
}

void AddressableFaultSystem::OnNote() {
  SystemManager::GetInstance().DevicePreferences->SetInt(FaultDay, DeviceClock::Get().UtcNow().DayInt());
}

void AddressableFaultSystem::OnForget() {
  SystemManager::GetInstance().DevicePreferences->Delete(FaultDay);
}

void AddressableManager::OnInit() {
  StartLoadingSys = std::make_unique<AddressableStartLoadingSystem>();
  DownloadSizeSys = std::make_unique<AddressableDownloadSizeSystem>();
  DownloadSys = std::make_unique<AddressableDownloadSystem>();
  RemoteLoadingSys = std::make_unique<AddressableRemoteLoadingSystem>();
}

// At once: nearly always there is nothing, and the start loses no time.
Routine AddressableManager::OnFetchAll(LoadingUIManager& loading) {
  const Routine tables = StartLoadingSys->OnStartLoad(loading);
  co_await RemoteLoadingSys->OnStartLoad(loading);
  while (RemoteLoadingSys->LoadResult.IsFail && DownloadSizeSys->DownloadSize > 0) {
    const AddressableFailedSystem::Texts texts = AddressableFailedSystem::GetFailedMessage();
    co_await AskToDownloadAgain(std::string(texts.Message), std::string(texts.Button));
    co_await RemoteLoadingSys->OnStartLoad(loading);
  }
  co_await tables;
}

}  // namespace Tovalen
