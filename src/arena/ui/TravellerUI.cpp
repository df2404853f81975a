#include "arena/ui/TravellerUI.h"

#include "arena/Travellers.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "engine/AsWritten.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "skin/Skin.h"

namespace Tovalen {

Screen<TravellerUIManager> TravellerUIMgr{"TravellerUI"};

void TravellerUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &TravellerUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Duel).Click.Add(this, [this] { TravellerSystem::OnDuel(player); });
  partners.Make(
      "ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Partner), {},
      [](UIBase& slot, const std::string& partnerKey) { Kit::Fill(slot.GetObject(), Kit::ItemOf(partnerKey)); });
}

void TravellerUIManager::OnOpenUI(const EventArenaOpponentCandidateData& who) {
  player = who;
  const std::string sign = ClassChallengeInfoSystem::GetClassIconSprite(player.ClassLevel);
  ImageOf(ImageEnum::Set_Class_Icon).SetPicture(sign);
  ImageOf(ImageEnum::Set_Class_Icon).GetObject().SetActive(!sign.empty());
  ObjectOf(GetObjectEnum::Get_Person).Get<FighterView>()->Picture =
      SkinInfoSystem::PictureOf(player.Look.SkinItemKey, player.Look.WeaponItemKey);
  TextOf(TextEnum::Set_Name).SetText(AsWritten(player.DisplayName));
  TextOf(TextEnum::Set_Talk).SetText(TravellerSystem::GetGreeting());
  TextOf(TextEnum::Set_Class).SetText(ClassChallengeInfoSystem::GetClassName(player.ClassLevel));
  TextOf(TextEnum::Set_Power).SetText(GetWord::ShortNumberBattlePower(player.Combat.battlePower));
  partners.Show(player.PartnerKeys);
  ObjectOf(GetObjectEnum::Get_Partners).SetActive(!player.PartnerKeys.empty());
  ObjectOf(GetObjectEnum::Get_Dot).SetActive(TravellerSystem::IsGiftDue());
  ShowPopup({this, &TravellerUIManager::OnCloseUI});
}

}  // namespace Tovalen
