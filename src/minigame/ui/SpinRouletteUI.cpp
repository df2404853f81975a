#include "minigame/ui/SpinRouletteUI.h"

#include "ad/AdManager.h"
#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/SpinSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ItemPack.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "minigame/SpinRoulette.h"
#include "minigame/ui/PlayButtons.h"
#include "progress/Claim.h"
#include "progress/MenuEntries.h"
#include "shop/ShopOffers.h"
#include "shop/ui/ExchangeItemSectionUI.h"

namespace Tovalen {

Screen<SpinRouletteUIManager> SpinRouletteUIMgr{"SpinRouletteUI"};

namespace {

using Check = SpinRouletteCheckSystem;

constexpr double RefreshSeconds = 0.25;
constexpr double TurnSeconds = 1.75, LampSeconds = 0.12;  // as long as the wheel is heard
constexpr double SmallPrizeSeconds = 0.4, GreatPrizeSeconds = 1.8, LeapSeconds = 0.35;
constexpr int WholeTurns = 5, Guests = 4, Lamps = 24;
constexpr double PlaceDegrees = 360.0 / SpinSTO::Places;
constexpr float KnockDegrees = 5, RingDegrees = 16;
constexpr Color Dark{70, 60, 110}, Bright{};

void SellTickets() {
  const std::string offer = "Shop_Mileage_Spin";
  if (MileageUseSystem::GetMostTimes(offer) > 0) return ExchangeItemSectionUIMgr->OnOpenUI(offer);
  MileageUseSystem::OnUseMileage(offer);  // tells why not
}

}  // namespace

void SpinRouletteUIManager::OnGameStart() {
  MenuEntrySystem::DotWhile("Button_Roulette", &Check::ShouldShowMainIconSpinRouletteNewIcon);
  MenuEntrySystem::DotWhile(
      "Button_Roulette", [] { return Claim::IsPossibleEvenOne(SpinRouletteBonuses); }, DotFor::Gift);
}

void SpinRouletteUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &SpinRouletteUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Rate_Spin_Roulette); });
  ButtonOf(ButtonEnum::Button_Play).Click.Add({this, &SpinRouletteUIManager::OnPlayButton});
  ButtonOf(ButtonEnum::Button_Ticket_Item_Info).Click.Add([] {
    const std::string& ticket = SpinRouletteInfoSystem::GetCurrentSpinRouletteInfo().Ticket_Item_Key;
    if (!ticket.empty()) Alert::ItemInfo::Key(ticket);
  });
  ButtonOf(ButtonEnum::Button_Ticket_Shop).Click.Add(&SellTickets);
  FillWheel();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &SpinRouletteUIManager::OnRefreshUI});
}

void SpinRouletteUIManager::FillWheel() {
  for (const auto& [key, prize] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) {
    Object& slice = *ObjectOf(GetObjectEnum::Get_Disc).Find("Slice_" + std::to_string(prize.Start_Angle));
    const ItemInventoryData item = ItemPackSystem::GetFirstItemData(prize.Reward_Item_Pack_Key);
    slice.Find("Grade_" + std::to_string(SpinRouletteInfoSystem::GetGrade(prize)))->SetActive(true);
    slice.Find("Set_Item_Icon")->Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
    slice.Find("Set_Name")->Get<Text>()->SetText("×" + GetWord::ShortNumber(item.Amount));
    slice.Find("Button_Info")->Get<Button>()->Click.Add(&slice, [key = std::string(item.ItemKey)] {
      Alert::ItemInfo::Key(key);
    });
  }
}

void SpinRouletteUIManager::OnOpenUI() {
  if (!Lock{.OpenKey = "Spin_Roulette"}.IsOpenOrTell()) return;
  const SpinRouletteInfo& info = SpinRouletteInfoSystem::GetCurrentSpinRouletteInfo();
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(info.Title_Language_Key));
  TextOf(TextEnum::Set_Notice_Charge)
      .SetText(GetWord::Key("Lang_Spin_Roulette_UI_Notice_Charge",
                            {GetDateTime::GetUtcZeroTimeToLocalStr(), info.Daily_Charge_Point_Max}));
  ImageOf(ImageEnum::Set_Ticket_Item_Icon).SetPicture(GetSprite::ItemIcon(info.Ticket_Item_Key));
  ButtonOf(ButtonEnum::Button_Ticket_Shop).GetObject().SetActive(!info.Ticket_Item_Key.empty());
  StandStill();
  ShowBonus();
  ShowScreen({this, &SpinRouletteUIManager::OnCloseUI});
}

void SpinRouletteUIManager::OnCloseUI() {
  HideScreen({this, &SpinRouletteUIManager::OnCloseUI});
  show.Cancel();
}

void SpinRouletteUIManager::OnRefreshUI() {
  SpinRouletteRecordSystem::OnStartCheckDataAndCharge();
  const EventData& data = GetData::PlayerEventData();
  const SpinRouletteInfo& info = SpinRouletteInfoSystem::GetCurrentSpinRouletteInfo();
  const bool isForFilm = Check::IsNextSpinForFilm();
  const int64_t left = isForFilm ? int64_t(data.SpinRouletteAdPoint)
                                 : SpinRouletteRecordSystem::GetTicketItemAmount() + data.SpinRouletteChargePoint;
  Text& count = TextOf(TextEnum::Set_Current_Point_Or_Remain);
  count.SetText(GetWord::ShortNumberNoDot(left) + "/" +
                std::to_string(isForFilm ? info.Ad_Count : info.Daily_Charge_Point_Max));
  count.SetColor(left > 0 ? Color{} : Price::Missing);
  ImageOf(ImageEnum::Set_Ticket_Item_Icon).SetPicture(isForFilm ? "📺" : GetSprite::ItemIcon(info.Ticket_Item_Key));

  const double wait = Check::GetWaitSeconds();
  const bool isWaiting = wait > 0 && !show.IsRunning();
  ObjectOf(GetObjectEnum::Get_Play).SetActive(!isWaiting);
  ObjectOf(GetObjectEnum::Get_Wait).SetActive(isWaiting);
  TextOf(TextEnum::Set_Remain_Time).SetText(GetDateTime::GetSecondsToMs(std::ceil(wait)));
  Button& play = ButtonOf(ButtonEnum::Button_Play);
  play.Interactable = !isWaiting;
  ShowPushed(play, show.IsRunning());
}

void SpinRouletteUIManager::ShowBonus() {
  ShowBonusGauge(ObjectOf(GetObjectEnum::Get_Bonus), TextOf(TextEnum::Set_Bonus_Point), SpinRouletteBonuses,
                 {this, &SpinRouletteUIManager::ShowBonus});
}

void SpinRouletteUIManager::OnPlayButton() {
  if (show.IsRunning()) return Alert::FlowNotice::Key("Lang_Spin_Roulette_UI_Alert_Playing");
  PlaySound("Sound_Spin_Button_Push");
  if (Check::IsNextSpinForFilm() && Check::GetWaitSeconds() <= 0) {
    AdManager::GetInstance().OnShowAd({this, &SpinRouletteUIManager::OnFilmEnd}, AdTrackingEnum::SpinRoulette);
    return;
  }
  show.Start();
  OnRefreshUI();
}

// Whoever closes the wheel meanwhile finds the turn there the next time.
void SpinRouletteUIManager::OnFilmEnd() {
  SpinRouletteRecordSystem::OnFilmWatched();
  if (!IsOpen) return;
  show.Start();
  OnRefreshUI();
}

bool SpinRouletteUIManager::Play(ItemAmounts& won) {
  const SpinRewardInfo* prize = SpinRoulettePlaySystem::OnPlay();
  if (!prize) return false;
  drawn = prize;
  ShowBonus();
  won = ItemPackSystem::GetItemPackList(prize->Reward_Item_Pack_Key);
  return true;
}

Routine SpinRouletteUIManager::Turn() {
  PlaySound("Sound_Spin_Play");
  const double from = std::fmod(-ObjectOf(GetObjectEnum::Get_Disc).LocalTurn, 360);
  const double to = 360.0 * WholeTurns - PlaceDegrees * drawn->Start_Angle;
  const double start = Time.Real;
  const Tween turn = Tween::Value(GetObject(), from, to, TurnSeconds, [this, start](double degrees) {
                       ShowWheelAt(degrees);
                       ShowLamps(static_cast<int>((Time.Real - start) / LampSeconds) % 2);
                     }).SetEase(Ease::OutCubic);
  co_await turn;
  ShowWheelAt(to);
  ShowLamps(2);
  const bool isGreat = SpinRouletteInfoSystem::GetGrade(*drawn) >= GameShow::GreatFromGrade;
  ShowPrize(isGreat);
  co_await RealSeconds(isGreat ? GreatPrizeSeconds : SmallPrizeSeconds);
}

// Each border that passes knocks at the bell.
void SpinRouletteUIManager::ShowWheelAt(double degrees) {
  constexpr double knockLasts = 14;  // degrees of the wheel
  ObjectOf(GetObjectEnum::Get_Disc).LocalTurn = static_cast<float>(-degrees);
  const double sinceBorder = std::fmod(degrees + PlaceDegrees * (SpinSTO::Places + 0.5), PlaceDegrees);
  const double knock = std::max(0.0, 1 - sinceBorder / knockLasts);
  ObjectOf(GetObjectEnum::Get_Bell).LocalTurn = KnockDegrees * static_cast<float>(knock);
}

void SpinRouletteUIManager::ShowLamps(int phase) {
  for (int i = 1; i <= Lamps; ++i) {
    GetObject().Find("Bulb_" + std::to_string(i))->Find("On")->SetActive(phase == 2 || i % 2 == phase);
  }
}

void SpinRouletteUIManager::ShowPrize(bool isGreat) {
  const ItemInventoryData item = ItemPackSystem::GetFirstItemData(drawn->Reward_Item_Pack_Key);
  Object& place = ObjectOf(GetObjectEnum::Get_Prize);
  Object& picture = *place.Find("Set_Prize");
  picture.Get<Image>()->SetPicture(GetSprite::ItemIcon(item.ItemKey));
  place.Find("Set_Prize_Name")
      ->Get<Text>()
      ->SetText(GetWord::ItemName(item.ItemKey) + " ×" + GetWord::ShortNumber(item.Amount));
  place.Find("Get_Great")->SetActive(isGreat);
  place.SetActive(true);
  ObjectOf(GetObjectEnum::Get_Won).SetActive(true);
  picture.LocalScale = {0.3f, 0.3f, 1};
  Tween::Scale(picture, isGreat ? 1 : 0.6f, isGreat ? LeapSeconds : SmallPrizeSeconds / 2).SetEase(Ease::OutBack);
  Object& ribbon = *place.Find("Get_Ribbon");
  ribbon.SetActive(isGreat);
  if (!isGreat) return place.Find("Get_Stars")->Get<Burst>()->Play();
  ribbon.LocalScale = {0.1f, 0.1f, 1};
  Tween::Scale(ribbon, 1, 0.2);
  place.Find("Get_Confetti")->Get<Burst>()->Play();
  for (size_t i = 1; i <= SpinSTO::Places; ++i) {
    if (static_cast<int>(i) != drawn->Start_Angle) TintPart(*GetObject().Find("Slice_" + std::to_string(i)), Dark);
  }
  Object& bell = ObjectOf(GetObjectEnum::Get_Bell);
  Tween::Value(GetObject(), 0, 6 * std::numbers::pi, 0.6, [&bell](double swing) {
    bell.LocalTurn = RingDegrees * static_cast<float>(std::sin(swing));
  }).SetEase(Ease::Linear);
  PlaySound("Sound_Reveal_6");
  LetGuestsSleep(true);
}

// A bell has rung: all nod off.
void SpinRouletteUIManager::LetGuestsSleep(bool areAsleep) {
  ObjectOf(GetObjectEnum::Get_Snores).SetActive(areAsleep);
  for (int i = 1; i <= Guests; ++i) SetAsleep(*GetObject().Find("Guest_" + std::to_string(i)), areAsleep);
}

void SpinRouletteUIManager::StandStill() {
  Tween::KillAll(GetObject());
  ShowWheelAt(drawn ? -PlaceDegrees * drawn->Start_Angle : 0);
  ObjectOf(GetObjectEnum::Get_Bell).LocalTurn = 0;
  ObjectOf(GetObjectEnum::Get_Prize).SetActive(false);
  ObjectOf(GetObjectEnum::Get_Won).SetActive(false);
  ShowLamps(1);
  for (size_t i = 1; i <= SpinSTO::Places; ++i) TintPart(*GetObject().Find("Slice_" + std::to_string(i)), Bright);
  LetGuestsSleep(false);
}

}  // namespace Tovalen
