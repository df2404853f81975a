#include "skin/Skin.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/records/TitleRecords.h"
#include "engine/Number.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

Dic<std::string, ItemInventoryData>& Rows(ItemTypeEnum kind) {
  PlayerInventoryData& inventory = GetData::PlayerInventoryData();
  return kind == ItemTypeEnum::WeaponSkin ? inventory.SkinWeaponInventoryDic : inventory.SkinInventoryDic;
}

const ItemInventoryData* OwnedRow(std::string_view itemKey) {
  const ItemInventoryData* row = Rows(GetItemType::Get(itemKey)).Find(itemKey);
  return row && row->IsGet ? row : nullptr;
}

void SetWorn(ItemTypeEnum kind, std::string_view itemKey) {
  for (auto&& [key, item] : Rows(kind)) item.IsEquip = key == itemKey;
  UpdateManager::GetInstance().LookChangeEvent.Run();
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
}

int PointsOf(ItemTypeEnum kind) {
  int points = 0;
  for (const auto& [key, item] : Rows(kind)) {
    const auto skin = item.IsGet ? SkinInfoSystem::FindSkin(key) : std::nullopt;
    if (skin) points += skin->BonusPoint;
  }
  return points;
}

}  // namespace

std::optional<SkinInfoSystem::Row> SkinInfoSystem::FindSkin(std::string_view itemKey) {
  const auto read = [](const auto& info) {
    return Row{info.Index_No, info.Stat_Key, info.Bonus_Point, info.Pay_Type == SkinPayEnum::Maker,
               info.Show_Glow == GlowUiShowEnum::Show};
  };
  const SkinSTO& table = SkinSTO::GetInstance();
  if (const SkinInfo* costume = table.SkinDic.Find(itemKey)) return read(*costume);
  if (const SkinWeaponInfo* weapon = table.SkinWeaponInfoDic.Find(itemKey)) return read(*weapon);
  return std::nullopt;
}

std::vector<std::string> SkinInfoSystem::GetShownKeyList(ItemTypeEnum kind) {
  const SkinSTO& table = SkinSTO::GetInstance();
  std::vector<std::string> keys;
  if (kind == ItemTypeEnum::WeaponSkin) {
    for (const auto& [key, skin] : table.SkinWeaponInfoDic) keys.push_back(key);
    return keys;
  }
  for (const auto& [key, skin] : table.SkinDic) {
    if (skin.Inventory_Show_Type == SkinInventoryShowEnum::Show) keys.push_back(key);
  }
  return keys;
}

std::string SkinInfoSystem::GetSkinItemKeyByIndexNo(int skinIndexNo) {
  for (const auto& [key, skin] : SkinSTO::GetInstance().SkinDic) {
    if (skin.Index_No == skinIndexNo) return key;
  }
  return std::string(SkinSTO::DefaultCostume);
}

int SkinInfoSystem::GetEquipSkinIndexNo() {
  const std::optional<Row> worn = FindSkin(GetEquipSkinItemKey());
  return worn ? worn->IndexNo : 0;
}

std::string SkinInfoSystem::GetEquipSkinItemKey() {
  for (const auto& [key, item] : Rows(ItemTypeEnum::Skin)) {
    if (item.IsEquip && FindSkin(key)) return key;
  }
  return std::string(SkinSTO::DefaultCostume);
}

std::string SkinInfoSystem::GetEquipWeaponItemKey() {
  const PlayerInventoryData& inventory = GetData::PlayerInventoryData();
  for (const auto& [key, item] : inventory.SkinWeaponInventoryDic) {
    if (item.IsEquip && FindSkin(key)) return key;
  }
  for (const auto& [key, item] : inventory.EquipmentInventoryDic) {
    if (item.IsEquip && GetItemType::Get(key) == ItemTypeEnum::Weapon) return key;
  }
  return std::string(FirstWeapon);
}

std::string SkinInfoSystem::PictureOf(std::string_view skinItemKey, std::string_view heldItemKey,
                                      SkinExpressionEnum expression) {
  const auto& skins = SkinSTO::GetInstance().SkinDic;
  const SkinInfo* known = skins.Find(skinItemKey);
  const SkinInfo& skin = known ? *known : skins.at(SkinSTO::DefaultCostume);
  const std::string& face = expression == SkinExpressionEnum::Attack  ? skin.Expression_Attack
                            : expression == SkinExpressionEnum::Skill ? skin.Expression_Skill
                                                                      : skin.Parts_Body;
  return (face.empty() ? skin.Parts_Body : face) + "+" + std::string(heldItemKey);
}

bool SkinCheckSystem::IsHaveInventory(std::string_view itemKey) {
  return OwnedRow(itemKey) != nullptr;
}

bool SkinCheckSystem::IsEquip(std::string_view itemKey) {
  const ItemInventoryData* row = OwnedRow(itemKey);
  return row && row->IsEquip;
}

bool SkinEquipSystem::OnEquip(std::string_view itemKey) {
  if (!OwnedRow(itemKey) || !SkinInfoSystem::FindSkin(itemKey)) return false;
  SetWorn(GetItemType::Get(itemKey), itemKey);
  return true;
}

void SkinEquipSystem::OnUnEquip(ItemTypeEnum kind) {
  SetWorn(kind, kind == ItemTypeEnum::Skin ? SkinSTO::DefaultCostume : "");
}

int SkinBonusSystem::GetTotalBonusPoint() {
  return PointsOf(ItemTypeEnum::Skin) + PointsOf(ItemTypeEnum::WeaponSkin);
}

int SkinBonusSystem::GetCurrentBonusLevel() {
  const int points = GetTotalBonusPoint();
  int reached = 1;
  for (const auto& [level, info] : SkinSTO::GetInstance().SkinBonusInfoDic) {
    if (points < info.Bonus_Amount) break;
    reached = level;
  }
  return reached;
}

const SkinBonusInfo* SkinBonusSystem::GetCurrentBonusLevelInfo() {
  return SkinSTO::GetInstance().SkinBonusInfoDic.Find(GetCurrentBonusLevel());
}

const SkinBonusInfo* SkinBonusSystem::GetNextBonusLevelInfo() {
  return SkinSTO::GetInstance().SkinBonusInfoDic.Find(GetCurrentBonusLevel() + 1);
}

float SkinBonusSystem::GetBonusGaugeFillAmount() {
  const SkinBonusInfo* next = GetNextBonusLevelInfo();
  return next ? static_cast<float>(GetTotalBonusPoint()) / static_cast<float>(next->Bonus_Amount) : 1;
}

int SkinBonusSystem::GetCurrentLevelProgressPercentage() {
  return ToInt32(RoundHalfEven(GetBonusGaugeFillAmount() * 100));
}

std::vector<ItemInventoryStruct> SkinMakerSystem::GetSkinMakerRecipeList(std::string_view itemKey) {
  const SkinMakerInfo* recipe = SkinSTO::GetInstance().SkinMakerInfoDic.Find(itemKey);
  return recipe ? ItemPackSystem::GetItemPackStructListBySort(recipe->Recipe_Pack_Key)
                : std::vector<ItemInventoryStruct>();
}

int SkinMakerSystem::GetLevelCondition(std::string_view itemKey) {
  const SkinMakerInfo* recipe = SkinSTO::GetInstance().SkinMakerInfoDic.Find(itemKey);
  return recipe ? recipe->Level_Condition : 0;
}

bool SkinMakerSystem::IsQuickLink(std::string_view itemKey, std::string_view materialKey) {
  const SkinMakerInfo* recipe = SkinSTO::GetInstance().SkinMakerInfoDic.Find(itemKey);
  return recipe && recipe->Quick_Link_Item_Key == materialKey;
}

bool SkinMakerSystem::IsPossibleMake(std::string_view itemKey) {
  const std::vector<ItemInventoryStruct> recipe = GetSkinMakerRecipeList(itemKey);
  return !recipe.empty() && !SkinCheckSystem::IsHaveInventory(itemKey) &&
         GetData::PlayerTitleData().Level >= GetLevelCondition(itemKey) &&
         ItemInventoryCheckSystem::IsEnoughItem(recipe);
}

bool SkinMakerSystem::OnMake(std::string_view itemKey) {
  const std::vector<ItemInventoryStruct> recipe = GetSkinMakerRecipeList(itemKey);
  if (recipe.empty() || SkinCheckSystem::IsHaveInventory(itemKey)) return false;
  if (GetData::PlayerTitleData().Level < GetLevelCondition(itemKey)) {
    Alert::FlowNotice::Key("Lang_Skin_Maker_UI_Alert_Level_Condition_Fault");
    return false;
  }
  if (!ItemTransaction{.Price = recipe, .Gains = {itemKey, 1}}.Run()) return false;
  Alert::FlowNotice::Key("Lang_Skin_Maker_UI_Alert_Make_Success");
  return true;
}

}  // namespace Tovalen
