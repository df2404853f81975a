// What the rows of every table must hold, told by the declaration and the names of their columns alone:
//
// - Each column is filled, unless MAY_BE_BLANK names it or its member has a value of its own (`int Max_Level = 40;`).
//   Where 0, false or None is meant, it stands there.
// - No number is below 0, but for positions ("...Position...", X, Y). Those in ABOVE_ZERO are above it.
// - A span ends after its start: "Start_Date" and "End_Date", or any two names that differ in these words ("Publish" is a
//   start, too).
// - Of weights by which something is drawn ("...Rate", "...Rates", "...Weight") one is above 0: in a list within a cell,
//   or among the rows that belong together, since they name the same group or the same row of their own table.
#pragma once

namespace Tovalen {

struct ColumnRule;
struct Field;

// Where a row stands. The file is a view: whoever checks rows keeps its name.
struct RowPlace {
  std::string_view File;
  int Line = 0;  // 0 for what no line is to blame for

  std::string Text() const { return std::string(File) + (Line ? ':' + std::to_string(Line) : "") + ": "; }
};

class RowRules {
 public:
  RowRules(std::string_view table, std::vector<std::string>& faults);
  ~RowRules();

  // `isFilled` tells of each column whether the file says something about it.
  void Check(const std::vector<Field>& columns, const void* row, const std::vector<bool>& isFilled, RowPlace place);
  void CheckWeights();  // once all rows are read

  bool MayLackColumns = false;  // for tests, whose rows hold what they are about

 private:
  std::vector<ColumnRule>& rulesOf(const std::vector<Field>& columns);
  void addWeight(ColumnRule& column, const void* row, RowPlace place);

  std::string ownKeys;  // keys that name a row of the same table begin so
  std::vector<std::string>& faults;
  std::deque<std::vector<ColumnRule>> records;  // one for each kind of record, found out once
  std::vector<ColumnRule>* last = nullptr;  // most rows are like the one before
};

}  // namespace Tovalen
