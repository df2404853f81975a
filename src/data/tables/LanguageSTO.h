// The texts of the game in all languages, from assets/lang/texts.tsv.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct LanguageInfo {
  std::string Korean;
  std::string English;
  std::string Japanese;
  std::string ChineseTW;
  std::string ChineseCN;
  std::string Vietnamese;
  FIELDS(LanguageInfo, Korean, English, Japanese, ChineseTW, ChineseCN, Vietnamese)
};

struct LanguageSTO {
  static const LanguageSTO& GetInstance();

  Dic<std::string, LanguageInfo> LanguageInfoDic;

  void OnCheck(TableCheck& check) const;
  FIELDS(LanguageSTO, LanguageInfoDic)
};

}  // namespace Tovalen
