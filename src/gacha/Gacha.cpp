#include "gacha/Gacha.h"

#include "artifact/Artifact.h"
#include "common/CustomLog.h"
#include "common/GetChance.h"
#include "common/GetDataRealTime.h"
#include "common/RowOf.h"
#include "common/items/GetItemInfo.h"
#include "common/open/CheckOpen.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/ItemRecords.h"
#include "data/records/TitleRecords.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/PetSummonSTO.h"
#include "equipment/Equipment.h"
#include "gacha/FreeDraws.h"
#include "gacha/PetSummon.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/EventLog.h"
#include "shop/GamePass.h"

namespace Tovalen {
namespace {

constexpr std::string_view Equipment = "Item_Gacha_Equipment", Skill = "Item_Gacha_Skill",
                           Artifact = "Item_Gacha_Artifact";
constexpr int64_t DrawsBetweenSaves = 2000;

std::vector<std::string> ArtifactsOfMode(int64_t count) {
  return ArtifactPickUpSystem::GetPickUpItemKeyList(ArtifactRecordSystem::GetArtifactMode(), static_cast<int>(count));
}

std::vector<std::string> SkillsOfGrade(int grade) {
  std::vector<std::string> keys;
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    if (item.Item_Type == ItemTypeEnum::ActiveSkill && item.Grade == grade) keys.push_back(key);
  }
  return keys;
}

// In what the draws differ. Those by grade have levels, and count towards them.
struct GachaKind {
  std::string_view Key;
  QuestConditionTargetEnum Quest;
  std::vector<std::string> (*GetItemsOfGrade)(int grade) = nullptr;
  std::vector<std::string> (*Pick)(int64_t count) = nullptr;
};
constexpr GachaKind Kinds[] = {
    {Equipment, QuestConditionTargetEnum::Gacha_Equip_Count, &EquipmentInfoSystem::GetEquipmentItemByClassGrade},
    {Skill, QuestConditionTargetEnum::Gacha_Skill_Count, &SkillsOfGrade},
    {Artifact, QuestConditionTargetEnum::Gacha_Artifact_Count, nullptr, &ArtifactsOfMode},
};

const GachaKind* FindKind(std::string_view gachaKey) {
  const auto* kind = std::ranges::find(Kinds, gachaKey, &GachaKind::Key);
  return kind == std::end(Kinds) ? nullptr : kind;
}

GachaCountData* FindRecord(std::string_view gachaKey) {
  std::vector<GachaCountData>& records = GetData::PlayerTitleData().GachaCountUseList;
  const auto record = std::ranges::find(records, gachaKey, &GachaCountData::GachaKey);
  return record == records.end() ? nullptr : &*record;
}

GachaCountData& RecordOf(std::string_view gachaKey) {
  if (GachaCountData* record = FindRecord(gachaKey)) return *record;
  return GetData::PlayerTitleData().GachaCountUseList.emplace_back(GachaCountData{.GachaKey = std::string(gachaKey)});
}

// The row in which so many draws lie; the highest one for more than the table knows.
const ItemGachaLevelInfo* FindLevel(std::string_view gachaKey, int64_t count) {
  const ItemGachaLevelInfo* reached = nullptr;
  for (const auto& [key, row] : ItemGachaSTO::GetInstance().GachaLevelInfoDic) {
    if (row.Gacha_Info_Key != gachaKey || row.Start_Count > count) continue;
    if (!reached || row.Level > reached->Level) reached = &row;
  }
  return reached;
}

int64_t CurrencyAmount(const ItemGachaInfo& info, GachaCountEnum type) {
  if (type == GachaCountEnum::Type1) return info.Gacha_Type_1_Need_Item_Amount;
  return type == GachaCountEnum::Type2 ? info.Gacha_Type_2_Need_Item_Amount : 0;
}

Dic<std::string, ItemGachaKeyRatePairRowData>& PairLists() {
  return DataManager::GetInstance().ItemGachaContainerUseData->KeyRatePairDic;
}

bool IsFirstEquipmentDraw(std::string_view gachaKey) {
  return gachaKey == Equipment && !GetData::PlayerTitleData().IsFirstEquipmentGachaDone;
}

// Whatever pays for it, `spend` notes what isn't an item.
std::vector<std::string> Draw(std::string_view gachaKey, int64_t count, const ItemAmounts& price,
                              const std::function<void()>& spend = {}) {
  const GachaKind* kind = FindKind(gachaKey);
  std::vector<std::string> drawn = ItemGachaPickSystem::GetPickList(gachaKey, count);
  if (!kind || drawn.empty()) return {};
  const auto note = [&] {
    if (kind->GetItemsOfGrade) {
      GachaCountData& record = RecordOf(gachaKey);
      record.GachaCount = record.GachaCount + count;
      GamePassRecordSystem::OnSetSummonCountPlus(count);
    }
    if (gachaKey == Equipment) GetData::PlayerTitleData().IsFirstEquipmentGachaDone = true;
    if (spend) spend();
  };
  const auto log = [&] {  // the best of them tells how it went
    const std::string& best = *std::ranges::max_element(drawn, {}, &GetItemInfo::GetClassGrade);
    ServerEventLogSystem::OnGachaClaimLog.Later(gachaKey, best, GetItemInfo::GetClassGrade(best));
  };
  const ItemTransaction draw{.Price = price,
                             .Gains = drawn,
                             .Toast = GainToast::None,
                             .IsDrawn = true,
                             .Change = note,
                             .Quests = {{kind->Quest, static_cast<double>(count)}},
                             .Log = log};
  if (!draw.Run()) return {};
  ItemGachaManager::GetInstance().OnSaveWait(count);
  return drawn;
}

bool IsPartnerBonusDue() {
  return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PartnerGachaBonusSystem::IsPossibleBonusClaim();
}

bool IsPartnerDrawDue() {
  return CheckOpen::IsContentOpen("Gacha_Tab_Partner") &&
         (ItemGachaSlotMachineSystem::IsSlotMachinePointEnough() ||
          PetSummonCheckSystem::IsPossiblePartnerAdGacha(PartnerSummonKey) ||
          PetSummonCheckSystem::IsPossibleFewPartners());
}

}  // namespace

ItemAmounts ChooseDrawPrice(const ItemAmounts& tickets, const ItemAmounts& currency) {
  return !tickets.empty() && ItemInventoryCheckSystem::IsEnoughItem(tickets) ? tickets : currency;
}

// --- What the tables say ---

const ItemGachaInfo& ItemGachaInfoSystem::GetGachaInfo(std::string_view gachaKey) {
  return RowOf(ItemGachaSTO::GetInstance().InfoDic, gachaKey, "GetGachaInfo Error : ");
}

int64_t ItemGachaInfoSystem::GetGachaGetCount(std::string_view gachaKey, GachaCountEnum type) {
  const ItemGachaInfo& info = GetGachaInfo(gachaKey);
  if (type == GachaCountEnum::Type1) return info.Gacha_Type_1_Get_Item_Amount;
  return type == GachaCountEnum::Type2 ? info.Gacha_Type_2_Get_Item_Amount : info.Gacha_Ad_Get_Item_Amount;
}

ItemAmounts ItemGachaInfoSystem::GetPrice(std::string_view gachaKey, GachaCountEnum type) {
  const ItemGachaInfo& info = GetGachaInfo(gachaKey);
  ItemAmounts tickets;
  if (!info.Gacha_Ticket_Item_Key.empty()) tickets.Add(info.Gacha_Ticket_Item_Key, GetGachaGetCount(gachaKey, type));
  return ChooseDrawPrice(tickets, {info.Gacha_Need_Item_Key, CurrencyAmount(info, type)});
}

int ItemGachaInfoSystem::GetGachaMaxLevel(std::string_view gachaKey) {
  int highest = 0;
  for (const auto& [key, row] : ItemGachaSTO::GetInstance().GachaLevelInfoDic) {
    if (row.Gacha_Info_Key == gachaKey) highest = std::max(highest, row.Level);
  }
  return highest;
}

ItemGachaInfoSystem::Progress ItemGachaInfoSystem::GetProgress(std::string_view gachaKey) {
  const int64_t count = ItemGachaRecordSystem::GetGachaCount(gachaKey);
  const ItemGachaLevelInfo* row = FindLevel(gachaKey, count);
  if (!row) return {};
  return {.Level = row->Level,
          .Now = count - row->Start_Count,
          .Goal = row->End_Count - row->Start_Count,
          .IsMax = row->Level >= GetGachaMaxLevel(gachaKey)};
}

// --- What the player has drawn ---

int64_t ItemGachaRecordSystem::GetGachaCount(std::string_view gachaKey) {
  const GachaCountData* record = FindRecord(gachaKey);
  return record ? record->GachaCount.Get() : 0;
}

int ItemGachaRecordSystem::GetGachaSummonLevel(std::string_view gachaKey) {
  return ItemGachaInfoSystem::GetProgress(gachaKey).Level;
}

bool ItemGachaCheckSystem::IsPossibleGachaPlay(std::string_view gachaKey, GachaCountEnum type) {
  return ItemInventoryCheckSystem::IsEnoughItem(ItemGachaInfoSystem::GetPrice(gachaKey, type));
}

Tries ItemGachaCheckSystem::Films(std::string_view gachaKey) {
  const ItemGachaInfo& info = ItemGachaInfoSystem::GetGachaInfo(gachaKey);
  GachaCountData& record = RecordOf(gachaKey);
  return {.Free = info.Ad_Daily_Show_Limit,
          .PauseSeconds = info.Ad_Show_Cool_Time,
          .Used = &record.GachaAdCount,
          .Last = &record.LastAdDateTime};
}

bool ItemGachaCheckSystem::IsAdGachaWorthADot(std::string_view gachaKey) {
  return GetDataRealTime.IsAdPass && !ItemGachaInfoSystem::GetProgress(gachaKey).IsMax && Films(gachaKey).IsReady();
}

// --- Luck ---

int ItemGachaPickSystem::GetOnePickClassGrade(std::string_view gachaKey, int level) {
  for (const ItemGachaRateInfo& row : ItemGachaSTO::GetInstance().GachaRateList) {
    if (row.Gacha_Info_Key == gachaKey && row.Level == level) return GetChance::WeightRandomIndex(row.Grade_Rates) + 1;
  }
  CustomLog::ErrorStop("GetOnePickClassGrade Error : " + std::string(gachaKey));
  return 1;
}

std::vector<std::string> ItemGachaPickSystem::GetPickList(std::string_view gachaKey, int64_t count) {
  const GachaKind* kind = FindKind(gachaKey);
  if (!kind || count < 1) return {};
  if (kind->Pick) return kind->Pick(count);
  std::vector<std::string> drawn;
  if (IsFirstEquipmentDraw(gachaKey)) {
    drawn.push_back(ItemGachaSTO::GetInstance().GachaSetting.First_Gacha_Reward_Equipment_Item_Key);
  }
  const int level = ItemGachaRecordSystem::GetGachaSummonLevel(gachaKey);
  for (int64_t i = 0; i < count; ++i) {
    drawn.push_back(GetChance::GetRandomKeyPick(kind->GetItemsOfGrade(GetOnePickClassGrade(gachaKey, level))));
    if (!drawn.back().empty()) continue;
    CustomLog::ErrorStop("nothing to draw of a grade in " + std::string(gachaKey));
    return {};
  }
  return drawn;
}

// --- Draws ---

std::vector<std::string> GachaPlaySystem::OnGacha(std::string_view gachaKey, GachaCountEnum type) {
  return Draw(gachaKey, ItemGachaInfoSystem::GetGachaGetCount(gachaKey, type),
              ItemGachaInfoSystem::GetPrice(gachaKey, type));
}

std::vector<std::string> GachaPlaySystem::OnFreeGacha() {
  const int64_t points = ItemGachaEquipmentFreeSystem::GetCurrentPoint();
  return Draw(Equipment, points, {}, [points] { ItemGachaEquipmentFreeSystem::OnSetPointUse(points); });
}

std::vector<std::string> GachaPlaySystem::OnAdShowComplete(std::string_view gachaKey) {
  if (!ItemGachaCheckSystem::Films(gachaKey).IsReady()) return {};
  return Draw(gachaKey, ItemGachaInfoSystem::GetGachaGetCount(gachaKey, GachaCountEnum::Ad), {},
              [gachaKey] { ItemGachaCheckSystem::Films(gachaKey).Count(); });
}

bool GachaPlaySystem::IsAdGachaPossible(std::string_view gachaKey) {
  const Tries films = ItemGachaCheckSystem::Films(gachaKey);
  if (films.IsReady()) return true;
  Alert::FlowNotice::Key(films.IsOver() ? "Lang_Gacha_UI_Day_Over" : "Lang_Gacha_UI_Wait_Time");
  return false;
}

// --- Rewards of the levels ---

ClaimTrack GachaLevelRewardSystem::Claims(std::string_view gachaKey) {
  const auto levels = [gacha = std::string(gachaKey)] {
    std::vector<ClaimStep> steps;
    for (const auto& [key, row] : ItemGachaSTO::GetInstance().GachaLevelInfoDic) {
      if (row.Gacha_Info_Key != gacha || row.Reward_Item_Pack_Key.empty()) continue;
      steps.push_back(
          ClaimStep(key, ItemGachaRecordSystem::GetGachaSummonLevel(gacha), row.Level, {row.Reward_Item_Pack_Key}));
    }
    return steps;
  };
  return {.GetSteps = levels, .Columns = {{.Marks = ClaimMarks::In([]() -> auto& {
                                             return GetData::PlayerTitleData().GachaLevelRewardClaimRecordList;
                                           })}}};
}

std::vector<ClaimStep> GachaLevelRewardSystem::GetRewardList(std::string_view gachaKey) {
  const ClaimTrack claims = Claims(gachaKey);
  std::vector<ClaimStep> levels = claims.GetSteps();
  std::ranges::stable_partition(
      levels, [&](const ClaimStep& level) { return Claim::StateOf(claims, level) != ClaimState::Claimed; });
  return levels;
}

bool GachaLevelRewardSystem::OnClaim(std::string_view levelKey) {
  const ClaimTrack claims = Claims(ItemGachaSTO::GetInstance().GachaLevelInfoDic.at(levelKey).Gacha_Info_Key);
  if (Claim::StateOf(claims, Claim::StepOf(claims, levelKey)) == ClaimState::Coming) {
    Alert::FlowNotice::Key("Lang_Item_Gacha_Not_Yet_Level_Reward");
  }
  return Claim::Run(claims, levelKey);
}

// --- Lists to draw from ---

bool ItemGachaKeyRatePairSystem::IsKeyRateList(GachaKeyRateEnum name) {
  return PairLists().Contains(NameOf(name));
}

void ItemGachaKeyRatePairSystem::OnSetPairList(GachaKeyRateEnum name, const std::vector<std::string>& keys,
                                               const std::vector<float>& rates) {
  if (IsKeyRateList(name)) return CustomLog::ErrorStop("OnSetPairList Error : " + std::string(NameOf(name)));
  PairLists()[std::string(NameOf(name))] = {keys, rates.empty() ? std::vector<float>(keys.size(), 100) : rates};
}

std::string ItemGachaKeyRatePairSystem::GetKeyPickUp(GachaKeyRateEnum name) {
  const ItemGachaKeyRatePairRowData* list = PairLists().Find(NameOf(name));
  return list ? GetChance::WeightRandomIndexToKey(list->KeyList, list->RateList) : "";
}

// --- Red dots ---

void ItemGachaManager::OnInit() {
  using enum NewIconObjectEnum;
  constexpr auto isRewardDue = &GachaLevelRewardSystem::IsLevelRewardRemainEvenOne;
  AlarmManager::LightWhile(
      Gacha_Tab_Equipment,
      [] {
        return CheckOpen::IsContentOpen("Gacha_Tab_Equipment") &&
               (ItemGachaEquipmentFreeSystem::IsFull() || isRewardDue(Equipment));
      },
      DotFor::Gift);
  AlarmManager::LightWhile(Gacha_Tab_Equipment, [] {  // free gear comes every few minutes: no gift before it is full
    return CheckOpen::IsContentOpen("Gacha_Tab_Equipment") &&
           (ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay() ||
            ItemGachaCheckSystem::IsPossibleGachaPlay(Equipment, GachaCountEnum::Type1) ||
            ItemGachaCheckSystem::IsAdGachaWorthADot(Equipment));
  });
  AlarmManager::LightWhile(
      Gacha_Tab_Skill, [] { return CheckOpen::IsContentOpen("Gacha_Tab_Skill") && isRewardDue(Skill); }, DotFor::Gift);
  AlarmManager::LightWhile(Gacha_Tab_Skill, [] {
    return CheckOpen::IsContentOpen("Gacha_Tab_Skill") &&
           (ItemGachaCheckSystem::IsPossibleGachaPlay(Skill, GachaCountEnum::Type1) ||
            ItemGachaCheckSystem::IsAdGachaWorthADot(Skill));
  });
  AlarmManager::LightWhile(Gacha_Tab_Partner, &IsPartnerBonusDue, DotFor::Gift);
  AlarmManager::LightWhile(Gacha_Tab_Partner, &IsPartnerDrawDue);
  AlarmManager::LightWhile(Gacha_Partner_Slot_Machine_Play, &ItemGachaSlotMachineSystem::IsSlotMachinePointEnough);
  AlarmManager::LightWithAny(GlobalMenu_Gacha,
                             {Gacha_Tab_Equipment, Gacha_Tab_Skill, Gacha_Tab_Partner, Gacha_Tab_TreasureBox});
}

void ItemGachaManager::OnSaveWait(int64_t drawn) {
  drawnSinceSave += drawn;
  if (drawnSinceSave <= DrawsBetweenSaves) return;
  drawnSinceSave = 0;
  SaveLoadManager::GetInstance().ServerPlayerDataSaveSys->Save(ServerSaveType::GachaSave);
}

}  // namespace Tovalen
