#include <numeric>

#include "common/GetDateTime.h"
#include "common/Period.h"
#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "content/MissionQuest.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/MissionQuestSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/RewardRow.h"
#include "partner/ui/PartnerView.h"

namespace Tovalen {
namespace {

class MissionQuestSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Reset, Button_Play, Button_Claim)
  WIDGETS(TextEnum, Set_Mission_Title, Set_Reset_Ticket_Amount, Set_Remain_Timer, Set_Lock_Condition)
  WIDGETS(ImageEnum, Set_Title_Image)
  WIDGETS(SlotContentEnum, Slot_Content_Reward, Slot_Content_Seat)
  WIDGETS(GetObjectEnum, Get_Wait_Layer, Get_Clear_Layer, Get_Lock_Layer, Get_Timer, Get_Light, Get_Rays)

  int SlotNumber = 0;

  void OnInit();
  void OnUpdateUI(int slotNumber);

 private:
  struct Seat {
    int Stars;
    std::string PartnerKey;  // who went; blank: nobody yet
  };

  void ShowSheet(MissionQuestState state);
  void ShowOrder(const MissionQuestOrderInfo& order, MissionQuestState state);

  RewardRow rewards;
  SlotList<UIBase, Seat> seats;
};

class MissionQuestPartnerSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Select)
  WIDGETS(GetObjectEnum, Get_Selected)

  std::string PartnerKey;
};

// The board of errands, and who goes on one of them.
class MissionQuestUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Guide, Button_Close, Button_Auto_Select, Button_Mission_Start, Button_W_Mission_Info_Close)
  WIDGETS(TextEnum, Set_Reset_Timer, Set_W_Mission_Info_Title, Set_W_Mission_Info_Selected_Count, Set_Need)
  WIDGETS(WindowEnum, Window_Mission_Info)
  WIDGETS(SlotContentEnum, Slot_Content_List, Slot_Content_Partner_List)
  WIDGETS(GetObjectEnum, Get_Partner_Scroll_View)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void MakeOrders();
  void MakePartners();
  void OnRefreshListUI();
  void OnResetButton(int slotNumber);
  void PinAnew(Object& sheet);
  void OnOpenMissionInfoWindow(int slotNumber);
  void OnCloseMissionInfoWindow();
  void OnRefreshMissionInfo();
  void OnSelect(const std::string& partnerKey);
  void OnAutoSelect();
  void OnMissionStart();
  size_t NeededPartners() const;

  ObscuredInt shownDay;
  int selectedSlot = 0;
  std::vector<std::string> selectedPartners;
  SlotList<MissionQuestSlotUIEntity, int> orders;
  SlotList<MissionQuestPartnerSlotUIEntity, std::string> partners;
};

Screen<MissionQuestUIManager> MissionQuestUIMgr{"MissionQuestUI"};

using Info = MissionQuestInfoSystem;
using Record = MissionQuestRecordSystem;

constexpr Color Asleep{110, 110, 120};

void MissionQuestSlotUIEntity::OnInit() {
  constexpr float size = 98;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
  seats.Make(
      "MissionQuestSeatSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Seat), [](UIBase&) {},
      [](UIBase& slot, const Seat& seat) {
        Object& object = slot.GetObject();
        object.Find("Get_Free")->SetActive(seat.PartnerKey.empty());
        object.Find("Get_Taken")->SetActive(!seat.PartnerKey.empty());
        object.Find("Set_Stars")->Get<Text>()->SetText(std::to_string(seat.Stars));
        if (!seat.PartnerKey.empty()) {
          object.Find("Set_Face")->Get<Image>()->SetPicture(GetSprite::ItemIcon(seat.PartnerKey));
        }
      });
}

void MissionQuestSlotUIEntity::OnUpdateUI(int slotNumber) {
  using enum MissionQuestState;
  SlotNumber = slotNumber;
  const MissionQuestState state = Info::GetState(slotNumber);
  ShowSheet(state);
  if (const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(slotNumber)) ShowOrder(*order, state);
  TextOf(TextEnum::Set_Reset_Ticket_Amount)
      .SetText(GetWord::ShortNumberNoDot(Info::GetTotalResetResourceAmount()) + "/1");
  ButtonOf(ButtonEnum::Button_Reset).GetObject().SetActive(state == Idle);
  ButtonOf(ButtonEnum::Button_Reset).SetStyle(MissionQuestCheckSystem::CanResetSlot(slotNumber) ? "blue" : "off");
  ButtonOf(ButtonEnum::Button_Play).GetObject().SetActive(state == Idle);
  ButtonOf(ButtonEnum::Button_Claim).GetObject().SetActive(state == Complete);
  ObjectOf(GetObjectEnum::Get_Wait_Layer).SetActive(state == Playing);
  ObjectOf(GetObjectEnum::Get_Timer).SetActive(state == Playing || state == Idle);
  ObjectOf(GetObjectEnum::Get_Clear_Layer).SetActive(state == ClearedToday);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(state == Locked);
  SlotContentOf(SlotContentEnum::Slot_Content_Seat).SetActive(state != Locked);
  SlotContentOf(SlotContentEnum::Slot_Content_Reward).SetActive(state != Locked);
  if (state != Locked) return;
  const int level =
      MissionQuestSTO::GetInstance().MissionQuestInfoList[static_cast<size_t>(slotNumber)].Open_Class_Level_Condition;
  TextOf(TextEnum::Set_Lock_Condition).SetText(Lock{.Class = level}.Sign());
}

// One colour for each place, and grey for what is locked or over.
void MissionQuestSlotUIEntity::ShowSheet(MissionQuestState state) {
  using enum MissionQuestState;
  constexpr int colors = 5, grey = colors + 1;
  const int shown = state == Locked || state == ClearedToday ? grey : SlotNumber % colors + 1;
  for (int sheet = 1; sheet <= grey; ++sheet) {
    Object& paper = *GetObject().Find("Sheet_" + std::to_string(sheet));
    paper.SetActive(sheet == shown);
    paper.Find("Rim")->SetActive(state == Complete);
  }
  ObjectOf(GetObjectEnum::Get_Light).SetActive(state == Complete);
  ObjectOf(GetObjectEnum::Get_Rays).SetActive(state == Complete);
}

void MissionQuestSlotUIEntity::ShowOrder(const MissionQuestOrderInfo& order, MissionQuestState state) {
  const bool isAway = state == MissionQuestState::Playing;
  const double seconds = isAway ? Info::GetRemainSeconds(SlotNumber) : order.Mission_Time_Seconds;
  TextOf(TextEnum::Set_Mission_Title).SetText(GetWord::Key(order.Mission_Name_Language_Key));
  TextOf(TextEnum::Set_Remain_Timer).SetText(GetDateTime::GetSecondsToDayHmsOrHms(seconds));
  ImageOf(ImageEnum::Set_Title_Image).SetPicture(order.Icon_Address);
  ImageOf(ImageEnum::Set_Title_Image).Tint = state == MissionQuestState::Locked ? Asleep : Color();
  ObjectOf(GetObjectEnum::Get_Wait_Layer).Get<Image>()->Fill =
      static_cast<float>(1 - seconds / order.Mission_Time_Seconds);
  rewards.Show(ItemPackSystem::GetItemPackList(order.Mission_Reward_Pack_Key));
  const std::vector<std::string>& gone =
      GetData::PlayerContentData().MissionQuestPlayList[static_cast<size_t>(SlotNumber)].PlayPartnerKeyList;
  std::vector<Seat> needed(static_cast<size_t>(order.Partner_Need_Amount), {order.Partner_Need_Star_Tier, ""});
  for (size_t i = 0; i < std::min(needed.size(), gone.size()); ++i) needed[i].PartnerKey = gone[i];
  seats.Show(std::move(needed));
}

void MissionQuestUIManager::OnGameStart() {
  ContentInventoryUIManager::SayOf("Content_Mission_Quest", []() -> std::string {
    const bool isBack = MissionQuestCheckSystem::IsAnyComplete();
    return isBack ? "<picture=🎁> " + GetWord::Key("Lang_Default_UI_Claim") : "";
  });
  ContentInventoryUIManager::DotWhile("Content_Mission_Quest", &MissionQuestCheckSystem::IsAnyComplete, DotFor::Gift);
  ContentInventoryUIManager::DotWhile("Content_Mission_Quest", &MissionQuestCheckSystem::CanStartAny);
}

void MissionQuestUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &MissionQuestUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Mission_Quest); });
  ButtonOf(ButtonEnum::Button_Auto_Select).Click.Add({this, &MissionQuestUIManager::OnAutoSelect});
  ButtonOf(ButtonEnum::Button_Mission_Start).Click.Add({this, &MissionQuestUIManager::OnMissionStart});
  ButtonOf(ButtonEnum::Button_W_Mission_Info_Close).Click.Add({this, &MissionQuestUIManager::OnCloseMissionInfoWindow});
  MakeOrders();
  MakePartners();
  UpdateWhileShown(GetObject(), 1, {this, &MissionQuestUIManager::OnRefreshListUI});
}

void MissionQuestUIManager::MakeOrders() {
  using Slot = MissionQuestSlotUIEntity;
  orders.Make(
      "MissionQuestSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](Slot& slot) {
        slot.OnInit();
        slot.ButtonOf(Slot::ButtonEnum::Button_Play).Click.Add(&slot, [this, &slot] {
          OnOpenMissionInfoWindow(slot.SlotNumber);
        });
        slot.ButtonOf(Slot::ButtonEnum::Button_Claim).Click.Add(&slot, [this, &slot] {
          Record::OnClaim(slot.SlotNumber);
          OnRefreshListUI();
        });
        slot.ButtonOf(Slot::ButtonEnum::Button_Reset).Click.Add(&slot, [this, &slot] {
          OnResetButton(slot.SlotNumber);
        });
      },
      [](Slot& slot, int number) { slot.OnUpdateUI(number); });
}

void MissionQuestUIManager::MakePartners() {
  partners.Make(
      "MissionQuestPartnerSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Partner_List),
      [this](MissionQuestPartnerSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(MissionQuestPartnerSlotUIEntity::ButtonEnum::Button_Select);
        button.Click.Add(&slot, [this, &slot] { OnSelect(slot.PartnerKey); });
      },
      [this](MissionQuestPartnerSlotUIEntity& slot, const std::string& key) {
        slot.PartnerKey = key;
        PartnerView::Fill(slot.GetObject(), key);
        slot.ObjectOf(MissionQuestPartnerSlotUIEntity::GetObjectEnum::Get_Selected)
            .SetActive(std::ranges::find(selectedPartners, key) != selectedPartners.end());
      });
}

void MissionQuestUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Mission_Quest")) return;
  shownDay = 0;
  OnRefreshListUI();
  ShowScreen({this, &MissionQuestUIManager::OnCloseUI});
}

void MissionQuestUIManager::OnCloseUI() {
  OnCloseMissionInfoWindow();
  HideScreen({this, &MissionQuestUIManager::OnCloseUI});
}

Object* MissionQuestUIManager::FindNextPress() const {
  using SlotButton = MissionQuestSlotUIEntity::ButtonEnum;
  if (WindowOf(WindowEnum::Window_Mission_Info).IsActive()) {
    const bool isEnough = selectedPartners.size() == NeededPartners();
    return &ButtonOf(isEnough ? ButtonEnum::Button_Mission_Start : ButtonEnum::Button_Auto_Select).GetObject();
  }
  for (const MissionQuestSlotUIEntity* slot : orders.Slots()) {
    const Button& claim = slot->ButtonOf(SlotButton::Button_Claim);
    if (claim.CanBePressed()) return &claim.GetObject();
  }
  const auto next = std::ranges::find_if(orders.Rows(), &MissionQuestCheckSystem::CanStart);
  if (next == orders.Rows().end()) return nullptr;
  const auto place = static_cast<size_t>(next - orders.Rows().begin());
  return &orders.Slots()[place]->ButtonOf(SlotButton::Button_Play).GetObject();
}

// Each opening brings other errands for what was done on an earlier day, and so does midnight.
void MissionQuestUIManager::OnRefreshListUI() {
  if (Period::Day.Begin(shownDay)) {
    OnCloseMissionInfoWindow();
    Record::OnCheckAndFirstDataSetting();
  }
  std::vector<int> slots(static_cast<size_t>(Info::GetFullSlotCount()));
  std::iota(slots.begin(), slots.end(), 0);
  orders.Show(std::move(slots));
  const auto next = std::ranges::find_if(orders.Rows(), &MissionQuestCheckSystem::CanStart);
  for (MissionQuestSlotUIEntity* slot : orders.Slots()) {
    const bool isNext = next != orders.Rows().end() && slot->SlotNumber == *next;
    slot->ButtonOf(MissionQuestSlotUIEntity::ButtonEnum::Button_Play).SetStyle(isNext ? "gold" : "blue");
  }
  const double left = (Period::Day.GetEnd() - GetDateTime::GetServerTime()).TotalSeconds();
  TextOf(TextEnum::Set_Reset_Timer)
      .SetText(GetWord::Key("Lang_Mission_Quest_UI_Reset_Time", {GetDateTime::GetSecondsToDayHmOrHm(left)}));
}

void MissionQuestUIManager::OnResetButton(int slotNumber) {
  if (!MissionQuestCheckSystem::CanResetSlot(slotNumber)) {
    return Alert::FlowNotice::Key("Lang_Mission_Quest_UI_Reset_Count_Over");
  }
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_Notice_Mission_Reset", {1}),
                           {this,
                            [this, slotNumber] {
                              if (!Record::OnReset(slotNumber)) return;
                              PinAnew(orders.Slots()[static_cast<size_t>(slotNumber)]->GetObject());
                            }},
                           GetWord::Key("Lang_Default_UI_Enter_Button"));
}

// The old sheet falls off, the new one is pinned on with a knock.
void MissionQuestUIManager::PinAnew(Object& sheet) {
  constexpr float depth = 400;
  constexpr double seconds = 0.3;
  const auto fall = [&sheet](double way) {
    sheet.LocalPosition = {0, depth * static_cast<float>(way), 0};
    UIRect::Of(sheet)->Alpha = 1 - static_cast<float>(way);
  };
  Tween::Value(sheet, 0, 1, seconds, fall)
      .SetEase(Ease::InQuad)
      .OnComplete({this, [this, &sheet, fall] {
                     fall(0);
                     OnRefreshListUI();
                     Tween::Punch(sheet, {0.08f, 0.08f, 0}, seconds, 2, 0.5f);
                   }});
}

void MissionQuestUIManager::OnOpenMissionInfoWindow(int slotNumber) {
  if (Info::GetPossiblePartners(slotNumber).empty()) {
    return Alert::FlowNotice::Key("Lang_Mission_Quest_UI_Alert_No_Partner");
  }
  selectedSlot = slotNumber;
  selectedPartners.clear();
  OnRefreshMissionInfo();
  ObjectOf(GetObjectEnum::Get_Partner_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
  ShowWindow(WindowEnum::Window_Mission_Info, {this, &MissionQuestUIManager::OnCloseMissionInfoWindow});
}

void MissionQuestUIManager::OnCloseMissionInfoWindow() {
  HideWindow(WindowEnum::Window_Mission_Info, {this, &MissionQuestUIManager::OnCloseMissionInfoWindow});
}

size_t MissionQuestUIManager::NeededPartners() const {
  const MissionQuestOrderInfo* order = Info::GetMissionQuestOrderInfo(selectedSlot);
  return order ? static_cast<size_t>(order->Partner_Need_Amount) : 0;
}

void MissionQuestUIManager::OnRefreshMissionInfo() {
  const MissionQuestOrderInfo& order = *Info::GetMissionQuestOrderInfo(selectedSlot);
  TextOf(TextEnum::Set_W_Mission_Info_Title).SetText(GetWord::Key(order.Mission_Name_Language_Key));
  TextOf(TextEnum::Set_Need)
      .SetText(GetWord::Key("Lang_Mission_Quest_Slot_UI_Need_N_N",
                            {order.Partner_Need_Amount, order.Partner_Need_Star_Tier}));
  TextOf(TextEnum::Set_W_Mission_Info_Selected_Count)
      .SetText(GetWord::Key("Lang_Mission_Quest_UI_Mission_Selected_Count_N_N",
                            {selectedPartners.size(), order.Partner_Need_Amount}));
  partners.Show(Info::GetPossiblePartners(selectedSlot));
  ButtonOf(ButtonEnum::Button_Mission_Start).SetStyle(selectedPartners.size() == NeededPartners() ? "gold" : "off");
}

void MissionQuestUIManager::OnSelect(const std::string& partnerKey) {
  if (std::erase(selectedPartners, partnerKey) == 0) {
    if (selectedPartners.size() >= NeededPartners()) {
      return Alert::FlowNotice::Key("Lang_Mission_Quest_UI_Alert_Selected_Over");
    }
    selectedPartners.push_back(partnerKey);
  }
  OnRefreshMissionInfo();
}

void MissionQuestUIManager::OnAutoSelect() {
  for (const std::string& partner : Info::GetPossiblePartners(selectedSlot)) {
    if (selectedPartners.size() >= NeededPartners()) break;
    if (std::ranges::find(selectedPartners, partner) == selectedPartners.end()) selectedPartners.push_back(partner);
  }
  OnRefreshMissionInfo();
}

void MissionQuestUIManager::OnMissionStart() {
  if (selectedPartners.size() < NeededPartners()) {
    return Alert::FlowNotice::Key("Lang_Mission_Quest_UI_Not_Ready_Partner");
  }
  if (Record::OnStart(selectedSlot, selectedPartners)) OnCloseMissionInfoWindow();
  OnRefreshListUI();
}

}  // namespace
}  // namespace Tovalen
