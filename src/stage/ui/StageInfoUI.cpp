#include "stage/ui/StageInfoUI.h"

#include "common/ui/ButtonExtension.h"
#include "engine/ui/Widgets.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"

namespace Tovalen {

void StageInfoUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Boss_Challenge).Click.Add(&OnBossChallengeButtonClick);
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
}

void StageInfoUIManager::OnOpenUI() {
  const int level = StageInfoSystem::GetPlayStageLevel();
  TextOf(TextEnum::Set_Stage_World_Chapter).SetText(StageInfoSystem::GetStageWorldAndChapterCode(level));
  TextOf(TextEnum::Set_Stage_Name).SetText(StageInfoSystem::GetStageWorldName(level));
  GetObject().SetActive(true);
}

void StageInfoUIManager::OnBossChallengeButtonClick() {
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
}

}  // namespace Tovalen
