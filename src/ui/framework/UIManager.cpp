#include "ui/framework/UIManager.h"

#include "ui/framework/PopupSystems.h"
#include "ui/framework/StandardPopups.h"

namespace Tovalen {

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::OnInit() {
  AndroidBackButtonCloseSys = std::make_unique<UIAndroidBackButtonCloseSystem>();
  PopupAnimationSys = std::make_unique<UIPopupAnimationSystem>();
  IsDone = true;
}

template <class T>
void UIManager::Make(T*& screen, std::string_view layout) {
  screen = &LoadUI<T>(layout, GetObject());
  screen->GetObject().SetActive(false);
  screen->OnInit();
}

void UIManager::OnSetFirstUI() {
  Make(FlowNoticeUIMgr, "FlowNoticeUI");
  Make(ChoicePopupUIMgr, "ChoicePopupUI");
  Make(NoticePopupUIMgr, "NoticePopupUI");
}

void UIManager::OnSetUseUI() {}

}  // namespace Tovalen
