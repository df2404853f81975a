// Where the lines of a text may end, as the language of its letters has it:
//
//   const std::vector<LineBreak> breaks = LineBreaks::After(codes);  // one for each letter
#pragma once

namespace Tovalen {

enum class LineBreak : uint8_t { None, WithinPhrase, Possible, Forced };

struct LineBreaks {
  static constexpr char32_t Picture = 0x1F5BC;  // stands for a picture among the letters

  static std::vector<LineBreak> After(const std::vector<char32_t>& letters);
  // Lines read best when they end with a punctuation mark: other possible breaks then count as breaks within a phrase,
  // and those within a phrase as none. Blank: there is no mark at which a line could end.
  static std::vector<LineBreak> AtMarks(const std::vector<char32_t>& letters, std::vector<LineBreak> breaks);
  static bool IsChinese(const std::vector<char32_t>& letters);  // it has neither blanks nor phrases
};

}  // namespace Tovalen
