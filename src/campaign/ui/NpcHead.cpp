#include "campaign/ui/NpcHead.h"

#include "campaign/Npcs.h"
#include "campaign/Relations.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/NpcSTO.h"
#include "engine/scene/Object.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

LiveText NpcHead::Name(std::string_view npcKey) {
  const NpcInfo& npc = CampaignNpcInfoSystem::GetNpcInfo(npcKey);
  return Name(npc.Name_Language_Key, npc.Intro_Language_Key);
}

LiveText NpcHead::Name(const std::string& nameKey, const std::string& introKey) {
  return LiveText::Of([nameKey, introKey] {
    return GetWord::Key(nameKey) + "  <size=60%><color=#c5d0ff>" + GetWord::Key(introKey) + "</color></size>";
  });
}

void NpcHead::Fill(Object& head, std::string_view npcKey, const LiveText& talk) {
  head.Find("Get_Person")->Get<FighterView>()->Picture = CampaignNpcInfoSystem::GetNpcInfo(npcKey).Profile_Address;
  head.Find("Set_Talk")->Get<Text>()->SetText(talk);
  ShowHearts(head, npcKey);
}

void NpcHead::ShowHearts(Object& head, std::string_view npcKey) {
  std::string hearts;
  for (int heart = 0; heart < CampaignRelationSystem::GetMaxHearts(); ++heart) {
    const bool isWon = heart < CampaignRelationSystem::GetHearts(npcKey);
    hearts += isWon ? "<picture=Icon_Heart>" : "<picture=Icon_Heart_Missing>";
  }
  head.Find("Set_Hearts")->Get<Text>()->SetText(hearts);
}

void NpcGoods::Make(Object& parent) {
  constexpr float size = 98;  // nine of them fit
  slots.Make(
      "ItemSlot", parent,
      [](UIBase& slot) {
        UIRect::Of(slot.GetObject())->SetSize({size, size});
      },
      [](UIBase& slot, const std::string& itemKey) {
        const int64_t have = ItemInventoryRecordSystem::GetItemAmount(itemKey);
        Kit::Item shown = Kit::ItemOf(itemKey, have);
        if (have == 0) shown.Amount = Price::Red("0");
        Kit::Fill(slot.GetObject(), shown);
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Clear();
        button.Click.Add(&slot, [itemKey] { Alert::ItemInfo::Key(itemKey); });
      });
}

void NpcGoods::Show(const std::vector<std::string>& packKeys) {
  std::vector<std::string> keys;
  for (const ItemInventoryStruct& item : ItemAmounts(ItemPackSystem::GetItemPackList(packKeys))) {
    keys.push_back(item.ItemKey);
  }
  slots.Show(std::move(keys));
}

}  // namespace Tovalen
