// The texts of the game in all languages, from assets/lang/texts.tsv.
#pragma once

#include "engine/data/Record.h"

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
};

// Adds the rows of a file of texts: a line for each key, its cells parted by tabs, "\n" for a new line within a text.
// Returns what is wrong in the file, one line for each fault.
std::vector<std::string> ReadTexts(const std::string& path, LanguageSTO& texts);

}  // namespace Tovalen
