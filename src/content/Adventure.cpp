#include "content/Adventure.h"

#include "common/PointPool.h"
#include "common/RowOf.h"
#include "common/words/GetWord.h"
#include "content/ui/AdventureUI.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/AdventureSTO.h"
#include "data/tables/StageSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemTransaction.h"
#include "item/Price.h"
#include "server/EventLog.h"
#include "stage/Fights.h"
#include "stage/StageProgress.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {
namespace {

using Info = AdventureInfoSystem;
using Check = AdventureCheckSystem;
using Record = AdventureRecordSystem;

constexpr double SecondsPerHour = 3600, HoursPerDay = 24;

AdventureExpPlayUseData& Data() {
  return GetData::PlayerContentData().AdventureExpPlayUseData;
}

const AdventureSettingInfo& Setting() {
  return AdventureSTO::GetInstance().AdventureSetting;
}

AdventurePointPlayData* Find(std::string_view infoKey) {
  const auto found = std::ranges::find(Data().PointPlayList, infoKey, &AdventurePointPlayData::InfoKey);
  return found == Data().PointPlayList.end() ? nullptr : &*found;
}

PointPool StoreOf(std::string_view infoKey) {
  return {.Seconds = Info::GetAdventureInfo(infoKey).Produce_Seconds,
          .Points = Info::GetSlotMakePerOneItemAmount(infoKey),
          .Most = Info::GetSlotMakeAmountMax(infoKey)};
}

// As it is now; the record stays as it was.
AdventurePointPlayData GetPlaceNow(std::string_view infoKey) {
  const AdventurePointPlayData* noted = Find(infoKey);
  if (!noted) return {};
  AdventurePointPlayData place = *noted;
  StoreOf(infoKey).Charge(place.MakeItemAmount, place.MakeStartDateTime);
  return place;
}

bool IsFull(std::string_view infoKey) {
  return Record::GetMakeResultAmount(infoKey) >= Info::GetSlotMakeAmountMax(infoKey);
}

// The next goods begin now where the store was full, else they go on.
void EmptyStore(std::string_view infoKey) {
  const bool wasFull = IsFull(infoKey);
  AdventurePointPlayData& place = *Find(infoKey);
  place = GetPlaceNow(infoKey);
  place.MakeItemAmount = 0;
  if (wasFull) place.MakeStartDateTime = GetDateTime::GetServerTime();
}

// The work of one place is worth the less, the more of them work: a day of all is always so many levels.
int64_t ExpOfHours(double hours) {
  double exp = 0, levels = hours * Setting().Levels_A_Day / HoursPerDay;
  for (int level = std::max(Record::GetAdventureLevel(), 1); levels > 0; ++level, --levels) {
    exp += std::min(levels, 1.0) * static_cast<double>(Info::GetNeedExp(level));
  }
  return std::max<int64_t>(std::llround(exp), 1);
}

// Goods, and what their work has taught.
ItemTransaction Reward(ItemAmounts goods, double hours) {
  const int before = Record::GetAdventureLevel();
  int level = before;
  int64_t exp = Record::GetAdventureExp() + ExpOfHours(hours);
  while (level < Setting().Adventure_Max_Level && exp >= Info::GetNeedExp(level)) exp -= Info::GetNeedExp(level++);
  goods.Add("Item_Mastery_Point", level - before);
  return {.Gains = std::move(goods), .Change = [level, exp] {
            Data().Level = level;
            Data().CurrentExp = exp;
          }};
}

// --- The battle ---

void OpenPlace(const std::string& infoKey) {
  AdventureUIMgr->OnOpenUI();
  if (Check::IsOpenPoint(infoKey)) AdventureUIMgr->OnOpenWindowInfoUI(infoKey);
}

ItemAmounts PriceOf(std::string_view infoKey) {
  const AdventureInfo& info = Info::GetAdventureInfo(infoKey);
  return Check::IsOpenPoint(infoKey) ? ItemAmounts() : ItemAmounts(info.Open_Slot_Item_Key, info.Open_Slot_Item_Amount);
}

// Who has spent the price during the fight reads at home what is missing: below the victory nobody does.
Action OnVictory(const std::string& infoKey) {
  const ItemTransaction prize{.Price = PriceOf(infoKey),
                              .Change = [&] { Record::OnSetAdventureSlotLevelPlus(infoKey); }};
  if (prize.Run()) return {};
  return Action::Free([infoKey] { Price::CanPay(PriceOf(infoKey)); });
}

}  // namespace

Lock AdventureInfoSystem::GetLock() {
  return ContentInventoryUIManager::LockOf("Content_Adventure");
}

const AdventureInfo& AdventureInfoSystem::GetAdventureInfo(std::string_view infoKey) {
  return RowOf(AdventureSTO::GetInstance().AdventureInfoDic, infoKey, "GetAdventureInfo Error : ");
}

std::vector<std::string> AdventureInfoSystem::GetOpenPoints() {
  std::vector<std::string> keys = AdventureSTO::GetInstance().AdventureInfoDic.Keys();
  std::erase_if(keys, [](const std::string& key) { return !Check::IsOpenPoint(key); });
  return keys;
}

int64_t AdventureInfoSystem::GetSlotMakePerOneItemAmount(std::string_view infoKey) {
  const AdventureInfo& info = GetAdventureInfo(infoKey);
  const int level = Record::GetAdventurePointSlotLevel(infoKey);
  const int64_t amount = info.Produce_Item_Amount_Start + info.Produce_Item_Amount_Level_Per * level;
  const int wonStage = info.Open_Stage_Level + info.Play_Stage_Level_Per * std::max(level - 1, 0);
  const int64_t ofKill = CalculationStageGoldAndExpRewardConvertSystem::GetStagePerTo(info.Produce_Item_Key, wonStage);
  return ofKill > 0 ? amount * ofKill : amount;
}

int64_t AdventureInfoSystem::GetSlotMakeAmountMax(std::string_view infoKey) {
  return Setting().Slot_Produce_Max_Per * GetSlotMakePerOneItemAmount(infoKey);
}

int AdventureInfoSystem::GetNextChapterPlayLevel(std::string_view infoKey) {
  const AdventureInfo& info = GetAdventureInfo(infoKey);
  return info.Open_Stage_Level + info.Play_Stage_Level_Per * Record::GetAdventurePointSlotLevel(infoKey);
}

std::string AdventureInfoSystem::GetNextFightKey() {
  std::vector<std::string> keys = AdventureSTO::GetInstance().AdventureInfoDic.Keys();
  std::ranges::stable_partition(keys, [](const std::string& key) { return !Check::IsOpenPoint(key); });
  const auto next = std::ranges::find_if(keys, [](const std::string& key) {
    return Check::IsPossiblePlay(key) && GetNextChapterPlayLevel(key) <= StageInfoSystem::GetLastPlayStage() &&
           ItemInventoryCheckSystem::IsEnoughItem(PriceOf(key));
  });
  return next == keys.end() ? "" : *next;
}

int64_t AdventureInfoSystem::GetNeedExp(int level) {
  const int64_t tens = (level + 9) / 10, hundreds = (level + 99) / 100;
  return hundreds * level * 100 * tens;
}

Tries AdventureInfoSystem::GetQuickPlays() {
  return {.Free = Setting().Daily_Free_Quick_Play_Limit,
          .Ticket = Setting().Quick_Ticket_Item_Key,
          .Used = &Data().DailyQuickPlayCount,
          .Noted = &Data().LastQuickPlayYearMonthDayInt};
}

ItemAmounts AdventureInfoSystem::GetAdventureQuickPlayRewardItemData() {
  ItemAmounts goods;
  for (const std::string& key : GetOpenPoints()) {
    const AdventureInfo& info = GetAdventureInfo(key);
    const double amount = static_cast<double>(GetSlotMakePerOneItemAmount(key)) * SecondsPerHour / info.Produce_Seconds;
    goods.Add(info.Produce_Item_Key, static_cast<int64_t>(amount));
  }
  return goods;
}

bool AdventureCheckSystem::IsOpenPoint(std::string_view infoKey) {
  return Find(infoKey) != nullptr;
}

bool AdventureCheckSystem::IsOpenPassStageLevel(std::string_view infoKey) {
  return StageInfoSystem::GetLastPlayStage() >= Info::GetAdventureInfo(infoKey).Open_Stage_Level;
}

bool AdventureCheckSystem::IsAdventurePointSlotLevelMax(std::string_view infoKey) {
  return Record::GetAdventurePointSlotLevel(infoKey) >= Info::GetAdventureInfo(infoKey).Chapter_Level_Max;
}

bool AdventureCheckSystem::IsPossiblePlay(std::string_view infoKey) {
  return Info::GetLock().IsOpen() && Info::GetAdventureInfo(infoKey).Is_Use && IsOpenPassStageLevel(infoKey) &&
         !IsAdventurePointSlotLevelMax(infoKey);
}

bool AdventureCheckSystem::IsHaveMakeResultItemAmountEvenOne() {
  return std::ranges::any_of(Info::GetOpenPoints(),
                             [](const std::string& key) { return Record::GetMakeResultAmount(key) > 0; });
}

bool AdventureCheckSystem::IsAdventureSlotStorageFullEvenOne() {
  return Info::GetLock().IsOpen() && std::ranges::any_of(Info::GetOpenPoints(), &IsFull);
}

bool AdventureCheckSystem::IsAdventureExpLevelMax() {
  return Record::GetAdventureLevel() >= Setting().Adventure_Max_Level;
}

int AdventureRecordSystem::GetAdventurePointSlotLevel(std::string_view infoKey) {
  const AdventurePointPlayData* place = Find(infoKey);
  return place ? int(place->SlotLevel) : 0;
}

int64_t AdventureRecordSystem::GetMakeResultAmount(std::string_view infoKey) {
  return GetPlaceNow(infoKey).MakeItemAmount;
}

double AdventureRecordSystem::GetMakePlayRemainTimeSeconds(std::string_view infoKey) {
  if (!Find(infoKey)) return 0;
  const AdventurePointPlayData place = GetPlaceNow(infoKey);
  return StoreOf(infoKey).GetRemainSeconds(place.MakeItemAmount, place.MakeStartDateTime);
}

void AdventureRecordSystem::OnSetAdventureSlotLevelPlus(std::string_view infoKey) {
  if (AdventurePointPlayData* place = Find(infoKey)) {
    *place = GetPlaceNow(infoKey);  // what is made up to now is of the old level
    ++place->SlotLevel;
    return;
  }
  Data().PointPlayList.push_back(
      {.InfoKey = std::string(infoKey), .MakeStartDateTime = GetDateTime::GetServerTime(), .SlotLevel = 1});
}

bool AdventureRecordSystem::OnClaim(const std::vector<std::string>& infoKeys) {
  ItemAmounts goods;
  double hours = 0;
  for (const std::string& key : infoKeys) {
    const AdventureInfo& info = Info::GetAdventureInfo(key);
    const int64_t amount = GetMakeResultAmount(key);
    goods.Add(info.Produce_Item_Key, amount);
    const double times = static_cast<double>(amount) / static_cast<double>(Info::GetSlotMakePerOneItemAmount(key));
    hours += times * info.Produce_Seconds / SecondsPerHour;
  }
  if (goods.empty()) return false;
  ItemTransaction claim = Reward(std::move(goods), hours / static_cast<double>(Info::GetOpenPoints().size()));
  claim.Change = [&infoKeys, learn = claim.Change] {
    for (const std::string& key : infoKeys) {
      if (Check::IsOpenPoint(key)) EmptyStore(key);
    }
    learn();
  };
  return claim.Run();
}

bool AdventureRecordSystem::OnQuickPlay() {
  ItemAmounts goods = Info::GetAdventureQuickPlayRewardItemData();
  if (goods.empty()) return false;
  ItemTransaction play = Reward(std::move(goods), 1);
  play.Log = [] { ServerEventLogSystem::OnAdventureQuickPlay(); };
  return Info::GetQuickPlays().Take(std::move(play));
}

int AdventureRecordSystem::GetAdventureLevel() {
  return Data().Level;
}

int64_t AdventureRecordSystem::GetAdventureExp() {
  return Data().CurrentExp;
}

void AdventurePlaySystem::OnEnter(std::string_view infoKey) {
  if (!Check::IsPossiblePlay(infoKey) || !Price::CanPay(PriceOf(infoKey))) return;
  Fights::Enter(StageEnum::AdventureDungeon, std::string(infoKey));
}

Routine AdventurePlaySystem::Play(std::string infoKey) {
  const AdventureInfo& info = Info::GetAdventureInfo(infoKey);
  const StageInfo* stage = StageInfoSystem::GetStageInfo(info.Open_Stage_Level);
  if (!stage) throw std::logic_error("no land for " + infoKey);
  const std::string animals = stage->Animal_Monster_Spawn_Key, plants = stage->Plant_Monster_Spawn_Key;
  const Fight fight{.Key = infoKey,
                    .MapKey = stage->Map_Key,
                    .SpawnKey = animals,
                    .LaterSpawnKeys = {plants, animals, plants, animals, plants},
                    .StageLevel = Info::GetNextChapterPlayLevel(infoKey),
                    .Seconds = stage->Battle_Time,
                    .Title = GetWord::Key(info.Slot_Name),
                    .Win = &OnVictory,
                    .Back = &OpenPlace};
  return FightCrowd(fight);
}

}  // namespace Tovalen
