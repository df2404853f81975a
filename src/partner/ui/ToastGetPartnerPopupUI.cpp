#include "partner/ui/ToastGetPartnerPopupUI.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/WhenFree.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"

namespace Tovalen {

Screen<ToastGetPartnerPopupUIManager> ToastGetPartnerPopupUIMgr{"ToastGetPartnerPopupUI"};

namespace {

std::deque<std::string>& NewPartners() {
  return DataManager::GetInstance().PartnerContainerUseData->ShowPartnerQueueList;
}

}  // namespace

void ToastGetPartnerPopupUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ToastGetPartnerPopupUIManager::OnNextOrClose});
}

void ToastGetPartnerPopupUIManager::OnOpenWhenFree() {
  WhenFree::Open({this, &ToastGetPartnerPopupUIManager::OnOpenUI});
}

void ToastGetPartnerPopupUIManager::OnOpenUI() {
  if (NewPartners().empty()) return;
  const std::string key = std::move(NewPartners().front());
  NewPartners().pop_front();
  const PartnerInfo* info = PartnerSTO::GetInstance().PartnerInfoDic.Find(key);
  ImageOf(ImageEnum::Set_Partner).SetPicture(GetSprite::ItemIcon(key));
  TextOf(TextEnum::Set_Partner_Name).SetText(GetWord::ItemName(key));
  TextOf(TextEnum::Set_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(key));
  Kit::SetStars(ObjectOf(GetObjectEnum::Get_Stars), info ? info->Start_Star_Tier : 0);
  ShowPopup({this, &ToastGetPartnerPopupUIManager::OnCloseUI});
  PlaySound("Sound_Partner_Piece_20");
}

void ToastGetPartnerPopupUIManager::OnNextOrClose() {
  NewPartners().empty() ? OnCloseUI() : OnOpenUI();
}

void ToastGetPartnerPopupUIManager::OnCloseUI() {
  if (IsOpenUI()) UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  HidePopup({this, &ToastGetPartnerPopupUIManager::OnCloseUI});
}

}  // namespace Tovalen
