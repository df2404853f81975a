// The texts of the game in all languages, from assets/lang/texts.tsv.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// Of six languages one is shown, so the texts stay in the file's text.
struct LanguageInfo {
  std::string_view Korean;
  std::string_view English;
  std::string_view Japanese;
  std::string_view ChineseTW;
  std::string_view ChineseCN;
  std::string_view Vietnamese;
  FIELDS(LanguageInfo, Korean, English, Japanese, ChineseTW, ChineseCN, Vietnamese)
};

struct LanguageSTO {
  static const LanguageSTO& GetInstance();

  Dic<std::string, LanguageInfo> LanguageInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(LanguageSTO, LanguageInfoDic)
};

}  // namespace Tovalen
