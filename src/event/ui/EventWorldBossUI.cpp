#include "event/ui/EventWorldBossUI.h"

#include "common/ui/AlarmManager.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "event/WorldBoss.h"
#include "monster/MonsterInfo.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

EventScreen<EventWorldBossUIManager> EventWorldBossUIMgr{"EventWorldBossUI", EventEnum::World_Boss};

EventWorldBossUIManager::EventWorldBossUIManager()
    : ContestPage(WorldBossContest, {.FightTab = "Lang_Event_World_Boss_UI_Button_Tab_Main",
                                     .Help = HelpKeyEnum::Help_World_Boss,
                                     .RankingTab = "Tab_World_Boss",
                                     .Barn = ExchangeCategoryEnum::WorldBoss,
                                     .PassDot = NewIconObjectEnum::EventWorldBoss_Tab_Pass}) {}

void EventWorldBossUIManager::OnGameStart() {
  ContestPage::OnGameStart(WorldBossContest, NewIconObjectEnum::EventWorldBoss_Tab_Pass,
                           NewIconObjectEnum::MainIconEventWorldBoss);
  MenuEntrySystem::ShowWhile("Event_World_Boss", [] { return !WorldBossContest.GetSeason().empty(); });
  MenuEntrySystem::DotWhile("Event_World_Boss", &IsDue);
}

bool EventWorldBossUIManager::IsDue() {
  return ContestPage::IsDue(WorldBossContest);
}

void EventWorldBossUIManager::OnInit() {
  ContestPage::OnInit();
  ButtonOf(ButtonEnum::Button_Challenge).Click.Add(&StageWorldBossPlaySystem::OnEnter);
  ButtonOf(ButtonEnum::Button_Quick_Challenge).Click.Add(this, [this] {
    if (EventWorldBossRewardSystem::OnQuickChallenge()) OnRefreshUI();
  });
}

void EventWorldBossUIManager::OnRefreshUI() {
  ContestPage::OnRefreshUI();
  const EventWorldBossInfo* boss = EventWorldBossInfoSystem::GetWorldBossInfoOrNull();
  if (!boss) return;
  ShowScene(boss->Scene);
  TextOf(TextEnum::Set_Boss_Name).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(boss->Boss_Spawn_Key));
  TextOf(TextEnum::Set_Total_Record).SetText(GetWord::ShortNumber(EventWorldBossRecordSystem::GetBestDamage()));
  TextOf(TextEnum::Set_Season_Damage)
      .SetText(GetWord::Key("Lang_Event_World_Boss_Season_Damage_N",
                            {GetWord::ShortNumber(EventWorldBossRecordSystem::GetSeasonDamage())}));
}

void EventWorldBossUIManager::ShowFights() {
  ContestPage::ShowFights();
  ButtonOf(ButtonEnum::Button_Challenge).SetStyle(WorldBossContest.CanFight() ? "gold" : "off");  // they tell why
  ButtonOf(ButtonEnum::Button_Quick_Challenge).SetStyle(EventWorldBossRewardSystem::IsQuickPossible() ? "blue" : "off");
}

// A season keeps its scene to the end.
void EventWorldBossUIManager::ShowScene(std::string_view key) {
  const ScenePlan* scene = FindScene(key);
  if (!scene || key == shownScene) return;
  shownScene = key;
  ObjectOf(GetObjectEnum::Get_Scene).DestroyChildren();
  BuildScene(*scene, ObjectOf(GetObjectEnum::Get_Scene));
}

}  // namespace Tovalen
