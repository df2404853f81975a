#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/Assets.h"
#include "engine/WordFile.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {
namespace {

// From the ground up. A folder that isn't named holds a feature.
const std::vector<std::set<std::string>> Floors = {
    {"engine"}, {"services"}, {"data"}, {"common"}, {"item", "ad", "server", "save", "progress"},
    {""},       {"start"},    {"app"}};

size_t FloorOf(const std::string& folder) {
  const auto found = std::ranges::find_if(Floors, [&](const auto& floor) { return floor.contains(folder); });
  return found == Floors.end() ? FloorOf("") : static_cast<size_t>(found - Floors.begin());
}

std::string FolderOf(const std::string& file) {
  return file.substr(0, file.find('/'));
}

struct Include {
  std::string File;
  int Line = 0;
  std::string Header;
};

const std::vector<Include>& AllIncludes() {
  static const std::vector<Include> all = [] {
    std::vector<Include> found;
    const auto source = std::filesystem::canonical(AssetPath("../src"));
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
      const std::string file = entry.path().lexically_relative(source).string();
      if (!entry.is_regular_file() || file.find('/') == file.npos) continue;
      std::ifstream code(entry.path());
      std::string line;
      for (int number = 1; std::getline(code, line); ++number) {
        constexpr std::string_view Begin = "#include \"";
        if (line.starts_with(Begin)) {
          found.push_back({file, number, line.substr(Begin.size(), line.rfind('"') - Begin.size())});
        }
      }
    }
    return found;
  }();
  return all;
}

// What lies above may change without touching what lies below.
TEST(Includes, GoDownFromFloorToFloor) {
  EXPECT_FALSE(AllIncludes().empty());
  for (const auto& [file, line, header] : AllIncludes()) {
    EXPECT_LE(FloorOf(FolderOf(header)), FloorOf(FolderOf(file)))
        << "src/" << file << ":" << line << ": " << header << " lies on a higher floor; see ARCHITECTURE.md";
  }
}

// Whoever changes a feature needs to know those below it, and none of those that use it.
TEST(Includes, MakeNoCircleOfFeaturesButTheFight) {
  const auto featureOf = [](const std::string& file) -> std::string {
    const std::string folder = FolderOf(file);
    const std::set<std::string> fight{"world", "monster", "skill", "stage"};
    return FloorOf(folder) != FloorOf("") ? "" : fight.contains(folder) ? "the fight" : folder;
  };
  std::map<std::string, std::set<std::string>> below;
  for (const Include& include : AllIncludes()) below[featureOf(include.File)].insert(featureOf(include.Header));
  const auto leadsTo = [&](const std::string& from, const std::string& to) {
    std::set<std::string> seen{""};
    std::vector<std::string> next{from};
    while (!next.empty()) {
      const std::string feature = next.back();
      next.pop_back();
      if (feature == to) return true;
      if (seen.insert(feature).second) next.insert(next.end(), below[feature].begin(), below[feature].end());
    }
    return false;
  };
  for (const auto& [file, line, header] : AllIncludes()) {
    const std::string from = featureOf(file), to = featureOf(header);
    if (from.empty() || to.empty() || from == to) continue;
    EXPECT_FALSE(leadsTo(to, from)) << "src/" << file << ":" << line << ": " << header << " leads back to " << from
                                    << "; turn one of them round, see ARCHITECTURE.md";
  }
}

// The names that a line at the left margin gives to something: "constexpr float Wide = 2, High = 1;"
std::vector<std::string> NamesIn(std::string_view line) {
  std::vector<std::string> names;
  const auto add = [&names](std::string_view declared) {
    declared = declared.substr(0, declared.find_last_not_of(' ') + 1);
    const auto isOfName = [](char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; };
    const auto begin = std::find_if_not(declared.rbegin(), declared.rend(), isOfName).base();
    if (begin != declared.end()) names.emplace_back(begin, declared.end());
  };
  const bool isOther = line.starts_with("using ") || line.starts_with("template ") || line.starts_with("//");
  if (line.empty() || isOther || !std::isalpha(static_cast<unsigned char>(line[0]))) return {};
  add(line.substr(0, std::min(line.find_first_of("({=[;"), line.find(" : "))));
  for (const std::string_view further : Split(line, ", ")) {
    const size_t is = further.find(" = ");
    if (line.starts_with("const") && is != further.npos && further.find(' ') == is) add(further.substr(0, is));
  }
  return names;
}

// Below the features several files of a folder are compiled at once, and each new file puts others together.
TEST(LocalNames, DifferWithinAFolder) {
  std::map<std::string, std::string> owners;  // by folder and name
  const auto source = std::filesystem::canonical(AssetPath("../src"));
  for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
    const std::string file = entry.path().lexically_relative(source).string();
    if (entry.path().extension() != ".cpp" || FloorOf(FolderOf(file)) >= FloorOf("")) continue;
    std::ifstream code(entry.path());
    std::string line;
    bool isLocal = false;
    for (int number = 1; std::getline(code, line); ++number) {
      if (line == "namespace {") isLocal = true;
      if (line.starts_with("}  // namespace")) isLocal = false;
      if (!isLocal || line == "namespace {") continue;
      for (const std::string& name : NamesIn(line)) {
        const std::string owner = owners.try_emplace(file.substr(0, file.rfind('/') + 1) + name, file).first->second;
        EXPECT_EQ(owner, file) << "src/" << file << ":" << number << ": both have a local " << name
                               << "; see ARCHITECTURE.md";
      }
    }
  }
  EXPECT_GT(owners.size(), 100u);
}

// `tools/pieces` lists these sentences to whoever looks for something that stands ready.
TEST(Headers, BeginWithWhatTheyHold) {
  const auto source = std::filesystem::canonical(AssetPath("../src"));
  for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
    if (entry.path().extension() != ".h") continue;
    std::string line;
    std::getline(std::ifstream(entry.path()), line);
    EXPECT_TRUE(line.starts_with("// ")) << entry.path().string();
  }
}

// Whoever moves a file or takes it away changes the page, too. Hello, Camp and Harvest are its examples.
TEST(ThePage, NamesCodeThatIsThere) {
  const auto root = std::filesystem::canonical(AssetPath(".."));
  std::string files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(root / "src")) {
    files += entry.path().string() + "\n";
  }
  const std::string page = PlainFile::Read((root / "ARCHITECTURE.md").string()).value();
  size_t found = 0;
  for (const std::string_view name : Split(page, "`")) {
    const bool isCode = (name.ends_with(".h") || name.ends_with(".cpp")) && name.find_first_of(" \n") == name.npos;
    const bool isExample = std::ranges::any_of(std::array{"Hello", "Camp", "Harvest"},
                                               [&](const char* word) { return name.find(word) != name.npos; });
    if (!isCode || isExample || name.starts_with('.')) continue;
    ++found;
    EXPECT_TRUE(files.find("/" + std::string(name) + "\n") != files.npos) << "there is no " << name;
  }
  EXPECT_GT(found, 0u);
}

}  // namespace
}  // namespace Tovalen
