#include "data/tables/CheckTables.h"

#include <fstream>
#include <sstream>

#include "data/tables/ItemSTO.h"
#include "data/tables/LanguageSTO.h"
#include "data/tables/MapSTO.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/ResourceSTO.h"
#include "data/tables/SoundSTO.h"
#include "data/tables/StatSTO.h"
#include "data/tables/TableFile.h"
#include "engine/Assets.h"
#include "engine/DateTime.h"
#include "engine/Log.h"
#include "engine/data/JsonValue.h"

namespace Tovalen {
namespace {

template <class Table, class Rows>
Table TableOf(Rows Table::*rows);

// Whether a key is in a dictionary of a table.
template <auto Rows>
bool In(const std::string& key) {
  return (decltype(TableOf(Rows))::GetInstance().*Rows).Contains(key);
}

bool IsStat(const std::string& key) {
  const std::vector<StatInfoData>& rows = StatSTO::GetInstance().InfoList;
  return std::any_of(rows.begin(), rows.end(), [&](const StatInfoData& row) { return row.Stat_Info_Key == key; });
}

bool IsPicture(const std::string& key) {
  return !ResourceSTO::GetSprite(key).empty();
}

bool IsDate(const std::string& text) {
  return DateTime::Parse(text).has_value();
}

struct Reference {
  std::string_view Column;  // how its name ends
  const char* What;
  bool (*Exists)(const std::string& cell);
};

// The first that fits a column holds. A new table whose columns are named alike needs nothing here.
const Reference References[] = {
    {"Piece_Gacha_Item_Key", "piece box", In<&ItemSTO::ItemPieceBoxInfoDic>},
    {"Item_Key", "item", In<&ItemSTO::ItemInfoDic>},
    {"ItemKey", "item", In<&ItemSTO::ItemInfoDic>},
    {"Skill_Key", "item", In<&ItemSTO::ItemInfoDic>},
    {"Use_Item", "item", In<&ItemSTO::ItemInfoDic>},
    {"Drop_Item", "item", In<&ItemSTO::ItemInfoDic>},
    {"Pack_Key", "item pack", In<&ItemSTO::ItemPackDic>},
    {"PackKey", "item pack", In<&ItemSTO::ItemPackDic>},
    {"Package_Key", "item pack", In<&ItemSTO::ItemPackDic>},
    {"Language_Key", "text", In<&LanguageSTO::LanguageInfoDic>},
    {"Lang_Key", "text", In<&LanguageSTO::LanguageInfoDic>},
    {"Spawn_Key", "spawn pack", In<&MonsterSTO::MonsterSpawnPackListDic>},
    {"Monster_Key", "monster", In<&MonsterSTO::MonsterInfoDic>},
    {"Animation_Key", "animation", In<&MonsterSTO::AnimationInfoDic>},
    {"Map_Key", "map", In<&MapSTO::MapDic>},
    {"Stat_Key", "stat", IsStat},
    {"Sound_Key", "sound", In<&SoundSTO::Dic>},
    {"Sound_Key_List", "sound", In<&SoundSTO::Dic>},
    {"Controller_Address", "clips", nullptr},
    {"Map_Prefab_Address", "map", nullptr},
    {"Address", "picture", IsPicture},
    {"Date_Time", "date", IsDate},
};

const Reference Part{"", "picture", IsPicture};

const Reference* FindReference(std::string_view column) {
  if (column.starts_with("Parts_") || column.starts_with("Expression_")) return &Part;
  const auto found = std::find_if(std::begin(References), std::end(References),
                                  [&](const Reference& reference) { return column.ends_with(reference.Column); });
  return found == std::end(References) || !found->Exists ? nullptr : found;
}

// Goes through the text of a table together with its types, since only the text knows lines and unknown columns.
class TableWalk {
 public:
  explicit TableWalk(std::string path) : path(std::move(path)) {}

  std::vector<std::string> UnknownColumns;
  std::vector<std::string> UnknownKeys;

  void Check(const JsonValue& value, const ValueType& type, const std::string& place, std::string_view column) {
    if (type.Kind == ValueKind::Record) return CheckRecord(value, type.Fields(), place);
    if (type.Kind == ValueKind::Text) return CheckCell(value.AsText(), value.Line, place, column);
    if (!type.Rows) return;
    for (size_t i = 0; i < value.Rows().size(); ++i) {
      Check(value.Rows()[i], *type.Rows->RowType, place + "." + std::to_string(i + 1), column);
    }
    for (const auto& [key, row] : value.Members()) {
      if (key.starts_with("Item_")) CheckCell(key, row.Line, place, "Item_Key");
      Check(row, *type.Rows->RowType, place + "." + key, column);
    }
  }

 private:
  void CheckRecord(const JsonValue& record, const std::vector<Field>& fields, const std::string& place) {
    for (const auto& [name, value] : record.Members()) {
      const auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& f) { return f.Name == name; });
      const std::string cell = place.empty() ? name : place + "." + name;
      if (field == fields.end()) {
        UnknownColumns.push_back(Place(value.Line, cell) + "there is no such column");
      } else {
        Check(value, *field->Type, cell, name);
      }
    }
  }

  void CheckCell(const std::string& cell, int line, const std::string& place, std::string_view column) {
    const Reference* reference = cell.empty() ? nullptr : FindReference(column);
    if (!reference || reference->Exists(cell)) return;
    UnknownKeys.push_back(Place(line, place) + "there is no " + reference->What + " \"" + cell + '"');
  }

  std::string Place(int line, const std::string& cell) const {
    return path + ":" + std::to_string(line) + ": " + cell + ": ";
  }

  std::string path;
};

// Of two rows with one key, as merging two versions of a file leaves them, only the later would count. Rows are told by
// their indentation.
void CheckForTwins(const std::string& path, const std::string& text, std::vector<std::string>& faults) {
  std::set<std::string> keys;
  std::istringstream lines(text);
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    if (line.starts_with("  \"")) keys.clear();  // another dictionary begins
    if (!line.starts_with("    \"")) continue;
    const std::string key = line.substr(5, line.find('"', 5) - 5);
    if (keys.insert(key).second) continue;
    faults.push_back(path + ":" + std::to_string(number) + ": " + key + " stands there twice");
  }
}

// Adds the faults of the tables themselves. Returns the keys that name nothing.
std::vector<std::string> CheckCells(const std::vector<TableView>& tables, std::vector<std::string>& faults) {
  std::vector<std::string> unknownKeys;
  for (const TableView& table : tables) {
    const std::string path = TableFile::PathOf(table.Name);
    std::ifstream file(path);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    JsonValue rows;
    if (!FromJson(text, rows)) continue;  // told when it was loaded
    CheckForTwins(path, text, faults);
    TableWalk walk(path);
    walk.Check(rows, *table.Type, "", "");
    faults.insert(faults.end(), walk.UnknownColumns.begin(), walk.UnknownColumns.end());
    unknownKeys.insert(unknownKeys.end(), walk.UnknownKeys.begin(), walk.UnknownKeys.end());
  }
  return unknownKeys;
}

}  // namespace

std::vector<std::string> CheckTables() {
  LogCapture log;
  const std::vector<TableView> tables = AllTables();
  std::vector<std::string> faults = log.Lines;
  const std::vector<std::string> unknownKeys = CheckCells(tables, faults);
  if (!faults.empty()) return faults;  // whatever names the rows that they lack would seem wrong, too

  LanguageSTO texts;
  faults = ReadTexts(AssetPath("lang/texts.tsv"), texts);
  faults.insert(faults.end(), unknownKeys.begin(), unknownKeys.end());
  CheckRules(faults);
  return faults;
}

}  // namespace Tovalen
