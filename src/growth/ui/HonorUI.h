// All honors, those that can be claimed first. One is chosen: it can be claimed, worn or taken off.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

struct HonorInfoRowData;

class HonorListSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Honor_Name)

  std::string HonorKey;
};

class HonorUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Equip, Button_Unequip, Button_Claim)
  WIDGETS(TextEnum, Set_Honor_Name, Set_Honor_Desc, Set_Honor_Stat, Set_Progress)
  WIDGETS(ImageEnum, Set_Progress_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Honor_List)
  WIDGETS(GetObjectEnum, Get_Honor_Scroll_View)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();
  void OnRefreshChosen();
  void OnSelectHonor(const std::string& honorKey);
  void OnClaimButton();
  void OnEquipButton();
  void OnUnequipButton();
  void FillSlot(HonorListSlotUIEntity& slot, const std::string& honorKey) const;
  void FillProgress(const HonorInfoRowData& info);

  std::string selectedHonorKey;
  SlotList<HonorListSlotUIEntity, std::string> slots;
};

extern Screen<HonorUIManager> HonorUIMgr;

}  // namespace Tovalen
