#include "buff/Blessing.h"

#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/hub/UpdateManager.h"
#include "common/open/CheckOpen.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/SkillRecords.h"
#include "data/tables/BlessingBuffSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

const Dic<std::string, BlessingBuffInfo>& Blessings() {
  return BlessingBuffSTO::GetInstance().BlessingBuffInfoDic;
}

void RefreshStats() {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

}  // namespace

const BlessingBuffInfo& BuffBlessingInfoSystem::GetBuffInfo(std::string_view buffKey) {
  return Blessings().at(buffKey);
}

const BlessingBuffVipInfo* BuffBlessingInfoSystem::GetBuffVipInfo(int vipLevel) {
  for (const auto& [key, row] : BlessingBuffSTO::GetInstance().BlessingBuffVipInfoDic) {
    if (row.Vip_Level == vipLevel) return &row;
  }
  return nullptr;
}

ItemAmounts BuffBlessingInfoSystem::GetVipDailyRewardItemList(int vipLevel) {
  const BlessingBuffVipInfo* row = GetBuffVipInfo(vipLevel);
  return row ? ItemPackSystem::GetItemPackList(row->Reward_Item_Pack_Key) : std::vector<ItemInventoryData>();
}

BuffExpRowData& BuffBlessingRecordSystem::GetBuffData(std::string_view buffKey) {
  std::vector<BuffExpRowData>& rows = GetData::PlayerBuffData().BuffExpList;
  const auto row = std::ranges::find(rows, buffKey, &BuffExpRowData::BuffKey);
  return row != rows.end() ? *row : rows.emplace_back(BuffExpRowData{.BuffKey = std::string(buffKey)});
}

double BuffBlessingRecordSystem::GetBuffRemainSeconds(std::string_view buffKey) {
  const DateTime end = GetBuffData(buffKey).BuffEndDateTime;
  return end.IsSet() ? std::max((end - GetDateTime::GetServerTime()).TotalSeconds(), 0.) : 0;
}

int BuffBlessingLevelSystem::GetBuffLevel(std::string_view buffKey) {
  const BlessingBuffInfo& info = BuffBlessingInfoSystem::GetBuffInfo(buffKey);
  return std::min(BuffBlessingRecordSystem::GetBuffData(buffKey).BuffExp / info.Need_Ad_Count, info.Buff_Max_Level);
}

int BuffBlessingLevelSystem::GetVipLevel() {
  int level = 0;
  for (const auto& [key, row] : BlessingBuffSTO::GetInstance().BlessingBuffVipInfoDic) {
    if (row.Need_Ad_Count <= GetData::PlayerBuffData().BuffVipExp) level = std::max(level, row.Vip_Level);
  }
  return level;
}

LiveText BlessingProgress::Text() const {
  return Need > 0 ? LiveText(std::to_string(Now) + " / " + std::to_string(Need)) : GetWord::Key("Lang_Default_UI_Max");
}

BlessingProgress BlessingProgress::Of(std::string_view buffKey) {
  const BlessingBuffInfo& info = BuffBlessingInfoSystem::GetBuffInfo(buffKey);
  if (BuffBlessingLevelSystem::GetBuffLevel(buffKey) >= info.Buff_Max_Level) return {};
  return {BuffBlessingRecordSystem::GetBuffData(buffKey).BuffExp % info.Need_Ad_Count, info.Need_Ad_Count};
}

BlessingProgress BlessingProgress::OfVip() {
  const int level = BuffBlessingLevelSystem::GetVipLevel();
  const BlessingBuffVipInfo* next = BuffBlessingInfoSystem::GetBuffVipInfo(level + 1);
  if (!next) return {};
  const BlessingBuffVipInfo* current = BuffBlessingInfoSystem::GetBuffVipInfo(level);
  const int from = current ? current->Need_Ad_Count : 0;
  return {GetData::PlayerBuffData().BuffVipExp - from, next->Need_Ad_Count - from};
}

bool BuffBlessingCheckSystem::IsUseBuff(std::string_view buffKey) {
  return BuffBlessingRecordSystem::GetBuffRemainSeconds(buffKey) > 0;
}

bool BuffBlessingCheckSystem::IsHaveAutoBuffItem() {
  return ItemInventoryCheckSystem::IsHaveItem("Item_Auto_Buff");
}

bool BuffBlessingCheckSystem::IsBlessingBuffFirstFreeAdSkipAvailable(std::string_view buffKey) {
  return !IsHaveAutoBuffItem() && !IsUseBuff(buffKey) && BuffBlessingRecordSystem::GetBuffData(buffKey).BuffExp == 0;
}

bool BuffBlessingCheckSystem::IsForFree(std::string_view buffKey) {
  return GetDataRealTime.IsAdPass || IsBlessingBuffFirstFreeAdSkipAvailable(buffKey);
}

bool BuffBlessingCheckSystem::IsAnythingFree() {
  return IsCanReceiveVipDailyReward() ||
         std::ranges::any_of(Blessings(), [](const auto& row) { return !IsUseBuff(row.Key) && IsForFree(row.Key); });
}

bool BuffBlessingCheckSystem::IsCanReceiveVipDailyReward() {
  return !Period::Day.IsNow(GetData::PlayerBuffData().VipDailyRewardLastReceiveDateInt) &&
         !BuffBlessingInfoSystem::GetVipDailyRewardItemList(BuffBlessingLevelSystem::GetVipLevel()).empty();
}

bool BuffBlessingStartSystem::OnStartBuff(std::string_view buffKey) {
  if (BuffBlessingCheckSystem::IsUseBuff(buffKey)) return false;
  BuffExpRowData& row = BuffBlessingRecordSystem::GetBuffData(buffKey);
  row.BuffEndDateTime =
      GetDateTime::GetServerTime() + TimeSpan::FromSeconds(BuffBlessingInfoSystem::GetBuffInfo(buffKey).Duration_Time);
  row.BuffExp += 1;
  GetData::PlayerBuffData().BuffVipExp += 1;
  RefreshStats();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  return true;
}

void BuffBlessingStartSystem::OnCheckTime() {
  const bool goesOn = BuffBlessingCheckSystem::IsHaveAutoBuffItem() && CheckOpen::IsContentOpen("Blessing_Buff");
  for (const std::string& key : Blessings().Keys()) {
    BuffExpRowData& row = BuffBlessingRecordSystem::GetBuffData(key);
    if (BuffBlessingCheckSystem::IsUseBuff(key)) continue;
    const bool hasEnded = row.BuffEndDateTime.IsSet();
    row.BuffEndDateTime = {};
    if (goesOn) {
      OnStartBuff(key);
    } else if (hasEnded) {
      RefreshStats();
    }
  }
}

bool BuffBlessingVipRewardSystem::OnReceive() {
  if (!BuffBlessingCheckSystem::IsCanReceiveVipDailyReward()) return false;
  const int vipLevel = BuffBlessingLevelSystem::GetVipLevel();
  const ItemAmounts items = BuffBlessingInfoSystem::GetVipDailyRewardItemList(vipLevel);
  return ItemTransaction{
      .Gains = items,
      .Change = [] { GetData::PlayerBuffData().VipDailyRewardLastReceiveDateInt = Period::Day.NumberOf(); },
      .Log = [&] { ServerEventLogSystem::OnVipDailyRewardClaimLog(vipLevel, items); }}
      .Run();
}

}  // namespace Tovalen
