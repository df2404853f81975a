#include "campaign/CampaignPlay.h"

#include "campaign/Campaign.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/GetChance.h"
#include "common/items/GetItemInfo.h"
#include "common/ui/Alert.h"
#include "data/tables/CampaignSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/Price.h"
#include "item/ui/ItemToasts.h"
#include "server/EventLog.h"
#include "stage/Fights.h"
#include "stage/StageMode.h"

namespace Tovalen {
namespace {

using Info = CampaignInfoSystem;
using Check = CampaignCheckSystem;
using Record = CampaignRecordSystem;

const CampaignSTO& Table() {
  return CampaignSTO::GetInstance();
}

// --- The fights ---

Action Win(const std::string& campaignKey, const ItemAmounts& won, void (*log)(const std::string&)) {
  const int level = Record::GetCampaignLevel(campaignKey);
  const bool isBoss = Table().CampaignBossInfoDic.Find(campaignKey);
  Action tell;
  const auto rise = [&] {
    tell = Record::OnSetCampaignLevel(campaignKey, isBoss ? Info::GetMaxLevel(campaignKey) : level + 1);
  };
  const auto note = [&] {
    if (log) log(campaignKey);
  };
  const ItemTransaction prize{.Gains = won, .Toast = GainToast::None, .IsDrawn = true, .Change = rise, .Log = note};
  if (!Record::GetPlays(campaignKey).Take(prize)) return {};
  return Action::Free([won, tell] {
    Alert::ItemGet::ToastPop(won);
    tell();
  });
}

Action OnDungeonVictory(const std::string& campaignKey) {
  return Win(campaignKey, Info::DrawReward(campaignKey),
             [](const std::string& key) { ServerEventLogSystem::OnCampaignDungeonPlayLog(key); });
}

Action OnTowerVictory(const std::string& campaignKey) {
  const int level = Record::GetCampaignLevel(campaignKey) + 1;
  return Win(campaignKey, Info::GetCampaignTowerRewardItemList(campaignKey, level),
             [](const std::string& key) { ServerEventLogSystem::OnCampaignTowerPlayLog(key); });
}

Action OnBossVictory(const std::string& campaignKey) {
  const std::string& pack = Table().CampaignBossInfoDic.at(campaignKey).Clear_Reward_Pack_Key;
  return Win(campaignKey, ItemPackSystem::GetItemPackList(pack), nullptr);
}

Fight FightAt(const std::string& campaignKey) {
  return {.Key = campaignKey,
          .MapKey = Info::GetCampaignInfo(campaignKey).Map_Key,
          .StageLevel = Info::GetStageLevel(campaignKey),
          .Title = Info::GetCampaignName(campaignKey),
          .Back = [](const std::string& key) {
            CampaignMapUIMgr->OnOpenUI();
            CampaignMapUIMgr->OnPoint(key);
          }};
}

// --- The slot machine ---

// What the player has already doesn't come again.
std::vector<std::string> PrizeKeys(std::vector<float>& weights) {
  std::vector<std::string> keys;
  for (const auto& [key, prize] : Table().CampaignBossRewardInfoDic) {
    const std::string item = ItemPackSystem::GetFirstItemData(prize.Reward_Item_Pack_Key).ItemKey;
    const bool isOwned =
        GetItemType::Get(item) == ItemTypeEnum::WeaponSkin && ItemInventoryCheckSystem::IsGetItem(item);
    if (isOwned) continue;
    keys.push_back(key);
    weights.push_back(prize.Pick_Rate);
  }
  return keys;
}

}  // namespace

bool CampaignPlaySystem::CanSpendOrTell() {
  if (!PlayedMode().IsOfPlace()) return true;
  Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  return false;
}

void CampaignPlaySystem::OnEnter(std::string campaignKey) {
  if (!Info::GetLock(campaignKey).IsOpenOrTell()) return;
  if (Check::IsLevelMax(campaignKey)) return Alert::FlowNotice::Key("Lang_Default_UI_Max_Level_Over");
  const CampaignPointEnum type = Info::GetCampaignInfo(campaignKey).Campaign_Point_Type;
  if (type == CampaignPointEnum::Boss && !CampaignBossSystem::IsHaveWeaponSkin(campaignKey)) return;
  if (!Price::CanPay(Record::GetPlays(campaignKey).Price())) return;
  const StageEnum stage = type == CampaignPointEnum::Dungeon ? StageEnum::CampaignDungeon
                          : type == CampaignPointEnum::Tower ? StageEnum::CampaignTower
                                                             : StageEnum::CampaignBoss;
  const auto fight = [stage, campaignKey] {
    if (Fights::Enter(stage, campaignKey)) Record::OnSetWorldPositionCampaignKey(campaignKey);
  };
  TellBefore ? TellBefore(campaignKey, Action::Free(fight)) : fight();
}

bool CampaignPlaySystem::OnQuickPlay(const std::string& campaignKey) {
  const bool isDungeon = Table().CampaignDungeonInfoDic.Find(campaignKey);
  if (!isDungeon || !Check::IsDone(campaignKey) || !CanSpendOrTell()) return false;
  const auto log = [&] { ServerEventLogSystem::OnCampaignDungeonRewardGetLog.Later(campaignKey, 1); };
  const bool isPlayed =
      Record::GetPlays(campaignKey).Take({.Gains = Info::DrawReward(campaignKey), .IsDrawn = true, .Log = log});
  if (isPlayed) Record::OnSetWorldPositionCampaignKey(campaignKey);
  return isPlayed;
}

Routine CampaignPlaySystem::PlayDungeon(std::string campaignKey) {
  const CampaignDungeonInfo& dungeon = Table().CampaignDungeonInfoDic.at(campaignKey);
  Fight fight = FightAt(campaignKey);
  fight.SpawnKey = dungeon.Monster_Spawn_Key;
  fight.LaterSpawnKeys = {dungeon.Second_Spawn_Key};
  fight.Seconds = dungeon.Battle_Time;
  fight.Win = &OnDungeonVictory;
  return FightCrowd(fight);
}

Routine CampaignPlaySystem::PlayTower(std::string campaignKey) {
  const CampaignTowerInfo& tower = Table().CampaignTowerInfoDic.at(campaignKey);
  Fight fight = FightAt(campaignKey);
  fight.SpawnKey = tower.Monster_Spawn_Key;
  fight.Seconds = tower.Battle_Time;
  fight.Floor = std::to_string(Record::GetCampaignLevel(campaignKey));
  fight.Win = &OnTowerVictory;
  return FightCrowd(fight);
}

Routine CampaignPlaySystem::PlayBoss(std::string campaignKey) {
  const CampaignBossInfo& boss = Table().CampaignBossInfoDic.at(campaignKey);
  Fight fight = FightAt(campaignKey);
  fight.SpawnKey = boss.Boss_Spawn_Key;
  fight.Seconds = boss.Battle_Time;
  fight.Win = &OnBossVictory;
  return FightBoss(fight);
}

bool CampaignBossSystem::IsHaveWeaponSkin(std::string_view campaignKey) {
  return ItemInventoryCheckSystem::IsGetItem(
      Table().CampaignBossInfoDic.at(campaignKey).Enter_Need_Item_Skin_Weapon_Key);
}

bool CampaignBossSystem::OnSpin(const std::string& campaignKey, ItemAmounts& won) {
  const bool isLetIn = IsHaveWeaponSkin(campaignKey) || Check::IsLevelMax(campaignKey);
  if (isLetIn || !Info::GetLock(campaignKey).IsOpenOrTell() || !CampaignPlaySystem::CanSpendOrTell()) return false;
  const CampaignBossInfo& boss = Table().CampaignBossInfoDic.at(campaignKey);
  const std::string& weapon = boss.Enter_Need_Item_Skin_Weapon_Key;
  std::vector<float> weights;
  const std::vector<std::string> prizes = PrizeKeys(weights);
  const std::string& prize = prizes.at(static_cast<size_t>(GetChance::WeightRandomIndex(weights)));
  const ItemInventoryData item =
      ItemPackSystem::GetFirstItemData(Table().CampaignBossRewardInfoDic.at(prize).Reward_Item_Pack_Key);
  ItemAmounts gains{item.ItemKey, item.Amount};
  const bool isLucky = item.ItemKey == weapon;
  const int level = Record::GetCampaignLevel(campaignKey) + (isLucky ? 0 : 1);
  if (!isLucky && level >= boss.Enter_Max_Level) gains.Add(weapon, 1);
  const auto rise = [&] { Record::OnSetCampaignLevel(campaignKey, std::min(level, boss.Enter_Max_Level)); };
  const bool isPlayed =
      Record::GetPlays(campaignKey).Take({.Gains = gains, .Toast = GainToast::None, .IsDrawn = true, .Change = rise});
  if (isPlayed) won = gains;
  return isPlayed;
}

}  // namespace Tovalen
