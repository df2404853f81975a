#include "engine/WordFile.h"

#include <fstream>

#include "engine/Number.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

WordFile::WordFile(std::string path) : path(std::move(path)) {
  std::ifstream file(this->path);
  if (!file) Faults.push_back(this->path + ": can't be read");
  int number = 0;
  for (std::string text; std::getline(file, text);) {
    WordLine line{++number, {}, std::min(text.find_first_not_of(" \t"), text.size())};
    constexpr std::string_view space = " \t\r";
    for (size_t from = text.find_first_not_of(space); from != text.npos;) {
      const size_t end = std::min(text.find_first_of(space, from), text.size());
      std::string word = text.substr(from, end - from);
      if (word == "#") break;
      line.Words.push_back(std::move(word));
      from = text.find_first_not_of(space, end);
    }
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

std::vector<std::string_view> Split(std::string_view text, std::string_view by) {
  std::vector<std::string_view> parts;
  for (size_t end; (end = text.find(by)) != text.npos; text.remove_prefix(end + by.size())) {
    parts.push_back(text.substr(0, end));
  }
  parts.push_back(text);
  return parts;
}

std::vector<std::vector<std::string>> ReadList(const std::string& path, size_t columns) {
  const std::string text = PlainFile::Read(path).value_or("");
  std::vector<std::vector<std::string>> rows;
  const std::vector<std::string_view> lines = Split(text, "\n");
  for (size_t i = 1; i < lines.size(); ++i) {
    const std::vector<std::string_view> cells = Split(lines[i], "\t");
    if (cells.size() == columns) rows.emplace_back(cells.begin(), cells.end());
  }
  return rows;
}

std::string FillWord(std::string_view word, size_t index, const std::string& number) {
  std::string filled;
  while (!word.empty()) {
    const size_t open = word.find('{'), close = word.find('}', open);
    filled += word.substr(0, open);
    if (close == word.npos) break;
    std::string_view inside = word.substr(open + 1, close - open - 1);
    word.remove_prefix(close + 1);
    if (inside == "n" || inside.find("..") != inside.npos) {
      filled += number;
      continue;
    }
    float stay = 1;
    const size_t colon = inside.find(':');
    if (colon != inside.npos && ReadNumber(inside.substr(0, colon), stay)) inside.remove_prefix(colon + 1);
    const std::vector<std::string_view> choices = Split(inside, "|");
    filled += choices[index / static_cast<size_t>(std::max(stay, 1.f)) % choices.size()];
  }
  return filled;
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
