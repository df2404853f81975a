#include "gacha/ui/GachaView.h"

#include "common/ui/ButtonExtension.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"
#include "gacha/Gacha.h"

namespace Tovalen {

void GachaView::OnDrawButton(Object& priceButton, const Action& draw) {
  Button& button = *priceButton.Find("Buy_Button")->Get<Button>();
  button.Click.Add(draw);
  ButtonExtension::OnAddDelayOnClickEvent(button, 1);
}

void GachaView::FillDraw(Object& priceButton, std::string_view gachaKey, GachaCountEnum type) {
  const ItemAmounts price = ItemGachaInfoSystem::GetPrice(gachaKey, type);
  if (price.empty()) return;
  Kit::Fill(priceButton,
            Kit::Price{.ItemKey = price.begin()->ItemKey,
                       .Amount = price.begin()->Amount,
                       .Action = "×" + std::to_string(ItemGachaInfoSystem::GetGachaGetCount(gachaKey, type))});
}

void GachaView::FillAd(const Tries& films, Text& left, Text& button) {
  left.SetText(GetWord::Key("Lang_Gacha_Inventory_UI_Ad_Left",
                            {std::to_string(films.Left()) + "/" + std::to_string(films.Free)}));
  const bool isWaiting = !films.IsOver() && !films.IsReady();
  isWaiting ? button.SetText(GetDateTime::GetMinuteAndSecondsBySeconds(films.GetWaitSeconds()))
            : button.SetText(GetWord::Key("Lang_Gacha_Inventory_UI_Ad_Button"));
}

void GachaView::FillLevel(std::string_view gachaKey, Text& level, Image& gauge, Text& gaugeText) {
  const ItemGachaInfoSystem::Progress progress = ItemGachaInfoSystem::GetProgress(gachaKey);
  level.SetText(GetWord::Key("Lang_Default_UI_Level_N", {std::to_string(progress.Level)}));
  if (progress.IsMax || progress.Goal < 1) {
    gauge.Fill = 1;
    return gaugeText.SetText(GetWord::Key("Lang_Default_UI_Max"));
  }
  gauge.Fill = static_cast<float>(progress.Now) / static_cast<float>(progress.Goal);
  gaugeText.SetText(std::to_string(progress.Now) + "/" + std::to_string(progress.Goal));
}

}  // namespace Tovalen
