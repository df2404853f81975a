// Small text files that a designer edits: words in lines, a word that begins with "#" begins a comment.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

struct WordLine {
  int Number = 0;
  std::vector<std::string> Words;  // never empty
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

// "1,2"; a single number makes a pair of two equal ones. False, and nothing changed, when the text is anything else.
bool ReadPair(std::string_view text, Vec2& pair);

}  // namespace Tovalen
