#include "partner/ui/PartnerSummonUI.h"

#include "ad/AdManager.h"
#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/ui/GachaView.h"
#include "item/ui/Reveal.h"
#include "partner/PetSummon.h"
#include "partner/ui/PartnerUI.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"

namespace Tovalen {
namespace {

constexpr double SecondsBetweenDraws = 0.5;

const PetSummonInfo& Info() {
  return PetSummonInfoSystem::GetPetSummonInfo(PartnerSummonKey);
}

}  // namespace

void FillPartnerDraw(Object& priceButton, int count) {
  const ItemAmounts price = PetSummonInfoSystem::GetPrice(PartnerSummonKey, count);
  if (price.empty()) return;
  Kit::Fill(priceButton, Kit::Price{.ItemKey = price.begin()->ItemKey,
                                    .Amount = price.begin()->Amount,
                                    .Action = "×" + std::to_string(count)});
}

void PartnerSummonUIManager::OnInit() {
  reveal = &Reveal::In(ObjectOf(GetObjectEnum::Get_Reveal));
  ButtonOf(ButtonEnum::Button_Gacha_Win_Close).Click.Add({this, &PartnerSummonUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Continue).Click.Add({this, &PartnerSummonUIManager::OnContinueButton});
  ButtonOf(ButtonEnum::Button_Effect_Skip).Click.Add({this, &PartnerSummonUIManager::OnEffectSkipButton});
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_1"), {this, [this] { OnGachaPlay(Info().Type_1_Count); }});
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_2"), {this, [this] { OnGachaPlay(Info().Type_2_Count); }});
  ImageOf(ImageEnum::Set_W_Gacha_Need_Icon).SetPicture(GetSprite::ItemIcon(Info().Gacha_Need_Item_Key));
  ShowItemAmount(TextOf(TextEnum::Set_W_Gacha_Need_Amount), Info().Gacha_Need_Item_Key);
  ObjectOf(GetObjectEnum::Get_Effect_Skip_Check).SetActive(false);
  SetContinue(false);
}

void PartnerSummonUIManager::OnGachaPlay(int count) {
  if (reveal->IsPlaying()) return;
  drawingOn.Stop();
  const NeverOwned before;
  gachaCount = count;
  OnShow(PetSummonPlaySystem::OnGacha(PartnerSummonKey, count), before);
}

void PartnerSummonUIManager::OnAdGachaPlay() {
  if (!PetSummonPlaySystem::IsAdGachaPossible(PartnerSummonKey)) return;
  const auto draw = [this] {
    const NeverOwned before;
    gachaCount = Info().Type_Ad_Count;
    OnShow(PetSummonPlaySystem::OnAdShowComplete(PartnerSummonKey), before);
  };
  AdManager::GetInstance().OnShowAd({this, draw}, AdTrackingEnum::PetSummon);
}

void PartnerSummonUIManager::OnShow(const std::vector<ItemInventoryStruct>& drawn, const NeverOwned& before) {
  if (drawn.empty()) return OnCloseUI();  // the player was told why
  ObjectOf(GetObjectEnum::Get_End_Layer).SetActive(false);
  SetContinue(isContinued);
  if (!IsOpen) ShowScreen({this, &PartnerSummonUIManager::OnCloseUI});
  reveal->Play(drawn, before, isEffectSkipped || isContinued, {this, &PartnerSummonUIManager::OnRevealed});
}

void PartnerSummonUIManager::OnRevealed() {
  FillPartnerDraw(*GetObject().Find("Slot_Type_1"), Info().Type_1_Count);
  FillPartnerDraw(*GetObject().Find("Slot_Type_2"), Info().Type_2_Count);
  ObjectOf(GetObjectEnum::Get_End_Layer).SetActive(true);
  if (isContinued) drawingOn = DrawOn();
}

Routine PartnerSummonUIManager::DrawOn() {
  co_await RealSeconds(SecondsBetweenDraws);
  if (isContinued) OnGachaPlay(gachaCount);
}

void PartnerSummonUIManager::OnCloseUI() {
  if (!IsOpen) return;
  if (reveal->IsPlaying()) return reveal->Skip();
  SetContinue(false);
  HideScreen({this, &PartnerSummonUIManager::OnCloseUI});
  if (PartnerUIMgr->IsOpenUI()) PartnerUIMgr->OnRefreshAllUI();
  ToastGetPartnerPopupUIMgr->OnOpenUI();
}

void PartnerSummonUIManager::OnContinueButton() {
  if (isContinued) return SetContinue(false);
  if (!PetSummonCheckSystem::IsPossiblePartnerGachaPlay(PartnerSummonKey, gachaCount)) {
    return Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
  }
  SetContinue(true);
  OnGachaPlay(gachaCount);
}

void PartnerSummonUIManager::SetContinue(bool isOn) {
  isContinued = isOn;
  if (!isOn) drawingOn.Stop();
  TextOf(TextEnum::Set_Button_Continue)
      .SetText(isOn ? GetWord::Key("Lang_Gacha_UI_Button_Continue_Stop")
                    : GetWord::Key("Lang_Gacha_UI_Button_Continue", {std::to_string(gachaCount)}));
  ObjectOf(GetObjectEnum::Get_Continue_Check).SetActive(isOn);
}

void PartnerSummonUIManager::OnEffectSkipButton() {
  isEffectSkipped = !isEffectSkipped;
  ObjectOf(GetObjectEnum::Get_Effect_Skip_Check).SetActive(isEffectSkipped);
}

}  // namespace Tovalen
