#include "common/ui/UIManager.h"

#include "common/ui/PopupSystems.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/TabRow.h"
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

void UIManager::OnStartScreens() {
  areScreensStarted = true;
  for (const AnyScreen* screen : AnyScreen::All()) screen->OnGameStart();
}

void UIManager::OnMakeScreens() {
  for (const AnyScreen* screen : AnyScreen::All()) {
    if (!screen->Get()) Make(*screen);
  }
}

void UIManager::Make(const AnyScreen& screen) {
  screen.Make(GetObject());
}

bool UIManager::HasScreens() {
  return CheckInstance() && GetInstance().areScreensStarted;
}

bool UIManager::Has(std::string_view layout) {
  return HasScreens() && AnyScreen::Of(layout);
}

UIBase* UIManager::Find(std::string_view layout) const {
  const AnyScreen* screen = AnyScreen::Of(layout);
  return screen ? screen->Get() : nullptr;
}

void UIManager::Open(std::string_view layout, std::string_view tab) const {
  const AnyScreen* screen = AnyScreen::Of(layout);
  if (!screen) return;
  screen->Open();
  if (!tab.empty()) screen->Get()->GetObject().GetInChildren<TabRow>()->Choose(tab);
}

// --- Screens ---

namespace {
std::vector<AnyScreen*>& AllScreens() {
  static std::vector<AnyScreen*> all;
  return all;
}

// Menus and the guide ask for screens all the time.
Dic<std::string, AnyScreen*>& ScreensByName() {
  static Dic<std::string, AnyScreen*> screens;
  return screens;
}
}  // namespace

AnyScreen::AnyScreen(std::string_view layout) : Layout(layout) {
  const auto place = std::ranges::upper_bound(AllScreens(), layout, {}, &AnyScreen::Layout);
  AllScreens().insert(place, this);
  ScreensByName().Add(std::string(layout), this);
}

AnyScreen::~AnyScreen() {
  std::erase(AllScreens(), this);
  ScreensByName().Remove(Layout);
}

const std::vector<AnyScreen*>& AnyScreen::All() {
  return AllScreens();
}

const AnyScreen* AnyScreen::Of(std::string_view layout) {
  AnyScreen* const* found = ScreensByName().Find(layout);
  return found ? *found : nullptr;
}

UIBase& AnyScreen::Needed() const {
  if (!Get() && !UIManager::HasScreens()) {
    throw std::logic_error("the screen " + std::string(Layout) + " is asked for before the game has its screens");
  }
  if (!Get()) UIManager::GetInstance().Make(*this);
  return *Get();
}

void AnyScreen::SetShown(bool isShown) const {
  if (isShown || Get()) Needed().GetObject().SetActive(isShown);
}

}  // namespace Tovalen
