#include "GameFixture.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "shell/PowerSaveModeUI.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"

namespace Tovalen {
namespace {

int opened = 0;

TEST_F(GameFixture, WhatOpensByItselfWaitsUntilThePlayerIsFree) {
  struct Case {
    std::string_view Name;
    void (*Begin)();
    void (*End)();
  };
  const Case cases[] = {
      {"a window", [] { UIManager::GetInstance().Open("AbilityInventoryUI"); },
       [] { UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack(); }},
      {"power saving", [] { PowerSaveModeUIMgr->OnOpenUI(); }, [] { PowerSaveModeUIMgr->OnCloseUI(); }},
      {"a boss", [] { StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss); },
       [] { StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld); }}};
  Start();
  StartPlaying();
  for (const Case& busy : cases) {
    opened = 0;
    busy.Begin();
    for (int i = 0; i < 2; ++i) WhenFree::Open([] { ++opened; });
    Run(6);
    EXPECT_EQ(opened, 0) << busy.Name;
    busy.End();
    Run(6);
    EXPECT_EQ(opened, 1) << busy.Name;
  }
}

}  // namespace
}  // namespace Tovalen
