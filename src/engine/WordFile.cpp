#include "engine/WordFile.h"

#include "engine/Number.h"
#include "engine/draw/Shapes.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

WordFile::WordFile(std::string path) : path(std::move(path)) {
  const std::optional<std::string> text = PlainFile::Read(this->path);
  if (!text) {
    Faults.push_back(this->path + ": can't be read");
    return;
  }
  const auto isBlank = [](char letter) { return letter == ' ' || letter == '\t' || letter == '\r'; };
  std::vector<std::string_view> words;
  int number = 0;
  for (std::string_view rest = *text; !rest.empty();) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    ++number;
    words.clear();
    for (auto at = line.begin();;) {
      const auto begin = std::find_if_not(at, line.end(), isBlank);
      at = std::find_if(begin, line.end(), isBlank);
      const std::string_view word(begin, at);
      if (word.empty() || word == "#") break;
      words.push_back(word);
    }
    if (words.empty()) continue;
    lines.push_back({number, {words.begin(), words.end()}, static_cast<size_t>(words[0].data() - line.data())});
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

bool ReadColor(std::string_view text, Color& color) {
  const std::optional<Color> read = Color::TryParse(text);
  if (read) color = *read;
  return read.has_value();
}

}  // namespace Tovalen
