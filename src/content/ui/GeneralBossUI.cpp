#include "content/ui/GeneralBossUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/GeneralBoss.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "ranking/RankingManager.h"
#include "ranking/ui/RankingUI.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<GeneralBossUIManager> GeneralBossUIMgr{"GeneralBossUI"};

using Check = GeneralBossCheckSystem;

void ContentGeneralBossRewardSlotUIEntity::OnUpdateUI(const ClaimStep& step) {
  const ItemInventoryData reward = GeneralBossInfoSystem::GetRewardItemData(ToInt32(step.Goal));
  const ClaimState state = Claim::StateOf(GeneralBossSteps, step);
  TextOf(TextEnum::Set_Step_Level).SetText(GetWord::Key("Lang_Content_General_Boss_Step", {step.Key}));
  TextOf(TextEnum::Set_Amount).SetText("×" + GetWord::ShortNumber(reward.Amount));
  ImageOf(ImageEnum::Set_Icon).SetPicture(GetSprite::ItemIcon(reward.ItemKey));
  ButtonOf(ButtonEnum::Button_Claim).SetStyle(state == ClaimState::Possible ? "row-due" : "row-coming");
  ObjectOf(GetObjectEnum::Get_Claim_Layer).SetActive(state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(state == ClaimState::Coming);
  ObjectOf(GetObjectEnum::Get_Dot).SetActive(state == ClaimState::Possible);
}

void GeneralBossUIManager::OnGameStart() {
  ContentInventoryUIManager::SayOf("Content_General_Boss", []() -> std::string {
    return "<picture=⏱️> " + GetDateTime::GetSecondsToDayHmOrHm(GetDateTime::GetSecondsUntilNextMonth1Utc());
  });
  ContentInventoryUIManager::DotWhile("Content_General_Boss", &Check::IsAnythingClaimable, DotFor::Gift);
}

void GeneralBossUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &GeneralBossUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_General_Boss); });
  ButtonOf(ButtonEnum::Button_Ranking).Click.Add(this, [] { RankingUIMgr->OnOpenUI("Tab_General_Boss"); });
  ButtonOf(ButtonEnum::Button_Challenge).Click.Add(&StageGeneralBossPlaySystem::OnEnter);
  ButtonOf(ButtonEnum::Button_Monthly_Reward).Click.Add(this, [this] {
    GeneralBossRecordSystem::OnMonthlyRewardClaimProcess();
    OnRefreshUI();
  });
  steps.Make(
      "ContentGeneralBossRewardSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Reward),
      [this](ContentGeneralBossRewardSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentGeneralBossRewardSlotUIEntity::ButtonEnum::Button_Claim);
        button.Click.Add(&slot, [this] {
          GeneralBossRecordSystem::OnRewardClaimProcess();
          OnRefreshUI();
        });
      },
      [](ContentGeneralBossRewardSlotUIEntity& slot, const ClaimStep& step) { slot.OnUpdateUI(step); });
  UpdateWhileShown(GetObject(), 1, {this, &GeneralBossUIManager::OnRefreshUI});
}

void GeneralBossUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_General_Boss")) return;
  OnRefreshUI();
  SkinView::TryOn(*ObjectOf(GetObjectEnum::Get_Valley).Find("Get_Hero"), "");
  ShowScreen({this, &GeneralBossUIManager::OnCloseUI});
  ShowNextStep();
  ShowMyRanking().TieTo(GetObject());
}

Object* GeneralBossUIManager::FindNextPress() const {
  const Button& monthly = ButtonOf(ButtonEnum::Button_Monthly_Reward);
  if (monthly.CanBePressed()) return &monthly.GetObject();
  for (const ContentGeneralBossRewardSlotUIEntity* slot : steps.Slots()) {
    using Slot = ContentGeneralBossRewardSlotUIEntity;
    const bool isDue = slot->ObjectOf(Slot::GetObjectEnum::Get_Dot).IsActive();
    if (isDue) return &slot->ButtonOf(Slot::ButtonEnum::Button_Claim).GetObject();
  }
  return nullptr;
}

// The first one that isn't claimed yet, with two before it.
void GeneralBossUIManager::ShowNextStep() {
  constexpr size_t before = 2;
  const auto next = std::ranges::find_if(steps.Rows(), [](const ClaimStep& step) {
    return Claim::StateOf(GeneralBossSteps, step) != ClaimState::Claimed;
  });
  const auto place = static_cast<size_t>(next - steps.Rows().begin());
  ScrollView& view = *ObjectOf(GetObjectEnum::Get_Steps).Get<ScrollView>();
  view.SetHorizontalPosition(1);
  view.Show(steps.Slots()[place > before ? place - before : 0]->GetObject());
}

Routine GeneralBossUIManager::ShowMyRanking() {
  constexpr LeaderboardEnum board = LeaderboardEnum::GeneralBoss;
  // What is known may be older than the first result of the month.
  const bool isMissing = GetData::PlayerContentData().GeneralBossRecordUseData.MyBestRecord > 0 &&
                         RankingContainerRecordSystem::GetMyRanking(board) == 0;
  if (!isMissing && !RankingCheckSystem::IsNeedReload(board)) co_return;
  co_await RankingManager::GetInstance().LoadSys.OnLoadWait(board);
  OnRefreshUI();
}

void GeneralBossUIManager::OnRefreshUI() {
  GeneralBossRecordSystem::OnMonthlyReset();
  TextOf(TextEnum::Set_Remain_Date_Time)
      .SetText(GetDateTime::GetSecondsToDayHmOrHm(GetDateTime::GetSecondsUntilNextMonth1Utc()));
  const GeneralBossRecordData& record = GetData::PlayerContentData().GeneralBossRecordUseData;
  TextOf(TextEnum::Set_Best_Record).SetText(GetWord::ShortNumber(record.MyBestRecord));
  const int rank = RankingContainerRecordSystem::GetMyRanking(LeaderboardEnum::GeneralBoss);
  TextOf(TextEnum::Set_My_Ranking).SetText(rank == 0 ? "-" : FormatNumber(rank, "#,##0"));
  TextOf(TextEnum::Set_Next_Step)
      .SetText(GetWord::Key("Lang_Content_General_Boss_Step", {record.LastClearStepLevel.Get()}));
  TextOf(TextEnum::Set_Next_Goal_Record).SetText(GetWord::ShortNumber(GeneralBossRecordSystem::GetNextGoalDamage()));
  steps.Show(GeneralBossSteps.GetSteps());
  ButtonOf(ButtonEnum::Button_Monthly_Reward).GetObject().SetActive(Check::IsMonthlyRewardClaimable());
}

}  // namespace Tovalen
