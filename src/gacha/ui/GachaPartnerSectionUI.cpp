#include "gacha/ui/GachaPartnerSectionUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/PetSummon.h"
#include "gacha/ui/GachaView.h"
#include "gacha/ui/PartnerSlotMachine.h"
#include "gacha/ui/PartnerSummonUI.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5, SecondsOfATurn = 4;

const PetSummonInfo& Info() {
  return PetSummonInfoSystem::GetPetSummonInfo(PartnerSummonKey);
}

}  // namespace

void GachaPartnerSectionUI::OnInit() {
  TextOf(TextEnum::Set_Slot_Title).SetText(GetWord::Key(Info().Title_Language_Key));
  TextOf(TextEnum::Set_Bonus_Title)
      .SetText(GetWord::Key(PartnerSTO::GetInstance().PartnerSettingInfoData.Bonus_Title_Language_Key));
  TextOf(TextEnum::Set_Gacha_Count_Ad).SetText("×" + std::to_string(Info().Type_Ad_Count));
  std::vector<std::string> guests;
  for (const auto& [key, item] : ItemSTO::GetInstance().ItemInfoDic) {
    if (item.Item_Type == ItemTypeEnum::Partner) guests.push_back(GetSprite::ItemIcon(key));
  }
  GachaView::TakeTurns(ObjectOf(GetObjectEnum::Get_Stage), std::move(guests), SecondsOfATurn);
  gift.Make(SlotContentOf(SlotContentEnum::Slot_Content_Bonus), 100);
  gift.Show(PartnerGachaBonusSystem::GetBonusRewardItemData());

  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { HelpPopupUIMgr->OnOpenUI("Help_Rate_Friends"); });
  ButtonOf(ButtonEnum::Button_Bonus_Claim).Click.Add({this, &GachaPartnerSectionUI::OnBonusButton});
  ButtonOf(ButtonEnum::Button_Ad).Click.Add(this, [] { PartnerSummonUIMgr->OnAdGachaPlay(); });
  ButtonExtension::OnAddDelayOnClickEvent(ButtonOf(ButtonEnum::Button_Ad), 1);
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_1"),
                          {this, [] { PartnerSummonUIMgr->OnGachaPlay(Info().Type_1_Count); }});
  GachaView::OnDrawButton(*GetObject().Find("Slot_Type_2"),
                          {this, [] { PartnerSummonUIMgr->OnGachaPlay(Info().Type_2_Count); }});
  AddUI<PartnerSlotMachine>(ObjectOf(GetObjectEnum::Get_Slot_Machine)).OnInit();
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &GachaPartnerSectionUI::OnRefreshUI});
}

void GachaPartnerSectionUI::OnRefreshUI() {
  FillBonus();
  FillAd();
  FillPartnerDraw(*GetObject().Find("Slot_Type_1"), Info().Type_1_Count);
  FillPartnerDraw(*GetObject().Find("Slot_Type_2"), Info().Type_2_Count);
}

void GachaPartnerSectionUI::FillBonus() {
  const PartnerGachaBonusSystem::Progress progress = PartnerGachaBonusSystem::GetProgress();
  const bool isDue = PartnerGachaBonusSystem::IsPossibleBonusClaim();
  ImageOf(ImageEnum::Set_Bonus_Gauge).Fill =
      std::min(static_cast<float>(progress.Now) / static_cast<float>(std::max(progress.Goal, 1)), 1.f);
  TextOf(TextEnum::Set_Bonus_Gauge_Count).SetText(std::to_string(progress.Now) + "/" + std::to_string(progress.Goal));
  ButtonOf(ButtonEnum::Button_Bonus_Claim).Interactable = isDue;
  ImageOf(ImageEnum::Set_Bonus_Gauge).SetBox(isDue ? "bar-green" : "bar-gold");
  ObjectOf(GetObjectEnum::Get_Bonus_New_Icon).SetActive(isDue);
}

void GachaPartnerSectionUI::FillAd() {
  GachaView::FillAd(PetSummonCheckSystem::Films(PartnerSummonKey), ButtonOf(ButtonEnum::Button_Ad),
                    TextOf(TextEnum::Set_Ad_Left));
  ObjectOf(GetObjectEnum::Get_New_Icon_Ad_Layer)
      .SetActive(PetSummonCheckSystem::IsPossiblePartnerAdGacha(PartnerSummonKey));
}

void GachaPartnerSectionUI::OnBonusButton() {
  PartnerGachaBonusSystem::OnClaim();
  OnRefreshUI();
}

}  // namespace Tovalen
