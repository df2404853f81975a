#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

enum class GachaCountEnum;
class NeverOwned;
class Reveal;

// Every draw goes through here: it is made, and its result shown, with the buttons that draw again.
class GachaUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Continue, Button_Effect_Skip)
  WIDGETS(TextEnum, Set_Title, Set_Level, Set_Gauge_Text, Set_Ticket_Amount, Set_Diamond_Amount, Set_Button_Continue)
  WIDGETS(ImageEnum, Set_Ticket_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Reveal, Get_Level_Layer, Get_Ticket_Layer, Get_End_Layer, Get_Continue_Check,
          Get_Effect_Skip_Check)

  void OnInit();
  void OnCloseUI();

  void OnGacha(const std::string& gachaKey, GachaCountEnum type);
  void OnFreeGacha();  // of gear
  void OnAdGacha(const std::string& gachaKey);  // the film comes first

 private:
  void OnShow(const std::string& gachaKey, const std::vector<std::string>& drawn, const NeverOwned& before);
  void OnRevealed();
  void OnContinueGachaButton();
  void OnEffectSkipButton();
  void SetContinue(bool isOn);
  void FillLevel();
  void FillButtons();
  Routine DrawOn();

  Reveal* reveal = nullptr;
  std::string currentKey;
  bool isContinued = false;
  bool isEffectSkipped = false;
  Routine drawingOn;
};

inline Screen<GachaUIManager> GachaUIMgr{"GachaUI"};

}  // namespace Tovalen
