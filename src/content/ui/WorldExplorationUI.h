// The sea with its islands: what can be searched for, who is under way and who is back, and who sails next.
#pragma once

#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/WorldExplorationCategory.h"
#include "item/ui/RewardRow.h"

namespace Tovalen {

// An island.
class WorldExplorationPointSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Explore, Button_Claim)
  WIDGETS(TextEnum, Set_Area_Name, Set_State_Or_Timer)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Done, Get_Free, Get_Timer, Get_Grass, Get_Sand, Get_Snow, Get_Violet)

  std::string AreaInstanceId;

  void OnUpdateUI(const std::string& areaId, float seaHeight);
};

// Something that can be searched for.
class WorldExplorationSearchSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Spawn, Button_Ticket_Info)
  WIDGETS(TextEnum, Set_Category_Name, Set_Clear_Count, Set_Play_Count, Set_Spawn_Remain_Timer, Set_Search)
  WIDGETS(ImageEnum, Set_Icon, Set_Play_Ticket_Icon)
  WIDGETS(GetObjectEnum, Get_Dot)

  WorldExplorationCategoryTypeEnum Type{};

  void OnUpdateUI(WorldExplorationCategoryTypeEnum type);
};

class WorldExplorationPartnerPartySlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(TextEnum, Set_Number, Set_Power)
  WIDGETS(GetObjectEnum, Get_Selected_Layer, Get_Away_Layer, Get_Away_Boat)

  std::string FormationId;

  void OnUpdateUI(const std::string& formationId, bool isChosen);
};

class WorldExplorationUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide, Button_Explore_Start, Button_W_Area_Info_Close)
  WIDGETS(TextEnum, Set_W_Area_Title, Set_Delay_Seconds, Set_Need_Power)
  WIDGETS(ImageEnum, Set_W_Area_Info_Banner)
  WIDGETS(SlotContentEnum, Slot_Content_Area, Slot_Content_Boat, Slot_Content_Search, Slot_Content_Partner_Party,
          Slot_Content_Area_Reward)
  WIDGETS(WindowEnum, Window_Area_Info)
  WIDGETS(GetObjectEnum, Get_Sea, Get_Empty)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;
  void OnChooseParty(const std::string& party);
  void OnCloseAreaInfoWindow();

 private:
  void OnIsland(const std::string& areaId);  // sends somebody there, or takes what was found
  void OnOpenAreaInfoWindow(const std::string& areaId);
  void OnRefreshUI();
  void OnRefreshRoutes();
  void OnClickSpawnByCategoryType(WorldExplorationCategoryTypeEnum type);
  void OnClickExploreStart();

  std::string openedArea, chosenParty;
  SlotList<WorldExplorationPointSlotUIEntity, std::string> islands;
  SlotList<UIBase, std::string> boats;  // by the island to which they sail
  SlotList<WorldExplorationSearchSlotUIEntity, WorldExplorationCategoryTypeEnum> searches;
  SlotList<WorldExplorationPartnerPartySlotUIEntity, std::string> parties;
  RewardRow rewards;
};

extern Screen<WorldExplorationUIManager> WorldExplorationUIMgr;

}  // namespace Tovalen
