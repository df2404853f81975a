// Walks through the letters of a text.
#pragma once

namespace Tovalen::Utf8 {

// The character at the start of a text; a broken one counts as one byte and reads as U+FFFD.
char32_t First(std::string_view text, size_t* length = nullptr);

// How many bytes belong to what shows as one letter: a character with its marks, or a picture made of several.
size_t LetterLength(std::string_view text);

}  // namespace Tovalen::Utf8
