#include "snapshot/BattleSnapshot.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetItemInfo.h"
#include "common/open/Lock.h"
#include "data/GetData.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/SkillRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/PlayerSTO.h"
#include "engine/Codec.h"
#include "equipment/Equipment.h"
#include "partner/Partner.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerGear.h"
#include "save/AppSystem.h"
#include "save/DeviceCache.h"
#include "server/ServerCallNameSystem.h"
#include "services/DocumentStore.h"
#include "services/Services.h"
#include "skill/SkillInfo.h"
#include "skill/SkillSlots.h"
#include "skin/Skin.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

namespace {

using Cache = SaveLoadCachePlayerBattleSnapshotSystem;

constexpr double GatherSeconds = 300;
constexpr double CacheSeconds = 600;
constexpr size_t LongestPayload = 100'000;  // bytes; a full one has some 5,000
constexpr size_t MostRows = 64;  // of a list
constexpr size_t IdsAtOnce = 30;
constexpr int MostLevels = 1'000'000;

// Their order is part of the hash.
constexpr ItemTypeEnum PartnerGearSlotTypes[] = {ItemTypeEnum::PartnerWeapon, ItemTypeEnum::PartnerArmor,
                                                 ItemTypeEnum::PartnerBoots, ItemTypeEnum::PartnerHelmet};

std::optional<std::string> Filled(std::string key) {
  return key.empty() ? std::nullopt : std::optional(std::move(key));
}

PlayerBattleSnapshotEquipSlotRow BuildEquipSlotRow(ItemTypeEnum kind) {
  const std::string key = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
  if (key.empty()) return {};
  const ItemInventoryData* item = EquipmentInventoryRecordSystem::GetEquipmentItemDataOrDefault(key);
  return {key, item ? int(item->EnchantLevel) : 0};
}

PlayerBattleSnapshotEquipPayload BuildEquipPayload() {
  return {.weapon = BuildEquipSlotRow(ItemTypeEnum::Weapon),
          .ring = BuildEquipSlotRow(ItemTypeEnum::Ring),
          .necklace = BuildEquipSlotRow(ItemTypeEnum::Necklace),
          .skinItemKey = Filled(SkinInfoSystem::GetEquipSkinItemKey()),
          .weaponSkinItemKey = Filled(SkinInfoSystem::GetEquipWeaponItemKey())};
}

std::vector<PlayerBattleSnapshotSkillRow> BuildSkillRows() {
  std::vector<PlayerBattleSnapshotSkillRow> rows;
  const ActiveSkillList* slots = SkillOnlineBattleDataSystem::GetDefaultSkillSlotList();
  if (!slots) return rows;
  for (const ActiveSkillRowData& slot : *slots) {
    if (!slot.IsUse || slot.SkillItemKey.empty()) continue;
    const int level = SkillRecordSystem::GetSkillLevel(slot.SkillItemKey);  // the slot knows it only during a fight
    rows.push_back({slot.SkillItemKey, level, level, true});
  }
  return rows;
}

// Who stands in the first party.
std::vector<PlayerBattleSnapshotPartnerFormationHashRow> BuildFormationRows() {
  std::vector<PlayerBattleSnapshotPartnerFormationHashRow> rows;
  const std::vector<std::string> formations = PartnerFormationInfoSystem::GetFormationList();
  if (formations.empty()) return rows;
  int place = 0;
  for (const std::string& partner : PartnerFormationInfoSystem::GetPartnerListInFormation(formations.front())) {
    if (!partner.empty()) rows.push_back({place, partner});
    ++place;
  }
  return rows;
}

std::vector<PlayerBattleSnapshotPartnerGearRow> BuildGearRows(std::string_view partnerKey) {
  std::vector<PlayerBattleSnapshotPartnerGearRow> rows;
  for (const ItemTypeEnum slot : PartnerGearSlotTypes) {
    const auto* gear = PartnerGearRecordSystem::GetGear(PartnerGearRecordSystem::GetEquippedGear(partnerKey, slot));
    if (gear) rows.push_back({std::string(NameOf(slot)), gear->ItemKey, gear->GearEnchantLevel});
  }
  return rows;
}

PlayerBattleSnapshotPartnerEnhancePayload BuildPartnerEnhance() {
  const ContentPlayData& content = GetData::PlayerContentData();
  return {content.PartnerEnhanceStepLevel, content.PartnerEnhanceDamageLevel, content.PartnerEnhanceHpLevel,
          content.PartnerEnhanceCriticalDamageLevel};
}

PlayerBattleSnapshotDisplayPayload BuildDisplayPayload() {
  PlayerBattleSnapshotDisplayPayload display{.equip = BuildEquipPayload(), .skills = BuildSkillRows()};
  for (const auto& [place, partner] : BuildFormationRows()) {
    const ItemInventoryData* row = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partner);
    if (row) display.partners.push_back({place, partner, row->Level, row->TierLevel});
  }
  const StatData total =
      StatStatDicRecordSystem::GetStatDicSumToNewStatData(PlayerCreateSystem::GetPlayerEntity().PlayerUseStatDic, true);
  for (const auto& [key, info] : PlayerSTO::GetInstance().PlayerStatUiInfoDic) {
    display.statsSummary.push_back({std::string(NameOf(info.Stat_Type)), total.GetStatValue(info.Stat_Type)});
  }
  return display;
}

// Others know one kind of critical hit. It stands for the harder ones, too: without them who has those would be a thousand
// times weaker in a duel than he is.
PlayerBattleSnapshotCombatPayload BuildCombatPayload() {
  const BattleData& battle = PlayerCreateSystem::GetPlayerEntity().ObjectEnt->StatBattleData;
  const CriticalHit critical = CalculationBlowSystem::GetMeanCritical(battle);
  PlayerBattleSnapshotCombatPayload combat{
      .battlePower = StatBattlePowerSystem::GetNormalBattlePower(),
      .coreStats = {.normalDamage = battle.NormalDamage,
                    .fullHp = battle.FullHp,
                    .criticalChance = critical.Chance,
                    .criticalDamage = critical.Damage,
                    .attackSpeed = battle.AttackSpeed,
                    .skillDamagePer = battle.SkillDamagePer,
                    .smiteDamagePer = battle.SmiteDamagePer,
                    .skillDamagePerStatElement1 = battle.SkillDamagePerStatElement1,
                    .skillDamagePerStatElement2 = battle.SkillDamagePerStatElement2,
                    .skillDamagePerStatElement3 = battle.SkillDamagePerStatElement3,
                    .skillDamagePerStatElement4 = battle.SkillDamagePerStatElement4},
      .skills = BuildSkillRows(),
      .partnerEnhance = BuildPartnerEnhance()};
  for (const auto& [place, partner] : BuildFormationRows()) {
    const ItemInventoryData* row = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partner);
    if (row) combat.partners.push_back({partner, row->Level, row->TierLevel, BuildGearRows(partner)});
  }
  return combat;
}

// --- Of others ---

template <class Payload>
Payload Parse(std::string_view json) {
  Payload read;
  if (json.size() <= LongestPayload) FromJson(json, read);
  read.extensions.Clear();
  return read;
}

bool IsItem(std::string_view key, std::initializer_list<ItemTypeEnum> kinds) {
  return std::ranges::count(kinds, GetItemType::Get(key)) > 0;
}

void Clamp(int& level) {
  level = std::clamp(level, 0, MostLevels);
}

void Clamp(double& value) {
  value = std::isfinite(value) ? std::max(0.0, value) : 0;
}

void Clean(PlayerBattleSnapshotEquipSlotRow& row, ItemTypeEnum kind) {
  if (!row.itemKey || !IsItem(*row.itemKey, {kind})) row = {};
  Clamp(row.enchantLevel);
}

void Clean(std::vector<PlayerBattleSnapshotSkillRow>& skills) {
  std::erase_if(skills, [](const auto& row) { return !IsItem(row.skillItemKey, {ItemTypeEnum::ActiveSkill}); });
  if (skills.size() > SkillActiveSlotSystem::SlotCount) skills.resize(SkillActiveSlotSystem::SlotCount);
  for (auto& row : skills) {
    Clamp(row.skillLevel);
    Clamp(row.skillClassLevel);
  }
}

template <class Row>
void CleanPartners(std::vector<Row>& partners) {
  std::erase_if(partners,
                [](const Row& row) { return !PartnerSTO::GetInstance().PartnerInfoDic.Find(row.partnerKey); });
  if (partners.size() > MostRows) partners.resize(MostRows);
  for (Row& row : partners) {
    Clamp(row.level);
    Clamp(row.tierLevel);
  }
}

}  // namespace

// --- The own one ---

std::string PlayerBattleSnapshotBuildSystem::ComputeUploadSkipHash() {
  std::vector<PlayerBattleSnapshotPartnerGearHashRow> gear;
  for (const auto& [place, partner] : BuildFormationRows()) {
    for (const auto& row : BuildGearRows(partner)) {
      gear.push_back({partner, row.slot, row.masterKey, row.enchantLevel});
    }
  }
  const std::string all = ToJson(BuildEquipPayload()) + "|" + ToJson(BuildFormationRows()) + "|" +
                          ToJson(BuildSkillRows()) + "|" + ToJson(gear) + "|" + ToJson(BuildPartnerEnhance());
  const Digest digest = Sha256(all);
  return ToBase64({reinterpret_cast<const char*>(digest.data()), digest.size()});
}

PlayerBattleSnapshotData PlayerBattleSnapshotBuildSystem::BuildCurrentPlayerSnapshot() {
  return {.PlayfabId = GetData::UserInfo().PlayfabId,
          .Nickname = GetData::UserInfo().DisplayNickname,
          .Level = GetData::PlayerTitleData().Level,
          .ClassLevel = GetData::PlayerContentData().ClassChallengeLevel,
          .BattlePower = StatBattlePowerSystem::GetNormalBattlePower(),
          .DisplayJson = ToJson(BuildDisplayPayload()),
          .CombatJson = ToJson(BuildCombatPayload()),
          .SnapshotHash = ComputeUploadSkipHash(),
          .UpdatedAt = GetDataRealTime.ServerDateTime};
}

// --- Those of others ---

PlayerBattleSnapshotDisplayPayload PlayerBattleSnapshotBuildSystem::ParseDisplayJson(std::string_view json) {
  auto display = Parse<PlayerBattleSnapshotDisplayPayload>(json);
  Clean(display.equip.weapon, ItemTypeEnum::Weapon);
  Clean(display.equip.ring, ItemTypeEnum::Ring);
  Clean(display.equip.necklace, ItemTypeEnum::Necklace);
  std::optional<std::string>&costume = display.equip.skinItemKey, &held = display.equip.weaponSkinItemKey;
  if (costume && !IsItem(*costume, {ItemTypeEnum::Skin})) costume.reset();
  if (held && !IsItem(*held, {ItemTypeEnum::WeaponSkin, ItemTypeEnum::Weapon})) held.reset();
  Clean(display.skills);
  CleanPartners(display.partners);
  std::erase_if(display.statsSummary, [](const auto& row) { return !ValueOf<StatEnum>(row.statType); });
  if (display.statsSummary.size() > MostRows) display.statsSummary.resize(MostRows);
  for (auto& row : display.statsSummary) Clamp(row.value);
  return display;
}

PlayerBattleSnapshotCombatPayload PlayerBattleSnapshotBuildSystem::ParseCombatJson(std::string_view json) {
  auto combat = Parse<PlayerBattleSnapshotCombatPayload>(json);
  Clamp(combat.battlePower);
  PlayerBattleSnapshotCoreStatsPayload& stats = combat.coreStats;
  for (double* value :
       {&stats.normalDamage, &stats.fullHp, &stats.criticalChance, &stats.criticalDamage, &stats.attackSpeed,
        &stats.skillDamagePer, &stats.smiteDamagePer, &stats.skillDamagePerStatElement1,
        &stats.skillDamagePerStatElement2, &stats.skillDamagePerStatElement3, &stats.skillDamagePerStatElement4}) {
    Clamp(*value);
  }
  Clean(combat.skills);
  CleanPartners(combat.partners);
  for (auto& partner : combat.partners) {
    std::erase_if(partner.gear,
                  [](const auto& row) { return !PartnerSTO::GetInstance().PartnerGearInfoDic.Find(row.masterKey); });
    if (partner.gear.size() > std::size(PartnerGearSlotTypes)) partner.gear.resize(std::size(PartnerGearSlotTypes));
    for (auto& row : partner.gear) Clamp(row.enchantLevel);
  }
  for (int* level : {&combat.partnerEnhance.stepLevel, &combat.partnerEnhance.damageLevel,
                     &combat.partnerEnhance.hpLevel, &combat.partnerEnhance.criticalDamageLevel}) {
    Clamp(*level);
  }
  return combat;
}

const PlayerBattleSnapshotData* PlayerBattleSnapshotContainerRecordSystem::TryGetCachedSnapshot(
    std::string_view playFabId) {
  const auto found = cache.find(playFabId);
  if (found == cache.end()) return nullptr;
  const double age = (GetDataRealTime.ServerDateTime - found->second.LoadedAt).TotalSeconds();
  if (age >= 0 && age <= CacheSeconds) return &found->second.Snapshot;
  cache.erase(found);
  return nullptr;
}

void PlayerBattleSnapshotContainerRecordSystem::SetCachedSnapshot(std::string_view playFabId,
                                                                  const PlayerBattleSnapshotData& snapshot) {
  if (!playFabId.empty()) cache[std::string(playFabId)] = {snapshot, GetDataRealTime.ServerDateTime};
}

// --- To and from the servers ---

bool PlayerBattleSnapshotCheckSystem::IsUploadEligible() {
  return !GetDataRealTime.IsPauseSaveBlocked && Lock{.OpenKey = "Menu_Ranking"}.IsOpen();
}

void ServerPlayerBattleSnapshotSaveSystem::OnScheduleSave(bool isForced) {
  isForced |= Cache::NeedsSchemaMigration();
  Cache::MarkDirty();
  if (isForced) uploading.Stop();
  if (!uploading.IsRunning()) uploading = Upload(isForced);
}

Routine ServerPlayerBattleSnapshotSaveSystem::OnSendNow() {
  OnScheduleSave(true);
  return uploading;
}

void ServerPlayerBattleSnapshotSaveSystem::OnTryFallbackUpload() {
  if (Cache::IsDirty() || Cache::NeedsSchemaMigration()) OnScheduleSave(false);
}

Routine ServerPlayerBattleSnapshotSaveSystem::Upload(bool isForced) {
  if (!isForced) co_await RealSeconds(GatherSeconds);
  if (!PlayerBattleSnapshotCheckSystem::IsUploadEligible()) co_return;
  if (!isForced && !(Cache::IsDirty() && Cache::IsUploadCooldownPassed(false))) co_return;
  const PlayerBattleSnapshotData snapshot = PlayerBattleSnapshotBuildSystem::BuildCurrentPlayerSnapshot();
  if (isForced || !Cache::IsSameHashAsLastUpload(snapshot.SnapshotHash)) {
    const Call<Done> call = Services::Get().Documents.Set(
        ServerCallNameSystem::GetMainCollectionName(FirestoreCollectionEnum::PlayerBattleSnapshot), snapshot.PlayfabId,
        ToJson(snapshot));
    co_await call;
    if (!call.Answer().IsFound()) {
      CustomLog::ErrorStop("[PlayerBattleSnapshot-Save] Upload fail " + call.Answer().Error.Report);
      co_return;
    }
  }
  Cache::UpdateAfterUpload(snapshot.SnapshotHash, GetDataRealTime.ServerDateTime);
}

Routine ServerPlayerBattleSnapshotLoadSystem::OnLoadBatchWait(std::vector<std::string> playFabIds) {
  PlayerBattleSnapshotContainerRecordSystem& cache = PlayerBattleSnapshotManager::GetInstance().ContainerRecordSys;
  std::vector<JsonValue> missing;
  for (const std::string& id : playFabIds) {
    if (!id.empty() && !cache.TryGetCachedSnapshot(id)) missing.emplace_back(id);
  }
  for (size_t first = 0; first < missing.size(); first += IdsAtOnce) {
    const auto begin = missing.begin() + static_cast<std::ptrdiff_t>(first);
    const auto end = missing.begin() + static_cast<std::ptrdiff_t>(std::min(first + IdsAtOnce, missing.size()));
    DocumentQuery query;
    query.Collection = ServerCallNameSystem::GetMainCollectionName(FirestoreCollectionEnum::PlayerBattleSnapshot);
    query.Where = {{"", std::vector<JsonValue>(begin, end)}};
    const Call<std::vector<Document>> call = Services::Get().Documents.Query(query);
    co_await call;
    if (!call.Answer().IsFound()) {
      CustomLog::ErrorStop("[PlayerBattleSnapshot-Load] Batch load fail msg=" + call.Answer().Error.Report);
      continue;
    }
    for (const Document& document : call.Answer().Value) {
      PlayerBattleSnapshotData snapshot;
      if (document.Json.size() > 2 * LongestPayload || !FromJson(document.Json, snapshot)) continue;
      snapshot.PlayfabId = document.Id;  // whatever its writer says
      Clamp(snapshot.BattlePower);
      Clamp(snapshot.Level);
      Clamp(snapshot.ClassLevel);
      cache.SetCachedSnapshot(document.Id, snapshot);
    }
  }
}

// --- The manager ---

void PlayerBattleSnapshotManager::OnInit() {
  UpdateManager::GetInstance().LookChangeEvent.Add({this, [] { OnChange(); }});
  UpdateManager::GetInstance().PartyChangeEvent.Add({this, [] { OnChange(); }});
  AppSystem::SendLast = [] { return CheckInstance() ? GetInstance().SaveSys.OnSendNow() : Routine(); };
}

void PlayerBattleSnapshotManager::OnChange(bool isForced) {
  if (GetDataRealTime.IsPlaySceneLoadDone) GetInstance().SaveSys.OnScheduleSave(isForced);
}

void PlayerBattleSnapshotManager::OnPause(bool isPaused) {
  if (isPaused) OnChange(true);
}

void PlayerBattleSnapshotManager::OnQuit() {
  OnChange(true);
}

}  // namespace Tovalen
