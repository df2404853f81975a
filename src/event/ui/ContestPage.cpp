#include "event/ui/ContestPage.h"

#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/records/CompetitionRecords.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "event/Contest.h"
#include "event/ui/ExchangeUI.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "ranking/RankingManager.h"
#include "ranking/ui/RankingUI.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

constexpr float GiftSize = 120, PrizeSize = 124;
constexpr int EndlessRank = 1000000;  // a band that ends beyond it has no end to show

std::string PlacesOf(const ContestRankingRewardInfo& band) {
  const std::string first = std::to_string(band.Rank_Min);
  if (band.Rank_Min == band.Rank_Max) return first;
  return first + (band.Rank_Max > EndlessRank ? " –" : " – " + std::to_string(band.Rank_Max));
}

}  // namespace

// --- The season pass ---

void ContestPassTab::OnInit(const Contest& of) {
  contest = &of;
  ButtonOf(ButtonEnum::Button_Pass_All_Claim).Click.Add(this, [this] {
    if (!Claim::RunAll(contest->Pass)) return;
    OnRefreshUI();
    ladder.ScrollToNext();
  });
  ButtonOf(ButtonEnum::Button_Pass_Purchase).Click.Add(this, [this] {
    contest->OnPurchasePass({this, [this] {
                               OnRefreshUI();
                               ladder.DropLocks();
                             }});
  });
  ladder.Make(SlotContentOf(SlotContentEnum::Slot_Content_Pass_List), [this](const std::string& step, size_t column) {
    if (Claim::Run(contest->Pass, step, column)) OnRefreshUI();
  });
}

void ContestPassTab::OnRefreshUI() {
  TextOf(TextEnum::Set_Pass_Current_Condition_Count).SetText(std::to_string(contest->Rule.Play().TotalPlayCount));
  ladder.Show(contest->Pass, GetWord::Key("Lang_Contest_UI_Pass_Notice"));
  ButtonOf(ButtonEnum::Button_Pass_All_Claim)
      .SetStyle(Claim::IsPossibleEvenOne(contest->Pass) ? "green" : "off");  // a press tells why
  const ContestInfo* info = contest->GetInfo();
  const bool isSold = info && !info->Pass_Shop_Key.empty(), isBought = contest->HasPass();
  Button& button = ButtonOf(ButtonEnum::Button_Pass_Purchase);
  button.GetObject().SetActive(isSold);
  button.Interactable = !isBought;
  if (!isSold) return;
  TextOf(TextEnum::Set_Pass_Purchase_Price)
      .SetText(isBought ? GetWord::Key("Lang_Event_Slot_Machine_UI_Pass_Owned")
                        : LiveText(PurchasePriceTextSystem::GetPriceText(info->Pass_Shop_Key)));
}

// --- What the places bring ---

void ContestRewardsWindow::OnInit(const Action& close) {
  ButtonOf(ButtonEnum::Button_Back_W_Reward_Close).Click.Add(close);
  rows.Make(
      "ContestRankSlot", SlotContentOf(SlotContentEnum::Slot_Content_Ranking_Reward),
      [](Row& slot) { slot.Items.Make(slot.SlotContentOf(Row::SlotContentEnum::Slot_Content_Item), PrizeSize); },
      [](Row& slot, const Band& band) {
        slot.TextOf(Row::TextEnum::Set_Name).SetText(band.Name);
        slot.TextOf(Row::TextEnum::Set_Rank).SetText(band.Places);
        slot.Items.Show(ItemPackSystem::GetItemPackList(band.PackKey));
        slot.ObjectOf(Row::GetObjectEnum::Get_Can_Claim_Layer).SetActive(band.IsOwn);
      });
}

void ContestRewardsWindow::OnRefreshUI(int ownRank) {
  std::vector<Band> bands;
  for (const auto& [key, band] : EventSTO::GetInstance().ContestRankingRewardInfoDic) {
    bands.push_back({GetWord::Key(band.Name_Language_Key), PlacesOf(band), band.Reward_Item_Pack_Key,
                     band.Rank_Min <= ownRank && ownRank <= band.Rank_Max});
  }
  rows.Show(std::move(bands));
}

// --- The screen ---

ContestPage::ContestPage(const Contest& of, const Signs& itsSigns) : contest(of), signs(itsSigns) {}

void ContestPage::OnGameStart(const Contest& of, NewIconObjectEnum passDot, NewIconObjectEnum entryDot) {
  AlarmManager::LightWhile(
      passDot, [&of] { return Claim::IsPossibleEvenOne(of.Pass); }, DotFor::Gift);
  AlarmManager::LightWithAny(entryDot, {passDot});
}

void ContestPage::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [this] { Alert::Help::Key(signs.Help); });
  ButtonOf(ButtonEnum::Button_Ranking).Click.Add(this, [this] { RankingUIMgr->OnOpenUI(signs.RankingTab); });
  ButtonOf(ButtonEnum::Button_Reward).Click.Add(this, [this] { ShowRewards().TieTo(GetObject()); });
  ButtonOf(ButtonEnum::Button_Exchange).Click.Add(this, [this] {
    OnCloseUI();
    ExchangeUIMgr->OnOpenUI(signs.Barn);
  });
  ButtonOf(ButtonEnum::Button_Ticket_Item_Info).Click.Add(this, [this] {
    const ContestInfo* info = contest.GetInfo();
    if (info) Alert::ItemInfo::Key(info->Ticket_Item_Key);
  });
  pass = &AddUI<ContestPassTab>(TabContentOf(TabContentEnum::Tab_Content_Pass));
  pass->OnInit(contest);
  rewards = &AddUI<ContestRewardsWindow>(WindowOf(WindowEnum::Window_Reward));
  rewards->OnInit({this, &ContestPage::OnCloseRewards});
  gift.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), GiftSize);

  TabRow& tabs = TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
  tabs.Show({{.Key = "Button_Tab_Main", .Name = GetWord::Key(signs.FightTab), .Shows = "Tab_Content_Main"},
             {.Key = "Button_Tab_Pass",
              .Name = GetWord::Key("Lang_Shop_Season_Pass"),
              .Dot = signs.PassDot,
              .Shows = "Tab_Content_Pass"}});
  tabs.Changed.Add(this, [this] { pass->ScrollToNext(); });
  UpdateWhileShown(GetObject(), 0.5, {this, [this] {
                                        ShowFights();
                                        pass->OnRefreshUI();  // it may just have been paid
                                      }});
}

bool ContestPage::IsDue(const Contest& of) {
  return of.CanFight() || Claim::IsPossibleEvenOne(of.Pass);
}

void ContestPage::OnRefreshUI() {
  const ContestInfo* info = contest.GetInfo();
  if (!info) return;
  ShowFights();
  ImageOf(ImageEnum::Set_Ticket_Item_Key).SetPicture(GetSprite::ItemIcon(info->Ticket_Item_Key));
  gift.Show(ItemPackSystem::GetItemPackList(info->Participation_Reward_Pack_Key));
  pass->OnRefreshUI();
}

void ContestPage::ShowFights() {
  TextOf(TextEnum::Set_Remain_Play_Count).SetText(GetWord::ShortNumber(contest.GetFightsLeft()));
}

void ContestPage::OnHideUI() {
  OnCloseRewards();
  TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs)).Choose("Tab_Content_Main");
}

Routine ContestPage::ShowRewards() {
  rewards->OnRefreshUI(RankingContainerRecordSystem::GetMyRanking(contest.Rule.Board));
  ShowWindow(WindowEnum::Window_Reward, {this, &ContestPage::OnCloseRewards});
  co_await RankingManager::GetInstance().LoadSys.OnLoadMyRankingWait(contest.Rule.Board);
  rewards->OnRefreshUI(RankingContainerRecordSystem::GetMyRanking(contest.Rule.Board));
}

}  // namespace Tovalen
