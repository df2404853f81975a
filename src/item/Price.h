// What something costs, as the player reads it.
//
//   text.SetText(Price::Text(price));   // "🪙 1.2K 💎 60", red where he has less
//   if (!Price::CanPay(price)) return;  // he was told what is missing: "You can't afford that yet. 💎 −15"
//
// An ItemTransaction and an Upgrade tell it by themselves.
#pragma once

#include "engine/draw/Shapes.h"
#include "item/ItemAmounts.h"

namespace Tovalen::Price {

// The red of an amount that the player lacks, for screens that write it themselves.
constexpr Color Missing{0xff, 0x8d, 0x7d};
std::string Red(const std::string& amount);  // the same within a text

std::string Text(const ItemAmounts& price);
std::string Amount(std::string_view itemKey, int64_t amount);  // "60", red where he has less

bool CanPay(const ItemAmounts& price, std::string_view notEnoughKey = "Lang_Default_UI_Not_Enough_Goods");

}  // namespace Tovalen::Price
