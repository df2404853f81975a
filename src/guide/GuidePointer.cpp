#include "guide/GuidePointer.h"

#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "growth/Ability.h"
#include "guide/GuideQuest.h"
#include "stage/StageMode.h"
#include "stat/StatBattleData.h"

namespace Tovalen {
namespace {

using Keys = decltype(GuideQuestInfo::Command_Keys);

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

// The screen that lies over the middle of a button.
Object* CoverOf(Object& button) {
  const Vec2 middle = UIRect::Of(button)->ScreenRect().Center();
  const std::vector<Canvas*> shown = Canvas::Shown();
  for (auto canvas = shown.rbegin(); canvas != shown.rend(); ++canvas) {
    Object& screen = (*canvas)->GetObject();
    if (button.IsWithin(screen)) return nullptr;
    if (std::ranges::find(OwnScreens, screen.Name) != std::end(OwnScreens)) continue;
    if ((*canvas)->Place().Hit(middle, {})) return &screen;
  }
  return nullptr;
}

Object* FindShown(std::string_view path) {
  Object* button = FindOnScreen(path);
  return button && button->IsActiveInHierarchy() ? button : nullptr;
}

Object* FindFree(std::string_view path) {
  Object* button = FindShown(path);
  return button && !CoverOf(*button) ? button : nullptr;
}

Object* CloseButtonOf(Object& screen) {
  Object* found = nullptr;
  screen.Visit([&](Object& object) {
    const bool isClose = object.Get<Button>() && object.Name.find("Close") != std::string::npos;
    if (isClose && object.IsActiveInHierarchy()) found = &object;
  });
  return found;
}

// The button, or what closes the window over it.
Object* WayTo(std::string_view path) {
  Object* button = FindShown(path);
  Object* cover = button ? CoverOf(*button) : nullptr;
  return cover ? CloseButtonOf(*cover) : button;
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

// Gold makes the hero stronger; what is left then is to fight for more of it.
GuidePointerSystem::Target LeadToBoss(const Keys& touches) {
  const bool wasTried = Play().TriedDamage > 0;
  if (wasTried && Upgrade::Check(GoldAbility, "Ability_Gold_AttackStat") == UpgradeState::Possible) {
    return {Lead(GuideQuestSTO::GetInstance().GrowthTouches, 0).Next};
  }
  return Damage() < Play().TriedDamage * EnoughGrowth ? GuidePointerSystem::Target() : Lead(touches, Play().StepsDone);
}

}  // namespace

GuidePointerSystem::Target GuidePointerSystem::GetTarget() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || !PlayedMode().IsFarmed) return {};
  if (GuideQuestCheckSystem::IsGuideQuestGoal()) return {WayTo(Bar)};
  const bool isBoss = quest->Condition_Target_Type == QuestConditionTargetEnum::Stage_Clear_Index_No;
  return isBoss ? LeadToBoss(quest->Command_Keys) : Lead(quest->Command_Keys, Play().StepsDone);
}

void GuidePointerSystem::OnStepDone(int step) {
  Play().StepsDone = std::max(Play().StepsDone, static_cast<size_t>(step + 1));
  Play().TriedDamage = Damage();
}

}  // namespace Tovalen
