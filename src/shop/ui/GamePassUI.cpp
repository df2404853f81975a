#include "shop/ui/GamePassUI.h"

#include "common/Period.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "shop/GamePass.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {

Screen<GamePassUIManager> GamePassUIMgr{"GamePassUI"};

namespace {

using Info = GamePassInfoSystem;
using Check = GamePassCheckSystem;

template <GamePassEnum Kind>
bool IsDue() {
  return Check::IsRemainPassReward(Kind);
}

struct KindTab {
  std::string_view Name, Picture;
  NewIconObjectEnum Dot;
  GamePassEnum Kind;
  bool (*IsDue)();
};
constexpr KindTab Kinds[] = {
    {"Level", "💪", NewIconObjectEnum::LevelPassTab, GamePassEnum::Level, &IsDue<GamePassEnum::Level>},
    {"Stage", "🏰", NewIconObjectEnum::StagePassTab, GamePassEnum::Stage, &IsDue<GamePassEnum::Stage>},
    {"Monster", "🐺", NewIconObjectEnum::MonsterPassTab, GamePassEnum::Monster, &IsDue<GamePassEnum::Monster>},
    {"Summon", "🔮", NewIconObjectEnum::SummonPassTab, GamePassEnum::Summon, &IsDue<GamePassEnum::Summon>},
};

std::string ButtonOfKind(const KindTab& kind) {
  return "Tab_Button_" + std::string(kind.Name);
}

bool IsWeekly(GamePassEnum kind) {
  return kind == GamePassEnum::Monster || kind == GamePassEnum::Summon;
}

// The first with something to claim, else the first that was begun.
std::string PassToShow(GamePassEnum kind) {
  const std::vector<std::string> keys = Info::GetTargetPassKeyList(kind);
  for (const std::string& key : keys) {
    if (Check::IsBegun(key) && Check::IsRemainPassReward(key)) return key;
  }
  return keys.at(0);
}

}  // namespace

void GamePassUIManager::OnGameStart() {
  for (const KindTab& kind : Kinds) {
    AlarmManager::LightWhile(kind.Dot, kind.IsDue, DotFor::Gift);
    AlarmManager::LightWithAny(NewIconObjectEnum::MainIconGamePass, {kind.Dot});
  }
}

void GamePassUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &GamePassUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add(this, [this] {
    if (!Claim::RunAll(Check::Claims(selectPassKey))) return;
    OnRefreshUI();
    ladder.ScrollToNext();
  });
  ButtonOf(ButtonEnum::Button_Purchase).Click.Add(this, [this] {
    GamePassRecordSystem::OnPurchaseProcess(selectPassKey, {this, [this] {
                                                              OnRefreshUI();
                                                              ladder.DropLocks();
                                                            }});
  });
  ladder.Make(SlotContentOf(SlotContentEnum::Slot_Content_Pass_List), [this](const std::string& step, size_t column) {
    GamePassRecordSystem::OnClaim(selectPassKey, step, column, {this, &GamePassUIManager::OnRefreshUI});
  });

  std::vector<Tab> tabs;
  for (const KindTab& kind : Kinds) {
    if (Info::GetTargetPassKeyList(kind.Kind).empty()) continue;
    tabs.push_back({.Key = ButtonOfKind(kind),
                    .Name = GetWord::Key("Lang_Game_Pass_UI_Tab_Button_" + std::string(kind.Name)),
                    .Picture = std::string(kind.Picture),
                    .IsDue = kind.IsDue});
  }
  GetTabs().Changed.Add({this, &GamePassUIManager::OnTabChosen});
  GetTabs().Show(std::move(tabs));
  GetSteps().Changed.Add(this, [this] { ShowPass(GetSteps().Chosen().Key); });
  UpdateWhileShown(GetObject(), 1, {this, &GamePassUIManager::OnRefreshUI});
}

TabRow& GamePassUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

TabRow& GamePassUIManager::GetSteps() const {
  return TabRow::In(SlotContentOf(SlotContentEnum::Slot_Content_Tab));
}

GamePassEnum GamePassUIManager::GetKind() const {
  return std::ranges::find(Kinds, GetTabs().Chosen().Key, &ButtonOfKind)->Kind;
}

void GamePassUIManager::OnOpenUI() {
  const auto* due = std::ranges::find_if(Kinds, [](const KindTab& kind) { return kind.IsDue(); });
  GetTabs().Choose(due == std::end(Kinds) ? GetTabs().Rows().at(0).Key : ButtonOfKind(*due));
  OnTabChosen();
  ShowScreen({this, &GamePassUIManager::OnCloseUI});
}

void GamePassUIManager::OnCloseUI() {
  HideScreen({this, &GamePassUIManager::OnCloseUI});
}

Object* GamePassUIManager::FindNextPress() const {
  const Button& claimAll = ButtonOf(ButtonEnum::Button_All_Claim);
  if (claimAll.CanBePressed()) return &claimAll.GetObject();
  Object* step = IsWeekly(GetKind()) ? nullptr : GetSteps().FindDue();
  return step ? step : GetTabs().FindDue();
}

void GamePassUIManager::OnTabChosen() {
  ShowPass(PassToShow(GetKind()));
}

void GamePassUIManager::ShowPass(std::string_view passKey) {
  selectPassKey = passKey;
  OnRefreshUI();
  GetSteps().Choose(selectPassKey);
  ladder.ScrollToNext();
}

void GamePassUIManager::OnRefreshUI() {
  if (selectPassKey.empty()) return;
  GamePassRecordSystem::OnEnsureWeeklyGamePassResetDate();
  ShowHead();
  ShowSteps();
  ladder.Show(Check::Claims(selectPassKey),
              GetWord::Key(IsWeekly(GetKind()) ? "Lang_Game_Pass_UI_Notice_Weekly" : "Lang_Game_Pass_UI_Notice"));
  ButtonOf(ButtonEnum::Button_All_Claim).Interactable = Check::IsRemainPassReward(selectPassKey);
}

void GamePassUIManager::ShowHead() const {
  const ShopPassInfo& pass = Info::GetGamePassInfo(selectPassKey);
  const GamePassEnum kind = GetKind();
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(pass.Title_Language_Key, {pass.Pass_Step}));
  TextOf(TextEnum::Set_Desc).SetText(GetWord::Key(pass.Desc_Language_Key));
  TextOf(TextEnum::Set_Column_Type).SetText(GetWord::Key(pass.List_Pass_Language_Key));
  const bool isForSale = pass.Purchase_Type == PurchaseEnum::Cash && !PurchaseCheckSystem::IsPurchased(selectPassKey);
  ButtonOf(ButtonEnum::Button_Purchase).GetObject().SetActive(isForSale);
  if (isForSale) TextOf(TextEnum::Set_Purchase_Price).SetText(PurchasePriceTextSystem::GetPriceText(selectPassKey));
  ObjectOf(GetObjectEnum::Get_Scene_Hunt).SetActive(kind == GamePassEnum::Monster);
  ObjectOf(GetObjectEnum::Get_Scene_Stairs).SetActive(kind != GamePassEnum::Monster);
  ObjectOf(GetObjectEnum::Get_Counts).SetActive(IsWeekly(kind));
  if (!IsWeekly(kind)) return;
  TextOf(TextEnum::Set_Current_Condition_Count)
      .SetText(GetWord::Key(pass.Condition_Language_Key, {FormatNumber(Info::GetCount(kind), "#,##0")}));
  Kit::Countdown::Of(TextOf(TextEnum::Set_Remain_Timer)).Start(Period::Week.GetEnd());
}

// The steps that the player has come to. There is nothing to choose from a single one.
void GamePassUIManager::ShowSteps() {
  std::vector<Tab> steps;
  for (const std::string& key : Info::GetTargetPassKeyList(GetKind())) {
    if (!steps.empty() && !Check::IsBegun(key)) break;
    steps.push_back({.Key = key,
                     .Name = GetWord::Key("Lang_Default_UI_Level_N", {Info::GetGamePassInfo(key).Pass_Step}),
                     .IsDue = [key] { return Check::IsRemainPassReward(key); }});
  }
  SlotContentOf(SlotContentEnum::Slot_Content_Tab).SetActive(steps.size() > 1);
  if (!std::ranges::equal(steps, GetSteps().Rows(), {}, &Tab::Key, &Tab::Key)) GetSteps().Show(std::move(steps));
}

}  // namespace Tovalen
