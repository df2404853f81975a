#include "event/ui/ExchangeUI.h"

#include "common/GetDateTime.h"
#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/TabRow.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "event/Exchange.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

EventScreen<ExchangeUIManager> ExchangeUIMgr{"ExchangeUI", EventEnum::Exchange};

namespace {

using Check = ExchangeCheckSystem;
using Info = ExchangeInfoSystem;

constexpr std::pair<ExchangeCategoryEnum, NewIconObjectEnum> Dots[] = {
    {ExchangeCategoryEnum::Dungeon, NewIconObjectEnum::ExchangeTab_Dungeon},
    {ExchangeCategoryEnum::WorldBoss, NewIconObjectEnum::ExchangeTab_World_Boss},
    {ExchangeCategoryEnum::Partner, NewIconObjectEnum::ExchangeTab_Partner},
    {ExchangeCategoryEnum::MonsterHunt, NewIconObjectEnum::ExchangeTab_Monster_Hunt},
    {ExchangeCategoryEnum::MergeGarden, NewIconObjectEnum::ExchangeTab_Merge_Garden},
    {ExchangeCategoryEnum::SlotMachine, NewIconObjectEnum::ExchangeTab_Slot_Machine},
    {ExchangeCategoryEnum::Diamond, NewIconObjectEnum::ExchangeTab_Diamond},
    {ExchangeCategoryEnum::Arena, NewIconObjectEnum::ExchangeTab_Arena},
};

const EventExchangeCategoryInfo& CategoryOf(const std::string& key) {
  return EventSTO::GetInstance().ExchangeCategoryInfoDic.at(key);
}

const ExchangeInfo& TradeOf(const std::string& key) {
  return EventSTO::GetInstance().ExchangeInfoDic.at(key);
}

LiveText TimeText(const EventExchangeCategoryInfo& category) {
  const DateTime end = Info::GetCategoryRemainTimeTargetDate(category);
  const std::string left =
      GetDateTime::GetSecondsToDayHmsOrHms(std::max(0.0, (end - GetDateTime::GetServerTime()).TotalSeconds()));
  if (category.Reset_Type == ExchangeResetTypeEnum::None || end == category.End_Date_UTC_Time) return left;
  return GetWord::Key("Lang_Exchange_UI_Reset_N", {left});
}

void FillTrade(ExchangeSlot& slot, const std::string& key) {
  const ExchangeInfo& trade = TradeOf(key);
  const int64_t left = Check::GetRemainCount(key);
  const ItemInventoryData gain = ItemPackSystem::GetFirstItemData(trade.Reward_Item_Pack_Key);
  slot.ExchangeKey = key;
  slot.TextOf(ExchangeSlot::TextEnum::Set_Reward_Item_Name).SetText(GetWord::ItemName(gain.ItemKey));
  slot.TextOf(ExchangeSlot::TextEnum::Set_Limit)
      .SetText(GetWord::Key("Lang_Exchange_UI_Exchange_Limit", {left, trade.Exchange_Limit}));
  Kit::Item item = Kit::ItemOf(gain.ItemKey, gain.Amount);
  item.IsClaimed = left < 1;
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), item);
  Object& price = *slot.GetObject().Find("Slot_Price");
  Kit::Fill(price, Kit::Price{.ItemKey = trade.Need_Item_Key, .Amount = trade.Need_Item_Amount});
  if (CategoryOf(trade.Category_Key).Category_Type == ExchangeCategoryEnum::Partner) {  // gathered over days
    const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(trade.Need_Item_Key);
    price.Find("Set_Price")
        ->Get<Text>()
        ->SetText(GetWord::ShortNumber(owned) + "/" + GetWord::ShortNumber(trade.Need_Item_Amount));
  }
  price.Find("Buy_Button")->Get<Button>()->SetStyle(Check::IsPossibleExchange(key) ? "blue" : "off");  // it tells why
}

}  // namespace

void ExchangeUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Event_Exchange", &Check::IsMainIconVisible);
  std::vector<NewIconObjectEnum> tabDots;
  for (const auto& [type, dot] : Dots) {
    AlarmManager::LightWhile(dot, [type] { return Check::IsPossibleExchangeEvenOne(type); });
    tabDots.push_back(dot);
  }
  AlarmManager::LightWithAny(NewIconObjectEnum::MainIconEventExchange, tabDots);
}

void ExchangeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Event_Exchange); });
  ButtonOf(ButtonEnum::Button_Need_Item_Info).Click.Add(this, [this] {
    Alert::ItemInfo::Key(CategoryOf(GetTabs().Chosen().Key).Main_Need_Item_Key);
  });
  GetTabs().Changed.Add({this, &ExchangeUIManager::ShowCategory});
  trades.Make(
      "ExchangeItemSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ExchangeSlot& slot) {
        Object& object = slot.GetObject();
        object.Find("Slot_Price")->Find("Buy_Button")->Get<Button>()->Click.Add(&slot, [this, &slot] {
          OnExchangeButton(slot.ExchangeKey);
        });
        object.Find("Slot_Item")->Find("Item_Button")->Get<Button>()->Click.Add(&slot, [&slot] {
          Alert::ItemInfo::Key(ItemPackSystem::GetFirstItemKey(TradeOf(slot.ExchangeKey).Reward_Item_Pack_Key));
        });
      },
      &FillTrade);
  UpdateWhileShown(GetObject(), 1, {this, &ExchangeUIManager::OnCheckCategories});
}

bool ExchangeUIManager::IsDue() {
  return std::ranges::any_of(Dots, [](const auto& dot) { return Check::IsPossibleExchangeEvenOne(dot.first); });
}

TabRow& ExchangeUIManager::GetTabs() const {
  return TabRow::In(ObjectOf(GetObjectEnum::Get_Tabs));
}

void ExchangeUIManager::OnOpenUI(ExchangeCategoryEnum preferredType) {
  if (!Check::IsMainIconVisible()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  EventPage::OnOpenUI();
  const std::string preferred = Info::GetActiveCategoryKeyByType(preferredType);
  GetTabs().Choose(preferred.empty() ? categories.front() : preferred);
  Object& tabs = GetTabs().GetObject();
  tabs.GetInParents<ScrollView>()->Show(*tabs.Find(GetTabs().Chosen().Key));
  ShowCategory();
}

void ExchangeUIManager::OnRefreshUI() {
  Kit::Countdown::Of(TextOf(TextEnum::Set_Remain_Time)).Stop();  // the category has its own time
  ShowTabs();
}

void ExchangeUIManager::ShowTabs() {
  categories = Info::GetActiveCategoryList();
  if (categories.empty()) return;
  std::vector<Tab> tabs;
  for (const std::string& key : categories) {
    const EventExchangeCategoryInfo& category = CategoryOf(key);
    tabs.push_back(
        {.Key = key,
         .Name = GetWord::Key(category.Tab_Name_Language_Key),
         .Picture = category.Main_Need_Item_Key,
         .Dot = std::ranges::find(Dots, category.Category_Type, [](const auto& dot) { return dot.first; })->second});
  }
  GetTabs().Show(std::move(tabs));
  ObjectOf(GetObjectEnum::Get_Tabs).Parent()->SetActive(categories.size() > 1);
  ShowCategory();
}

void ExchangeUIManager::ShowCategory() {
  const EventExchangeCategoryInfo& category = CategoryOf(GetTabs().Chosen().Key);
  ImageOf(ImageEnum::Set_Need_Item_Icon).SetPicture(category.Main_Need_Item_Key);
  ShowItemAmount(TextOf(TextEnum::Set_Need_Item_Amount), category.Main_Need_Item_Key);
  ShowTrades();
}

void ExchangeUIManager::ShowTrades() {
  const std::string& category = GetTabs().Chosen().Key;
  TextOf(TextEnum::Set_Remain_Time).SetText(TimeText(CategoryOf(category)));
  trades.Show(Info::GetExchangeKeyListByCategory(category));
}

void ExchangeUIManager::OnCheckCategories() {
  const std::vector<std::string> open = Info::GetActiveCategoryList();
  if (open.empty()) return OnCloseUI();
  open == categories ? ShowTrades() : ShowTabs();
}

void ExchangeUIManager::OnExchangeButton(const std::string& exchangeKey) {
  if (!Check::IsCategoryActive(TradeOf(exchangeKey).Category_Key)) {
    Alert::FlowNotice::Key("Lang_Default_Not_Yet");
    return OnCheckCategories();
  }
  if (Check::GetRemainCount(exchangeKey) < 1) {
    return Alert::FlowNotice::Key("Lang_Shop_Inventory_Package_Set_System_Limit_Over");
  }
  if (ExchangeRecordSystem::OnExchange(exchangeKey)) {
    PlaySound("Sound_Item_Upgrade");
  }
  ShowTrades();
}

}  // namespace Tovalen
