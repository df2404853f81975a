// The banners over the field: victory, defeat, the coming of a boss, a line of text.
#pragma once

#include "common/ui/Screen.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

namespace WorldEffectUI {

// A window that closes after some seconds. Opened again meanwhile, it stays for as long as the new call says.
class BannerUISystem {
 public:
  // `sound` is heard when it opens.
  BannerUISystem(UIBase& screen, Object& window, std::string sound = {})
      : screen(screen), window(window), sound(std::move(sound)) {}

  void OnOpenAndPlay(double remainTime);  // 0: two seconds
  void OnClose();  // and the whole screen with it

 private:
  Routine CloseLater(double seconds);

  UIBase& screen;
  Object& window;
  const std::string sound;
  Routine windowHandle;
};

class BossUISystem {
 public:
  explicit BossUISystem(UIBase& screen) : screen(screen) {}

  void OnStartFade(int count, std::string_view who);  // one flash a second
  void OnClose();

 private:
  Routine Flash(int count);

  UIBase& screen;
  Routine bossWarningHandle;
};

}  // namespace WorldEffectUI

class WorldEffectUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Win_Alert_Notice, Set_Boss_Name, Set_Class_Name)
  WIDGETS(ImageEnum, Set_Class_Icon)
  WIDGETS(WindowEnum, Window_Victory, Window_Lose, Window_Alert, Window_Boss, Window_Class_Complete)
  WIDGETS(GetObjectEnum, Get_Boss_Warning_Layer)

  std::unique_ptr<WorldEffectUI::BannerUISystem> VictoryUISys;
  std::unique_ptr<WorldEffectUI::BannerUISystem> LoseUISys;
  std::unique_ptr<WorldEffectUI::BannerUISystem> AlertUISys;
  std::unique_ptr<WorldEffectUI::BannerUISystem> ClassCompleteUISys;
  std::unique_ptr<WorldEffectUI::BossUISystem> BossUISys;

  void OnInit();

  void OnOpenVictoryWindowUI(double remainTime) { VictoryUISys->OnOpenAndPlay(remainTime); }
  void OnOpenLoseWindowUI(double remainTime) { LoseUISys->OnOpenAndPlay(remainTime); }
  void OnOpenAllAlertWindowUI(std::string_view noticeText, double remainTime);
  void OnOpenBossWindowUI(int count, std::string_view who = {}) { BossUISys->OnStartFade(count, who); }

  void OnOpenClassCompleteWindowUI(const LiveText& className, std::string_view classIcon);

  void OnCloseVictoryWindowUI() { VictoryUISys->OnClose(); }
  void OnCloseLoseWindowUI() { LoseUISys->OnClose(); }
  void OnCloseAllAlertWindowUI() { AlertUISys->OnClose(); }
  void OnCloseBossWindowUI() { BossUISys->OnClose(); }
};

extern Screen<WorldEffectUIManager> WorldEffectUIMgr;

}  // namespace Tovalen
