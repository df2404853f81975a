#include "data/tables/CheckTables.h"

#include <filesystem>
#include <fstream>
#include <unordered_set>

#include "data/tables/ResourceSTO.h"
#include "data/tables/SoundSTO.h"
#include "data/tables/TableFile.h"
#include "engine/Assets.h"
#include "engine/DateTime.h"
#include "engine/data/ValueType.h"

namespace Tovalen {
namespace {

using Faults = std::vector<std::string>;

// What columns name besides rows of tables.
struct Kind {
  std::string_view Target;
  bool (*Exists)(const std::string& key);
};

bool HasLayout(const std::string& screen) {
  return std::filesystem::exists(AssetPath("screens/" + screen + ".xml"));
}

constexpr Kind Kinds[] = {
    {"clips", [](const std::string&) { return true; }},
    {"cutscene",
     [](const std::string& key) { return std::filesystem::exists(AssetPath("cutscenes/" + key + ".txt")); }},
    {"date", [](const std::string& text) { return DateTime::FromIso(text).has_value(); }},
    {"picture", [](const std::string& key) { return !ResourceSTO::GetSprite(key).empty(); }},
    {"scene", [](const std::string& key) { return std::filesystem::exists(AssetPath("scenes/" + key + ".txt")); }},
    {"screen", &HasLayout},
    {"sound", [](const std::string& key) { return SoundSTO::GetInstance().Dic.Contains(key); }},
};

// The keys of the dictionaries that columns name, such as "ItemSTO.ItemInfoDic", each gathered once.
class Targets {
 public:
  // Empty when the key is there.
  std::string FaultOf(const NamingCell& cell) {
    const auto kind = std::ranges::find(Kinds, std::string_view(cell.Target), &Kind::Target);
    if (kind != std::end(Kinds)) return kind->Exists(cell.Key) ? "" : "there is no " + std::string(cell.Target);
    const auto [found, isNew] = known.try_emplace(cell.Target);
    if (isNew) found->second = gather(cell.Target);
    if (!found->second) return "the column names " + std::string(cell.Target) + ", which doesn't exist:";
    return found->second->contains(cell.Key) ? "" : "there is none in " + std::string(cell.Target) + " named";
  }

 private:
  using Keys = std::unordered_set<std::string_view>;

  static std::optional<Keys> gather(std::string_view target) {
    const size_t point = std::min(target.find('.'), target.size());
    for (TableFile* table : AllTables()) {
      if (table->Name != target.substr(0, point)) continue;
      for (const Field& member : table->Type.Fields()) {
        const RowAccess* rows = member.Type->Rows;
        const bool isIt = rows && rows->KeyType && rows->KeyType->Kind == ValueKind::Text;
        if (!isIt || member.Name != target.substr(std::min(point + 1, target.size()))) continue;
        Keys keys;
        rows->ForEach(static_cast<const char*>(table->Load()) + member.Offset, &keys,
                      [](void* keys, const void* key, const void*) {
                        static_cast<Keys*>(keys)->insert(*static_cast<const std::string*>(key));
                      });
        return keys;
      }
    }
    return std::nullopt;
  }

  std::unordered_map<std::string_view, std::optional<Keys>> known;
};

// Texts whose names sound as if they named something.
bool SoundsLikeKey(std::string_view column) {
  std::string name(column);
  std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return std::ranges::any_of(std::array{"key", "address", "item", "date"},
                             [&](const char* word) { return name.find(word) != name.npos; });
}

// A misspelt name of a file would leave its rows out in silence.
void CheckFiles(Faults& faults) {
  std::set<std::string> known{"README.md"};
  for (const TableFile* table : AllTables()) {
    known.insert(table->Name + ".json");
    for (const Field& member : table->Type.Fields()) {
      if (member.Type->Rows) known.insert(table->Name + '.' + std::string(member.Name) + ".tsv");
    }
  }
  for (const auto& file : std::filesystem::directory_iterator(AssetPath("tables"))) {
    if (!known.contains(file.path().filename())) faults.push_back(file.path().string() + ": it belongs to no table");
  }
}

bool HasWord(std::string_view line, std::string_view word) {
  const auto isLetter = [&](size_t at) { return at < line.size() && (std::isalnum(line[at]) || line[at] == '_'); };
  for (size_t at = line.find(word); at != line.npos; at = line.find(word, at + 1)) {
    if ((at == 0 || !isLetter(at - 1)) && !isLetter(at + word.size())) return true;
  }
  return false;
}

}  // namespace

std::vector<std::string> CheckColumns(const ValueType& type, const std::string& place) {
  if (type.IsBuilt) return {};
  if (type.Rows) return CheckColumns(*type.Rows->RowType, place);
  if (type.Kind == ValueKind::Text && !type.Target && SoundsLikeKey(place.substr(place.rfind('.') + 1))) {
    return {place +
            ": say what it names: declare it as ItemKey, PackKey, TextKey or another type of data/tables/Keys.h, "
            "as FreeKey if that can't be looked up"};
  }
  Faults faults;
  if (type.Kind != ValueKind::Record) return faults;
  for (const Field& field : type.Fields()) {
    const Faults found = CheckColumns(*field.Type, place + '.' + std::string(field.Name));
    faults.insert(faults.end(), found.begin(), found.end());
  }
  return faults;
}

std::vector<std::string> CheckTables() {
  Faults faults;
  for (TableFile* table : AllTables()) {
    table->Load();
    faults.insert(faults.end(), table->Faults.begin(), table->Faults.end());
  }
  if (!faults.empty()) return faults;  // whatever names the rows that they lack would seem wrong, too

  CheckFiles(faults);
  Targets targets;
  for (TableFile* table : AllTables()) {
    const Faults columns = CheckColumns(table->Type, table->Name);
    faults.insert(faults.end(), columns.begin(), columns.end());
    for (const NamingCell& cell : table->NamingCells) {
      const std::string fault = targets.FaultOf(cell);
      if (!fault.empty()) faults.push_back(cell.Place() + fault + " \"" + cell.Key + '"');
    }
    TableCheck check(*table);
    table->Check(check);
    faults.insert(faults.end(), check.Faults.begin(), check.Faults.end());
  }
  const Faults prices = CheckPrices();
  faults.insert(faults.end(), prices.begin(), prices.end());
  return faults;
}

void TableCheck::tell(Place place, std::string_view what) {
  const std::string_view column = std::data(place)[place.size() - 1];
  Faults.push_back(find(place).append(": ").append(column).append(": ").append(what));
}

// The file and the line that holds all that the row is known by; only the table where no file says anything about it.
std::string TableCheck::find(Place place) const {
  const std::string_view member = *place.begin();
  const std::span<const std::string_view> row(place.begin() + 1, place.size() > 1 ? place.size() - 2 : 0);
  for (const auto& [path, list] : table.Sources()) {
    if (list && list->Name != member) continue;
    std::ifstream file(path);
    std::string line;
    bool isInMember = list;
    for (int number = 1; std::getline(file, line); ++number) {
      isInMember = isInMember || HasWord(line, member);
      const bool isRow = std::ranges::all_of(row, [&](std::string_view part) { return HasWord(line, part); });
      if (isInMember && isRow) return path + ':' + std::to_string(number);
    }
  }
  std::string name = table.Name;
  for (size_t i = 0; i + 1 < place.size(); ++i) name.append(1, '.').append(std::data(place)[i]);
  return name;
}

void TableCheck::expectGapless(const std::vector<Range>& ranges, int64_t last, std::string_view member,
                               std::string_view column) {
  int64_t next = 1;
  for (const auto& [row, from, to] : ranges) {
    if (from != next || to < from) return tell({member, row, column}, std::to_string(next) + " is expected here");
    next = to + 1;
  }
  Expect(next == last + 1, {member, column},
         "the rows end at " + std::to_string(next - 1) + ", not at " + std::to_string(last));
}

}  // namespace Tovalen
