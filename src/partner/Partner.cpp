#include "partner/Partner.h"

#include "common/CustomLog.h"
#include "common/RowOf.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/SkinSTO.h"
#include "engine/Number.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "partner/PartnerFormation.h"
#include "partner/PartnerStars.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

constexpr int StarMilestones[] = {10, 15, 20};
constexpr auto PowerOf = &PartnerFormationInfoSystem::GetPartnerCombatPower;

const PartnerSettingInfo& Setting() {
  return PartnerSTO::GetInstance().PartnerSettingInfoData;
}

Dic<std::string, ItemInventoryData>& Inventory() {
  return GetData::PlayerInventoryData().PartnerInventoryDic;
}

PartnerContainerData& Container() {
  return *DataManager::GetInstance().PartnerContainerUseData;
}

// A save of another version may hold others. They stay in it, and do nothing.
bool IsKnown(std::string_view partnerKey) {
  return PartnerSTO::GetInstance().PartnerInfoDic.Contains(partnerKey);
}

std::vector<std::string> KeysOf(auto isListed) {
  std::vector<std::string> keys;
  for (const auto& [key, partner] : std::as_const(Inventory())) {
    if (IsKnown(key) && isListed(partner)) keys.push_back(key);
  }
  return keys;
}

bool AnyOwned(bool (*test)(std::string_view)) {
  return std::ranges::any_of(PartnerInventoryRecordSystem::GetOwnedPartnerKeyList(), test);
}

// The class level that opens a place, from 1.
int ConditionOfPlace(int slot) {
  const PartnerSettingInfo& info = Setting();
  const int conditions[] = {info.Equip_Slot_Stage_Level_Condition_1, info.Equip_Slot_Stage_Level_Condition_2,
                            info.Equip_Slot_Stage_Level_Condition_3, info.Equip_Slot_Stage_Level_Condition_4,
                            info.Equip_Slot_Stage_Level_Condition_5};
  return conditions[slot - 1];
}

bool IsPlace(int slot) {
  return slot >= 1 && slot <= PartnerPlaceSystem::Places;
}

// --- Pieces come in and go out ---

void MakePartner(ItemInventoryData& partner, int64_t needed) {
  partner.IsGet = true;
  partner.Level = 1;
  partner.TierLevel = PartnerInfoSystem::GetPartnerInfo(partner.ItemKey)->Start_Star_Tier;
  partner.Amount -= needed;
  ServerEventLogSystem::OnPartnerPieceMergeLog(partner.ItemKey, needed);
  Container().ShowPartnerQueueList.push_back(partner.ItemKey);
  if (ToastGetPartnerPopupUIMgr) ToastGetPartnerPopupUIMgr->OnOpenWhenFree();
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

void AddPieces(std::string_view itemKey, int64_t amount) {
  const std::string key = PartnerInfoSystem::GetPartnerPieceKeyToPartnerKey(itemKey);
  if (key.empty()) return;
  ItemInventoryData& partner = Inventory()[key];
  partner.ItemKey = key;
  partner.Amount = SaturatingAdd(partner.Amount, amount);
  const int64_t needed = PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(key);
  if (!partner.IsGet && partner.Amount >= needed) MakePartner(partner, needed);
}

// By the key of the piece or of the partner.
const ItemInventoryData* Find(std::string_view itemKey) {
  const bool isPartner = PartnerSTO::GetInstance().PartnerInfoDic.Contains(itemKey);
  return PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(
      isPartner ? std::string(itemKey) : PartnerInfoSystem::GetPartnerPieceKeyToPartnerKey(itemKey));
}

bool Use(std::string_view itemKey, int64_t amount) {
  const ItemInventoryData* found = Find(itemKey);
  if (!found || found->Amount < amount) {
    CustomLog::ErrorStop("Use Item Fault Minus : " + std::string(itemKey) + "/" + std::to_string(amount));
    return false;
  }
  Inventory().at(found->ItemKey).Amount -= amount;
  return true;
}

// Towards the partner, or its next star.
std::pair<int64_t, int64_t> ProgressOf(std::string_view itemKey) {
  const std::string partnerKey = PartnerInfoSystem::GetPartnerPieceKeyToPartnerKey(itemKey);
  return {PartnerInventoryRecordSystem::GetPartnerAmount(partnerKey),
          PartnerTranscendenceInfoSystem::GetNextStarNeedPiece(partnerKey)};
}

void TellPartyChange() {
  UpdateManager& update = UpdateManager::GetInstance();
  update.PartyChangeEvent.Run();
  update.BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

}  // namespace

void AddPartnerItemKinds() {
  ItemKindSystem& kinds = ItemManager::GetInstance().KindSys;
  kinds.OnAddKind({ItemTypeEnum::PartnerPiece},
                  {.Add = &AddPieces, .Find = &Find, .Use = &Use, .GetProgress = &ProgressOf});
  kinds.OnAddKind({ItemTypeEnum::Partner}, {.Find = &Find, .Use = &Use});  // they only come by their pieces
}

// --- Who they are ---

const PartnerInfo* PartnerInfoSystem::GetPartnerInfo(std::string_view partnerKey) {
  return FindRow(PartnerSTO::GetInstance().PartnerInfoDic, partnerKey, "GetPartnerInfo Fault Key : ");
}

std::string PartnerInfoSystem::GetPartnerPieceKeyToPartnerKey(std::string_view itemKey) {
  for (const auto& [key, info] : PartnerSTO::GetInstance().PartnerInfoDic) {
    if (info.Piece_Item_Key == itemKey) return key;
  }
  CustomLog::ErrorStop("GetPartnerPieceKeyToPartnerKey Fault Key : " + std::string(itemKey));
  return "";
}

ElementalEnum PartnerInfoSystem::GetPartnerRace(std::string_view partnerKey) {
  const PartnerInfo* info = GetPartnerInfo(partnerKey);
  return info && info->Sort_Index != 0 ? info->Elemental_Type : ElementalEnum::None;
}

std::string PartnerInfoSystem::GetRaceSprite(ElementalEnum race) {
  return race == ElementalEnum::None ? "" : GetSprite::Element(race);
}

std::string PartnerInfoSystem::GetFigure(std::string_view partnerKey) {
  const PartnerInfo* info = GetPartnerInfo(partnerKey);
  if (!info) return "";
  const PartnerSkinInfo* skin = SkinSTO::GetInstance().PartnerSkinDic.Find(info->Skin_Key);
  return skin ? std::string(skin->Parts_Body) : std::string(info->Skin_Key);
}

std::vector<std::string> PartnerInfoSystem::GetPartnerVoiceSoundKeyList(std::string_view partnerKey) {
  constexpr size_t firstVoice = 25, voices = 16;
  constexpr int words = 4;
  const auto& partners = PartnerSTO::GetInstance().PartnerInfoDic;
  const PartnerInfo* info = partners.Find(partnerKey);
  if (!info) return {};
  std::vector<std::string> keys(info->Sound_Key_List.begin(), info->Sound_Key_List.end());
  if (!keys.empty()) return keys;
  const std::vector<std::string> all = partners.Keys();  // who has no sounds of its own shares the voices of all
  const auto place = static_cast<size_t>(std::ranges::find(all, partnerKey) - all.begin());
  for (int word = 1; word <= words; ++word) {
    keys.push_back("Sound_Partner_" + std::to_string(firstVoice + place % voices) + "_0" + std::to_string(word));
  }
  return keys;
}

std::vector<std::string> PartnerInfoSystem::GetShownPartnerKeys(bool isDescending) {
  const auto& partners = PartnerSTO::GetInstance().PartnerInfoDic;
  std::vector<std::string> keys;
  for (const auto& [key, info] : partners) {
    if (info.Is_Show) keys.push_back(key);
  }
  if (isDescending) {
    std::ranges::stable_sort(keys, std::greater(), [&](const std::string& key) { return partners.at(key).Sort_Index; });
  }
  return keys;
}

const PartnerStarUpgradeRowData* PartnerInfoSystem::GetPartnerStarUpgradeInfo(std::string_view starUpgradeKey,
                                                                              int starTier) {
  for (const PartnerStarUpgradeRowData& row : PartnerSTO::GetInstance().PartnerStarUpgradeList) {
    if (row.Star_Upgrade_Key == starUpgradeKey && row.Now_Star == starTier) return &row;
  }
  CustomLog::ErrorStop("GetPartnerStarUpgradeInfo Error : " + std::string(starUpgradeKey) + "/" +
                       std::to_string(starTier));
  return nullptr;
}

int PartnerInfoSystem::GetPartnerMaxLevel(std::string_view starUpgradeKey, int starTier) {
  const PartnerStarUpgradeRowData* row = starTier == 0 ? nullptr : GetPartnerStarUpgradeInfo(starUpgradeKey, starTier);
  return row ? row->Level_Max_Limited : 1;
}

int64_t PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(std::string_view partnerKey) {
  const PartnerInfo* info = GetPartnerInfo(partnerKey);
  if (!info) return 0;
  const int tier = PartnerCheckSystem::IsGetPartner(partnerKey) ? PartnerRecordSystem::GetPartnerTierLevel(partnerKey)
                                                                : info->Start_Star_Tier;
  const PartnerStarUpgradeRowData* row = GetPartnerStarUpgradeInfo(info->Star_Upgrade_Key, tier);
  return row ? row->Next_Star_Need_Piece : 0;
}

ItemInventoryStruct PartnerInfoSystem::GetLevelUpgradeNeedItemData(std::string_view partnerKey, int level) {
  constexpr double slowness = 20;
  const PartnerInfo* info = GetPartnerInfo(partnerKey);
  if (!info) return {};
  const double amount =
      info->Need_Level_Up_Start_Per + info->Need_Level_Up_Upgrade_Per * static_cast<double>(level) * level / slowness;
  return {Setting().Partner_Level_Up_Item_Key, static_cast<int64_t>(amount)};
}

Lock PartnerInfoSystem::LockOfPlace(int slot) {
  return {.Class = IsPlace(slot) ? ConditionOfPlace(slot) : 0};
}

int PartnerInfoSystem::GetPartnerSlotIndex(std::string_view partnerKey) {
  const std::vector<std::string> placed = PartnerInventoryRecordSystem::GetEquipPartnerKeyList();
  const auto found = std::ranges::find(placed, partnerKey);
  return found == placed.end() ? PartnerPlaceSystem::Places - 1 : static_cast<int>(found - placed.begin());
}

// --- Whom the player has ---

bool PartnerCheckSystem::IsGetPartner(std::string_view partnerKey) {
  const ItemInventoryData* partner = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partnerKey);
  return partner && partner->IsGet;
}

bool PartnerCheckSystem::IsEquipPartner(std::string_view partnerKey) {
  const ItemInventoryData* partner = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partnerKey);
  return partner && partner->IsEquip;
}

bool PartnerCheckSystem::IsEquipAnyPartner() {
  return !PartnerInventoryRecordSystem::GetEquipPartnerKeyList().empty();
}

bool PartnerCheckSystem::IsEquipMax() {
  const int placed = static_cast<int>(PartnerInventoryRecordSystem::GetEquipPartnerKeyList().size());
  return placed >= Setting().Max_Partner_Equip_Count || IsPartnerEquipSlotLock(placed + 1);
}

bool PartnerCheckSystem::IsAnyPartnerIdle() {
  return !IsEquipMax() && PartnerInventoryRecordSystem::GetEquipPartnerKeyList().size() <
                              PartnerInventoryRecordSystem::GetOwnedPartnerKeyList().size();
}

bool PartnerCheckSystem::IsPartnerEquipSlotLock(int slot) {
  return !IsPlace(slot) || !PartnerInfoSystem::LockOfPlace(slot).IsOpen();
}

bool PartnerCheckSystem::IsPossiblePartnerLevelUpgrade(std::string_view partnerKey) {
  return Upgrade::Check(PartnerLevels, partnerKey) == UpgradeState::Possible;
}

bool PartnerCheckSystem::IsAnyPartnerPossibleLevelUpgrade() {
  return AnyOwned(&IsPossiblePartnerLevelUpgrade);
}

bool PartnerCheckSystem::IsTierMax(std::string_view partnerKey) {
  return PartnerRecordSystem::GetPartnerTierLevel(partnerKey) >= HighestTier;
}

bool PartnerCheckSystem::IsPossiblePartnerTierUpgrade(std::string_view partnerKey) {
  if (!IsGetPartner(partnerKey) || IsTierMax(partnerKey)) return false;
  const int64_t needed = PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(partnerKey);
  return needed > 0 && PartnerInventoryRecordSystem::GetPartnerAmount(partnerKey) >= needed;
}

bool PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade() {
  return AnyOwned(&IsPossiblePartnerTierUpgrade);
}

const ItemInventoryData* PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(std::string_view partnerKey) {
  return IsKnown(partnerKey) ? std::as_const(Inventory()).Find(partnerKey) : nullptr;
}

int64_t PartnerInventoryRecordSystem::GetPartnerAmount(std::string_view partnerKey) {
  const ItemInventoryData* partner = GetPartnerInventoryDataOrDefault(partnerKey);
  return partner ? partner->Amount : ObscuredLong();
}

std::vector<std::string> PartnerInventoryRecordSystem::GetOwnedPartnerKeyList() {
  return KeysOf([](const ItemInventoryData& partner) { return bool(partner.IsGet); });
}

std::vector<std::string> PartnerInventoryRecordSystem::GetEquipPartnerKeyList() {
  return KeysOf([](const ItemInventoryData& partner) { return partner.IsGet && partner.IsEquip; });
}

// --- What changes with them ---

const UpgradeTrack PartnerLevels{
    .IsOpen = &PartnerCheckSystem::IsGetPartner,
    .ReadLevel = &PartnerRecordSystem::GetPartnerLevel,
    .GetMaxLevel =
        [](std::string_view partnerKey) {
          return PartnerTranscendenceInfoSystem::GetEffectiveMaxLevel(
              partnerKey, PartnerRecordSystem::GetPartnerTierLevel(partnerKey));
        },
    .GetPrice = [](std::string_view partnerKey, int level) -> ItemAmounts {
      return PartnerInfoSystem::GetLevelUpgradeNeedItemData(partnerKey, level);
    },
    .SetLevel = [](std::string_view partnerKey, int level) { Inventory().at(partnerKey).Level = level; },
    .AtMaximumKey = "Lang_Partner_UI_Alert_Level_Max",
    .GetTryQuest = [](std::string_view) { return QuestConditionTargetEnum::Partner_Upgrade_Count; },
};

int PartnerRecordSystem::GetPartnerLevel(std::string_view partnerKey) {
  const ItemInventoryData* partner = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partnerKey);
  return partner ? partner->Level : ObscuredInt();
}

int PartnerRecordSystem::GetPartnerTierLevel(std::string_view partnerKey) {
  const ItemInventoryData* partner = PartnerInventoryRecordSystem::GetPartnerInventoryDataOrDefault(partnerKey);
  return partner ? std::clamp<int>(partner->TierLevel, partner->IsGet ? 1 : 0, HighestTier) : 0;
}

std::vector<std::string> PartnerRecordSystem::GetPartnerListByCurrentTierOver(int tier) {
  return KeysOf([tier](const ItemInventoryData& partner) { return partner.IsGet && partner.TierLevel >= tier; });
}

// --- Beside the hero ---

bool PartnerPlaceSystem::OnPlace(std::string_view partnerKey) {
  if (!PartnerCheckSystem::IsGetPartner(partnerKey)) return false;
  if (PartnerCheckSystem::IsEquipPartner(partnerKey)) return true;
  if (PartnerCheckSystem::IsEquipMax()) return false;
  Inventory().at(partnerKey).IsEquip = true;
  TellPartyChange();
  return true;
}

void PartnerPlaceSystem::OnTakeAway(std::string_view partnerKey) {
  if (ItemInventoryData* partner = Inventory().Find(partnerKey)) partner->IsEquip = false;
  TellPartyChange();
}

std::string PartnerPlaceSystem::GetStrongestAtHome() {
  const std::vector<std::string> atHome =
      KeysOf([](const ItemInventoryData& partner) { return partner.IsGet && !partner.IsEquip; });
  return atHome.empty() ? "" : *std::ranges::max_element(atHome, {}, PowerOf);
}

// Levels count, too: it would take a newcomer weeks to replace somebody who has grown far.
std::string PartnerPlaceSystem::GetWhoShouldRest() {
  constexpr double muchStronger = 2;  // times: nobody swaps to and fro
  const std::vector<std::string> placed = PartnerInventoryRecordSystem::GetEquipPartnerKeyList();
  const std::string atHome = GetStrongestAtHome();
  if (placed.empty() || atHome.empty() || !PartnerCheckSystem::IsEquipMax()) return "";
  const std::string weakest = *std::ranges::min_element(placed, {}, PowerOf);
  return PowerOf(atHome) >= muchStronger * PowerOf(weakest) ? weakest : "";
}

// --- What waits ---

void PartnerContainerRecordSystem::OnSetSelectedPartnerKey(std::string_view partnerKey) {
  Container().SelectedPartnerKey = partnerKey;
}

std::string PartnerContainerRecordSystem::GetSelectedPartnerKey() {
  return Container().SelectedPartnerKey;
}

bool PartnerContainerRecordSystem::IsHaveShowPartnerList() {
  return !Container().ShowPartnerQueueList.empty();
}

void PartnerContainerRecordSystem::OnClearShowPartnerList() {
  Container().ShowPartnerQueueList.clear();
}

void PartnerContainerRecordSystem::OnAddStarMilestoneLog(std::string_view partnerKey, int displayStar) {
  if (std::ranges::find(StarMilestones, displayStar) == std::end(StarMilestones)) return;
  Container().StarMilestoneLogList.push_back(std::string(partnerKey) + ":" + std::to_string(displayStar));
}

void PartnerContainerRecordSystem::OnSendStarMilestoneLogs() {
  if (Container().StarMilestoneLogList.empty()) return;
  ServerEventLogSystem::OnSendPartnerStarMilestoneLogs(Container().StarMilestoneLogList);
  Container().StarMilestoneLogList.clear();
}

}  // namespace Tovalen
