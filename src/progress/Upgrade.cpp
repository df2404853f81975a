#include "progress/Upgrade.h"

#include "common/GetChance.h"
#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/Alert.h"
#include "data/enums/QuestEnums.h"
#include "engine/loop/Routine.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "item/Price.h"

namespace Tovalen {
namespace {

int StepsLeft(const UpgradeTrack& track, std::string_view key, int levels) {
  return std::min(levels, track.GetMaxLevel(key) - track.GetLevel(key));
}

// A held button makes many levels a second; quests hear of the last one.
struct LevelReport {
  std::string Key;
  int (*GetLevel)(std::string_view key) = nullptr;
  Routine Waiting;
};
Dic<QuestConditionTargetEnum, LevelReport> levelReports;

void TellLevelOf(QuestConditionTargetEnum target) {
  const LevelReport& report = levelReports.at(target);
  QuestTracker::Set(target, report.GetLevel(report.Key), QeustAddType::Current);
}

Routine TellLevelLater(QuestConditionTargetEnum target) {
  co_await RealSeconds(1);
  TellLevelOf(target);
}

void TellLevel(const UpgradeTrack& track, std::string_view key) {
  const QuestConditionTargetEnum target = track.GetLevelQuest(key);
  if (target == QuestConditionTargetEnum::None) return;
  LevelReport& report = levelReports[target];
  report.Key = key;
  report.GetLevel = track.ReadLevel;
  if (!report.Waiting.IsRunning()) report.Waiting = TellLevelLater(target);
}

}  // namespace

UpgradeState Upgrade::Check(const UpgradeTrack& track, std::string_view key, int levels) {
  if (key.empty() || (track.IsOpen && !track.IsOpen(key))) return UpgradeState::Locked;
  if (StepsLeft(track, key, levels) < 1) return UpgradeState::AtMaximum;
  const ItemAmounts price = PriceOf(track, key, levels);
  if (price.empty()) return UpgradeState::NotForSale;
  return ItemInventoryCheckSystem::IsEnoughItem(price) ? UpgradeState::Possible : UpgradeState::TooPoor;
}

ItemAmounts Upgrade::PriceOf(const UpgradeTrack& track, std::string_view key, int levels) {
  const int from = track.GetLevel(key), steps = StepsLeft(track, key, levels);
  if (steps < 1) return {};
  ItemAmounts all = track.GetPrice(key, from);
  for (int step = 1; step < steps && !all.empty(); ++step) {
    const ItemAmounts price = track.GetPrice(key, from + step);
    if (price.empty()) return {};
    for (const ItemInventoryStruct& item : price) all.Add(item.ItemKey, item.Amount);
  }
  const bool isInRange = std::ranges::all_of(all, [](const auto& item) { return item.Amount < INT64_MAX; });
  return isInRange ? all : ItemAmounts();
}

void Upgrade::TellLevelsNow() {
  for (auto&& [target, report] : levelReports) {
    if (!report.Waiting.IsRunning()) continue;
    report.Waiting.Stop();
    TellLevelOf(target);
  }
}

bool Upgrade::Run(const UpgradeTrack& track, std::string_view key, int levels) {
  const UpgradeState state = Check(track, key, levels);
  UpdateManager& update = UpdateManager::GetInstance();
  if (state != UpgradeState::Possible) {
    update.ButtonRepeatSys->OnStopRepeat();
    if (state == UpgradeState::TooPoor) Price::CanPay(PriceOf(track, key, levels), track.TooPoorKey);
    if (state == UpgradeState::AtMaximum && !track.AtMaximumKey.empty()) Alert::FlowNotice::Key(track.AtMaximumKey);
    return false;
  }

  const int from = track.GetLevel(key), steps = StepsLeft(track, key, levels);
  const bool isHigher = !track.GetChance || GetChance::IsTrue(track.GetChance(key, from));
  std::vector<ItemTransaction::QuestReport> quests;
  if (track.GetTryQuest) quests.push_back({track.GetTryQuest(key), static_cast<double>(steps)});
  const auto rise = [&] {
    if (!isHigher) return;
    track.SetLevel(key, from + steps);
    update.BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  };
  const ItemTransaction paid{
      .Price = PriceOf(track, key, levels), .IsDrawn = track.GetChance != nullptr, .Change = rise, .Quests = quests};
  if (!paid.Run()) return false;
  if (isHigher && track.GetLevelQuest) TellLevel(track, key);
  if (track.OnTried) track.OnTried(key, isHigher);
  return true;
}

}  // namespace Tovalen
