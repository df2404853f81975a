// What others may know of the player: two questions that the device keeps the answers to.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

class PrivacyUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Statistics, Button_Ads)
  WIDGETS(GetObjectEnum, Get_Statistics, Get_Ads)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &PrivacyUIManager::OnCloseUI}); }

 private:
  void OnRefreshUI();
};

extern Screen<PrivacyUIManager> PrivacyUIMgr;

}  // namespace Tovalen
