// How partners are shown, wherever they stand in a list.
#pragma once

#include "engine/LiveText.h"

namespace Tovalen {
class Object;
class TabRow;
enum class ElementalEnum : int32_t;
}  // namespace Tovalen

namespace Tovalen::PartnerView {

// A slot with "Set_Icon" or "Get_Who", a fighter, "Set_Race_Icon", "Get_Stars", "Set_Level"; what it lacks is left out.
void Fill(Object& slot, std::string_view partnerKey);

// The partner's stars from 1 to 20, five of each colour.
void FillStars(Object& row, std::string_view partnerKey);

// "Set_Amount" in "Set_Amount_Gauge": the pieces for the next star, for who isn't there yet those that call him.
void FillPieces(Object& slot, std::string_view partnerKey);

// A row of tabs that picks partners by their element; the first one, None, shows them all.
TabRow& RaceTabs(Object& tabs);
ElementalEnum ChosenRace(Object& tabs);

}  // namespace Tovalen::PartnerView
