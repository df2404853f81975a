// What all screens of draws show alike.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

class Image;
class Object;
class Text;
struct Tries;
enum class GachaCountEnum;

namespace GachaView {

// A PriceButton that draws. What is paid follows what the player has; pressed in a hurry, it draws once.
void OnDrawButton(Object& priceButton, const Action& draw);
void FillDraw(Object& priceButton, std::string_view gachaKey, GachaCountEnum type);

// What is left today, and on the button the time until the next one.
void FillAd(const Tries& films, Text& left, Text& button);

void FillLevel(std::string_view gachaKey, Text& level, Image& gauge, Text& gaugeText);

}  // namespace GachaView
}  // namespace Tovalen
