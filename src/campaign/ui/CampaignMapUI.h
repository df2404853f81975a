// The map of the campaign: its points, where the hero stands, and a window for what can be done at each.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

class CampaignMapUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Goods, Button_Tab_Adventure, Button_Tab_Heroine,
          Button_W_Info_Close, Button_W_Info_Quick, Button_W_Info_Play, Button_W_Tower_Close, Button_W_Tower_Play,
          Button_W_Town_Close, Button_W_Town_Enter)
  WIDGETS(TextEnum, Set_Campaign_Time, Set_Goods_Amount, Set_Charge_Timer, Set_W_Info_Point_Name,
          Set_W_Info_Point_Level, Set_W_Info_Description, Set_W_Tower_Point_Name, Set_W_Tower_Point_Level,
          Set_W_Tower_Description, Set_W_Town_Name, Set_W_Town_Description, Set_W_Town_Enter)
  WIDGETS(ImageEnum, Set_W_Info_Type_Icon, Set_W_Tower_Monster_Profile, Set_W_Tower_Girl_Profile, Set_W_Town_Icon)
  WIDGETS(SlotContentEnum, Slot_Content_Item, Slot_Content_Field)
  WIDGETS(WindowEnum, Window_Info, Window_Tower, Window_Town)
  WIDGETS(GetObjectEnum, Get_Here, Get_Player_Avatar, Get_Heroine_Grow)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnPoint(const std::string& campaignKey);  // what can be done there, or what is missing
  void OnRefreshUI();

  // The next stop of the road, and there what leads past it.
  Object* FindNextPress() const override;
  bool LeadsIntoFight() const override { return true; }

 private:
  void OnCloseWindow();
  void OnRefreshInfo();
  void OnRefreshPoints();
  void OnQuick();
  void OnTown();
  void ShowStops();
  void ShowTower();
  void ShowTown();
  void ShowHero();
  void StandAt(const std::string& campaignKey);
  Routine Walk();
  Vec2 PlaceOf(std::string_view campaignKey) const;
  bool IsOnMap(std::string_view campaignKey) const;  // false: the scene has no place for it
  Object& StopOf(std::string_view campaignKey) const;
  Object* WayOf(std::string_view campaignKey) const;  // that leads there; none: it is the first
  Object& PartOf(const std::string& kind, std::string_view campaignKey) const;  // that the scene has for this point

  std::string selected;  // whose window is open; blank: none is
  std::string standsAt;  // where the hero is seen
  Routine walk;
  SlotList<UIBase, ItemInventoryData> finds, fieldFinds;
};

extern Screen<CampaignMapUIManager> CampaignMapUIMgr;

// What a play costs there, on a button: "10/2", red when the player has less.
void ShowJourneyPrice(Object& button, std::string_view campaignKey);
void ShowJourneyPoints(Text& amount, Text& timer);  // "7/10", "+1 in 12:30"

// The hero on the canvas, looking where he goes.
Tween HopTo(Object& hero, Vec2 place, double hops, double secondsOfEach);

}  // namespace Tovalen
