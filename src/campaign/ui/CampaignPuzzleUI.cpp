#include "campaign/ui/CampaignPuzzleUI.h"

#include "campaign/Campaign.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<CampaignPuzzleUIManager> CampaignPuzzleUIMgr{"CampaignPuzzleUI"};

namespace {

using Puzzle = CampaignPuzzleSystem;

constexpr double RefreshSeconds = 0.3;
constexpr double StepSeconds = 0.16, FogSeconds = 0.35, FindSeconds = 1.8;
constexpr Vec2 BesideHim{70, 0};

}  // namespace

void CampaignPuzzleUIManager::OnInit() {
  constexpr float prizeSize = 100;
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Campaign_Puzzle); });
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &CampaignPuzzleUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Goods).Click.Add([] {
    Alert::ItemInfo::Key(CampaignSTO::GetInstance().CampaignSettingData.Need_Item_Key);
  });
  for (int spot = 0; spot < Puzzle::Spots; ++spot) {
    SpotOf(spot).Get<Button>()->Click.Add(this, [this, spot] { OnSpot(spot); });
  }
  prizes.Make(SlotContentOf(SlotContentEnum::Slot_Content_Prize), prizeSize);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &CampaignPuzzleUIManager::OnRefreshPoints});
}

void CampaignPuzzleUIManager::OnOpenUI(const std::string& campaignKey) {
  key = campaignKey;
  Puzzle::OnPrepare(key);
  TextOf(TextEnum::Set_Title).SetText(CampaignInfoSystem::GetCampaignName(key));
  TextOf(TextEnum::Set_Description)
      .SetText(GetWord::Key(CampaignInfoSystem::GetCampaignInfo(key).Description_Language_Key));
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Player_Avatar), "");
  ShowScreen({this, &CampaignPuzzleUIManager::OnCloseUI});
  ShowSpots();
}

void CampaignPuzzleUIManager::OnCloseUI() {
  show.Cancel();
  HideScreen({this, &CampaignPuzzleUIManager::OnCloseUI});
  CampaignMapUIMgr->OnRefreshUI();
}

void CampaignPuzzleUIManager::OnRefreshPoints() {
  ShowJourneyPoints(TextOf(TextEnum::Set_Goods_Amount), TextOf(TextEnum::Set_Charge_Timer));
  if (!show.IsRunning()) ShowPrices();  // from where he is seen
}

void CampaignPuzzleUIManager::ShowPrices() {
  for (int spot = 0; spot < Puzzle::Spots; ++spot) {
    const Tries way = Puzzle::GetWay(key, spot);
    Text& price = *SpotOf(spot).Find("Fog")->Find("Set_Price")->Get<Text>();
    price.SetText(std::to_string(way.Points));
    price.SetColor(way.IsReady() ? Color{} : Price::Missing);
  }
}

// How the fen lies there, with the hero where he went last.
void CampaignPuzzleUIManager::ShowSpots() {
  OnRefreshPoints();
  ShowPrices();
  prizes.Show(Puzzle::GetPrize(key));
  TextOf(TextEnum::Set_Find_Count).SetText(std::to_string(Puzzle::GetFindCount(key)));
  ObjectOf(GetObjectEnum::Get_Trumpeter).SetActive(false);
  Object& hero = ObjectOf(GetObjectEnum::Get_Player_Avatar);
  Tween::KillAll(hero);
  UIRect::Of(hero)->Offset = PlaceOf(Puzzle::GetHeroSpot(key));
  for (int spot = 0; spot < Puzzle::Spots; ++spot) {
    const int loudness = Puzzle::GetLoudness(key, spot);
    Object& fog = *SpotOf(spot).Find("Fog");
    Tween::KillAll(fog);
    UIRect::Of(fog)->Alpha = 1;
    fog.SetActive(loudness == 0);
    SpotOf(spot).Find("Sign")->SetActive(loudness > 0);
    SpotOf(spot).Find("Set_Loudness")->Get<Text>()->SetText(std::to_string(loudness));
  }
}

void CampaignPuzzleUIManager::OnSpot(int spot) {
  if (show.IsRunning() && found.IsTrumpeter) return;  // that moment is his
  show.Cancel();
  if (Puzzle::GetLoudness(key, spot) > 0) return;
  touched = spot;
  show.Start();
}

bool CampaignPuzzleUIManager::Play(ItemAmounts& won) {
  const int from = Puzzle::GetHeroSpot(key);
  const PuzzleFind find = Puzzle::OnGo(key, touched);
  if (find.Spot < 0) return false;
  steps = Puzzle::GetDistance(from, find.Spot);
  found = find;
  won = find.Won;
  return true;
}

// The hero hops there, and the fog lifts.
Routine CampaignPuzzleUIManager::Go() {
  Object& hero = ObjectOf(GetObjectEnum::Get_Player_Avatar);
  const Vec2 place = PlaceOf(found.Spot) - (found.IsTrumpeter ? BesideHim : Vec2());
  co_await HopTo(hero, place, steps, StepSeconds);
  hero.LocalScale = {1, 1, 1};
  PlaySound("Sound_Trumpet");
  co_await Tween::Alpha(*SpotOf(found.Spot).Find("Fog"), 0, FogSeconds);
  if (!found.IsTrumpeter) co_return;
  Object& trumpeter = ObjectOf(GetObjectEnum::Get_Trumpeter);
  UIRect::Of(trumpeter)->Offset = PlaceOf(found.Spot) + BesideHim * 0.5f;
  trumpeter.SetActive(true);
  SetAsleep(trumpeter, false);
  Tween::Punch(trumpeter, {0.3f, 0.3f, 0}, FogSeconds, 2, 0.5f);
  co_await RealSeconds(FindSeconds / 2);
  SetAsleep(trumpeter, true);
  PlaySound("Sound_Reveal_5");
  co_await RealSeconds(FindSeconds / 2);
}

Object& CampaignPuzzleUIManager::SpotOf(int spot) const {
  return *GetObject().Find("Spot_" + std::to_string(spot + 1));
}

Vec2 CampaignPuzzleUIManager::PlaceOf(int spot) const {
  const Rect first = UIRect::Of(SpotOf(0))->Frame(), place = UIRect::Of(SpotOf(spot))->Frame();
  return {place.X - first.X, place.Y - first.Y};
}

}  // namespace Tovalen
