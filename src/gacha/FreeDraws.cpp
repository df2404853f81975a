#include "gacha/FreeDraws.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/open/CheckOpen.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/Number.h"
#include "gacha/Gacha.h"
#include "item/ItemPack.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "stage/StageProgress.h"
#include "stat/RewardFormulas.h"
#include "stat/StatBattleData.h"

namespace Tovalen {
namespace {

bool IsEquipmentOn() {
  return CheckOpen::IsFeatureEnabled(FeatureGateEnum::EquipmentFreeGacha);
}

PointPool EquipmentPool() {
  const ItemGachaSettingInfo& setting = ItemGachaSTO::GetInstance().GachaSetting;
  return {.Seconds = setting.Equipment_Gacha_Free_Charge_Seconds,
          .Points = GetDataRealTime.IsAdPass ? 2 : 1,
          .Most = setting.Equipment_Gacha_Free_Max_Amount};
}

ItemGachaEquipmentFreeData& Equipment() {
  return GetData::PlayerTitleData().ItemGachaEquipmentFreeUseData;
}

PointPool SlotMachinePool() {
  const PetSummonSlotMachineSettingInfo& setting = PetSummonSTO::GetInstance().PetSummonSlotMachineInfo;
  return {.Seconds = setting.Recharge_Seconds, .Points = setting.Charge_Point, .Most = setting.Max_Point};
}

// The operators needn't hear of each charge.
void LogNowAndThen(int64_t& charged, int64_t more, const auto& log) {
  if (charged < 11) {
    charged += more;
    return;
  }
  log(charged);
  charged = 0;
}

ItemGachaSlotMachineData& SlotMachine() {
  return GetData::PlayerTitleData().ItemGachaSlotMachineUseData;
}

}  // namespace

void ItemGachaEquipmentFreeSystem::OnStartFirstEquipmentFreeGacha() {
  if (!IsEquipmentOn()) return;
  if (Equipment().LastChargeDateTime.IsSet()) return OnCheckEquipmentFreeGachaCharge();
  EquipmentPool().Charge(Equipment().PointAmount, Equipment().LastChargeDateTime);
  EquipmentPool().Add(Equipment().PointAmount,
                      ItemGachaSTO::GetInstance().GachaSetting.Equipment_Gacha_Free_First_Amount);
}

void ItemGachaEquipmentFreeSystem::OnCheckEquipmentFreeGachaCharge() {
  if (!IsEquipmentOn() || !Equipment().LastChargeDateTime.IsSet()) return;
  const int64_t intervals = EquipmentPool().Charge(Equipment().PointAmount, Equipment().LastChargeDateTime);
  if (intervals == 0) return;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  LogNowAndThen(ItemGachaManager::GetInstance().EquipmentCharges, intervals,
                ServerEventLogSystem::OnEquipmentFreeChargeLog);
}

int64_t ItemGachaEquipmentFreeSystem::GetCurrentPoint() {
  return IsEquipmentOn() ? Equipment().PointAmount.Get() : 0;
}

bool ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay() {
  return GetCurrentPoint() > 0;
}

double ItemGachaEquipmentFreeSystem::GetRemainChargeSeconds() {
  return EquipmentPool().GetRemainSeconds(Equipment().PointAmount, Equipment().LastChargeDateTime);
}

void ItemGachaEquipmentFreeSystem::OnSetPointUse(int64_t points) {
  Equipment().PointAmount = std::max<int64_t>(0, Equipment().PointAmount - points);
}

void ItemGachaSlotMachineSystem::OnFirstStartSlotMachine() {
  if (SlotMachine().LastChargeDateTime.IsSet()) return OnCheckSlotMachineCharge();
  SlotMachinePool().Charge(SlotMachine().PointAmount, SlotMachine().LastChargeDateTime);
  SlotMachinePool().Add(SlotMachine().PointAmount, PetSummonSTO::GetInstance().PetSummonSlotMachineInfo.First_Charge);
}

void ItemGachaSlotMachineSystem::OnCheckSlotMachineCharge() {
  if (!SlotMachine().LastChargeDateTime.IsSet()) return;
  const int64_t intervals = SlotMachinePool().Charge(SlotMachine().PointAmount, SlotMachine().LastChargeDateTime);
  if (intervals == 0) return;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  LogNowAndThen(ItemGachaManager::GetInstance().SlotMachineCharges, intervals * SlotMachinePool().Points,
                ServerEventLogSystem::OnGachaSlotMachineChargeLog);
}

int64_t ItemGachaSlotMachineSystem::GetCurrentPoint() {
  return SlotMachine().PointAmount;
}

double ItemGachaSlotMachineSystem::GetRemainChargeSeconds() {
  return SlotMachinePool().GetRemainSeconds(SlotMachine().PointAmount, SlotMachine().LastChargeDateTime);
}

bool ItemGachaSlotMachineSystem::OnSetUsePoint() {
  if (!IsSlotMachinePointEnough()) return false;
  SlotMachine().PointAmount = SlotMachine().PointAmount - 1;
  return true;
}

std::string ItemGachaSlotMachineSystem::GetPickUpSlotKey() {
  using Lists = ItemGachaKeyRatePairSystem;
  if (!Lists::IsKeyRateList(GachaKeyRateEnum::GachaSlotMachine)) {
    const auto& slots = PetSummonSTO::GetInstance().PetSummonSlotMachineSlotInfoDic;
    std::vector<float> rates;
    for (const auto& [key, slot] : slots) rates.push_back(static_cast<float>(slot.Gacha_Rate));
    Lists::OnSetPairList(GachaKeyRateEnum::GachaSlotMachine, slots.Keys(), rates);
  }
  return Lists::GetKeyPickUp(GachaKeyRateEnum::GachaSlotMachine);
}

ItemInventoryStruct ItemGachaSlotMachineSystem::GetPickUpSlotKeyToItemData(std::string_view slotKey) {
  const PetSummonSlotMachineSlotInfo* slot = PetSummonSTO::GetInstance().PetSummonSlotMachineSlotInfoDic.Find(slotKey);
  const std::vector<ItemInventoryStruct> pack =
      slot ? ItemPackSystem::GetItemPackStructList(slot->Reward_Item_Pack_Key) : std::vector<ItemInventoryStruct>();
  if (pack.empty()) {
    CustomLog::ErrorStop("GetPickUpSlotKeyToItemData: Item pack list is empty for key: " + std::string(slotKey));
    return {};
  }
  ItemInventoryStruct item = pack.front();
  if (item.ItemKey != "Item_Gold") return item;
  const int64_t gold =
      CalculationStageGoldAndExpRewardConvertSystem::GetStagePerToGold(StageInfoSystem::GetLastPlayStage());
  const double gain = StatBattleDataSystem::GetPlayerNormalBattleData().GetGoldPer;
  item.Amount = SaturatingMultiply(item.Amount, ToInt64(static_cast<double>(gold) * gain));
  return item;
}

}  // namespace Tovalen
