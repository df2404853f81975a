#include "start/Managers.h"

#include "arena/Travellers.h"
#include "campaign/NpcEntity.h"
#include "campaign/Recipes.h"
#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/device/SystemManager.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/LanguageSystem.h"
#include "content/MonsterHunt.h"
#include "cutscene/Cutscene.h"
#include "cutscene/CutsceneScript.h"
#include "cutscene/StoryTimeline.h"
#include "cutscene/StoryVolume.h"
#include "data/DataManager.h"
#include "data/tables/TableFile.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/scenes/SceneFile.h"
#include "event/Contest.h"
#include "event/attendance/AttendanceDaily.h"
#include "gacha/Gacha.h"
#include "growth/GrowthItems.h"
#include "guide/GuideQuest.h"
#include "item/ItemManager.h"
#include "minigame/EventSlotMachine.h"
#include "monster/MonsterManager.h"
#include "partner/PartnerManager.h"
#include "progress/Upgrade.h"
#include "push/Push.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"
#include "ranking/RankingManager.h"
#include "save/SaveLoadManager.h"
#include "server/AuthFlowLog.h"
#include "server/Coupon.h"
#include "server/ServerManager.h"
#include "server/user/UserManager.h"
#include "shop/Purchase.h"
#include "skill/SkillManager.h"
#include "snapshot/BattleSnapshot.h"
#include "snapshot/SkinAvatar.h"
#include "stage/StageManager.h"
#include "start/AddressableManager.h"
#include "start/TimerManager.h"
#include "start/ui/LoadingUI.h"
#include "talk/FieldTalk.h"
#include "world/WorldManager.h"
#include "world/WorldTemplates.h"
#include "world/map/MapManager.h"
#include "world/player/PlayerManager.h"

namespace Tovalen {

namespace {

void ReadFilesAnew() {
  for (const std::string& fault : Pictures::Load(AssetPath("pictures.txt"))) Log::Error(fault);
  SetScreenFolder("");
  SetSceneFolder("");
  TableFile::ReadAnew();
}

// What came after the build may be at fault. The build's own files then serve until something better has come.
void ReadTables() {
  try {
    LoadAllTables();
  } catch (const std::exception&) {
    if (!LaterAssets::Use(false)) throw;
    AddressableFaultSystem::OnNote();
    ReadFilesAnew();
    LoadAllTables();
  }
  CutsceneScript::LoadAll();
}

Routine FetchContent(LoadingUIManager& loading, Action showTitle) {
  AddressableManager& content = AddressableManager::GetInstance();
  co_await content.OnFetchAll(loading);
  if (!content.IsAnythingNew()) co_return;
  AddressableFaultSystem::OnForget();
  LaterAssets::Use(true);
  ReadFilesAnew();
  ReadTables();
  showTitle();
}

}  // namespace

Routine InitManagers(LoadingUIManager& loading, Action showTitle) {
  LoadingUIGaugePanelSystem& gauge = *loading.GaugePanelSys;

  ReadTables();
  AddWorldTemplates(PoolManager::GetInstance().PrefabDic);
  PoolManager::GetInstance().OnInit();
  UIManager& ui = UIManager::GetInstance();
  ui.OnInit();
  ui.OnSetFirstUI();
  ui.ScreenTouchEffectSys->OnStart();
  gauge.OnSetGaugeAmountFill(0.1f);

  SystemManager& system = SystemManager::GetInstance();
  system.OnInit();
  system.LanguageSys->OnSetUseLanguage(GetDataRealTime.DeviceLanguage);
  PushRemoteSystem::OnInit();
  gauge.OnSetGaugeAmountFill(0.2f);
  AddressableManager::GetInstance().OnInit();
  co_await FetchContent(loading, showTitle);

  SaveLoadManager::GetInstance().OnInit();
  SaveLoadManager::GetInstance().GetObject().Add<PushRetentionSystem>();  // who leaves is saved first
  UserManager::GetInstance().OnInit();
  UpdateManager::GetInstance().LookChangeEvent.Add(&ServerAvatarDataSaveSystem::OnSaveWait);
  UpdateManager::GetInstance().PlayerLeaveEvent.Add(&Upgrade::TellLevelsNow);
  UpdateManager::GetInstance().TownEvent.Add(&NpcSpawnSystem::OnTown);
  UpdateManager::GetInstance().TownEvent.Add(&TravellerSystem::OnTown);
  UpdateManager::GetInstance().TownEvent.Add(&StoryTimelineVolumeSystem::OnTown);
  gauge.OnSetGaugeAmountFill(0.4f);

  ItemManager::GetInstance().OnInit();
  AddGrowthItemKinds();
  PartnerManager::GetInstance().OnInit();
  AddRecipeItemKinds();
  SoundManager::GetInstance().OnInit();
  WorldManager::GetInstance().OnInit();
  QuestSystem::OnInit();
  QuestSevenDayStartSystem::OnInit();
  GuideQuestManager::GetInstance().OnInit();
  PlayerManager::GetInstance().OnInit();
  MonsterManager::GetInstance().OnInit();
  SkillManager::GetInstance().OnInit();
  StageManager::GetInstance().OnInit();
  ServerManager::GetInstance().OnInit();
  CouponSystem::OnInit();
  UserManager& user = UserManager::GetInstance();
  user.AuthFlowLogBufferSys->OnRecordStep("ServerManager_Done");
  user.AuthFlowLogBufferSys->OnStartWatchdog();
  TimerManager::GetInstance().OnInit();
  MapManager::GetInstance().OnInit();

  ItemGachaManager::GetInstance().OnInit();
  RankingManager::GetInstance().OnInit();
  PlayerBattleSnapshotManager::GetInstance().OnInit();
  PurchaseManager::GetInstance().OnInit();
  AttendanceDailyRecordSystem::OnInit();
  EventSlotMachineRecordSystem::OnInit();
  Contest::OnInit();
  MonsterHuntKillRecordSystem::OnInit();

  UIManager::GetInstance().OnStartScreens();
  // A layout that came after the build may be at fault. That has to show now, while the build's own can take its place.
  if (LaterAssets::Have("screens")) UIManager::GetInstance().OnMakeScreens();
  CutsceneSystem::OnInit();
  StoryTimelinePlaySystem::OnInit();
  FieldTalk::OnInit();
  GetDataRealTime.IsDoneManagerInit = true;
}

}  // namespace Tovalen
