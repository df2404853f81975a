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

void UIManager::OnMakeScreens() {
  for (AnyScreen* screen : AnyScreen::All()) {
    if (!screen->Get()) Make(*screen);
  }
}

// --- Screens ---

namespace {
std::vector<AnyScreen*>& AllScreens() {
  static std::vector<AnyScreen*> all;
  return all;
}
}  // namespace

AnyScreen::AnyScreen(std::string_view layout) : Layout(layout) {
  const auto place = std::ranges::upper_bound(AllScreens(), layout, {}, &AnyScreen::Layout);
  AllScreens().insert(place, this);
}

AnyScreen::~AnyScreen() {
  std::erase(AllScreens(), this);
}

const std::vector<AnyScreen*>& AnyScreen::All() {
  return AllScreens();
}

void AnyScreen::TellMissing() const {
  throw std::logic_error("the screen " + std::string(Layout) + " is asked for before the game has made its screens");
}

}  // namespace Tovalen
