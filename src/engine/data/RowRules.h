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

struct Field;

class RowRules {
 public:
  RowRules(std::string_view table, std::vector<std::string>& faults)
      : ownKeys(std::string(table) + '.'), faults(faults) {}

  // `filled` are the columns that the file says something about; the place is "FILE:LINE: ".
  void Check(const std::vector<Field>& columns, const void* row, const std::vector<const Field*>& filled,
             const std::string& place);
  void CheckWeights();  // once all rows are read

  bool MayLackColumns = false;  // for tests, whose rows hold what they are about

 private:
  struct Weights {
    double Sum = 0;
    std::string Place;  // of the first row
  };

  void addWeight(const std::vector<Field>& columns, const Field& column, const void* row, const std::string& place);

  std::string ownKeys;  // keys that name a row of the same table begin so
  std::vector<std::string>& faults;
  std::map<std::pair<const Field*, std::string>, Weights> weights;  // by column and group
};

}  // namespace Tovalen
