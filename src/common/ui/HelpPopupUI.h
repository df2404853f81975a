// The help of a feature: its rules, or the chances of what it draws.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/LiveText.h"

namespace Tovalen {

// With three digits that tell something: "90.1%", "0.0123%".
std::string ChanceText(double share);

// A heading, a chance, or a rule with its picture.
struct HelpRow {
  LiveText Title, Name, Description;
  std::string Value, Icon;
};

class HelpPopupSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Title, Set_Rate_Name, Set_Rate_Value, Set_Description)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Title_Layer, Get_Rate_Layer, Get_Icon_Layer)

  void OnUpdateUI(const HelpRow& row);
};

// Explains a feature, by its key in HelpSTO. Alert::Help::Key opens it.
class HelpPopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Detail_Korean_Guide)
  WIDGETS(TextEnum, Set_Title)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(GetObjectEnum, Get_Scroll, Get_Empty_Layer)

  void OnInit();
  void OnOpenUI(std::string_view helpKey);
  void OnCloseUI() { HidePopup({this, &HelpPopupUIManager::OnCloseUI}); }

 private:
  SlotList<HelpPopupSlotUIEntity, HelpRow> rows;
};

extern Screen<HelpPopupUIManager> HelpPopupUIMgr;

}  // namespace Tovalen
