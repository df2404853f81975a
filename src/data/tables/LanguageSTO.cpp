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

// What is wrong in a line; none when its row was added.
std::string AddRow(std::vector<std::string> cells, LanguageSTO& texts) {
  if (cells.size() != 7) return "7 cells are expected, there are " + std::to_string(cells.size());
  const std::string key = cells[0];
  for (const std::string& cell : cells) {
    if (cell.empty()) return key + " has an empty cell";
  }
  LanguageInfo info{std::move(cells[1]), std::move(cells[2]), std::move(cells[3]),
                    std::move(cells[4]), std::move(cells[5]), std::move(cells[6])};
  return texts.LanguageInfoDic.Add(key, std::move(info)) ? "" : key + " stands there twice";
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
  std::string line;
  for (int number = 1; std::getline(file, line); ++number) {
    if (!line.empty() && line.back() == '\r') line.pop_back();
    std::string fault;
    if (number == 1) {
      if (line != Header) fault = "the columns must be " + std::string(Header);
    } else if (!line.empty()) {
      fault = AddRow(ReadCells(line), texts);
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
