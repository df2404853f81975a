// How far players get and where they stop, counted over all of them.
#pragma once

namespace Tovalen {

class AnalyticsLogSystem {
 public:
  static void OnStartAnalytics();  // tells who plays
  static void SyncChurnSegmentUserProperties();  // after each step that the player has got further

  // Of these only every tenth stage and every hundredth level is told, however many are passed at once.
  static void OnStageUp(int levelBefore, int levelNow);
  static void OnLevelUp(int levelBefore, int levelNow);

  static void LogStageFail(int stageNumber, float bossHpRemainPercent);  // 0 to 100
  static void LogGuideQuestClear(std::string_view questKey, int questIndex);
  static void LogClassPromotionUp(std::string_view classKey, int classLevel);
  static void LogPlayDayIncrement(int playDays);
  // Of the tower, the wanted and some dungeons; others aren't counted.
  static void LogContentClear(std::string_view contentKey, int level);  // "Content_Dungeon_Gold"
  static void LogContentFail(std::string_view contentKey, int level);
  static void LogIdleReward(int minutes);
  static void LogAdView(std::string_view placement);
  static void OnPushLog(std::string_view action, std::string_view label);
};

// The multiples of a step that lie after the first number, up to and with the second.
std::vector<int> CollectMilestonesCrossed(int exclusiveStart, int inclusiveEnd, int step);

}  // namespace Tovalen
