#include "common/items/GetItemInfo.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/PlayerSTO.h"
#include "data/tables/SkillSTO.h"
#include "data/tables/SkinSTO.h"
#include "data/tables/StageSTO.h"
#include "data/tables/TowerSTO.h"
#include "data/tables/WorldSTO.h"
#include "engine/data/OldRecord.h"
#include "save/ClientLoad.h"
#include "server/EventLog.h"

namespace Tovalen {

namespace {

// The rest waits until the tables allow it again.
int Allowed(int saved, int least, int most, ObscuredInt& above) {
  const int reached = std::max<int>(saved, above);
  const int allowed = std::clamp(reached, least, std::max(least, most));
  above = reached > allowed ? reached : 0;
  return allowed;
}

void CheckPlayerTitleData(PlayerTitleData& title, AboveMaximumData& above) {
  if (title.ServerNo == 0) title.ServerNo = DataManager::GetInstance().UseServerNo;
  title.Level = Allowed(title.Level, 1, PlayerSTO::GetInstance().PlayerSettingInfoData.Player_Max_Level, above.Level);
}

// No monsters come on a stage that the tables don't know.
void CheckMainStagePlayData(MainStagePlayData& stage, AboveMaximumData& above) {
  const int saved = stage.StageLevel;
  stage.StageLevel = Allowed(saved, 1, StageSTO::GetInstance().StageSettingInfoData.Stage_Max_Level, above.StageLevel);
  if (stage.StageLevel != saved) ServerEventLogSystem::OnStageTierBugLog(saved, stage.StageLevel);
  if (stage.PlayStageLevel < 1 || stage.PlayStageLevel > stage.StageLevel) stage.PlayStageLevel = stage.StageLevel;
}

// Below the first class all doors would stay closed. Below a class that was won, no other could be fought any more.
void CheckContentData(ContentPlayData& content, AboveMaximumData& above) {
  int maxLevel = 0, level = content.ClassChallengeLevel;
  for (const auto& [key, info] : AbilitySTO::GetInstance().ClassChallengeInfoDic) {
    maxLevel = std::max(maxLevel, info.Class_Level);
    const bool isWon = std::ranges::count(content.ClassChallengePlayList, key, &ClassChallengeRowData::ClassKey) > 0;
    if (isWon) level = std::max(level, info.Class_Level);
  }
  content.ClassChallengeLevel = Allowed(level, 0, maxLevel, above.ClassLevel);
  const int floors = TowerSTO::GetInstance().InfiniteTowerSettingInfoData.Max_Floor_Level;
  content.InfiniteTowerLastClearFloor = Allowed(content.InfiniteTowerLastClearFloor, 0, floors, above.TowerFloor);
}

bool IsPartnerGearSlotItemTypeForLoadMigration(ItemTypeEnum type) {
  return type >= ItemTypeEnum::PartnerWeapon && type <= ItemTypeEnum::PartnerHelmet;
}

// Older versions only noted the key of a piece.
void NormalizePartnerGearInventoryOnLoad(PlayerInventoryData& inventory) {
  for (auto& [id, gear] : inventory.PartnerGearInventoryDic) {
    if (gear.PartnerGearItemType != ItemTypeEnum::None) continue;
    const ItemTypeEnum type = GetItemType::Get(gear.ItemKey);
    if (IsPartnerGearSlotItemTypeForLoadMigration(type)) gear.PartnerGearItemType = type;
  }
}

// Of several that are worn only the first counts. False: none is.
bool WearOne(Dic<std::string, ItemInventoryData>& items) {
  bool isWorn = false;
  for (auto&& [key, item] : items) {
    item.IsEquip = item.IsEquip && item.IsGet && !isWorn;
    isWorn = isWorn || item.IsEquip;
  }
  return isWorn;
}

// The default costume is always there to go back to.
void CheckSkins(PlayerInventoryData& inventory) {
  const std::string key(SkinSTO::DefaultCostume);
  ItemInventoryData& skin = inventory.SkinInventoryDic[key];
  if (!skin.IsGet) skin = {.ItemKey = key, .IsGet = true, .Amount = 1};
  if (!WearOne(inventory.SkinInventoryDic)) inventory.SkinInventoryDic.at(key).IsEquip = true;
  WearOne(inventory.SkinWeaponInventoryDic);
}

// Whoever joined when all began with one star has no fewer than those who join now. Only so many find a place in the fight.
void CheckPartners(Dic<std::string, ItemInventoryData>& partners) {
  int places = PartnerSTO::GetInstance().PartnerSettingInfoData.Max_Partner_Equip_Count;
  for (auto&& [key, partner] : partners) {
    if (partner.IsEquip) partner.IsEquip = partner.IsGet && places-- > 0;
    const PartnerInfo* info = partner.IsGet ? PartnerSTO::GetInstance().PartnerInfoDic.Find(key) : nullptr;
    if (info) partner.TierLevel = std::max<int>(partner.TierLevel, info->Start_Star_Tier);
  }
}

// Rows know their own keys. What has grown is owned, and so is what there are copies of; only partners come of pieces.
void CheckItemRows(PlayerInventoryData& inventory) {
  for (auto* items : {&inventory.ArtifactInventoryDic, &inventory.EquipmentInventoryDic, &inventory.DragonInventoryDic,
                      &inventory.ItemInventoryDic, &inventory.PartnerInventoryDic, &inventory.SkillInventoryDic,
                      &inventory.SkinInventoryDic, &inventory.SkinWeaponInventoryDic, &inventory.HeroineInventoryDic}) {
    for (auto&& [key, item] : *items) {
      item.ItemKey = key;
      const bool hasCopies = item.Amount > 0 && items != &inventory.PartnerInventoryDic;
      if (hasCopies || item.Level > 1 || item.TierLevel > 0) item.IsGet = true;
    }
  }
}

void CheckPlayerInventoryData(PlayerInventoryData& inventory) {
  CheckItemRows(inventory);
  CheckSkins(inventory);
  WearOne(inventory.DragonInventoryDic);
  CheckPartners(inventory.PartnerInventoryDic);
  NormalizePartnerGearInventoryOnLoad(inventory);
}

// A skill that the tables don't know would be tried again and again.
void CheckSkillPresets(SkillPlayData& skills) {
  for (auto&& [number, preset] : skills.ActiveSkillPresetDic) {
    for (ActiveSkillRowData& slot : preset) {
      if (!SkillSTO::GetInstance().ActiveDic.Contains(slot.SkillItemKey)) slot.OnClear();
    }
  }
}

// The first item of each ladder is owned, and worn while nothing else is. Of several worn ones only the first counts.
// Levels above what the tables allow stay: they count again as soon as the tables do (UpgradeTrack::GetLevel).
void CheckEquipmentSTO(Dic<std::string, ItemInventoryData>& inventory) {
  const EquipmentSTO& table = EquipmentSTO::GetInstance();
  for (const auto* ladder : {&table.WeaponDic, &table.NecklaceDic, &table.RingDic, &table.BraceletDic}) {
    bool isWorn = false;
    ItemInventoryData* added = nullptr;
    for (const auto& [key, info] : *ladder) {
      if (ItemInventoryData* item = inventory.Find(key)) {
        item->Level = std::max<int>(item->Level, 1);
        item->IsEquip = item->IsEquip && item->IsGet && !isWorn;
        isWorn = isWorn || item->IsEquip;
        continue;
      }
      const bool isFirst = info.Index_No == 1;
      inventory[key] = {.ItemKey = key, .IsGet = isFirst, .Amount = isFirst ? 1 : 0, .Level = 1};
      if (isFirst) added = &inventory.at(key);
    }
    if (added && !isWorn) added->IsEquip = true;
  }
}

void CheckAbilityInventorySTO(Dic<std::string, AbilityInventoryData>& inventory) {
  const AbilitySTO& table = AbilitySTO::GetInstance();
  for (const auto* abilities : {&table.GoldUpDic, &table.StatPointUpDic}) {
    for (const auto& [key, info] : *abilities) inventory[key];
  }
}

// Older versions told by a text what partners are busy with.
void MigratePartnerFormationStatusDic(PartnerFormationPlayData& formations) {
  using enum PartnerFormationAssignmentTypeEnum;
  for (auto& [id, status] : formations.FormationStatusDic) {
    if (status.AssignmentType != None) continue;
    if (status.CurrentActionKey == "WorldExploration") status.AssignmentType = WorldExploration;
    status.CurrentActionKey.clear();
  }
}

// An island that the tables no longer know, or where nothing is found any more, goes. Who sailed there comes home, and
// islands where nobody is wait for somebody.
void CheckWorldExploration(PlayerData& player) {
  using Area = WorldExplorationAreaInstancePlayData;
  std::vector<Area>& areas = player.WorldExplorationPlayUseData.Areas;
  std::erase_if(areas, [](const Area& area) {
    const WorldExplorationAreaInfo* row = WorldSTO::GetInstance().FindArea(area.CategoryKey, area.AreaRowKey);
    return !row || !ItemSTO::GetInstance().ItemPackDic.Contains(row->Reward_Pack_Key);
  });
  auto& parties = player.PartnerFormationPlayUseData.FormationStatusDic;
  std::set<std::string> visited;
  for (const std::string& id : parties.Keys()) {
    const PartnerFormationStatusData& party = parties.at(id);
    const bool isThere = party.AssignmentType == PartnerFormationAssignmentTypeEnum::WorldExploration &&
                         std::ranges::count(areas, party.ContextInstanceId, &Area::AreaInstanceId) > 0;
    if (isThere) visited.insert(party.ContextInstanceId);
    if (!isThere) parties.Remove(id);
  }
  using enum WorldExplorationAreaStateEnum;
  for (Area& area : areas) area.State = visited.contains(area.AreaInstanceId) ? Dispatching : WaitingDispatch;
}

}  // namespace

void ClientPlayerDataLoadSystem::OnCheckUpdateData(PlayerData& player) {
  BringIntoRange(TypeOf<PlayerData>, &player);  // nobody earns a way out of a debt
  std::erase_if(player.GrantRecordList, [](const GrantRecordData& grant) { return grant.IsConfirmed; });
  const int days = static_cast<int>(player.PlayerTitleUseData.NewDayList.size());
  player.PlayDays = std::max<int>(player.PlayDays, days);  // at 0 all would begin anew
  CheckPlayerTitleData(player.PlayerTitleUseData, player.AboveMaximum);
  CheckMainStagePlayData(player.MainStagePlayUseData, player.AboveMaximum);
  CheckContentData(player.ContentPlayUseData, player.AboveMaximum);
  CheckPlayerInventoryData(player.PlayerInventoryUseData);
  CheckSkillPresets(player.SkillPlayUseData);
  CheckEquipmentSTO(player.PlayerInventoryUseData.EquipmentInventoryDic);
  CheckAbilityInventorySTO(player.PlayerTitleUseData.AbilityInventoryDic);
  MigratePartnerFormationStatusDic(player.PartnerFormationPlayUseData);
  CheckWorldExploration(player);
}

}  // namespace Tovalen
