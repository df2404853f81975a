#include "growth/ui/MasteryTabUI.h"

#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "growth/Mastery.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5;
constexpr int OpenGrade = 3, CompleteGrade = 5;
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

// The keys of a category, a list for each row of its tree.
std::vector<std::vector<std::string>> RowsOf(MasteryCategoryTypeEnum category) {
  std::vector<std::vector<std::string>> rows;
  for (const std::string& key : MasteryInfoSystem::GetPlayerMasteryKeyList(category)) {
    if (rows.empty() || MasteryInfoSystem::GetPlayerMasteryInfo(key).Col_Index == 1) rows.emplace_back();
    rows.back().push_back(key);
  }
  return rows;
}

void FillLines(const MasteryRowUIEntity& row, MasteryLineEnum lines) {
  using enum MasteryRowUIEntity::GetObjectEnum;
  row.ObjectOf(Get_Lines).SetActive(lines != MasteryLineEnum::None);
  row.ObjectOf(Get_Fork).SetActive(lines != MasteryLineEnum::ThreeToThree);
  row.ObjectOf(Get_From_Sides).SetActive(lines != MasteryLineEnum::OneToThree);
  row.ObjectOf(Get_To_Sides).SetActive(lines != MasteryLineEnum::ThreeToOne);
}

}  // namespace

void MasteryTabUIManager::OnInit() {
  chosen.Make(SlotContentOf(SlotContentEnum::Slot_Content_Chosen), MasteryUpgrade, &RowOf,
              [this](const std::string&) { OnRefreshUI(); });
  rows.Make(
      "MasteryRow", SlotContentOf(SlotContentEnum::Slot_Content_Master),
      [this](MasteryRowUIEntity& row) { PrepareRow(row); },
      [](MasteryRowUIEntity& row, const std::vector<std::string>& keys) {
        row.Nodes.Show(keys);
        FillLines(row, MasteryInfoSystem::GetPlayerMasteryInfo(keys.front()).Line_Type);
      });
  GetCategories().Changed.Add({this, &MasteryTabUIManager::OnCategoryChosen});
  GetCategories().Refuse = [](int) { Alert::FlowNotice::Key("Lang_Mastery_Section_UI_Alert_Not_Yet_Prev_Max"); };
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  OnCategoryChosen();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &MasteryTabUIManager::OnRefreshUI});
}

void MasteryTabUIManager::OnEnable() {
  UIBase::OnEnable();
  if (chosenKey.empty()) return;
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
  chosenKey = MasteryInfoSystem::GetPlayerMasteryKeyList(Category()).at(0);
  OnRefreshUI();
  ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
}

void MasteryTabUIManager::OnChoose(const std::string& masteryKey) {
  chosenKey = masteryKey;
  OnRefreshUI();
}

void MasteryTabUIManager::OnRefreshUI() {
  for (size_t i = 0; i < Categories.size(); ++i) {
    GetCategories().Lock(static_cast<int>(i), !MasteryCheckSystem::IsCategoryUnlocked(Categories[i]));
  }
  chosen.Show({chosenKey});
  rows.Show(RowsOf(Category()));
}

void MasteryTabUIManager::PrepareRow(MasteryRowUIEntity& row) {
  row.Nodes.Make(
      "ItemSlot", row.SlotContentOf(MasteryRowUIEntity::SlotContentEnum::Slot_Content_List),
      [this](MasteryNodeUIEntity& node) {
        Button& button = *node.GetObject().Find("Item_Button")->Get<Button>();
        ButtonExtension::OnAddDefaultUiTouchSound(button);
        button.Click.Add({this, [this, &node] { OnChoose(node.MasteryKey); }});
      },
      [this](MasteryNodeUIEntity& node, const std::string& masteryKey) { FillNode(node, masteryKey); });
}

void MasteryTabUIManager::FillNode(MasteryNodeUIEntity& node, const std::string& masteryKey) const {
  node.MasteryKey = masteryKey;
  const MasteryPlayerInfo& info = MasteryInfoSystem::GetPlayerMasteryInfo(masteryKey);
  const int level = MasteryUpgrade.GetLevel(masteryKey);
  const bool isComplete = MasteryCheckSystem::IsMaxPlayerMastery(masteryKey);
  Kit::Fill(node.GetObject(),
            Kit::Item{.Picture = info.Icon_Address,
                      .Grade = isComplete ? CompleteGrade : OpenGrade,
                      .Amount = isComplete ? std::string(GetWord::Key("Lang_Default_UI_Max"))
                                           : std::to_string(level) + "/" + std::to_string(info.Max_Level),
                      .IsOwned = MasteryCheckSystem::IsOpenPlayerMastery(masteryKey),
                      .IsChosen = masteryKey == chosenKey,
                      .CanGrow = false});
}

}  // namespace Tovalen
