#include "guide/GuideQuest.h"

#include "artifact/Artifact.h"
#include "campaign/Campaign.h"
#include "common/open/Lock.h"
#include "common/words/GetWord.h"
#include "content/Adventure.h"
#include "content/ClassChallenge.h"
#include "content/Dungeon.h"
#include "content/InfiniteTower.h"
#include "content/MissionQuest.h"
#include "content/MonsterHunt.h"
#include "content/WorldExploration.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/enums/StageEnums.h"
#include "data/records/ContentRecords.h"
#include "data/records/QuestRecords.h"
#include "data/records/SkillRecords.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/AdventureSTO.h"
#include "data/tables/ContentSTO.h"
#include "data/tables/MainMenuSTO.h"
#include "data/tables/MonsterHuntSTO.h"
#include "data/tables/OpenSTO.h"
#include "data/tables/StorySTO.h"
#include "equipment/Equipment.h"
#include "event/attendance/RotationAttendance.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"
#include "partner/Partner.h"
#include "progress/MenuEntries.h"
#include "progress/QuestTracker.h"
#include "server/Analytics.h"
#include "skill/SkillSlots.h"
#include "stage/StageCollection.h"
#include "stage/StageProgress.h"

namespace Tovalen {
namespace {

using enum QuestConditionTargetEnum;

GuideQuestPlay& Play() {
  return GuideQuestManager::GetInstance().Play;
}

const GuideQuestInfo* InfoOf(std::string_view questKey) {
  return GuideQuestSTO::GetInstance().GuideQuestInfoDic.Find(questKey);
}

bool IsBetterWeaponWorn() {
  const std::string weapon = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(ItemTypeEnum::Weapon);
  return !weapon.empty() && weapon != EquipmentInfoSystem::GetEquipmentKeyByIndexNo(ItemTypeEnum::Weapon, 1);
}

template <int Count>
bool AreSkillsEquipped() {
  return std::ranges::count_if(SkillPresetSystem::GetCurrentPresetList(),
                               [](const ActiveSkillRowData& slot) { return !slot.SkillItemKey.empty(); }) >= Count;
}

// Quests of touches that are done once this is so, however the player got there, and not by a tap that was refused.
constexpr std::pair<std::string_view, bool (*)()> OwnGoals[] = {
    {"GQ_Skill_Equip", &AreSkillsEquipped<1>},
    {"G_0390", &AreSkillsEquipped<2>},
    {"GQ_Stage_Collection", [] { return CollectionStageCheckSystem::GetFillAmount(1) > 0; }},
    {"GQ_Attendance", [] { return !RotationAttendanceCheckSystem::IsPossibleClaimTodayReward(); }},
    {"G_0475", &WorldExplorationCheckSystem::HasAnybodySailed},
    {"G_0522", &MissionQuestCheckSystem::HasAnybodyGone},
};

// In the order of the table, from 1 on; the last one for all beyond it.
template <class Row>
const Row& RowAt(const Dic<std::string, Row>& rows, int number) {
  const std::vector<std::string> keys = rows.Keys();
  return rows.at(keys.at(std::min(static_cast<size_t>(number), keys.size()) - 1));
}

// Quests that ask how far the player got in a place, by how their keys begin.
struct Depth {
  std::string_view KeyStart;
  StageEnum Fight;
  int (*GetReached)(std::string_view keyEnd);
  int (*GetStageLevel)(int depth);  // of the last fight on the way there; 0: the place has a lock of its own
  bool (*CanGoOn)() = [] { return true; };  // now, by what it costs
};
constexpr Depth Depths[] = {
    {"GQ_Tower_", StageEnum::InfiniteTower,
     [](std::string_view) { return InfiniteTowerDataInfoSystem::GetLastClearFloor(); },
     &InfiniteTowerDataInfoSystem::GetStageNeeded},
    {"GQ_Hunt_", StageEnum::MonsterHuntBoss,
     [](std::string_view) -> int { return GetData::MonsterHuntPlayData().BossClearedTierLevel; },
     [](int tier) {
       const MonsterHuntBossInfoRowData* boss = MonsterHuntBossInfoSystem::GetTierInfo(tier);
       return boss ? boss->Stage_Level : 0;
     },
     &MonsterHuntBossCheckSystem::CanChallenge},
    {"GQ_Story_", StageEnum::Story,
     [](std::string_view) { return static_cast<int>(GetData::PlayerContentData().StoryClearEpisodeKeyList.size()); },
     [](int night) { return RowAt(StorySTO::GetInstance().StoryEpisodeInfoDic, night).Stage_Level; }},
    {"GQ_Adventure_", StageEnum::AdventureDungeon,
     [](std::string_view) { return static_cast<int>(AdventureInfoSystem::GetOpenPoints().size()); },
     [](int place) { return RowAt(AdventureSTO::GetInstance().AdventureInfoDic, place).Open_Stage_Level; },
     [] {  // to a new place; those that he has only grow
       const std::string next = AdventureInfoSystem::GetNextFightKey();
       return !next.empty() && !AdventureCheckSystem::IsOpenPoint(next);
     }},
    {"GQ_Campaign_", StageEnum::CampaignDungeon, [](std::string_view) { return CampaignCheckSystem::GetDoneCount(); },
     [](int) { return 0; }, &CampaignCheckSystem::CanGoOn},
    {"GQ_Dungeon_", StageEnum::Dungeon,
     [](std::string_view kind) {
       return DungeonRecordSystem::GetLastClearChapterIndex("Content_Dungeon_" + std::string(kind));
     },
     [](int) { return 0; }},
};

const Depth* FindDepth(std::string_view questKey) {
  const auto found =
      std::ranges::find_if(Depths, [questKey](const Depth& depth) { return questKey.starts_with(depth.KeyStart); });
  return found == std::end(Depths) ? nullptr : found;
}

std::optional<int> GetDepth(std::string_view questKey) {
  const Depth* depth = FindDepth(questKey);
  if (!depth) return {};
  return depth->GetReached(questKey.substr(depth->KeyStart.size()));
}

bool IsTouchDone(const GuideQuestInfo& quest) {
  if (const auto depth = GetDepth(Play().QuestKey)) return *depth >= quest.Conditon_Count;
  const auto goal = std::ranges::find(OwnGoals, Play().QuestKey, [](const auto& own) { return own.first; });
  return goal == std::end(OwnGoals) ? Play().StepsDone >= quest.Command_Keys.size() : goal->second();
}

void FollowReports() {
  std::set<QuestConditionTargetEnum> targets;
  for (const auto& [key, quest] : GuideQuestSTO::GetInstance().GuideQuestInfoDic) {
    if (quest.Condition_Time_Type == QuestConditionTimeEnum::From_Now_On) targets.insert(quest.Condition_Target_Type);
  }
  for (const QuestConditionTargetEnum target : targets) {
    QuestTrackerSystem::GetInstance().OnAddFollower(target, [target](double amount, QeustAddType) {
      const std::string& key = Play().QuestKey;
      const GuideQuestInfo* quest = InfoOf(key);
      const bool isCounted = quest && quest->Condition_Time_Type == QuestConditionTimeEnum::From_Now_On;
      if (!isCounted || quest->Condition_Target_Type != target) return;
      QuestFromNowOnData& data = GetData::PlayerQuestData().GuideFromNowOnDic[key];
      data.QuestKey = key;
      data.Count = data.Count + amount;
    });
  }
}

// The stage whose boss is as strong as whoever has to be beaten for the quest; 0: nobody has to, or the quest is that
// stage.
int GetStageNeeded(std::string_view questKey, const GuideQuestInfo& quest) {
  const int count = static_cast<int>(quest.Conditon_Count);
  if (quest.Condition_Target_Type == Content_Tower_Count) {
    return InfiniteTowerDataInfoSystem::GetStageNeeded(1);
  }
  if (quest.Condition_Target_Type == Class_Up_Count) {
    const std::string classKey = ClassChallengeInfoSystem::GetClassInfoKey(count);
    return classKey.empty() ? 0 : ClassChallengeInfoSystem::GetClassInfo(classKey)->Stage_Level;
  }
  const Depth* depth = FindDepth(questKey);
  return depth ? depth->GetStageLevel(count) : 0;
}

// Of the entry, the place or the dungeon whose button it is.
Lock LockOf(std::string_view touchKey) {
  std::string_view name = GuideQuestSTO::GetInstance().GuideTouchDic.at(touchKey).Button;
  name.remove_prefix(name.find('/') + 1);
  name = name.substr(0, name.find('/'));
  if (MainMenuSTO::GetInstance().MainMenuInfoDic.Find(name)) return MenuEntrySystem::LockOf(name);
  if (ContentSTO::GetInstance().InfoDic.Find(name)) return ContentInventoryUIManager::LockOf(name);
  return {.OpenKey = OpenSTO::GetInstance().InfoDic.Find(name) ? std::string(name) : ""};
}

// All places on the quest's way are open, and one can go on there.
bool IsOpen(std::string_view questKey, const GuideQuestInfo& quest) {
  const Depth* depth = FindDepth(questKey);
  return (!depth || depth->CanGoOn()) && std::ranges::all_of(quest.Command_Keys, &GuideQuestCheckSystem::IsTouchOpen);
}

// A quest that is done only waits for its reward, also where one can't go on.
bool IsPossible(std::string_view questKey) {
  const GuideQuestInfo* quest = InfoOf(questKey);
  if (!quest) return false;
  const bool isDone = GuideQuestInfoSystem::GetCurrentCount(questKey, *quest) >= quest->Conditon_Count;
  const int next = StageInfoSystem::GetLastPlayStage() + 1;  // who gets as far is strong enough
  return isDone || (IsOpen(questKey, *quest) && next >= GetStageNeeded(questKey, *quest));
}

std::string NextQuestKey() {
  for (const std::string& key : GuideQuestSTO::GetInstance().QuestsInOrder) {
    if (!GuideQuestCheckSystem::IsGuideQuestClearAndClaimed(key) && IsPossible(key)) return key;
  }
  return {};
}

}  // namespace

void GuideQuestManager::OnInit() {
  FollowReports();
}

const GuideQuestInfo* GuideQuestInfoSystem::GetPlayGuideQuestInfo() {
  return InfoOf(Play().QuestKey);
}

LiveText GuideQuestInfoSystem::GetGuideText() {
  return LiveText::Of([] {
    const GuideQuestInfo* quest = GetPlayGuideQuestInfo();
    if (!quest) return std::string();
    const double goal = quest->Conditon_Count;
    const bool isStage = quest->Condition_Target_Type == Stage_Clear_Index_No;  // the bar above says how far it is
    const std::string text = GetWord::Key(quest->Name_Language_Key, {FormatNumber(goal, isStage ? "0" : "#,##0")});
    if (goal <= 1 || IsBoss(*quest)) return text;
    const double now = std::min(GetCurrentCount(Play().QuestKey, *quest), goal);
    return text + (now < goal ? " <color=#c5d0ff>" : " <color=#9df56e>") + GetWord::ShortNumber(now) + "/" +
           GetWord::ShortNumber(goal) + "</color>";
  });
}

bool GuideQuestInfoSystem::IsBoss(const GuideQuestInfo& quest) {
  return quest.Condition_Target_Type == Stage_Clear_Index_No || quest.Condition_Target_Type == Class_Up_Count;
}

StageEnum GuideQuestInfoSystem::GetFight(std::string_view questKey, const GuideQuestInfo& quest) {
  if (quest.Condition_Target_Type == Stage_Clear_Index_No) return StageEnum::MainBoss;
  if (quest.Condition_Target_Type == Class_Up_Count) return StageEnum::ClassChallenge;
  const Depth* depth = FindDepth(questKey);
  return depth ? depth->Fight : StageEnum::None;
}

double GuideQuestInfoSystem::GetCurrentCount(std::string_view questKey, const GuideQuestInfo& quest) {
  if (const auto depth = GetDepth(questKey)) return *depth;
  const bool isNothingLeftToDraw =
      quest.Condition_Target_Type == Gacha_Artifact_Count && ArtifactCheckSystem::IsAllMax();
  if (isNothingLeftToDraw) return quest.Conditon_Count;
  if (quest.Condition_Time_Type == QuestConditionTimeEnum::All) {
    return QuestAccumulateRecordSystem::GetAccumulateData(quest.Condition_Target_Type);
  }
  const QuestFromNowOnData* data = GetData::PlayerQuestData().GuideFromNowOnDic.Find(questKey);
  return data ? data->Count.Get() : 0;
}

bool GuideQuestCheckSystem::IsTouchOpen(std::string_view touchKey) {
  return GuideQuestSTO::GetInstance().GuideTouchDic.Contains(touchKey) && LockOf(touchKey).IsOpen();
}

bool GuideQuestCheckSystem::IsGuideQuestClearAndClaimed(std::string_view questKey) {
  const std::vector<std::string>& cleared = GetData::PlayerQuestData().GuideQuestClearList;
  return std::ranges::find(cleared, questKey) != cleared.end();
}

bool GuideQuestCheckSystem::IsGuideQuestGoal() {
  const GuideQuestInfo* quest = GuideQuestInfoSystem::GetPlayGuideQuestInfo();
  if (!quest) return false;
  switch (quest->Condition_Target_Type) {
    case Touch:
      return IsTouchDone(*quest);
    case Check_Equipment_Equip:
      return IsBetterWeaponWorn();
    case Equip_Partner:
      return PartnerCheckSystem::IsEquipAnyPartner();
    default:
      return GuideQuestInfoSystem::GetCurrentCount(Play().QuestKey, *quest) >= quest->Conditon_Count;
  }
}

bool GuideQuestStartSystem::OnStartGuideQuest() {
  GuideQuestPlay& play = Play();
  if (!play.QuestKey.empty() && !IsToPassOver()) return true;
  std::string& saved = GetData::PlayerQuestData().GuideQuestPlayKey;
  if (!IsPossible(saved)) saved = NextQuestKey();  // also when the table has it no more
  const GuideQuestInfo* quest = InfoOf(saved);
  if (!quest) return false;
  play = {.QuestKey = saved, .Dialogue = {quest->Dialogue_Keys.begin(), quest->Dialogue_Keys.end()}};
  return true;
}

bool GuideQuestStartSystem::IsToPassOver() {
  const GuideQuestInfo* quest = InfoOf(Play().QuestKey);
  return quest && !IsOpen(Play().QuestKey, *quest) && !GuideQuestCheckSystem::IsGuideQuestGoal() &&
         !NextQuestKey().empty();
}

bool GuideQuestClearSystem::OnClearAndReward() {
  ItemAmounts rewards;
  bool isPaid = false;
  while (GuideQuestCheckSystem::IsGuideQuestGoal() && (!isPaid || Play().Dialogue.empty())) {
    const std::string key = Play().QuestKey;
    const GuideQuestInfo& quest = *InfoOf(key);
    const std::vector<ItemInventoryData> reward = ItemPackSystem::GetItemPackList(quest.Reward_Item_Pack_Key);
    const auto end = [&key] {
      QuestData& quests = GetData::PlayerQuestData();
      quests.GuideQuestClearList.push_back(key);
      quests.GuideFromNowOnDic.Remove(key);
      quests.GuideQuestPlayKey.clear();
      Play() = {};
    };
    const auto log = [&] { AnalyticsLogSystem::LogGuideQuestClear(key, quest.Index_No); };
    if (!ItemTransaction{.Gains = reward, .Toast = GainToast::None, .Change = end, .Log = log}.Run()) break;
    for (const ItemInventoryData& item : reward) rewards.Add(item.ItemKey, item.Amount);
    isPaid = true;
    GuideQuestStartSystem::OnStartGuideQuest();
  }
  if (isPaid) Alert::ItemGet::ToastList(rewards);
  return isPaid;
}

}  // namespace Tovalen
