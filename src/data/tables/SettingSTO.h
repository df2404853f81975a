// Settings of the whole game.
#pragma once

#include "data/tables/Keys.h"
#include "engine/Vec.h"

namespace Tovalen {

// Up to this rank, names in the chat have this colour.
struct ChatRankColor {
  int Rank = 0;
  std::string Color;
  FIELDS(ChatRankColor, Rank, Color)
};

struct SettingSTO {
  static const SettingSTO& GetInstance();

  PackKey RankingDailyRewardItemPackKey = "Pack_Ranking_Daily_Reward";
  float ChatContinueDelay = 3;  // seconds between two messages
  std::vector<ChatRankColor> ChatRankColorList;
  std::string ChatRankColorOther = "grey";
  bool IsUseCampaignMap = true;
  int AddressableVersion = 0;  // of the files that are loaded from outside
  std::vector<float> CameraViewSizeArray;
  Dic<std::string, Vec2> MapSpawnPotionDic;
  Vec2 TeleportSpawnMapPositionRangeStart;
  Vec2 TeleportSpawnMapPositionRangeEnd;
  int ChatUserMessageMaxCharCount = 120;
  int ChatPayloadMaxUtf8Bytes = 560;
  std::vector<Vec2> MonsterSpawnPositionList{{-4, 3}, {-4, 0}, {-4, -3}, {4, 3}};
  ItemKey NickanmeChangeNeedItemKey = "Item_Diamond";
  int64_t NickanmeChangeNeedAmount = 10000;
  int IdleRewardMinimumMinutes = 5;
  int IdleRewardMaxMinutes = 720;
  int IdleRewardKillCountMin = 100;
  int IdleRewardKillCountMax = 300;

  int DAILY_BONUS_POINT_PER_PLAY = 10;

  // How much each part counts in the battle power.
  double BATTLE_POWER_DAMAGE_WEIGHT = 1;
  double BATTLE_POWER_STAT_WEIGHT = 1;
  double BATTLE_POWER_SKILL_WEIGHT = 2;
  double BATTLE_POWER_DEFAULT_MULTIPLIER = 1;
  double BATTLE_POWER_SPEED_MULTIPLIER = 10;
  double BATTLE_POWER_PERCENTAGE_MULTIPLIER = 100;
  double BATTLE_POWER_STAT_ELEMENT_DAMAGE_MULTIPLIER = 10;
  double BATTLE_POWER_HP_MULTIPLIER = 10;
  double BATTLE_POWER_CRITICAL_MULTIPLIER = 20;
  double BATTLE_POWER_SUPER_CRITICAL_MULTIPLIER = 30;
  double BATTLE_POWER_HYPER_CRITICAL_MULTIPLIER = 40;
  double BATTLE_POWER_ULTRA_CRITICAL_MULTIPLIER = 50;
  double BATTLE_POWER_SKILL_POINT_MINIMUM = 1;

  void OnCheck(TableCheck& check) const;
  FIELDS(SettingSTO, RankingDailyRewardItemPackKey, ChatContinueDelay, ChatRankColorList, ChatRankColorOther,
         IsUseCampaignMap, AddressableVersion, CameraViewSizeArray, MapSpawnPotionDic,
         TeleportSpawnMapPositionRangeStart, TeleportSpawnMapPositionRangeEnd, ChatUserMessageMaxCharCount,
         ChatPayloadMaxUtf8Bytes, MonsterSpawnPositionList, NickanmeChangeNeedItemKey, NickanmeChangeNeedAmount,
         IdleRewardMinimumMinutes, IdleRewardMaxMinutes, IdleRewardKillCountMin, IdleRewardKillCountMax,
         DAILY_BONUS_POINT_PER_PLAY, BATTLE_POWER_DAMAGE_WEIGHT, BATTLE_POWER_STAT_WEIGHT, BATTLE_POWER_SKILL_WEIGHT,
         BATTLE_POWER_DEFAULT_MULTIPLIER, BATTLE_POWER_SPEED_MULTIPLIER, BATTLE_POWER_PERCENTAGE_MULTIPLIER,
         BATTLE_POWER_STAT_ELEMENT_DAMAGE_MULTIPLIER, BATTLE_POWER_HP_MULTIPLIER, BATTLE_POWER_CRITICAL_MULTIPLIER,
         BATTLE_POWER_SUPER_CRITICAL_MULTIPLIER, BATTLE_POWER_HYPER_CRITICAL_MULTIPLIER,
         BATTLE_POWER_ULTRA_CRITICAL_MULTIPLIER, BATTLE_POWER_SKILL_POINT_MINIMUM)
  MAY_BE_BLANK(MapSpawnPotionDic)
};

}  // namespace Tovalen
