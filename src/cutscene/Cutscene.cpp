#include "cutscene/Cutscene.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/StandardPopups.h"
#include "cutscene/CutsceneScript.h"
#include "engine/loop/Tween.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuidePointerUI.h"
#include "monster/MonsterDrop.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "talk/ui/DialogueUI.h"
#include "world/CameraSystem.h"
#include "world/Fallen.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

// The one that plays.
struct {
  bool CanSkip = false;
  StageEnum Next = StageEnum::MainWorld;
  std::string NextKey;
  Ref<Object> Cast;
  float CameraFoot = 0;  // of the field
  int ScreenOrder = 0, TalkOrder = 0;  // in play
} scene;

void ShowFighters(bool isShown) {
  for (const ObjectEntity* fighter : WorldManager::GetInstance().ObjectEntList) {
    fighter->GetObject().SetActive(isShown);
  }
}

// The whole canvas shows the field, and the screens around the fight are out of sight.
void SetStage() {
  ShowFighters(false);
  Fallen::HideAll();
  DropItemEntity::HideAll();
  WorldEffectListSystem::OnReleaseAll();
  scene.Cast = Scenes::Get().Current().AddChild("Cutscene");
  FollowCamera& camera = *GetDataRealTime.MainCamera;
  scene.CameraFoot = std::exchange(camera.Foot, 0);
  WorldManager::GetInstance().CameraSys->OnSetFixedCameraPosition(0, 0);
  GuidePointerUIMgr->OnLead();  // nowhere: its hand is gone
  DialogueGuideUIMgr->OnGuideTextAndVoiceStop();
  TalkBoxUIMgr->OnCloseUI();  // somebody may have been speaking
  constexpr int aboveNews = 795;  // of what the hero gets
  DialogueUIMgr->OnOpenCutsceneUI();
  DialogueUIMgr->MasterCanvas->HidesAllBelow = true;
  scene.ScreenOrder = std::exchange(DialogueUIMgr->MasterCanvas->SortingOrder, aboveNews);
  scene.TalkOrder = std::exchange(TalkBoxUIMgr->MasterCanvas->SortingOrder, aboveNews + 1);
}

double Do(const CutsceneStep& step) {
  const double seconds = step.Kind->Do(step);
  return step.For.value_or(seconds);
}

void End() {
  constexpr double blackSeconds = 0.5, fadeSeconds = 0.5;
  BlackWallUIMgr->OnOpenPlainFade(0, blackSeconds, fadeSeconds);
  StageManager::GetInstance().StageStartSys->OnStart(scene.Next, scene.NextKey);
}

}  // namespace

void CutsceneSystem::OnInit() {
  DialogueUIMgr->ButtonOf(DialogueUIManager::ButtonEnum::Button_W_Cutscene_Skip).Click.Add(&RequestSkip);
}

void CutsceneSystem::OnPlay(std::string_view key, StageEnum next, std::string_view nextKey) {
  scene.Next = next;
  scene.NextKey = nextKey;
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::Cutscene, std::string(key));
}

void CutsceneSystem::RequestSkip() {
  if (!IsCutsceneEnd() && scene.CanSkip) End();
}

bool CutsceneSystem::IsCutsceneEnd() {
  return !StageCheckSystem::IsCurrentStageTypeTrue(StageEnum::Cutscene);
}

Routine CutsceneSystem::Play(std::string key) {
  const CutsceneScript* script = CutsceneScript::Find(key);
  if (!script) throw std::logic_error("there is no cutscene " + key);
  BlackWallUIMgr->OnOpenPlainFade(0, 0.3, 0.7);
  SetStage();
  for (size_t step = 0; step < script->Steps.size();) {
    scene.CanSkip = step >= script->Allow_Skip_From_Step;
    DialogueUIMgr->OnShowCutsceneSkipButton(scene.CanSkip);
    const double seconds = Do(script->Steps[step++]);
    while (step < script->Steps.size() && script->Steps[step].IsAlong) Do(script->Steps[step++]);
    if (seconds <= 0) continue;
    co_await Seconds(seconds);
    while (ChoicePopupUIMgr.IsOpen()) co_await NextFrame();  // who is asked whether to quit misses nothing
  }
  End();
}

void CutsceneSystem::OnStop() {
  scene.CanSkip = false;
  if (scene.Cast) scene.Cast->Destroy();  // and whatever moves in it
  TalkBoxUIMgr->OnCloseUI();
  TalkBoxUIMgr->MasterCanvas->SortingOrder = scene.TalkOrder;
  DialogueUIMgr->OnCloseCutsceneUI();
  DialogueUIMgr->MasterCanvas->HidesAllBelow = false;
  DialogueUIMgr->MasterCanvas->SortingOrder = scene.ScreenOrder;
  SoundManager& sound = SoundManager::GetInstance();
  sound.DialogueVoiceSys->OnVoiceStop();
  sound.PlaySys->OnBGMBridgeStop();
  sound.PlaySys->OnBGMResume();
  if (FollowCamera* camera = GetDataRealTime.MainCamera.Get()) {
    Tween::KillAll(camera->GetObject());
    camera->Foot = scene.CameraFoot;
    WorldManager::GetInstance().CameraSys->OnReapplyCachedCameraViewSize();
  }
  ShowFighters(true);
}

Object& CutsceneSystem::Cast() {
  return *scene.Cast;
}

}  // namespace Tovalen
