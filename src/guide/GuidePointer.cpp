#include "guide/GuidePointer.h"

#include "ad/ui/AdFilmUI.h"
#include "common/CustomLog.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/UIManager.h"
#include "data/enums/QuestEnums.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "gacha/Gacha.h"
#include "gacha/PetSummon.h"
#include "guide/GrowthWays.h"
#include "guide/GuideQuest.h"
#include "stage/MainStageBoss.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using Keys = std::vector<std::string>;

constexpr std::string_view Bar = "GuideQuestUI/Button_Check";
// In the path of a button: one of several rows.
constexpr std::string_view Growing = "[?]", Ready = "[!]", Fed = "[+]", Gift = "[*]";
constexpr std::string_view OwnScreens[] = {"GuidePointerUI", "DialogueGuideUI"};  // they keep out of the way

GuideQuestPlay& Play() {
  return GuideQuestManager::GetInstance().Play;
}

// Blank, which leads nowhere, for a touch that a published table lacks.
std::string_view PathOf(std::string_view touchKey) {
  if (const GuideTouchInfo* touch = GuideQuestSTO::GetInstance().GuideTouchDic.Find(touchKey)) return touch->Button;
  CustomLog::ErrorStop("GuideTouchDic lacks " + std::string(touchKey));
  return {};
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
    if (std::ranges::find(OwnScreens, screen.Name) != std::end(OwnScreens)) continue;
    (*canvas)->Place().Frame();  // sees to its layout, also before it is drawn
    if ((*canvas)->Place().Hit(middle, {})) covers.push_back(&screen);
  }
  return covers;
}

bool IsMarked(Object& row, std::string_view mark) {
  const Object* found = row.Find(mark);
  return found && found->IsActive();
}

bool CanBePressed(const Object* object) {
  const Button* button = object ? object->Get<Button>() : nullptr;
  return button && button->CanBePressed();
}

// Of the rows with one name, the first that shows a green arrow, whose button can be pressed, whose level can rise or that
// shows a red dot, as the mark says; else the first.
Object* FindInRows(std::string_view path, size_t mark) {
  const std::string_view kind = path.substr(mark, Growing.size());
  const std::string row(path.substr(0, mark)), button(path.substr(mark + Growing.size()));
  Object* atHome = nullptr;  // partners who come along are fed first
  for (int i = 0;; ++i) {
    const std::string name = row + '[' + std::to_string(i) + ']';
    Object* found = FindOnScreen(name);
    if (!found || !found->IsActiveInHierarchy()) return atHome ? atHome : FindOnScreen(row + "[0]" + button);
    Object* press = FindOnScreen(name + button);
    const bool isIt = kind == Growing ? IsMarked(*found, "Get_Grow")
                      : kind == Fed   ? IsMarked(*found, "Get_New_Icon_Level_Upgrade_Layer")
                      : kind == Gift  ? IsMarked(*found, "Get_Dot")
                                      : CanBePressed(press);
    if (!isIt) continue;
    if (kind != Fed || IsMarked(*found, "Get_Equip")) return press;
    if (!atHome) atHome = press;
  }
}

Object* FindShown(std::string_view path) {
  const UIBase* screen = UIManager::GetInstance().Find(path.substr(0, path.find('/')));
  if (!screen || !screen->GetObject().IsActiveInHierarchy()) return nullptr;
  if (path.find('/') == path.npos) {
    const auto* guided = dynamic_cast<const GuidedUI*>(screen);
    return guided ? guided->FindNextPress() : nullptr;
  }
  const size_t mark = std::min({path.find(Growing), path.find(Ready), path.find(Fed), path.find(Gift)});
  Object* button = mark == path.npos ? FindOnScreen(path) : FindInRows(path, mark);
  if (!button || !button->IsActiveInHierarchy()) return nullptr;
  if (button->Get<Button>()) return button;
  CustomLog::ErrorStop("The guide can't point at " + std::string(path) + ": it is no button");
  return nullptr;
}

Object* FindFree(std::string_view path) {
  Object* button = FindShown(path);
  return button && CoversOf(*button).empty() ? button : nullptr;
}

// What opens by itself to give something: nobody is led past the gift.
Object* GiftButtonOf(const Object& screen) {
  constexpr std::string_view gifts[] = {"RotationAttendanceUI", "AttendanceSevenDayUI"};
  if (std::ranges::find(gifts, screen.Name) == std::end(gifts)) return nullptr;
  Object* accept = FindOnScreen(screen.Name + "/Accept_Button");
  return accept && accept->Get<Button>()->Interactable ? accept : nullptr;
}

Object* CloseButtonOf(Object& screen) {
  if (Object* gift = GiftButtonOf(screen)) return gift;
  Object* found = nullptr;
  screen.Visit([&](Object& object) {
    const bool isNamedSo = object.Name.find("Close") != std::string::npos || object.Name == "Button_Cancel" ||
                           object.Name == "Back_Wall_Button";
    const bool isClose = object.Get<Button>() && isNamedSo;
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

bool IsChosenTab(const Object& button) {
  const Tabs* tabs = button.GetInParents<Tabs>();
  return tabs && button.IsWithin(tabs->EntryAt(tabs->Chosen()));
}

// The farthest touch that a finger can reach. Of those on one screen, the first that wasn't done yet.
int StepAt(const Keys& touches, int done) {
  int step = static_cast<int>(touches.size()) - 1;
  while (step >= 0 && !FindFree(PathOf(touches[step]))) --step;
  for (; step > done && ScreenOf(touches[step - 1]) == ScreenOf(touches[step]); --step) {
    const Object* earlier = FindFree(PathOf(touches[step - 1]));
    if (!earlier || IsChosenTab(*earlier)) break;
  }
  return step;
}

GuidePointerSystem::Target Lead(const Keys& touches, size_t done) {
  if (touches.empty()) return {};
  const int step = StepAt(touches, static_cast<int>(done));
  int reached = static_cast<int>(touches.size()) - 1;
  while (reached > 0 && !FindShown(PathOf(touches[reached]))) --reached;
  const std::string_view covered = PathOf(touches[reached]);  // only by a window
  if (reached > step && !FindFree(covered)) {
    if (Object* out = WayTo(covered)) return {out};
  }
  if (step < 0) return {};
  return {FindShown(PathOf(touches[step])), step};
}

// Stones that are too few for one piece do for another: the way goes on over the tab of that one.
GuidePointerSystem::Target PastDearGear(const GuidePointerSystem::Target& way, const GuideQuestInfo& quest) {
  if (!way.Next || way.Next != FindShown(PathOf("T_Equipment_Enchant"))) return way;
  const Tabs& tabs =
      *EquipmentInventoryUIMgr->ObjectOf(EquipmentInventoryUIManager::GetObjectEnum::Get_Tabs).Get<Tabs>();
  const double done = GuideQuestInfoSystem::GetCurrentCount(Play().QuestKey, quest);
  const int left = std::max(static_cast<int>(quest.Conditon_Count - done), 1);
  Object* other = nullptr;
  for (const ItemTypeEnum kind : EquipmentInfoSystem::Kinds) {
    if (!GrowthWays::IsToEnchant(kind, left)) continue;
    Object* tab = FindOnScreen("EquipmentInventoryUI/Button_Sub_Tab_" + std::string(NameOf(kind)));
    if (tab == &tabs.EntryAt(tabs.Chosen())) return way;
    if (!other) other = tab;
  }
  return {other, GuidePointerSystem::GrowthStep};
}

bool IsDetour(const GuidedUI& screen, const GrowthWay& growth) {
  return screen.LeadsIntoFight() && ScreenOf(growth.Touches.back()) != screen.GetObject().Name;
}

GuidePointerSystem::Target LeadTo(const GrowthWay& growth) {
  const auto [next, step, place] = Lead(growth.Touches, growth.Touches.size());
  const auto* screen = next ? next->GetInParents<GuidedUI>() : nullptr;
  if (Object* press = screen && !IsDetour(*screen, growth) ? screen->FindNextPress() : nullptr) {
    return {press, GuidePointerSystem::GrowthStep, growth.Place};
  }
  return {next, step == GuidePointerSystem::NoStep ? step : GuidePointerSystem::GrowthStep, growth.Place};
}

// Off the ladder first.
GuidePointerSystem::Target LeadOut(const GrowthWay& outing) {
  if (!PlayedMode().IsStageLadder) return LeadTo(outing);
  return {Lead({"T_Battle_Exit"}, 0).Next, GuidePointerSystem::GrowthStep, outing.Place};
}

// Out of the windows; nowhere for who is there.
GuidePointerSystem::Target BackToPlay() {
  return {FindFree(Bar) ? nullptr : WayTo(Bar)};
}

StageEnum FightOf(const GuideQuestInfo& quest) {
  return GuideQuestInfoSystem::GetFight(Play().QuestKey, quest);
}

// Nobody is called away from a boss who is about to fall, or so late that it looks like a defeat; the next one comes soon
// enough. Who leaves already isn't asked to again.
bool IsTooGoodToLeave(const Object* next) {
  constexpr float half = 0.5f;
  return next && next == FindShown(PathOf("T_Battle_Exit")) && PlayedMode().IsStageLadder &&
         (!next->Get<Button>()->Interactable || StageManager::GetInstance().MainStageBossPlaySys->GetHpLeft() < half ||
          StageDefeatSystem::IsTried());
}

// The way to what makes the hero stronger, whom the quest's boss would beat again. Nothing: he tries his luck.
std::optional<GuidePointerSystem::Target> WayToGrow(double strength) {
  if (const GrowthWay* growth = GrowthWays::Next()) return LeadTo(*growth);
  // The bosses of the stages pay well.
  if (StageDefeatSystem::GetStrength(StageEnum::MainBoss) >= 1) return Lead({"T_Stage_Info_Next_Stage_Button"}, 0);
  if (const GrowthWay* pastime = GrowthWays::NextPastime()) return LeadTo(*pastime);
  if (strength < GuidePointerSystem::Nearly) return BackToPlay();  // where the bar says that nothing is left
  return std::nullopt;
}

bool IsDoneOnLadder(const GuideQuestInfo& quest) {
  return quest.Condition_Target_Type == QuestConditionTargetEnum::Stage_Clear_Index_No;
}

// The quest asks for a draw that can't be paid yet.
bool IsDrawTooDear(const GuideQuestInfo& quest) {
  switch (quest.Condition_Target_Type) {
    case QuestConditionTargetEnum::Gacha_Pet_Partner_Count:
      return !PetSummonCheckSystem::IsPossibleFewPartners();
    case QuestConditionTargetEnum::Gacha_Equip_Count:
      return !ItemGachaCheckSystem::IsPossibleGachaPlay("Item_Gacha_Equipment", GachaCountEnum::Type1);
    case QuestConditionTargetEnum::Gacha_Skill_Count:
      return !ItemGachaCheckSystem::IsPossibleGachaPlay("Item_Gacha_Skill", GachaCountEnum::Type1);
    default:
      return false;
  }
}

GuidePointerSystem::Target WayOfQuest(const GuideQuestInfo& quest) {
  return PastDearGear(Lead({quest.Command_Keys.begin(), quest.Command_Keys.end()}, Play().StepsDone), quest);
}

// What comes before the way that the quest leads; none: nothing.
const GrowthWay* GrowthBefore(const GuideQuestInfo& quest, const GuidePointerSystem::Target& way) {
  // Who has to wait makes the fight shorter.
  if (PlayedMode().IsStageLadder && !way.Next) return GrowthWays::NextWhileClimbing();
  if (!PlayedMode().IsStageLadder && IsDrawTooDear(quest)) {  // what it costs comes with all else that there is to do
    const GrowthWay* next = GrowthWays::NextWithoutDiamonds();
    return next ? next : GrowthWays::NextPastime();
  }
  // Before he sets out for a fight elsewhere, the hero grows by all that takes no diamonds: most fights are won without
  // them. Who lost there knows what he needed, and who is at its place goes on.
  constexpr int menu = 1;  // the last step before its own screens
  const StageEnum fight = FightOf(quest);
  const bool isSettingOut = ModeOf(fight).IsOfPlace() && !StageDefeatSystem::IsBeaten(fight) && way.Step <= menu;
  if (isSettingOut) return GrowthWays::NextWithoutDiamonds();
  const bool isLeavingHome =
      IsDoneOnLadder(quest) && !PlayedMode().IsStageLadder && GrowthWays::IsPastFirstDailyQuest();
  return isLeavingHome ? GrowthWays::NextBeforeLeavingHome() : nullptr;
}

}  // namespace

GuidePointerSystem::Target GuidePointerSystem::GetTarget() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  const bool isOnLadder = PlayedMode().IsStageLadder;
  const bool isWatching = AdFilmUIMgr.IsOpen() || UIManager::GetInstance().Show.IsRunning();
  if (!quest || isWatching || (!PlayedMode().IsFarmed && !isOnLadder)) return {};
  if (GuideQuestCheckSystem::IsGuideQuestGoal()) return {WayTo(Bar)};
  const double strength = GetStrength();
  if (!isOnLadder && strength < 1) {
    if (const std::optional<Target> growth = WayToGrow(strength)) return *growth;
  }
  // Other quests lead off the ladder, but not to a boss who would win again.
  const bool isStaying = isOnLadder && (IsDoneOnLadder(*quest) || strength < 1 || IsDrawTooDear(*quest));
  const Target way = isStaying ? Target{} : WayOfQuest(*quest);
  if (const GrowthWay* growth = GrowthBefore(*quest, way)) return LeadTo(*growth);
  if (IsDoneOnLadder(*quest) && GuideQuestManager::GetInstance().Pause.IsDue()) {
    const GrowthWay* outing = GrowthWays::NextOuting();
    const Target out = outing ? LeadOut(*outing) : Target{};
    if (out.Next) return IsTooGoodToLeave(out.Next) ? Target{} : out;
  }
  if (IsTooGoodToLeave(way.Next)) return {};
  return way.Next ? way : BackToPlay();
}

bool GuidePointerSystem::IsShown(std::string_view touchKey) {
  return FindShown(PathOf(touchKey));
}

double GuidePointerSystem::GetStrength() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  return quest ? StageDefeatSystem::GetStrength(FightOf(*quest)) : 1;
}

void GuidePointerSystem::OnStepDone(int step) {
  if (step >= 0) Play().StepsDone = std::max(Play().StepsDone, static_cast<size_t>(step) + 1);
}

void GuidePointerSystem::OnPassNeedlessSteps() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || quest->Condition_Target_Type != QuestConditionTargetEnum::Touch) return;
  const auto [next, step, place] = GetTarget();
  if (step != NoStep && !next->Get<Button>()->Interactable) OnStepDone(step);
}

}  // namespace Tovalen
