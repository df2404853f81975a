// What screens share, and how they are made and found. Each screen has a name of its own: common/ui/Screen.h.
#pragma once

#include "engine/Action.h"
#include "engine/data/Dic.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class AnyScreen;
class JoystickSystem;
class UIAndroidBackButtonCloseSystem;
class UIBase;
class UIScreenTouchEffectSystem;

class UIManager : public Singleton<UIManager> {
 public:
  UIManager();
  ~UIManager() override;

  void OnInit();
  void OnSetFirstUI();  // the screens that any manager may need while it starts
  void OnStartScreens();  // from now on each is made as soon as it is needed
  void OnMakeScreens();  // all that nobody needed yet: faults in them are told now

  static bool HasScreens();  // rules also work without them

  // Screens by the name of their layout file, for tables that name them.
  static bool Has(std::string_view layout);
  UIBase* Find(std::string_view layout) const;  // none before it is made
  void Open(std::string_view layout, std::string_view tab = "") const;  // of its first row of tabs; blank: as it opens

  Event ScreensChanged;  // the player opened or closed a screen: the main menu shows which
  Routine Show;  // plays by itself, and the player watches

  JoystickSystem* JoystickSys = nullptr;  // steers the player's fighter
  std::unique_ptr<UIAndroidBackButtonCloseSystem> AndroidBackButtonCloseSys;  // what the back key closes
  UIScreenTouchEffectSystem* ScreenTouchEffectSys = nullptr;  // sparks under the finger

  void Make(const AnyScreen& screen);

 private:
  bool areScreensStarted = false;
};

}  // namespace Tovalen
