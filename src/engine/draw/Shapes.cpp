#include "engine/draw/Shapes.h"

#include <charconv>

namespace Tovalen {
namespace {

struct NamedColor {
  std::string_view Name;
  Color Value;
};
constexpr NamedColor namedColors[] = {
    {"white", {255, 255, 255}}, {"black", {0, 0, 0}},      {"grey", {128, 128, 128}},   {"gray", {128, 128, 128}},
    {"red", {255, 0, 0}},       {"green", {0, 128, 0}},    {"blue", {0, 0, 255}},       {"yellow", {255, 235, 4}},
    {"orange", {255, 165, 0}},  {"purple", {128, 0, 128}}, {"cyan", {0, 255, 255}},     {"lime", {0, 255, 0}},
    {"gold", {255, 216, 107}},  {"brown", {165, 42, 42}},  {"silver", {192, 192, 192}},
};

float canvasHeight = ShortestCanvas;

}  // namespace

float CanvasHeight() {
  return canvasHeight;
}

void FitCanvas(int width, int height) {
  const float fitting = std::round(CanvasWidth * static_cast<float>(height) / static_cast<float>(std::max(width, 1)));
  canvasHeight = std::clamp(fitting, ShortestCanvas, LongestCanvas);
}

std::optional<Color> Color::TryParse(std::string_view text) {
  if (!text.starts_with('#')) {
    for (const NamedColor& named : namedColors) {
      if (named.Name == text) return named.Value;
    }
    return std::nullopt;
  }

  std::string digits(text.substr(1));
  if (digits.size() == 3 || digits.size() == 4) {
    std::string doubled;
    for (char digit : digits) doubled.append(2, digit);
    digits = doubled;
  }
  if (digits.size() == 6) digits += "ff";
  if (digits.size() != 8) return std::nullopt;

  uint32_t value = 0;
  const char* end = digits.data() + digits.size();
  if (std::from_chars(digits.data(), end, value, 16).ptr != end) return std::nullopt;
  return Color{static_cast<uint8_t>(value >> 24), static_cast<uint8_t>(value >> 16), static_cast<uint8_t>(value >> 8),
               static_cast<uint8_t>(value)};
}

Color Color::Parse(std::string_view text) {
  return TryParse(text).value_or(Color{});
}

}  // namespace Tovalen
