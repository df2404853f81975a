#include "progress/ui/UpgradeTree.h"

#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "progress/Upgrade.h"

namespace Tovalen {
namespace {

constexpr int OpenGrade = 3, CompleteGrade = 5;

void FillLines(const UpgradeTreeRowUIEntity& row, MasteryLineEnum lines) {
  using enum UpgradeTreeRowUIEntity::GetObjectEnum;
  row.ObjectOf(Get_OneToThree).SetActive(lines == MasteryLineEnum::OneToThree);
  row.ObjectOf(Get_ThreeToThree).SetActive(lines == MasteryLineEnum::ThreeToThree);
  row.ObjectOf(Get_ThreeToOne).SetActive(lines == MasteryLineEnum::ThreeToOne);
}

}  // namespace

void UpgradeTree::Make(Object& chosenParent, Object& rowsParent, const UpgradeTrack& growth,
                       UpgradeList::RowOf rowOfKey, std::string_view rowLook) {
  track = &growth;
  rowOf = rowOfKey;
  chosen.Make(chosenParent, growth, rowOfKey, [this](const std::string&) { Refresh(); });
  rows.Make(
      rowLook, rowsParent, [this](UpgradeTreeRowUIEntity& row) { PrepareRow(row); },
      [](UpgradeTreeRowUIEntity& row, const std::vector<TreeNode>& nodes) {
        std::vector<std::string> keys;
        std::ranges::transform(nodes, std::back_inserter(keys), &TreeNode::Key);
        row.Nodes.Show(std::move(keys));
        FillLines(row, nodes.front().Lines);
      });
}

void UpgradeTree::Show(const std::vector<TreeNode>& nodes) {
  if (nodes.empty()) return;
  if (std::ranges::find(nodes, chosenKey, &TreeNode::Key) == nodes.end()) chosenKey = nodes.front().Key;
  std::vector<std::vector<TreeNode>> grouped;
  for (const TreeNode& node : nodes) {
    if (grouped.empty() || node.Column == 1) grouped.emplace_back();
    grouped.back().push_back(node);
  }
  if (GrowsUp) std::ranges::reverse(grouped);
  chosen.Show({chosenKey});
  rows.Show(std::move(grouped));
}

void UpgradeTree::Refresh() {
  chosen.Show({chosenKey});
  rows.Refresh();
}

Object* UpgradeTree::ChooseNext() {
  const auto canGrow = [this](const TreeNode& node) {
    return track->IsOpen(node.Key) && track->GetLevel(node.Key) < track->GetMaxLevel(node.Key);
  };
  const size_t count = rows.Rows().size();
  for (size_t step = 0; step < count; ++step) {
    const size_t i = GrowsUp ? count - 1 - step : step;
    const std::vector<TreeNode>& row = rows.Rows()[i];
    const auto next = std::ranges::find_if(row, canGrow);
    if (next == row.end()) continue;
    chosenKey = next->Key;
    Refresh();
    return &rows.Slots()[i]->GetObject();
  }
  return nullptr;
}

Object* UpgradeTree::FindNextPress() const {
  const auto canGrow = [this](const std::string& key) { return Upgrade::Check(*track, key) == UpgradeState::Possible; };
  if (canGrow(chosenKey)) return chosen.FindButton(chosenKey);
  for (const UpgradeTreeRowUIEntity* row : rows.Slots()) {
    for (const UpgradeTreeNodeUIEntity* node : row->Nodes.Slots()) {
      if (canGrow(node->Key)) return node->GetObject().Find("Item_Button");
    }
  }
  return nullptr;
}

void UpgradeTree::PrepareRow(UpgradeTreeRowUIEntity& row) {
  row.Nodes.Make(
      "UpgradeTreeNode", row.SlotContentOf(UpgradeTreeRowUIEntity::SlotContentEnum::Slot_Content_List),
      [this](UpgradeTreeNodeUIEntity& node) {
        Button& button = *node.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(&node, [this, &node] {
          chosenKey = node.Key;
          Refresh();
        });
      },
      [this](UpgradeTreeNodeUIEntity& node, const std::string& key) { FillNode(node, key); });
}

void UpgradeTree::FillNode(UpgradeTreeNodeUIEntity& node, const std::string& key) const {
  node.Key = key;
  const int level = track->GetLevel(key), most = track->GetMaxLevel(key);
  const bool isComplete = level >= most;
  Kit::Fill(node.GetObject(), Kit::Item{.Picture = rowOf(key).Picture,
                                        .Grade = isComplete ? CompleteGrade : OpenGrade,
                                        .Amount = isComplete ? std::string(GetWord::Key("Lang_Default_UI_Max"))
                                                             : std::to_string(level) + "/" + std::to_string(most),
                                        .IsOwned = track->IsOpen(key),
                                        .IsChosen = key == chosenKey,
                                        .CanGrow = false});
}

}  // namespace Tovalen
