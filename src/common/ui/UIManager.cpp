#include "common/ui/UIManager.h"

#include "common/ui/PopupSystems.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/TouchSystems.h"

namespace Tovalen {

UIManager::UIManager() : AndroidBackButtonCloseSys(std::make_unique<UIAndroidBackButtonCloseSystem>()) {}
UIManager::~UIManager() = default;

void UIManager::OnInit() {
  JoystickSys = &LoadUI<JoystickSystem>("JoystickUI", GetObject());
  JoystickSys->OnJoystickClose();
  ScreenTouchEffectSys = &LoadScreen("ScreenTouchEffectUI", GetObject()).Add<UIScreenTouchEffectSystem>();
  IsDone = true;
}

void UIManager::OnSetFirstUI() {
  Make(FlowNoticeUIMgr);
  Make(ChoicePopupUIMgr);
  Make(NoticePopupUIMgr);
}

void UIManager::Make(AnyScreen& screen) {
  screen.Make(GetObject());
  screens[screen.Layout] = &screen;
}

UIBase* UIManager::Find(std::string_view layout) const {
  const AnyScreen* const* found = screens.Find(layout);
  return found ? (*found)->Get() : nullptr;
}

void UIManager::Open(std::string_view layout) const {
  if (const AnyScreen* const* found = screens.Find(layout)) (*found)->Open();
}

void AnyScreen::TellMissing() const {
  throw std::logic_error("the screen " + std::string(Layout) + " isn't made; is it in the list of start/Screens.cpp?");
}

}  // namespace Tovalen
