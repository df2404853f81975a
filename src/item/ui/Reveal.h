// What was drawn, merged or found is a moment: face down, then one after the other. Great things stop the row and take the
// place above it; at the end the best has it. A touch shows all of it at once.
//
//   const NeverOwned before;                        // tells what is new; taken before the items come in
//   ...
//   Alert::ItemGet::Reveal(made, before);
//
// ItemTransaction does all that with `.Toast = GainToast::Reveal`. A screen with buttons of its own has the moment in its
// layout, <use template="Reveal" name="Get_Reveal"/>, and fills it with Reveal::Play.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {

// The items that the player has never had until now.
class NeverOwned {
 public:
  NeverOwned();
  bool Contains(std::string_view itemKey) const { return keys.contains(itemKey); }

 private:
  std::set<std::string, std::less<>> keys;
};

struct RevealedItem {
  std::string ItemKey;
  int64_t Amount = 0;
  int Grade = 1;
  bool IsNew = false;
};

class RevealCard : public UIBase {
 public:
  WIDGETS(GetObjectEnum, Get_Glow, Get_Face, Get_Foot, Get_Back, Get_Burst)

  void Lay(const RevealedItem& item);  // face down
  void TurnOver();
  void ShowFace();
  void SetChosen(bool isChosen);

  RevealedItem Item;
};

class Reveal : public UIBase {
 public:
  WIDGETS(ButtonEnum, Skip_Button)
  WIDGETS(TextEnum, Set_Best_Name, Set_Best_Grade, Set_Lang_Reveal_UI_New, Set_Best_Amount)
  WIDGETS(ImageEnum, Set_Best, Set_Orb)
  WIDGETS(SlotContentEnum, Slot_Content_Cards)
  WIDGETS(GetObjectEnum, Get_Stage, Get_Cards, Get_Best_Texts, Get_Stars, Get_Rays, Get_Glow, Get_Best_Burst)

  static Reveal& In(Object& place);  // of the layout

  void Play(const ToastItems& items, const NeverOwned& before, bool isBrief, const Action& whenOver);
  void Skip();
  bool IsPlaying() const { return running.IsRunning(); }

 private:
  void OnInit();
  Routine Run();
  void ShowOrb();
  RevealCard& Best() const;
  void Lift(RevealCard& card, bool isSudden);  // to the place above all
  void ShowLarge(const RevealedItem& item);
  void End();

  SlotList<RevealCard, RevealedItem> cards;
  RevealCard* lifted = nullptr;
  Routine running;
  Action whenOver;
};

// The moment alone, for what a screen made or opened.
class RevealUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button)
  WIDGETS(TextEnum, Set_Title)
  WIDGETS(GetObjectEnum, Get_Reveal)

  void OnInit();
  void OnOpenUI(const ToastItems& items, const NeverOwned& before, std::string_view titleKey = {});
  void OnCloseUI();
};

extern Screen<RevealUIManager> RevealUIMgr;

namespace Alert::ItemGet {
void Reveal(const ToastItems& items, const NeverOwned& before, std::string_view titleKey = {});
}

}  // namespace Tovalen
