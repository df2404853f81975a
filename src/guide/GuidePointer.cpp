#include "guide/GuidePointer.h"

#include "ad/ui/AdFilmUI.h"
#include "buff/Blessing.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/open/CheckOpen.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/UIBase.h"
#include "common/ui/UIManager.h"
#include "content/Dungeon.h"
#include "data/enums/QuestEnums.h"
#include "data/tables/BlessingBuffSTO.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/SkillSTO.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Styles.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "equipment/Equipment.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "event/attendance/AttendanceLoginDay.h"
#include "gacha/FreeDraws.h"
#include "gacha/Gacha.h"
#include "gacha/PetSummon.h"
#include "growth/Ability.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "growth/ui/AbilityListUI.h"
#include "guide/GuideQuest.h"
#include "minigame/SpinRoulette.h"
#include "partner/Partner.h"
#include "quest/Quests.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillSlots.h"
#include "stage/StageCollection.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "stat/StatBattleData.h"
#include "treasure/TreasureBox.h"

namespace Tovalen {
namespace {

using Keys = std::vector<std::string>;

constexpr std::string_view Bar = "GuideQuestUI/Button_Check";
// In the path of a button: one of several rows.
constexpr std::string_view Growing = "[?]", Ready = "[!]", Idle = "[-]";
constexpr std::string_view OwnScreens[] = {"GuidePointerUI", "DialogueGuideUI"};  // they keep out of the way

GuideQuestPlay& Play() {
  return GuideQuestManager::GetInstance().Play;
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
    if (std::ranges::find(OwnScreens, screen.Name) != std::end(OwnScreens)) continue;
    (*canvas)->Place().Frame();  // sees to its layout, also before it is drawn
    if ((*canvas)->Place().Hit(middle, {})) covers.push_back(&screen);
  }
  return covers;
}

// Of the rows with one name, the first that shows a green arrow, whose button can be pressed or that has no tick yet, as the
// mark says; else the first.
Object* FindInRows(std::string_view path, size_t mark) {
  const std::string_view kind = path.substr(mark, Growing.size());
  const std::string row(path.substr(0, mark)), button(path.substr(mark + Growing.size()));
  for (int i = 0;; ++i) {
    const std::string name = row + '[' + std::to_string(i) + ']';
    Object* found = FindOnScreen(name);
    if (!found || !found->IsActiveInHierarchy()) return FindOnScreen(row + "[0]" + button);
    Object* press = FindOnScreen(name + button);
    const bool isIt = kind == Growing ? found->Find("Get_Grow")->IsActive()
                      : kind == Idle  ? !found->Find("Get_Equip")->IsActive()
                                      : press->Get<Button>()->CanBePressed();
    if (isIt) return press;
  }
}

Object* FindShown(std::string_view path) {
  const UIBase* screen = UIManager::GetInstance().Find(path.substr(0, path.find('/')));
  if (!screen || !screen->GetObject().IsActiveInHierarchy()) return nullptr;
  const size_t mark = std::min({path.find(Growing), path.find(Ready), path.find(Idle)});
  Object* button = mark == path.npos ? FindOnScreen(path) : FindInRows(path, mark);
  return button && button->IsActiveInHierarchy() ? button : nullptr;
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
    const bool isNamedSo = object.Name.find("Close") != std::string::npos || object.Name == "Button_Cancel";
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

// --- Who was beaten grows, by what the red dots know ---

using Draw = ItemGachaCheckSystem;

constexpr std::string_view Gear = "Item_Gacha_Equipment", Skills = "Item_Gacha_Skill",
                           GoldDungeon = "Content_Dungeon_Gold";

constexpr double EnoughGrowth = 1.25, SomeGrowth = 1.1;  // in damage, before a boss is worth another try

// By how much the hero has grown since a boss has beaten him there.
double GrownSinceDefeat(StageEnum there) {
  const double then = StageDefeatSystem::GetDamage(there);
  return then > 0 ? StatBattleDataSystem::GetPlayerNormalBattleData().NormalDamage / then : EnoughGrowth;
}

template <NewIconObjectEnum Dot>
bool IsDue() {
  return AlarmManager::IsDue(Dot);
}

template <bool (*IsPossible)(ItemTypeEnum)>
bool OfAnyKind() {
  return std::ranges::any_of(EquipmentInfoSystem::Kinds, IsPossible);
}

bool IsSkillIdle() {
  const int preset = SkillPresetSystem::GetCurrentPresetNumber();
  return SkillActiveSlotSystem::IsHaveEmptySlot(preset) &&
         std::ranges::any_of(SkillSTO::GetInstance().ActiveDic, [preset](const auto& skill) {
           return SkillCheckSystem::IsGet(skill.Key) && !SkillActiveSlotSystem::IsAlreadyEquip(skill.Key, preset);
         });
}

// Nobody is called for a single level; who is there already buys each.
bool IsGoldToSpend() {
  return AbilityCheckSystem::IsGoldWorthAVisit() ||
         (AbilityInventoryUIMgr.IsOpen() &&
          Upgrade::Check(GoldAbility, "Ability_Gold_AttackStat") == UpgradeState::Possible);
}

bool IsToEnchant(ItemTypeEnum kind, int levels = 1) {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
  return !worn.empty() && Upgrade::Check(EquipmentEnchant, worn, levels) == UpgradeState::Possible;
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
    if (!IsToEnchant(kind, left)) continue;
    Object* tab = FindOnScreen("EquipmentInventoryUI/Button_Sub_Tab_" + std::string(NameOf(kind)));
    if (tab == &tabs.EntryAt(tabs.Chosen())) return way;
    if (!other) other = tab;
  }
  return {other, GuidePointerSystem::GrowthStep};
}

// On the campaign's map the way goes on from stop to stop.
GuidePointerSystem::Target OnTheRoad(const GuidePointerSystem::Target& way) {
  if (!way.Next || way.Next != FindShown(PathOf("T_Campaign_Stop"))) return way;
  Object* next = CampaignMapUIMgr->FindNextPress();
  return next ? GuidePointerSystem::Target{next, way.Step} : way;
}

bool IsGoldDungeonReady() {
  return DungeonCheckSystem::IsVerifiedClassLevelCondition(GoldDungeon) &&
         DungeonCheckSystem::Visits(GoldDungeon).IsReady();
}

// Each chapter pays more than the last one: nobody sweeps while the next lies below his stage.
bool IsGoldDungeonToClimb() {
  const int next = DungeonInfoSystem::GetPlayChapterIndex(GoldDungeon);
  return IsGoldDungeonReady() && DungeonRecordSystem::GetLastClearChapterIndex(GoldDungeon) < next &&
         DungeonInfoSystem::GetChapterInfo(GoldDungeon, next)->Stage_Level <= StageInfoSystem::GetLastPlayStage() &&
         GrownSinceDefeat(StageEnum::Dungeon) >= EnoughGrowth;
}

bool IsGoldDungeonToSweep() {
  return DungeonRecordSystem::GetLastClearChapterIndex(GoldDungeon) > 0 && IsGoldDungeonReady();
}

// A quest of the guide asks for the first daily quest, which must still be there then. Until that one the guide has a pace
// of its own.
bool IsPastFirstDailyQuest() {
  return GuideQuestCheckSystem::IsGuideQuestClearAndClaimed("G_0150");
}

bool IsDailyQuestToClaim() {
  return IsPastFirstDailyQuest() && Claim::IsPossibleEvenOne(DailyQuests.Claims);
}

bool IsBlessingOff() {
  return CheckOpen::IsContentOpen("Blessing_Buff") &&
         !std::ranges::all_of(BlessingBuffSTO::GetInstance().BlessingBuffInfoDic.Keys(),
                              &BuffBlessingCheckSystem::IsUseBuff);
}

bool IsTimeBoxFull() {
  return CheckOpen::IsContentOpen("Gacha_Tab_Treasure_Box") &&
         std::ranges::any_of(TreasureBoxTimeSystem::GetBoxKeys(), [](const std::string& box) {
           return TreasureBoxTimeSystem::GetState(box) == TreasureBoxTimeSystem::State::Full;
         });
}

// The same button also sends a partner away.
bool IsChosenPartnerIdle() {
  const std::string chosen = PartnerContainerRecordSystem::GetSelectedPartnerKey();
  return PartnerCheckSystem::IsAnyPartnerIdle() && PartnerCheckSystem::IsGetPartner(chosen) &&
         !PartnerCheckSystem::IsEquipPartner(chosen);
}

struct Growth {
  bool (*IsPossible)();
  Keys Touches;
  bool IsAtHomeOnly = false;  // a fight hides the way there
};
// What costs nothing comes first, diamonds last.
const Growth Growths[] = {
    {&IsDue<NewIconObjectEnum::MainIconPostBox>, {"T_Main_Icon_Post", "T_Post_All_Claim"}, true},
    {&AttendanceLoginDayCheckSystem::IsPossibleClaimRewardEvenOne,
     {"T_Main_Icon_Login_Days", "T_Login_Days_Claim"},
     true},
    {&IsDailyQuestToClaim, {"T_Stage_Info_Quest_Button", "T_Quest_All_Claim"}, true},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Treasure_Box") && TreasureBoxStageSystem::IsAnyOwned(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Treasure_Box", "T_Treasure_Box_Open"},
     true},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PetSummonCheckSystem::IsPossibleFewPartners(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Type1"}},
    {&IsChosenPartnerIdle, {"T_Global_Partner", "T_Partner_Idle", "T_Partner_Equip_Button"}},
    {&PartnerCheckSystem::IsAnyPartnerIdle, {"T_Global_Partner", "T_Partner_Idle"}},
    {&ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Free"}},
    {&OfAnyKind<&EquipmentMergeSystem::IsPossibleMergeEvenOne>,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Section_Batch_Merge"}},
    {&OfAnyKind<&EquipmentEquipSystem::IsBetterItemOwned>,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Section_Batch_Equip"}},
    {&IsSkillIdle, {"T_Global_Equipment", "T_Equipment_Tab_Skill", "T_Skill_Equip_Button", "T_Skill_Equip_First"}},
    {&SkillCheckSystem::IsPossibleUpgradeOrMerge,
     {"T_Global_Equipment", "T_Equipment_Tab_Skill", "T_Skill_Batch_Merge"}},
    {&AbilityCheckSystem::IsStatPointLeft, {"T_Global_Ability", "T_Ability_Tab_Level", "T_Ability_Level_Any"}},
    {&CollectionStageCheckSystem::IsPossibleUpgradeEvenOne,
     {"T_Stage_Info_Collection_Button", "T_Stage_Collection_List_Upgrade_Button"},
     true},
    {[] { return CheckOpen::IsContentOpen("Global_Partner") && PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade(); },
     {"T_Global_Partner", "T_Partner_Tier_Up_Button"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Artifact>,
     {"T_Global_Ability", "T_Ability_Tab_Artifact", "T_Ability_Inventory_Artifact_Upgrade"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Rite>,
     {"T_Global_Ability", "T_Ability_Tab_Rite", "T_Ability_Rite_Any"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Herb>,
     {"T_Global_Ability", "T_Ability_Tab_Herb", "T_Ability_Herb_Any"}},
    {[] { return IsToEnchant(ItemTypeEnum::Weapon); },
     {"T_Global_Equipment", "T_Equipment_Tab_Gear", "T_Equipment_Enchant"}},
    {&IsGoldToSpend, {"T_Global_Ability", "T_Ability_Tab_Gold", "T_Ability_Gold_Any"}},
    {&IsGoldDungeonToClimb, {"T_Global_Content", "T_Content_Dungeon", "T_Dungeon_Gold", "T_Dungeon_Play"}, true},
    {&IsGoldDungeonToSweep, {"T_Global_Content", "T_Content_Dungeon", "T_Dungeon_Gold", "T_Dungeon_Sweep"}, true},
    {[] { return GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Gear); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Level_Reward",
      "T_Gacha_Level_Reward_Claim"}},
    {[] { return GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Skills); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_Level_Reward", "T_Gacha_Level_Reward_Claim"}},
    {[] { return Draw::IsPossibleGachaPlay(Gear, GachaCountEnum::Type1); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Weapon_30"}},
    {[] { return Draw::IsPossibleGachaPlay(Skills, GachaCountEnum::Type1); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_30"}},
};

// While gold is what's missing: games that pay by themselves, then what takes a film.
const Growth Pastimes[] = {
    {[] {
       return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && ItemGachaSlotMachineSystem::IsSlotMachinePointEnough();
     },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Slot_Machine_Play"}},
    {[] { return CheckOpen::IsContentOpen("Spin_Roulette") && SpinRouletteCheckSystem::IsPossiblePlayNow(); },
     {"T_Main_Icon_Spin_Roulette", "T_Roulette_Play"}},
    {&IsBlessingOff, {"T_Main_Icon_Buff", "T_Blessing_Any"}},
    {[] { return ItemGachaCheckSystem::Films(Gear).IsReady(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Film"}},
    {[] { return ItemGachaCheckSystem::Films(Skills).IsReady(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_Film"}},
    {[] {
       return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PetSummonCheckSystem::Films(PartnerSummonKey).IsReady();
     },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Film"}},
    {&IsTimeBoxFull, {"T_Main_Icon_Menu", "T_Main_Icon_Treasure_Box", "T_Treasure_Box_Film"}},
};

template <typename F>
const Growth* FindGrowth(std::span<const Growth> ways, const F& isWanted) {
  const auto growth = std::ranges::find_if(ways, [&](const Growth& way) { return isWanted(way) && way.IsPossible(); });
  return growth == ways.end() ? nullptr : &*growth;
}

const Growth* NextGrowth() {
  const bool isAtHome = PlayedMode().IsFarmed;
  return FindGrowth(Growths, [isAtHome](const Growth& way) { return isAtHome || !way.IsAtHomeOnly; });
}

const Growth* NextPastime() {
  return PlayedMode().IsFarmed ? FindGrowth(Pastimes, [](const Growth&) { return true; }) : nullptr;
}

// What the bosses of the stages would keep the player from for a day.
const Growth* NextBeforeLeavingHome() {
  return FindGrowth(Growths, [](const Growth& way) { return way.IsAtHomeOnly; });
}

GuidePointerSystem::Target LeadTo(const Growth& growth) {
  const auto [next, step] = Lead(growth.Touches, growth.Touches.size());
  const auto* abilities = next ? next->GetInParents<AbilityListUIManager>() : nullptr;
  if (Object* press = abilities ? abilities->FindNextPress() : nullptr) return {press, GuidePointerSystem::GrowthStep};
  return {next, step == GuidePointerSystem::NoStep ? step : GuidePointerSystem::GrowthStep};
}

// Out of the windows; nowhere for who is there.
GuidePointerSystem::Target BackToPlay() {
  return {FindFree(Bar) ? nullptr : WayTo(Bar)};
}

double GrownSinceDefeat(const GuideQuestInfo& quest) {
  return GrownSinceDefeat(GuideQuestInfoSystem::GetFight(Play().QuestKey, quest));
}

// For who can't do anything else about the next class: the bosses of the stages pay well.
bool IsStageBossBeatable() {
  return GrownSinceDefeat(StageEnum::MainBoss) >= EnoughGrowth;
}

}  // namespace

GuidePointerSystem::Target GuidePointerSystem::GetTarget() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || AdFilmUIMgr.IsOpen() || (!PlayedMode().IsFarmed && !PlayedMode().IsStageLadder)) return {};
  if (GuideQuestCheckSystem::IsGuideQuestGoal()) return {WayTo(Bar)};
  const bool isOnLadder = PlayedMode().IsStageLadder;
  const double grown = GrownSinceDefeat(*quest);
  if (!isOnLadder && grown < EnoughGrowth) {
    if (const Growth* growth = NextGrowth()) return LeadTo(*growth);
    if (IsStageBossBeatable()) return Lead({"T_Stage_Info_Next_Stage_Button"}, 0);
    if (const Growth* pastime = NextPastime()) return LeadTo(*pastime);
    if (grown < SomeGrowth) return BackToPlay();  // where the bar says that nothing is left
  }
  // Other quests lead off the ladder, but not to a boss who would win again.
  const bool isDoneThere = quest->Condition_Target_Type == QuestConditionTargetEnum::Stage_Clear_Index_No;
  const Target way =
      isOnLadder && (isDoneThere || grown < EnoughGrowth)
          ? Target{}
          : OnTheRoad(
                PastDearGear(Lead({quest->Command_Keys.begin(), quest->Command_Keys.end()}, Play().StepsDone), *quest));
  // Who has to wait makes the fight shorter, and nobody sets out for the next class with something left to grow by.
  const bool isSettingOut = quest->Condition_Target_Type == QuestConditionTargetEnum::Class_Up_Count &&
                            !FindShown(PathOf(quest->Command_Keys.back()));
  const bool isLeavingHome = isDoneThere && !isOnLadder && IsPastFirstDailyQuest();
  const Growth* growth = isSettingOut || (isOnLadder && !way.Next) ? NextGrowth()
                         : isLeavingHome                           ? NextBeforeLeavingHome()
                                                                   : nullptr;
  if (growth) return LeadTo(*growth);
  return way.Next ? way : BackToPlay();
}

Object* GuidePointerSystem::GoldBeside(const Object& button) {
  const Look* gold = FindLook("gold");
  Object* found = nullptr;
  for (Canvas* canvas : Canvas::Shown()) {
    if (!button.IsWithin(canvas->GetObject())) continue;
    canvas->GetObject().Visit([&](Object& object) {
      const Button* other = object.Get<Button>();
      if (other && other->ShownStyle() == gold && other->CanBePressed() && CoversOf(object).empty()) found = &object;
    });
  }
  return found;
}

bool GuidePointerSystem::IsToGrowFirst() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  return quest && GrownSinceDefeat(*quest) < EnoughGrowth;
}

bool GuidePointerSystem::IsWaitingForGold() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  return quest && PlayedMode().IsFarmed && GrownSinceDefeat(*quest) < SomeGrowth && !NextGrowth() &&
         !IsStageBossBeatable() && !NextPastime();
}

void GuidePointerSystem::OnStepDone(int step) {
  if (step >= 0) Play().StepsDone = std::max(Play().StepsDone, static_cast<size_t>(step) + 1);
}

void GuidePointerSystem::OnPassNeedlessSteps() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest || quest->Condition_Target_Type != QuestConditionTargetEnum::Touch) return;
  const auto [next, step] = GetTarget();
  if (step != NoStep && !next->Get<Button>()->Interactable) OnStepDone(step);
}

}  // namespace Tovalen
