// What the buttons of a game say: the price of a play, red when the player has less, and whether it plays by itself.
#pragma once

#include "engine/loop/Tween.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class Button;
class Image;
class Text;

void ShowPlayPrice(const ItemAmounts& price, Text& amount, Image& icon);
void ShowPushed(const Button& play, bool isPushed);  // it stays down as long as it can't be pressed again

class AutoPlaySign {
 public:
  void Show(bool isAuto, Button& button, Image& arrows);

 private:
  Tween turn;
};

}  // namespace Tovalen
