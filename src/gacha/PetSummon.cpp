#include "gacha/PetSummon.h"

#include "common/CustomLog.h"
#include "common/GetChance.h"
#include "common/GetDataRealTime.h"
#include "common/RowOf.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/PetSummonSTO.h"
#include "gacha/FreeDraws.h"
#include "gacha/Gacha.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr int MostAtOnce = 30;
constexpr int DrawsBetweenSaves = 200;

// The record of a summon, made when it's missing.
template <class Row>
Row& RecordOf(std::vector<Row>& records, std::string Row::*key, std::string_view summonKey) {
  const auto found = std::ranges::find(records, summonKey, key);
  if (found != records.end()) return *found;
  Row& record = records.emplace_back();
  record.*key = summonKey;
  return record;
}

Tries PaidDraws(std::string_view summonKey) {
  std::vector<GachaPlayCountRowData>& records = GetData::PlayerContentData().PartnerGachaDailyPlayCountList;
  const int most = PetSummonInfoSystem::GetPetSummonInfo(summonKey).Max_Types_Daily_Count;
  return {.Free = most > 0 ? most : std::numeric_limits<int>::max(),
          .Used = &RecordOf(records, &GachaPlayCountRowData::GachaKey, summonKey).GachaPlayCount};
}

bool IsTicket(const PetSummonInfo& info, const ItemAmounts& price) {
  return !price.empty() && price.begin()->ItemKey == info.Summon_Exclusive_Item_Key;
}

std::vector<ItemInventoryStruct> Draw(std::string_view summonKey, int count, const ItemAmounts& price, bool isAd) {
  const std::vector<ItemInventoryStruct> drawn = PetSummonPickSystem::GetPickDic(summonKey, count);
  if (drawn.empty()) return {};
  const bool isTicket = IsTicket(PetSummonInfoSystem::GetPetSummonInfo(summonKey), price);
  const auto note = [&] {
    if (isAd) PetSummonCheckSystem::Films(summonKey).Count();
    if (!isAd && !isTicket) PaidDraws(summonKey).Count(count);
    GetData::PlayerContentData().PartnerPaidGachaCount += count;
  };
  const bool isPaid = ItemTransaction{
      .Price = price,
      .Gains = drawn,
      .Toast = GainToast::None,
      .IsDrawn = true,
      .Change = note,
      .Quests = {{QuestConditionTargetEnum::Gacha_Pet_Partner_Count, static_cast<double>(count)}},
      .Log = [&] {
        ServerEventLogSystem::OnPetSummonGachaLog(summonKey, count, drawn, isAd, isTicket);
      }}.Run();
  if (!isPaid) return {};
  PetSummonManager::GetInstance().OnCheckAndSave(count);
  return drawn;
}

}  // namespace

// --- What the tables say ---

const PetSummonInfo& PetSummonInfoSystem::GetPetSummonInfo(std::string_view summonKey) {
  return RowOf(PetSummonSTO::GetInstance().PetSummonInfoDic, summonKey, "GetPetSummonInfo Fault Key : ");
}

ItemAmounts PetSummonInfoSystem::GetPrice(std::string_view summonKey, int count) {
  const PetSummonInfo& info = GetPetSummonInfo(summonKey);
  ItemAmounts tickets;
  if (!info.Summon_Exclusive_Item_Key.empty()) tickets.Add(info.Summon_Exclusive_Item_Key, count);
  return ChooseDrawPrice(tickets, {info.Gacha_Need_Item_Key, info.Gacha_Need_Item_Amount * count});
}

// --- What can be drawn ---

bool PetSummonCheckSystem::IsHaveMaxOver(std::string_view summonKey, int count) {
  return count < 1 || count > MostAtOnce || summonKey != PartnerSummonKey;
}

bool PetSummonCheckSystem::IsTypesDailyMaxOver(std::string_view summonKey, int count) {
  return PaidDraws(summonKey).IsOver(count);
}

bool PetSummonCheckSystem::IsPossiblePartnerGachaPlay(std::string_view summonKey, int count) {
  const ItemAmounts price = PetSummonInfoSystem::GetPrice(summonKey, count);
  return ItemInventoryCheckSystem::IsEnoughItem(price) && !IsTypesDailyMaxOver(summonKey, count);
}

bool PetSummonCheckSystem::IsPossibleFewPartners() {
  return IsPossiblePartnerGachaPlay(PartnerSummonKey,
                                    PetSummonInfoSystem::GetPetSummonInfo(PartnerSummonKey).Type_1_Count);
}

bool PetSummonCheckSystem::IsPossibleManyPartners() {
  return IsPossiblePartnerGachaPlay(PartnerSummonKey,
                                    PetSummonInfoSystem::GetPetSummonInfo(PartnerSummonKey).Type_2_Count);
}

bool PetSummonCheckSystem::IsPossiblePartnerAdGacha(std::string_view summonKey) {
  return GetDataRealTime.IsAdPass && Films(summonKey).IsReady();
}

Tries PetSummonCheckSystem::Films(std::string_view summonKey) {
  const PetSummonInfo& info = PetSummonInfoSystem::GetPetSummonInfo(summonKey);
  PetSummonCountRowData& record =
      RecordOf(GetData::PlayerTitleData().PetSummonCountList, &PetSummonCountRowData::SummonKey, summonKey);
  return {.Free = info.Max_Ad_Count,
          .PauseSeconds = static_cast<double>(info.Ad_Delay_Seconds),
          .Used = &record.AdSummonCount,
          .Next = &record.AdSummonEndDateTime};
}

// --- Draws ---

std::vector<ItemInventoryStruct> PetSummonPickSystem::GetPickDic(std::string_view summonKey, int count) {
  const PetSummonSTO& table = PetSummonSTO::GetInstance();
  const PetSummonRateListContainerData* rates = table.PetSummonRateContainerDic.Find(summonKey);
  if (!rates || rates->KeyList.empty()) {
    CustomLog::ErrorStop("GetRateContainer Fault Key : " + std::string(summonKey));
    return {};
  }
  std::vector<ItemInventoryStruct> drawn;
  for (int i = 0; i < count; ++i) {
    const PetSummonRateInfo& row =
        table.PetSummonRateInfoDic.at(GetChance::WeightRandomIndexToKey(rates->KeyList, rates->RateList));
    drawn.push_back({row.Item_Key, row.Item_Amount});
  }
  return drawn;
}

std::vector<ItemInventoryStruct> PetSummonPlaySystem::OnGacha(std::string_view summonKey, int count) {
  if (PetSummonCheckSystem::IsHaveMaxOver(summonKey, count)) {
    Alert::FlowNotice::Key("Lang_Pet_Summon_UI_Gacha_Over");
    return {};
  }
  if (PetSummonCheckSystem::IsTypesDailyMaxOver(summonKey, count)) {
    Alert::FlowNotice::Key("Lang_Pet_Summon_UI_Gacha_Daily_Over");
    return {};
  }
  return Draw(summonKey, count, PetSummonInfoSystem::GetPrice(summonKey, count), false);
}

std::vector<ItemInventoryStruct> PetSummonPlaySystem::OnAdShowComplete(std::string_view summonKey) {
  if (!PetSummonCheckSystem::Films(summonKey).IsReady()) return {};
  return Draw(summonKey, PetSummonInfoSystem::GetPetSummonInfo(summonKey).Type_Ad_Count, {}, true);
}

bool PetSummonPlaySystem::IsAdGachaPossible(std::string_view summonKey) {
  const Tries films = PetSummonCheckSystem::Films(summonKey);
  std::string_view reason;
  if (PetSummonCheckSystem::IsHaveMaxOver(summonKey, PetSummonInfoSystem::GetPetSummonInfo(summonKey).Type_Ad_Count)) {
    reason = "Lang_Pet_Summon_UI_Gacha_Over";
  } else if (!films.IsReady()) {
    reason = films.IsOver() ? "Lang_Gacha_UI_Day_Over" : "Lang_Gacha_UI_Wait_Time";
  }
  if (!reason.empty()) Alert::FlowNotice::Key(reason);
  return reason.empty();
}

// --- The gift for many draws ---

PartnerGachaBonusSystem::Progress PartnerGachaBonusSystem::GetProgress() {
  return {.Now = GetData::PlayerContentData().PartnerPaidGachaCount,
          .Goal = PartnerSTO::GetInstance().PartnerSettingInfoData.Bonus_Need_Gacha_Count};
}

bool PartnerGachaBonusSystem::IsPossibleBonusClaim() {
  return GetProgress().Goal > 0 && GetProgress().Now >= GetProgress().Goal;
}

std::vector<ItemInventoryData> PartnerGachaBonusSystem::GetBonusRewardItemData() {
  return ItemPackSystem::GetItemPackList(PartnerSTO::GetInstance().PartnerSettingInfoData.Bonus_Reward_Pack_Key);
}

bool PartnerGachaBonusSystem::OnClaim() {
  std::vector<ItemInventoryData> gifts = GetBonusRewardItemData();
  if (!IsPossibleBonusClaim() || gifts.empty()) return false;
  const auto [now, goal] = GetProgress();
  ItemMultipleSystem::OnMultipleMergeList(gifts, now / goal);
  return ItemTransaction{.Gains = gifts,
                         .Toast = GainToast::Popup,
                         .Change = [&] { GetData::PlayerContentData().PartnerPaidGachaCount = now % goal; },
                         .Log = [&] { ServerEventLogSystem::OnPetSummonBonusLog(gifts); }}
      .Run();
}

// --- The slot machine ---

ItemInventoryStruct PartnerSlotMachineSystem::GetReward(std::string_view slotKey) {
  return ItemGachaSlotMachineSystem::GetPickUpSlotKeyToItemData(slotKey);
}

PartnerSlotMachineSystem::Turn PartnerSlotMachineSystem::OnPlay() {
  if (!ItemGachaSlotMachineSystem::IsSlotMachinePointEnough()) {
    Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
    return {};
  }
  const std::string key = ItemGachaSlotMachineSystem::GetPickUpSlotKey();
  const ItemInventoryStruct reward = GetReward(key);
  if (reward.Amount < 1) return {};
  const bool isPlayed = ItemTransaction{
      .Gains = reward, .Toast = GainToast::None, .IsDrawn = true, .Change = [] {
        ItemGachaSlotMachineSystem::OnSetUsePoint();
      }}.Run();
  return isPlayed ? Turn{key, reward} : Turn();
}

void PetSummonManager::OnCheckAndSave(int drawn) {
  drawnSinceSave += drawn;
  if (drawnSinceSave < DrawsBetweenSaves) return;
  drawnSinceSave = 0;
  SaveLoadManager::GetInstance().ServerPlayerDataSaveSys->Save(ServerSaveType::PetSummon200Save);
}

}  // namespace Tovalen
