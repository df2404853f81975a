// Artifacts, as a tab of the growth window.
#pragma once

#include "common/ui/SlotList.h"

namespace Tovalen {

class TabRow;
enum class ArtifactModeEnum : int32_t;

class ArtifactInventorySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Refund, Artifact_Upgrade_Button)
  WIDGETS(TextEnum, Set_Item_Name, Set_Item_Level, Set_Stat, Set_Value, Set_Merge_Rate, Set_Upgrade_Item_Count,
          Set_Artifact_Remain_Amount)
  WIDGETS(ImageEnum, Set_Icon, Set_Copy, Set_Copies_Gauge)
  WIDGETS(GetObjectEnum, Get_Shelf, Get_Luck, Get_Particle, Get_Price)

  std::string ArtifactKey;
};

class ArtifactTabUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Artifact_Guide, Button_Artifact_Upgrade)
  WIDGETS(GetObjectEnum, Get_Modes, Get_Summon)
  WIDGETS(SlotContentEnum, Slot_Content_Artifact)

  void OnInit();

 private:
  TabRow& GetModes() const;
  void OnModeChosen();
  void OnRefreshUI();
  void OnMerge(ArtifactInventorySlotUIEntity& slot);
  void OnRefund(const ArtifactInventorySlotUIEntity& slot);
  void OnMergeAll();
  void OnSummon();
  void FillSlot(ArtifactInventorySlotUIEntity& slot);
  void FillButtons();

  SlotList<ArtifactInventorySlotUIEntity, std::string> slots;
};

}  // namespace Tovalen
