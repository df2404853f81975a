// All screens, and what they share. A screen is made once from its layout file and only shown and hidden afterwards:
//
//   UIManager::GetInstance().TopInfoUIMgr->OnOpenUI();
//
// A new screen adds its field here and its line in UIManager.cpp.
#pragma once

#include "core/Singleton.h"

namespace Tovalen {

class ChoicePopupUIManager;
class FlowNoticeUIManager;
class NoticePopupUIManager;
class UIAndroidBackButtonCloseSystem;
class UIPopupAnimationSystem;

class UIManager : public Singleton<UIManager> {
 public:
  UIManager();
  ~UIManager() override;

  void OnInit();
  void OnSetFirstUI();  // the screens that any manager may need while it starts
  void OnSetUseUI();    // all others, when every manager is ready
  bool IsDone = false;

  // --- What screens share ---
  std::unique_ptr<UIAndroidBackButtonCloseSystem> AndroidBackButtonCloseSys;  // what the back key closes
  std::unique_ptr<UIPopupAnimationSystem> PopupAnimationSys;                  // popups spring open

  // --- Screens ---
  FlowNoticeUIManager* FlowNoticeUIMgr = nullptr;
  ChoicePopupUIManager* ChoicePopupUIMgr = nullptr;
  NoticePopupUIManager* NoticePopupUIMgr = nullptr;

 private:
  template <class T>
  void Make(T*& screen, std::string_view layout);
};

}  // namespace Tovalen
