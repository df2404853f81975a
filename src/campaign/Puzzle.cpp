#include "campaign/Puzzle.h"

#include "campaign/Campaign.h"
#include "campaign/CampaignPlay.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "engine/Random.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

using Puzzle = CampaignPuzzleSystem;

constexpr int FirstSpot = Puzzle::Spots - 1 - Puzzle::Columns / 2;  // in the middle of the lowest row
constexpr int LeastSteps = 3;  // to the next one who is hidden

CampaignPuzzlePlayData& Data(std::string_view campaignKey) {
  return GetData::PlayerContentData().CampaignPlayUseData.PuzzleDic[campaignKey];
}

bool IsSomebodyHidden(const CampaignPuzzlePlayData& data) {
  const auto isSpot = [](int spot) { return spot >= 0 && spot < Puzzle::Spots; };
  return isSpot(data.HeroSpot) && isSpot(data.SoughtSpot) && data.HeroSpot != data.SoughtSpot;
}

void HideSomebody(CampaignPuzzlePlayData& data) {
  data.HeroSpot = FirstSpot;
  data.ClearSpotList = {FirstSpot};
  do {
    data.SoughtSpot = Random::Shared().Range(0, Puzzle::Spots);
  } while (Puzzle::GetDistance(FirstSpot, data.SoughtSpot) < LeastSteps);
}

ItemAmounts Times(const std::vector<ItemInventoryData>& items, int times) {
  ItemAmounts all;
  for (const ItemInventoryData& item : items) all.Add(item.ItemKey, item.Amount * times);
  return all;
}

}  // namespace

void CampaignPuzzleSystem::OnPrepare(std::string_view campaignKey) {
  CampaignPuzzlePlayData& data = Data(campaignKey);
  if (IsSomebodyHidden(data)) return;
  HideSomebody(data);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

int CampaignPuzzleSystem::GetDistance(int from, int to) {
  const int across = from % Columns - to % Columns, down = from / Columns - to / Columns;
  return static_cast<int>(std::ceil(std::hypot(across, down)));
}

int CampaignPuzzleSystem::GetHeroSpot(std::string_view campaignKey) {
  return Data(campaignKey).HeroSpot;
}

int CampaignPuzzleSystem::GetLoudness(std::string_view campaignKey, int spot) {
  const CampaignPuzzlePlayData& data = Data(campaignKey);
  return std::ranges::count(data.ClearSpotList, spot) > 0 ? GetDistance(spot, data.SoughtSpot) : 0;
}

int CampaignPuzzleSystem::GetFindCount(std::string_view campaignKey) {
  return Data(campaignKey).FindCount;
}

Tries CampaignPuzzleSystem::GetWay(std::string_view campaignKey, int spot) {
  Tries way = CampaignRecordSystem::GetPlays(campaignKey);
  way.Points *= std::max(GetDistance(Data(campaignKey).HeroSpot, spot), 1);
  return way;
}

std::vector<ItemInventoryData> CampaignPuzzleSystem::GetPrize(std::string_view campaignKey) {
  const CampaignPuzzleInfo& info = CampaignSTO::GetInstance().CampaignPuzzleInfoDic.at(campaignKey);
  std::vector<ItemInventoryData> prize = ItemPackSystem::GetItemPackList(info.Find_Reward_Pack_Key);
  const std::string& once = info.First_Reward_Item_Key;
  if (!ItemInventoryCheckSystem::IsHaveItem(once)) prize.insert(prize.begin(), {.ItemKey = once, .Amount = 1});
  return prize;
}

PuzzleFind CampaignPuzzleSystem::OnGo(const std::string& campaignKey, int spot) {
  if (!CampaignInfoSystem::GetLock(campaignKey).IsOpenOrTell() || !CampaignPlaySystem::CanSpendOrTell()) return {};
  OnPrepare(campaignKey);
  CampaignPuzzlePlayData& data = Data(campaignKey);
  if (spot < 0 || spot >= Spots || GetLoudness(campaignKey, spot) > 0) return {};
  const std::string& step = CampaignSTO::GetInstance().CampaignPuzzleInfoDic.at(campaignKey).Step_Reward_Pack_Key;
  const bool isTrumpeter = spot == data.SoughtSpot;
  const Tries way = GetWay(campaignKey, spot);
  const PuzzleFind find{.Spot = spot,
                        .IsTrumpeter = isTrumpeter,
                        .Won = isTrumpeter
                                   ? ItemAmounts(GetPrize(campaignKey))
                                   : Times(ItemPackSystem::GetItemPackList(step), static_cast<int>(way.Points))};
  Action tell;
  const auto go = [&] {
    data.HeroSpot = spot;
    data.ClearSpotList.push_back(spot);
    if (!isTrumpeter) return;
    HideSomebody(data);
    ++data.FindCount;
    tell = CampaignRecordSystem::OnSetCampaignLevel(campaignKey, CampaignInfoSystem::GetMaxLevel(campaignKey));
  };
  if (!way.Take({.Gains = find.Won, .Toast = GainToast::None, .IsDrawn = true, .Change = go})) return {};
  tell();
  return find;
}

}  // namespace Tovalen
