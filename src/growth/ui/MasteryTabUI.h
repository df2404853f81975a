// The tree of masteries, as a tab of the growth window.
#pragma once

#include "growth/ui/UpgradeView.h"

namespace Tovalen {

class Tabs;
enum class MasteryCategoryTypeEnum : int32_t;

class MasteryNodeUIEntity : public UIBase {
 public:
  std::string MasteryKey;
};

class MasteryRowUIEntity : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_Lines, Get_Fork, Get_From_Sides, Get_To_Sides)

  SlotList<MasteryNodeUIEntity, std::string> Nodes;
};

// One mastery of the tree is chosen, and stands above it with what its next level brings and costs.
class MasteryTabUIManager : public UIBase {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Chosen, Slot_Content_Master)
  WIDGETS(GetObjectEnum, Get_Categories, Get_Scroll_View)

  void OnInit();
  void OnEnable() override;  // on the last category that is unlocked

 private:
  Tabs& GetCategories() const;
  MasteryCategoryTypeEnum Category() const;
  void OnCategoryChosen();
  void OnChoose(const std::string& masteryKey);
  void OnRefreshUI();
  void PrepareRow(MasteryRowUIEntity& row);
  void FillNode(MasteryNodeUIEntity& node, const std::string& masteryKey) const;

  std::string chosenKey;
  UpgradeList chosen;
  SlotList<MasteryRowUIEntity, std::vector<std::string>> rows;
};

}  // namespace Tovalen
