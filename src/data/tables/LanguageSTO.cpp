#include "data/tables/LanguageSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(LanguageSTO, "lang/texts.tsv")

namespace {

// Which of {0}, {1}, ... a text has places for.
std::set<char> PlacesIn(std::string_view text) {
  std::set<char> places;
  for (size_t at = 0; (at = text.find('{', at)) != text.npos; ++at) {
    if (at + 2 < text.size() && text[at + 2] == '}') places.insert(text[at + 1]);
  }
  return places;
}

}  // namespace

void LanguageSTO::OnCheck(TableCheck& check) const {
  constexpr std::pair<const char*, std::string_view LanguageInfo::*> Languages[] = {
      {"Korean", &LanguageInfo::Korean},       {"English", &LanguageInfo::English},
      {"Japanese", &LanguageInfo::Japanese},   {"ChineseTW", &LanguageInfo::ChineseTW},
      {"ChineseCN", &LanguageInfo::ChineseCN}, {"Vietnamese", &LanguageInfo::Vietnamese},
  };
  for (const auto& [key, texts] : LanguageInfoDic) {
    const std::set<char> places = PlacesIn(texts.English);
    for (const auto& [language, text] : Languages) {
      if (PlacesIn(texts.*text) == places) continue;
      check.Expect(false, {"LanguageInfoDic", key, language}, "it has other places such as {0} than English");
    }
  }
}

}  // namespace Tovalen
