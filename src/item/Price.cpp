#include "item/Price.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "item/ItemInventory.h"

namespace Tovalen {

namespace {

std::string Line(std::string_view itemKey, const std::string& amount, bool isRed) {
  return "<picture=" + GetSprite::ItemIcon(itemKey) + "> " + (isRed ? "<color=#ff8d7d>" + amount + "</color>" : amount);
}

}  // namespace

std::string Price::Text(const ItemAmounts& price) {
  std::string text;
  for (const ItemInventoryStruct& item : price) {
    if (!text.empty()) text += ' ';
    text += Line(item.ItemKey, GetWord::ShortNumberNoDot(item.Amount),
                 !ItemInventoryCheckSystem::IsEnoughItem(item.ItemKey, item.Amount));
  }
  return text;
}

bool Price::CanPay(const ItemAmounts& price, std::string_view notEnoughKey) {
  const ItemAmounts missing = ItemInventoryCheckSystem::GetMissing(price);
  if (missing.empty()) return true;
  std::string text = GetWord::Key(notEnoughKey);
  for (const ItemInventoryStruct& item : missing) {
    text += '\n' + Line(item.ItemKey, "−" + GetWord::ShortNumber(item.Amount), true);
  }
  Alert::FlowNotice::Text(text);
  return false;
}

}  // namespace Tovalen
