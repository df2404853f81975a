// The language of the game, and the texts in it.
#pragma once

#include "engine/Number.h"
#include "engine/SystemLanguage.h"
#include "engine/data/Dic.h"

namespace Tovalen {

class Preferences;

// The language that a device speaks, from its own name for it such as "ko_KR.UTF-8"; an empty name asks the device.
SystemLanguage DeviceLanguage(std::string locale = {});

// The language is that of the device until the player chooses one, which is kept on the device.
class LanguageSystem {
 public:
  explicit LanguageSystem(Preferences& device) : device(device) {}

  void OnSetUseLanguage(SystemLanguage deviceLanguage);
  void OnChangeLanguage(SystemLanguage language);  // at once, on all screens
  std::string GetLoadLanguage() const;
  void OnSetSaveLanguage(std::string_view language);  // by its name in SystemLanguage

  // --- Texts; features take them from GetWord ---
  static std::string GetText(std::string_view key);
  // Place after place: what a value brings in is filled by a later one.
  static std::string GetTextReplace(std::string text, const std::vector<TextValue>& values);

  // --- What the servers send in several languages ---
  static std::string GetPostBoxTitle(const std::vector<std::string>& titles, const std::vector<std::string>& languages);
  static std::string GetServerName(int serverNo, const Dic<std::string, std::string>& nameByLanguage);
  static std::string_view GetCultureCodeForBackEnd();

 private:
  Preferences& device;
};

}  // namespace Tovalen
