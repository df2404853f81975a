#include "save/SaveLoadFixture.h"

namespace Tovalen {

SaveLoadFixture::SaveLoadFixture() {
  std::filesystem::remove_all(folder);
  Start("phone");
}

SaveLoadFixture::~SaveLoadFixture() {
  End();
  DeviceClock::Get().FollowSystem();
  std::filesystem::remove_all(folder);
}

void SaveLoadFixture::Start(const std::string& device) {
  End();
  DeviceClock::Get().UseVirtual(now);
  GetDataRealTime.ServerDateTime = now;
  services = std::make_unique<LocalServices>(folder + "/services.db");
  preferences = std::make_unique<Preferences>(folder + "/" + device + "/preferences");
  SystemManager::GetInstance().DevicePreferences = preferences.get();
  SystemManager::GetInstance().OnInit();
  UIManager::GetInstance().OnInit();
  UIManager::GetInstance().OnSetFirstUI();
  ServerManager::GetInstance().OnInit();
  save = &SaveLoadManager::GetInstance();
  save->DeviceFolder = folder + "/" + device;
  save->OnInit();
  data = &DataManager::GetInstance();
  data->UseServerNo = 1;
  const std::string guest = std::exchange(services->UserId, account);
  const Call<LoginResult> login = services->Player.LoginWithCustomID({.CustomId = account, .CreateAccount = true});
  while (!login.IsDone()) Run(0.1);
  if (!guest.empty()) services->UserId = guest;
  data->PlayfabContainerUse->LoginResultUse = login.Answer().Value;
  services->CallLog.clear();
}

void SaveLoadFixture::End() {
  if (save) now = std::max(now, DeviceClock::Get().UtcNow());
  FrameLoop::Get().Clear();
  GetDataRealTime = {};
  services = nullptr;
  preferences = nullptr;
  save = nullptr;
}

void SaveLoadFixture::Run(double seconds) {
  for (double passed = 0; passed < seconds - 0.01; passed += 0.1) FrameLoop::Get().RunFrame(0.1);
}

bool SaveLoadFixture::Load(double seconds) {
  questions = 0;
  CompareServerClientUserInfoSystem::OnCompareData();
  WaitFor(data->IsDoneLoadUserInfoData, seconds);
  if (data->IsDoneLoadUserInfoData) CompareServerClientPlayerDataSystem::OnCampareData();
  WaitFor(data->IsDoneLoadPlayerData, seconds);
  return data->IsDoneLoadPlayerData;
}

void SaveLoadFixture::WaitFor(const bool& isDone, double& seconds) {
  ChoicePopupUIManager& popup = *ChoicePopupUIMgr;
  for (; seconds > 0 && !isDone; seconds -= 0.1) {
    Run(0.1);
    if (popup.IsOpen && !popup.ButtonUIDic.at("Accept_Button")->Click.IsEmpty()) {
      ++questions;
      asked = popup.TextUIDic.at("Set_Description")->GetText();
      popup.ButtonUIDic.at("Accept_Button")->Click.Run();
    }
  }
}

void SaveLoadFixture::Play(int seconds) {
  for (int i = 0; i < seconds; ++i) {
    ++GetData::PlayerTitleData().TotalExp;
    SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
    Run(1);
    SaveLoadClientSaveCheckSystem::OnCheckAndSave();
  }
}

}  // namespace Tovalen
