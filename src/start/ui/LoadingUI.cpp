#include "start/ui/LoadingUI.h"

#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "engine/AsWritten.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

using GetObjectEnum = LoadingUIManager::GetObjectEnum;
using TextEnum = LoadingUIManager::TextEnum;

bool IsLanguageKnown() {
  return GetDataRealTime.LanguageUse != SystemLanguage::Unknown;
}
}  // namespace

void MainUIManager::OnSetLogoVisible(bool isVisible) {
  ImageOf(ImageEnum::Set_logo_Image).GetObject().SetActive(isVisible);
}

Routine MainUIManager::ShowLogo() {
  OnSetLogoVisible(false);
  co_await Until{IsLanguageKnown};
  const bool isKorean = GetDataRealTime.LanguageUse == SystemLanguage::Korean;
  ImageOf(ImageEnum::Set_logo_Image).SetPicture(isKorean ? "main_logo_Korean" : "main_logo_English");
  OnSetLogoVisible(true);
}

void LoadingUIGaugePanelSystem::OnShow(bool isShown) {
  screen.ObjectOf(GetObjectEnum::Get_Gauge).SetActive(isShown);
}

void LoadingUIGaugePanelSystem::OnSetGaugeAmountFill(float fill) {
  if (fill < 0.01f) return;
  Slider& bar = *screen.ObjectOf(GetObjectEnum::Get_Loading_Slider).Get<Slider>();
  filling.Kill();
  Text& count = screen.TextOf(TextEnum::Set_Loading_Count);
  filling = Tween::Value(bar.GetObject(), bar.Value(), fill, 3, [&bar, &count](double value) {
    bar.SetValue(static_cast<float>(value));
    count.SetText(FormatNumber(value * 100, "N0") + "%");
  });
}

void LoadingUIGaugePanelSystem::OnSetGaugeText(std::string_view text) {
  screen.TextOf(TextEnum::Set_Patch_Step).SetText(text);
}

void LoadingUIGaugePanelSystem::OnSetGaugeTextByLangKey(std::string_view languageKey) {
  OnSetGaugeText(GetWord::Key(languageKey));
}

void LoadingUIGaugePanelSystem::OnSetVersion() {
  screen.TextOf(TextEnum::Set_Version).SetText("v." TOVALEN_VERSION);
}

void LoadingUIGaugePanelSystem::OnSetVersionRefreshReviewSuffix() {
  OnSetVersion();
  if (GetDataRealTime.IsAppleReviewVersion) screen.TextOf(TextEnum::Set_Version).SetText("v." TOVALEN_VERSION ".R");
}

void LoadingUIGaugePanelSystem::OnSetNickname() {
  screen.TextOf(TextEnum::Set_PlayfabId)
      .SetText(AsWritten(SystemManager::GetInstance().PlayerPrefsSys->GetDisplayName()));
}

void LoadingUIManager::OnInit() {
  GaugePanelSys = std::make_unique<LoadingUIGaugePanelSystem>(*this);
}

void LoadingUIManager::OnOpenUI() {
  GetObject().SetActive(true);
  ShowCopyright().TieTo(GetObject());
}

Routine LoadingUIManager::ShowCopyright() {
  co_await Until{[] { return IsLanguageKnown() && GetDataRealTime.IsDoneManagerInit; }};
  TextOf(TextEnum::Set_Copyright).SetText(GetWord::Key("Lang_Loading_UI_Copyright"));
}

}  // namespace Tovalen
