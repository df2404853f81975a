// Texts that are lists of words.
#pragma once

namespace Tovalen {

// The words of a text, without the blanks between them. They point into it.
inline std::vector<std::string_view> SplitWords(std::string_view text) {
  std::vector<std::string_view> words;
  while (true) {
    const size_t start = text.find_first_not_of(' ');
    if (start == std::string_view::npos) return words;
    text.remove_prefix(start);
    words.push_back(text.substr(0, text.find(' ')));
    text.remove_prefix(words.back().size());
  }
}

// For lists of keys and amounts that a person typed, who may have put blanks behind the commas.
inline std::string WithoutBlanks(std::string text) {
  std::erase(text, ' ');
  return text;
}

}  // namespace Tovalen
