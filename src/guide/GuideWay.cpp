#include "guide/GuideWay.h"

#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/enums/QuestEnums.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuidePointerUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

using enum QuestConditionTargetEnum;

struct Way {
  QuestConditionTargetEnum Target;
  std::string_view Entry;  // of a menu
  std::string_view Screen = {};  // one that no menu names
  std::string_view Tab = {};  // its button, where the screen opens with another one
};

constexpr Way Ways[] = {
    {Merge_Equip_Count, "EquipmentUI_Button"},
    {Equip_Upgrade_Count, "EquipmentUI_Button"},
    {Check_Equipment_Equip, "EquipmentUI_Button"},
    {Skill_Up_Count, "EquipmentUI_Button", "", "EquipmentInventoryUI/Tab_Button_Skill/Tab_Button"},
    {Class_Up_Count, "Class_Challenge"},
    {Gacha_Artifact_Count, "AbilityUI_Button", "", "AbilityInventoryUI/Tab_Button_Artifact/Tab_Button"},
    {Gacha_Equip_Count, "GachaUI_Button"},
    {Gacha_Skill_Count, "GachaUI_Button", "", "GachaInventoryUI/Tab_Button_Skill/Tab_Button"},
    {Gacha_Pet_Partner_Count, "GachaUI_Button", "", "GachaInventoryUI/Tab_Button_Partner/Tab_Button"},
    {Gold_Up_Atk_Count, "AbilityUI_Button"},
    {Gold_Up_Skill_Damage_Count, "AbilityUI_Button"},
    {Gold_Up_Smite_Count, "AbilityUI_Button"},
    {Gold_Up_Cri_Atk_Count, "AbilityUI_Button"},
    {Lv_Point_Up_Atk_Count, "AbilityUI_Button", "", "AbilityInventoryUI/Tab_Stat_Point_Button/Tab_Button"},
    {Roulette_Daily_Play_Count, "Button_Roulette"},
    {Content_General_Count, "", "GeneralBossUI"},
    {Content_Tower_Count, "", "ContentTowerUI"},
    {Content_Wanted_Count, "", "ContentWantedUI"},
    {Content_Dungeon_Count, "", "ContentDungeonUI"},
};

// None: the hand knows it.
const Way* FindWay() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || GuidePointerSystem::GetStrength() < 1) return nullptr;
  const auto way = std::ranges::find(Ways, quest->Condition_Target_Type, &Way::Target);
  return way == std::end(Ways) ? nullptr : way;
}

void Follow(const Way& way) {
  DialogueGuideUIMgr->OnGoOn();  // past what leads there
  if (!way.Entry.empty()) {
    MenuEntrySystem::OnGo(way.Entry);
    const Object* tab = way.Tab.empty() ? nullptr : FindOnScreen(way.Tab);
    if (tab && tab->IsActiveInHierarchy()) tab->Get<Button>()->Click.Run();  // a second tap has closed the screen
    return;
  }
  const UIManager& ui = UIManager::GetInstance();
  ui.AndroidBackButtonCloseSys->OnCloseAll();
  ui.Open(way.Screen);
}

}  // namespace

bool GuideWaySystem::IsAnywhere() {
  return FindWay() || GuidePointerUIMgr->Next();
}

void GuideWaySystem::OnGo() {
  if (const Way* way = FindWay()) return Follow(*way);
  if (const Object* next = GuidePointerSystem::GetTarget().Next) next->Get<Button>()->Click.Run();
}

}  // namespace Tovalen
