// Another player whom the hero has met in a town.
#pragma once

#include "arena/Opponents.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"

namespace Tovalen {

class TravellerUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Duel)
  WIDGETS(TextEnum, Set_Class, Set_Name, Set_Power, Set_Talk)
  WIDGETS(ImageEnum, Set_Class_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Partner)
  WIDGETS(GetObjectEnum, Get_Dot, Get_Partners, Get_Person)

  void OnInit();
  void OnOpenUI(const EventArenaOpponentCandidateData& who);
  void OnCloseUI() { HidePopup({this, &TravellerUIManager::OnCloseUI}); }

 private:
  EventArenaOpponentCandidateData player;
  SlotList<UIBase, std::string> partners;
};

extern Screen<TravellerUIManager> TravellerUIMgr;

}  // namespace Tovalen
