// What all screens of draws show alike.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

class Button;
class Image;
class ItemAmounts;
class Object;
class Text;
struct Tries;
enum class GachaCountEnum;

namespace GachaView {

// A PriceButton that draws. What is paid follows what the player has; pressed in a hurry, it draws once.
void OnDrawButton(Object& priceButton, const Action& draw);
void FillDraw(Object& priceButton, std::string_view gachaKey, GachaCountEnum type);
void FillPrice(Object& priceButton, const ItemAmounts& price, int64_t count);
void ShowLure(Object& priceButton, bool isPossible);  // it gleams, and the large one glows, while it can be paid

// What is left today, or the time until the next one. A press tells why there is none now.
void FillAd(const Tries& films, Button& button, Text& left);

void FillLevel(std::string_view gachaKey, Image& gauge, Text& gaugeText);

// All that might be drawn takes turns on a scene, in its parts Turn_1, Turn_2 and on, the rarest
// first: each moves on to the next.
void TakeTurns(Object& scene, std::vector<std::string> pictures, double seconds);

}  // namespace GachaView
}  // namespace Tovalen
