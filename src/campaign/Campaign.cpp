#include "campaign/Campaign.h"

#include "campaign/Npcs.h"
#include "common/GetChance.h"
#include "common/PointPool.h"
#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/SettingSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using Info = CampaignInfoSystem;
using Check = CampaignCheckSystem;
using Record = CampaignRecordSystem;
using enum CampaignPointEnum;

const CampaignSTO& Table() {
  return CampaignSTO::GetInstance();
}

CampaignPlayData& Data() {
  return GetData::PlayerContentData().CampaignPlayUseData;
}

CampaignPointPlayRowData* Find(std::string_view campaignKey) {
  const auto found = std::ranges::find(Data().PointPlayList, campaignKey, &CampaignPointPlayRowData::CampaignKey);
  return found == Data().PointPlayList.end() ? nullptr : &*found;
}

CampaignPointPlayRowData& FindOrNew(std::string_view campaignKey) {
  if (CampaignPointPlayRowData* point = Find(campaignKey)) return *point;
  return Data().PointPlayList.emplace_back(CampaignPointPlayRowData{.CampaignKey = std::string(campaignKey)});
}

PointPool Pool() {
  const CampaignSettingInfo& setting = Table().CampaignSettingData;
  return {.Seconds = setting.Charge_Seconds, .Most = setting.Charge_Point_Max};
}

bool IsFirstVisit() {
  return !Data().LastChargeDateTime.IsSet();
}

// Notes what has come back. Whoever asks finds the same.
void Charge() {
  if (!IsFirstVisit()) Pool().Charge(Data().PlayPoint, Data().LastChargeDateTime);
}

bool HasMap(std::string_view campaignKey) {
  return ItemInventoryCheckSystem::IsHaveItem(Info::GetCampaignInfo(campaignKey).Open_Condition_Item_Key);
}

// Also those of points that are new on the road.
void GiveMapsThatAreDue() {
  ItemAmounts maps;
  for (const auto& [key, point] : Table().CampaignInfoDic) {
    const std::string before = Info::GetPointBefore(key);
    const bool isWay = before.empty() || Check::IsDone(before);
    if (isWay && !HasMap(key)) maps.Add(point.Open_Condition_Item_Key, 1);
  }
  if (!maps.empty()) ItemTransaction{.Gains = maps}.Run();
}

bool IsOfRoad(const CampaignInfo& point) {
  return point.From_Campaign_Key.empty();
}

std::vector<std::string> WayTo(std::string campaignKey) {
  std::vector<std::string> way;
  for (; !campaignKey.empty(); campaignKey = Info::GetPointBefore(campaignKey)) way.insert(way.begin(), campaignKey);
  return way;
}

template <class Row>
int StageLevelOf(const Row& row, int level) {
  return row.Stage_Level_Start + static_cast<int>(std::nearbyint(row.Stage_Level_Per * static_cast<float>(level - 1)));
}

}  // namespace

const CampaignInfo& CampaignInfoSystem::GetCampaignInfo(std::string_view campaignKey) {
  return RowOf(Table().CampaignInfoDic, campaignKey, "GetCampaignInfo Error : ");
}

LiveText CampaignInfoSystem::GetCampaignName(std::string_view campaignKey) {
  return GetWord::Key(GetCampaignInfo(campaignKey).Title_Language_Key);
}

std::string CampaignInfoSystem::GetCampaignPointTypeSprite(std::string_view campaignKey) {
  return Table().CampaignResourceInfoDic.at(GetCampaignInfo(campaignKey).Campaign_Point_Type).Resource_Address;
}

std::string CampaignInfoSystem::GetPointBefore(std::string_view campaignKey) {
  std::string before = GetCampaignInfo(campaignKey).From_Campaign_Key;
  if (!before.empty()) return before;
  for (const auto& [key, point] : Table().CampaignInfoDic) {
    if (key == campaignKey) break;
    if (IsOfRoad(point)) before = key;
  }
  return before;
}

std::string CampaignInfoSystem::GetNextStop(std::string_view from, std::string_view to) {
  if (from == to) return std::string(to);
  const std::vector<std::string> way = WayTo(std::string(to));
  const auto at = std::ranges::find(way, from);
  return at == way.end() ? GetPointBefore(from) : *std::next(at);
}

Lock CampaignInfoSystem::GetLock() {
  const bool isMended = SettingSTO::GetInstance().IsUseCampaignMap;
  return {.OpenKey = "Content_Campaign", .Reason = isMended ? "" : GetWord::Key("Lang_Default_Repair_Next_Update")};
}

Lock CampaignInfoSystem::GetLock(std::string_view campaignKey) {
  Lock lock = GetLock();
  const CampaignInfo& point = GetCampaignInfo(campaignKey);
  if (!HasMap(campaignKey)) {
    lock.Reason = GetWord::Key("Lang_Campaign_Map_UI_Alert_No_Map", {GetCampaignName(GetPointBefore(campaignKey))});
  } else if (const Lock stage = StageCheckSystem::LockUntil(point.Open_Condition_Stage_Level); !stage.IsOpen()) {
    lock.Reason = stage.Reason;
  }
  return lock;
}

int CampaignInfoSystem::GetMaxLevel(std::string_view campaignKey) {
  switch (GetCampaignInfo(campaignKey).Campaign_Point_Type) {
    case Dungeon:
      return Table().CampaignDungeonInfoDic.at(campaignKey).Max_Level;
    case Tower:
      return Table().CampaignTowerInfoDic.at(campaignKey).Max_Level;
    case Boss:
      return Table().CampaignBossInfoDic.at(campaignKey).Enter_Max_Level + 1;  // one more than its gauge: beaten
    default:
      return 2;  // visited, or found what was sought
  }
}

int CampaignInfoSystem::GetStageLevel(std::string_view campaignKey) {
  const int level = Record::GetCampaignLevel(campaignKey);
  if (const CampaignDungeonInfo* dungeon = Table().CampaignDungeonInfoDic.Find(campaignKey)) {
    return StageLevelOf(*dungeon, level);
  }
  if (const CampaignTowerInfo* tower = Table().CampaignTowerInfoDic.Find(campaignKey)) {
    return StageLevelOf(*tower, level);
  }
  return Table().CampaignBossInfoDic.at(campaignKey).Stage_Level;
}

std::vector<ItemInventoryData> CampaignInfoSystem::GetDungeonRewardItemOriginList(std::string_view campaignKey,
                                                                                  int level) {
  std::vector<ItemInventoryData> items;
  for (const CampaignDungeonRewardData& row : Table().CampaignDungeonRewardDataList) {
    if (row.Campaign_Group_Key != campaignKey) continue;
    const float weight = row.Drop_Rate_Start + row.Drop_Rate_Level_Per * static_cast<float>(level - 1);
    items.push_back({.ItemKey = row.Reward_Item_Key, .Amount = row.Reward_Item_Amount, .DropChance = weight});
  }
  return items;
}

ItemAmounts CampaignInfoSystem::DrawReward(std::string_view campaignKey) {
  const std::vector<ItemInventoryData> items =
      GetDungeonRewardItemOriginList(campaignKey, Record::GetCampaignLevel(campaignKey));
  std::vector<float> weights;
  for (const ItemInventoryData& item : items) weights.push_back(item.DropChance);
  return items.at(static_cast<size_t>(GetChance::WeightRandomIndex(weights)));
}

std::vector<ItemInventoryData> CampaignInfoSystem::GetCampaignTowerRewardItemList(std::string_view campaignKey,
                                                                                  int level) {
  const CampaignTowerInfo& tower = Table().CampaignTowerInfoDic.at(campaignKey);
  const bool isTop = level == tower.Max_Level;
  return ItemPackSystem::GetItemPackList(isTop ? tower.Full_Clear_Reward_Pack_Key : tower.Base_Clear_Reward_Pack_Key);
}

bool CampaignCheckSystem::IsLevelMax(std::string_view campaignKey) {
  return Record::GetCampaignLevel(campaignKey) >= Info::GetMaxLevel(campaignKey);
}

bool CampaignCheckSystem::IsDone(std::string_view campaignKey) {
  const bool isDungeon = Info::GetCampaignInfo(campaignKey).Campaign_Point_Type == Dungeon;
  return isDungeon ? Record::GetCampaignLevel(campaignKey) > 1 : IsLevelMax(campaignKey);
}

bool CampaignCheckSystem::IsOver(std::string_view campaignKey) {
  const CampaignPointEnum type = Info::GetCampaignInfo(campaignKey).Campaign_Point_Type;
  return (type == Tower || type == Boss) && IsLevelMax(campaignKey);
}

int CampaignCheckSystem::GetDoneCount() {
  return static_cast<int>(std::ranges::count_if(
      Table().CampaignInfoDic, [](const auto& point) { return IsOfRoad(point.Value) && IsDone(point.Key); }));
}

bool CampaignCheckSystem::IsRoadDone() {
  return GetStopAhead().empty();
}

std::string CampaignCheckSystem::GetStopAhead() {
  for (const auto& [key, point] : Table().CampaignInfoDic) {
    if (IsOfRoad(point) && !IsDone(key)) return key;
  }
  return {};
}

bool CampaignCheckSystem::CanGoOn() {
  const std::string next = GetStopAhead();
  if (next.empty() || !Info::GetCampaignInfo(next).Is_Use) return false;
  if (IsFirstVisit()) return Info::GetLock().IsOpen();
  const bool isFree = Info::GetCampaignInfo(next).Play_Need_Point_Amount == 0;
  return Info::GetLock(next).IsOpen() && (isFree || Record::GetPlays(next).IsReady());
}

bool CampaignCheckSystem::IsPlayPointFullMax() {
  return Record::GetPlayPoint() >= Pool().Most;
}

bool CampaignCheckSystem::IsAnythingWaiting() {
  return IsFirstVisit() || IsPlayPointFullMax() || std::ranges::any_of(Table().CampaignInfoDic, [](const auto& point) {
           return CampaignNpcCheckSystem::IsThanksDueOnMap(point.Value.Map_Key) && Info::GetLock(point.Key).IsOpen();
         });
}

// Other tables neither wake a boss who was beaten nor beat who wasn't. Dungeons and towers go on with more levels.
int CampaignRecordSystem::GetCampaignLevel(std::string_view campaignKey) {
  const CampaignPointPlayRowData* point = Find(campaignKey);
  if (!point) return 1;
  if (point->MaxLevel == 0 || Table().CampaignDungeonInfoDic.Find(campaignKey)) return point->Level;
  const int max = Info::GetMaxLevel(campaignKey);
  if (point->Level < point->MaxLevel) return std::min<int>(point->Level, max - 1);
  return Table().CampaignTowerInfoDic.Find(campaignKey) ? std::min<int>(point->Level, max) : max;
}

Action CampaignRecordSystem::OnSetCampaignLevel(std::string_view campaignKey, int level) {
  const bool wasDone = Check::IsDone(campaignKey);
  CampaignPointPlayRowData& point = FindOrNew(campaignKey);
  point.MaxLevel = Info::GetMaxLevel(campaignKey);
  point.Level = std::min<int>(level, point.MaxLevel);
  if (wasDone || !Check::IsDone(campaignKey)) return {};
  return Action::Free([] {
    GiveMapsThatAreDue();
    UpdateManager::GetInstance().CampaignPointEvent.Run();
  });
}

void CampaignRecordSystem::OnVisit(std::string_view townKey) {
  OnSetWorldPositionCampaignKey(townKey);
  OnSetCampaignLevel(townKey, Info::GetMaxLevel(townKey))();
}

void CampaignRecordSystem::OnFirstCheckNewOrCharge() {
  if (!Info::GetLock().IsOpen()) return;
  if (IsFirstVisit()) Pool().Add(Data().PlayPoint, Table().CampaignSettingData.First_Charge_Point);
  Pool().Charge(Data().PlayPoint, Data().LastChargeDateTime);
  GiveMapsThatAreDue();
}

int64_t CampaignRecordSystem::GetPlayPoint() {
  Charge();
  return Data().PlayPoint;
}

double CampaignRecordSystem::GetRemainChargeSeconds() {
  return Pool().GetRemainSeconds(GetPlayPoint(), Data().LastChargeDateTime);
}

Tries CampaignRecordSystem::GetPlays(std::string_view campaignKey) {
  Charge();
  return {.Free = Pool().Most,
          .Ticket = Table().CampaignSettingData.Need_Item_Key,
          .Points = Info::GetCampaignInfo(campaignKey).Play_Need_Point_Amount,
          .Unused = &Data().PlayPoint};
}

std::string CampaignRecordSystem::GetCurrentWorldPositionCampaignKey() {
  const std::string& key = Data().WorldPositionCampaignKey;
  return Table().CampaignInfoDic.Find(key) ? key : Table().CampaignInfoDic.Keys().front();
}

void CampaignRecordSystem::OnSetWorldPositionCampaignKey(std::string_view campaignKey) {
  Data().WorldPositionCampaignKey = campaignKey;
  Data().CampaignHistoryDateTime = GetDateTime::GetServerTime();
}

}  // namespace Tovalen
