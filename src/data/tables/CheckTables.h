// Finds what doesn't fit together in the tables and texts of the game, before a player does.
#pragma once

#include "engine/data/Dic.h"

namespace Tovalen {

class TableFile;
struct ValueType;

// One line for each fault, with file and line: tables that can't be read; once all can, text columns that don't say what
// they name, cells that name what isn't there, and what the tables' own checks tell.
std::vector<std::string> CheckTables();

// Goods that are a price somewhere, and that nothing gives; boxes that are given, and that nothing opens.
std::vector<std::string> CheckPrices();

// Text columns whose names sound as if they named something, and that don't say what.
std::vector<std::string> CheckColumns(const ValueType& type, const std::string& place);

// Gathers what the checks of one table tell.
class TableCheck {
 public:
  // The member, what the row is known by, and the column, such as {"StageInfoDic", key, "Battle_Time"}.
  using Place = std::initializer_list<std::string_view>;

  explicit TableCheck(const TableFile& table) : table(table) {}

  void Expect(bool isTrue, Place place, std::string_view what) {
    if (!isTrue) tell(place, what);
  }

  // The numbers of the rows, or their ranges, follow each other without gaps from 1 to the last one.
  template <class Key, class Row>
  void ExpectGapless(const Dic<Key, Row>& rows, int Row::*from, int Row::*to, int64_t last, std::string_view member,
                     std::string_view column) {
    std::vector<Range> ranges;
    for (const auto& [key, row] : rows) ranges.push_back({key, row.*from, row.*to});
    expectGapless(ranges, last, member, column);
  }

  std::vector<std::string> Faults;

 private:
  struct Range {
    std::string_view Row;
    int64_t From, To;
  };

  void expectGapless(const std::vector<Range>& ranges, int64_t last, std::string_view member, std::string_view column);
  void tell(Place place, std::string_view what);
  std::string find(Place place) const;

  const TableFile& table;
};

}  // namespace Tovalen
