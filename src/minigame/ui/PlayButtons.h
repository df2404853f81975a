// What stands below a game: the price of a play, red when the player has less, whether it plays by itself, and its bonus.
#pragma once

#include "engine/loop/Tween.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class Button;
class Image;
class Object;
class Text;
struct ClaimTrack;

void ShowPlayPrice(const ItemAmounts& price, Text& amount, Image& icon, int64_t freePoints = 0);
void ShowEnough(Text& amount, bool isEnough);  // red when it isn't
void ShowPushed(const Button& play, bool isPushed);  // it stays down as long as it can't be pressed again

void ShowBonusGauge(Object& bar, Text& points, const ClaimTrack& bonuses, const Action& afterClaim);

class AutoPlaySign {
 public:
  // Turned on, it points at the button that begins the play.
  void Show(bool isAuto, Button& button, Image& arrows, Button& play);

 private:
  Tween turn;
};

}  // namespace Tovalen
