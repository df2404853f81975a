#include "gacha/ui/GachaView.h"

#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "gacha/Gacha.h"

namespace Tovalen {

void GachaView::OnDrawButton(Object& priceButton, const Action& draw) {
  Button& button = *priceButton.Find("Buy_Button")->Get<Button>();
  button.Click.Add(draw);
  ButtonExtension::OnAddDelayOnClickEvent(button, 1);
}

void GachaView::FillDraw(Object& priceButton, std::string_view gachaKey, GachaCountEnum type) {
  FillPrice(priceButton, ItemGachaInfoSystem::GetPrice(gachaKey, type),
            ItemGachaInfoSystem::GetGachaGetCount(gachaKey, type));
  ShowLure(priceButton, ItemGachaCheckSystem::IsPossibleGachaPlay(gachaKey, type));
}

void GachaView::FillPrice(Object& priceButton, const ItemAmounts& price, int64_t count) {
  const ItemInventoryStruct cost = price.empty() ? ItemInventoryStruct() : *price.begin();
  Kit::Fill(priceButton,
            Kit::Price{.ItemKey = cost.ItemKey, .Amount = cost.Amount, .Action = "×" + std::to_string(count)});
}

void GachaView::ShowLure(Object& priceButton, bool isPossible) {
  Kit::SetGleam(*priceButton.Find("Buy_Button"), isPossible);
  if (Object* glow = priceButton.Find("Get_Lure")) glow->SetActive(isPossible);
}

void GachaView::FillAd(const Tries& films, Button& button, Text& left) {
  button.SetStyle(films.IsReady() ? "green" : "off");
  const bool isWaiting = !films.IsOver() && !films.IsReady();
  isWaiting ? left.SetText(GetDateTime::GetMinuteAndSecondsBySeconds(films.GetWaitSeconds()))
            : left.SetText(std::to_string(films.Left()) + "/" + std::to_string(films.Free));
}

void GachaView::FillLevel(std::string_view gachaKey, Image& gauge, Text& gaugeText) {
  const ItemGachaInfoSystem::Progress progress = ItemGachaInfoSystem::GetProgress(gachaKey);
  if (progress.IsMax || progress.Goal < 1) {
    gauge.Fill = 1;
    return gaugeText.SetText(GetWord::Key("Lang_Default_UI_Max"));
  }
  gauge.Fill = static_cast<float>(progress.Now) / static_cast<float>(progress.Goal);
  gaugeText.SetText(FormatNumber(progress.Now, "#,##0") + "/" + FormatNumber(progress.Goal, "#,##0"));
}

void GachaView::TakeTurns(Object& scene, std::vector<std::string> pictures, double seconds) {
  constexpr float hopHeight = 18;
  constexpr double hopSeconds = 0.12;
  if (pictures.empty()) return;
  std::ranges::reverse(pictures);
  std::vector<Object*> parts;
  while (Object* part = scene.Find("Turn_" + std::to_string(parts.size() + 1))) parts.push_back(part);
  const auto moveOn = [parts, pictures = std::move(pictures), first = size_t{0}]() mutable {
    for (size_t i = 0; i < parts.size(); ++i) {
      Object& part = *parts[i];
      const std::string& picture = pictures[(first + i) % pictures.size()];
      if (Image* image = part.Get<Image>()) image->SetPicture(picture);
      if (FighterView* fighter = part.Get<FighterView>()) fighter->Picture = picture;
      Tween::KillAll(part);
      UIRect::Of(part)->Offset = {};
      Tween::Offset(part, {0, -hopHeight}, hopSeconds).Then(Tween::Offset(part, {}, hopSeconds).SetEase(Ease::InQuad));
    }
    first = (first + 1) % pictures.size();
  };
  UpdateWhileShown(scene, seconds, {&scene, moveOn});
}

}  // namespace Tovalen
