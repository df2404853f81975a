#include "engine/WordFile.h"

#include <fstream>
#include <sstream>

#include "engine/Number.h"

namespace Tovalen {

WordFile::WordFile(std::string path) : path(std::move(path)) {
  std::ifstream file(this->path);
  if (!file) Faults.push_back(this->path + ": can't be read");
  int number = 0;
  for (std::string text; std::getline(file, text);) {
    WordLine line{++number, {}};
    std::istringstream words(text);
    for (std::string word; words >> word && word[0] != '#';) line.Words.push_back(word);
    if (!line.Words.empty()) lines.push_back(std::move(line));
  }
}

void WordFile::AddFault(const WordLine& line, std::string_view fault) {
  Faults.push_back(path + ":" + std::to_string(line.Number) + ": " + std::string(fault));
}

std::pair<std::string_view, std::string_view> NameAndValue(std::string_view word) {
  const size_t equals = word.find('=');
  return {word.substr(0, equals), equals == word.npos ? "" : word.substr(equals + 1)};
}

bool ReadPair(std::string_view text, Vec2& pair) {
  const size_t comma = text.find(',');
  Vec2 read;
  if (!ReadNumber(text.substr(0, comma), read.X)) return false;
  read.Y = read.X;
  if (comma != text.npos && !ReadNumber(text.substr(comma + 1), read.Y)) return false;
  pair = read;
  return true;
}

}  // namespace Tovalen
