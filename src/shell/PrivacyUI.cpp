#include "shell/PrivacyUI.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<PrivacyUIManager> PrivacyUIMgr{"PrivacyUI"};

namespace {

PlayerPrefsSystem& Device() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}

}  // namespace

void PrivacyUIManager::OnInit() {
  const auto bind = [this](ButtonEnum button, ConsentEnum consent) {
    ButtonOf(button).Click.Add(this, [this, consent] {
      Device().OnSetConsent(consent, !Device().HasConsent(consent));
      OnRefreshUI();
    });
  };
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &PrivacyUIManager::OnCloseUI});
  bind(ButtonEnum::Button_Statistics, ConsentEnum::Statistics);
  bind(ButtonEnum::Button_Ads, ConsentEnum::Ads);
}

void PrivacyUIManager::OnOpenUI() {
  OnRefreshUI();
  ShowPopup({this, &PrivacyUIManager::OnCloseUI});
}

void PrivacyUIManager::OnRefreshUI() {
  ObjectOf(GetObjectEnum::Get_Statistics).SetActive(Device().HasConsent(ConsentEnum::Statistics));
  ObjectOf(GetObjectEnum::Get_Ads).SetActive(Device().HasConsent(ConsentEnum::Ads));
}

}  // namespace Tovalen
