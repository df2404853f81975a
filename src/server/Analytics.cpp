#include "server/Analytics.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "engine/Number.h"
#include "services/AnalyticsService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr int StageStep = 10;
constexpr int LevelStep = 100;

using Parameter = std::pair<std::string_view, std::string>;

bool IsAllowed() {
  const SystemManager& system = SystemManager::GetInstance();
  return !system.isDone || system.PlayerPrefsSys->HasConsent(ConsentEnum::Statistics);
}

void LogEvent(std::string_view name, std::initializer_list<Parameter> parameters) {
  JsonValue texts;
  for (const auto& [key, value] : parameters) texts.GetOrAdd(key) = value;
  if (IsAllowed()) Services::Get().Analytics.LogEvent(name, texts);
}

// The contents that are counted, and the names by which the reports know them.
constexpr std::pair<std::string_view, std::string_view> ContentTypes[] = {
    {"Content_Infinite_Tower", "infinite_tower"},
    {"Content_Wanted", "wanted"},
    {"Content_Dungeon_Gold", "dungeon_gold"},
    {"Content_Dungeon_Exp", "dungeon_experience"},
    {"Content_Dungeon_Enchant_Stone", "dungeon_enchant_stone"},
    {"Content_Dungeon_Partner_Feed", "dungeon_pet_experience"},
    {"Content_Dungeon_Dragon_Feed", "dungeon_poly_morph"},  // dragons change their shape as they grow
};

void LogContent(std::string_view name, std::string_view contentKey, int level, std::string_view last) {
  const auto type = std::ranges::find(ContentTypes, contentKey, &std::pair<std::string_view, std::string_view>::first);
  if (type == std::end(ContentTypes)) return;
  LogEvent(name, {{"content_type", std::string(type->second)}, {"content_level", std::to_string(level)}, {last, "0"}});
}

}  // namespace

void AnalyticsLogSystem::OnStartAnalytics() {
  const std::string& id = DataManager::GetInstance().FirebaseAuthId;
  if (!id.empty() && IsAllowed()) Services::Get().Analytics.SetUserId(id);
}

void AnalyticsLogSystem::SyncChurnSegmentUserProperties() {
  if (!IsAllowed()) return;
  const PlayerData& player = GetData::Player();
  const auto set = [](std::string_view name, int value) {
    Services::Get().Analytics.SetUserProperty(name, std::to_string(value));
  };
  set("tv_player_level", player.PlayerTitleUseData.Level);
  set("tv_stage_level", player.MainStagePlayUseData.PlayStageLevel);
  set("tv_class_level", player.ContentPlayUseData.ClassChallengeLevel);
  set("tv_play_days", player.PlayDays);
}

void AnalyticsLogSystem::OnStageUp(int levelBefore, int levelNow) {
  const std::vector<int> crossed = CollectMilestonesCrossed(levelBefore, levelNow, StageStep);
  for (const int stage : crossed) {
    LogEvent("stage_clear", {{"stage_number", std::to_string(stage)}, {"time_spent", "0"}, {"try_count", "0"}});
  }
  if (!crossed.empty()) SyncChurnSegmentUserProperties();
}

void AnalyticsLogSystem::OnLevelUp(int levelBefore, int levelNow) {
  const std::vector<int> crossed = CollectMilestonesCrossed(levelBefore, levelNow, LevelStep);
  for (const int level : crossed) LogEvent("level_up", {{"level", std::to_string(level)}, {"total_playtime", "0"}});
  if (!crossed.empty()) SyncChurnSegmentUserProperties();
}

void AnalyticsLogSystem::LogStageFail(int stageNumber, float bossHpRemainPercent) {
  LogEvent("stage_fail", {{"stage_number", std::to_string(stageNumber)},
                          {"boss_hp_remain", FormatNumber(bossHpRemainPercent, "0.#")}});
}

void AnalyticsLogSystem::LogGuideQuestClear(std::string_view questKey, int questIndex) {
  LogEvent("guide_quest_clear", {{"quest_key", std::string(questKey)}, {"quest_index", std::to_string(questIndex)}});
  SyncChurnSegmentUserProperties();
}

void AnalyticsLogSystem::LogClassPromotionUp(std::string_view classKey, int classLevel) {
  LogEvent("class_promotion_up", {{"class_key", std::string(classKey)}, {"class_level", std::to_string(classLevel)}});
  SyncChurnSegmentUserProperties();
}

void AnalyticsLogSystem::LogPlayDayIncrement(int playDays) {
  LogEvent("play_day_increment", {{"play_days", std::to_string(playDays)}});
  SyncChurnSegmentUserProperties();
}

void AnalyticsLogSystem::LogContentClear(std::string_view contentKey, int level) {
  LogContent("content_clear", contentKey, level, "time_spent");
}

void AnalyticsLogSystem::LogContentFail(std::string_view contentKey, int level) {
  LogContent("content_fail", contentKey, level, "progress_rate");
}

void AnalyticsLogSystem::LogIdleReward(int minutes) {
  LogEvent("offline_reward_claim", {{"offline_duration", std::to_string(minutes * 60)}, {"reward_amount", "0"}});
}

void AnalyticsLogSystem::LogAdView(std::string_view placement) {
  LogEvent("ad_view_complete", {{"ad_placement", std::string(placement)},
                                {"user_level", std::to_string(GetData::PlayerTitleData().Level)}});
}

void AnalyticsLogSystem::OnPushLog(std::string_view action, std::string_view label) {
  LogEvent("push_event", {{"action", std::string(action)}, {"label", std::string(label)}});
}

std::vector<int> CollectMilestonesCrossed(int exclusiveStart, int inclusiveEnd, int step) {
  std::vector<int> milestones;
  for (int next = (exclusiveStart / step + 1) * step; next <= inclusiveEnd; next += step) milestones.push_back(next);
  return milestones;
}

}  // namespace Tovalen
