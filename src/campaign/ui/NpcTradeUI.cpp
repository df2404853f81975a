#include "campaign/ui/NpcTradeUI.h"

#include "campaign/Npcs.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<NpcTradeUIManager> NpcTradeUIMgr{"NpcTradeUI"};

namespace {

using Info = CampaignNpcInfoSystem;

constexpr double RefreshSeconds = 1;  // the fight beside it goes on and brings things

void FillTrade(NpcTradeSlotUIEntity& slot, const std::string& key) {
  using enum NpcTradeSlotUIEntity::TextEnum;
  const CampaignNpcTradeInfo& trade = Info::GetNpcTradeInfo(key);
  const Lock lock = CampaignNpcCheckSystem::TradeLockOf(key);
  const int64_t left = Info::GetTradeItemRemainAmount(key);
  slot.TradeKey = slot.GetObject().Name = key;
  Kit::Item item = Kit::ItemOf(trade.Product_Item_Key, 1);
  item.IsClaimed = left < 1;
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), item);
  slot.TextOf(Set_Name).SetText(GetWord::ItemName(trade.Product_Item_Key));
  slot.TextOf(Set_Talk).SetText(lock.IsOpen() ? GetWord::Key(trade.Talk_Language_Key) : lock.Why());
  const ItemAmounts price = ItemPackSystem::GetItemPackList(trade.Trade_Need_Item_Pack_Key);
  const bool isPossible = lock.IsOpen() && left > 0 && ItemInventoryCheckSystem::IsEnoughItem(price);
  slot.ButtonOf(NpcTradeSlotUIEntity::ButtonEnum::Button_Trade).SetStyle(isPossible ? "blue" : "off");  // it tells why
  slot.TextOf(Set_Cost).SetText(lock.IsOpen() ? Price::Text(price) : "🔒");
  slot.TextOf(Set_Remain).SetText(GetWord::Key("Lang_Exchange_UI_Exchange_Limit", {left, trade.Trade_Max_Limit}));
}

}  // namespace

void NpcTradeUIManager::OnInit() {
  goods.Make(SlotContentOf(SlotContentEnum::Slot_Content_Goods));
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &NpcTradeUIManager::OnCloseUI});
  trades.Make(
      "NpcTradeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Trades),
      [this](NpcTradeSlotUIEntity& slot) {
        slot.ButtonOf(NpcTradeSlotUIEntity::ButtonEnum::Button_Trade).Click.Add(&slot, [this, &slot] {
          OnTradeButton(slot.TradeKey);
        });
        Button& item = *slot.GetObject().Find("Slot_Item")->Find("Item_Button")->Get<Button>();
        item.Click.Add(
            {&slot, [&slot] { Alert::ItemInfo::Key(Info::GetNpcTradeInfo(slot.TradeKey).Product_Item_Key); }});
      },
      &FillTrade);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &NpcTradeUIManager::OnRefreshUI});
}

void NpcTradeUIManager::OnOpenUI(const std::string& key) {
  npcKey = key;
  trades.Show(Info::GetTradeKeyList(npcKey));
  TextOf(TextEnum::Set_Name).SetText(NpcHead::Name(npcKey));
  NpcHead::Fill(ObjectOf(GetObjectEnum::Get_Head), npcKey, CampaignNpcInfoSystem::GetGreeting(npcKey));
  OnRefreshUI();
  ShowPopup({this, &NpcTradeUIManager::OnCloseUI});
}

// What is sold out stays while the window is open: else another price would come to lie under a quick finger.
void NpcTradeUIManager::OnRefreshUI() {
  NpcHead::ShowHearts(ObjectOf(GetObjectEnum::Get_Head), npcKey);
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(trades.Rows().empty());
  std::vector<std::string> needs;
  for (const std::string& key : trades.Rows()) needs.push_back(Info::GetNpcTradeInfo(key).Trade_Need_Item_Pack_Key);
  goods.Show(needs);
  trades.Refresh();
}

void NpcTradeUIManager::OnTradeButton(const std::string& tradeKey) {
  if (Info::GetTradeItemRemainAmount(tradeKey) < 1) {
    return Alert::FlowNotice::Key("Lang_Shop_Inventory_Package_Set_System_Limit_Over");
  }
  if (!CampaignNpcRecordSystem::OnTrade(tradeKey)) return;
  PlaySound("Sound_Item_Upgrade");
  OnRefreshUI();
}

}  // namespace Tovalen
