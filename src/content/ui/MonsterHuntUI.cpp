#include "content/ui/MonsterHuntUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/CheckOpen.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/GetScrollRect.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "content/MonsterHunt.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/MonsterHuntSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "monster/MonsterInfo.h"
#include "progress/MenuEntries.h"
#include "skin/ui/SkinView.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<MonsterHuntUIManager> MonsterHuntUIMgr{"MonsterHuntUI"};

namespace {

using PassCheck = MonsterHuntPassCheckSystem;
using BossCheck = MonsterHuntBossCheckSystem;
using BossInfo = MonsterHuntBossInfoSystem;

constexpr double RoadSeconds = 0.8;

const MonsterHuntTechInfoRowData& TechOf(std::string_view techKey) {
  return MonsterHuntSTO::GetInstance().TechInfoDic.at(techKey);
}

StatEnum StatOf(std::string_view techKey) {
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(TechOf(techKey).Stat_Key);
  return stat ? stat->Stat_Type : StatEnum::None;
}

std::string ValueAt(std::string_view techKey, int level) {
  return GetWord::UnitValue(StatOf(techKey),
                            CalculationMonsterHuntTechSystem::GetTechStatValue(TechOf(techKey).Stat_Key, level));
}

UpgradeRow RowOf(const std::string& techKey) {
  UpgradeRow row{
      .Picture = TechOf(techKey).Icon_Address, .Name = GetWord::StatName(StatOf(techKey)), .ValueAt = &ValueAt};
  if (!MonsterHuntTechCheckSystem::IsOpenTech(techKey)) {
    row.WhyLocked =
        GetWord::Key("Lang_Mastery_Section_UI_Needs_Level_N", {TechOf(techKey).Open_Condition_Level.front()});
  }
  return row;
}

bool IsHuntOpen(bool (*isDue)()) {
  return CheckOpen::IsContentOpen("Content_Monster_Hunt") && isDue();
}

}  // namespace

void MonsterHuntPassSlotUIEntity::OnInit() {
  constexpr float size = 104;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

void MonsterHuntPassSlotUIEntity::OnRefreshSlot(const ClaimStep& step) {
  const MonsterHuntPassInfoRowData& pass = MonsterHuntSTO::GetInstance().PassInfoDic.at(step.Key);
  const ClaimState state = Claim::StateOf(MonsterHuntPass, step);
  const bool isClaimed = state == ClaimState::Claimed, isDue = state == ClaimState::Possible;
  TextOf(TextEnum::Set_Day).SetText(GetWord::Key("Lang_Monster_Hunt_UI_Weekday_" + std::to_string(pass.Available_Day)));
  TextOf(TextEnum::Set_Target_Kill_Count).SetText(GetWord::ShortNumber(pass.Need_Online_Kill_Count));
  rewards.Show(ItemPackSystem::GetItemPackList(pass.Reward_Item_Pack_Key));
  UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_Reward))->Alpha = isClaimed ? 0.5f : 1.f;
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(isClaimed);
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(isDue);
  ObjectOf(GetObjectEnum::Get_Chosen).SetActive(isDue);
  ObjectOf(GetObjectEnum::Get_Lock)
      .SetActive(!isClaimed && pass.Available_Day > MonsterHuntPassInfoSystem::GetCurrentPassWeekDay());
  ObjectOf(GetObjectEnum::Get_Card).Get<Image>()->SetBox(isClaimed ? "row-past" : isDue ? "row-due" : "row-coming");
}

void MonsterHuntPassSlotUIEntity::ShowStop(size_t number, bool isPassed, bool isHere) {
  constexpr float bend = 52;  // every other stop lies farther to the right
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Stop))->Offset.X = number % 2 ? bend : 0;
  TextOf(TextEnum::Set_Number).SetText(std::to_string(number + 1));
  ObjectOf(GetObjectEnum::Get_Disc).Get<Image>()->SetBox(isPassed ? "stop-gold" : "stop");
  ObjectOf(GetObjectEnum::Get_Here).SetActive(isHere);
  if (!isHere || isPassed || ObjectOf(GetObjectEnum::Get_Lock).IsActive()) return;
  ObjectOf(GetObjectEnum::Get_Card).Get<Image>()->SetBox("row-next");
  Text& goal = TextOf(TextEnum::Set_Target_Kill_Count);
  goal.SetText(GetWord::ShortNumber(GetData::MonsterHuntPlayData().WeeklyOnlineKillCount) + "<color=#c5d0ff> / " +
               goal.GetText() + "</color>");
}

void MonsterHuntUIManager::OnGameStart() {
  using enum NewIconObjectEnum;
  AlarmManager::LightWhile(
      MonsterHuntPassTab, [] { return IsHuntOpen(&PassCheck::IsAnyClaimable); }, DotFor::Gift);
  AlarmManager::LightWhile(MonsterHuntBossTab, [] { return IsHuntOpen(&BossCheck::CanChallenge); });
  AlarmManager::LightWhile(MonsterHuntTechTreeTab,
                           [] { return IsHuntOpen(&MonsterHuntTechCheckSystem::IsAnyPossibleUpgrade); });
  AlarmManager::LightWithAny(MainIconMonsterHunt, {MonsterHuntPassTab, MonsterHuntBossTab, MonsterHuntTechTreeTab});
}

void MonsterHuntUIManager::OnInit() {
  constexpr float size = 120;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &MonsterHuntUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Monster_Hunt); });
  ButtonOf(ButtonEnum::Button_W_Boss_Challenge).Click.Add(&StageMonsterHuntBossPlaySystem::OnEnter);
  ButtonOf(ButtonEnum::Button_W_Boss_Quick).Click.Add(this, [this] {
    MonsterHuntBossRecordSystem::OnQuick();
    OnRefreshUI();
  });
  ButtonOf(ButtonEnum::Button_W_Boss_Ticket_Item_Info).Click.Add([] {
    Alert::ItemInfo::Key(MonsterHuntSTO::GetInstance().BossConfigData.Ticket_Item_Key);
  });
  ButtonOf(ButtonEnum::Button_Pass_All_Claim).Click.Add(this, [this] {
    MonsterHuntPassRecordSystem::OnClaimAllPass();
    OnRefreshUI();
  });
  passes.Make(
      "MonsterHuntPassSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Pass),
      [](MonsterHuntPassSlotUIEntity& slot) { slot.OnInit(); },
      [](MonsterHuntPassSlotUIEntity& slot, const ClaimStep& pass) { slot.OnRefreshSlot(pass); });
  challengeRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Boss_Reward_Challenge), size);
  quickRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Boss_Reward_Quick), size);
  techniques.Make(SlotContentOf(SlotContentEnum::Slot_Content_Tech_Chosen),
                  SlotContentOf(SlotContentEnum::Slot_Content_Tech), MonsterHuntTechUpgrade, &RowOf);
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &MonsterHuntUIManager::OnTabChange});
  UpdateWhileShown(GetObject(), 1, {this, &MonsterHuntUIManager::OnRefreshUI});
}

void MonsterHuntUIManager::OnOpenUI(MonsterHuntTabEnum tab) {
  if (!MenuEntrySystem::LockOf("Button_Monter_Hunt").IsOpenOrTell()) return;
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(static_cast<int>(tab));
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hero), "");
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hunter), "");
  walked = 0;
  OnRefreshUI();
  ShowScreen({this, &MonsterHuntUIManager::OnCloseUI});
  if (tab != MonsterHuntTabEnum::Pass) return;
  Kit::CountUp(TextOf(TextEnum::Set_Day_Kill_Count), 0,
               static_cast<double>(GetData::MonsterHuntPlayData().WeeklyOnlineKillCount))
      .OnComplete({this, &MonsterHuntUIManager::OnRefreshUI});  // to the last digit
  for (const MonsterHuntPassSlotUIEntity* slot : passes.Slots()) {  // what is due jumps once
    if (!slot->ObjectOf(MonsterHuntPassSlotUIEntity::GetObjectEnum::Get_Possible_Claim_Layer).IsActive()) continue;
    Tween::Punch(slot->GetObject(), {0.04f, 0.04f, 0}, 0.3, 2, 0.5f).SetDelay(RoadSeconds);
  }
}

// The tree shows where the player is in it.
void MonsterHuntUIManager::OnTabChange() {
  OnRefreshUI();
  if (Chosen() != MonsterHuntTabEnum::TechTree) return;
  ScrollView& list = *ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>();
  Object* row = techniques.ChooseNext();
  if (!row) return list.SetVerticalPosition(1);
  GetScrollRect::ScrollToCentering(list, *row);
}

MonsterHuntTabEnum MonsterHuntUIManager::Chosen() const {
  return static_cast<MonsterHuntTabEnum>(ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen());
}

Object* MonsterHuntUIManager::FindNextPress() const {
  return Chosen() == MonsterHuntTabEnum::TechTree ? techniques.FindNextPress() : nullptr;
}

void MonsterHuntUIManager::OnRefreshUI() {
  TextOf(TextEnum::Set_Pass_Remain_Time)
      .SetText(GetDateTime::GetSecondsToDayHmOrHm(MonsterHuntPassInfoSystem::GetPassWeeklyRemainTimeSeconds()));
  switch (Chosen()) {
    case MonsterHuntTabEnum::Pass:
      return OnRefreshPass();
    case MonsterHuntTabEnum::Boss:
      return OnRefreshBoss();
    case MonsterHuntTabEnum::TechTree:
      return OnRefreshTechniques();
  }
}

void MonsterHuntUIManager::OnRefreshPass() {
  const bool isDue = PassCheck::IsAnyClaimable();  // begins a new week
  const int64_t caught = GetData::MonsterHuntPlayData().WeeklyOnlineKillCount;
  ButtonOf(ButtonEnum::Button_Pass_All_Claim).Interactable = isDue;
  ObjectOf(GetObjectEnum::Get_Claim_Dot).SetActive(isDue);
  TextOf(TextEnum::Set_Day_Kill_Count).SetText(GetWord::ShortNumber(caught));
  TextOf(TextEnum::Set_Caught)
      .SetText(
          GetWord::Key("Lang_Monster_Hunt_UI_Day_Kill_Count_N", {MonsterHuntPassInfoSystem::GetCurrentPassWeekDay()}));
  passes.Show(MonsterHuntPass.GetSteps());
  const auto next = std::ranges::find_if(
      passes.Rows(), [](const ClaimStep& step) { return Claim::StateOf(MonsterHuntPass, step) == ClaimState::Coming; });
  const auto passed = static_cast<size_t>(next - passes.Rows().begin());
  const size_t here = std::min(passed, passes.Rows().size() - 1);
  for (size_t i = 0; i < passes.Rows().size(); ++i) passes.Slots()[i]->ShowStop(i, i < passed, i == here);
  ShowRoad(here);
  ShowHeap(caught);
}

// The road fills with gold as soon as the screen is there.
void MonsterHuntUIManager::ShowRoad(size_t stop) {
  constexpr float in = 0.084f;  // the share of the road before its first stop
  const float share = in + (1 - in) * static_cast<float>(stop) / static_cast<float>(passes.Rows().size() - 1);
  if (share == walked) return;
  const float from = std::exchange(walked, share);
  Tween::Value(GetObject(), from, share, RoadSeconds, [this](double now) {
    for (const GetObjectEnum part : {GetObjectEnum::Get_Gold, GetObjectEnum::Get_Shine}) {
      ShowShare(ObjectOf(part), static_cast<float>(now));
    }
  });
}

// Three heads, one more for every 400 caught; the hero stands on as many layers as there are.
void MonsterHuntUIManager::ShowHeap(int64_t caught) {
  constexpr int64_t first = 3, forOneMore = 400, most = 24;
  const int64_t heads = std::min(most, first + caught / forOneMore);
  for (int64_t i = 1; i <= most; ++i) GetObject().Find("Sleeper_" + std::to_string(i))->SetActive(i <= heads);
  Object& hero = ObjectOf(GetObjectEnum::Get_Hero);
  UIRect::Of(hero)->Offset.Y = heads > 10 ? 0.f : heads > 5 ? 80.f : 160.f;
}

void MonsterHuntUIManager::OnRefreshBoss() {
  const MonsterHuntPlayData& record = GetData::MonsterHuntPlayData();
  const MonsterHuntBossInfoRowData& tier = BossInfo::GetCurrentChallengeTier();
  const MonsterHuntBossConfigRowData& config = MonsterHuntSTO::GetInstance().BossConfigData;
  ButtonOf(ButtonEnum::Button_W_Boss_Challenge).SetStyle(BossCheck::CanChallenge() ? "gold" : "off");
  ButtonOf(ButtonEnum::Button_W_Boss_Quick).SetStyle(BossCheck::CanQuick() ? "blue" : "off");  // they tell why
  TextOf(TextEnum::Set_W_Boss_Level).SetText(GetWord::Key("Lang_Monster_Hunt_UI_Tier_N", {tier.Level}));
  TextOf(TextEnum::Set_W_Boss_Name).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(tier.Boss_Spawn_Key));
  ObjectOf(GetObjectEnum::Get_Boss).Get<FighterView>()->Picture =
      MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(tier.Boss_Spawn_Key);
  TextOf(TextEnum::Set_W_Boss_Remain_Play_Count)
      .SetText(std::to_string(BossInfo::GetFreeVisits()) + "/" + std::to_string(config.Daily_Challenge_Count));
  ImageOf(ImageEnum::Set_W_Boss_Ticket_Item_Key).SetPicture(GetSprite::ItemIcon(config.Ticket_Item_Key));
  TextOf(TextEnum::Set_W_Boss_Ticket_Amount).SetText(GetWord::ShortNumber(BossInfo::GetTicketAmount()));
  challengeRewards.Show(BossInfo::GetRewardItemList(tier));
  const MonsterHuntBossInfoRowData* last = BossInfo::GetTierInfo(record.BossClearedTierLevel);
  ObjectOf(GetObjectEnum::Get_Quick_Panel).SetActive(last != nullptr);
  if (last) quickRewards.Show(BossInfo::GetRewardItemList(*last));
}

void MonsterHuntUIManager::OnRefreshTechniques() {
  std::vector<std::string> keys = MonsterHuntSTO::GetInstance().TechInfoDic.Keys();
  std::ranges::stable_sort(
      keys, {}, [](const std::string& key) { return std::pair(TechOf(key).Row_Index, TechOf(key).Col_Index); });
  std::vector<TreeNode> nodes;
  for (const std::string& key : keys) nodes.push_back({key, TechOf(key).Col_Index, TechOf(key).Line_Type});
  techniques.Show(nodes);
  TextOf(TextEnum::Set_Tech_Core_Amount)
      .SetText(GetWord::ShortNumber(ItemInventoryRecordSystem::GetItemAmount("Item_Monster_Hunt_Tech_Core")));
}

}  // namespace Tovalen
