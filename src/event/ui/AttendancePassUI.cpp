#include "common/ui/Alert.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/ShopSTO.h"
#include "engine/ui/Widgets.h"
#include "event/attendance/AttendancePass.h"
#include "progress/MenuEntries.h"
#include "progress/ui/PassLadder.h"
#include "shop/Purchase.h"
#include "shop/PurchaseRecords.h"
#include "shop/ShopInfo.h"

namespace Tovalen {
namespace {

// The pass for each day of play.
class AttendancePassUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Back_Wall_Button, Button_Pass_Purchase, Button_All_Claim)
  WIDGETS(TextEnum, Set_Title, Set_Button_Purchase)
  WIDGETS(ImageEnum, Set_Banner)
  WIDGETS(SlotContentEnum, Slot_Content_Reward)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  void OnRefreshUI();  // each second: midnight may pass while it is open
  void OnPurchaseButton();

  PassLadder ladder;
};

Screen<AttendancePassUIManager> AttendancePassUIMgr{"AttendancePassUI"};

constexpr std::string_view Entry = "Event_Attendance_Pass";

std::string CurrentKey() {
  return AttendancePassInfoSystem::GetCurrentAttendancePassShopKey();
}

void AttendancePassUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile(Entry, &AttendancePassCheckSystem::IsMainIconVisible);
  MenuEntrySystem::DotWhile(Entry, &AttendancePassCheckSystem::HasAnyClaimableReward, DotFor::Gift);
}

void AttendancePassUIManager::OnInit() {
  ButtonOf(ButtonEnum::Back_Wall_Button).Click.Add({this, &AttendancePassUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Pass_Purchase).Click.Add({this, &AttendancePassUIManager::OnPurchaseButton});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add(this, [this] {
    if (!AttendancePassRecordSystem::OnClaimAll()) return;
    OnRefreshUI();
    ladder.ScrollToNext();
  });
  ladder.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), [this](const std::string& day, size_t) {
    if (AttendancePassRecordSystem::OnClaimDay(day)) OnRefreshUI();
  });
  UpdateWhileShown(GetObject(), 1, {this, &AttendancePassUIManager::OnRefreshUI});
}

void AttendancePassUIManager::OnOpenUI() {
  if (!AttendancePassCheckSystem::IsPlayEvent()) return Alert::FlowNotice::Key("Lang_Default_UI_Content_Finish");
  OnRefreshUI();
  ladder.ScrollToNext();
  ShowScreen({this, &AttendancePassUIManager::OnCloseUI});
}

void AttendancePassUIManager::OnCloseUI() {
  HideScreen({this, &AttendancePassUIManager::OnCloseUI});
}

void AttendancePassUIManager::OnRefreshUI() {
  AttendancePassRecordSystem::OnSetNewDayAttendance();
  const std::string key = CurrentKey();
  const ShopAttendancePassInfo& pass = ShopSTO::GetInstance().ShopAttendancePassInfoDic.at(key);
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(pass.Name_Language_Key));
  ImageOf(ImageEnum::Set_Banner).SetPicture(pass.Banner_Address);
  const bool isForSale = !PurchaseCheckSystem::IsPurchased(key);
  ButtonOf(ButtonEnum::Button_Pass_Purchase).GetObject().SetActive(isForSale);
  if (isForSale) TextOf(TextEnum::Set_Button_Purchase).SetText(PurchasePriceTextSystem::GetPriceText(key));
  ladder.Show(AttendancePassCheckSystem::Claims(key), GetWord::Key("Lang_Attendance_Pass_UI_Notice_Term"),
              [](const ClaimStep& day) { return AttendancePassInfoSystem::IsSpecial(day.Key); });
  ButtonOf(ButtonEnum::Button_All_Claim).Interactable = AttendancePassCheckSystem::HasAnyClaimableReward();
}

void AttendancePassUIManager::OnPurchaseButton() {
  const std::string key = CurrentKey();
  if (key.empty() || PurchaseCheckSystem::IsPurchased(key)) return;
  PurchaseManager::GetInstance().OnPurchase(key, {this, [this] {
                                                    Alert::FlowNotice::Key("Lang_Attendance_Pass_UI_Alert_Purchase");
                                                    OnRefreshUI();
                                                    ladder.DropLocks();
                                                  }});
}

}  // namespace
}  // namespace Tovalen
