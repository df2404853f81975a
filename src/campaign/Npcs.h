// What the people of the towns offer: places that they know, favours, trades, and what they can make.
//
//   for (const NpcCommand& command : NpcCommandSystem::GetCommandList("Npc_Greta")) ...
//   NpcCommandSystem::OnStartCommand("Npc_Greta", command);
#pragma once

#include "common/open/Lock.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct CampaignNpcQuestInfo;
struct CampaignNpcTradeInfo;
struct NpcInfo;

NAMED_ENUM(NpcCommandEnum, Menu, Content, Quest, Trade, Recipe)

struct NpcCommand {
  NpcCommandEnum Type = NpcCommandEnum::Menu;
  std::string Key;  // of the entry, the place or the favour
};

struct NpcCommandSystem {
  static std::vector<NpcCommand> GetCommandList(std::string_view npcKey);  // nothing: there's only a greeting
  static void OnStartCommand(const std::string& npcKey, const NpcCommand& command);
};

// Favours come one after the other, as the stages open them.
struct CampaignNpcInfoSystem {
  static const NpcInfo& GetNpcInfo(std::string_view npcKey);
  static LiveText GetGreeting(std::string_view npcKey);  // another one each time
  static const CampaignNpcQuestInfo& GetNpcQuestInfo(std::string_view questKey);
  static std::string GetPlayNpcQuestKeyOrDefault(std::string_view npcKey);  // blank: nothing is asked for now
  static const CampaignNpcTradeInfo& GetNpcTradeInfo(std::string_view tradeKey);
  static std::vector<std::string> GetTradeKeyList(std::string_view npcKey);  // those that aren't over
  static int64_t GetTradeItemRemainAmount(std::string_view tradeKey);
};

struct CampaignNpcCheckSystem {
  static bool IsPlayingQuest(std::string_view questKey);  // the player has heard what it's about
  static bool IsNpcQuestNeedItemComplete(std::string_view questKey);
  // The favour that is asked now was heard of, and what it takes is there.
  static bool IsThanksDue(std::string_view npcKey);
  static bool IsThanksDueOnMap(std::string_view mapKey);
  static Lock TradeLockOf(std::string_view tradeKey);
};

struct CampaignNpcRecordSystem {
  static bool OnTrade(const std::string& tradeKey);  // false: it can't be done, and nothing has changed
  static bool SetQuestClear(const std::string& questKey);  // likewise; takes what was asked for and pays
};

struct CampaignNpcQuestStartSystem {
  static void OnStartQuest(const std::string& npcKey);  // the next talk; the thanks pay at their end
};

}  // namespace Tovalen
