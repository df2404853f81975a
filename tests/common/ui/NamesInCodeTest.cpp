#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/LanguageSTO.h"
#include "data/tables/OpenSTO.h"
#include "data/tables/SoundSTO.h"
#include "engine/Assets.h"
#include "engine/draw/Effects.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {
namespace {

// A name that ends with an underscore is the beginning of some: code adds a number to it.
template <class Rows>
bool Begins(const Rows& rows, std::string_view name) {
  return rows.Contains(name) || (name.ends_with('_') && std::any_of(rows.begin(), rows.end(), [&](const auto& row) {
                                   return row.Key.starts_with(name);
                                 }));
}

bool IsText(std::string_view key) {
  return key == "Lang_Key" || Begins(LanguageSTO::GetInstance().LanguageInfoDic, key);  // a column of some tables
}

bool IsItem(std::string_view key) {
  constexpr std::array others{"Item_Button", "Item_Class_High", "Item_Key", "Item_Type"};  // widgets, records, columns
  return std::ranges::find(others, key) != others.end() || Begins(ItemSTO::GetInstance().ItemInfoDic, key) ||
         ItemGachaSTO::GetInstance().InfoDic.Contains(key);
}

bool IsPack(std::string_view key) {
  return Begins(ItemSTO::GetInstance().ItemPackDic, key);
}

bool IsSound(std::string_view key) {
  return Begins(SoundSTO::GetInstance().Dic, key);
}

bool IsEffect(std::string_view key) {
  return std::ranges::count(Effect::Names(), key) > 0;
}

struct NameUse {
  std::string_view Before;  // the next quoted word is the name
  const char* What;
  bool (*Exists)(std::string_view name);
};

bool IsOpenKey(std::string_view key) {
  return Begins(OpenSTO::GetInstance().InfoDic, key);
}

constexpr NameUse Uses[] = {{"\"Lang_", "text", IsText},
                            {"\"Item_", "item", IsItem},
                            {"\"Pack_", "pack", IsPack},
                            {"\"Sound_", "sound", IsSound},
                            {"\"Effect_", "effect", IsEffect},
                            {".OpenKey = \"", "open key", IsOpenKey},
                            {"IsContentOpen(\"", "open key", IsOpenKey},
                            {"IsOpenOrTell(\"", "open key", IsOpenKey},
                            {"DotWhile(\"Content_", "open key", IsOpenKey},
                            {"MakeSlot(\"", "slot template", HasSlotTemplate},
                            {"List.Make(", "slot template", HasSlotTemplate}};

// A missing text is blank, a missing sound silent, and a missing slot is noticed only when somebody opens the list.
TEST(NamesInCode, AreThoseOfTheAssets) {
  const auto source = std::filesystem::canonical(AssetPath("../src"));
  size_t found = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
    if (entry.path().extension() != ".cpp") continue;
    std::ifstream file(entry.path());
    const std::string code{std::istreambuf_iterator<char>(file), {}};
    for (const auto& [before, what, exists] : Uses) {
      for (size_t at = code.find(before); at != code.npos; at = code.find(before, at + 1), ++found) {
        const size_t start = code.find('"', at) + 1;
        const auto isOver = [](char letter) {
          return letter != '_' && !std::isalnum(static_cast<unsigned char>(letter));
        };
        const std::string name(code.begin() + start, std::find_if(code.begin() + start, code.end(), isOver));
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
