#include "start/PlayScene.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/device/GameSettingScreen.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "cutscene/Cutscene.h"
#include "cutscene/StoryTimeline.h"
#include "data/enums/QuestEnums.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/ScreenInput.h"
#include "event/ui/RotationAttendanceUI.h"
#include "gacha/FreeDraws.h"
#include "guide/ui/GuidePointerUI.h"
#include "guide/ui/GuideQuestUI.h"
#include "honor/Honor.h"
#include "idle/IdleReward.h"
#include "item/ItemInventory.h"
#include "monster/MonsterMainStageKill.h"
#include "partner/PartnerForge.h"
#include "post/PostManager.h"
#include "post/PostTable.h"
#include "progress/QuestTracker.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"
#include "ranking/RankingManager.h"
#include "save/ClientLoad.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSync.h"
#include "server/Analytics.h"
#include "server/EventLog.h"
#include "server/Grants.h"
#include "server/ServerManager.h"
#include "server/ServerTime.h"
#include "shell/GoodsUI.h"
#include "shell/MenuScreens.h"
#include "shell/ServerNoticeUI.h"
#include "shell/TopInfoUI.h"
#include "shop/GamePass.h"
#include "shop/Purchase.h"
#include "skill/SkillManager.h"
#include "skill/SkillSlots.h"
#include "skill/ui/ActiveSkillUI.h"
#include "stage/StageManager.h"
#include "stage/StageStart.h"
#include "start/AccountSystems.h"
#include "start/EventStart.h"
#include "start/NewDay.h"
#include "start/TimerManager.h"
#include "start/TimerSystems.h"
#include "treasure/TreasureBox.h"
#include "world/CameraSystem.h"
#include "world/StandApart.h"
#include "world/WorldManager.h"
#include "world/map/StageMapEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

Routine PlayScene::Run() {
  co_await NextFrame();
  FollowCamera& camera = GetObject().AddChild("MainCamera").Add<FollowCamera>();
  camera.Foot = 566;  // skills and menu
  StageMapEntity::SetCamera(camera);
  GetDataRealTime.MainCamera = camera;
  GetObject().AddChild("StandApart").Add<StandApart>();
  WorldManager::GetInstance().CameraSys->OnReapplyCachedCameraViewSize();
  PlayerSpawnSystem::OnSpawn();
  SkillManager& skills = SkillManager::GetInstance();
  SkillAutoUseSystem::OnFirstStartAutoSkillUse();
  BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0, 2, 0.5);
  co_await ServerManager::GetInstance().ServerTimeSys->OnSetServerTimeAndWait();
  HonorRecordSystem::OnStartNormalizeOwnedData();
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  MonsterMainStageKillSystem::OnCleanupStageAverageKillCountDic();
  AnalyticsLogSystem::OnStartAnalytics();
  IdleRewardSystem::OnCheckAndPay();

  ItemAdPassSystem::OnCheckSetAdPass();  // before the last week is settled
  QuestSystem::OnCheckNewWeek();  // before anything counts
  if (FirstUserSystem::IsFirstUser()) {
    FirstUserSystem::OnSetFirstUserData();
  } else {
    LogOnUserSystem::OnSetLogOnUserData();
  }
  TimerManager::GetInstance().RealtimeSys->OnStartTimeSet();
  TimerNewDayCheckSystem::OnCheckNewDay();
  GamePassRecordSystem::OnEnsureWeeklyGamePassResetDate();
  PostPushSystem::OnLoadPushToLocalPostbox();
  EventStartSystem::OnStartEvent();
  PartnerForgeTimerSystem::OnPlaySceneRestoreForgeSchedules();
  AnalyticsLogSystem::SyncChurnSegmentUserProperties();
  TreasureBoxDropSystem::OnCheckOnlineDrop();
  WorldManager::GetInstance().CameraSys->OnDefaultSetTargetToPlayer();
  SkillActiveSlotSystem::ActiveSkillPlayListFirstInit();
  SoundManager::GetInstance().VolumeSys->OnFirstStartSoundVolumeSet();
  GameSettingScreenSystem::OnCheckStartScreen();
  AdManager::GetInstance().OnAdReload();
  ItemGachaSlotMachineSystem::OnFirstStartSlotMachine();
  ItemGachaEquipmentFreeSystem::OnStartFirstEquipmentFreeGacha();
  GetDataRealTime.IsPlaySceneLoadDone = true;
  SaveLoadManager::GetInstance().ClientPlayerDataLoadSys->OnFlushPendingSaveFileSizeOverLog();
  co_await NextFrame();

  ServerEventLogSystem::OnCheckFaultNicknameAndLog();
  QuestSevenDayStartSystem::OnFirstCheckSevenDayQuestPlaying();
  QuestTracker::Set(QuestConditionTargetEnum::Game_Online_Count, 1, QeustAddType::Current);
  if (StoryTimelinePlaySystem::IsTold && StoryTimelineCheckSystem::IsNewGame()) {
    StoryTimelinePlaySystem::OnStartStory(StoryTimelinePlaySystem::FirstStory);
    co_await Until([] { return CutsceneSystem::IsCutsceneEnd(); });
  } else {
    StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
  }
  skills.CoolTimeSys->OnFirstStart();  // by the stats that the stage has just reckoned
  SetUIOpen();
  co_await NextFrame();  // the copy for the servers takes as long as all of that
  Grants::TakeOpen();
  RankingManager::GetInstance().OnPlayStart();
  PurchaseManager::GetInstance().OnStartPlay();
  ServerPlayerDataFirebaseBackupSystem::OnSaveRunTask();  // who never stays for an hour has a copy, too
  PostManager::GetInstance().OnStartRead();
  ServerNoticeUIMgr->NoticeSys.OnStartListener();
  StoryTimelinePlaySystem::OnTellWhatIsDue();
}

void PlayScene::OnFrame() {
  const size_t touches = ScreenInput::Get().BegunTouches().size();
  if (touches == 0 || !GetDataRealTime.IsPlaySceneLoadDone) return;
  QuestTracker::Set(QuestConditionTargetEnum::Screen_Touch, static_cast<double>(touches), QeustAddType::Add);
}

void PlayScene::SetUIOpen() {
  TopInfoUIMgr->OnOpenUI();
  GoodsUIMgr->OnOpenUI();
  ActiveSkillUIMgr->OnOpenUI();
  MainIconUIMgr->OnOpenUI();
  GlobalMenuUIMgr->OnOpenUI();
  GuidePointerUIMgr->OnOpenUI();
  GuideQuestUIMgr->OnOpenUI();
  RotationAttendanceUIMgr->OnAutoOpenUI();
}

}  // namespace Tovalen
