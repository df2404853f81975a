// Tables are read from assets/tables/ when they are first asked for, and kept.
#pragma once

#include "engine/data/TableReader.h"

namespace Tovalen {

class TableCheck;
struct Field;

// What all tables have in common, for code that goes through them. `Table` in Table.h adds the rows.
class TableFile {
 public:
  // The rows of a table whose only list stands elsewhere in assets/ come from that file.
  TableFile(std::string_view name, const ValueType& type, std::string_view listFile = "");
  virtual ~TableFile() = default;

  virtual const void* Load() = 0;  // unless it's there already
  virtual void Check(TableCheck& check) = 0;

  struct Source {
    std::string Path;
    const Field* List;  // the member whose rows the file holds; nullptr when it holds the whole table
  };
  std::vector<Source> Sources() const;  // NAME.json, and NAME.MEMBER.tsv for each list that has a file of its own

  // For tests that bring tables of their own: those that the folder lacks stay the game's. An empty name ends it. Their
  // rows hold the columns that the test is about.
  static void UseFolder(std::string folder);

  // Who asks for a table from now on gets what its files say now. Rows that somebody holds on to are gone.
  static void ReadAnew() { ++folderNumber; }

  const std::string Name;
  const ValueType& Type;
  std::vector<std::string> Faults;  // of the last reading
  std::deque<NamingCell> NamingCells;

 protected:
  bool isRead() const { return readFrom == folderNumber; }
  bool read(void* rows);  // what is wrong is told in the log

 private:
  std::vector<Source> sourcesIn(const std::string& folder) const;  // an empty one: the game's

  static inline std::string ownFolder;
  static inline int folderNumber = 0;

  std::string listFile;
  std::deque<std::string> texts;  // what naming cells and rows view
  int readFrom = -1;
};

const std::vector<TableFile*>& AllTables();

// Before the game starts, since with faults in a table what the player earns is lost, or play breaks off. All of them are
// told in the log; the first one is thrown as std::runtime_error.
void LoadAllTables();

}  // namespace Tovalen
