// Passes: ladders of rewards for levels, stages, monsters and draws. Everybody gets what is free of them; the bonus is for who
// bought the pass, or watches a film for it. Monsters and draws are counted for a week, and paid anew in each.
#pragma once

#include "data/tables/ShopSTO.h"
#include "engine/Action.h"
#include "progress/Claim.h"

namespace Tovalen {

struct GamePassInfoSystem {
  static constexpr std::string_view MonsterPass = "Shop_Pass_Monster_01", SummonPass = "Shop_Pass_Summon_01";

  static const ShopPassInfo& GetGamePassInfo(std::string_view passKey);
  static std::vector<std::string> GetTargetPassKeyList(GamePassEnum kind);  // in the order of their steps
  static int64_t GetCount(GamePassEnum kind);  // what its passes go by
};

struct GamePassCheckSystem {
  static ClaimTrack Claims(std::string_view passKey);  // free, then the bonus
  static bool IsRemainPassReward(std::string_view passKey) { return Claim::IsPossibleEvenOne(Claims(passKey)); }
  static bool IsRemainPassReward(GamePassEnum kind);
  static bool IsBegun(std::string_view passKey);  // its first step is reached
  static bool IsPrevPassPurchase(std::string_view passKey);
};

struct GamePassRecordSystem {
  static void OnSetMonsterKillPassCountPlus(int64_t count);
  static void OnSetSummonCountPlus(int64_t count);
  static void OnEnsureWeeklyGamePassResetDate();

  static void OnClaim(std::string_view passKey, std::string_view sectionKey, size_t column, const Action& then);
  static void OnPurchaseProcess(std::string_view passKey, const Action& whenBought);  // or tells why not
};

}  // namespace Tovalen
