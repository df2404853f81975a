#include "campaign/Recipes.h"

#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/words/GetWord.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/CampaignSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using Info = CampaignMaterialRecipeInfoSystem;
using Check = CampaignMaterialRecipeCheckSystem;

const Dic<std::string, CampaignRecipeInfo>& AllRecipes() {
  return CampaignSTO::GetInstance().CampaignRecipeInfoDic;
}

int64_t GetHaveAmount(std::string_view recipeKey) {
  return ItemInventoryRecordSystem::GetItemAmount(Info::GetRecipeInfo(recipeKey).Result_Item_Key);
}

// "Health bonus: +10% for each, 10 at most. Now +30%."
LiveText Describe(std::string_view itemKey) {
  const auto recipe = std::ranges::find(AllRecipes(), itemKey,
                                        [](const auto& row) -> std::string_view { return row.Value.Result_Item_Key; });
  if (recipe == AllRecipes().end()) return GetWord::ItemDescription(itemKey);
  return LiveText::Of([key = recipe->Key, &info = recipe->Value, have = GetHaveAmount(recipe->Key)] {
    const auto bonus = [&](int64_t amount) {
      return "+" + GetWord::UnitValue(info.Stat_Type, Info::GetMaterialStatValue(key, amount));
    };
    return GetWord::StatName(info.Stat_Type) + "\n" +
           GetWord::Key("Lang_Item_Recipe_Desc", {bonus(1), info.Result_Max_Have_Amount, bonus(have)});
  });
}

void RefreshStats() {
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

}  // namespace

const UpgradeTrack MaterialRecipes{
    .IsOpen = [](std::string_view key) { return Check::LockOf(key).IsOpen(); },
    .ReadLevel = [](std::string_view key) { return static_cast<int>(std::min<int64_t>(GetHaveAmount(key), INT_MAX)); },
    .GetMaxLevel = [](std::string_view key) { return Info::GetRecipeInfo(key).Result_Max_Have_Amount; },
    .GetPrice =
        [](std::string_view key, int) {
          return ItemAmounts(ItemPackSystem::GetItemPackList(Info::GetRecipeInfo(key).Need_Item_Pack_Key));
        },
    .SetLevel =
        [](std::string_view key, int level) {
          ItemInventoryRecordSystem::OnAddItemToInventory(Info::GetRecipeInfo(key).Result_Item_Key,
                                                          level - GetHaveAmount(key));
        },
};

const CampaignRecipeInfo& CampaignMaterialRecipeInfoSystem::GetRecipeInfo(std::string_view recipeKey) {
  return RowOf(AllRecipes(), recipeKey, "GetRecipeInfo Error : ");
}

std::vector<std::string> CampaignMaterialRecipeInfoSystem::GetRecipeKeyList(std::string_view npcKey) {
  std::vector<std::string> keys;
  for (const auto& [key, recipe] : AllRecipes()) {
    if (recipe.Npc_Key == npcKey) keys.push_back(key);
  }
  return keys;
}

double CampaignMaterialRecipeInfoSystem::GetMaterialStatValue(std::string_view recipeKey, int64_t amount) {
  const CampaignRecipeInfo& recipe = GetRecipeInfo(recipeKey);
  return recipe.Stat_Value_Amount_Per *
         static_cast<double>(std::clamp<int64_t>(amount, 0, recipe.Result_Max_Have_Amount));
}

void CampaignMaterialRecipeInfoSystem::AddStats(StatData& stats) {
  for (const auto& [key, recipe] : AllRecipes()) {
    stats.OnSetPlusStatValue(recipe.Stat_Type, GetMaterialStatValue(key, GetHaveAmount(key)));
  }
}

Lock CampaignMaterialRecipeCheckSystem::LockOf(std::string_view recipeKey) {
  const CampaignRecipeInfo& recipe = Info::GetRecipeInfo(recipeKey);
  const Lock lock = StageCheckSystem::LockUntil(recipe.Open_Condition_Stage_Level);
  const std::string& page = recipe.Recipe_Item_Key;
  const bool isKnown = page.empty() || ItemInventoryCheckSystem::IsHaveItem(page);
  return !lock.IsOpen() || isKnown ? lock : Lock{.Reason = GetWord::ItemDescription(page)};
}

bool CampaignMaterialRecipeCheckSystem::IsPossibleMergeRecipeEvenOne(std::string_view npcKey) {
  return std::ranges::any_of(Info::GetRecipeKeyList(npcKey), [](const std::string& key) {
    return Upgrade::Check(MaterialRecipes, key) == UpgradeState::Possible;
  });
}

// Things made by a recipe strengthen for as long as they are there, and some are traded away again.
void AddRecipeItemKinds() {
  ItemKind kind = CountedItems{.Inventory = &PlayerInventoryData::ItemInventoryDic};
  kind.Add = [add = kind.Add](std::string_view itemKey, int64_t amount) {
    add(itemKey, amount);
    RefreshStats();
  };
  kind.Use = [use = kind.Use](std::string_view itemKey, int64_t amount) {
    const bool isUsed = use(itemKey, amount);
    if (isUsed) RefreshStats();
    return isUsed;
  };
  kind.Describe = &Describe;
  ItemManager::GetInstance().KindSys.OnAddKind({ItemTypeEnum::Material}, kind);
}

}  // namespace Tovalen
