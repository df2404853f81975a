#include "stage/ui/GiantBossBattleBarUI.h"

#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<GiantBossBattleBarUIManager> GiantBossBattleBarUIMgr{"GiantBossBattleBarUI"};

void GiantBossBattleBarUIManager::OnInit() {
  DefaultButtonUISys = std::make_unique<BattleBarUI::BattleBarUIButtonSystem>(*this);
  TimeMonitorUISys = std::make_unique<BattleBarUI::NewTimerMonitorUISystem>(*this);
}

void GiantBossBattleBarUIManager::OnOpenUI() {
  Tween::KillAll(GetObject());
  UIRect::Of(GetObject())->Alpha = 1;
  GetObject().SetActive(true);
  DefaultButtonUISys->OnShow();
  OnRequestRefreshUI();
}

void GiantBossBattleBarUIManager::OnShowBestRecord(double damage) {
  TextOf(TextEnum::Set_Damage_Best_Record).SetText(GetWord::ShortNumber(damage));
}

void GiantBossBattleBarUIManager::OnRequestRefreshUI() {
  TextOf(TextEnum::Set_Damage_Count)
      .SetText(GetWord::ShortNumber(DataManager::GetInstance().stageContainer->HitDamage));
}

void GiantBossBattleBarUIManager::OnFightOver() {
  DefaultButtonUISys->OnDisableExitButton();
  TimeMonitorUISys->OnStopAndHideUI();
  Tween::Alpha(GetObject(), 0, 0.4);
}

void GiantBossBattleBarUIManager::OnCloseUI() {
  TimeMonitorUISys->OnStopAndHideUI();
  GetObject().SetActive(false);
}

}  // namespace Tovalen
