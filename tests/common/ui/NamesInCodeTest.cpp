#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "data/tables/LanguageSTO.h"
#include "data/tables/OpenSTO.h"
#include "engine/Assets.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {
namespace {

// The beginning of a key is enough: code adds numbers to some.
bool IsText(std::string_view key) {
  if (key == "Lang_Key") return true;  // a column of some tables
  const auto& texts = LanguageSTO::GetInstance().LanguageInfoDic;
  return std::any_of(texts.begin(), texts.end(), [&](const auto& row) { return row.Key.starts_with(key); });
}

struct NameUse {
  std::string_view Before;  // the next quoted word is the name
  const char* What;
  bool (*Exists)(std::string_view name);
};

bool IsOpenKey(std::string_view key) {
  const auto& keys = OpenSTO::GetInstance().InfoDic;
  return std::any_of(keys.begin(), keys.end(), [&](const auto& row) { return row.Key.starts_with(key); });
}

constexpr NameUse Uses[] = {{"\"Lang_", "text", IsText},
                            {".OpenKey = \"", "open key", IsOpenKey},
                            {"IsContentOpen(\"", "open key", IsOpenKey},
                            {"IsOpenOrTell(\"", "open key", IsOpenKey},
                            {"DotWhile(\"Content_", "open key", IsOpenKey},
                            {"MakeSlot(\"", "slot template", HasSlotTemplate},
                            {"List.Make(", "slot template", HasSlotTemplate}};

// A missing text is blank and a missing slot is noticed only when somebody opens the list.
TEST(NamesInCode, AreThoseOfTextsAndSlots) {
  const auto source = std::filesystem::canonical(AssetPath("../src"));
  size_t found = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
    if (entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    const std::string code{std::istreambuf_iterator<char>(file), {}};
    for (const auto& [before, what, exists] : Uses) {
      for (size_t at = code.find(before); at != code.npos; at = code.find(before, at + 1), ++found) {
        const size_t start = code.find('"', at) + 1;
        const std::string name = code.substr(start, code.find('"', start) - start);
        if (exists(name)) continue;
        ADD_FAILURE() << entry.path().string() << ":" << std::count(code.begin(), code.begin() + start, '\n') + 1
                      << ": there is no " << what << " \"" << name << '"';
      }
    }
  }
  EXPECT_GT(found, 0u);
}

}  // namespace
}  // namespace Tovalen
