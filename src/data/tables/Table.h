// For the source file of a table, which says `DEFINE_TABLE(ItemSTO)` and defines what the table has of these:
//   void OnLoad();                           // fills the members that follow from the rows
//   void OnCheck(TableCheck& check) const;   // tells what code takes for granted and the rows don't hold
#pragma once

#include "data/tables/CheckTables.h"
#include "data/tables/TableFile.h"
#include "engine/data/Record.h"

namespace Tovalen {

// A table that can't be read is empty; the next one who asks tries again.
template <class T>
class Table : public TableFile {
 public:
  explicit Table(std::string_view name, std::string_view listFile = "") : TableFile(name, TypeOf<T>, listFile) {}

  const T& Rows() {
    if (!isRead()) load();
    return rows;
  }
  const void* Load() override { return &Rows(); }
  void Check(TableCheck& check) override {
    if constexpr (requires { rows.OnCheck(check); }) Rows().OnCheck(check);
  }

 private:
  void load() {
    T read;
    if (this->read(&read)) {
      if constexpr (requires { read.OnLoad(); }) read.OnLoad();
    } else {
      read = T();
    }
    rows = std::move(read);
  }

  T rows;
};

#define DEFINE_TABLE(Name, ...)                                 \
  static Table<Name>& The##Name() {                             \
    static Table<Name> table(#Name __VA_OPT__(, ) __VA_ARGS__); \
    return table;                                               \
  }                                                             \
  TableFile& FileOf##Name() {                                   \
    return The##Name();                                         \
  }                                                             \
  const Name& Name::GetInstance() {                             \
    return The##Name().Rows();                                  \
  }

// The rows under the key that each of them names, in their order.
template <class Row, class Key>
Dic<std::string, std::vector<Row>> GroupBy(Key Row::*key, const std::vector<Row>& rows) {
  Dic<std::string, std::vector<Row>> groups;
  for (const Row& row : rows) groups[row.*key].push_back(row);
  return groups;
}

}  // namespace Tovalen
