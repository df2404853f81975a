/*
 * Fills a table in memory from JSON or tab-separated files and collects faults, so that one run
 * can report many. For JSON, readValue, readRecord and readRows call each other along the type.
 * For tabs, the first line that isn't empty names the columns and each later one becomes a row.
 * Both ways end in store, which converts a cell and notes it if it names a row of a table. Finish
 * comes after all files, for the table's own members and the weights. Cells, keys and places are
 * views into Texts, whose strings must therefore stay put.
 */
#include "engine/data/TableReader.h"

#include "engine/data/JsonText.h"
#include "engine/data/NamedEnum.h"
#include "engine/data/PlainValue.h"
#include "engine/data/Record.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {
namespace {

// Goes on behind what it put in, so four quotes become two and not one. `from` must not be empty,
// or the loop would never end.
void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
    text.replace(at, from.size(), to);
  }
}

// Spreadsheets put quotes around some cells and double those within. "\n" is a new line within a text.
std::string UnquoteCell(std::string cell) {
  // The outer quotes go first, so that they aren't mistaken for half of a doubled one: "say
  // ""hi""" becomes say "hi". A lone quote is too short to be a pair and stays.
  if (cell.size() >= 2 && cell.front() == '"' && cell.back() == '"') {
    cell = cell.substr(1, cell.size() - 2);
    ReplaceAll(cell, "\"\"", "\"");
  }
  ReplaceAll(cell, "\\n", "\n");
  return cell;
}

// The result points into the type's own list of fields. Callers subtract the start of that list to
// get an index, so a copy of the field wouldn't do.
const Field* FindField(const ValueType& record, std::string_view name) {
  const std::vector<Field>& fields = record.Fields();
  const auto field = std::ranges::find(fields, name, &Field::Name);
  return field == fields.end() ? nullptr : &*field;
}

void* AddressOf(const Field& field, void* record) {
  return static_cast<char*>(record) + field.Offset;
}

// Empty when a file may hold the member.
std::string_view FaultOfMember(const Field* field) {
  if (!field) return "there is no such column";
  return field->Type->IsBuilt ? "the game builds this itself, so it can't stand here" : "";
}

// Lets a row know its key: each text field that the game builds gets it. Such fields are never
// marked as filled, and the rules accept them without a value, so this may run after a row was
// checked.
void FillRowKeys(const ValueType& row, void* value, std::string_view key) {
  if (row.Kind != ValueKind::Record) return;
  for (const Field& field : row.Fields()) {
    const bool isKey = field.Type->IsBuilt && field.Type->Kind == ValueKind::Text;
    if (isKey) *static_cast<std::string*>(AddressOf(field, value)) = key;
  }
}

}  // namespace

TableReader::TableReader(std::string_view table, const ValueType& type, void* value)
    : Rules(table, Faults), table(table), type(type), value(value), isMemberFilled(type.Fields().size()) {}

void TableReader::ReadJson(const std::string& path) {
  const Text text = open(path);
  if (text.empty()) return;
  JsonReader reader(text);
  readRecord(reader, type, value);
  // Without this, anything behind the closing bracket would be ignored silently.
  if (!reader.HasFailed() && !reader.IsAtEnd()) reader.Fail("the text goes on after its end");
  const JsonResult result = reader.Result();
  if (result) return;
  place.Line = result.Line;
  fault("", result.Reason + " (at letter " + std::to_string(result.Column) + ")");
}

void TableReader::readValue(JsonReader& reader, const ValueType& type, void* value, Text column) {
  if (type.Kind == ValueKind::Record) return readRecord(reader, type, value);
  if (type.Rows) return readRows(reader, *type.Rows, value, column);
  const char first = reader.Peek();
  place.Line = reader.Line();
  Text cell;
  if (first == '{' || first == '[') {
    // Skipping the nested value lets the rest of the file be read. If even that fails, the text
    // itself is broken, and ReadJson reports it once at the end.
    if (reader.Skip()) fault(column, "a single value is expected");
  } else if (reader.Text(cell)) {
    store(type, value, keep(cell), column);
  }
}

void TableReader::readRecord(JsonReader& reader, const ValueType& type, void* record) {
  if (!reader.Enter('{')) return;
  // Kept because nested values move place.Line on, while a fault of the row should point to where
  // it begins.
  const int first = reader.Line();
  const std::vector<Field>& fields = type.Fields();
  std::vector<bool> isFilled(fields.size());
  while (reader.HasNext('}')) {
    Text name;
    if (!reader.Name(name)) return;
    const Field* const field = FindField(type, name);
    if (const Text what = FaultOfMember(field); !what.empty()) {
      place.Line = reader.Line();
      fault(name, what);
      if (!reader.Skip()) return;
      continue;
    }
    if (isFilled[field - fields.data()]) {
      place.Line = reader.Line();
      // Only reported: the second value is still read, over the first.
      fault(name, "it stands there twice");
    }
    isFilled[field - fields.data()] = true;
    readValue(reader, *field->Type, AddressOf(*field, record), field->Name);
    if (reader.HasFailed()) return;
  }
  // The table's own members wait for Finish, since other files may fill more of them. Their marks
  // are replaced as a whole, so those that ReadTabs had set before would be lost.
  if (record == value) {
    isMemberFilled = std::move(isFilled);
    return;
  }
  place.Line = first;
  Rules.Check(fields, record, isFilled, place);
}

void TableReader::readRows(JsonReader& reader, const RowAccess& access, void* rows, Text column) {
  const char end = access.KeyType ? '}' : ']';
  access.Clear(rows);  // of what stands there by default
  if (!reader.Enter(access.KeyType ? '{' : '[')) return;
  while (reader.HasNext(end)) {
    Text key;
    if (access.KeyType && !reader.Name(key)) return;
    // The views must outlast the reader's next step, and the row's contents are read before the
    // key is used again.
    key = keep(key);
    place.Line = reader.Line();
    // Without a usable key there is no row to fill, but its value must still be passed over to
    // reach the next one.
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
  const RowAccess& access = *list.Type->Rows;
  isMemberFilled[&list - type.Fields().data()] = true;
  // Each file has a header of its own, so the columns of the one before don't count.
  columns.clear();
  for (Text rest = open(path); !rest.empty();) {
    // Counted before empty lines are skipped, so that faults name the line an editor shows.
    ++place.Line;
    Text row = rest.substr(0, rest.find('\n'));
    // The last line may lack its line break, and then a step of one more would leave the text.
    // This must also come before the '\r' is cut off, since the step needs the full length.
    rest.remove_prefix(std::min(row.size() + 1, rest.size()));
    if (row.ends_with('\r')) row.remove_suffix(1);
    if (row.empty()) continue;
    splitCells(row);
    if (!columns.empty()) {
      readTabRow(access, AddressOf(list, value));
    } else if (!readTabHeader(access)) {
      // Without a valid header no cell can be assigned, so the rest of the file is left unread.
      return;
    }
  }
}

// A line without quotes and backslashes is cut into views of the file, which costs no copies.
// Otherwise every cell is copied into Texts. Tabs split even within quotes, and two in a row give
// an empty cell between them, so there is always at least one cell.
void TableReader::splitCells(Text row) {
  const bool isPlain = row.find('"') == row.npos && row.find('\\') == row.npos;
  cells.clear();
  while (true) {
    const size_t tab = row.find('\t');
    const Text cell = row.substr(0, tab);
    cells.push_back(isPlain ? cell : Texts.emplace_back(UnquoteCell(std::string(cell))));
    if (tab == row.npos) return;
    row.remove_prefix(tab + 1);
  }
}

bool TableReader::readTabHeader(const RowAccess& access) {
  for (const Text name : cells) {
    const bool isKey = columns.empty() && access.KeyType;
    const Field* const member = isKey ? nullptr : FindField(*access.RowType, name);
    const Text what = isKey ? name == "Key" ? "" : "the first column must be Key" : FaultOfMember(member);
    if (!what.empty()) return fault(name, what), false;
    if (std::ranges::count(columns, member)) return fault(name, "it stands there twice"), false;
    // The key column is kept as null, by which readTabRow knows to pass over it.
    columns.push_back(member);
  }
  for (const Field& field : access.RowType->Fields()) {
    const bool isNeeded = !field.Type->IsBuilt && !field.MayBeBlank && !Rules.MayLackColumns;
    if (isNeeded && !std::ranges::count(columns, &field)) return fault(field.Name, "the column is missing"), false;
  }
  return true;
}

void TableReader::readTabRow(const RowAccess& access, void* rows) {
  // Fewer cells are fine: the columns at the end then count as not filled.
  if (cells.size() > columns.size()) return fault("", "there are more cells than columns");
  void* const row = addRow(access, rows, access.KeyType ? cells[0] : "");
  if (!row) return;
  const std::vector<Field>& fields = access.RowType->Fields();
  isFilled.assign(fields.size(), false);
  for (size_t i = 0; i < cells.size(); ++i) {
    const Field* const field = columns[i];
    // An empty cell leaves the member's default alone and stays unmarked, so the rules decide
    // whether it may be missing.
    if (!field || cells[i].empty()) continue;
    isFilled[field - fields.data()] = true;
    storeTab(*field->Type, AddressOf(*field, row), cells[i], field->Name);
  }
  FillRowKeys(*access.RowType, row, cells[0]);
  Rules.Check(fields, row, isFilled, place);
}

// A list is split at its commas: "3, 5,8" gives 3, 5 and 8, as spaces after a comma are dropped.
// After a comma at the very end, find_first_not_of finds nothing, min keeps the cut within the
// cell, and one more, empty entry is added.
void TableReader::storeTab(const ValueType& type, void* value, Text cell, Text column) {
  if (type.Kind == ValueKind::List) {
    type.Rows->Clear(value);
    while (true) {
      const size_t comma = cell.find(',');
      storeTab(*type.Rows->RowType, type.Rows->Add(value, {}, 0), cell.substr(0, comma), column);
      if (comma == cell.npos) return;
      cell.remove_prefix(std::min(cell.find_first_not_of(' ', comma + 1), cell.size()));
    }
  }
  if (type.Kind == ValueKind::Bool && cell == "TRUE") cell = "true";  // as spreadsheets write it
  if (type.Kind == ValueKind::Bool && cell == "FALSE") cell = "false";
  store(type, value, cell, column);
}

void TableReader::store(const ValueType& type, void* value, Text cell, Text column) {
  const std::string what = ReadCell(type, value, cell);
  if (!what.empty()) fault(column, what);
  addNamingCell(type, cell, column);
}

void TableReader::Finish() {
  // After earlier faults, members may be unfilled just because a file couldn't be read, and
  // reporting them as missing would only add noise.
  if (Faults.empty()) Rules.Check(type.Fields(), value, isMemberFilled, {table});
  Rules.CheckWeights();
}

// Returns null only for a key that can't be converted. A key that stands there twice is a fault
// but still gets a row, so that its cells are checked as well. Enum keys may be given by name or
// by number.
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
  // The cast from void needs DicBase to lie at the very start of each Dic.
  const DicBase& dic = *static_cast<const DicBase*>(rows);  // whatever its rows are
  // Add doesn't say whether the key was new, but the size does: it stays the same for a known one.
  const size_t before = dic.size();
  void* const row = access.Add(rows, key, value);
  if (dic.size() == before) fault(key, "a row of this key stands there already");
  addNamingCell(*access.KeyType, key, "Key");
  return row;
}

// Only takes note; whether the named row exists isn't decided here. The key is stored as a view,
// so it must lie in Texts.
void TableReader::addNamingCell(const ValueType& type, Text key, Text column) {
  if (type.Target && *type.Target && !key.empty()) NamingCells.push_back({key, type.Target, column, place});
}

void TableReader::fault(Text column, Text what) {
  Faults.push_back(place.Text().append(column).append(column.empty() ? "" : ": ").append(what));
}

// What a JsonReader hands out lies in the file, unless it had escapes: then it is gone with the next one.
std::string_view TableReader::keep(Text part) {
  const bool isInFile = text.data() <= part.data() && part.data() < text.data() + text.size();
  return isInFile || part.empty() ? part : Texts.emplace_back(part);
}

std::string_view TableReader::open(const std::string& path) {
  // The path is copied because places hold a view of it and are kept in NamingCells and in the
  // weights after this call. The line starts at 0 again.
  place = {Texts.emplace_back(path)};
  text = Texts.emplace_back(PlainFile::Read(path).value_or(""));
  // An empty file counts as unreadable, too.
  if (text.empty()) Faults.push_back(path + ": it can't be read");
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";  // with which some programs begin their files
  if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
  return text;
}

}  // namespace Tovalen
