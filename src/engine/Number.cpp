#include "engine/Number.h"

#include <charconv>

namespace Tovalen {

namespace {
// A number as people write it: its digits without sign, and how many of them stand before the decimal point.
struct Decimal {
  bool IsNegative = false;
  std::string Digits;
  int Whole = 0;
};

Decimal DecimalOf(bool isNegative, uint64_t magnitude) {
  const std::string digits = std::to_string(magnitude);
  return {isNegative, digits, static_cast<int>(digits.size())};
}

Decimal DecimalOf(int64_t value) {
  return DecimalOf(value < 0, value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value));
}

// Only the digits that the type surely holds count (15 in a double, 7 in a float), so that 0.575 * 100 rounds as 57.5
// and not as 57.49999999999999. Whole numbers of more digits are written out.
Decimal DecimalOf(double value, int significant) {
  std::array<char, 400> buffer;
  const double magnitude = std::abs(value);
  if (magnitude >= std::pow(10.0, significant)) {
    const auto end =
        std::to_chars(buffer.data(), buffer.data() + buffer.size(), magnitude, std::chars_format::fixed, 0);
    return {value < 0, std::string(buffer.data(), end.ptr), static_cast<int>(end.ptr - buffer.data())};
  }
  const auto end = std::to_chars(buffer.data(), buffer.data() + buffer.size(), magnitude, std::chars_format::scientific,
                                 significant - 1);
  const std::string_view text(buffer.data(), end.ptr - buffer.data());  // d.ddde+xx
  const size_t exponentAt = text.find('e');
  const int exponent = std::atoi(std::string(text.substr(exponentAt + 1)).c_str());
  std::string digits(text.substr(0, exponentAt));
  std::erase(digits, '.');
  return {value < 0, digits, exponent + 1};
}

// Rounds it to so many decimals; ties go away from zero. It has all their digits then, and none more.
void Round(Decimal& number, int decimals) {
  auto& [isNegative, digits, whole] = number;
  if (whole < 0) {
    digits.insert(0, -whole, '0');
    whole = 0;
  }
  const size_t kept = static_cast<size_t>(whole + decimals);
  const bool isUp = kept < digits.size() && digits[kept] >= '5';
  digits.resize(kept, '0');
  if (!isUp) return;
  size_t i = kept;
  while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
  if (i > 0) {
    ++digits[i - 1];
  } else {
    digits.insert(0, 1, '1');
    ++whole;
  }
}

// What a pattern asks for.
struct Shape {
  int LeastWhole = 0;  // digits that always stand before the point
  int LeastDecimals = 0;  // and after it
  int MostDecimals = 0;
  bool IsGrouped = false;
  bool IsPercent = false;
};

Shape ShapeOf(std::string_view pattern) {
  const char letter = pattern.front();
  if (letter != '#' && letter != '0') {
    const int count = pattern.size() > 1 ? std::atoi(std::string(pattern.substr(1)).c_str()) : 2;
    if (letter == 'D') return {count, 0, 0, false, false};
    if (letter == 'F') return {1, count, count, false, false};
    if (letter == 'N') return {1, count, count, true, false};
    if (letter == 'P') return {1, count, count, true, true};
    throw std::invalid_argument("Unknown number pattern: " + std::string(pattern));
  }
  Shape shape;
  bool isPastPoint = false;
  for (const char c : pattern) {
    if (c == '.') {
      isPastPoint = true;
    } else if (c == ',') {
      shape.IsGrouped = true;
    } else {
      shape.MostDecimals += isPastPoint;
      if (c == '0') ++(isPastPoint ? shape.LeastDecimals : shape.LeastWhole);
    }
  }
  return shape;
}

std::string Write(Decimal number, const Shape& shape) {
  if (shape.IsPercent) number.Whole += 2;
  Round(number, shape.MostDecimals);
  std::string_view whole(number.Digits), decimals = whole.substr(number.Whole);
  whole = whole.substr(0, number.Whole);
  whole.remove_prefix(std::min(whole.find_first_not_of('0'), whole.size()));
  while (std::ssize(decimals) > shape.LeastDecimals && decimals.back() == '0') decimals.remove_suffix(1);

  const bool isZero = whole.empty() && decimals.find_first_not_of('0') == decimals.npos;
  std::string text = number.IsNegative && !isZero ? "-" : "";
  for (size_t left = std::max<size_t>(whole.size(), shape.LeastWhole); left > 0; --left) {
    text += left > whole.size() ? '0' : whole[whole.size() - left];
    if (shape.IsGrouped && left > 1 && left % 3 == 1) text += ',';
  }
  if (!decimals.empty()) (text += '.') += decimals;
  if (shape.IsPercent) text += '%';
  return text;
}

// The same for numbers that whole arithmetic surely rounds alike: not too large, and clearly on one side of a tie. Most
// texts with numbers change many times a second.
std::optional<std::string> WriteQuickly(double value, int significant, const Shape& shape) {
  constexpr std::array scales{1., 1e1, 1e2, 1e3, 1e4, 1e5, 1e6};
  constexpr int mostWhole = 12;
  if (shape.IsPercent || shape.MostDecimals >= std::ssize(scales) || shape.LeastWhole > mostWhole) return std::nullopt;
  const double scaled = std::abs(value) * scales[shape.MostDecimals];
  if (scaled >= (significant > 7 ? 1e12 : 1e4)) return std::nullopt;
  auto rest = static_cast<uint64_t>(scaled);
  const double past = scaled - static_cast<double>(rest) - 0.5;
  if (std::abs(past) < 2e-3) return std::nullopt;
  if (past > 0) ++rest;

  std::array<char, 32> text;
  char* const end = text.data() + text.size();
  char* at = end;
  const bool isNegative = value < 0 && rest > 0;
  const auto putDigit = [&] {
    *--at = static_cast<char>('0' + rest % 10);
    rest /= 10;
  };
  int decimals = shape.MostDecimals;
  for (; decimals > shape.LeastDecimals && rest % 10 == 0; --decimals) rest /= 10;
  for (int i = 0; i < decimals; ++i) putDigit();
  if (decimals > 0) *--at = '.';
  for (int digits = 0; rest > 0 || digits < shape.LeastWhole; ++digits) {
    if (shape.IsGrouped && digits > 0 && digits % 3 == 0) *--at = ',';
    putDigit();
  }
  if (isNegative) *--at = '-';
  return std::string(at, end);
}

template <class T>
std::string Shortest(T value) {
  std::array<char, 64> buffer;
  const T magnitude = std::abs(value);
  const bool isPlain = magnitude == 0 || (magnitude >= T(1e-5) && magnitude < T(1e15));
  const auto end = std::to_chars(buffer.data(), buffer.data() + buffer.size(), value == 0 ? T(0) : value,
                                 isPlain ? std::chars_format::fixed : std::chars_format::scientific);
  std::string text(buffer.data(), end.ptr);
  std::ranges::replace(text, 'e', 'E');
  return text;
}

template <class T>
std::string FormatReal(T value, std::string_view pattern, int significant) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  if (pattern.empty()) return Shortest(value);
  const Shape shape = ShapeOf(pattern);
  if (std::optional<std::string> text = WriteQuickly(value, significant, shape)) return *std::move(text);
  return Write(DecimalOf(static_cast<double>(value), significant), shape);
}
}  // namespace

int64_t ToInt64(double value) {
  if (std::isnan(value)) return 0;
  if (value >= 0x1p63) return INT64_MAX;
  if (value <= -0x1p63) return INT64_MIN;
  return static_cast<int64_t>(value);
}

int32_t ToInt32(double value) {
  return static_cast<int32_t>(std::clamp<int64_t>(ToInt64(value), INT32_MIN, INT32_MAX));
}

int64_t SaturatingAdd(int64_t a, int64_t b) {
  int64_t sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b > 0 ? INT64_MAX : INT64_MIN;
}

int64_t SaturatingMultiply(int64_t a, int64_t b) {
  int64_t product;
  if (!__builtin_mul_overflow(a, b, &product)) return product;
  return (a > 0) == (b > 0) ? INT64_MAX : INT64_MIN;
}

double RoundHalfEven(double value, int decimals) {
  if (std::abs(value) >= 1e16) return value;  // it has no decimals
  const double scale = std::pow(10.0, decimals);
  return std::nearbyint(value * scale) / scale;
}

std::string FormatNumber(int value, std::string_view pattern) {
  return FormatNumber(int64_t{value}, pattern);
}

std::string FormatNumber(int64_t value, std::string_view pattern) {
  return pattern.empty() ? std::to_string(value) : Write(DecimalOf(value), ShapeOf(pattern));
}

std::string FormatNumber(uint64_t value, std::string_view pattern) {
  return pattern.empty() ? std::to_string(value) : Write(DecimalOf(false, value), ShapeOf(pattern));
}

std::string FormatNumber(float value, std::string_view pattern) {
  return FormatReal(value, pattern, 7);
}

std::string FormatNumber(double value, std::string_view pattern) {
  return FormatReal(value, pattern, 15);
}

template <Arithmetic T>
bool ReadNumber(std::string_view text, T& number) {
  T read{};
  const char* const end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, read);
  if (error != std::errc() || rest != end || !std::isfinite(static_cast<double>(read))) return false;
  number = read;
  return true;
}
template bool ReadNumber(std::string_view, int&);
template bool ReadNumber(std::string_view, int64_t&);
template bool ReadNumber(std::string_view, uint64_t&);
template bool ReadNumber(std::string_view, float&);
template bool ReadNumber(std::string_view, double&);

std::string TextValue::Format(std::string_view pattern) const {
  const LiveText* text = std::get_if<LiveText>(&value);
  if (text && text->Again) return text->Again();
  if (text) return *text;
  if (const int64_t* number = std::get_if<int64_t>(&value)) return FormatNumber(*number, pattern);
  if (const uint64_t* number = std::get_if<uint64_t>(&value)) return FormatNumber(*number, pattern);
  if (const float* number = std::get_if<float>(&value)) return FormatNumber(*number, pattern);
  return FormatNumber(std::get<double>(value), pattern);
}

std::string FormatText(std::string_view text, std::initializer_list<TextValue> values) {
  std::string result;
  while (!text.empty()) {
    const size_t open = std::min(text.find('{'), text.size());
    result += text.substr(0, open);
    text.remove_prefix(open);
    if (text.empty()) break;

    size_t index = 0;
    const char* const end = text.data() + text.size();
    const auto [after, error] = std::from_chars(text.data() + 1, end, index);
    const size_t close = text.find('}');
    const bool isPlace = error == std::errc() && close != text.npos && (*after == '}' || *after == ':');
    if (!isPlace || index >= values.size()) {
      result += '{';
      text.remove_prefix(1);
      continue;
    }
    const size_t patternAt = std::min<size_t>(after - text.data() + 1, close);
    result += values.begin()[index].Format(text.substr(patternAt, close - patternAt));
    text.remove_prefix(close + 1);
  }
  return result;
}

}  // namespace Tovalen
