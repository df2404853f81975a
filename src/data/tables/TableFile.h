// Tables are read from assets/tables/ when they are first asked for, and kept.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

// The file of one table: named lists, dictionaries and settings, as a rule one row a line.
class TableFile {
 public:
  explicit TableFile(std::string_view name) : name(name) {}

  bool IsRead() const { return readFrom == folderNumber; }
  bool Read(const ValueType& type, void* table);  // a failure is told in the log

  static const std::string& Fault() { return fault; }  // of the last one that couldn't be read

  static std::string PathOf(std::string_view name);

  // For tests that bring tables of their own: those that the folder lacks stay the game's. An empty name ends it.
  static void UseFolder(std::string folder);

 private:
  static inline std::string ownFolder;
  static inline int folderNumber = 0;
  static inline std::string fault;

  std::string name;
  int readFrom = -1;
};

// A table that can't be read is empty; the next one who asks tries again.
template <class T>
const T& LoadTable(std::string_view name) {
  static T table;
  static TableFile file(name);
  if (file.IsRead()) return table;
  T read;
  if (!file.Read(TypeOf<T>, &read)) return table = T();
  if constexpr (requires { read.OnLoad(); }) read.OnLoad();
  return table = std::move(read);
}

// A table as data, for code that goes through all of them.
struct TableView {
  std::string_view Name;
  const ValueType* Type;
};

std::vector<TableView> AllTables();  // loads them

// The texts, too. Before the game starts, since with an empty table what the player earns is lost. One that can't be
// read throws std::runtime_error.
void LoadAllTables();

}  // namespace Tovalen
