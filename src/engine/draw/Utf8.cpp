#include "engine/draw/Utf8.h"

namespace Tovalen::Utf8 {
namespace {

bool IsFlag(char32_t code) {
  return code >= 0x1F1E6 && code <= 0x1F1FF;
}

bool IsMark(char32_t code) {
  return (code >= 0x300 && code <= 0x36F) || (code >= 0xFE00 && code <= 0xFE0F) || code == 0x20E3 ||
         (code >= 0x1F3FB && code <= 0x1F3FF) || (code >= 0xE0020 && code <= 0xE007F);
}

constexpr char32_t joiner = 0x200D;

}  // namespace

char32_t First(std::string_view text, size_t* length) {
  const auto done = [&](char32_t code, size_t size) {
    if (length) *length = size;
    return code;
  };
  if (text.empty()) return done(0, 0);
  const auto lead = static_cast<uint8_t>(text[0]);
  if (lead < 0x80) return done(lead, 1);

  const size_t size = lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : 2;
  if (lead < 0xC2 || lead > 0xF4 || text.size() < size) return done(0xFFFD, 1);
  char32_t code = lead & (0x7F >> size);
  for (size_t i = 1; i < size; ++i) {
    const auto byte = static_cast<uint8_t>(text[i]);
    if ((byte & 0xC0) != 0x80) return done(0xFFFD, 1);
    code = code << 6 | (byte & 0x3F);
  }
  return done(code, size);
}

size_t LetterLength(std::string_view text) {
  size_t end = 0;
  char32_t before = First(text, &end);
  bool isPair = false;
  while (end < text.size()) {
    size_t length = 0;
    const char32_t next = First(text.substr(end), &length);
    const bool completesFlag = IsFlag(before) && IsFlag(next) && !isPair;
    if (!completesFlag && !IsMark(next) && next != joiner && before != joiner) break;
    isPair = isPair || completesFlag;
    before = next;
    end += length;
  }
  return end;
}

}  // namespace Tovalen::Utf8
