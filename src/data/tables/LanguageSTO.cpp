#include "data/tables/LanguageSTO.h"

#include <fstream>

#include "engine/Assets.h"
#include "engine/Log.h"

namespace Tovalen {
namespace {

constexpr std::string_view Header = "Key\tKorean\tEnglish\tJapanese\tChineseTW\tChineseCN\tVietnamese";

void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
    text.replace(at, from.size(), to);
  }
}

// Spreadsheets put quotes around some cells and double those within.
std::string ReadCell(std::string cell) {
  if (cell.size() >= 2 && cell.front() == '"' && cell.back() == '"') {
    cell = cell.substr(1, cell.size() - 2);
    ReplaceAll(cell, "\"\"", "\"");
  }
  ReplaceAll(cell, "\\n", "\n");
  return cell;
}

std::vector<std::string> ReadCells(std::string_view line) {
  std::vector<std::string> cells;
  while (true) {
    const size_t tab = line.find('\t');
    cells.push_back(ReadCell(std::string(line.substr(0, tab))));
    if (tab == std::string_view::npos) return cells;
    line.remove_prefix(tab + 1);
  }
}

// Which of {0}, {1}, ... a text has places for.
std::set<char> PlacesIn(const std::string& text) {
  std::set<char> places;
  for (size_t at = 0; (at = text.find('{', at)) != std::string::npos; ++at) {
    if (at + 2 < text.size() && text[at + 2] == '}') places.insert(text[at + 1]);
  }
  return places;
}

// Adds the row of a line, if it is one. Returns what is wrong with it.
std::string AddRow(const std::vector<std::string>& cells, LanguageSTO& texts) {
  if (cells.size() != 7) return "7 cells are expected, there are " + std::to_string(cells.size());
  const std::string& key = cells[0];
  if (!texts.LanguageInfoDic.Add(key, {cells[1], cells[2], cells[3], cells[4], cells[5], cells[6]})) {
    return key + " stands there twice";
  }
  for (const std::string& cell : cells) {
    if (cell.empty()) return key + " has an empty cell";
    if (&cell != &key && PlacesIn(cell) != PlacesIn(cells[2])) {
      return key + ": \"" + cell + "\" has other places such as {0} than English";
    }
  }
  return "";
}

LanguageSTO LoadTexts() {
  LanguageSTO texts;
  for (const std::string& fault : ReadTexts(AssetPath("lang/texts.tsv"), texts)) Log::Error(fault);
  return texts;
}

}  // namespace

std::vector<std::string> ReadTexts(const std::string& path, LanguageSTO& texts) {
  std::ifstream file(path);
  if (!file) return {path + ": can't be read"};

  std::vector<std::string> faults;
  std::string line, lastKey;
  for (int number = 1; std::getline(file, line); ++number) {
    if (!line.empty() && line.back() == '\r') line.pop_back();
    std::string fault;
    if (number == 1) {
      if (line != Header) fault = "the columns must be " + std::string(Header);
    } else if (!line.empty()) {
      const std::vector<std::string> cells = ReadCells(line);
      fault = AddRow(cells, texts);
      if (fault.empty() && cells[0] < lastKey) fault = cells[0] + " must stand before " + lastKey;
      lastKey = cells[0];
    }
    if (!fault.empty()) faults.push_back(path + ":" + std::to_string(number) + ": " + fault);
  }
  return faults;
}

const LanguageSTO& LanguageSTO::GetInstance() {
  static const LanguageSTO texts = LoadTexts();
  return texts;
}

}  // namespace Tovalen
