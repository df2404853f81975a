#include "ui/framework/UIManager.h"

#include "skill/ui/ActiveSkillUI.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "stage/ui/StageInfoUI.h"
#include "ui/framework/ItemAmountMonitor.h"
#include "ui/framework/PopupSystems.h"
#include "ui/framework/StandardPopups.h"
#include "ui/framework/TouchSystems.h"
#include "ui/shell/BlackWallUI.h"
#include "ui/shell/DamageUI.h"
#include "ui/shell/GoodsUI.h"
#include "ui/shell/ServerLoadingUI.h"
#include "ui/shell/TopInfoUI.h"
#include "ui/shell/WorldEffectUI.h"

namespace Tovalen {

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::OnInit() {
  JoystickSys = &LoadUI<JoystickSystem>("JoystickUI", GetObject());
  JoystickSys->OnJoystickClose();
  AndroidBackButtonCloseSys = std::make_unique<UIAndroidBackButtonCloseSystem>();
  RealtimeItemAmountMonitorSys = std::make_unique<UIRealtimeItemAmountMonitorSystem>();
  PopupAnimationSys = std::make_unique<UIPopupAnimationSystem>();
  ScreenTouchEffectSys = &LoadScreen("ScreenTouchEffectUI", GetObject()).Add<UIScreenTouchEffectSystem>();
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

void UIManager::OnSetUseUI() {
  Make(TopInfoUIMgr, "TopInfoUI");
  Make(BlackWallUIMgr, "BlackWallUI");
  Make(GoodsUIMgr, "GoodsUI");
  Make(ActiveSkillUIMgr, "ActiveSkillUI");
  Make(ServerLoadingUIMgr, "ServerLoadingUI");
  Make(DamageUIMgr, "DamageUI");
  Make(StageInfoUIMgr, "StageInfoUI");
  Make(BattleBarUIMgr, "BattleBarUI");
  Make(PlayerDieUIMgr, "PlayerDieUI");
  Make(WorldEffectUIMgr, "WorldEffectUI");
}

}  // namespace Tovalen
