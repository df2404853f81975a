#include "data/tables/TableFile.h"

#include <filesystem>

#include "data/tables/CheckTables.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/data/ValueType.h"

namespace Tovalen {

#define TABLE(Name) TableFile& FileOf##Name();
#include "data/tables/AllTables.inc"
#undef TABLE

const std::vector<TableFile*>& AllTables() {
#define TABLE(Name) &FileOf##Name(),
  static const std::vector<TableFile*> tables{
#include "data/tables/AllTables.inc"
  };
#undef TABLE
  return tables;
}

void LoadAllTables() {
  const std::vector<std::string> faults = CheckTables();
  for (const std::string& fault : faults) Log::Error(fault);
  if (!faults.empty()) throw std::runtime_error(faults.front());
}

TableFile::TableFile(std::string_view name, const ValueType& type, std::string_view listFile)
    : Name(name), Type(type), listFile(listFile) {}

void TableFile::UseFolder(std::string folder) {
  ownFolder = std::move(folder);
  ++folderNumber;
}

std::vector<TableFile::Source> TableFile::Sources() const {
  if (!ownFolder.empty()) {
    if (std::vector<Source> own = sourcesIn(ownFolder); !own.empty()) return own;
  }
  return listFile.empty() ? sourcesIn("") : std::vector{Source{AssetPath(listFile), &Type.Fields()[0]}};
}

std::vector<TableFile::Source> TableFile::sourcesIn(const std::string& folder) const {
  std::vector<Source> sources;
  const auto add = [&](const std::string& ending, const Field* list) {
    const std::string file = '/' + Name + ending;
    if (folder.empty()) {
      if (std::optional<std::string> path = FindAsset("tables" + file)) sources.push_back({std::move(*path), list});
    } else if (std::filesystem::exists(folder + file)) {
      sources.push_back({folder + file, list});
    }
  };
  add(".json", nullptr);
  for (const Field& member : Type.Fields()) {
    if (member.Type->Rows) add('.' + std::string(member.Name) + ".tsv", &member);
  }
  return sources;
}

bool TableFile::read(void* rows) {
  TableReader reader(Name, Type, rows);
  const std::vector<Source> sources = Sources();
  if (sources.empty()) reader.Faults.push_back(Name + ": it has no file");
  for (const auto& [path, list] : sources) {
    if (!ownFolder.empty() && path.starts_with(ownFolder)) reader.Rules.MayLackColumns = true;
    if (list) {
      reader.ReadTabs(path, *list);
    } else {
      reader.ReadJson(path);
    }
  }
  reader.Finish();
  for (const std::string& fault : reader.Faults) Log::Error(fault);
  Faults = std::move(reader.Faults);
  NamingCells = std::move(reader.NamingCells);
  texts = std::move(reader.Texts);
  if (Faults.empty()) readFrom = folderNumber;
  return Faults.empty();
}

}  // namespace Tovalen
