// Numbers that stop at their limits in place of wrapping round, and the texts that numbers are shown with.
#pragma once

#include "engine/LiveText.h"

namespace Tovalen {

template <class T>
concept Arithmetic = std::is_arithmetic_v<T>;

// The fraction is cut off; what doesn't fit becomes the nearest limit, and what is no number becomes 0.
int64_t ToInt64(double value);
int32_t ToInt32(double value);

int64_t SaturatingAdd(int64_t a, int64_t b);
int64_t SaturatingMultiply(int64_t a, int64_t b);

// Ties go to the even neighbour: 0.125 becomes 0.12, 0.375 becomes 0.38.
double RoundHalfEven(double value, int decimals = 0);

// Writes a number with a pattern, always with "." before the decimals and "," between groups. Ties go away from zero.
//   "#,##0.##"  "0" is a digit that always stands, "#" one that is left out when it isn't needed; "," groups thousands
//   "N1" "F2"   so many decimals, with and without groups
//   "D2"        a whole number of at least so many digits
//   "P"         a fraction as a percentage with two decimals: 0.1234 is "12.34%"
//   ""          the shortest text that reads back as the same number
std::string FormatNumber(int value, std::string_view pattern = {});
std::string FormatNumber(int64_t value, std::string_view pattern = {});
std::string FormatNumber(uint64_t value, std::string_view pattern = {});
std::string FormatNumber(float value, std::string_view pattern = {});
std::string FormatNumber(double value, std::string_view pattern = {});

// The number that the whole text is. False, and nothing changed, when it is anything else or no finite number.
template <Arithmetic T>
bool ReadNumber(std::string_view text, T& number);

// What fills a place in a text: a text as it stands, or a number that the place may give a pattern for.
class TextValue {
 public:
  template <std::convertible_to<std::string_view> T>
  TextValue(const T& text) : value(LiveText(std::string(std::string_view(text)))) {}
  TextValue(const LiveText& text) : value(text) {}
  template <Arithmetic T>
  TextValue(T number) {
    if constexpr (std::is_integral_v<T> && !std::is_same_v<T, uint64_t>) {
      value = static_cast<int64_t>(number);
    } else {
      value = number;
    }
  }

  std::string Format(std::string_view pattern) const;

 private:
  std::variant<LiveText, int64_t, uint64_t, float, double> value;
};

// Fills the numbered places of a text: "{0}/{1}", also with a pattern as in "{0:N0}". A place without a value stays.
std::string FormatText(std::string_view text, std::initializer_list<TextValue> values);

}  // namespace Tovalen
