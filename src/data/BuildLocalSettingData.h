// What a build of the game is made with: its version, its languages and its identifiers.
#pragma once

#include "engine/SystemLanguage.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

// The texts come from assets/build_settings.txt; an environment variable such as TOVALEN_CACHE_ENCRYPTION_KEY goes
// before its line there. A missing one throws std::runtime_error, since a build without it is of no use.
struct BuildLocalSettingData {
  static const BuildLocalSettingData& Get();  // read when first used
  static BuildLocalSettingData Read(const std::string& path);

  ObscuredInt GameVersion = 122;  // of the game's data; the servers name the lowest that they let in
  std::set<SystemLanguage> SupportedLanguages = {SystemLanguage::English,
                                                 SystemLanguage::Korean,
                                                 SystemLanguage::Japanese,
                                                 SystemLanguage::ChineseSimplified,
                                                 SystemLanguage::ChineseTraditional,
                                                 SystemLanguage::Vietnamese};
  std::string AppLovinAndroidId;
  std::string AppLovinAppleId;
  std::string CacheEncryptionKey;
  std::string GOOGLE_Web_CLIENT_ID;
};

}  // namespace Tovalen
