// Partners are drawn here: the draw is made, its pieces are revealed, and it goes on from there, if the player likes by itself.
#pragma once

#include "common/ui/Screen.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

class DrawSwitches;
class NeverOwned;
class Reveal;

class PartnerSummonUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Gacha_Win_Close)
  WIDGETS(TextEnum, Set_W_Gacha_Need_Amount)
  WIDGETS(ImageEnum, Set_W_Gacha_Need_Icon)
  WIDGETS(GetObjectEnum, Get_Reveal, Get_End_Layer, Get_Switches)

  void OnInit();
  void OnCloseUI();

  void OnGachaPlay(int count);
  void OnAdGachaPlay();  // the film comes first

 private:
  void OnShow(const std::vector<ItemInventoryStruct>& drawn, const NeverOwned& before);
  void OnRevealed();

  Reveal* reveal = nullptr;
  DrawSwitches* switches = nullptr;
  int gachaCount = 0;  // of the last draw
};

extern Screen<PartnerSummonUIManager> PartnerSummonUIMgr;

// A PriceButton that draws so many partners.
void FillPartnerDraw(Object& priceButton, int count);

}  // namespace Tovalen
