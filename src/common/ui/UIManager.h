// All screens, and what they share. A screen is made once from its layout file and only shown and hidden afterwards:
//
//   UIManager::GetInstance().TopInfoUIMgr->OnOpenUI();
//
// A new screen adds its field here and its line in UIManager.cpp.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ActiveSkillUIManager;
class BattleBarUIManager;
class BlackWallUIManager;
class ChoicePopupUIManager;
class DamageUIManager;
class FlowNoticeUIManager;
class GoodsUIManager;
class JoystickSystem;
class LoginUIManager;
class NoticePopupUIManager;
class PlayerDieUIManager;
class ServerLoadingUIManager;
class StageInfoUIManager;
class TopInfoUIManager;
class UIAndroidBackButtonCloseSystem;
class UIPopupAnimationSystem;
class UIRealtimeItemAmountMonitorSystem;
class UIScreenTouchEffectSystem;
class WorldEffectUIManager;

class UIManager : public Singleton<UIManager> {
 public:
  UIManager();
  ~UIManager() override;

  void OnInit();
  void OnSetFirstUI();  // the screens that any manager may need while it starts
  void OnSetUseUI();  // all others, when every manager is ready
  bool IsDone = false;

  // --- What screens share ---
  JoystickSystem* JoystickSys = nullptr;  // steers the player's fighter
  std::unique_ptr<UIAndroidBackButtonCloseSystem> AndroidBackButtonCloseSys;  // what the back key closes
  std::unique_ptr<UIRealtimeItemAmountMonitorSystem> RealtimeItemAmountMonitorSys;  // texts that show an amount
  std::unique_ptr<UIPopupAnimationSystem> PopupAnimationSys;  // popups spring open
  UIScreenTouchEffectSystem* ScreenTouchEffectSys = nullptr;  // sparks under the finger

  // --- Screens ---
  FlowNoticeUIManager* FlowNoticeUIMgr = nullptr;
  ChoicePopupUIManager* ChoicePopupUIMgr = nullptr;
  NoticePopupUIManager* NoticePopupUIMgr = nullptr;
  LoginUIManager* LoginUIMgr = nullptr;  // only while a player signs in
  TopInfoUIManager* TopInfoUIMgr = nullptr;
  BlackWallUIManager* BlackWallUIMgr = nullptr;
  GoodsUIManager* GoodsUIMgr = nullptr;
  ActiveSkillUIManager* ActiveSkillUIMgr = nullptr;
  ServerLoadingUIManager* ServerLoadingUIMgr = nullptr;
  DamageUIManager* DamageUIMgr = nullptr;
  StageInfoUIManager* StageInfoUIMgr = nullptr;
  BattleBarUIManager* BattleBarUIMgr = nullptr;
  PlayerDieUIManager* PlayerDieUIMgr = nullptr;
  WorldEffectUIManager* WorldEffectUIMgr = nullptr;

 private:
  template <class T>
  void Make(T*& screen, std::string_view layout);
};

}  // namespace Tovalen
