#include "campaign/Npcs.h"

#include "campaign/Recipes.h"
#include "campaign/Relations.h"
#include "campaign/ui/NpcRecipeUI.h"
#include "campaign/ui/NpcTradeUI.h"
#include "common/GetChance.h"
#include "common/RowOf.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/ContentSTO.h"
#include "data/tables/NpcSTO.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "progress/MenuEntries.h"
#include "progress/Tries.h"
#include "save/ClientSave.h"
#include "server/EventLog.h"
#include "stage/StageProgress.h"
#include "talk/ui/DialogueUI.h"

namespace Tovalen {
namespace {

using Info = CampaignNpcInfoSystem;
using Check = CampaignNpcCheckSystem;

CampaignPlayData& Record() {
  return GetData::PlayerContentData().CampaignPlayUseData;
}

bool IsIn(const std::vector<std::string>& keys, std::string_view key) {
  return std::ranges::find(keys, key) != keys.end();
}

const CampaignRelationSettingInfo& Relation() {
  return CampaignSTO::GetInstance().CampaignRelationSettingData;
}

bool IsThere(std::string_view screen) {
  return UIManager::Has(screen);
}

Tries TriesOf(std::string_view tradeKey) {
  return {.Each = Period::Once,
          .Free = Info::GetNpcTradeInfo(tradeKey).Trade_Max_Limit,
          .Used = &Record().NpcTradeDic[tradeKey]};
}

}  // namespace

// --- Who can do what ---

const NpcInfo& CampaignNpcInfoSystem::GetNpcInfo(std::string_view npcKey) {
  return RowOf(NpcSTO::GetInstance().NpcInfoDic, npcKey, "GetNpcInfo Error : ");
}

LiveText CampaignNpcInfoSystem::GetGreeting(std::string_view npcKey) {
  constexpr std::string_view ofClass = "Lang_Talk_Town_Class";  // whoever has made it to something is told so
  const auto& talks = GetNpcInfo(npcKey).Default_Talk_Language_Keys;
  std::vector<std::string> keys(talks.begin(), talks.end());
  const int level = GetData::PlayerContentData().ClassChallengeLevel;
  if (level > 0) keys.emplace_back(ofClass);
  const std::string key = GetChance::GetRandomKeyPick(keys);
  return key == ofClass ? GetWord::Key(key, {ClassChallengeInfoSystem::GetClassName(level)}) : GetWord::Key(key);
}

std::vector<NpcCommand> NpcCommandSystem::GetCommandList(std::string_view npcKey) {
  using enum NpcCommandEnum;
  std::vector<NpcCommand> commands;
  const std::string& commandKey = Info::GetNpcInfo(npcKey).Command_Key;
  for (const NpcCommandRowData& row : NpcSTO::GetInstance().NpcCommandList) {
    if (commandKey.empty() || row.Command_Key != commandKey) continue;
    const bool isEntry = !row.Menu_Key.empty();
    if (isEntry && IsThere(MainMenuSTO::GetInstance().MainMenuInfoDic.at(row.Menu_Key).Screen)) {
      commands.push_back({Menu, row.Menu_Key});
    }
    if (!isEntry && IsThere(ContentSTO::GetInstance().InfoDic.at(row.Content_Key).Screen)) {
      commands.push_back({Content, row.Content_Key});
    }
  }
  const std::string quest = Info::GetPlayNpcQuestKeyOrDefault(npcKey);
  if (!quest.empty()) commands.push_back({Quest, quest});
  if (!Info::GetTradeKeyList(npcKey).empty()) commands.push_back({Trade, ""});
  if (!CampaignMaterialRecipeInfoSystem::GetRecipeKeyList(npcKey).empty()) commands.push_back({Recipe, ""});
  return commands;
}

void NpcCommandSystem::OnStartCommand(const std::string& npcKey, const NpcCommand& command) {
  switch (command.Type) {
    case NpcCommandEnum::Menu:
      return MenuEntrySystem::OnGo(command.Key);
    case NpcCommandEnum::Content: {
      const std::string& screen = ContentSTO::GetInstance().InfoDic.at(command.Key).Screen;
      if (Lock{.OpenKey = command.Key, .Screen = screen}.IsOpenOrTell()) UIManager::GetInstance().Open(screen);
      return;
    }
    case NpcCommandEnum::Quest:
      return CampaignNpcQuestStartSystem::OnStartQuest(npcKey);
    case NpcCommandEnum::Trade:
      return NpcTradeUIMgr->OnOpenUI(npcKey);
    case NpcCommandEnum::Recipe:
      return NpcRecipeUIMgr->OnOpenUI(npcKey);
  }
}

// --- Favours ---

const CampaignNpcQuestInfo& CampaignNpcInfoSystem::GetNpcQuestInfo(std::string_view questKey) {
  return RowOf(CampaignSTO::GetInstance().CampaignNpcQuestInfoDic, questKey, "GetNpcQuestInfo Error : ");
}

std::string CampaignNpcInfoSystem::GetPlayNpcQuestKeyOrDefault(std::string_view npcKey) {
  const int stage = StageInfoSystem::GetLastPlayStage();
  for (const auto& [key, quest] : CampaignSTO::GetInstance().CampaignNpcQuestInfoDic) {
    const bool isOpen = quest.Npc_Key == npcKey && stage >= quest.Quest_Stage_Level_Condition;
    if (isOpen && !IsIn(Record().NpcQuestClearList, key)) return key;
  }
  return "";
}

bool CampaignNpcCheckSystem::IsPlayingQuest(std::string_view questKey) {
  return IsIn(Record().NpcQuestPlayList, questKey);
}

bool CampaignNpcCheckSystem::IsNpcQuestNeedItemComplete(std::string_view questKey) {
  return ItemInventoryCheckSystem::IsEnoughItem(
      ItemPackSystem::GetItemPackList(Info::GetNpcQuestInfo(questKey).Get_Item_Pack_Key));
}

bool CampaignNpcCheckSystem::IsThanksDue(std::string_view npcKey) {
  const std::string questKey = Info::GetPlayNpcQuestKeyOrDefault(npcKey);
  return !questKey.empty() && IsPlayingQuest(questKey) && IsNpcQuestNeedItemComplete(questKey);
}

bool CampaignNpcCheckSystem::IsThanksDueOnMap(std::string_view mapKey) {
  const auto* people = NpcSTO::GetInstance().NpcMapPlaceDic.Find(mapKey);
  return people && std::ranges::any_of(*people, &IsThanksDue, &NpcMapPlaceRowData::Npc_Key);
}

void CampaignNpcQuestStartSystem::OnStartQuest(const std::string& npcKey) {
  const std::string questKey = Info::GetPlayNpcQuestKeyOrDefault(npcKey);
  if (questKey.empty()) return;
  const CampaignNpcQuestInfo& quest = Info::GetNpcQuestInfo(questKey);
  const auto needs = ItemPackSystem::GetItemPackStructListBySort(quest.Get_Item_Pack_Key);
  if (!Check::IsPlayingQuest(questKey)) {
    Record().NpcQuestPlayList.push_back(questKey);
    SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
    return DialogueUIMgr->OnOpenNpcQuestUI(quest.First_Scene_Talk_Key, needs);
  }
  if (!Check::IsNpcQuestNeedItemComplete(questKey)) {
    return DialogueUIMgr->OnOpenNpcQuestUI(quest.Second_Scene_Talk_Key, needs);
  }
  DialogueUIMgr->OnOpenNpcQuestUI(quest.Third_Scene_Talk_Key,
                                  Action::Free([questKey] { CampaignNpcRecordSystem::SetQuestClear(questKey); }));
}

bool CampaignNpcRecordSystem::SetQuestClear(const std::string& questKey) {
  if (IsIn(Record().NpcQuestClearList, questKey)) return false;
  const CampaignNpcQuestInfo& quest = Info::GetNpcQuestInfo(questKey);
  const ItemAmounts reward = ItemPackSystem::GetItemPackList(quest.Reward_Item_Pack_Key);
  const auto clear = [&] {
    std::erase(Record().NpcQuestPlayList, questKey);
    Record().NpcQuestClearList.push_back(questKey);
  };
  const ItemTransaction thanks{.Price = ItemPackSystem::GetItemPackList(quest.Get_Item_Pack_Key),
                               .Gains = reward,
                               .Toast = GainToast::None,
                               .Change = clear,
                               .Log = [&] { ServerEventLogSystem::OnNpcQuestClear(questKey); }};
  if (!thanks.Run()) return false;
  CampaignRelationSystem::OnHelp(quest.Npc_Key, Relation().Quest_Exp, reward);
  return true;
}

// --- Trades ---

const CampaignNpcTradeInfo& CampaignNpcInfoSystem::GetNpcTradeInfo(std::string_view tradeKey) {
  return RowOf(CampaignSTO::GetInstance().CampaignNpcTradeInfoDic, tradeKey, "GetNpcTradeInfo Error : ");
}

std::vector<std::string> CampaignNpcInfoSystem::GetTradeKeyList(std::string_view npcKey) {
  std::vector<std::string> keys;
  for (const auto& [key, trade] : CampaignSTO::GetInstance().CampaignNpcTradeInfoDic) {
    if (trade.Npc_Key == npcKey && GetTradeItemRemainAmount(key) > 0) keys.push_back(key);
  }
  return keys;
}

int64_t CampaignNpcInfoSystem::GetTradeItemRemainAmount(std::string_view tradeKey) {
  const ObscuredLong* count = Record().NpcTradeDic.Find(tradeKey);
  return std::max<int64_t>(GetNpcTradeInfo(tradeKey).Trade_Max_Limit - (count ? count->Get() : 0), 0);
}

Lock CampaignNpcCheckSystem::TradeLockOf(std::string_view tradeKey) {
  Lock lock = StageCheckSystem::LockUntil(Info::GetNpcTradeInfo(tradeKey).Condition_Stage_Level);
  lock.Switch = FeatureGateEnum::NpcTradeButton;
  return lock;
}

bool CampaignNpcRecordSystem::OnTrade(const std::string& tradeKey) {
  if (!Check::TradeLockOf(tradeKey).IsOpenOrTell()) return false;
  const CampaignNpcTradeInfo& trade = Info::GetNpcTradeInfo(tradeKey);
  const bool isMade = TriesOf(tradeKey).Take(
      {.Price = ItemPackSystem::GetItemPackList(trade.Trade_Need_Item_Pack_Key), .Gains = {trade.Product_Item_Key, 1}});
  if (isMade) CampaignRelationSystem::OnHelp(trade.Npc_Key, Relation().Trade_Exp);
  return isMade;
}

}  // namespace Tovalen
