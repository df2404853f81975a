// The strip of the play screen that shows who plays: face, name, level, experience, battle power.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// Whoever changes one of these values calls its line.
class TopInfoOnUIChangeSystem {
 public:
  explicit TopInfoOnUIChangeSystem(UIBase& screen) : screen(screen) {}

  void OnLevelTextChange();
  void OnLevelUp();  // the new one bounces
  void OnNicknameUIUpdate();
  void OnSetProfile();
  static std::string GetProfile();  // the face of the skin that is worn

 private:
  UIBase& screen;
};

class BattlePowerUISystem {
 public:
  explicit BattlePowerUISystem(UIBase& screen) : screen(screen) {}

  void OnPowerTextUpdate(double battlePower);  // out of sight until it is known

 private:
  UIBase& screen;
};

// Looks at the experience twice a second while the strip is shown, since every kill changes it.
class ExpGaugeUISystem {
 public:
  explicit ExpGaugeUISystem(UIBase& screen) : screen(screen) {}

  void OnStartMonitor();
  void OnStopMonitor() { monitorHandle.Stop(); }

  static float ExpShare(int64_t nowExp, int64_t neededExp);  // 0 to 1

 private:
  Routine Monitor();

  UIBase& screen;
  Routine monitorHandle;
};

class TopInfoUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Player_Info_Button)
  WIDGETS(TextEnum, Set_Nickname, Set_Level, Set_Exp, Set_Battle_Power)
  WIDGETS(ImageEnum, Set_Profile)
  WIDGETS(WindowEnum, Window_Profile)
  WIDGETS(GetObjectEnum, Get_Exp_Slider, Get_Battle_Power)

  std::unique_ptr<TopInfoOnUIChangeSystem> OnUIChangeSys;
  std::unique_ptr<BattlePowerUISystem> BattlePowerUISys;
  std::unique_ptr<ExpGaugeUISystem> ExpGaugeUISys;

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
};

extern Screen<TopInfoUIManager> TopInfoUIMgr;

}  // namespace Tovalen
