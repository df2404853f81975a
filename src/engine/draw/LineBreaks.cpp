#include "engine/draw/LineBreaks.h"

namespace Tovalen {
namespace {

bool IsWide(char32_t code) {
  return (code >= 0x2E80 && code < 0xA4D0) || (code >= 0xF900 && code < 0xFB00) || (code >= 0xFE30 && code < 0xFE50) ||
         (code >= 0xFF00 && code < 0xFFE7) || code >= 0x20000;
}

bool Contains(std::u32string_view set, char32_t code) {
  return set.find(code) != set.npos;
}

bool IsHiragana(char32_t code) {
  return code >= 0x3041 && code < 0x30A0;
}

bool IsKatakana(char32_t code) {
  return code > 0x30A0 && code < 0x3100 && code != U'・';
}

bool IsKanji(char32_t code) {
  return code >= 0x4E00 && code < 0xA000;
}

bool MayEndLine(char32_t before, char32_t after) {
  constexpr std::u32string_view neverFirst =
      U"、。，．！？：；）」』】〉》〕…ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ,.!?:;)]}%”’～";
  constexpr std::u32string_view neverLast = U"（「『【〈《〔([{“‘";
  if (before == ' ' || before == 0x200B) return after != ' ';
  if (before >= '0' && before <= '9' && IsWide(after)) return false;  // what was counted
  if (!IsWide(before) && !IsWide(after)) return before == '-' && after > '9';
  if (IsKatakana(before) && IsKatakana(after)) return false;  // a word from abroad stays whole
  return after != ' ' && !Contains(neverFirst, after) && !Contains(neverLast, before);
}

// Japanese has no blanks; a phrase begins where another kind of letters follows the small words before it.
LineBreak JapaneseBreak(const std::vector<char32_t>& codes, size_t i) {
  const auto at = [&](size_t place) { return place < codes.size() ? codes[place] : U' '; };
  const auto isMark = [&](size_t place) { return !IsWide(at(place)) || at(place) < 0x3041 || at(place) >= 0xFF00; };
  const auto isPolite = [&](size_t place) { return Contains(U"おご", at(place)) && IsKanji(at(place + 1)); };
  if (isMark(i)) return LineBreak::Possible;
  const bool isAfterKana = IsHiragana(at(i)), isBeforeKana = IsHiragana(at(i + 1));
  if (isAfterKana && isBeforeKana && isMark(i + 2)) return LineBreak::None;  // no line begins with す。
  const bool joinsVerbs = i > 0 && IsKanji(at(i - 1)) && at(i - 1) != U'少' &&  // as in 受け取る, not in 少し待つ
                          Contains(U"きぎしちびみりけげれ", at(i)) && IsKanji(at(i + 1));
  const bool isPhraseEnd = isAfterKana && (!isBeforeKana || isPolite(i + 1)) && !isPolite(i) && !joinsVerbs;
  return isPhraseEnd ? LineBreak::Possible : LineBreak::WithinPhrase;
}

}  // namespace

std::vector<LineBreak> LineBreaks::After(const std::vector<char32_t>& letters) {
  std::vector<LineBreak> breaks(letters.size());
  const bool isJapanese = std::ranges::any_of(letters, &IsHiragana);
  for (size_t i = 0; i + 1 < letters.size(); ++i) {
    const bool isWhatPictureShows = i > 0 && letters[i] == ' ' && letters[i - 1] == Picture;
    if (isWhatPictureShows || !MayEndLine(letters[i], letters[i + 1])) continue;
    breaks[i] = isJapanese ? JapaneseBreak(letters, i) : LineBreak::Possible;
  }
  for (size_t i = 0; i < letters.size(); ++i) {
    if (letters[i] == '\n') breaks[i] = LineBreak::Forced;
  }
  return breaks;
}

std::vector<LineBreak> LineBreaks::AtMarks(const std::vector<char32_t>& letters, std::vector<LineBreak> breaks) {
  bool isAny = false;
  for (size_t i = 0; i < letters.size(); ++i) {
    if (breaks[i] == LineBreak::WithinPhrase) breaks[i] = LineBreak::None;
    if (breaks[i] != LineBreak::Possible) continue;
    const bool isPause = i > 0 && letters[i] == U'…' && letters[i - 1] == U'…';  // as long as Chinese has it
    const bool isAtMark = isPause || Contains(U"，。！？；：、,.!?;:", letters[letters[i] == ' ' && i > 0 ? i - 1 : i]);
    if (!isAtMark) breaks[i] = LineBreak::WithinPhrase;
    isAny = isAny || isAtMark;
  }
  if (!isAny) breaks.clear();
  return breaks;
}

bool LineBreaks::IsChinese(const std::vector<char32_t>& letters) {
  return std::ranges::any_of(letters, &IsKanji) && std::ranges::none_of(letters, &IsHiragana);
}

}  // namespace Tovalen
