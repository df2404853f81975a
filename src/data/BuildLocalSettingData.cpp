/*
 * Looks up the texts of the build by name, first in the environment, then in a file of KEY=value
 * lines.
 */
#include "data/BuildLocalSettingData.h"

#include "engine/Assets.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

namespace {
std::string Setting(std::string_view file, const std::string& key, const std::string& path) {
  // A variable that is set but empty still wins over the file.
  if (const char* value = std::getenv(("TOVALEN_" + key).c_str())) return value;
  while (!file.empty()) {
    const std::string_view line = file.substr(0, file.find('\n'));
    // The 1 is for the line break. The last line may have none, and removing more than is left
    // would be undefined.
    file.remove_prefix(std::min(line.size() + 1, file.size()));
    if (line.starts_with(key + "=")) return std::string(line.substr(key.size() + 1));
  }
  throw std::runtime_error(path + " has no line \"" + key + "=...\"");
}
}  // namespace

const BuildLocalSettingData& BuildLocalSettingData::Get() {
  static const BuildLocalSettingData settings = Read(AssetPath("build_settings.txt"));
  return settings;
}

BuildLocalSettingData BuildLocalSettingData::Read(const std::string& path) {
  // An unreadable file counts as empty, so the environment alone can supply every text.
  const std::string file = PlainFile::Read(path).value_or("");
  BuildLocalSettingData settings;
  settings.AppLovinAndroidId = Setting(file, "APP_LOVIN_ANDROID_ID", path);
  settings.AppLovinAppleId = Setting(file, "APP_LOVIN_APPLE_ID", path);
  settings.CacheEncryptionKey = Setting(file, "CACHE_ENCRYPTION_KEY", path);
  settings.GOOGLE_Web_CLIENT_ID = Setting(file, "GOOGLE_WEB_CLIENT_ID", path);
  return settings;
}

}  // namespace Tovalen
