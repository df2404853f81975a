#include "gacha/ui/PartnerSummonUI.h"

#include "ad/AdManager.h"
#include "common/items/GetSprite.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/PetSummon.h"
#include "gacha/ui/DrawSwitches.h"
#include "gacha/ui/GachaView.h"
#include "item/ItemInventory.h"
#include "item/ui/Reveal.h"
#include "partner/ui/PartnerUI.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"

namespace Tovalen {

Screen<PartnerSummonUIManager> PartnerSummonUIMgr{"PartnerSummonUI"};

namespace {

const PetSummonInfo& Info() {
  return PetSummonInfoSystem::GetPetSummonInfo(PartnerSummonKey);
}

}  // namespace

void FillPartnerDraw(Object& priceButton, int count) {
  GachaView::FillPrice(priceButton, PetSummonInfoSystem::GetPrice(PartnerSummonKey, count), count);
  GachaView::ShowLure(priceButton, PetSummonCheckSystem::IsPossiblePartnerGachaPlay(PartnerSummonKey, count));
}

void PartnerSummonUIManager::OnInit() {
  reveal = &Reveal::In(ObjectOf(GetObjectEnum::Get_Reveal));
  ButtonOf(ButtonEnum::Button_Gacha_Win_Close).Click.Add({this, &PartnerSummonUIManager::OnCloseUI});
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_1"), {this, [this] { OnGachaPlay(Info().Type_1_Count); }});
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_2"), {this, [this] { OnGachaPlay(Info().Type_2_Count); }});
  ImageOf(ImageEnum::Set_W_Gacha_Need_Icon).SetPicture(GetSprite::ItemIcon(Info().Gacha_Need_Item_Key));
  ShowItemAmount(TextOf(TextEnum::Set_W_Gacha_Need_Amount), Info().Gacha_Need_Item_Key);
  switches = &DrawSwitches::In(
      ObjectOf(GetObjectEnum::Get_Switches),
      {.GetCount = [this] { return gachaCount; },
       .CanBePaid =
           [this] {
             return ItemInventoryCheckSystem::IsEnoughItem(PetSummonInfoSystem::GetPrice(PartnerSummonKey, gachaCount));
           },
       .Draw = [this] { OnGachaPlay(gachaCount); },
       .ShowAll = [this] { reveal->Skip(); },
       .PauseSeconds = 0.5});
}

void PartnerSummonUIManager::OnGachaPlay(int count) {
  if (reveal->IsPlaying()) return;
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
  switches->OnRefreshUI();
  if (!IsOpen) ShowScreen({this, &PartnerSummonUIManager::OnCloseUI});
  reveal->Play(drawn, before, switches->IsBrief(), {this, &PartnerSummonUIManager::OnRevealed});
}

void PartnerSummonUIManager::OnRevealed() {
  FillPartnerDraw(*GetObject().Find("Slot_Type_1"), Info().Type_1_Count);
  FillPartnerDraw(*GetObject().Find("Slot_Type_2"), Info().Type_2_Count);
  Kit::Rise(ObjectOf(GetObjectEnum::Get_End_Layer));
  switches->OnRevealed();
}

void PartnerSummonUIManager::OnCloseUI() {
  if (!IsOpen) return;
  if (reveal->IsPlaying()) return reveal->Skip();
  switches->Stop();
  HideScreen({this, &PartnerSummonUIManager::OnCloseUI});
  if (PartnerUIMgr.IsOpen()) PartnerUIMgr->OnRefreshAllUI();
  ToastGetPartnerPopupUIMgr->OnOpenUI();
}

}  // namespace Tovalen
