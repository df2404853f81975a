#include "gacha/ui/GachaUI.h"

#include "ad/AdManager.h"
#include "common/items/GetSprite.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemGachaSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/Gacha.h"
#include "gacha/ui/DrawSwitches.h"
#include "gacha/ui/GachaView.h"
#include "item/ui/Reveal.h"

namespace Tovalen {

Screen<GachaUIManager> GachaUIMgr{"GachaUI"};

namespace {

constexpr size_t MostSingleCards = 30;  // of more draws, equal things share a card
constexpr std::string_view SmallDraw = "Slot_Type_1", LargeDraw = "Slot_Type_2";

ToastItems CardsOf(const std::vector<std::string>& drawn) {
  if (drawn.size() > MostSingleCards) return ItemAmounts(drawn);
  ToastItems cards;
  for (const std::string& key : drawn) cards.push_back({key, 1});
  return cards;
}

}  // namespace

void GachaUIManager::OnInit() {
  reveal = &Reveal::In(ObjectOf(GetObjectEnum::Get_Reveal));
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &GachaUIManager::OnCloseUI});
  GachaView::OnDrawButton(*GetObject().Find(SmallDraw), {this, [this] { OnGacha(currentKey, GachaCountEnum::Type1); }});
  GachaView::OnDrawButton(*GetObject().Find(LargeDraw), {this, [this] { OnGacha(currentKey, GachaCountEnum::Type2); }});
  ShowItemAmount(TextOf(TextEnum::Set_Diamond_Amount), "Item_Diamond");
  constexpr GachaCountEnum large = GachaCountEnum::Type2;
  switches = &DrawSwitches::In(
      ObjectOf(GetObjectEnum::Get_Switches),
      {.GetCount = [this] { return currentKey.empty() ? 0 : ItemGachaInfoSystem::GetGachaGetCount(currentKey, large); },
       .CanBePaid = [this] { return ItemGachaCheckSystem::IsPossibleGachaPlay(currentKey, large); },
       .Draw = [this] { OnGacha(currentKey, large); },
       .ShowAll = [this] { reveal->Skip(); }});
}

void GachaUIManager::OnGacha(const std::string& gachaKey, GachaCountEnum type) {
  if (reveal->IsPlaying()) return;
  const NeverOwned before;
  OnShow(gachaKey, GachaPlaySystem::OnGacha(gachaKey, type), before);
}

void GachaUIManager::OnFreeGacha() {
  const NeverOwned before;
  OnShow("Item_Gacha_Equipment", GachaPlaySystem::OnFreeGacha(), before);
}

void GachaUIManager::OnAdGacha(const std::string& gachaKey) {
  if (!GachaPlaySystem::IsAdGachaPossible(gachaKey)) return;
  const auto draw = [this, gachaKey] {
    const NeverOwned before;
    OnShow(gachaKey, GachaPlaySystem::OnAdShowComplete(gachaKey), before);
  };
  AdManager::GetInstance().OnShowAd({this, draw}, AdTrackingEnum::Gacha);
}

void GachaUIManager::OnShow(const std::string& gachaKey, const std::vector<std::string>& drawn,
                            const NeverOwned& before) {
  if (drawn.empty()) return OnCloseUI();  // the player was told why
  currentKey = gachaKey;
  const ItemGachaInfo& info = ItemGachaInfoSystem::GetGachaInfo(gachaKey);
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key("Lang_Gacha_UI_Title_" + gachaKey));
  ObjectOf(GetObjectEnum::Get_Ticket_Layer).SetActive(!info.Gacha_Ticket_Item_Key.empty());
  if (!info.Gacha_Ticket_Item_Key.empty()) {
    ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(info.Gacha_Ticket_Item_Key));
    ShowItemAmount(TextOf(TextEnum::Set_Ticket_Amount), info.Gacha_Ticket_Item_Key);
  }
  ObjectOf(GetObjectEnum::Get_End_Layer).SetActive(false);
  switches->OnRefreshUI();
  FillLevel();
  if (!IsOpen) ShowScreen({this, &GachaUIManager::OnCloseUI});
  reveal->Play(CardsOf(drawn), before, switches->IsBrief(), {this, &GachaUIManager::OnRevealed});
}

void GachaUIManager::OnRevealed() {
  FillButtons();
  Kit::Rise(ObjectOf(GetObjectEnum::Get_End_Layer));
  switches->OnRevealed();
}

void GachaUIManager::OnCloseUI() {
  if (!IsOpen) return;
  if (reveal->IsPlaying()) return reveal->Skip();
  switches->Stop();
  HideScreen({this, &GachaUIManager::OnCloseUI});
  ToastGetBestItemUIMgr->OnOpenUI();
}

void GachaUIManager::FillLevel() {
  const bool hasLevels = ItemGachaInfoSystem::GetGachaMaxLevel(currentKey) > 0;
  ObjectOf(GetObjectEnum::Get_Level_Layer).SetActive(hasLevels);
  if (hasLevels) {
    const int level = ItemGachaRecordSystem::GetGachaSummonLevel(currentKey);
    TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Default_UI_Level_N", {level}));
    GachaView::FillLevel(currentKey, ImageOf(ImageEnum::Set_Gauge), TextOf(TextEnum::Set_Gauge_Text));
  }
}

void GachaUIManager::FillButtons() {
  GachaView::FillDraw(*GetObject().Find(SmallDraw), currentKey, GachaCountEnum::Type1);
  GachaView::FillDraw(*GetObject().Find(LargeDraw), currentKey, GachaCountEnum::Type2);
}

}  // namespace Tovalen
