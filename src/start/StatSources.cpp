#include "stat/StatSources.h"

#include "artifact/Artifact.h"
#include "buff/Blessing.h"
#include "campaign/Heroine.h"
#include "campaign/Recipes.h"
#include "common/words/StatInfo.h"
#include "content/MonsterHunt.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/GrowthRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/ArtifactSTO.h"
#include "data/tables/BlessingBuffSTO.h"
#include "data/tables/DragonSTO.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/SkinSTO.h"
#include "dragon/Dragon.h"
#include "growth/CollectionSet.h"
#include "growth/HerbTrait.h"
#include "growth/Mastery.h"
#include "growth/Rite.h"
#include "honor/Honor.h"
#include "partner/Partner.h"
#include "partner/PartnerEnhance.h"
#include "partner/PartnerGear.h"
#include "partner/PartnerRaceBuff.h"
#include "partner/PartnerStars.h"
#include "skin/Skin.h"
#include "stage/StageCollection.h"
#include "stat/GrowthFormulas.h"
#include "stat/StatBattleData.h"
#include "world/BuffManager.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

void AddRows(StatData& stats, std::string_view statKey, int level) {
  for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(statKey)) {
    stats.OnSetPlusStatValue(row.Stat_Type, row.Start_Value + row.Upgrade_Per * level);
  }
}

void AddEquipmentRows(StatData& stats, const EquipmentInfo& info, std::string_view statKey, int savedLevel) {
  const int level = std::min(savedLevel, info.Upgrade_Max_Level);
  for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(statKey)) {
    stats.OnSetPlusStatValue(
        row.Stat_Type, CalculationEquipmentEnchantSystem::GetEquipStatValue(level, row.Start_Value, row.Upgrade_Per));
  }
}

void AddAbilities(StatData& stats, const Dic<std::string, AbilityInfo>& abilities) {
  const Dic<std::string, AbilityInventoryData>& owned = GetData::PlayerTitleData().AbilityInventoryDic;
  for (const auto& [key, ability] : abilities) {
    const AbilityInventoryData* row = owned.Find(key);
    const int level = row ? std::min<int>(row->Level, ability.Upgrade_Max_Level) : 0;
    stats.OnSetPlusStatValue(ability.StatType, CalculationAbilityStatSystem::GetStatValue(ability, level));
  }
}

// --- The sources ---

void FillPlayerDefault(StatData& stats) {
  AddRows(stats, "Stat_Player_Default", GetData::PlayerTitleData().Level);
}

void FillClassGrade(StatData& stats) {
  const int level = GetData::PlayerContentData().ClassChallengeLevel;
  for (const auto& [key, info] : AbilitySTO::GetInstance().ClassChallengeInfoDic) {
    if (info.Class_Level == level) AddRows(stats, info.Stat_Key, 0);
  }
}

// Blessings end, so they don't count as lasting strength unless they go on by themselves.
void FillBlessings(StatData& stats) {
  for (const auto& [key, info] : BlessingBuffSTO::GetInstance().BlessingBuffInfoDic) {
    if (!BuffBlessingCheckSystem::IsUseBuff(key)) continue;
    const int level = BuffBlessingLevelSystem::GetBuffLevel(key);
    stats.OnSetPlusStatValue(info.Stat_Type, CalculationBlessingBuffStatSystem::GetBuffStatValue(info, level));
  }
  stats.IsTemporary = !BuffBlessingCheckSystem::IsHaveAutoBuffItem();
}

void FillVip(StatData& stats) {
  const int level = BuffBlessingLevelSystem::GetVipLevel();
  const BlessingBuffVipInfo* vip = BuffBlessingInfoSystem::GetBuffVipInfo(level);
  if (vip) AddRows(stats, vip->Stat_Key, level);
}

void FillGoldAbilities(StatData& stats) {
  AddAbilities(stats, AbilitySTO::GetInstance().GoldUpDic);
}

void FillStatPointAbilities(StatData& stats) {
  AddAbilities(stats, AbilitySTO::GetInstance().StatPointUpDic);
}

template <auto Ladder>
void FillOwnedEquipment(StatData& stats) {
  const Dic<std::string, ItemInventoryData>& owned = GetData::PlayerInventoryData().EquipmentInventoryDic;
  for (const auto& [key, info] : EquipmentSTO::GetInstance().*Ladder) {
    const ItemInventoryData* item = owned.Find(key);
    if (item && item->IsGet) AddEquipmentRows(stats, info, info.Endowment_Stat_Key, item->Level);
  }
}

template <auto Ladder>
void FillWornEquipment(StatData& stats) {
  const Dic<std::string, ItemInventoryData>& owned = GetData::PlayerInventoryData().EquipmentInventoryDic;
  for (const auto& [key, info] : EquipmentSTO::GetInstance().*Ladder) {
    const ItemInventoryData* item = owned.Find(key);
    if (item && item->IsEquip) AddEquipmentRows(stats, info, info.Equip_Stat_Key, item->Level);
  }
}

template <class Info>
void AddSkins(StatData& stats, const Dic<std::string, ItemInventoryData>& owned, const Dic<ItemKey, Info>& skins) {
  for (const auto& [key, item] : owned) {
    const Info* info = item.IsGet ? skins.Find(key) : nullptr;
    const StatInfoData* row = info ? StatInfoSystem::GetStatInfoFirst(info->Stat_Key) : nullptr;
    if (row) stats.OnSetPlusStatValue(row->Stat_Type, row->Start_Value);
  }
}

void FillOwnedSkins(StatData& stats) {
  AddSkins(stats, GetData::PlayerInventoryData().SkinInventoryDic, SkinSTO::GetInstance().SkinDic);
}

void FillOwnedWeaponSkins(StatData& stats) {
  AddSkins(stats, GetData::PlayerInventoryData().SkinWeaponInventoryDic, SkinSTO::GetInstance().SkinWeaponInfoDic);
}

void FillSkinBonus(StatData& stats) {
  const SkinBonusInfo* bonus = SkinBonusSystem::GetCurrentBonusLevelInfo();
  const StatInfoData* row = bonus ? StatInfoSystem::GetStatInfoFirst(bonus->Stat_Key) : nullptr;
  if (row) stats.OnSetPlusStatValue(row->Stat_Type, row->Start_Value);
}

void FillDragonBesideHero(StatData& stats) {
  for (const auto& [key, item] : GetData::PlayerInventoryData().DragonInventoryDic) {
    const bool isKnown = item.IsEquip && DragonSTO::GetInstance().InfoDic.Find(key);
    if (isKnown) return DragonStatSystem::AddFlying(stats, key, DragonEnchant.GetLevel(key));
  }
}

void FillOwnedDragons(StatData& stats) {
  for (const auto& [key, item] : GetData::PlayerInventoryData().DragonInventoryDic) {
    const bool isKnown = item.IsGet && DragonSTO::GetInstance().InfoDic.Find(key);
    if (isKnown) DragonStatSystem::AddOwned(stats, key, DragonEnchant.GetLevel(key));
  }
}

void FillArtifacts(StatData& stats) {
  for (const auto& [key, item] : GetData::PlayerInventoryData().ArtifactInventoryDic) {
    const ArtifactInfo* info = item.IsGet ? ArtifactSTO::GetInstance().ArtifactInfoDic.Find(key) : nullptr;
    if (!info) continue;
    stats.OnSetPlusStatValue(info->Stat_Type, CalculationArtifactUpgradeSystem::GetStatValue(
                                                  ArtifactMerge.GetLevel(key), info->Upgrade_Per));
  }
}

void FillRites(StatData& stats) {
  for (const std::string& key : RiteInfoSystem::GetAllSlotList()) {
    if (!RiteCheckSystem::IsSlotUnlocked(key)) continue;
    const RiteSlotInfo& rite = RiteInfoSystem::GetSlotInfo(key);
    const StatInfoData* row = StatInfoSystem::GetStatInfoFirst(rite.Stat_Key);
    if (!row) continue;
    stats.OnSetPlusStatValue(row->Stat_Type,
                             CalculationRiteStatSystem::GetSlotCurrentEffect(rite, RiteUpgrade.GetLevel(key)));
  }
  const int reached = RiteInfoSystem::GetCurrentRiteLevel();
  for (const auto& [level, info] : RiteSTO::GetInstance().LevelInfoDic) {
    if (level <= reached) AddRows(stats, info.Fixed_Bonus_Stat_Key, 0);
  }
}

// --- Partners: who is owned, who walks along, their stars, what they do for each other ---

void AddPartners(StatData& stats, bool isPlacedOnly, StatKey PartnerInfo::*statKey) {
  for (const auto& [key, partner] : std::as_const(GetData::PlayerInventoryData().PartnerInventoryDic)) {
    const PartnerInfo* info = partner.IsGet ? PartnerSTO::GetInstance().PartnerInfoDic.Find(key) : nullptr;
    if (!info || (isPlacedOnly && !partner.IsEquip)) continue;
    const int level = PartnerLevels.GetLevel(key);
    for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(info->*statKey)) {
      stats.OnSetPlusStatValue(row.Stat_Type, CalculationPartnerStatSystem::GetDefaultStatValue(row, level));
    }
  }
}

void FillOwnedPartners(StatData& stats) {
  AddPartners(stats, false, &PartnerInfo::Endowment_Stat_Key);
}

void FillPlacedPartners(StatData& stats) {
  AddPartners(stats, true, &PartnerInfo::Equip_Stat_Key);
}

void FillPartnerStars(StatData& stats) {
  for (const std::string& key : PartnerInventoryRecordSystem::GetOwnedPartnerKeyList()) {
    PartnerTranscendenceInfoSystem::AddStarStats(stats, key, PartnerTranscendenceInfoSystem::GetDisplayStar(key));
  }
}

void FillPartnerRaces(StatData& stats) {
  for (const std::string& key : PartnerRaceBuffInfoSystem::GetActiveRaceBuffStatKeyList()) AddRows(stats, key, 0);
}

void FillPartnerGear(StatData& stats) {
  for (const auto& [key, gear] : std::as_const(GetData::PlayerInventoryData().PartnerGearInventoryDic)) {
    const auto* row =
        gear.EquippedPartnerKey.empty() ? nullptr : PartnerGearInfoSystem::GetPartnerGearInfoRow(gear.ItemKey);
    if (row) PartnerGearInfoSystem::AddStats(stats, *row, PartnerGearLevels.GetLevel(key));
  }
}

struct StatSource {
  StatDicEnum Entry;
  void (*Fill)(StatData& stats);
};

constexpr StatSource Sources[] = {
    {StatDicEnum::PlayerDefault, FillPlayerDefault},
    {StatDicEnum::BlessingBuff, FillBlessings},
    {StatDicEnum::BlessingVipBuff, FillVip},
    {StatDicEnum::ClassGrade, FillClassGrade},
    {StatDicEnum::AbilityGold, FillGoldAbilities},
    {StatDicEnum::AbilityStatPoint, FillStatPointAbilities},
    {StatDicEnum::WeaponHave, FillOwnedEquipment<&EquipmentSTO::WeaponDic>},
    {StatDicEnum::RingHave, FillOwnedEquipment<&EquipmentSTO::RingDic>},
    {StatDicEnum::NecklaceHave, FillOwnedEquipment<&EquipmentSTO::NecklaceDic>},
    {StatDicEnum::BraceletHave, FillOwnedEquipment<&EquipmentSTO::BraceletDic>},
    {StatDicEnum::WeaponEquip, FillWornEquipment<&EquipmentSTO::WeaponDic>},
    {StatDicEnum::RingEquip, FillWornEquipment<&EquipmentSTO::RingDic>},
    {StatDicEnum::NecklaceEquip, FillWornEquipment<&EquipmentSTO::NecklaceDic>},
    {StatDicEnum::BraceletEquip, FillWornEquipment<&EquipmentSTO::BraceletDic>},
    {StatDicEnum::Artifact, FillArtifacts},
    {StatDicEnum::Rite, FillRites},
    {StatDicEnum::PartnerEndowment, FillOwnedPartners},
    {StatDicEnum::PartnerEquip, FillPlacedPartners},
    {StatDicEnum::PartnerStarUpgrade, FillPartnerStars},
    {StatDicEnum::PartnerRaceBuff, FillPartnerRaces},
    {StatDicEnum::PartnerGearEquip, FillPartnerGear},
    {StatDicEnum::PartnerEnhance, PartnerEnhanceInfoSystem::AddStats},
    {StatDicEnum::SkinHave, FillOwnedSkins},
    {StatDicEnum::SkinWeaponHave, FillOwnedWeaponSkins},
    {StatDicEnum::SkinBonus, FillSkinBonus},
    {StatDicEnum::DragonEquip, FillDragonBesideHero},
    {StatDicEnum::DragonEndowment, FillOwnedDragons},
    {StatDicEnum::CollectionSet, CollectionSetInfoSystem::AddStats},
    {StatDicEnum::StageCollection, CollectionStageInfoSystem::AddStats},
    {StatDicEnum::HerbTrait, HerbTraitInfoSystem::AddStats},
    {StatDicEnum::MasteryPlayer, MasteryInfoSystem::AddStats},
    {StatDicEnum::MonsterHuntTech, MonsterHuntTechInfoSystem::AddStats},
    {StatDicEnum::HonorHave, HonorInfoSystem::AddStats},
    {StatDicEnum::CampaignRecipe, CampaignMaterialRecipeInfoSystem::AddStats},
    {StatDicEnum::CampaignHeroine, CampaignHeroineInfoSystem::AddStats},
};

}  // namespace

void StatSourceSystem::OnRebuild(StatDic& player) {
  for (const StatSource& source : Sources) {
    StatData& stats = player[source.Entry];
    stats.OnSetClear();
    source.Fill(stats);
  }
}

void StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData(PlayerEntity& player) {
  if (&player == WorldManager::GetInstance().PlayerEnt) StatSourceSystem::OnRebuild(player.PlayerUseStatDic);
  ObjectEntity& object = *player.ObjectEnt;
  BattleData& fight = object.BattleDataUse;
  const float healthy = fight.GetHpFillAmount();
  object.StatBattleData = GetRealTimeBattleData(player.PlayerUseStatDic);
  BuffManager::GetInstance().OnSetBuffBattleData(object);
  fight.CurrentHp = fight.FullHp * healthy;  // whose health grows isn't wounded by that
}

void StatBattleDataSystem::OnSetRealTimeUseSumStatDataAndSetPlayerBattleData() {
  if (PlayerEntity* player = WorldManager::GetInstance().PlayerEnt) {
    OnSetRealTimeUseSumStatDataAndSetPlayerBattleData(*player);
  }
}

}  // namespace Tovalen
