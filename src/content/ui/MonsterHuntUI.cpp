#include "content/ui/MonsterHuntUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/OpenManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "content/MonsterHunt.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/MonsterHuntSTO.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "monster/MonsterInfo.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<MonsterHuntUIManager> MonsterHuntUIMgr{"MonsterHuntUI"};

namespace {

using PassCheck = MonsterHuntPassCheckSystem;
using BossCheck = MonsterHuntBossCheckSystem;
using BossInfo = MonsterHuntBossInfoSystem;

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

std::string Short(int64_t number) {
  return GetWord::ShortNumber(static_cast<double>(number));
}

bool IsHuntOpen(bool (*isDue)()) {
  return OpenCheckSystem::IsContentOpen("Content_Monster_Hunt") && isDue();
}

}  // namespace

void MonsterHuntPassSlotUIEntity::OnInit() {
  constexpr float size = 110;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

void MonsterHuntPassSlotUIEntity::OnRefreshSlot(const ClaimStep& step) {
  const MonsterHuntPassInfoRowData& pass = MonsterHuntSTO::GetInstance().PassInfoDic.at(step.Key);
  const int64_t kills = GetData::MonsterHuntPlayData().WeeklyOnlineKillCount;
  TextOf(TextEnum::Set_Day).SetText(GetWord::Key("Lang_Monster_Hunt_UI_Weekday_" + std::to_string(pass.Available_Day)));
  TextOf(TextEnum::Set_Target_Kill_Count)
      .SetText(Short(std::min(kills, pass.Need_Online_Kill_Count)) + "/" + Short(pass.Need_Online_Kill_Count));
  ImageOf(ImageEnum::Set_Count_Slider).Fill =
      static_cast<float>(std::min(1.0, static_cast<double>(kills) / static_cast<double>(pass.Need_Online_Kill_Count)));
  const ClaimState state = Claim::StateOf(MonsterHuntPass, step);
  rewards.Show(ItemPackSystem::GetItemPackList(pass.Reward_Item_Pack_Key), state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(state == ClaimState::Possible);
}

void MonsterHuntUIManager::OnInit() {
  constexpr float size = 120;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &MonsterHuntUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_W_Boss_Challenge).Click.Add(&MonsterHuntPlaySystem::OnEnter);
  ButtonOf(ButtonEnum::Button_W_Boss_Quick).Click.Add({this, [this] {
                                                         MonsterHuntBossRecordSystem::OnQuick();
                                                         OnRefreshUI();
                                                       }});
  ButtonOf(ButtonEnum::Button_Pass_All_Claim).Click.Add({this, [this] {
                                                           MonsterHuntPassRecordSystem::OnClaimAllPass();
                                                           OnRefreshUI();
                                                         }});
  passes.Make(
      "MonsterHuntPassSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Pass),
      [](MonsterHuntPassSlotUIEntity& slot) { slot.OnInit(); },
      [](MonsterHuntPassSlotUIEntity& slot, const ClaimStep& pass) { slot.OnRefreshSlot(pass); });
  challengeRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Boss_Reward_Challenge), size);
  quickRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Boss_Reward_Quick), size);
  techniques.Make(SlotContentOf(SlotContentEnum::Slot_Content_Tech_Chosen),
                  SlotContentOf(SlotContentEnum::Slot_Content_Tech), MonsterHuntTechUpgrade, &RowOf);
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &MonsterHuntUIManager::OnRefreshUI});
  UpdateWhileShown(GetObject(), 1, {this, &MonsterHuntUIManager::OnRefreshUI});

  using enum NewIconObjectEnum;
  AlarmManager::LightWhile(
      MonsterHuntPassTab, [] { return IsHuntOpen(&PassCheck::IsAnyClaimable); }, DotFor::Gift);
  AlarmManager::LightWhile(MonsterHuntBossTab, [] { return IsHuntOpen(&BossCheck::CanChallenge); });
  AlarmManager::LightWhile(MonsterHuntTechTreeTab,
                           [] { return IsHuntOpen(&MonsterHuntTechCheckSystem::IsAnyPossibleUpgrade); });
  AlarmManager::LightWithAny(MainIconMonsterHunt, {MonsterHuntPassTab, MonsterHuntBossTab, MonsterHuntTechTreeTab});
}

void MonsterHuntUIManager::OnOpenUI(MonsterHuntTabEnum tab) {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Monster_Hunt")) return;
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(static_cast<int>(tab));
  OnRefreshUI();
  ShowScreen({this, &MonsterHuntUIManager::OnCloseUI});
}

void MonsterHuntUIManager::OnRefreshUI() {
  switch (static_cast<MonsterHuntTabEnum>(ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen())) {
    case MonsterHuntTabEnum::Pass:
      return OnRefreshPass();
    case MonsterHuntTabEnum::Boss:
      return OnRefreshBoss();
    case MonsterHuntTabEnum::TechTree:
      return OnRefreshTechniques();
  }
}

void MonsterHuntUIManager::OnRefreshPass() {
  ButtonOf(ButtonEnum::Button_Pass_All_Claim).Interactable = PassCheck::IsAnyClaimable();  // begins a new week
  TextOf(TextEnum::Set_Day_Kill_Count).SetText(Short(GetData::MonsterHuntPlayData().WeeklyOnlineKillCount));
  TextOf(TextEnum::Set_Pass_Remain_Time)
      .SetText(GetDateTime::GetSecondsToDayHmOrHm(MonsterHuntPassInfoSystem::GetPassWeeklyRemainTimeSeconds()));
  passes.Show(MonsterHuntPass.GetSteps());
}

void MonsterHuntUIManager::OnRefreshBoss() {
  const MonsterHuntPlayData& record = GetData::MonsterHuntPlayData();
  const MonsterHuntBossInfoRowData& tier = BossInfo::GetCurrentChallengeTier();
  const MonsterHuntBossConfigRowData& config = MonsterHuntSTO::GetInstance().BossConfigData;
  ButtonOf(ButtonEnum::Button_W_Boss_Challenge).Interactable = BossCheck::CanChallenge();
  ButtonOf(ButtonEnum::Button_W_Boss_Quick).Interactable = BossCheck::CanQuick();
  TextOf(TextEnum::Set_W_Boss_Level).SetText(GetWord::Key("Lang_Monster_Hunt_UI_Tier_N", {tier.Level}));
  TextOf(TextEnum::Set_W_Boss_Name).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(tier.Boss_Spawn_Key));
  ImageOf(ImageEnum::Set_W_Boss_Avatar)
      .SetPicture(MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(tier.Boss_Spawn_Key));
  TextOf(TextEnum::Set_W_Boss_Remain_Play_Count)
      .SetText(std::to_string(BossInfo::GetFreeVisits()) + "/" + std::to_string(config.Daily_Challenge_Count));
  ImageOf(ImageEnum::Set_W_Boss_Ticket_Item_Key).SetPicture(GetSprite::ItemIcon(config.Ticket_Item_Key));
  TextOf(TextEnum::Set_W_Boss_Ticket_Amount).SetText(Short(BossInfo::GetTicketAmount()));
  challengeRewards.Show(BossInfo::GetRewardItemList(tier));
  const MonsterHuntBossInfoRowData* last = BossInfo::GetTierInfo(record.BossClearedTierLevel);
  ObjectOf(GetObjectEnum::Get_Quick_Panel).SetActive(last != nullptr);
  if (last) quickRewards.Show(BossInfo::GetRewardItemList(*last));
}

void MonsterHuntUIManager::OnRefreshTechniques() {
  std::vector<TreeNode> nodes;
  for (const auto& [key, technique] : MonsterHuntSTO::GetInstance().TechInfoDic) {
    nodes.push_back({key, technique.Col_Index, technique.Line_Type});
  }
  techniques.Show(nodes);
  TextOf(TextEnum::Set_Tech_Core_Amount)
      .SetText(Short(ItemInventoryRecordSystem::GetItemAmount("Item_Monster_Hunt_Tech_Core")));
}

}  // namespace Tovalen
