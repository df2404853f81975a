#include "engine/data/TableReader.h"

#include <fstream>
#include <sstream>

#include "engine/data/JsonText.h"
#include "engine/data/NamedEnum.h"
#include "engine/data/Record.h"

namespace Tovalen {

struct TabColumn {
  std::string Name;
  const Field* Member;  // nullptr for the key
};

namespace {

void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
    text.replace(at, from.size(), to);
  }
}

// Spreadsheets put quotes around some cells and double those within. "\n" is a new line within a text.
std::string UnquoteCell(std::string cell) {
  if (cell.size() >= 2 && cell.front() == '"' && cell.back() == '"') {
    cell = cell.substr(1, cell.size() - 2);
    ReplaceAll(cell, "\"\"", "\"");
  }
  ReplaceAll(cell, "\\n", "\n");
  return cell;
}

std::vector<std::string> SplitCells(std::string_view line) {
  std::vector<std::string> cells;
  while (true) {
    const size_t tab = line.find('\t');
    cells.push_back(UnquoteCell(std::string(line.substr(0, tab))));
    if (tab == line.npos) return cells;
    line.remove_prefix(tab + 1);
  }
}

const Field* FindField(const ValueType& record, std::string_view name) {
  const std::vector<Field>& fields = record.Fields();
  const auto field = std::ranges::find(fields, name, &Field::Name);
  return field == fields.end() ? nullptr : &*field;
}

void* AddressOf(const Field& field, void* record) {
  return static_cast<char*>(record) + field.Offset;
}

// Empty when a file may hold the member.
std::string_view FaultOf(const Field* field) {
  if (!field) return "there is no such column";
  return field->Type->IsBuilt ? "the game builds this itself, so it can't stand here" : "";
}

void FillRowKeys(const ValueType& row, void* value, std::string_view key) {
  if (row.Kind != ValueKind::Record) return;
  for (const Field& field : row.Fields()) {
    const bool isKey = field.Type->IsBuilt && field.Type->Kind == ValueKind::Text;
    if (isKey) *static_cast<std::string*>(AddressOf(field, value)) = key;
  }
}

}  // namespace

void TableReader::ReadJson(const std::string& path) {
  const std::string text = open(path);
  if (text.empty()) return;
  JsonReader reader(text);
  readRecord(reader, type, value);
  if (!reader.HasFailed() && !reader.IsAtEnd()) reader.Fail("the text goes on after its end");
  const JsonResult result = reader.Result();
  if (result) return;
  line = result.Line;
  fault("", result.Reason + " (at letter " + std::to_string(result.Column) + ")");
}

void TableReader::readValue(JsonReader& reader, const ValueType& type, void* value, Text column) {
  if (type.Kind == ValueKind::Record) return readRecord(reader, type, value);
  if (type.Rows && type.Kind != ValueKind::Optional) return readRows(reader, *type.Rows, value, column);
  const char* const from = reader.Place();
  line = reader.Line();
  if (reader.Skip()) storeJson(type, value, {from, static_cast<size_t>(reader.Place() - from)}, column);
}

void TableReader::readRecord(JsonReader& reader, const ValueType& type, void* record) {
  if (!reader.Enter('{')) return;
  const int first = reader.Line();
  std::vector<const Field*> known;
  while (reader.HasNext('}')) {
    Text text;
    if (!reader.Name(text)) return;
    const std::string name(text);
    const Field* const field = FindField(type, name);
    line = reader.Line();
    if (const Text what = FaultOf(field); !what.empty()) {
      fault(name, what);
      if (!reader.Skip()) return;
      continue;
    }
    if (std::ranges::count(known, field)) fault(name, "it stands there twice");
    known.push_back(field);
    readValue(reader, *field->Type, AddressOf(*field, record), name);
    if (reader.HasFailed()) return;
  }
  if (record == value) return members.insert(members.end(), known.begin(), known.end()), void();
  line = first;
  Rules.Check(type.Fields(), record, known, place(""));
}

void TableReader::readRows(JsonReader& reader, const RowAccess& access, void* rows, Text column) {
  const char end = access.KeyType ? '}' : ']';
  access.Clear(rows);  // of what stands there by default
  if (!reader.Enter(access.KeyType ? '{' : '[')) return;
  while (reader.HasNext(end)) {
    Text text;
    if (access.KeyType && !reader.Name(text)) return;
    const std::string key(text);
    line = reader.Line();
    if (void* const row = addRow(access, rows, key)) {
      readValue(reader, *access.RowType, row, column);
      FillRowKeys(*access.RowType, row, key);
    } else {
      reader.Skip();
    }
    if (reader.HasFailed()) return;
  }
}

void TableReader::ReadTabs(const std::string& path, const Field& list) {
  const std::string text = open(path);
  if (text.empty()) return;
  members.push_back(&list);
  const RowAccess& access = *list.Type->Rows;
  std::vector<TabColumn> columns;
  for (Text rest = text; !rest.empty();) {
    ++line;
    Text row = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(row.size() + 1, rest.size()));
    if (row.ends_with('\r')) row.remove_suffix(1);
    if (row.empty()) continue;
    const std::vector<std::string> cells = SplitCells(row);
    if (!columns.empty()) {
      readTabRow(cells, columns, access, AddressOf(list, value));
      continue;
    }
    for (const std::string& name : cells) {
      const bool isKey = columns.empty() && access.KeyType;
      columns.push_back({name, isKey ? nullptr : FindField(*access.RowType, name)});
      const Text what = isKey ? name == "Key" ? "" : "the first column must be Key" : FaultOf(columns.back().Member);
      if (!what.empty()) return fault(name, what);
      if (std::ranges::count(columns, name, &TabColumn::Name) > 1) return fault(name, "it stands there twice");
    }
    for (const Field& field : access.RowType->Fields()) {
      const bool isNeeded = !field.Type->IsBuilt && !field.MayBeBlank && !Rules.MayLackColumns;
      if (isNeeded && !std::ranges::count(columns, &field, &TabColumn::Member)) {
        return fault(field.Name, "the column is missing");
      }
    }
  }
}

void TableReader::readTabRow(const std::vector<std::string>& cells, const std::vector<TabColumn>& columns,
                             const RowAccess& access, void* rows) {
  if (cells.size() > columns.size()) return fault("", "there are more cells than columns");
  void* const row = addRow(access, rows, access.KeyType ? cells[0] : "");
  if (!row) return;
  std::vector<const Field*> filled;
  for (size_t i = 0; i < cells.size(); ++i) {
    const Field* const field = columns[i].Member;
    if (!field || cells[i].empty()) continue;
    filled.push_back(field);
    storeTab(*field->Type, AddressOf(*field, row), cells[i], columns[i].Name);
  }
  FillRowKeys(*access.RowType, row, cells[0]);
  Rules.Check(access.RowType->Fields(), row, filled, place(""));
}

void TableReader::storeTab(const ValueType& type, void* value, Text cell, Text column) {
  if (type.Kind == ValueKind::Text) {
    std::string& text = *static_cast<std::string*>(value) = cell;
    return addNamingCell(type, text, column);
  }
  if (type.Kind == ValueKind::List) {
    type.Rows->Clear(value);
    while (true) {
      const size_t comma = cell.find(',');
      storeTab(*type.Rows->RowType, type.Rows->Add(value, {}, 0), cell.substr(0, comma), column);
      if (comma == cell.npos) return;
      cell.remove_prefix(std::min(cell.find_first_not_of(' ', comma + 1), cell.size()));
    }
  }
  if (cell == "TRUE") cell = "true";  // as spreadsheets write it
  if (cell == "FALSE") cell = "false";
  JsonWriter json;
  json.Text(cell);
  storeJson(type, value, json.Take(), column);
}

void TableReader::storeJson(const ValueType& type, void* value, Text json, Text column) {
  const JsonResult result = Tovalen::ReadJson(type, value, json);
  if (!result) return fault(column, result.Reason);
  if (type.Kind == ValueKind::Text) addNamingCell(type, *static_cast<std::string*>(value), column);
  if (type.Kind != ValueKind::Integer) return;
  // Saves hold numbers that lost their exactness on the way, or too large ones; here that is a mistake.
  if (json.find('.') != json.npos) return fault(column, "a whole number is expected");
  if (type.Names && type.Names().NameOf(*static_cast<int32_t*>(value)).empty()) {
    return fault(column, "there is no such value");
  }
  const std::string kept = WriteJson(type, value);
  JsonNumber given, stored;
  const bool isNumber = given.Parse(json.starts_with('"') ? json.substr(1, json.size() - 2) : json);
  stored.Parse(kept);
  if (isNumber && (given.Magnitude != stored.Magnitude || given.IsNegative != stored.IsNegative)) {
    fault(column, "it doesn't fit in; the nearest that does is " + kept);
  }
}

void TableReader::Finish() {
  if (Faults.empty()) Rules.Check(type.Fields(), value, members, table + ": ");
  Rules.CheckWeights();
}

void* TableReader::addRow(const RowAccess& access, void* rows, Text key) {
  if (!access.KeyType) return access.Add(rows, {}, 0);
  JsonNumber number;
  int64_t value = 0;
  if (access.KeyType->Kind != ValueKind::Text) {
    const EnumNames::Row* const name = access.KeyType->Names ? access.KeyType->Names().Find(key) : nullptr;
    if (!name && !(number.Parse(key) && number.IsWhole)) {
      return fault(key, access.KeyType->Names ? "there is no such name" : "the key must be a whole number"), nullptr;
    }
    value = name ? name->Value : number.ToSigned();
  }
  const DicBase& dic = *static_cast<const DicBase*>(rows);  // whatever its rows are
  const size_t before = dic.size();
  void* const row = access.Add(rows, key, value);
  if (dic.size() == before) fault(key, "a row of this key stands there already");
  addNamingCell(*access.KeyType, std::string(key), "Key");
  return row;
}

void TableReader::addNamingCell(const ValueType& type, const std::string& key, Text column) {
  if (type.Target && *type.Target && !key.empty())
    NamingCells.push_back({key, type.Target, std::string(column), path, line});
}

std::string NamingCell::Place() const {
  return *File + ':' + std::to_string(Line) + ": " + Column + ": ";
}

std::string TableReader::place(Text column) const {
  std::string place = *path + ':' + std::to_string(line) + ": ";
  return column.empty() ? place : place.append(column).append(": ");
}

void TableReader::fault(Text column, Text what) {
  Faults.push_back(place(column).append(what));
}

std::string TableReader::open(const std::string& file) {
  path = std::make_shared<const std::string>(file);
  line = 0;
  std::ostringstream all;
  all << std::ifstream(file).rdbuf();
  const std::string text = all.str();
  if (text.empty()) Faults.push_back(file + ": it can't be read");
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";  // with which some programs begin their files
  return text.starts_with(byteOrderMark) ? text.substr(byteOrderMark.size()) : text;
}

}  // namespace Tovalen
