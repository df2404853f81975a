// The banners over the field: victory, how a duel ended, the coming of a boss, a line of text.
#pragma once

#include "common/ui/Screen.h"
#include "data/records/ItemRecords.h"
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

// How a duel ended, and what it did to the score of the season.
class ArenaResultUISystem {
 public:
  ArenaResultUISystem(UIBase& screen, Object& window, std::string sound, Text& result, Button& close);

  void OnOpenAndPlay(int score, int delta);  // the score after it
  void OnOpenAndPlay(const LiveText& text);

 private:
  static constexpr double Seconds = 6;  // until it closes by itself

  BannerUISystem banner;
  Text& result;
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

// "Stage 1 cleared!" and what was won, between the fall of a boss and the next one. It hides nothing else.
class ClearedUISystem {
 public:
  explicit ClearedUISystem(UIBase& screen) : screen(screen) {}

  void OnOpen(int stageLevel, const std::vector<ItemInventoryData>& won);
  void OnClose();

 private:
  Routine Show(std::vector<ItemInventoryData> won);

  UIBase& screen;
  Routine windowHandle;
};

}  // namespace WorldEffectUI

class WorldEffectUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_W_Arena_Lose_Close, Button_W_Arena_Victory_Close)
  WIDGETS(TextEnum, Set_Arena_Lose_Result, Set_Arena_Victory_Result, Set_Win_Alert_Notice, Set_Boss_Name,
          Set_Class_Name, Set_Cleared, Set_Victory_Title, Set_Victory_Won, Set_Won_Amount_1, Set_Won_Amount_2,
          Set_Won_Amount_3)
  WIDGETS(ImageEnum, Set_Class_Icon, Set_Won_1, Set_Won_2, Set_Won_3)
  WIDGETS(WindowEnum, Window_Victory, Window_Alert, Window_Boss, Window_Class_Complete, Window_Cleared,
          Window_Arena_Victory, Window_Arena_Lose)
  WIDGETS(GetObjectEnum, Get_Boss_Warning_Layer, Get_Won_1, Get_Won_2, Get_Won_3)

  std::unique_ptr<WorldEffectUI::BannerUISystem> VictoryUISys;
  std::unique_ptr<WorldEffectUI::BannerUISystem> AlertUISys;
  std::unique_ptr<WorldEffectUI::BannerUISystem> ClassCompleteUISys;
  std::unique_ptr<WorldEffectUI::ArenaResultUISystem> ArenaVictoryUISys;
  std::unique_ptr<WorldEffectUI::ArenaResultUISystem> ArenaLoseUISys;
  std::unique_ptr<WorldEffectUI::BossUISystem> BossUISys;
  std::unique_ptr<WorldEffectUI::ClearedUISystem> ClearedUISys;

  void OnInit();

  void OnOpenVictoryWindowUI(const LiveText& title = {}, const LiveText& won = {});  // without a title "Victory"
  void OnOpenAllAlertWindowUI(std::string_view noticeText, double remainTime);
  void OnOpenBossWindowUI(int count, std::string_view who = {}) { BossUISys->OnStartFade(count, who); }

  void OnOpenArenaWindowUI(bool isWin, int score, int delta) {
    (isWin ? ArenaVictoryUISys : ArenaLoseUISys)->OnOpenAndPlay(score, delta);
  }
  void OnOpenArenaWindowUI(bool isWin, const LiveText& result) {
    (isWin ? ArenaVictoryUISys : ArenaLoseUISys)->OnOpenAndPlay(result);
  }
  bool IsArenaResultWindowActive() const;

  bool IsClassCompleteShown() const { return WindowOf(WindowEnum::Window_Class_Complete).IsActive(); }
  Routine OnOpenClassCompleteWindowUI(LiveText className, std::string classIcon);  // ends when it closes
  void OnOpenClearedWindowUI(int stageLevel, const std::vector<ItemInventoryData>& won) {
    ClearedUISys->OnOpen(stageLevel, won);
  }

  void OnCloseVictoryWindowUI() { VictoryUISys->OnClose(); }
  void OnCloseBossWindowUI() { BossUISys->OnClose(); }

 private:
  void OnScreensChange();
};

extern Screen<WorldEffectUIManager> WorldEffectUIMgr;

}  // namespace Tovalen
