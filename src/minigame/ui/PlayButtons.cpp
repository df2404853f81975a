#include "minigame/ui/PlayButtons.h"

#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "progress/ui/ClaimView.h"

namespace Tovalen {
namespace {

constexpr double TurnSeconds = 1.5, HintSeconds = 0.4;
constexpr float HintGrowth = 0.05f;
constexpr float PushedPixels = 8;

}  // namespace

void ShowPlayPrice(const ItemAmounts& price, Text& amount, Image& icon, int64_t freePoints) {
  if (price.empty()) return;
  const ItemInventoryStruct& ticket = *price.begin();
  const int64_t owned = freePoints + ItemInventoryRecordSystem::GetItemAmount(ticket.ItemKey);
  amount.SetText(GetWord::ShortNumberNoDot(owned) + "/" + GetWord::ShortNumberNoDot(ticket.Amount));
  ShowEnough(amount, owned >= ticket.Amount);
  icon.SetPicture(GetSprite::ItemIcon(ticket.ItemKey));
}

void ShowEnough(Text& amount, bool isEnough) {
  amount.SetColor(isEnough ? Color{} : Color{255, 90, 80});
}

void ShowPushed(const Button& play, bool isPushed) {
  UIRect::Of(play.GetObject())->Offset.Y = isPushed ? PushedPixels : 0;
}

void ShowBonusGauge(Object& bar, Text& points, const ClaimTrack& bonuses, const Action& afterClaim) {
  ClaimView::ShowBar(bar, bonuses, afterClaim, ClaimView::Touch::OnOneThatIsDue);
  const std::vector<ClaimStep> steps = bonuses.GetSteps();
  if (steps.empty()) return;
  const double count = steps.back().Count, goal = steps.back().Goal;
  const double rounds = goal > 0 ? std::floor(count / goal) : 0;  // that wait, each with all its gifts
  const std::string gifts = rounds > 1 ? "<picture=🎁>×" + FormatNumber(rounds, "0") + "  " : "";
  points.SetText(gifts + FormatNumber(count, "0") + "/" + FormatNumber(goal, "0"));
}

void AutoPlaySign::Show(bool isAuto, Button& button, Image& arrows, Button& play) {
  button.SetStyle(isAuto ? "green" : "blue");
  if (isAuto && !turn.IsRunning()) {
    turn = Tween::Turn(arrows.GetObject(), -360, TurnSeconds).SetEase(Ease::Linear).SetLoops(-1);
    Tween::KillAll(play.GetObject());
    play.GetObject().LocalScale = {1, 1, 1};
    Tween::Punch(play.GetObject(), {HintGrowth, HintGrowth, 0}, HintSeconds, 2, 0.5f);
  } else if (!isAuto) {
    turn.Kill();
    arrows.GetObject().LocalTurn = 0;
  }
}

}  // namespace Tovalen
