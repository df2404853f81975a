#include "item/ui/ItemUseInfoPopupUI.h"

#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"

namespace Tovalen {

Screen<ItemUseInfoPopupUIManager> ItemUseInfoPopupUIMgr{"ItemUseInfoPopupUI"};

namespace {

using Way = ItemUseSystem::Way;
using Content = ItemUseSystem::Content;

// Costumes also say what they give.
LiveText DescriptionOf(const std::string& itemKey) {
  const ItemKind& kind = ItemManager::GetInstance().KindSys.GetKind(itemKey);
  if (kind.Describe) return kind.Describe(itemKey);
  const std::string statKey = kind.GetStatKey ? kind.GetStatKey(itemKey) : "";
  if (statKey.empty()) return GetWord::ItemDescription(itemKey);
  return LiveText::Of([itemKey, statKey] {
    return GetWord::ItemDescription(itemKey) + "\n<color=#ffd6a9>" +
           StatInfoSystem::GetStatEffectTextFromFirstStatAndNoCalculation(statKey) + "</color>";
  });
}

LiveText WayText(const std::string& itemKey) {
  const int64_t need = ItemUseSystem::GetNeedAmount(itemKey);
  switch (ItemUseSystem::GetWay(itemKey)) {
    case Way::Draw:
      return need > 1 ? GetWord::Key("Lang_Item_Use_Info_Popup_UI_Join_Draw", {need})
                      : GetWord::Key("Lang_Item_Use_Info_Popup_UI_Draw");
    case Way::Choose:
      return GetWord::Key("Lang_Item_Use_Info_Popup_UI_Choose");
    case Way::All:
      return GetWord::Key("Lang_Item_Use_Info_Popup_UI_All");
    case Way::Join:
      return GetWord::Key("Lang_Item_Use_Info_Popup_UI_Join", {need});
    case Way::None:
      break;
  }
  return {};
}

// The help that tells the chances of a box; blank where there is none.
std::string RateHelpKey(std::string_view itemKey) {
  for (const auto& [key, help] : HelpSTO::GetInstance().HelpRateInfoDic) {
    if (help.Random_Box_Item_Key == itemKey) return key;
  }
  return "";
}

}  // namespace

void ItemUseInfoPopupUIManager::OnInit() {
  const auto bind = [this](ButtonEnum button, const Action& action) { ButtonOf(button).Click.Add(action); };
  bind(ButtonEnum::Close_Button, {this, &ItemUseInfoPopupUIManager::OnCloseUI});
  bind(ButtonEnum::Button_Guide, {this, [this] { Alert::Help::Key(RateHelpKey(selectedItemKey)); }});
  bind(ButtonEnum::Button_Amount_Down, {this, [this] { OnMoveAmount(-1); }});
  bind(ButtonEnum::Button_Amount_Up, {this, [this] { OnMoveAmount(1); }});
  bind(ButtonEnum::Button_Use, {this, &ItemUseInfoPopupUIManager::OnUseButton});
  ButtonExtension::OnAddButtonRepeat(ButtonOf(ButtonEnum::Button_Amount_Down));
  ButtonExtension::OnAddButtonRepeat(ButtonOf(ButtonEnum::Button_Amount_Up));
  ObjectOf(GetObjectEnum::Get_Amount_Slider)
      .Get<Slider>()
      ->Changed.Add({this, &ItemUseInfoPopupUIManager::OnAmountChange});
  UpdateWhileShown(GetObject(), 1, {this, &ItemUseInfoPopupUIManager::OnRefreshOwned});  // the fight goes on
  rewards.Make(
      "ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Rewards), nullptr,
      [this](UIBase& slot, const Content& content) {
        Kit::Item item = Kit::ItemOf(content.Item.ItemKey, content.Item.Amount);
        item.IsChosen = !content.RewardKey.empty() && content.RewardKey == chosenRewardKey;
        Kit::Fill(slot.GetObject(), item);
        slot.GetObject().Find("Item_Button")->Get<Button>()->Click.Replace(this, [this, key = content.RewardKey] {
          OnChoose(key);
        });
      });
}

void ItemUseInfoPopupUIManager::OnOpenUI(const std::string& itemKey, bool isShowUseOption) {
  if (itemKey.empty()) return;  // what takes no ticket, or pays nothing, has none to tell of
  if (!ItemUseSystem::IsRoomForContents(itemKey)) return;
  selectedItemKey = itemKey;
  chosenRewardKey.clear();
  canUse = isShowUseOption && ItemUseSystem::GetWay(itemKey) != Way::None;
  OnRefreshUI();
  ShowPopup({this, &ItemUseInfoPopupUIManager::OnCloseUI});
}

void ItemUseInfoPopupUIManager::OnCloseUI() {
  HidePopup({this, &ItemUseInfoPopupUIManager::OnCloseUI});
}

void ItemUseInfoPopupUIManager::OnRefreshOwned() {
  Kit::Fill(*GetObject().Find("Slot_Item"),
            Kit::ItemOf(selectedItemKey, ItemInventoryRecordSystem::GetItemAmount(selectedItemKey)));
}

void ItemUseInfoPopupUIManager::OnRefreshUI() {
  OnRefreshOwned();
  TextOf(TextEnum::Set_Name).SetText(GetWord::ItemName(selectedItemKey));
  TextOf(TextEnum::Set_Description).SetText(DescriptionOf(selectedItemKey));
  ObjectOf(GetObjectEnum::Get_Use_Layer).SetActive(canUse);
  if (!canUse) return;

  TextOf(TextEnum::Set_Way).SetText(WayText(selectedItemKey));
  ButtonOf(ButtonEnum::Button_Guide).GetObject().SetActive(!RateHelpKey(selectedItemKey).empty());
  rewards.Show(ItemUseSystem::GetContents(selectedItemKey));
  const int64_t most = ItemUseSystem::GetMostTimes(selectedItemKey);
  const bool isAmountFree = most > 1 && ItemUseSystem::GetWay(selectedItemKey) != Way::All;
  ObjectOf(GetObjectEnum::Get_Amount_Layer).SetActive(isAmountFree);
  amount = most;
  if (isAmountFree) {
    Slider& slider = *ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>();
    slider.SetRange(1, static_cast<float>(most));
    slider.SetValue(static_cast<float>(most));
  }
  OnAmountChange();
}

Object* ItemUseInfoPopupUIManager::FindNextPress() const {
  if (!canUse || amount < 1 || rewards.Rows().empty()) return nullptr;
  const bool isToChoose = ItemUseSystem::GetWay(selectedItemKey) == Way::Choose && chosenRewardKey.empty();
  return isToChoose ? rewards.Slots().front()->GetObject().Find("Item_Button")
                    : &ButtonOf(ButtonEnum::Button_Use).GetObject();
}

void ItemUseInfoPopupUIManager::OnMoveAmount(int64_t by) {
  ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>()->SetValue(static_cast<float>(amount + by));
}

void ItemUseInfoPopupUIManager::OnAmountChange() {
  const Slider& slider = *ObjectOf(GetObjectEnum::Get_Amount_Slider).Get<Slider>();
  if (ObjectOf(GetObjectEnum::Get_Amount_Layer).IsActive()) amount = std::llround(slider.Value());
  ButtonOf(ButtonEnum::Button_Use).Interactable = amount > 0;
  const int64_t need = ItemUseSystem::GetNeedAmount(selectedItemKey);
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(selectedItemKey);
  TextOf(TextEnum::Set_Use).SetText(LiveText::Of([times = amount, need, owned] {
    if (times < 1) return FormatNumber(owned, "#,##0") + " / " + FormatNumber(need, "#,##0");
    return GetWord::Key("Lang_Default_UI_Use") + " ×" + FormatNumber(times, "#,##0");
  }));
}

void ItemUseInfoPopupUIManager::OnChoose(const std::string& rewardKey) {
  if (rewardKey.empty()) return;
  chosenRewardKey = rewardKey;
  rewards.Refresh();
}

void ItemUseInfoPopupUIManager::OnUseButton() {
  if (!ItemUseSystem::OnUse(selectedItemKey, amount, chosenRewardKey)) return;
  chosenRewardKey.clear();
  if (ItemUseSystem::GetMostTimes(selectedItemKey) < 1) return OnCloseUI();
  OnRefreshUI();
}

void Alert::ItemInfo::WhenPressed(Object& itemSlot, const std::string& itemKey) {
  Button& picture = *itemSlot.Find("Item_Button")->Get<Button>();
  picture.Enabled = !itemKey.empty();
  picture.Click.Replace(&picture, [itemKey] { Key(itemKey); });
}

}  // namespace Tovalen
