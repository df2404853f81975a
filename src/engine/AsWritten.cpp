#include "engine/AsWritten.h"

namespace Tovalen {

std::string AsWritten(std::string_view text) {
  std::string shown;
  shown.reserve(text.size());
  for (const char letter : text) {
    const bool isControl = static_cast<unsigned char>(letter) < ' ';
    if (isControl && letter != '\n' && letter != '\t') continue;
    if (letter == '<') shown += NothingSpecial;
    shown += isControl ? ' ' : letter;
    if (letter == '{') shown += NothingSpecial;
  }
  return shown;
}

}  // namespace Tovalen
