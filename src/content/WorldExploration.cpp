#include "content/WorldExploration.h"

#include "common/ui/Alert.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/CampaignRecords.h"
#include "data/tables/WorldSTO.h"
#include "engine/Random.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

using Info = WorldExplorationInfoSystem;
using Check = WorldExplorationCheckSystem;
using Area = WorldExplorationAreaInstancePlayData;
using Assignment = PartnerFormationAssignmentSystem;
using enum PartnerFormationAssignmentTypeEnum;
using enum WorldExplorationAreaStateEnum;

WorldExplorationPlayData& Data() {
  return GetData::WorldExplorationPlayData();
}

Area* Find(std::string_view areaId) {
  const auto found = std::ranges::find(Data().Areas, areaId, &Area::AreaInstanceId);
  return found == Data().Areas.end() ? nullptr : &*found;
}

bool HasArea(WorldExplorationAreaStateEnum state) {
  return std::ranges::any_of(Data().Areas, [state](const Area& area) { return Check::GetState(area) == state; });
}

// A free place, and a little beside it: no two seas look alike.
Vec2 PickPosition() {
  constexpr double astray = 10;
  std::vector<Vec2> places = Info::GetMapPlaces();
  for (const Area& area : Data().Areas) std::erase(places, Info::GetMapPlaces()[Info::GetMapPlace(area)]);
  if (places.empty()) places = Info::GetMapPlaces();
  Random& luck = Random::Shared();
  const Vec2 place = places[static_cast<size_t>(luck.Range(0, static_cast<int>(places.size())))];
  return place + luck.InsideUnitCircle() * static_cast<float>(astray);
}

}  // namespace

Lock WorldExplorationInfoSystem::GetLock() {
  return ContentInventoryUIManager::LockOf("Content_World_Exploration");
}

std::string WorldExplorationInfoSystem::GetFirstCategoryKeyByType(WorldExplorationCategoryTypeEnum type) {
  for (const auto& [key, category] : WorldSTO::GetInstance().WorldExplorationInfoDic) {
    if (category.Category_Type == type) return key;
  }
  return "";
}

// Loading has removed the islands that the tables no longer know.
const WorldExplorationAreaInfo& WorldExplorationInfoSystem::GetAreaRow(const Area& area) {
  const WorldExplorationAreaInfo* row = WorldSTO::GetInstance().FindArea(area.CategoryKey, area.AreaRowKey);
  if (!row) throw std::logic_error("no such island: " + area.AreaRowKey);
  return *row;
}

const WorldExplorationAreaInfo* WorldExplorationInfoSystem::PickWeightedAreaTemplateOrDefault(
    std::string_view categoryKey) {
  const auto* rows = WorldSTO::GetInstance().WorldExplorationAreaInfoDic.Find(categoryKey);
  if (!rows) return nullptr;
  std::vector<float> weights;
  for (const WorldExplorationAreaInfo& row : *rows) weights.push_back(static_cast<float>(row.Discover_Weight));
  const int index = Random::Shared().WeightedIndex(weights);
  return &rows->at(static_cast<size_t>(std::max(index, 0)));
}

Tries WorldExplorationInfoSystem::GetSearches(std::string_view categoryKey) {
  const WorldExplorationInfo& info = WorldSTO::GetInstance().WorldExplorationInfoDic.at(categoryKey);
  WorldExplorationCategoryPlayData& record = Data().CategoryDic[categoryKey];
  return {.Each = Period::PartOfDay(info.Refresh_Count),
          .Free = info.Charge_Play_Point,
          .Ticket = info.Ticket_Item_Key,
          .Unused = &record.PlayPointCount,
          .Noted = &record.ChargeResetUtcDayInt};
}

// The middle column lies higher, so that names stand beside each other.
const std::vector<Vec2>& WorldExplorationInfoSystem::GetMapPlaces() {
  static const std::vector<Vec2> places = [] {
    std::vector<Vec2> all;
    for (const float y : {350.f, 656.f, 962.f, 1268.f}) {
      for (const Vec2 column : {Vec2{196, 0}, Vec2{540, -50}, Vec2{884, 0}}) all.push_back(Vec2{0, y} + column);
    }
    return all;
  }();
  return places;
}

size_t WorldExplorationInfoSystem::GetMapPlace(const Area& area) {
  const Vec2 position{area.MapAnchoredPositionX, area.MapAnchoredPositionY};
  const auto nearest =
      std::ranges::min_element(GetMapPlaces(), {}, [position](Vec2 place) { return (place - position).Length(); });
  return static_cast<size_t>(nearest - GetMapPlaces().begin());
}

int64_t WorldExplorationCheckSystem::GetAvailableExploreCount(std::string_view categoryKey) {
  const Tries searches = Info::GetSearches(categoryKey);
  const int64_t tickets = searches.Ticket.empty() ? 0 : ItemInventoryRecordSystem::GetItemAmount(searches.Ticket);
  return searches.Left() + tickets;
}

bool WorldExplorationCheckSystem::HasAvailableExploreForCategoryType(WorldExplorationCategoryTypeEnum type) {
  const std::string key = Info::GetFirstCategoryKeyByType(type);
  return Info::GetLock().IsOpen() && !key.empty() && !IsSpawnCountMaxReached() && GetAvailableExploreCount(key) > 0;
}

bool WorldExplorationCheckSystem::IsSpawnCountMaxReached() {
  const int most = WorldSTO::GetInstance().WorldExplorationSettingInfoData.Max_Spawn_Count;
  return static_cast<int>(Data().Areas.size()) >= most;
}

int WorldExplorationCheckSystem::GetClearCount(std::string_view categoryKey) {
  const WorldExplorationCategoryPlayData* record = Data().CategoryDic.Find(categoryKey);
  return record ? record->TotalClearCount % WorldSTO::GetInstance().WorldExplorationSettingInfoData.Rich_Clear_Count
                : 0;
}

const Area* WorldExplorationCheckSystem::FindArea(std::string_view areaId) {
  return Find(areaId);
}

WorldExplorationAreaStateEnum WorldExplorationCheckSystem::GetState(const Area& area) {
  return area.State == Dispatching && GetRemainingDispatchSeconds(area) <= 0 ? Complete : area.State;
}

int WorldExplorationCheckSystem::GetVoyageSeconds(const WorldExplorationAreaInfo& island,
                                                  std::string_view formationId) {
  const double power = PartnerFormationInfoSystem::GetFormationGroupCombatPower(formationId);
  return power < static_cast<double>(island.Need_Group_CombatPower) ? island.Delay_Seconds : island.Delay_Seconds / 2;
}

double WorldExplorationCheckSystem::GetRemainingDispatchSeconds(const Area& area) {
  if (area.State != Dispatching) return 0;
  return std::max(0.0, (area.EndUtc - GetDateTime::GetServerTime()).TotalSeconds());
}

std::vector<std::string> WorldExplorationCheckSystem::GetParties() {
  std::vector<std::string> parties = PartnerFormationInfoSystem::GetFormationList();
  std::erase_if(parties, [](const std::string& party) {
    const std::vector<std::string> partners = PartnerFormationInfoSystem::GetPartnerListInFormation(party);
    return !PartnerFormationCheckSystem::IsUnlocked(party) ||
           std::ranges::all_of(partners, [](const std::string& partner) { return partner.empty(); });
  });
  return parties;
}

bool WorldExplorationCheckSystem::HasFreeParty() {
  return std::ranges::any_of(GetParties(), &Assignment::CanStartAssignment);
}

bool WorldExplorationCheckSystem::IsPartyMissing() {
  return HasArea(WaitingDispatch) && GetParties().empty() &&
         !PartnerInventoryRecordSystem::GetOwnedPartnerKeyList().empty();
}

bool WorldExplorationCheckSystem::HasAnybodySailed() {
  return HasArea(Dispatching) || IsSomebodyBack() ||
         std::ranges::any_of(Data().CategoryDic, [](const auto& row) { return row.Value.TotalClearCount > 0; });
}

bool WorldExplorationCheckSystem::IsSomebodyBack() {
  return HasArea(WorldExplorationAreaStateEnum::Complete);
}

bool WorldExplorationCheckSystem::IsSomethingToDo() {
  using enum WorldExplorationCategoryTypeEnum;
  if (!Info::GetLock().IsOpen()) return false;
  return (HasArea(WaitingDispatch) && HasFreeParty()) ||
         std::ranges::any_of(std::array{PartnerGear, DragonEgg, Pet}, &HasAvailableExploreForCategoryType);
}

std::string WorldExplorationRecordSystem::TryExplore(std::string_view categoryKey) {
  if (!Info::GetLock().IsOpenOrTell()) return "";
  if (Check::IsSpawnCountMaxReached()) {
    Alert::FlowNotice::Key("Lang_World_Exploration_UI_Alert_Spawn_Count_Max");
    return "";
  }
  const Tries searches = Info::GetSearches(categoryKey);
  if (searches.IsOver()) {
    Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
    return "";
  }
  const WorldExplorationAreaInfo* row = Info::PickWeightedAreaTemplateOrDefault(categoryKey);
  if (!row) return "";
  const Vec2 position = PickPosition();
  const Area found{.AreaInstanceId = Random::Shared().Id(),
                   .CategoryKey = std::string(categoryKey),
                   .AreaRowKey = row->Area_Key,
                   .MapAnchoredPositionX = position.X,
                   .MapAnchoredPositionY = position.Y};
  const bool isFound = searches.Take({.IsDrawn = true, .Change = [&] { Data().Areas.push_back(found); }});
  return isFound ? found.AreaInstanceId : "";
}

bool WorldExplorationRecordSystem::TryDispatch(std::string_view areaId, std::string_view formationId) {
  Area* area = Find(areaId);
  if (!Info::GetLock().IsOpen() || !area || area->State != WaitingDispatch) return false;
  const int seconds = Check::GetVoyageSeconds(Info::GetAreaRow(*area), formationId);
  if (!Assignment::TryStartAssignment(WorldExploration, formationId, areaId)) return false;
  area->State = Dispatching;
  area->EndUtc = GetDateTime::GetServerTime().AddSeconds(seconds);
  area->VoyageSeconds = seconds;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

bool WorldExplorationRecordSystem::TryClaimAndRemove(std::string_view areaId) {
  const Area* area = Find(areaId);
  if (!Info::GetLock().IsOpen() || !area || Check::GetState(*area) != Complete) return false;
  const int rich = WorldSTO::GetInstance().WorldExplorationSettingInfoData.Rich_Clear_Count;
  const bool isRich = Check::GetClearCount(area->CategoryKey) + 1 == rich;
  const std::string& pack = Info::GetAreaRow(*area).Reward_Pack_Key;
  return ItemTransaction{.Gains = ItemPackSystem::GetItemPackListPer(pack, isRich ? 2 : 1),
                         .Change =
                             [id = area->AreaInstanceId, category = area->CategoryKey] {
                               Assignment::TryEndAssignment(Assignment::FindFormationIdByContext(WorldExploration, id));
                               ++Data().CategoryDic[category].TotalClearCount;
                               std::erase_if(Data().Areas, [&](const Area& one) { return one.AreaInstanceId == id; });
                             }}
      .Run();
}

}  // namespace Tovalen
