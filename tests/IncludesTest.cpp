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

// What lies above may change without touching what lies below.
TEST(Includes, GoDownFromFloorToFloor) {
  const auto source = std::filesystem::canonical(AssetPath("../src"));
  size_t found = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
    const std::string file = entry.path().lexically_relative(source).string();
    if (!entry.is_regular_file() || file.find('/') == file.npos) continue;
    std::ifstream code(entry.path());
    std::string line;
    for (int number = 1; std::getline(code, line); ++number) {
      constexpr std::string_view Include = "#include \"";
      if (!line.starts_with(Include)) continue;
      const std::string header = line.substr(Include.size(), line.rfind('"') - Include.size());
      ++found;
      EXPECT_LE(FloorOf(header.substr(0, header.find('/'))), FloorOf(file.substr(0, file.find('/'))))
          << "src/" << file << ":" << number << ": " << header << " lies on a higher floor; see ARCHITECTURE.md";
    }
  }
  EXPECT_GT(found, 0u);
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
