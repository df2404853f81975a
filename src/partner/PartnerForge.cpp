#include "partner/PartnerForge.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/hub/TimerSchedule.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "partner/PartnerGear.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

constexpr std::string_view ScheduleKey = "MagicWorkshopForge";

ForgeSlotPlayData& Slot() {
  return GetData::MagicWorkshopPlayData().ForgeSlot;
}

void OnForgeCompleted() {
  TimerScheduleSystem::OnRemoveSchedule(ScheduleKey);
  if (Slot().Recipe_Key.empty()) return;
  Slot().Is_Claimable = true;
  if (GetDataRealTime.IsPlaySceneLoadDone) Alert::FlowNotice::Key("Lang_Push_Workshop_Title");  // not on the way in
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

void WaitUntilDone() {
  if (PartnerForgeInfoSystem::GetEndDateTime() <= GetDateTime::GetServerTime()) return OnForgeCompleted();
  TimerScheduleSystem::OnAddOrUpdateSchedule(ScheduleKey, PartnerForgeInfoSystem::GetEndDateTime(),
                                             Action::Free([] { OnForgeCompleted(); }));
}

void BeginWait(int seconds) {
  Slot().Forge_Start_DateTime = GetDateTime::GetServerTime();
  Slot().Craft_Remain_Seconds = seconds;
  WaitUntilDone();
}

}  // namespace

std::vector<std::string> PartnerForgeInfoSystem::GetForgeRecipeListBySlotType(ItemTypeEnum slot) {
  const auto& recipes = PartnerSTO::GetInstance().ForgeRecipeDic;
  std::vector<std::string> keys;
  for (const auto& [key, recipe] : recipes) {
    if (slot == ItemTypeEnum::None || recipe.Gear_Slot_Type == slot) keys.push_back(key);
  }
  std::ranges::stable_sort(keys, {}, [&](const std::string& key) { return recipes.at(key).Sort_Index; });
  return keys;
}

const ForgeRecipeRowData* PartnerForgeInfoSystem::GetCurrentRecipe() {
  return PartnerSTO::GetInstance().ForgeRecipeDic.Find(Slot().Recipe_Key);
}

DateTime PartnerForgeInfoSystem::GetEndDateTime() {
  return Slot().Forge_Start_DateTime.AddSeconds(Slot().Craft_Remain_Seconds);
}

bool PartnerForgeCheckSystem::CanStartForge(std::string_view recipeKey) {
  const ForgeRecipeRowData* recipe = PartnerSTO::GetInstance().ForgeRecipeDic.Find(recipeKey);
  return recipe && recipe->Craft_Duration_Seconds > 0 && !PartnerForgeInfoSystem::GetCurrentRecipe();
}

int PartnerForgeCheckSystem::GetSpeedUpSeconds(std::string_view itemKey) {
  constexpr std::pair<std::string_view, int> Marks[] = {
      {"_1H", 3600}, {"_60MIN", 3600}, {"_15MIN", 900}, {"_5MIN", 300}, {"_1MIN", 60}};
  for (const auto& [mark, seconds] : Marks) {
    if (itemKey.find(mark) != std::string_view::npos) return seconds;
  }
  return 0;
}

bool PartnerForgeCheckSystem::CanClaim() {
  return Slot().Is_Claimable && PartnerForgeInfoSystem::GetCurrentRecipe();
}

bool PartnerForgeRecordSystem::OnStartForge(std::string_view recipeKey) {
  if (!PartnerForgeCheckSystem::CanStartForge(recipeKey)) return false;
  const ForgeRecipeRowData& recipe = PartnerSTO::GetInstance().ForgeRecipeDic.at(recipeKey);
  return ItemTransaction{.Price = ItemPackSystem::GetItemPackList(recipe.Material_Pack_Key),
                         .Change =
                             [&] {
                               Slot() = {};
                               Slot().Recipe_Key = recipeKey;
                               BeginWait(recipe.Craft_Duration_Seconds);
                             }}
      .Run();
}

bool PartnerForgeRecordSystem::OnSpeedUp(std::string_view itemKey) {
  const int seconds = PartnerForgeCheckSystem::GetSpeedUpSeconds(itemKey);
  if (seconds == 0 || Slot().Recipe_Key.empty() || Slot().Is_Claimable) return false;
  const double left =
      (PartnerForgeInfoSystem::GetEndDateTime() - GetDateTime::GetServerTime()).TotalSeconds() - seconds;
  return ItemTransaction{.Price = {itemKey, 1}, .Change = [left] { BeginWait(static_cast<int>(std::max(left, 0.0))); }}
      .Run();
}

bool PartnerForgeRecordSystem::OnClaimForgeResult() {
  if (!PartnerForgeCheckSystem::CanClaim()) return false;
  return ItemTransaction{.Gains = {PartnerForgeInfoSystem::GetCurrentRecipe()->Result_Gear_Key, 1},
                         .Toast = GainToast::Reveal,
                         .Change = [] { Slot() = {}; }}
      .Run();
}

void PartnerForgeTimerSystem::OnPlaySceneRestoreForgeSchedules() {
  if (!Slot().Recipe_Key.empty() && !Slot().Is_Claimable) WaitUntilDone();
}

std::vector<std::string> PartnerSynthSystem::GetSynthCandidateGearList(const ForgeSynthRowData& rule) {
  std::vector<std::string> keys;
  for (const auto& [key, gear] : std::as_const(GetData::PlayerInventoryData().PartnerGearInventoryDic)) {
    const bool isFitting = PartnerGearRecordSystem::GetGear(key) && gear.EquippedPartnerKey.empty() &&
                           (rule.Required_Gear_Slot_Type == ItemTypeEnum::None ||
                            gear.PartnerGearItemType == rule.Required_Gear_Slot_Type) &&
                           (rule.Required_Input_Gear_Grade < 1 ||
                            GetItemInfo::GetClassGrade(gear.ItemKey) == rule.Required_Input_Gear_Grade);
    if (isFitting) keys.push_back(key);
  }
  // Where any kind will do, a piece of the result's kind goes last: the others would be given away for it.
  std::ranges::stable_sort(keys, {}, [made = GetItemType::Get(rule.Result_Gear_Key)](const std::string& key) {
    const PartnerGearInventoryData& gear = *PartnerGearRecordSystem::GetGear(key);
    return std::pair(int(gear.GearEnchantLevel), gear.PartnerGearItemType == made);
  });
  return keys;
}

bool PartnerSynthSystem::CanSynthesize(std::string_view synthKey, const std::vector<std::string>& pieceKeys) {
  const ForgeSynthRowData* rule = PartnerSTO::GetInstance().ForgeSynthDic.Find(synthKey);
  if (!rule || rule->Required_Gear_Count < 1) return false;
  const std::vector<std::string> fitting = GetSynthCandidateGearList(*rule);
  const std::set<std::string> chosen(pieceKeys.begin(), pieceKeys.end());
  return chosen.size() == pieceKeys.size() && static_cast<int>(chosen.size()) == rule->Required_Gear_Count &&
         std::ranges::all_of(chosen, [&](const std::string& key) { return std::ranges::count(fitting, key) > 0; });
}

bool PartnerSynthSystem::OnSynthesize(std::string_view synthKey, const std::vector<std::string>& pieceKeys) {
  if (!CanSynthesize(synthKey, pieceKeys)) return false;
  PartnerGearRecordSystem::OnRemovePartnerGearInstancesFromInventory(pieceKeys);  // first: they make room
  return ItemTransaction{.Gains = {PartnerSTO::GetInstance().ForgeSynthDic.at(synthKey).Result_Gear_Key, 1},
                         .Toast = GainToast::Reveal}
      .Run();
}

}  // namespace Tovalen
