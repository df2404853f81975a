#include "data/tables/TableFile.h"

#include <filesystem>
#include <fstream>

#include "data/tables/AbilitySTO.h"
#include "data/tables/CouponSTO.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/LanguageSTO.h"
#include "data/tables/MainMenuSTO.h"
#include "data/tables/MapSTO.h"
#include "data/tables/MonsterSTO.h"
#include "data/tables/OpenSTO.h"
#include "data/tables/PlayerSTO.h"
#include "data/tables/PostboxSTO.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/SkillSTO.h"
#include "data/tables/SkinSTO.h"
#include "data/tables/StageSTO.h"
#include "data/tables/StatSTO.h"
#include "data/tables/StringFilterSTO.h"
#include "data/tables/TreasureBoxSTO.h"
#include "engine/Assets.h"
#include "engine/Log.h"

// Every table that has a file. A new one needs its name here, and nothing else.
#define FOR_ALL_TABLES(DO) \
  DO(AbilitySTO)           \
  DO(CouponSTO)            \
  DO(EquipmentSTO)         \
  DO(HelpSTO)              \
  DO(ItemGachaSTO)         \
  DO(ItemSTO)              \
  DO(MainMenuSTO)          \
  DO(MapSTO)               \
  DO(MonsterSTO)           \
  DO(OpenSTO)              \
  DO(PlayerSTO)            \
  DO(PostboxSTO)           \
  DO(SettingSTO)           \
  DO(SkillSTO)             \
  DO(SkinSTO)              \
  DO(StageSTO)             \
  DO(StatSTO)              \
  DO(StringFilterSTO)      \
  DO(TreasureBoxSTO)

namespace Tovalen {

#define DEFINE_GET_INSTANCE(Name)   \
  const Name& Name::GetInstance() { \
    return LoadTable<Name>(#Name);  \
  }
FOR_ALL_TABLES(DEFINE_GET_INSTANCE)

std::vector<TableView> AllTables() {
#define LOAD(Name) Name::GetInstance();
#define VIEW(Name) {#Name, &TypeOf<Name>},
  FOR_ALL_TABLES(LOAD)
  return {FOR_ALL_TABLES(VIEW)};
}

void LoadAllTables() {
  AllTables();
  if (!TableFile::Fault().empty()) throw std::runtime_error(TableFile::Fault());
  if (LanguageSTO::GetInstance().LanguageInfoDic.empty()) throw std::runtime_error("there are no texts");
}

void TableFile::UseFolder(std::string folder) {
  fault.clear();
  ownFolder = std::move(folder);
  ++folderNumber;
}

std::string TableFile::PathOf(std::string_view name) {
  const std::string file = std::string(name) + ".json";
  const std::string own = ownFolder + "/" + file;
  return !ownFolder.empty() && std::filesystem::exists(own) ? own : AssetPath("tables/" + file);
}

bool TableFile::Read(const ValueType& type, void* table) {
  const std::string path = PathOf(name);
  std::ifstream file(path);
  const std::string text{std::istreambuf_iterator<char>(file), {}};
  const JsonResult result = ReadJson(type, table, text);
  if (result) {
    readFrom = folderNumber;
  } else {
    fault = path + ": " + (file ? result.Message() : "can't be read");
    Log::Error(fault);
  }
  return static_cast<bool>(result);
}

}  // namespace Tovalen
