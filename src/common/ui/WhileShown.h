// What stays true on a screen by itself, for as long as it can be seen.
#pragma once

#include "engine/Action.h"

namespace Tovalen {

class Object;
class Text;

// Calls it whenever the object comes into sight, and then every so many seconds of real time until it is hidden. Ask
// for it once, when the screen is made:
//
//   UpdateWhileShown(GetObject(), 0.3, {this, &GachaPartnerSectionUI::OnRefreshUI});
void UpdateWhileShown(Object& shown, double seconds, const Action& update);

// Without a window nobody watches: then once a second is enough.
inline bool AreScreensWatched = true;

// The text shows what the player has of an item, whoever changes it. Called again, it shows another item.
void ShowItemAmount(Text& text, std::string_view itemKey);

}  // namespace Tovalen
