#include "common/words/LanguageSystem.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include "common/GetDataRealTime.h"
#include "data/tables/LanguageSTO.h"
#include "engine/draw/Painter.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

constexpr const char* StoreKey = "Language";

std::string AskDevice() {
  const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
  if (!preferred || !preferred->language) return "";
  return std::string(preferred->language) + "_" + (preferred->country ? preferred->country : "");
}

// Simplified Chinese has two names, and a language that the game doesn't know is none.
SystemLanguage Plain(SystemLanguage language) {
  if (language == SystemLanguage::Chinese) return SystemLanguage::ChineseSimplified;
  return language == SystemLanguage::Unknown ? SystemLanguage::English : language;
}

// The column of the current language; those without one read English.
std::string_view LanguageInfo::*Column() {
  switch (GetDataRealTime.LanguageUse) {
    case SystemLanguage::Korean:
      return &LanguageInfo::Korean;
    case SystemLanguage::Japanese:
      return &LanguageInfo::Japanese;
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return &LanguageInfo::ChineseCN;
    case SystemLanguage::ChineseTraditional:
      return &LanguageInfo::ChineseTW;
    case SystemLanguage::Vietnamese:
      return &LanguageInfo::Vietnamese;
    default:
      return &LanguageInfo::English;
  }
}

// Under which name texts from the servers have the current language.
std::string_view ServerLanguage() {
  const SystemLanguage language = Plain(GetDataRealTime.LanguageUse);
  return language == SystemLanguage::ChineseSimplified ? "Chinese" : NameOf(language);
}

// In the letters of its country, also what was there before.
void ShowLanguage() {
  SetTextLanguage(LanguageSystem::GetCultureCodeForBackEnd());
  Text::RefreshCaptions();
}

}  // namespace

SystemLanguage DeviceLanguage(std::string locale) {
  if (locale.empty()) locale = AskDevice();
  if (locale.starts_with("zh")) {
    const bool isTraditional = locale.find("TW") != locale.npos || locale.find("HK") != locale.npos ||
                               locale.find("MO") != locale.npos || locale.find("Hant") != locale.npos;
    return isTraditional ? SystemLanguage::ChineseTraditional : SystemLanguage::ChineseSimplified;
  }
  if (locale.starts_with("en")) return SystemLanguage::English;
  if (locale.starts_with("es")) return SystemLanguage::Spanish;
  if (locale.starts_with("ja")) return SystemLanguage::Japanese;
  if (locale.starts_with("ko")) return SystemLanguage::Korean;
  if (locale.starts_with("vi")) return SystemLanguage::Vietnamese;
  return SystemLanguage::Unknown;
}

void LanguageSystem::OnSetUseLanguage(SystemLanguage deviceLanguage) {
  SystemLanguage& use = GetDataRealTime.LanguageUse;
  if (use != SystemLanguage::Unknown) return ShowLanguage();
  if (device.Has(StoreKey)) {
    use = Plain(ValueOf<SystemLanguage>(GetLoadLanguage()).value_or(SystemLanguage::English));
  } else {
    use = Plain(deviceLanguage == SystemLanguage::Spanish ? SystemLanguage::English : deviceLanguage);
    OnSetSaveLanguage(NameOf(use));
  }
  ShowLanguage();
}

void LanguageSystem::OnChangeLanguage(SystemLanguage language) {
  GetDataRealTime.LanguageUse = Plain(language);
  OnSetSaveLanguage(NameOf(GetDataRealTime.LanguageUse));
  ShowLanguage();
}

std::string LanguageSystem::GetLoadLanguage() const {
  return device.GetString(StoreKey);
}

void LanguageSystem::OnSetSaveLanguage(std::string_view language) {
  device.SetString(StoreKey, std::string(language));
}

std::string LanguageSystem::GetText(std::string_view key) {
  const LanguageInfo* texts = LanguageSTO::GetInstance().LanguageInfoDic.Find(key);
  return std::string(texts ? texts->*Column() : "");
}

std::string LanguageSystem::GetTextReplace(std::string text, const std::vector<TextValue>& values) {
  int number = 0;
  for (const TextValue& value : values) {
    const std::string place = "{" + std::to_string(number++) + "}";
    const std::string with = value.Format({});
    for (size_t at = 0; (at = text.find(place, at)) != text.npos; at += with.size()) {
      text.replace(at, place.size(), with);
    }
  }
  return text;
}

std::string LanguageSystem::GetPostBoxTitle(const std::vector<std::string>& titles,
                                            const std::vector<std::string>& languages) {
  if (titles.empty()) return "";
  const size_t at = std::ranges::find(languages, ServerLanguage()) - languages.begin();
  return at < languages.size() && at < titles.size() ? titles[at] : titles[0];
}

std::string LanguageSystem::GetServerName(int serverNo, const Dic<std::string, std::string>& nameByLanguage) {
  if (nameByLanguage.empty()) return "S-" + std::to_string(serverNo);
  if (const std::string* name = nameByLanguage.Find(ServerLanguage())) return *name;
  if (const std::string* name = nameByLanguage.Find("English")) return *name;
  return nameByLanguage.begin()->Value;
}

std::string_view LanguageSystem::GetCultureCodeForBackEnd() {
  switch (Plain(GetDataRealTime.LanguageUse)) {
    case SystemLanguage::ChineseSimplified:
      return "zh-CN";
    case SystemLanguage::ChineseTraditional:
      return "zh-TW";
    case SystemLanguage::Japanese:
      return "ja-JP";
    case SystemLanguage::Korean:
      return "ko-KR";
    case SystemLanguage::Spanish:
      return "es-ES";
    case SystemLanguage::Vietnamese:
      return "vi-VN";
    default:
      return "en-US";
  }
}

}  // namespace Tovalen
