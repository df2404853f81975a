#include "stage/EventItemDrops.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "data/tables/StageSTO.h"

namespace Tovalen {

namespace {

// What can't be read counts as the earliest date.
DateTime Read(const std::string& date) {
  return GetDateTime::TryParseUtcDateTimeStr(date).value_or(DateTime{});
}

// The items of all rows that haven't ended yet and whose start the test accepts.
std::vector<ItemInventoryData> FindItems(const auto& hasStarted) {
  std::vector<ItemInventoryData> items;
  for (const auto& [key, row] : StageSTO::GetInstance().StageEventItemInfoDic) {
    if (Read(row.End_Utc_Date_Time) < GetDataRealTime.ServerDateTime) continue;
    if (!hasStarted(Read(row.Start_Utc_Date_Time))) continue;
    ItemInventoryData& item = items.emplace_back();
    item.ItemKey = row.Item_Key;
    item.Amount = row.Item_Amount;
  }
  return items;
}

}  // namespace

void StageEventItemDropSystem::OnSetStageDropEventItemList() {
  DataManager::GetInstance().stageContainer->DropEventItemList =
      FindItems([](DateTime start) { return start <= GetDataRealTime.ServerDateTime; });
}

void StageEventItemDropSystem::OnAddMainStageDropEventItemApplyOnTime(
    std::vector<ItemInventoryData>& entityDropItemList) {
  const std::vector<ItemInventoryData>& items = DataManager::GetInstance().stageContainer->DropEventItemList;
  entityDropItemList.insert(entityDropItemList.end(), items.begin(), items.end());
}

std::vector<ItemInventoryData> StageEventItemDropSystem::GetEventItemByIdleStartDateTime(DateTime targetDateTime) {
  return FindItems([&](DateTime start) { return start < targetDateTime; });
}

}  // namespace Tovalen
