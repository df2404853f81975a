#include "stage/ui/StageInfoUI.h"

#include "common/GetDataRealTime.h"
#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/StageSTO.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterMainStageKill.h"
#include "stage/StageCollection.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/ui/StageCollectionListUI.h"
#include "stage/ui/StageListUI.h"

namespace Tovalen {

Screen<StageInfoUIManager> StageInfoUIMgr{"StageInfoUI"};

namespace {

constexpr double RefreshSeconds = 1;

std::string PictureOfBoss(int stageLevel) {
  const StageInfo* stage = StageInfoSystem::GetStageInfo(stageLevel);
  const MonsterSpawnPackData* boss =
      stage ? MonsterSpawnPackInfoSystem::GetSpawnPackFirst(stage->Boss_Monster_Spawn_Key) : nullptr;
  const MonsterHumanInfo* body = boss ? MonsterInfoSystem::GetMonsterHumanInfo(boss->Monster_Key) : nullptr;
  return body ? body->Parts_Body : "Icon_Boss";
}

}  // namespace

void StageInfoUIManager::OnInit() {
  ButtonOf(ButtonEnum::Stage_Info_Button).Click.Add(this, [] { StageListUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Boss_Challenge).Click.Add(&OnBossChallengeButtonClick);
  ButtonOf(ButtonEnum::Button_Boss_Challenge).SetStyle("blue");
  ButtonOf(ButtonEnum::Button_Collection).Click.Add([] { StageCollectionListUIMgr->OnOpenUI(); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &StageInfoUIManager::OnRefreshCollection});
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &StageInfoUIManager::OnRefreshKills});
}

void StageInfoUIManager::OnOpenUI() {
  const int level = StageInfoSystem::GetPlayStageLevel();
  TextOf(TextEnum::Set_Stage_World_Chapter).SetText(std::to_string(level));
  TextOf(TextEnum::Set_Stage_Name).SetText(StageInfoSystem::GetStageName(level));
  OnRefreshKills();
  ImageOf(ImageEnum::Set_Boss).SetPicture(PictureOfBoss(StageInfoSystem::GetLastPlayStage()));
  GetObject().SetActive(true);
  if (StageInfoSystem::GetLastPlayStage() > 1) OnCallToBoss();
}

// Until then the button to the boss is plain: a new hero would only lose.
void StageInfoUIManager::OnCallToBoss() {
  if (std::exchange(isBossPointedOut, true)) return;
  ButtonOf(ButtonEnum::Button_Boss_Challenge).SetStyle("gold");
  if (!StageCheckSystem::IsMaxStage(StageInfoSystem::GetPlayStageLevel())) {
    AlarmManager::OnShow(NewIconObjectEnum::BossChallengeButton);
  }
}

// The best minute in a stage is what its time away is paid by: the gauge is full when this one is as good.
void StageInfoUIManager::OnRefreshKills() {
  const int kills = GetDataRealTime.AverageKillCountCurrentStageCount;
  const int level = StageInfoSystem::GetPlayStageLevel();
  const int paid = MonsterMainStageKillSystem::GetAverageKillCount(level);
  const int best = std::max(kills, MonsterMainStageKillSystem::GetBestMinute(level));
  TextOf(TextEnum::Set_Section).SetText(GetWord::Key("Lang_Stage_Info_UI_Kills", {kills, best}));
  ImageOf(ImageEnum::Set_Section_Slider).Fill =
      std::min(static_cast<float>(kills) / static_cast<float>(std::max(paid, 1)), 1.f);
}

void StageInfoUIManager::OnRefreshCollection() {
  const int mode = CollectionStageInfoSystem::GetPlayMode();
  ImageOf(ImageEnum::Set_Find)
      .SetPicture(GetSprite::ItemIcon(CollectionStageInfoSystem::GetStageCollectionUpgradeNeedItemKey(mode)));
  FillCollectionProgress(ImageOf(ImageEnum::Set_Collection_Gauge), TextOf(TextEnum::Set_Collection_Average_Level),
                         mode);
}

void StageInfoUIManager::OnBossChallengeButtonClick() {
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainBoss);
}

}  // namespace Tovalen
