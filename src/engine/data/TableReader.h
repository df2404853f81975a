// Reads what people write by hand, and forgives nothing: every fault is told with file and line. (Saves are read by
// Record.h, which makes the best of what it finds.)
//
// A table is a JSON file. A long list or dictionary of records may also stand in a tab-separated file, as spreadsheets
// read and write it: a header line with the names of the columns, the first of them "Key" for a dictionary; commas part
// the values of a list within a cell. What every row must hold stands in RowRules.h.
#pragma once

#include "engine/data/RowRules.h"

namespace Tovalen {

class JsonReader;
struct Field;
struct RowAccess;
struct ValueType;

// A cell that names something, to be looked up once everything is read.
struct NamingCell {
  std::string Key;
  const char* Target;
  std::string Column;
  std::shared_ptr<const std::string> File;
  int Line;

  std::string Place() const;  // "FILE:LINE: COLUMN: "
};

class TableReader {
 public:
  TableReader(std::string_view table, const ValueType& type, void* value)
      : Rules(table, Faults), table(table), type(type), value(value) {}

  void ReadJson(const std::string& path);
  void ReadTabs(const std::string& path, const Field& list);  // adds to what is there
  void Finish();  // once all files of the table are read

  std::vector<std::string> Faults;
  std::vector<NamingCell> NamingCells;
  RowRules Rules;

 private:
  using Text = std::string_view;

  void readValue(JsonReader& reader, const ValueType& type, void* value, Text column);
  void readRecord(JsonReader& reader, const ValueType& type, void* record);
  void readRows(JsonReader& reader, const RowAccess& access, void* rows, Text column);
  void readTabRow(const std::vector<std::string>& cells, const std::vector<struct TabColumn>& columns,
                  const RowAccess& access, void* rows);
  void storeTab(const ValueType& type, void* value, Text cell, Text column);
  void storeJson(const ValueType& type, void* value, Text json, Text column);
  void* addRow(const RowAccess& access, void* rows, Text key);  // nullptr when there can't be one
  void addNamingCell(const ValueType& type, const std::string& key, Text column);
  std::string place(Text column) const;
  void fault(Text column, Text what);
  std::string open(const std::string& path);

  const std::string table;
  const ValueType& type;
  void* const value;
  std::vector<const Field*> members;  // that the files hold

  std::shared_ptr<const std::string> path;
  int line = 0;
};

}  // namespace Tovalen
