#include "ranking/ui/RankingUI.h"

#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/ui/GetScrollRect.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/AsWritten.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/UIRect.h"
#include "engine/ui/Widgets.h"
#include "ranking/RankingManager.h"
#include "server/GoogleReview.h"
#include "services/BoardService.h"
#include "skin/Skin.h"
#include "snapshot/SkinAvatar.h"

namespace Tovalen {

Screen<RankingUIManager> RankingUIMgr{"RankingUI"};

namespace {

constexpr double CurtainSeconds = 0.25;
constexpr float CurtainWay = 500;
constexpr double HopSeconds = 0.15;
constexpr int LettersOnStage = 12;
constexpr int RowsAbove = 2;  // the player's own, where the list can be scrolled so far
constexpr int LevelOfReviewers = 200;
constexpr double TryAgainSeconds = 60;

struct BoardTab {
  std::string_view Key;
  LeaderboardEnum Board;
  std::string_view Name, Picture;
  std::string_view Place;  // a screen to go to from there; blank: none
  std::string_view PlaceKey = "";  // when that place opens, if not with the rankings
};
constexpr BoardTab AllTabs[] = {
    {"Tab_Class_Challenge", LeaderboardEnum::Class, "Lang_Ranking_UI_Tab_Class_Challenge", "🎖️",
     "ClassChallengeSectionUI"},
    {"Tab_General_Boss", LeaderboardEnum::GeneralBoss, "Lang_Ranking_UI_Tab_General_Boss", "🌋", "GeneralBossUI"},
    {"Tab_Tower", LeaderboardEnum::Tower, "Lang_Ranking_UI_Tab_Tower", "🏰", "ContentTowerUI", "Content_Infinite_Tower"},
    {"Tab_Stage", LeaderboardEnum::Stage, "Lang_Ranking_UI_Tab_Stage", "🚩", ""},
    {"Tab_Power", LeaderboardEnum::Power, "Lang_Ranking_UI_Tab_Power", "Icon_Power", ""},
    {"Tab_Level", LeaderboardEnum::Level, "Lang_Ranking_UI_Tab_Level", "💪", ""},
    {"Tab_World_Boss", LeaderboardEnum::WorldBoss, "Lang_Main_Icon_UI_Event_World_Boss", "Menu_World_Boss",
     "EventWorldBossUI"},
    {"Tab_Pvp_Duel", LeaderboardEnum::PvpDuel, "Lang_Main_Icon_UI_Event_Arena", "Menu_Arena", "EventArenaUI"},
};

const BoardTab& TabOf(std::string_view key) {
  return *std::ranges::find(AllTabs, key, &BoardTab::Key);
}

// Whoever competes in a season sees its board.
Lock LockOf(const BoardTab& tab) {
  return {.OpenKey = BoardOf(tab.Board).IsShown ? "" : "Menu_Ranking"};
}

Lock LockOfPlace(const BoardTab& tab) {
  return {.OpenKey = std::string(tab.PlaceKey)};
}

bool IsShown(const BoardTab& tab) {
  const RankingBoard& board = BoardOf(tab.Board);
  return !board.IsShown || board.IsShown();
}

std::string ScoreText(LeaderboardEnum board, int value) {
  if (!BoardOf(board).IsLarge) return FormatNumber(value, "#,##0");
  return GetWord::ShortNumber(RankingIntOrDoubleConvertSystem::GetIntToDouble(value));
}

std::string NameOnStage(std::string_view name) {
  size_t end = 0;
  for (int letters = 0; letters < LettersOnStage && end < name.size(); ++letters) {
    end += Utf8::LetterLength(name.substr(end));
  }
  return AsWritten(name.substr(0, end)) + (end < name.size() ? "…" : "");
}

bool IsMe(const PlayerLeaderboardEntryStruct& entry) {
  return entry.PlayFabId == GetData::UserInfo().PlayfabId;
}

// Those on the stage hop one after the other, the first one last.
void Hop(Object& figure, int turn) {
  const auto rise = [&figure](double part) {
    constexpr double height = 40, pi = 3.14159265;
    UIRect::Of(figure)->Offset.Y = static_cast<float>(-height * std::sin(pi * part));
  };
  Tween::Value(figure, 0, 1, 2 * HopSeconds, rise).SetDelay(CurtainSeconds + turn * HopSeconds);
}

void FillRow(Object& slot, LeaderboardEnum board, const PlayerLeaderboardEntryStruct& entry) {
  const AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(entry.AvatarUrl);
  Kit::Fill(slot, Kit::Ranked{.Rank = entry.Rank,
                              .Name = AsWritten(entry.DisplayName),
                              .Place = entry.Rank == 0 ? GetWord::Key("Lang_Default_No_Rank") : LiveText(),
                              .Score = entry.Rank == 0 ? "" : ScoreText(board, entry.Point),
                              .Portrait = Kit::ItemOf(look.SkinItemKey),
                              .IsOwn = IsMe(entry)});
}

}  // namespace

void RankingUIManager::OnInit() {
  ButtonOf(ButtonEnum::Back_Wall_Button).Click.Add({this, &RankingUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Go_Content).Click.Add({this, &RankingUIManager::OnGoContent});
  ButtonOf(ButtonEnum::Button_Daily_Reward).Click.Add({this, &RankingUIManager::OnClaimDailyReward});
  rows.Make("RankingRow", SlotContentOf(SlotContentEnum::Slot_Content_Ranking), {},
            [this](RankingSlot& slot, const Entry& entry) { FillRow(slot.GetObject(), GetBoard(), entry); });

  ShowTabs();
  GetTabs().Changed.Add({this, &RankingUIManager::OnTabChange});
  UpdateWhileShown(GetObject(), 1, {this, &RankingUIManager::OnLook});
}

// The boards of seasons come and go.
void RankingUIManager::ShowTabs() {
  std::vector<Tab> tabs;
  for (const BoardTab& tab : AllTabs) {
    if (!IsShown(tab)) continue;
    tabs.push_back({.Key = std::string(tab.Key),
                    .Name = GetWord::Key(tab.Name),
                    .Picture = std::string(tab.Picture),
                    .Lock = LockOf(tab)});
  }
  if (!std::ranges::equal(tabs, GetTabs().Rows(), {}, &Tab::Key, &Tab::Key)) GetTabs().Show(std::move(tabs));
}

TabRow& RankingUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

LeaderboardEnum RankingUIManager::GetBoard() const {
  return TabOf(GetTabs().Chosen().Key).Board;
}

void RankingUIManager::OnOpenUI(std::string_view tab) {
  if (!IsShown(TabOf(tab))) tab = AllTabs[0].Key;
  if (!LockOf(TabOf(tab)).IsOpenOrTell()) return;
  nextTry = Time.Real + TryAgainSeconds;  // the tab begins by itself
  if (!IsOpen) ShowScreen({this, &RankingUIManager::OnCloseUI});
  ShowTabs();
  GetTabs().Choose(tab);
  OnTabChange();
}

void RankingUIManager::OnCloseUI() {
  HideScreen({this, &RankingUIManager::OnCloseUI});
  const bool isFromGoogle = GetDataRealTime.CurrentMarket == BuildMarketEnum::GooglePlayStore;
  if (isFromGoogle && GetData::PlayerTitleData().Level > LevelOfReviewers) GoogleReviewSystem::OnShowReviewPopup();
}

void RankingUIManager::OnTabChange() {
  const BoardTab& tab = TabOf(GetTabs().Chosen().Key);
  Button& go = ButtonOf(ButtonEnum::Button_Go_Content);
  const RankingBoard& board = BoardOf(tab.Board);
  go.GetObject().SetActive(!tab.Place.empty() && (!board.IsOn || board.IsOn()));
  go.SetStyle(LockOfPlace(tab).IsOpen() ? "gold" : "off");  // a press tells why
  ScrollView& strip = *ObjectOf(GetObjectEnum::Get_Tab_Scroll_View).Get<ScrollView>();
  if (Object* button = strip.GetObject().Find(tab.Key))
    GetScrollRect::OnSetHorizontalScrollToTarget(strip, *button, 0.5f);
  if (!refreshing.IsRunning()) refreshing = Refresh().TieTo(GetObject());
}

void RankingUIManager::OnLook() {
  const LeaderboardEnum shown = GetBoard();
  ShowTabs();
  if (GetBoard() != shown) OnTabChange();
  ButtonOf(ButtonEnum::Button_Daily_Reward).GetObject().SetActive(RankingDailyRewardSystem::IsCanClaim());
  const bool isDue = RankingCheckSystem::IsNeedReload(GetBoard()) && Time.Real >= nextTry;
  if (isDue && !refreshing.IsRunning()) refreshing = Refresh().TieTo(GetObject());
}

void RankingUIManager::OnGoContent() {
  const BoardTab& tab = TabOf(GetTabs().Chosen().Key);
  if (!LockOfPlace(tab).IsOpenOrTell()) return;
  OnCloseUI();
  UIManager::GetInstance().Open(tab.Place);
}

void RankingUIManager::OnClaimDailyReward() {
  RankingDailyRewardSystem::TryClaimDailyReward();
  ButtonOf(ButtonEnum::Button_Daily_Reward).GetObject().SetActive(RankingDailyRewardSystem::IsCanClaim());
}

Routine RankingUIManager::Refresh() {
  MoveCurtains(false);
  LeaderboardEnum board = LeaderboardEnum::None;
  while (board != GetBoard()) {
    board = GetBoard();
    Show(board, true);  // what is known of it
    co_await RealSeconds(CurtainSeconds);
    if (!RankingCheckSystem::IsNeedReload(board)) continue;
    co_await RankingManager::GetInstance().LoadSys.OnLoadWait(board);
    if (board == GetBoard()) Show(board, false);
  }
  nextTry = Time.Real + TryAgainSeconds;
  MoveCurtains(true);
  int turn = 0;
  for (const GetObjectEnum figure : {GetObjectEnum::Get_Third, GetObjectEnum::Get_Second, GetObjectEnum::Get_First}) {
    Hop(ObjectOf(figure), turn++);
  }
}

void RankingUIManager::MoveCurtains(bool areOpen) {
  const auto move = [areOpen](Object& curtain, float way) {
    curtain.SetActive(true);
    Tween::Offset(curtain, {areOpen ? 0 : way, 0}, CurtainSeconds);
  };
  move(ObjectOf(GetObjectEnum::Get_Curtain_Left), CurtainWay);
  move(ObjectOf(GetObjectEnum::Get_Curtain_Right), -CurtainWay);
  ObjectOf(GetObjectEnum::Get_Places).SetActive(areOpen);
}

void RankingUIManager::Show(LeaderboardEnum board, bool isLoading) {
  const std::vector<Entry>& page = RankingContainerRecordSystem::GetRankingServerDataOrNew(board).RankingList;
  const size_t own = static_cast<size_t>(std::ranges::find_if(page, &IsMe) - page.begin());
  const bool areWinners = page.empty() || page.front().Rank == 1;
  const size_t onStage = areWinners ? std::min<size_t>(3, page.size()) : 0;
  ShowStage(board, page, areWinners, own);

  rows.Show({page.begin() + static_cast<std::ptrdiff_t>(onStage), page.end()});
  const int row = own < page.size() ? static_cast<int>(own) - static_cast<int>(onStage) : 0;
  Object& list = SlotContentOf(SlotContentEnum::Slot_Content_Ranking);
  list.Get<ScrollList>()->ScrollToRow(std::max(0, row - RowsAbove));
  list.SetActive(!page.empty());
  Object& empty = ObjectOf(GetObjectEnum::Get_Empty);
  empty.SetActive(page.empty());
  const bool isKnown = !RankingCheckSystem::IsNeedReload(board);
  empty.Find("Set_Text")
      ->Get<Text>()
      ->SetText(GetWord::Key(isKnown     ? "Lang_Ranking_UI_Notice_Empty"
                             : isLoading ? "Lang_Default_Notice_Loading"
                                         : "Lang_Default_Server_Error"));

  Object& bar = ObjectOf(GetObjectEnum::Get_My_Ranking_Layer);
  bar.SetActive(own == page.size());
  const UserInfoData& user = GetData::UserInfo();
  const int rank = RankingContainerRecordSystem::GetMyRanking(board);
  const int point = RankingContainerRecordSystem::GetMyRankingDataOrNew(board).Point;
  FillRow(bar, board,
          {rank, SkinAvatarProfileConvertSkinAndWeaponSystem::GetNewAvatarUrl(""), user.DisplayNickname, user.PlayfabId,
           point});
}

void RankingUIManager::ShowStage(LeaderboardEnum board, const std::vector<Entry>& page, bool areWinners, size_t own) {
  ObjectOf(GetObjectEnum::Get_Winners).SetActive(areWinners);
  ObjectOf(GetObjectEnum::Get_Neighbours).SetActive(!areWinners);
  ImageOf(ImageEnum::Set_Crown).GetObject().SetActive(!page.empty());

  struct Place {
    std::string_view Texts;
    GetObjectEnum Figure;
    size_t Index;
    float Top;  // of its texts, on its block
    std::optional<GetObjectEnum> Pale;
  };
  using enum GetObjectEnum;
  const size_t middle = own < page.size() ? own : 0;
  const std::vector<Place> places = areWinners ? std::vector<Place>{{"Place_Middle", Get_First, 0, 396, Get_Own_First},
                                                                    {"Place_Left", Get_Second, 1, 445, Get_Own_Second},
                                                                    {"Place_Right", Get_Third, 2, 470, Get_Own_Third}}
                                               : std::vector<Place>{{"Place_Middle", Get_Own, middle, 436, {}},
                                                                    {"Place_Left", Get_Before, middle - 1, 408, {}},
                                                                    {"Place_Right", Get_After, middle + 1, 466, {}}};
  for (const Place& place : places) {
    const bool isTaken = place.Index < page.size();
    Object& texts = *ObjectOf(Get_Places).Find(place.Texts);
    texts.SetActive(isTaken);
    UIRect::Of(texts)->Offset.Y = place.Top;
    Object& figure = ObjectOf(place.Figure);
    figure.SetActive(isTaken);
    if (place.Pale) ObjectOf(*place.Pale).SetActive(isTaken && place.Index == own);
    if (!isTaken) continue;
    const Entry& entry = page[place.Index];
    const AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(entry.AvatarUrl);
    figure.Get<FighterView>()->Picture = SkinInfoSystem::PictureOf(look.SkinItemKey, look.WeaponItemKey);
    texts.Find("Set_Ranking")->Get<Text>()->SetText(FormatNumber(entry.Rank, "#,##0"));
    texts.Find("Set_Nickname")->Get<Text>()->SetText(NameOnStage(entry.DisplayName));
    texts.Find("Set_Point")->Get<Text>()->SetText(ScoreText(board, entry.Point));
  }
}

}  // namespace Tovalen
