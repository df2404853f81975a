// Small text files that a designer edits: words in lines; a "#" that stands alone begins a comment.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

struct Color;

struct WordLine {
  int Number = 0;
  std::vector<std::string> Words;  // never empty
  size_t Indent = 0;  // blanks before the first one
};

// Collects what is wrong in a file, each fault with the file and the line.
class WordFile {
 public:
  explicit WordFile(std::string path);

  const std::vector<WordLine>& Lines() const { return lines; }
  void AddFault(const WordLine& line, std::string_view fault);

  std::vector<std::string> Faults;

 private:
  std::string path;
  std::vector<WordLine> lines;
};

// A word such as "size=1,2" is a name with a value; the value of a plain word is blank.
std::pair<std::string_view, std::string_view> NameAndValue(std::string_view word);

// What lies between the marks: "a|b" by "|" is "a" and "b".
std::vector<std::string_view> Split(std::string_view text, std::string_view by);

// The cells of a tab-separated list, below the line that names its columns. Lines with another number of them are left out.
std::vector<std::vector<std::string>> ReadList(const std::string& path, size_t columns);

// A word of a line that stands for many: {n} is the number, {a|b|c} takes turns, {5:a|b|c} stays with each for five.
std::string FillWord(std::string_view word, size_t index, const std::string& number);

// "1,2"; a single number makes a pair of two equal ones. False, and nothing changed, when the text is anything else.
bool ReadPair(std::string_view text, Vec2& pair);

// "#ffd86a", "red". False, and nothing changed, when the text is no colour.
bool ReadColor(std::string_view text, Color& color);

}  // namespace Tovalen
