// The tree of masteries, as a tab of the growth window.
#pragma once

#include "common/ui/GuidedUI.h"
#include "progress/ui/UpgradeTree.h"

namespace Tovalen {

class Tabs;

class MasteryTabUIManager : public GuidedUI {
 public:
  WIDGETS(SlotContentEnum, Slot_Content_Chosen, Slot_Content_Master)
  WIDGETS(GetObjectEnum, Get_Categories, Get_Scroll_View)

  void OnInit();
  Object* FindNextPress() const override { return tree.FindNextPress(); }
  void OnEnable() override;  // on the last category that is unlocked

 private:
  Tabs& GetCategories() const;
  MasteryCategoryTypeEnum Category() const;
  void OnCategoryChosen();
  void OnRefreshUI();

  UpgradeTree tree;
};

}  // namespace Tovalen
