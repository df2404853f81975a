#include "common/ui/AlarmManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

using enum NewIconObjectEnum;

constexpr size_t AskedPerFrame = 6;

// They stand where the thing itself is done, or where the player comes by again and again.
constexpr NewIconObjectEnum StayWhenTouched[] = {
    GachaLevelRewardSkill,
    GachaLevelRewardEquipment,
    MainIconBlessingBuff,
    MainIconEventMaturingPot,
    MainIconEventWorldBoss,
    MainIconEventArena,
    MainIconMonsterHunt,
    MaturingPot_Section_DailyReward,
    MonsterHuntPassTab,
    MonsterHuntTechTreeTab,
    MonsterHuntBossTab,
    StagePassTab,
    LevelPassTab,
    MonsterPassTab,
    SummonPassTab,
    Ability_Gold_AttackStat,
    Ability_Gold_CriticalAttackPerStat,
    Ability_Gold_SkillDamagePerStat,
    Ability_Gold_SmitePerStat,
    Ability_Gold_GetExpPerStat,
    Ability_Gold_SuperCriticalAttackStat,
    Ability_Gold_HyperCriticalAttackStat,
    Ability_Stat_Point_AttackStat,
    Gacha_Tab_Equipment,
    Gacha_Tab_Skill,
    Gacha_Tab_Partner,
    Gacha_Tab_TreasureBox,
    World_Exploration_Button_Partner_Gear_Spawn,
    World_Exploration_Button_Pet_Spawn,
    World_Exploration_Button_Dragon_Egg_Spawn,
    Partner_Level_Up,
    Partner_Promotion,
    Partner_Gear_Slot_Weapon,
    Partner_Gear_Slot_Armor,
    Partner_Gear_Slot_Helmet,
    Partner_Gear_Slot_Boots,
    Partner_Gear_Enchant_Change_Button,
    Partner_Batch_Upgrade_Star_Tier,
    Equipment_Inventory_Tab_Main_Equipment,
    Equipment_Inventory_Tab_Weapon,
    Equipment_Inventory_Tab_Ring,
    Equipment_Inventory_Tab_Necklace,
    Equipment_Inventory_Tab_Bracelet,
    EquipEnchant_Upgrade_Button,
    Shop_Inventory_Tab_Term_Package,
    RankingDailyRewardButton,
    EventWorldBoss_Tab_Pass,
    EventArena_Tab_Pass,
    ExchangeTab_Dungeon,
    ExchangeTab_World_Boss,
    ExchangeTab_Partner,
    ExchangeTab_Monster_Hunt,
    ExchangeTab_Merge_Garden,
    ExchangeTab_Slot_Machine,
    ExchangeTab_Diamond,
    ExchangeTab_Arena,
    MergeGarden_Tab_Milestone,
    SlotMachine_Tab_Milestone,
    MonthlyDungeonMilestoneButton,
};

}  // namespace

AlarmManager::AlarmManager() : dots(static_cast<size_t>(std::ranges::distance(NamesOf<NewIconObjectEnum>()))) {}

void AlarmManager::LightWhile(NewIconObjectEnum dot, Question isDue) {
  Of(dot).Reasons.push_back(std::move(isDue));
}

void AlarmManager::LightWithAny(NewIconObjectEnum dot, std::vector<NewIconObjectEnum> others) {
  LightWhile(dot, [others = std::move(others)] {
    return std::ranges::any_of(others, [](NewIconObjectEnum other) { return Of(other).IsDue(); });
  });
}

void AlarmManager::DarkUntilOpen(NewIconObjectEnum dot, const Lock& lock) {
  Of(dot).Closed = lock;
}

bool AlarmManager::IsOn(NewIconObjectEnum dot) {
  return Of(dot).IsOn;
}

void AlarmManager::OnCheck(NewIconObjectEnum dot) {
  Of(dot).IsSeen = false;
  Of(dot).Ask();
}

void AlarmManager::OnShow(NewIconObjectEnum dot) {
  Of(dot).IsSeen = false;
  Of(dot).Set(true);
}

void AlarmManager::OnHide(NewIconObjectEnum dot) {
  Of(dot).Set(false);
}

void AlarmManager::OnTouch(NewIconObjectEnum dot) {
  if (std::ranges::find(StayWhenTouched, dot) != std::end(StayWhenTouched)) return;
  Of(dot).IsSeen = true;
  Of(dot).Set(false);
  if (dot == QuestButton) OnTouch(Quest_Daily_Tab);  // with which the screen opens
}

void AlarmManager::OnRemind() {
  for (Dot& dot : GetInstance().dots) dot.IsSeen = false;
  OnSomethingChanged();
}

void AlarmManager::OnSomethingChanged() {
  GetInstance().due = GetInstance().dots.size();
}

void AlarmManager::OnAddPlace(NewIconObjectEnum type, Object& place) {
  Dot& dot = Of(type);
  if (dot.Place == place) return;
  if (dot.Place) return CustomLog::ErrorStop("OnAddNewObject Duplicate Key " + std::string(NameOf(type)));
  dot.Place = place;
  place.SetActive(dot.IsOn);
  for (Object* above = place.Parent(); above; above = above->Parent()) {
    Button* button = above->Get<Button>();
    if (!button) continue;
    return button->Click.Add({&place, [type] { OnTouch(type); }});
  }
}

void AlarmManager::OnFrame() {
  if (!GetDataRealTime.IsPlaySceneLoadDone) return;
  for (size_t asked = 0; due > 0 && asked < AskedPerFrame; --due) {
    Dot& dot = dots[next];
    next = (next + 1) % dots.size();
    if (dot.Reasons.empty()) continue;
    ++asked;
    dot.Ask();
  }
}

bool AlarmManager::Dot::IsDue() const {
  if (!Closed.IsOpen()) return false;
  if (Reasons.empty()) return IsOn;
  return std::ranges::any_of(Reasons, [](const Question& isDue) { return isDue(); });
}

void AlarmManager::Dot::Ask() {
  const bool isDue = IsDue();
  if (!isDue) IsSeen = false;
  Set(isDue && !IsSeen);
}

void AlarmManager::Dot::Set(bool isOn) {
  IsOn = isOn;
  if (Place) Place->SetActive(isOn);
}

}  // namespace Tovalen
