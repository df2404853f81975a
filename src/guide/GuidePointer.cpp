#include "guide/GuidePointer.h"

#include "common/ui/UIBase.h"
#include "common/ui/UIManager.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "growth/Ability.h"
#include "guide/GuideQuest.h"
#include "skill/SkillGrowth.h"
#include "stage/StageMode.h"
#include "stat/StatBattleData.h"

namespace Tovalen {
namespace {

using Keys = std::vector<std::string>;

constexpr double EnoughGrowth = 1.25;  // in damage, before a boss is worth another try
constexpr std::string_view Bar = "GuideQuestUI/Button_Check";
constexpr std::string_view OwnScreens[] = {"GuidePointerUI", "DialogueGuideUI"};  // they keep out of the way

GuideQuestPlay& Play() {
  return GuideQuestManager::GetInstance().Play;
}

double Damage() {
  return StatBattleDataSystem::GetPlayerNormalBattleData().NormalDamage;
}

std::string_view PathOf(std::string_view touchKey) {
  return GuideQuestSTO::GetInstance().GuideTouchDic.at(touchKey).Button;
}

std::string_view ScreenOf(std::string_view touchKey) {
  const std::string_view path = PathOf(touchKey);
  return path.substr(0, path.find('/'));
}

// The screens that lie over the middle of a button, the topmost first.
std::vector<Object*> CoversOf(Object& button) {
  const Vec2 middle = UIRect::Of(button)->ScreenRect().Center();
  const std::vector<Canvas*> shown = Canvas::Shown();
  std::vector<Object*> covers;
  for (auto canvas = shown.rbegin(); canvas != shown.rend(); ++canvas) {
    Object& screen = (*canvas)->GetObject();
    if (button.IsWithin(screen)) break;
    const bool isOwn = std::ranges::find(OwnScreens, screen.Name) != std::end(OwnScreens);
    if (!isOwn && (*canvas)->Place().Hit(middle, {})) covers.push_back(&screen);
  }
  return covers;
}

Object* FindShown(std::string_view path) {
  const UIBase* screen = UIManager::GetInstance().Find(path.substr(0, path.find('/')));
  if (!screen || !screen->GetObject().IsActiveInHierarchy()) return nullptr;
  Object* button = FindOnScreen(path);
  return button && button->IsActiveInHierarchy() ? button : nullptr;
}

Object* FindFree(std::string_view path) {
  Object* button = FindShown(path);
  return button && CoversOf(*button).empty() ? button : nullptr;
}

Object* CloseButtonOf(Object& screen) {
  Object* found = nullptr;
  screen.Visit([&](Object& object) {
    const bool isClose = object.Get<Button>() && object.Name.find("Close") != std::string::npos;
    if (isClose && object.IsActiveInHierarchy()) found = &object;
  });
  return found;
}

// The button, or what closes the windows over it.
Object* WayTo(std::string_view path) {
  Object* button = FindShown(path);
  if (!button) return nullptr;
  const std::vector<Object*> covers = CoversOf(*button);
  for (Object* screen : covers) {
    Object* close = CloseButtonOf(*screen);
    if (close && CoversOf(*close).empty()) return close;
  }
  return covers.empty() ? button : nullptr;
}

// The farthest touch that a finger can reach. Of those on one screen, the first that wasn't done yet.
int StepAt(const Keys& touches, int done) {
  int step = static_cast<int>(touches.size()) - 1;
  while (step >= 0 && !FindFree(PathOf(touches[step]))) --step;
  while (step > done && ScreenOf(touches[step - 1]) == ScreenOf(touches[step]) && FindFree(PathOf(touches[step - 1]))) {
    --step;
  }
  return step;
}

GuidePointerSystem::Target Lead(const Keys& touches, size_t done) {
  if (touches.empty()) return {};
  const int step = StepAt(touches, static_cast<int>(done));
  if (step < 0) return {WayTo(PathOf(touches[0]))};
  return {FindShown(PathOf(touches[step])), step};
}

bool IsAttackForSale() {
  return Upgrade::Check(GoldAbility, "Ability_Gold_AttackStat") == UpgradeState::Possible;
}

template <bool (*IsPossible)(ItemTypeEnum)>
bool OfAnyKind() {
  return std::ranges::any_of(EquipmentInfoSystem::Kinds, IsPossible);
}

// What makes a hero stronger whom a boss has beaten, as long as there is something of it to do.
struct Growth {
  bool (*IsPossible)();
  Keys Touches;
};
const Growth Growths[] = {
    {&AbilityCheckSystem::IsStatPointLeft, {"T_Global_Ability", "T_Ability_Tab_Level", "T_Ability_Level_Atk"}},
    {&IsAttackForSale, {"T_Global_Ability", "T_Ability_Gold_Atk"}},
    {&OfAnyKind<&EquipmentMergeSystem::IsPossibleMergeEvenOne>,
     {"T_Global_Gacha", "T_Gacha_Equipment_Section_Batch_Merge"}},
    {&OfAnyKind<&EquipmentEquipSystem::IsBetterItemOwned>, {"T_Global_Gacha", "T_Gacha_Equipment_Section_Batch_Equip"}},
    {&SkillCheckSystem::IsPossibleUpgradeOrMerge,
     {"T_Global_Equipment", "T_Equipment_Tab_Skill", "T_Skill_Batch_Merge"}},
};

GuidePointerSystem::Target LeadToBoss(const Keys& touches) {
  if (Play().TriedDamage > 0) {
    const auto growth = std::ranges::find_if(Growths, [](const Growth& way) { return way.IsPossible(); });
    if (growth != std::end(Growths)) return {Lead(growth->Touches, growth->Touches.size()).Next};
  }
  return Damage() < Play().TriedDamage * EnoughGrowth ? GuidePointerSystem::Target() : Lead(touches, Play().StepsDone);
}

}  // namespace

GuidePointerSystem::Target GuidePointerSystem::GetTarget() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || (!PlayedMode().IsFarmed && !PlayedMode().IsStageLadder)) return {};
  if (GuideQuestCheckSystem::IsGuideQuestGoal()) return {WayTo(Bar)};
  const bool isBoss = GuideQuestInfoSystem::IsBoss(*quest);
  const Keys touches(quest->Command_Keys.begin(), quest->Command_Keys.end());
  return isBoss ? LeadToBoss(touches) : Lead(touches, Play().StepsDone);
}

void GuidePointerSystem::OnStepDone(int step) {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  const size_t done = static_cast<size_t>(step + 1);
  Play().StepsDone = std::max(Play().StepsDone, done);
  if (quest && done == quest->Command_Keys.size()) Play().TriedDamage = Damage();
}

void GuidePointerSystem::OnPassNeedlessSteps() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || quest->Condition_Target_Type != QuestConditionTargetEnum::Touch) return;
  const auto [next, step] = GetTarget();
  if (step != NoStep && !next->Get<Button>()->Interactable) OnStepDone(step);
}

}  // namespace Tovalen
