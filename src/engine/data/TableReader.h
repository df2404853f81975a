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
  std::string_view Key;  // it and the file lie in the reader's texts
  const char* Target;
  std::string_view Column;
  RowPlace Row;

  std::string Place() const { return Row.Text().append(Column).append(": "); }
};

class TableReader {
 public:
  TableReader(std::string_view table, const ValueType& type, void* value);

  void ReadJson(const std::string& path);
  void ReadTabs(const std::string& path, const Field& list);  // adds to what is there
  void Finish();  // once all files of the table are read

  std::vector<std::string> Faults;
  std::deque<NamingCell> NamingCells;
  std::deque<std::string> Texts;  // files and their paths, and cells that hold quotes or escapes: rows may view them
  RowRules Rules;

 private:
  using Text = std::string_view;

  void readValue(JsonReader& reader, const ValueType& type, void* value, Text column);
  void readRecord(JsonReader& reader, const ValueType& type, void* record);
  void readRows(JsonReader& reader, const RowAccess& access, void* rows, Text column);
  bool readTabHeader(const RowAccess& access);
  void readTabRow(const RowAccess& access, void* rows);
  void splitCells(Text row);
  void storeTab(const ValueType& type, void* value, Text cell, Text column);
  void store(const ValueType& type, void* value, Text cell, Text column);
  void* addRow(const RowAccess& access, void* rows, Text key);  // nullptr when there can't be one
  void addNamingCell(const ValueType& type, Text key, Text column);
  void fault(Text column, Text what);
  Text open(const std::string& path);
  Text keep(Text part);

  const std::string table;
  const ValueType& type;
  void* const value;
  std::vector<bool> isMemberFilled;

  Text text;  // of the file that is being read
  RowPlace place;
  std::vector<const Field*> columns;  // of a tab-separated file; nullptr for the key
  std::vector<Text> cells;
  std::vector<bool> isFilled;
};

}  // namespace Tovalen
