#include "partner/PartnerStars.h"

#include "common/CustomLog.h"
#include "common/hub/UpdateManager.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/BattleRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "partner/Partner.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Check = PartnerTranscendenceCheckSystem;
using Info = PartnerTranscendenceInfoSystem;

const std::vector<PartnerTranscendenceRowData>& Rows() {
  return PartnerSTO::GetInstance().PartnerTranscendenceList;
}

// Pays, and notes what that gives.
bool Rise(std::string_view partnerKey, ItemAmounts price, std::function<void()> change,
          std::vector<ItemTransaction::QuestReport> quests) {
  if (!ItemTransaction{.Price = std::move(price), .Change = std::move(change), .Quests = std::move(quests)}.Run())
    return false;
  PartnerContainerRecordSystem::OnAddStarMilestoneLog(partnerKey, Info::GetDisplayStar(partnerKey));
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  return true;
}

}  // namespace

bool PartnerStarSystem::IsNextPossible(std::string_view partnerKey) {
  return PartnerCheckSystem::IsPossiblePartnerTierUpgrade(partnerKey) ||
         PartnerTranscendenceCheckSystem::IsPossibleTranscendence(partnerKey);
}

bool PartnerStarSystem::TryStarTierUpgrade(std::string_view partnerKey) {
  if (!PartnerCheckSystem::IsGetPartner(partnerKey) || PartnerCheckSystem::IsTierMax(partnerKey)) return false;
  const int64_t needed = PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(partnerKey);
  if (needed < 1) return false;  // no star is free
  return Rise(partnerKey, {partnerKey, needed},
              [partnerKey, tier = PartnerRecordSystem::GetPartnerTierLevel(partnerKey)] {
                GetData::PlayerInventoryData().PartnerInventoryDic.at(partnerKey).TierLevel = tier + 1;
              },
              {{QuestConditionTargetEnum::Partner_Star_Upgrade_Count, 1}});
}

int PartnerStarSystem::OnStarAllTierUpgrade() {
  int stars = 0;
  for (const std::string& key : PartnerInventoryRecordSystem::GetOwnedPartnerKeyList()) {
    while (PartnerCheckSystem::IsPossiblePartnerTierUpgrade(key) && TryStarTierUpgrade(key)) ++stars;
  }
  return stars;
}

int PartnerTranscendenceInfoSystem::GetDisplayStar(std::string_view partnerKey) {
  const int tier = PartnerRecordSystem::GetPartnerTierLevel(partnerKey);
  return tier < HighestTier ? tier : HighestTier + PartnerTranscendenceRecordSystem::GetTranscendenceLevel(partnerKey);
}

int PartnerTranscendenceInfoSystem::GetHighestStar() {
  return HighestTier + GetMaxOpenLevel();
}

void PartnerTranscendenceInfoSystem::AddStarStats(StatData& stats, std::string_view partnerKey, int displayStar) {
  const auto add = [&](std::string_view statKey, int star) {
    for (const StatInfoData& row : StatInfoSystem::GetStatInfoList(statKey)) {
      stats.OnSetPlusStatValue(row.Stat_Type, CalculationPartnerStatSystem::GetPartnerStarUpgradeStatValue(row, star));
    }
  };
  const int tier = std::min(displayStar, HighestTier);
  const PartnerStarUpgradeRowData* row = PartnerInfoSystem::GetPartnerStarUpgradeInfo(
      PartnerInfoSystem::GetPartnerInfo(partnerKey)->Star_Upgrade_Key, tier);
  if (row) add(row->Star_Upgrade_Stat_Key, tier);
  const PartnerTranscendenceRowData* further =
      displayStar > HighestTier ? GetTranscendenceRow(displayStar - HighestTier) : nullptr;
  if (further) add(further->Transcendence_Stat_Key, displayStar);
}

const PartnerTranscendenceRowData* PartnerTranscendenceInfoSystem::GetTranscendenceRow(int transcendenceLevel) {
  const auto row = std::ranges::find(Rows(), transcendenceLevel, &PartnerTranscendenceRowData::Transcendence_Level);
  if (row != Rows().end()) return &*row;
  CustomLog::ErrorStop("[Partner-Transcendence] GetTranscendenceRow Fault Level : " +
                       std::to_string(transcendenceLevel));
  return nullptr;
}

int PartnerTranscendenceInfoSystem::GetMaxOpenLevel() {
  int last = 0;
  for (const PartnerTranscendenceRowData& row : Rows()) last = std::max(last, row.Transcendence_Level);
  return std::clamp(PartnerSTO::GetInstance().PartnerSettingInfoData.Transcendence_Max_Open_Level - HighestTier, 0,
                    last);
}

const PartnerTranscendenceRowData* PartnerTranscendenceInfoSystem::GetNextTranscendenceRow(
    std::string_view partnerKey) {
  return Check::IsTranscendenceOpenMax(partnerKey)
             ? nullptr
             : GetTranscendenceRow(PartnerTranscendenceRecordSystem::GetTranscendenceLevel(partnerKey) + 1);
}

int PartnerTranscendenceInfoSystem::GetEffectiveMaxLevel(std::string_view partnerKey, int tierLevel) {
  const int level = PartnerTranscendenceRecordSystem::GetTranscendenceLevel(partnerKey);
  if (const PartnerTranscendenceRowData* row = level > 0 ? GetTranscendenceRow(level) : nullptr) {
    return row->Next_Level_Max;
  }
  const PartnerInfo* info = PartnerInfoSystem::GetPartnerInfo(partnerKey);
  return info ? PartnerInfoSystem::GetPartnerMaxLevel(info->Star_Upgrade_Key, tierLevel) : 1;
}

int64_t PartnerTranscendenceInfoSystem::GetNextStarNeedPiece(std::string_view partnerKey) {
  if (!PartnerCheckSystem::IsTierMax(partnerKey)) {
    return PartnerInfoSystem::GetPartnerNeedPieceAmountToNextStar(partnerKey);
  }
  const PartnerTranscendenceRowData* row = GetNextTranscendenceRow(partnerKey);
  return row ? row->Need_Partner_Piece : 0;
}

std::vector<ItemInventoryStruct> PartnerTranscendenceInfoSystem::GetNeedItemList(
    const PartnerTranscendenceRowData& row) {
  std::vector<ItemInventoryStruct> items;
  if (!row.Need_Item_Key_1.empty() && row.Need_Item_Amount_1 > 0) {
    items.push_back({row.Need_Item_Key_1, row.Need_Item_Amount_1});
  }
  if (!row.Need_Item_Key_2.empty() && row.Need_Item_Amount_2 > 0) {
    items.push_back({row.Need_Item_Key_2, row.Need_Item_Amount_2});
  }
  return items;
}

double PartnerTranscendenceInfoSystem::GetPowerMultiplier(std::string_view partnerKey) {
  const int level = PartnerTranscendenceRecordSystem::GetTranscendenceLevel(partnerKey);
  const PartnerTranscendenceRowData* row = level > 0 ? GetTranscendenceRow(level) : nullptr;
  return row ? row->Transcendence_Power_Multiplier : 1;
}

int PartnerTranscendenceRecordSystem::GetTranscendenceLevel(std::string_view partnerKey) {
  const auto* level =
      std::as_const(GetData::PartnerTranscendencePlayData().PartnerTranscendenceLevelDic).Find(partnerKey);
  return level ? *level : ObscuredInt();
}

bool PartnerTranscendenceRecordSystem::TryTranscend(std::string_view partnerKey) {
  if (!Check::IsTranscendenceTarget(partnerKey) || !Check::IsEnoughTranscendenceLevel(partnerKey)) return false;
  const PartnerTranscendenceRowData& row = *Info::GetNextTranscendenceRow(partnerKey);
  ItemAmounts price = Info::GetNeedItemList(row);
  price.Add(partnerKey, row.Need_Partner_Piece);
  return Rise(partnerKey, price,
              [partnerKey, level = row.Transcendence_Level] {
                GetData::PartnerTranscendencePlayData().PartnerTranscendenceLevelDic[partnerKey] = level;
              },
              {});
}

bool PartnerTranscendenceCheckSystem::IsTranscendenceTarget(std::string_view partnerKey) {
  return PartnerCheckSystem::IsGetPartner(partnerKey) && PartnerCheckSystem::IsTierMax(partnerKey);
}

bool PartnerTranscendenceCheckSystem::IsTranscendenceOpenMax(std::string_view partnerKey) {
  return PartnerTranscendenceRecordSystem::GetTranscendenceLevel(partnerKey) >= Info::GetMaxOpenLevel();
}

bool PartnerTranscendenceCheckSystem::IsEnoughTranscendenceLevel(std::string_view partnerKey) {
  const PartnerTranscendenceRowData* row = Info::GetNextTranscendenceRow(partnerKey);
  return row && PartnerRecordSystem::GetPartnerLevel(partnerKey) >= row->Required_Current_Level;
}

bool PartnerTranscendenceCheckSystem::IsEnoughTranscendenceMaterial(std::string_view partnerKey) {
  const PartnerTranscendenceRowData* row = Info::GetNextTranscendenceRow(partnerKey);
  return row && PartnerInventoryRecordSystem::GetPartnerAmount(partnerKey) >= row->Need_Partner_Piece &&
         ItemInventoryCheckSystem::IsEnoughItem(Info::GetNeedItemList(*row));
}

bool PartnerTranscendenceCheckSystem::IsPossibleTranscendence(std::string_view partnerKey) {
  return IsTranscendenceTarget(partnerKey) && !IsTranscendenceOpenMax(partnerKey) &&
         IsEnoughTranscendenceLevel(partnerKey) && IsEnoughTranscendenceMaterial(partnerKey);
}

bool PartnerTranscendenceCheckSystem::IsAnyPartnerPossibleTranscendence() {
  return std::ranges::any_of(PartnerInventoryRecordSystem::GetOwnedPartnerKeyList(), &IsPossibleTranscendence);
}

}  // namespace Tovalen
