#include "item/Price.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "item/ItemInventory.h"

namespace Tovalen {

namespace {

std::string Line(std::string_view itemKey, const std::string& amount) {
  return "<picture=" + GetSprite::ItemIcon(itemKey) + "> " + amount;
}

}  // namespace

std::string Price::Red(const std::string& amount) {
  return "<color=#ff8d7d>" + amount + "</color>";
}

std::string Price::Text(const ItemAmounts& price) {
  std::string text;
  for (const ItemInventoryStruct& item : price) {
    if (!text.empty()) text += ' ';
    text += Line(item.ItemKey, Amount(item.ItemKey, item.Amount));
  }
  return text;
}

std::string Price::Amount(std::string_view itemKey, int64_t amount) {
  const std::string text = GetWord::ShortNumberNoDot(amount);
  return ItemInventoryCheckSystem::IsEnoughItem(itemKey, amount) ? text : Red(text);
}

bool Price::CanPay(const ItemAmounts& price, std::string_view notEnoughKey) {
  const ItemAmounts missing = ItemInventoryCheckSystem::GetMissing(price);
  if (missing.empty()) return true;
  std::string text = GetWord::Key(notEnoughKey);
  for (const ItemInventoryStruct& item : missing) {
    text += '\n' + Line(item.ItemKey, Red("−" + GetWord::ShortNumber(item.Amount)));
  }
  Alert::FlowNotice::Text(text);
  return false;
}

}  // namespace Tovalen
