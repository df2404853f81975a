#include "data/tables/CheckTables.h"

#include <filesystem>
#include <fstream>

#include "data/enums/ServerEnums.h"
#include "data/tables/LanguageSTO.h"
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
  bool (*Exists)(std::string_view key);
};

bool HasFile(std::string_view folder, std::string_view name, std::string_view ending) {
  return FindAsset(std::string(folder).append(name).append(ending)).has_value();
}

constexpr Kind Kinds[] = {
    {"clips", [](std::string_view) { return true; }},
    {"cutscene", [](std::string_view key) { return HasFile("cutscenes/", key, ".txt"); }},
    {"date", [](std::string_view text) { return DateTime::FromIso(text).has_value(); }},
    {"picture", [](std::string_view key) { return !ResourceSTO::GetSprite(key).empty(); }},
    {"feature", [](std::string_view key) { return ValueOf<FeatureGateEnum>(key).has_value(); }},
    {"scene", [](std::string_view key) { return HasFile("scenes/", key, ".txt"); }},
    {"screen", [](std::string_view key) { return HasFile("screens/", key, ".xml"); }},
    {"sound", [](std::string_view key) { return SoundSTO::GetInstance().Dic.Contains(key); }},
    {"text", [](std::string_view key) { return LanguageSTO::GetInstance().LanguageInfoDic.Contains(key); }},
};

// What columns name, such as the rows of "ItemSTO.ItemInfoDic", each looked up once.
class Targets {
 public:
  // Empty when the key is there.
  std::string FaultOf(const NamingCell& cell) {
    const auto [known, isNew] = tests.try_emplace(cell.Target);
    if (isNew) known->second = testFor(cell.Target);
    const Test& exists = known->second;
    if (exists && exists(cell.Key)) return "";
    const std::string target = cell.Target;
    if (!exists) return "the column names " + target + ", which doesn't exist:";
    return target.find('.') == target.npos ? "there is no " + target : "there is none in " + target + " named";
  }

 private:
  using Test = std::function<bool(std::string_view key)>;

  static Test testFor(std::string_view target) {
    const auto kind = std::ranges::find(Kinds, target, &Kind::Target);
    if (kind != std::end(Kinds)) return kind->Exists;
    const size_t point = std::min(target.find('.'), target.size());
    for (TableFile* table : AllTables()) {
      if (table->Name != target.substr(0, point)) continue;
      for (const Field& member : table->Type.Fields()) {
        const RowAccess* rows = member.Type->Rows;
        const bool isIt = rows && rows->KeyType && rows->KeyType->Kind == ValueKind::Text;
        if (!isIt || member.Name != target.substr(std::min(point + 1, target.size()))) continue;
        return [rows, all = static_cast<const char*>(table->Load()) + member.Offset](std::string_view key) {
          return rows->Contains(all, key);
        };
      }
    }
    return nullptr;
  }

  std::unordered_map<const char*, Test> tests;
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
      if (!fault.empty()) faults.push_back(cell.Place() + fault + " \"" + std::string(cell.Key) + '"');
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
  const size_t ofRow = place.size() > 2 ? place.size() - 2 : place.size() - 1;  // a single part may be the row itself
  const std::span<const std::string_view> row(place.begin() + 1, ofRow);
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
  if (place.size() == 2) return find({member});  // the row is missing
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
