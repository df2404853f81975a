#include "arena/ui/DuelUI.h"
#include "campaign/CampaignPlay.h"
#include "campaign/Towns.h"
#include "common/GetDataRealTime.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "content/Adventure.h"
#include "content/ClassChallenge.h"
#include "content/Dungeon.h"
#include "content/GeneralBoss.h"
#include "content/InfiniteTower.h"
#include "content/MonsterHunt.h"
#include "content/Story.h"
#include "content/Wanted.h"
#include "cutscene/Cutscene.h"
#include "event/WorldBoss.h"
#include "event/ui/HotTimeUI.h"
#include "shell/MenuScreens.h"
#include "stage/MainStageBoss.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/ui/StageInfoUI.h"
#include "talk/ui/DialogueBossBattleUI.h"

namespace Tovalen {

namespace {

constexpr StageScreen Joystick{[] { UIManager::GetInstance().JoystickSys->OnJoystickOpen(); },
                               [] { UIManager::GetInstance().JoystickSys->OnJoystickClose(); }};

using Modes = std::map<StageEnum, StageMode>;

const Modes& AllModes() {
  using Drops = StageDropsEnum;
  using Victory = StageVictoryEnum;
  static const Modes modes{
      {StageEnum::MainWorld,
       {.Start = &TownSystem::PlayMainWorld,
        .IsRepeatIgnored = false,
        .IsNeedLoadingWall = false,
        .Screens = {Joystick, Shown<StageInfoUIMgr>, Shown<HotTimeUIMgr>},
        .Drops = Drops::OfStage,
        .IsFarmed = true}},
      {StageEnum::MainBoss,
       {.Start = [](std::string) { return StageManager::GetInstance().MainStageBossPlaySys->StartBossStage(); },
        .IsRepeatIgnored = false,
        .IsNeedLoadingWall = false,
        .Screens = {Joystick, Hidden<MainIconUIMgr>, Shown<DialogueBossBattleUIMgr>},
        .Drops = Drops::OfStageBoss,
        .IsBossAttackShown = true,
        .IsStageLadder = true}},

      {StageEnum::ClassChallenge,
       {.Start = &StageClassChallengePlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Class",
        .Victory = Victory::Boss,
        .IsKnockBack = false,
        .IsBossAttackShown = true}},
      {StageEnum::GeneralBoss,
       {.Start = &StageGeneralBossPlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Boss_BGM",
        .IsDamageCounted = true,
        .IsBossEndless = true,
        .IsBossAttackShown = true}},
      {StageEnum::WorldBoss,
       {.Start = &StageWorldBossPlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>, Shown<DialogueBossBattleUIMgr>},
        .Music = "Sound_Boss_BGM",
        .IsDamageCounted = true,
        .IsBossEndless = true,
        .IsBossAttackShown = true}},
      {StageEnum::InfiniteTower,
       {.Start = &StageInfiniteTowerPlaySystem::Play,
        .IsRepeatIgnored = false,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Tower"}},
      {StageEnum::Dungeon,
       {.Start = &StageDungeonPlaySystem::Play,
        .IsRepeatIgnored = false,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Battle_Default",
        .Drops = Drops::OfPack,
        .CrowdReach = {3, 3},
        .IsDamageCounted = true}},
      {StageEnum::Wanted,
       {.Start = &StageWantedPlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Wanted",
        .Victory = Victory::Boss,
        .IsBossAttackShown = true}},
      {StageEnum::Story,
       {.Start = &StageStoryPlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Story",
        .Drops = Drops::OfPack,
        .IsBossAttackShown = true}},
      {StageEnum::MonsterHuntBoss,
       {.Start = &StageMonsterHuntBossPlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Hunt",
        .Victory = Victory::Boss,
        .IsBossAttackShown = true}},
      {StageEnum::PvpDuel,
       {.Start = [](std::string) { return DuelUIMgr->Play(); },
        .Stop = [] { DuelUIMgr->OnCloseUI(); },
        .Music = "Sound_Bgm_Class"}},
      {StageEnum::AdventureDungeon,
       {.Start = &AdventurePlaySystem::Play,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Battle_Default"}},

      {StageEnum::CampaignDungeon,
       {.Start = &CampaignPlaySystem::PlayDungeon,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Battle_Default",
        .IsHeroAlone = true}},
      {StageEnum::CampaignTower,
       {.Start = &CampaignPlaySystem::PlayTower,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Bgm_Tower",
        .IsHeroAlone = true}},
      {StageEnum::CampaignBoss,
       {.Start = &CampaignPlaySystem::PlayBoss,
        .Screens = {Joystick, Hidden<MainIconUIMgr>},
        .Music = "Sound_Boss_BGM",
        .Victory = Victory::Boss,
        .IsBossAttackShown = true,
        .IsHeroAlone = true}},

      {StageEnum::Cutscene,
       {.Start = &CutsceneSystem::Play, .Stop = &CutsceneSystem::OnStop, .IsNeedLoadingWall = false}},
  };
  return modes;
}

}  // namespace

const StageMode& ModeOf(StageEnum stage) {
  static const StageMode emptyField{.IsRepeatIgnored = false, .IsNeedLoadingWall = false};
  static const Modes& modes = AllModes();
  const auto found = modes.find(stage);
  return found == modes.end() ? emptyField : found->second;
}

const StageMode& PlayedMode() {
  return ModeOf(GetDataRealTime.PlayStageType);
}

}  // namespace Tovalen
