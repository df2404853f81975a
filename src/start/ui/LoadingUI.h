// The first that a player sees: the title, and how far the start has come.
#pragma once

#include "common/ui/UIBase.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

// The game's name over the land that it plays in.
class MainUIManager : public UIBase {
 public:
  WIDGETS(ImageEnum, Set_logo_Image)

  void OnInit() { OnSetLogoVisible(false); }
  void OnStartMainUI() { ShowLogo().TieTo(GetObject()); }

 private:
  void OnSetLogoVisible(bool isVisible);
  Routine ShowLogo();
};

// The gauge, and the small lines around it.
class LoadingUIGaugePanelSystem {
 public:
  explicit LoadingUIGaugePanelSystem(UIBase& screen) : screen(screen) {}

  void OnShow(bool isShown);
  void OnSetGaugeAmountFill(float fill);  // 0 to 1; bar and number get there within three seconds
  void OnSetGaugeText(std::string_view text);
  void OnSetGaugeTextByLangKey(std::string_view languageKey);
  void OnSetVersion();
  void OnSetVersionRefreshReviewSuffix();  // a build that a store examines says so
  void OnSetNickname();  // who played last on this device

 private:
  UIBase& screen;
  Tween filling;
};

class LoadingUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Loading_Count, Set_Patch_Step, Set_Version, Set_PlayfabId, Set_Copyright)
  WIDGETS(GetObjectEnum, Get_Gauge, Get_Loading_Slider)

  std::unique_ptr<LoadingUIGaugePanelSystem> GaugePanelSys;

  void OnInit();
  void OnOpenUI();

 private:
  Routine ShowCopyright();
};

}  // namespace Tovalen
