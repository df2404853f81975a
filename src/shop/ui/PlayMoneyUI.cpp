#include "shop/ui/PlayMoneyUI.h"

#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "shop/ShopInfo.h"

namespace Tovalen {

Screen<PlayMoneyUIManager> PlayMoneyUIMgr{"PlayMoneyUI"};

void PlayMoneyUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &PlayMoneyUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Buy_Button).Click.Add(this, [this] { End(Payment::Now); });
  ButtonOf(ButtonEnum::Later_Button).Click.Add(this, [this] { End(Payment::Later); });
}

void PlayMoneyUIManager::OnOpenUI(std::string_view productId, WhenPaid given) {
  if (whenPaid) OnCloseUI();
  whenPaid = std::move(given);
  const std::string price = PurchasePriceTextSystem::GetPriceText(ShopInfoSystem::GetShopKeyByProductId(productId));
  TextOf(TextEnum::Set_Question).SetText(GetWord::Key("Lang_Play_Money_UI_Question", {price}));
  ShowScreen({this, &PlayMoneyUIManager::OnCloseUI});
}

void PlayMoneyUIManager::End(Payment how) {
  HideScreen({this, &PlayMoneyUIManager::OnCloseUI});
  if (const auto tell = std::exchange(whenPaid, {})) tell(how);
}

}  // namespace Tovalen
