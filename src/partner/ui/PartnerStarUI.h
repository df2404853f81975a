// A partner has risen; and what rising past the tenth star takes.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

class PartnerStarUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_W_Start_Upgrade_Close, Button_W_Transcendence_Cancel, Button_W_Transcendence_Accept)
  WIDGETS(TextEnum, Set_Success_Name, Set_Transcendence_Description)
  WIDGETS(ImageEnum, Set_Success_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Star_Upgrade_Stat_List, Slot_Content_Transcendence_Need_Item)
  WIDGETS(GetObjectEnum, Get_Success_Stars)
  WIDGETS(WindowEnum, Window_Star_Upgrade_Success, Window_Transcendence)

  void OnInit();
  void OnOpenSuccess(std::string_view partnerKey);
  void OnOpenTranscendence(const std::string& partnerKey);
  void OnCloseUI();

 private:
  void OnShowOnly(WindowEnum window);
  void OnAccept();

  std::string partnerKey;
  SlotList<UIBase, Kit::Stat> stats;
  RewardRow needs;
};

extern Screen<PartnerStarUIManager> PartnerStarUIMgr;

}  // namespace Tovalen
