#include "content/ui/WorldExplorationUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/WorldExploration.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/CampaignRecords.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/WorldSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "partner/PartnerFormation.h"
#include "partner/ui/PartnerFormationUI.h"

namespace Tovalen {

Screen<WorldExplorationUIManager> WorldExplorationUIMgr{"WorldExplorationUI"};

namespace {

using Info = WorldExplorationInfoSystem;
using Check = WorldExplorationCheckSystem;
using Record = WorldExplorationRecordSystem;
using Category = WorldExplorationCategoryTypeEnum;
using enum WorldExplorationAreaStateEnum;

struct Search {
  Category Type;
  std::string_view Words;  // on its button
  NewIconObjectEnum Dot;
};
constexpr Search Searches[] = {
    {Category::PartnerGear, "Lang_World_Exploration_UI_Button_Partner_Gear_Spawn",
     NewIconObjectEnum::World_Exploration_Button_Partner_Gear_Spawn},
    {Category::DragonEgg, "Lang_World_Exploration_UI_Button_Dragon_Egg_Spawn",
     NewIconObjectEnum::World_Exploration_Button_Dragon_Egg_Spawn},
    {Category::Pet, "Lang_World_Exploration_UI_Button_Pet_Spawn",
     NewIconObjectEnum::World_Exploration_Button_Pet_Spawn},
};

const WorldExplorationAreaInstancePlayData& AreaOf(std::string_view areaId) {
  return *Check::FindArea(areaId);
}

// On a longer canvas the sea is longer, as its scene says.
Vec2 Stretched(Vec2 place, float seaHeight) {
  constexpr float height = 1920, from = 230, to = 1450;
  const float share = std::clamp((place.Y - from) / (to - from), 0.f, 1.f);
  return {place.X, place.Y + share * (seaHeight - height)};
}

Vec2 PlaceOf(const WorldExplorationAreaInstancePlayData& area, float seaHeight) {
  return Stretched({area.MapAnchoredPositionX, area.MapAnchoredPositionY}, seaHeight);
}

float ShareOfWay(const WorldExplorationAreaInstancePlayData& area) {
  const double left = Check::GetRemainingDispatchSeconds(area) / std::max(area.VoyageSeconds, 1);
  return static_cast<float>(std::clamp(1 - left, 0.0, 1.0));
}

std::vector<std::string> PartnersIn(std::string_view formationId) {
  std::vector<std::string> partners = PartnerFormationInfoSystem::GetPartnerListInFormation(formationId);
  std::erase(partners, "");
  return partners;
}

// A boat goes around what stands below an island: a time, a button.
Vec2 BesideSigns(Vec2 boat, float seaHeight) {
  constexpr float distance = 170;
  for (const WorldExplorationAreaInstancePlayData& area : GetData::WorldExplorationPlayData().Areas) {
    const Vec2 sign = PlaceOf(area, seaHeight) + Vec2{0, 140};
    const Vec2 away = boat - sign;
    const bool isInTheWay = area.State != WaitingDispatch && away.Length() < distance && away.Length() > 0;
    if (isInTheWay) boat = sign + away / away.Length() * distance;
  }
  return boat;
}

void ShowBoat(UIBase& slot, const std::string& areaId, float seaHeight) {
  constexpr Vec2 middle{110, 110};
  constexpr float pier = 130, landing = 210;  // so far from either: boats don't lie on each other, names can be read
  const Vec2 harbour = Stretched({540, 1500}, seaHeight);
  const WorldExplorationAreaInstancePlayData& area = AreaOf(areaId);
  const Vec2 way = PlaceOf(area, seaHeight) - harbour;
  const float end = std::max(way.Length() - landing, 0.f), start = std::min(pier, end);
  const float sailed = std::lerp(start, end, ShareOfWay(area));
  UIRect::Of(slot.GetObject())->Offset = BesideSigns(harbour + way / way.Length() * sailed, seaHeight) - middle;

  const std::vector<std::string> crew = PartnersIn(PartnerFormationAssignmentSystem::FindFormationIdByContext(
      PartnerFormationAssignmentTypeEnum::WorldExploration, areaId));
  size_t seat = 0;
  for (const char* name : {"Set_First", "Set_Second"}) {
    Object& friendOnBoard = *slot.GetObject().Find(name);
    friendOnBoard.SetActive(seat < crew.size());
    if (seat < crew.size()) friendOnBoard.Get<Image>()->SetPicture(GetSprite::ItemIcon(crew[seat]));
    ++seat;
  }
}

// Who has no party yet comes to where one is put together.
void TellWhyNobodySails() {
  if (Check::HasFreeParty()) return Alert::FlowNotice::Key("Lang_World_Exploration_UI_Alert_Select_Party_First");
  if (!Check::GetParties().empty())
    return Alert::FlowNotice::Key("Lang_World_Exploration_UI_Alert_All_Formations_Busy");
  Alert::FlowNotice::Key("Lang_World_Exploration_UI_W_Area_Info_No_Partner_Formation");
  PartnerFormationUIMgr->OnOpenUI();
}

}  // namespace

void WorldExplorationPointSlotUIEntity::OnUpdateUI(const std::string& areaId, float seaHeight) {
  constexpr Vec2 middle{172, 150};
  AreaInstanceId = areaId;
  const WorldExplorationAreaInstancePlayData& area = AreaOf(areaId);
  const WorldExplorationAreaInfo& row = Info::GetAreaRow(area);
  const WorldExplorationAreaStateEnum state = Check::GetState(area);
  UIRect::Of(GetObject())->Offset = PlaceOf(area, seaHeight) - middle;
  TextOf(TextEnum::Set_Area_Name).SetText(GetWord::Key(row.Area_Name_Language_Key));
  TextOf(TextEnum::Set_State_Or_Timer)
      .SetText(GetDateTime::GetSecondsToHms(std::ceil(Check::GetRemainingDispatchSeconds(area))));
  ImageOf(ImageEnum::Set_Icon).SetPicture(row.Area_Icon_Address);
  ObjectOf(GetObjectEnum::Get_Grass).SetActive(row.Ground == IslandGroundEnum::Grass);
  ObjectOf(GetObjectEnum::Get_Sand).SetActive(row.Ground == IslandGroundEnum::Sand);
  ObjectOf(GetObjectEnum::Get_Snow).SetActive(row.Ground == IslandGroundEnum::Snow);
  ObjectOf(GetObjectEnum::Get_Violet).SetActive(row.Ground == IslandGroundEnum::Violet);
  ButtonOf(ButtonEnum::Button_Explore).Enabled = state != Dispatching;
  ObjectOf(GetObjectEnum::Get_Free).SetActive(state == WaitingDispatch);
  ObjectOf(GetObjectEnum::Get_Timer).SetActive(state == Dispatching);
  ObjectOf(GetObjectEnum::Get_Done).SetActive(state == Complete);
  ButtonOf(ButtonEnum::Button_Claim).GetObject().SetActive(state == Complete);
}

void WorldExplorationSearchSlotUIEntity::OnUpdateUI(Category type) {
  Type = type;
  const std::string key = Info::GetFirstCategoryKeyByType(type);
  const WorldExplorationInfo& info = WorldSTO::GetInstance().WorldExplorationInfoDic.at(key);
  const Search& search = *std::ranges::find(Searches, type, &Search::Type);
  const int64_t count = Check::GetAvailableExploreCount(key);
  const bool hasTicket = !info.Ticket_Item_Key.empty();
  ImageOf(ImageEnum::Set_Icon).SetPicture(info.Area_Icon_Address);
  TextOf(TextEnum::Set_Category_Name).SetText(GetWord::Key(info.Category_Name_Language_Key));
  TextOf(TextEnum::Set_Clear_Count)
      .SetText(std::to_string(Check::GetClearCount(key)) + "/" +
               std::to_string(WorldSTO::GetInstance().WorldExplorationSettingInfoData.Rich_Clear_Count));
  TextOf(TextEnum::Set_Search).SetText(GetWord::Key(search.Words));
  ButtonOf(ButtonEnum::Button_Spawn)
      .SetStyle(Check::HasAvailableExploreForCategoryType(type) ? "blue" : "off");  // a press tells why
  TextOf(TextEnum::Set_Play_Count).SetText(GetWord::ShortNumber(count));
  TextOf(TextEnum::Set_Play_Count).SetColor(count > 0 ? Color{} : Color{0xff, 0x5a, 0x4a});
  ButtonOf(ButtonEnum::Button_Ticket_Info).GetObject().SetActive(hasTicket);
  if (hasTicket) ImageOf(ImageEnum::Set_Play_Ticket_Icon).SetPicture(GetSprite::ItemIcon(info.Ticket_Item_Key));
  const DateTime next = Info::GetSearches(key).Each.GetEnd();
  Text& timer = TextOf(TextEnum::Set_Spawn_Remain_Timer);
  timer.GetObject().SetActive(hasTicket);
  timer.SetText("+ " + GetDateTime::GetSecondsToHms((next - GetDateTime::GetServerTime()).TotalSeconds()));
  AlarmManager::ShowMark(ObjectOf(GetObjectEnum::Get_Dot), AlarmManager::ShownFor(search.Dot));
}

void WorldExplorationPartnerPartySlotUIEntity::OnUpdateUI(const std::string& formationId, bool isChosen) {
  FormationId = formationId;
  const bool isAway = PartnerFormationCheckSystem::IsFormationBusy(formationId);
  GetObject().Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(PartnersIn(formationId).front()));
  TextOf(TextEnum::Set_Number)
      .SetText(std::to_string(PartnerFormationInfoSystem::GetFormationInfo(formationId)->Formation_Number));
  TextOf(TextEnum::Set_Power)
      .SetText(GetWord::ShortNumberBattlePower(PartnerFormationInfoSystem::GetFormationGroupCombatPower(formationId)));
  ObjectOf(GetObjectEnum::Get_Selected_Layer).SetActive(isChosen);
  ObjectOf(GetObjectEnum::Get_Away_Layer).SetActive(isAway);
  ObjectOf(GetObjectEnum::Get_Away_Boat).SetActive(isAway);
  ButtonOf(ButtonEnum::Button_Select).Interactable = !isAway;
}

void WorldExplorationUIManager::OnGameStart() {
  ContentInventoryUIManager::SayOf("Content_World_Exploration", []() -> std::string {
    return Check::IsSomebodyBack() ? "<picture=🎁> " + GetWord::Key("Lang_Default_UI_Claim") : "";
  });
  for (const auto& [isDue, what] :
       {std::pair(&Check::IsSomebodyBack, DotFor::Gift), {&Check::IsSomethingToDo, DotFor::Chance}}) {
    ContentInventoryUIManager::DotWhile("Content_World_Exploration", isDue, what);
    AlarmManager::LightWhile(NewIconObjectEnum::MainIconWorldExploration, isDue, what);
  }
  for (const Search& search : Searches) {
    AlarmManager::LightWhile(search.Dot,
                             [type = search.Type] { return Check::HasAvailableExploreForCategoryType(type); });
  }
}

void WorldExplorationUIManager::OnInit() {
  constexpr float rewardSize = 150;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &WorldExplorationUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_World_Exploration); });
  ButtonOf(ButtonEnum::Button_Explore_Start).Click.Add({this, &WorldExplorationUIManager::OnClickExploreStart});
  ButtonOf(ButtonEnum::Button_W_Area_Info_Close).Click.Add({this, &WorldExplorationUIManager::OnCloseAreaInfoWindow});
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Area_Reward), rewardSize);
  islands.Make(
      "WorldExplorationPointSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Area),
      [this](WorldExplorationPointSlotUIEntity& slot) {
        using SlotButton = WorldExplorationPointSlotUIEntity::ButtonEnum;
        slot.ButtonOf(SlotButton::Button_Explore).Click.Add(&slot, [this, &slot] { OnIsland(slot.AreaInstanceId); });
        slot.ButtonOf(SlotButton::Button_Claim).Click.Add(&slot, [this, &slot] { OnIsland(slot.AreaInstanceId); });
      },
      [this](WorldExplorationPointSlotUIEntity& slot, const std::string& area) {
        slot.OnUpdateUI(area, UIRect::Of(ObjectOf(GetObjectEnum::Get_Sea))->Size().Y);
      });
  boats.Make("WorldExplorationBoatSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Boat), {},
             [this](UIBase& slot, const std::string& area) {
               ShowBoat(slot, area, UIRect::Of(ObjectOf(GetObjectEnum::Get_Sea))->Size().Y);
             });
  searches.Make(
      "WorldExplorationSearchSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Search),
      [this](WorldExplorationSearchSlotUIEntity& slot) {
        using SlotButton = WorldExplorationSearchSlotUIEntity::ButtonEnum;
        slot.ButtonOf(SlotButton::Button_Spawn).Click.Add(&slot, [this, &slot] {
          OnClickSpawnByCategoryType(slot.Type);
        });
        slot.ButtonOf(SlotButton::Button_Ticket_Info).Click.Add(&slot, [&slot] {
          const std::string key = Info::GetFirstCategoryKeyByType(slot.Type);
          Alert::ItemInfo::Key(Info::GetSearches(key).Ticket);
        });
      },
      [](WorldExplorationSearchSlotUIEntity& slot, Category type) { slot.OnUpdateUI(type); });
  parties.Make(
      "WorldExplorationPartnerPartySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Partner_Party),
      [this](WorldExplorationPartnerPartySlotUIEntity& slot) {
        Button& button = slot.ButtonOf(WorldExplorationPartnerPartySlotUIEntity::ButtonEnum::Button_Select);
        button.Click.Add(&slot, [this, &slot] { OnChooseParty(slot.FormationId); });
      },
      [this](WorldExplorationPartnerPartySlotUIEntity& slot, const std::string& party) {
        slot.OnUpdateUI(party, party == chosenParty);
      });
  UpdateWhileShown(GetObject(), 1, {this, &WorldExplorationUIManager::OnRefreshUI});
}

void WorldExplorationUIManager::OnOpenUI() {
  if (!Info::GetLock().IsOpenOrTell()) return;
  ShowScreen({this, &WorldExplorationUIManager::OnCloseUI});
  OnRefreshUI();
}

void WorldExplorationUIManager::OnCloseUI() {
  OnCloseAreaInfoWindow();
  HideScreen({this, &WorldExplorationUIManager::OnCloseUI});
}

Object* WorldExplorationUIManager::FindNextPress() const {
  using Island = WorldExplorationPointSlotUIEntity;
  if (WindowOf(WindowEnum::Window_Area_Info).IsActive()) return &ButtonOf(ButtonEnum::Button_Explore_Start).GetObject();
  for (const Island* island : islands.Slots()) {
    const Button& claim = island->ButtonOf(Island::ButtonEnum::Button_Claim);
    if (claim.CanBePressed()) return &claim.GetObject();
  }
  if (!Check::IsSpawnCountMaxReached()) {
    for (const WorldExplorationSearchSlotUIEntity* search : searches.Slots()) {
      if (!Check::HasAvailableExploreForCategoryType(search->Type)) continue;
      return &search->ButtonOf(WorldExplorationSearchSlotUIEntity::ButtonEnum::Button_Spawn).GetObject();
    }
  }
  if (!Check::HasFreeParty() && !Check::IsPartyMissing()) return nullptr;  // without any, the press leads to them
  const auto free = std::ranges::find_if(islands.Slots(), [](const Island* island) {
    return island->GetObject().IsActive() && island->ObjectOf(Island::GetObjectEnum::Get_Free).IsActive();
  });
  return free == islands.Slots().end() ? nullptr : &(*free)->ButtonOf(Island::ButtonEnum::Button_Explore).GetObject();
}

void WorldExplorationUIManager::OnRefreshUI() {
  std::vector<std::string> all, underWay;
  for (const WorldExplorationAreaInstancePlayData& area : GetData::WorldExplorationPlayData().Areas) {
    all.push_back(area.AreaInstanceId);
    if (Check::GetState(area) == Dispatching) underWay.push_back(area.AreaInstanceId);
  }
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(all.empty());
  islands.Show(std::move(all));
  boats.Show(std::move(underWay));
  OnRefreshRoutes();
  std::vector<Category> types;
  for (const Search& search : Searches) types.push_back(search.Type);
  searches.Show(std::move(types));
}

void WorldExplorationUIManager::OnRefreshRoutes() {
  Object& sea = ObjectOf(GetObjectEnum::Get_Sea);
  std::vector<const WorldExplorationAreaInstancePlayData*> sailedTo(Info::GetMapPlaces().size());
  for (const std::string& id : boats.Rows()) sailedTo[Info::GetMapPlace(AreaOf(id))] = &AreaOf(id);
  for (size_t place = 0; place < sailedTo.size(); ++place) {
    Object& route = *sea.Find("Get_Route_" + std::to_string(place + 1));
    route.SetActive(sailedTo[place] != nullptr);
    if (sailedTo[place]) ShowShare(*route.Find("Gold"), ShareOfWay(*sailedTo[place]));
  }
}

// The island comes up out of the water.
void WorldExplorationUIManager::OnClickSpawnByCategoryType(Category type) {
  constexpr double seconds = 0.4;
  const std::string found = Record::TryExplore(Info::GetFirstCategoryKeyByType(type));
  OnRefreshUI();
  if (found.empty()) return;
  Object& island = islands.Slots()[islands.Rows().size() - 1]->GetObject();
  island.LocalScale = {0, 0, 1};
  Tween::Scale(island, 1, seconds).SetEase(Ease::OutBack);
}

void WorldExplorationUIManager::OnIsland(const std::string& areaId) {
  const WorldExplorationAreaInstancePlayData* area = Check::FindArea(areaId);
  if (!area) return;
  if (area->State == WaitingDispatch) return OnOpenAreaInfoWindow(areaId);
  Record::TryClaimAndRemove(areaId);
  OnRefreshUI();
}

void WorldExplorationUIManager::OnOpenAreaInfoWindow(const std::string& areaId) {
  if (!Check::HasFreeParty()) return TellWhyNobodySails();
  const WorldExplorationAreaInfo& row = Info::GetAreaRow(AreaOf(areaId));
  openedArea = areaId;
  TextOf(TextEnum::Set_W_Area_Title).SetText(GetWord::Key(row.Area_Name_Language_Key));
  TextOf(TextEnum::Set_Need_Power)
      .SetText(GetWord::Key("Lang_World_Exploration_UI_Need_Power_N",
                            {GetWord::ShortNumberBattlePower(static_cast<double>(row.Need_Group_CombatPower))}));
  ImageOf(ImageEnum::Set_W_Area_Info_Banner).SetPicture(row.Area_Icon_Address);
  rewards.Show(ItemPackSystem::GetItemPackList(row.Reward_Pack_Key));
  std::vector<std::string> all = Check::GetParties();
  const std::string first = *std::ranges::find_if(all, &PartnerFormationAssignmentSystem::CanStartAssignment);
  parties.Show(std::move(all));
  OnChooseParty(first);
  ShowWindow(WindowEnum::Window_Area_Info, {this, &WorldExplorationUIManager::OnCloseAreaInfoWindow});
}

void WorldExplorationUIManager::OnChooseParty(const std::string& party) {
  chosenParty = party;
  parties.Refresh();
  const int seconds = Check::GetVoyageSeconds(Info::GetAreaRow(AreaOf(openedArea)), party);
  TextOf(TextEnum::Set_Delay_Seconds).SetText(GetDateTime::GetSecondsToHms(seconds));
}

void WorldExplorationUIManager::OnCloseAreaInfoWindow() {
  HideWindow(WindowEnum::Window_Area_Info, {this, &WorldExplorationUIManager::OnCloseAreaInfoWindow});
}

void WorldExplorationUIManager::OnClickExploreStart() {
  if (!Record::TryDispatch(openedArea, chosenParty)) return TellWhyNobodySails();
  OnCloseAreaInfoWindow();
  OnRefreshUI();
}

}  // namespace Tovalen
