#include "common/ui/UIManager.h"

#include "common/ui/BlackWallUI.h"
#include "common/ui/ItemAmountMonitor.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/TouchSystems.h"
#include "shell/GoodsUI.h"
#include "shell/TopInfoUI.h"
#include "skill/ui/ActiveSkillUI.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "stage/ui/StageInfoUI.h"
#include "world/ui/DamageUI.h"
#include "world/ui/WorldEffectUI.h"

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
