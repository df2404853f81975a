// Every text that the player sees, in the language of the game.
//
//   title.SetText(GetWord::Key("Lang_Stage_Name", {stage.Level}));
//   gold.SetText(GetWord::ShortNumber(inventory.Amount));
#pragma once

#include "engine/Number.h"

namespace Tovalen {
enum class StatEnum : int32_t;
}  // namespace Tovalen

namespace Tovalen::GetWord {

// The text of a language key; empty when there is none. The values take the places {0}, {1} and so on. Set on a Text as
// they come, texts follow when the player changes the language.
LiveText Key(std::string_view key);
LiveText Key(std::string_view key, std::initializer_list<TextValue> values);

// Large amounts with their unit: 12345 is "12.345K". Below 10000 they are written out.
std::string ShortNumber(double number);
std::string ShortNumberNoDot(double number);  // one decimal at most: "12.3K"
std::string ShortNumberBattlePower(double number);  // from 1000 on
std::string ShortNumber(std::integral auto number) {
  return ShortNumber(static_cast<double>(number));
}
std::string ShortNumberNoDot(std::integral auto number) {
  return ShortNumberNoDot(static_cast<double>(number));
}

std::string BeforeAfter(std::string_view before, std::string_view after);  // "5% → 6%", the gain in green

LiveText ItemName(std::string_view itemKey);
LiveText ItemDescription(std::string_view itemKey);

LiveText StatName(StatEnum stat);
std::string UnitValue(StatEnum stat, double value);  // as the stat is measured: "5.00%" or "12"

bool IsNullOrWhiteSpace(std::string_view text);

}  // namespace Tovalen::GetWord
