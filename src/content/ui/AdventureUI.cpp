#include "content/ui/AdventureUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/Adventure.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/AdventureSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "item/ItemInventory.h"
#include "item/Price.h"
#include "stage/StageProgress.h"

namespace Tovalen {

Screen<AdventureUIManager> AdventureUIMgr{"AdventureUI"};

namespace {

using Info = AdventureInfoSystem;
using Check = AdventureCheckSystem;
using Record = AdventureRecordSystem;

const AdventureSettingInfo& Setting() {
  return AdventureSTO::GetInstance().AdventureSetting;
}

}  // namespace

void AdventurePointSlotUIEntity::OnUpdateUI(const std::string& infoKey, float mapHeight) {
  constexpr Vec2 middle{240, 150};
  constexpr float drawnHeight = 1920;
  InfoKey = GetObject().Name = infoKey;
  const AdventureInfo& info = Info::GetAdventureInfo(infoKey);
  const bool isOpen = Check::IsOpenPoint(infoKey);
  const int64_t amount = Record::GetMakeResultAmount(infoKey);
  const bool isFull = isOpen && amount >= Info::GetSlotMakeAmountMax(infoKey);
  UIRect::Of(GetObject())->Offset = Vec2{info.PositionX, info.PositionY * mapHeight / drawnHeight} - middle;
  TextOf(TextEnum::Set_Point_Name).SetText(GetWord::Key(info.Slot_Name));
  TextOf(TextEnum::Set_Point_Name).GetObject().SetActive(info.Is_Use);
  TextOf(TextEnum::Set_Slot_Level)
      .SetText(GetWord::Key("Lang_Default_UI_Level_N", {Record::GetAdventurePointSlotLevel(infoKey)}));
  TextOf(TextEnum::Set_Slot_Level).GetObject().SetActive(isOpen);
  Image& icon = ImageOf(ImageEnum::Set_Point_Icon);
  icon.SetPicture(info.Icon_Address);
  icon.Tint = !info.Is_Use ? Color{0, 0, 0} : isOpen ? Color{} : Color{0x80, 0x80, 0x80};
  ObjectOf(GetObjectEnum::Get_Full).SetActive(isFull);
  ObjectOf(GetObjectEnum::Get_Open).SetActive(isOpen);
  const bool isReached = Check::IsOpenPassStageLevel(infoKey);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(info.Is_Use && !isOpen && !isReached);
  ObjectOf(GetObjectEnum::Get_Fight).SetActive(info.Is_Use && !isOpen && isReached);
  ButtonOf(ButtonEnum::Button_Point).Interactable = info.Is_Use;

  Button& claim = ButtonOf(ButtonEnum::Button_Get_Reward);
  claim.GetObject().SetActive(isOpen);
  claim.SetStyle(amount > 0 ? "green" : "off");  // a press tells why
  ImageOf(ImageEnum::Set_Result_Item_Icon).SetPicture(GetSprite::ItemIcon(info.Produce_Item_Key));
  TextOf(TextEnum::Set_Result_Item_Amount).SetText(GetWord::ShortNumberNoDot(amount));
  const double left = Record::GetMakePlayRemainTimeSeconds(infoKey);
  ImageOf(ImageEnum::Set_Gauge_Fill).Fill = static_cast<float>(1 - left / info.Produce_Seconds);
}

void AdventureUIManager::OnGameStart() {
  ContentInventoryUIManager::DotWhile("Content_Adventure", &Check::IsAdventureSlotStorageFullEvenOne, DotFor::Gift);
}

void AdventureUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Adventure); });
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &AdventureUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Batch_Reward).Click.Add(this, [this] { OnClaim(Info::GetOpenPoints()); });
  ButtonOf(ButtonEnum::Button_Mastery).Click.Add({this, &AdventureUIManager::OnMastery});
  ButtonOf(ButtonEnum::Button_Quick).Click.Add({this, &AdventureUIManager::OnQuick});
  ButtonOf(ButtonEnum::Button_W_Unlock_Close).Click.Add({this, &AdventureUIManager::OnCloseWindowUnlockUI});
  ButtonOf(ButtonEnum::Button_W_Info_Back_Close).Click.Add({this, &AdventureUIManager::OnCloseWindowInfoUI});
  for (const ButtonEnum fight : {ButtonEnum::Button_W_Unlock_Open, ButtonEnum::Button_W_Info_Challenge}) {
    ButtonOf(fight).Click.Add(this, [this] { AdventurePlaySystem::OnEnter(SelectedAdventureInfoKey); });
  }
  ButtonOf(ButtonEnum::Button_W_Info_Result_Get).Click.Add(this, [this] { OnClaim({SelectedAdventureInfoKey}); });
  ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(Setting().Quick_Ticket_Item_Key));
  ImageOf(ImageEnum::Set_Goods_First_Item_Icon).SetPicture(GetSprite::ItemIcon(Setting().Monitor_First_Item_Key));
  ShowItemAmount(TextOf(TextEnum::Set_Goods_First_Item_Amount), Setting().Monitor_First_Item_Key);
  places.Make(
      "AdventurePointSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Map),
      [this](AdventurePointSlotUIEntity& slot) {
        using SlotButton = AdventurePointSlotUIEntity::ButtonEnum;
        slot.ButtonOf(SlotButton::Button_Point).Click.Add(&slot, [this, &slot] { OnPoint(slot.InfoKey); });
        slot.ButtonOf(SlotButton::Button_Get_Reward).Click.Add(&slot, [this, &slot] { OnClaim({slot.InfoKey}); });
      },
      [this](AdventurePointSlotUIEntity& slot, const std::string& key) {
        slot.OnUpdateUI(key, UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_Map))->Size().Y);
      });
  UpdateWhileShown(GetObject(), 1, {this, &AdventureUIManager::OnRefreshUI});
}

void AdventureUIManager::OnOpenUI() {
  if (!Info::GetLock().IsOpenOrTell()) return;
  ShowScreen({this, &AdventureUIManager::OnCloseUI});
  OnRefreshUI();
}

void AdventureUIManager::OnCloseUI() {
  OnCloseWindowUnlockUI();
  OnCloseWindowInfoUI();
  HideScreen({this, &AdventureUIManager::OnCloseUI});
}

Object* AdventureUIManager::FindNextPress() const {
  const std::string next = Info::GetNextFightKey();
  const bool isNext = !next.empty() && SelectedAdventureInfoKey == next;
  if (WindowOf(WindowEnum::Window_Unlock).IsActive()) {
    return &ButtonOf(isNext ? ButtonEnum::Button_W_Unlock_Open : ButtonEnum::Button_W_Unlock_Close).GetObject();
  }
  if (WindowOf(WindowEnum::Window_Info).IsActive()) {
    return &ButtonOf(isNext ? ButtonEnum::Button_W_Info_Challenge : ButtonEnum::Button_W_Info_Back_Close).GetObject();
  }
  if (Check::IsAdventureSlotStorageFullEvenOne()) return &ButtonOf(ButtonEnum::Button_Batch_Reward).GetObject();
  if (next.empty()) return nullptr;
  const auto place = std::ranges::find(places.Slots(), next, &AdventurePointSlotUIEntity::InfoKey);
  return &(*place)->ButtonOf(AdventurePointSlotUIEntity::ButtonEnum::Button_Point).GetObject();
}

void AdventureUIManager::OnRefreshUI() {
  places.Show(AdventureSTO::GetInstance().AdventureInfoDic.Keys());
  const int level = Record::GetAdventureLevel();
  const int64_t exp = Record::GetAdventureExp(), need = Info::GetNeedExp(level);
  const bool isMax = Check::IsAdventureExpLevelMax();
  TextOf(TextEnum::Set_Adventure_Level).SetText(GetWord::Key("Lang_Default_UI_Level_N", {level}));
  Text& count = TextOf(TextEnum::Set_Adventure_Exp_Count);
  isMax ? count.SetText(GetWord::Key("Lang_Default_UI_Max"))
        : count.SetText(need > 0 ? GetWord::ShortNumberNoDot(exp) + "/" + GetWord::ShortNumberNoDot(need)
                                 : "");  // the first goods bring the first level
  ImageOf(ImageEnum::Set_Adventure_Exp_Slider).Fill =
      isMax ? 1 : static_cast<float>(exp) / static_cast<float>(std::max<int64_t>(need, 1));

  const Tries quick = Info::GetQuickPlays();
  const int64_t left = quick.Left() + ItemInventoryRecordSystem::GetItemAmount(quick.Ticket);
  ButtonOf(ButtonEnum::Button_Quick)
      .GetObject()
      .SetActive(Lock{.Switch = FeatureGateEnum::AdventureQuickPlay}.IsOpen());
  ButtonOf(ButtonEnum::Button_Quick).SetStyle(left > 0 && !Info::GetOpenPoints().empty() ? "blue" : "off");
  TextOf(TextEnum::Set_Ticket_Amount).SetText(GetWord::ShortNumberNoDot(left) + "/1");
  ButtonOf(ButtonEnum::Button_Batch_Reward)
      .SetStyle(Check::IsHaveMakeResultItemAmountEvenOne() ? "gold" : "off");  // a press tells why
  if (SelectedAdventureInfoKey.empty()) return;
  Check::IsOpenPoint(SelectedAdventureInfoKey) ? OnRefreshInfo() : OnRefreshUnlock();
}

void AdventureUIManager::OnRefreshInfo() {
  const std::string& key = SelectedAdventureInfoKey;
  const AdventureInfo& info = Info::GetAdventureInfo(key);
  const std::string level =
      std::to_string(Record::GetAdventurePointSlotLevel(key)) + "/" + std::to_string(info.Chapter_Level_Max);
  TextOf(TextEnum::Set_W_Info_Slot_Level).SetText(GetWord::Key("Lang_Default_UI_Level_N", {level}));
  TextOf(TextEnum::Set_W_Info_Result_Role_Value_0).SetText(GetDateTime::GetSecondsToHms(info.Produce_Seconds));
  TextOf(TextEnum::Set_W_Info_Result_Role_Value_1)
      .SetText(GetWord::ShortNumberNoDot(Info::GetSlotMakePerOneItemAmount(key)));
  TextOf(TextEnum::Set_W_Info_Result_Role_Value_2).SetText(GetWord::ShortNumberNoDot(Info::GetSlotMakeAmountMax(key)));
  TextOf(TextEnum::Set_W_Info_Result_Role_Value_3).SetText(GetWord::ShortNumberNoDot(Record::GetMakeResultAmount(key)));
  const bool isMax = Check::IsAdventurePointSlotLevelMax(key);
  ButtonOf(ButtonEnum::Button_W_Info_Challenge).GetObject().SetActive(!isMax);
  ObjectOf(GetObjectEnum::Get_W_Info_Max_Layer).SetActive(isMax);
  ButtonOf(ButtonEnum::Button_W_Info_Result_Get).SetStyle(Record::GetMakeResultAmount(key) > 0 ? "gold" : "off");
}

void AdventureUIManager::OnRefreshUnlock() {
  const AdventureInfo& info = Info::GetAdventureInfo(SelectedAdventureInfoKey);
  const ItemAmounts needs{info.Open_Slot_Item_Key, info.Open_Slot_Item_Amount};
  TextOf(TextEnum::Set_W_Unlock_Price).SetText(Price::Text(needs));
  TextOf(TextEnum::Set_W_Unlock_Price).GetObject().SetActive(info.Open_Slot_Item_Amount > 0);
  ButtonOf(ButtonEnum::Button_W_Unlock_Open).SetStyle(ItemInventoryCheckSystem::IsEnoughItem(needs) ? "gold" : "off");
}

void AdventureUIManager::OnPoint(const std::string& infoKey) {
  if (Check::IsOpenPoint(infoKey)) return OnOpenWindowInfoUI(infoKey);
  if (StageCheckSystem::LockUntil(Info::GetAdventureInfo(infoKey).Open_Stage_Level).IsOpenOrTell()) {
    OnOpenWindowUnlockUI(infoKey);
  }
}

void AdventureUIManager::OnOpenWindowUnlockUI(const std::string& infoKey) {
  SelectedAdventureInfoKey = infoKey;
  const AdventureInfo& info = Info::GetAdventureInfo(infoKey);
  ImageOf(ImageEnum::Set_W_Unlock_Point_Icon).SetPicture(info.Icon_Address);
  TextOf(TextEnum::Set_W_Unlock_Point_Name).SetText(GetWord::Key(info.Slot_Name));
  OnRefreshUnlock();
  ShowWindow(WindowEnum::Window_Unlock, {this, &AdventureUIManager::OnCloseWindowUnlockUI});
}

void AdventureUIManager::OnCloseWindowUnlockUI() {
  HideWindow(WindowEnum::Window_Unlock, {this, &AdventureUIManager::OnCloseWindowUnlockUI});
}

void AdventureUIManager::OnOpenWindowInfoUI(const std::string& infoKey) {
  SelectedAdventureInfoKey = infoKey;
  const AdventureInfo& info = Info::GetAdventureInfo(infoKey);
  TextOf(TextEnum::Set_W_Info_Slot_Name).SetText(GetWord::Key(info.Slot_Name));
  TextOf(TextEnum::Set_W_Info_Slot_Description).SetText(GetWord::Key(info.Slot_Description));
  ImageOf(ImageEnum::Set_W_Info_Point_Icon).SetPicture(info.Icon_Address);
  for (const ImageEnum icon : {ImageEnum::Set_W_Info_Result_Item_Icon_1, ImageEnum::Set_W_Info_Result_Item_Icon_2,
                               ImageEnum::Set_W_Info_Result_Item_Icon_3}) {
    ImageOf(icon).SetPicture(GetSprite::ItemIcon(info.Produce_Item_Key));
  }
  OnRefreshInfo();
  ShowWindow(WindowEnum::Window_Info, {this, &AdventureUIManager::OnCloseWindowInfoUI});
}

void AdventureUIManager::OnCloseWindowInfoUI() {
  HideWindow(WindowEnum::Window_Info, {this, &AdventureUIManager::OnCloseWindowInfoUI});
}

void AdventureUIManager::OnClaim(const std::vector<std::string>& infoKeys) {
  if (infoKeys.empty()) return Alert::FlowNotice::Key("Lang_Adventure_UI_Alert_First_Clear");
  if (!Record::OnClaim(infoKeys)) Alert::FlowNotice::Key("Lang_Adventure_UI_Alert_Nothing_Made");
  OnRefreshUI();
}

void AdventureUIManager::OnQuick() {
  const ItemAmounts goods = Info::GetAdventureQuickPlayRewardItemData();
  if (goods.empty()) return Alert::FlowNotice::Key("Lang_Adventure_UI_Alert_First_Clear");
  if (!Price::CanPay(Info::GetQuickPlays().Price())) return;
  if (!isFirstQuickPlay) return OnQuickAccepted();
  std::string list;
  for (const ItemInventoryStruct& item : goods) {
    list += (list.empty() ? "<picture=" : "  <picture=") + GetSprite::ItemIcon(item.ItemKey) + "> " +
            GetWord::ShortNumberNoDot(item.Amount);
  }
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_Adventure_UI_Notice_Quick", {list}),
                           {this, &AdventureUIManager::OnQuickAccepted}, GetWord::Key("Lang_Adventure_UI_Quick_Claim"));
}

void AdventureUIManager::OnQuickAccepted() {
  isFirstQuickPlay = false;
  Record::OnQuickPlay();
  OnRefreshUI();
}

void AdventureUIManager::OnMastery() {
  OnCloseUI();
  ContentInventoryUIMgr->OnCloseUI();
  AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Mastery);
}

}  // namespace Tovalen
