// A tree of things that grow, in which one opens the next. One of them is chosen, and stands above the tree with what its
// next level brings and costs.
#pragma once

#include "data/tables/MasterySTO.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

struct TreeNode {
  std::string Key;
  int Column = 1;  // the first one begins a row
  MasteryLineEnum Lines{};  // from the row above
};

class UpgradeTreeNodeUIEntity : public UIBase {
 public:
  std::string Key;
};

// Template "UpgradeTreeRow", or another with the same names; it shows the one of three groups of lines that leads to it.
class UpgradeTreeRowUIEntity : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_OneToThree, Get_ThreeToThree, Get_ThreeToOne)

  SlotList<UpgradeTreeNodeUIEntity, std::string> Nodes;
};

class UpgradeTree {
 public:
  bool GrowsUp = false;  // its first row is the lowest one

  void Make(Object& chosenParent, Object& rowsParent, const UpgradeTrack& growth, UpgradeList::RowOf rowOfKey,
            std::string_view rowLook = "UpgradeTreeRow");
  void Show(const std::vector<TreeNode>& nodes);  // row by row
  void Refresh();
  Object* ChooseNext();  // the first that is open and can still grow; returns its row, or null when there is none
  Object* FindNextPress() const;  // to raise the chosen one, or to choose another; null: nothing can be paid
  bool IsMade() const { return track != nullptr; }

 private:
  void PrepareRow(UpgradeTreeRowUIEntity& row);
  void FillNode(UpgradeTreeNodeUIEntity& node, const std::string& key) const;

  const UpgradeTrack* track = nullptr;
  UpgradeList::RowOf rowOf = nullptr;
  std::string chosenKey;
  UpgradeList chosen;
  SlotList<UpgradeTreeRowUIEntity, std::vector<TreeNode>> rows;
};

}  // namespace Tovalen
