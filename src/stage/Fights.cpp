#include "stage/Fights.h"

#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/Alert.h"
#include "common/ui/WhenFree.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "monster/MonsterDie.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "monster/MonsterSpawn.h"
#include "stage/BattleSteps.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/GiantBossBattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "world/ObjectEntity.h"
#include "world/map/MapManager.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {
namespace {

void SetField(const Fight& fight) {
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop(PlayedMode().Music, 1);
  MapSettingSystem& map = *MapManager::GetInstance().SettingSys;
  fight.MapKey.empty() ? map.OnSetCurrentStageMap() : map.OnSetMap(fight.MapKey);
}

// --- The end. What goes wrong in a step of the place is told, and the hero comes home all the same ---

constexpr double SecondsBeforeEnd = 1;

StageContainer& Run() {
  return *DataManager::GetInstance().stageContainer;
}

void Tell(const Fight::Step& step, const std::string& key) {
  if (step) Action::Free([&] { step(key); })();
}

// The screen that one came from waits until the advice was read, and leaves who follows it alone.
Routine ComeBackLater(Fight fight) {
  constexpr double untilPressed = 0.5;  // the finger that closed it may be on a button
  co_await Until([] { return !PlayerDieUIMgr.IsOpen(); });
  co_await RealSeconds(untilPressed);
  if (PlayedMode().IsFarmed && WhenFree::IsLooking()) Tell(fight.Back, fight.Key);
}

// Home, and to the screen that one came from. Who has opened another one meanwhile stays there.
BattleSteps::Ending WayHome(const Fight& fight, const Action& atHome = {}) {
  const auto arrive = [back = fight.Back, key = fight.Key, atHome] {
    if (!WhenFree::IsLooking()) return WhenFree::Open(atHome);
    Tell(back, key);
    atHome();
  };
  return {.SecondsBefore = SecondsBeforeEnd, .AfterReturn = Action::Free(arrive)};
}

Routine ShowAfter(Fight fight, BattleSteps::Ending ending) {
  BattleSteps::StopBattle();
  MonsterClearSystem::OnMonsterEntityAllClear();
  co_await Seconds(std::exchange(ending.SecondsBefore, 0));
  const Routine shown = fight.After(fight.Key);
  co_await shown;
  BattleSteps::Win(ending);
}

// By value: the end takes the listeners off that hold the fight.
void OnWin(Fight fight) {
  StageDefeatSystem::OnWin();
  Action atHome;
  bool goesOn = false;
  const auto pay = [&](const std::string& key) {
    if (fight.Win) atHome = fight.Win(key);
    goesOn = Run().IsAutoPlay && fight.GoesOn && fight.GoesOn(key);
  };
  Tell(pay, fight.Key);
  Run().IsAutoPlay = goesOn;
  const BattleSteps::Ending next{
      .SecondsBefore = SecondsBeforeEnd, .Next = StageTypeSystem::OnGet(), .NextKey = fight.Key};
  const BattleSteps::Ending ending = goesOn ? next : WayHome(fight, atHome);
  if (!fight.After) return BattleSteps::Win(ending);
  const auto show = [fight, ending] { return ShowAfter(fight, ending); };
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange(show, false);
}

void OnLose(Fight fight, double left) {
  StageDefeatSystem::OnLose(left);
  Tell(fight.Lose, fight.Key);
  Run().IsAutoPlay = false;
  BattleSteps::Lose(
      {.SecondsBefore = SecondsBeforeEnd, .AfterReturn = Action::Free([fight] { ComeBackLater(fight); })});
}

Action Won(const Fight& fight) {
  return Action::Free([fight] { OnWin(fight); });
}
// Asks how much of the enemies is left then.
Action Lost(const Fight& fight, const std::function<double()>& left) {
  return Action::Free([fight, left] { OnLose(fight, left()); });
}

void SetEnd(const Fight& fight, const Action& end) {
  BattleSteps::OpenBattleBar();
  BattleSteps::EndAtExit(end);
  BattleSteps::EndAtOwnerDeath(end);
  BattleSteps::SetTime(fight.Seconds, end);
  Tell(fight.OnField, fight.Key);
  if (!fight.Floor.empty()) BattleBarUIMgr->OnShowTowerFloor(fight.Floor);
}

void SpawnAll(const std::string& spawnKey, int stageLevel) {
  for (const MonsterSpawnPackData& row : MonsterSpawnPackInfoSystem::GetSpawnPackList(spawnKey)) {
    const MonsterHumanInfo* body = MonsterInfoSystem::GetMonsterHumanInfo(row.Monster_Key);
    if (body && body->Bone_Type == MonsterHumanBoneEnum::Boss) {  // it leads the crowd
      if (MonsterEntity* leader = BattleSteps::SpawnBoss(row, stageLevel)) BattleBarUIMgr->OnStartHP(*leader);
      continue;
    }
    for (int i = 0; i < row.Spawn_Count; ++i) MonsterSpawnSystem::OnSpawn({.Row = row, .StageLevel = stageLevel});
  }
}

void ShowRound(int round) {
  StageSettingSystem::OnSetRound(round);
  BattleBarUIMgr->OnStartRoundShow();
}

MonsterEntity& PlaceBoss(const Fight& fight) {
  SetField(fight);
  BattleSteps::PlaceFightersBeforeBoss();
  const MonsterSpawnPackData* row = MonsterSpawnPackInfoSystem::GetSpawnPackFirst(fight.SpawnKey);
  MonsterEntity* boss = row ? BattleSteps::SpawnBoss(*row, fight.StageLevel) : nullptr;
  if (!boss) throw std::logic_error("no boss in " + fight.SpawnKey);
  return *boss;
}

void Begin(const Fight& fight) {
  BattleSteps::StartTime();
  BattleSteps::StartBattle();
  Tell(fight.OnBegin, fight.Key);
}

}  // namespace

bool Fights::Enter(StageEnum stage, const std::string& key, bool isAutoPlay) {
  if (PlayedMode().IsOfPlace()) {
    Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
    return false;
  }
  Run().IsAutoPlay = isAutoPlay;
  StageManager::GetInstance().StageStartSys->OnStart(stage, key);
  return true;
}

Routine FightCrowd(Fight fight) {
  SetField(fight);
  BattleSteps::PlaceFighters();
  SetEnd(fight, Lost(fight, [] { return 1 - static_cast<double>(Run().KillCountCurrent) / Run().KillCountGaol; }));
  if (WhenFree::IsLooking()) WorldEffectUIMgr->OnOpenAllAlertWindowUI(std::string(fight.Title), 2);
  SpawnAll(fight.SpawnKey, fight.StageLevel);
  int due = MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(fight.SpawnKey), all = due;
  for (const std::string& later : fight.LaterSpawnKeys) all += MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(later);
  BattleSteps::EndAtKills(all, Won(fight));
  co_await Seconds(1.5);
  Begin(fight);
  if (!fight.LaterSpawnKeys.empty()) ShowRound(1);
  int round = 1;
  for (const std::string& later : fight.LaterSpawnKeys) {
    co_await Until([due] { return Run().KillCountCurrent >= due; });
    ShowRound(++round);
    SpawnAll(later, fight.StageLevel);
    due += MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(later);
  }
}

Routine FightBoss(Fight fight) {
  MonsterEntity& boss = PlaceBoss(fight);
  if (!fight.FriendsKey.empty()) SpawnAll(fight.FriendsKey, fight.StageLevel);
  SetEnd(fight, Lost(fight, [boss = Ref<MonsterEntity>(&boss)] {
           return boss ? boss->ObjectEnt->BattleDataUse.GetHpFillAmount() : 0;
         }));
  const int friends = fight.FriendsKey.empty() ? 0 : MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(fight.FriendsKey);
  const bool isBossEnough = PlayedMode().Victory == StageVictoryEnum::Boss;
  if (friends > 0 || !isBossEnough) BattleSteps::EndAtKills(friends + 1, Won(fight));
  BattleBarUIMgr->OnStartHP(boss);
  WorldEffectUIMgr->OnOpenBossWindowUI(2, MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(fight.SpawnKey));
  co_await Seconds(2);
  if (isBossEnough) UpdateManager::GetInstance().StageVictoryEvent.Replace(Won(fight));
  Begin(fight);
}

Routine FightForDamage(Fight fight) {
  Run().SetHitDamageClear();
  PlaceBoss(fight);
  SetEnd(fight, Won(fight));
  BattleSteps::EndAtOwnerDeath({});  // what he has dealt stays, and the time runs on
  GiantBossBattleBarUIMgr->OnShowBestRecord(fight.BestDamage);
  UpdateManager::GetInstance().MonsterHitEvent.Add(
      {&*GiantBossBattleBarUIMgr, &GiantBossBattleBarUIManager::OnRequestRefreshUI});
  WorldEffectUIMgr->OnOpenBossWindowUI(2, MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(fight.SpawnKey));
  co_await Seconds(2);
  Begin(fight);
}

}  // namespace Tovalen
