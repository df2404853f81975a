// Every draw goes through here: it is made, and its result shown, with the buttons that draw again.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

enum class GachaCountEnum;
class DrawSwitches;
class NeverOwned;
class Reveal;

class GachaUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(TextEnum, Set_Title, Set_Level, Set_Gauge_Text, Set_Ticket_Amount, Set_Diamond_Amount)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Reveal, Get_Level_Layer, Get_Ticket_Layer, Get_End_Layer, Get_Switches)

  void OnInit();
  void OnCloseUI();

  void OnGacha(const std::string& gachaKey, GachaCountEnum type);
  void OnFreeGacha();  // of gear
  void OnAdGacha(const std::string& gachaKey);  // the film comes first

 private:
  void OnShow(const std::string& gachaKey, const std::vector<std::string>& drawn, const NeverOwned& before);
  void OnRevealed();
  void FillLevel();
  void FillButtons();

  Reveal* reveal = nullptr;
  DrawSwitches* switches = nullptr;
  std::string currentKey;
};

extern Screen<GachaUIManager> GachaUIMgr;

}  // namespace Tovalen
