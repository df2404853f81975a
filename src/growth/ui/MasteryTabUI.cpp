#include "growth/ui/MasteryTabUI.h"

#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "growth/Mastery.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5;
constexpr std::array Categories{MasteryCategoryTypeEnum::Easy, MasteryCategoryTypeEnum::Normal};

std::string ValueAt(std::string_view masteryKey, int level) {
  const MasteryPlayerInfo& info = MasteryInfoSystem::GetPlayerMasteryInfo(masteryKey);
  return GetWord::UnitValue(info.Stat_Type, CalculationMasterySystem::GetPlayerMasteryStatValue(info, level));
}

UpgradeRow RowOf(const std::string& masteryKey) {
  const MasteryPlayerInfo& info = MasteryInfoSystem::GetPlayerMasteryInfo(masteryKey);
  UpgradeRow row{.Picture = info.Icon_Address, .Name = GetWord::StatName(info.Stat_Type), .ValueAt = &ValueAt};
  if (!MasteryCheckSystem::IsOpenPlayerMastery(masteryKey) && !info.Open_Condition_Level.empty()) {
    row.WhyLocked = GetWord::Key("Lang_Mastery_Section_UI_Needs_Level_N", {info.Open_Condition_Level.front()});
  }
  return row;
}

std::vector<TreeNode> NodesOf(MasteryCategoryTypeEnum category) {
  std::vector<TreeNode> nodes;
  for (const std::string& key : MasteryInfoSystem::GetPlayerMasteryKeyList(category)) {
    const MasteryPlayerInfo& info = MasteryInfoSystem::GetPlayerMasteryInfo(key);
    nodes.push_back({key, info.Col_Index, info.Line_Type});
  }
  return nodes;
}

}  // namespace

void MasteryTabUIManager::OnInit() {
  tree.GrowsUp = true;
  tree.Make(SlotContentOf(SlotContentEnum::Slot_Content_Chosen), SlotContentOf(SlotContentEnum::Slot_Content_Master),
            MasteryUpgrade, &RowOf, "MasteryBranch");
  GetCategories().Changed.Add({this, &MasteryTabUIManager::OnCategoryChosen});
  GetCategories().Refuse = [](int) { Alert::FlowNotice::Key("Lang_Mastery_Section_UI_Alert_Not_Yet_Prev_Max"); };
  OnCategoryChosen();
  // The one thing to do on this tab.
  SlotContentOf(SlotContentEnum::Slot_Content_Chosen).Find("Set_Upgrade_Button")->Get<Button>()->SetStyle("gold");
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &MasteryTabUIManager::OnRefreshUI});
}

void MasteryTabUIManager::OnEnable() {
  UIBase::OnEnable();
  if (!tree.IsMade()) return;
  GetCategories().Choose(MasteryCheckSystem::IsCategoryUnlocked(Categories.back()) ? 1 : 0);
  OnCategoryChosen();
}

Tabs& MasteryTabUIManager::GetCategories() const {
  return *ObjectOf(GetObjectEnum::Get_Categories).Get<Tabs>();
}

MasteryCategoryTypeEnum MasteryTabUIManager::Category() const {
  return Categories.at(static_cast<size_t>(GetCategories().Chosen()));
}

void MasteryTabUIManager::OnCategoryChosen() {
  OnRefreshUI();
  ScrollView& view = *ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>();
  view.SetVerticalPosition(0);
  if (Object* next = tree.ChooseNext()) view.Show(*next);
}

void MasteryTabUIManager::OnRefreshUI() {
  for (size_t i = 0; i < Categories.size(); ++i) {
    GetCategories().Lock(static_cast<int>(i), !MasteryCheckSystem::IsCategoryUnlocked(Categories[i]));
  }
  tree.Show(NodesOf(Category()));
}

}  // namespace Tovalen
