#include "arena/ui/EventArenaUI.h"

#include "arena/Arena.h"
#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "engine/AsWritten.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "progress/MenuEntries.h"
#include "skin/Skin.h"
#include "stage/Fights.h"
#include "stage/StageMode.h"
#include "stat/StatBattlePower.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

EventScreen<EventArenaUIManager> EventArenaUIMgr{"EventArenaUI", EventEnum::Arena};

namespace {

// Comes up out of its platform, one after the other.
void Rise(Object& figure, size_t turn) {
  constexpr double seconds = 0.3, apart = 0.1;
  constexpr float depth = 90;
  Tween::KillAll(figure);
  UIRect::Of(figure)->Offset.Y = depth;
  UIRect::Of(figure)->Alpha = 0;
  const double delay = apart * static_cast<double>(turn);
  Tween::Offset(figure, {}, seconds).SetDelay(delay);
  Tween::Alpha(figure, 1, seconds).SetDelay(delay);
}

}  // namespace

EventArenaUIManager::EventArenaUIManager()
    : ContestPage(ArenaContest, {.FightTab = "Lang_Event_Arena_UI_Button_Tab_Main",
                                 .Help = HelpKeyEnum::Help_Arena,
                                 .RankingTab = "Tab_Pvp_Duel",
                                 .Barn = ExchangeCategoryEnum::Arena,
                                 .PassDot = NewIconObjectEnum::EventArena_Tab_Pass}) {}

void EventArenaUIManager::OnGameStart() {
  ContestPage::OnGameStart(ArenaContest, NewIconObjectEnum::EventArena_Tab_Pass, NewIconObjectEnum::MainIconEventArena);
  MenuEntrySystem::ShowWhile("Event_Arena", [] { return !ArenaContest.GetSeason().empty(); });
  MenuEntrySystem::DotWhile("Event_Arena", &IsDue);
}

bool EventArenaUIManager::IsDue() {
  return ContestPage::IsDue(ArenaContest);
}

void EventArenaUIManager::OnInit() {
  ContestPage::OnInit();
  platforms = {&ObjectOf(GetObjectEnum::Get_Rival_1), &ObjectOf(GetObjectEnum::Get_Rival_2),
               &ObjectOf(GetObjectEnum::Get_Rival_3)};
  cards.Make(
      "EventArenaPlayerSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Arena),
      [this](PlayerSlot& slot) {
        slot.ButtonOf(PlayerSlot::ButtonEnum::Button_Challenge).Click.Add(this, [this, &slot] {
          OnPlayerChallengeClick(slot.OpponentPlayfabId);
        });
      },
      [](PlayerSlot& slot, const Candidate& rival) {
        slot.OpponentPlayfabId = rival.PlayfabId;
        slot.TextOf(PlayerSlot::TextEnum::Set_Nickname).SetText(AsWritten(rival.DisplayName));
        slot.TextOf(PlayerSlot::TextEnum::Set_Battle_Power)
            .SetText(rival.PlayfabId.empty() ? "" : GetWord::ShortNumber(std::trunc(rival.Combat.battlePower)));
        slot.ButtonOf(PlayerSlot::ButtonEnum::Button_Challenge).Interactable = !rival.PlayfabId.empty();
      });
  ButtonOf(ButtonEnum::Button_Log).Click.Add([] { UIManager::GetInstance().Open("ArenaLogUI"); });
  ButtonOf(ButtonEnum::Button_Refresh).Click.Add({this, &EventArenaUIManager::OnNewRivals});
  ButtonOf(ButtonEnum::Button_Quick_Challenge).Click.Add(this, [this] {
    isQuickBattle = !isQuickBattle;
    ShowQuickMark();
  });
}

void EventArenaUIManager::OnRefreshUI() {
  ContestPage::OnRefreshUI();
  TextOf(TextEnum::Set_Total_Arena_Point).SetText(FormatNumber(EventArenaRecordSystem::GetSeasonScore(), "#,##0"));
  ImageOf(ImageEnum::Set_Player_Avatar).SetPicture(GetSprite::ItemIcon(SkinInfoSystem::GetEquipSkinItemKey()));
  ShowQuickMark();
  if (!showing.IsRunning()) showing = ShowRivals();
}

void EventArenaUIManager::ShowQuickMark() {
  ObjectOf(GetObjectEnum::Get_Quick_Challenge_Check_Layer).SetActive(isQuickBattle);
}

void EventArenaUIManager::ShowFights() {
  ContestPage::ShowFights();
  TextOf(TextEnum::Set_My_Battle_Power).SetText(GetWord::ShortNumber(StatBattlePowerSystem::GetNormalBattlePower()));
  const std::string_view challenge = ArenaContest.CanFight() ? "blue" : "off";  // a press tells why
  for (PlayerSlot* card : cards.Slots()) card->ButtonOf(PlayerSlot::ButtonEnum::Button_Challenge).SetStyle(challenge);
  const double wait = std::ceil(EventArenaCheckSystem::Refreshes().GetWaitSeconds());
  TextOf(TextEnum::Set_Refresh_Timer).SetText(wait > 0 ? FormatNumber(wait, "0") : "");
  ButtonOf(ButtonEnum::Button_Refresh).Interactable = wait <= 0;
  ButtonOf(ButtonEnum::Button_Refresh).SetStyle(EventArenaCheckSystem::CanRefresh() ? "blue" : "off");
}

Routine EventArenaUIManager::ShowRivals() {
  Place();
  co_await EventArenaManager::GetInstance().OpponentSys.OnFillWait();
  Place();
}

void EventArenaUIManager::Place() {
  std::vector<Candidate> rivals = EventArenaManager::GetInstance().OpponentSys.GetOpponentCandidateList();
  rivals.resize(platforms.size());
  shownIds.resize(platforms.size());
  for (size_t i = 0; i < platforms.size(); ++i) {
    const Candidate& rival = rivals[i];
    Object& figure = *platforms[i];
    figure.SetActive(!rival.PlayfabId.empty());
    if (std::exchange(shownIds[i], rival.PlayfabId) == rival.PlayfabId || rival.PlayfabId.empty()) continue;
    figure.Get<FighterView>()->Picture = SkinInfoSystem::PictureOf(rival.Look.SkinItemKey, rival.Look.WeaponItemKey);
    Rise(figure, i);
  }
  cards.Show(std::move(rivals));
  ShowFights();
}

void EventArenaUIManager::OnPlayerChallengeClick(const std::string& opponentPlayfabId) {
  if (!ArenaContest.Bind()) return Alert::FlowNotice::Key("Lang_Default_Alert_Event_End");
  if (!ArenaContest.CanFight()) return Alert::FlowNotice::Key("Lang_Event_Arena_UI_Alert_Daily_Limit");
  if (!isQuickBattle && PlayedMode().IsOfPlace()) return Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  const ArenaDuel* duel = EventArenaRecordSystem::OnResolveDuel(opponentPlayfabId, isQuickBattle);
  if (!duel) return OnRefreshUI();  // the opponent has just gone
  if (!isQuickBattle) return static_cast<void>(Fights::Enter(StageEnum::PvpDuel));
  OnRefreshUI();
  ShowResult(duel->Result.IsWin, duel->Score, duel->ScoreDelta);
}

// Night falls, as at the end of a duel that was watched.
Routine EventArenaUIManager::ShowResult(bool isWin, int score, int delta) {
  WorldEffectUIMgr->OnOpenArenaWindowUI(isWin, score, delta);
  ObjectOf(GetObjectEnum::Get_Dusk).SetActive(true);
  co_await Until([] { return !WorldEffectUIMgr->IsArenaResultWindowActive(); });
  ObjectOf(GetObjectEnum::Get_Dusk).SetActive(false);
}

void EventArenaUIManager::OnNewRivals() {
  if (!EventArenaRecordSystem::OnRefreshOpponentList()) {
    return Alert::FlowNotice::Key("Lang_Event_Arena_UI_Alert_Refresh_Blocked");
  }
  showing.Stop();
  OnRefreshUI();
}

}  // namespace Tovalen
