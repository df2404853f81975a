#include "engine/Assets.h"

#include <filesystem>

namespace Tovalen {
namespace fs = std::filesystem;
namespace {

std::vector<fs::path> laterFolders;
bool areLaterUsed = false;  // nearly always: there are none, and nobody looks for them

std::vector<fs::path> FoldersAboveTheProgram() {
  std::error_code error;
  std::vector<fs::path> folders;
  fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
  while (!error && folder.has_relative_path()) {
    std::error_code missing;
    if (fs::is_directory(folder / "assets", missing)) folders.push_back(folder / "assets");
    folder = folder.parent_path();
  }
  return folders;
}

}  // namespace

std::string AssetPath(std::string_view name) {
  static const std::vector<fs::path> above = FoldersAboveTheProgram();
  static const fs::path source = fs::path(TOVALEN_SOURCE_DIR) / "assets";

  std::error_code error;
  for (const fs::path& folder : laterFolders) {
    if (areLaterUsed && fs::is_regular_file(folder / name, error)) return folder / name;
  }
  if (const char* chosen = std::getenv("TOVALEN_ASSETS"); chosen && fs::exists(fs::path(chosen) / name, error)) {
    return fs::path(chosen) / name;
  }
  for (const fs::path& folder : above) {
    if (fs::exists(folder / name, error)) return folder / name;
  }
  return (source / name).string();
}

bool LaterAssets::SetFolders(std::vector<std::string> folders) {
  const bool wereUsed = Use(false);
  laterFolders.assign(folders.begin(), folders.end());
  return Use(true) || wereUsed;
}

bool LaterAssets::Have(std::string_view name) {
  std::error_code error;
  return areLaterUsed &&
         std::ranges::any_of(laterFolders, [&](const fs::path& folder) { return fs::exists(folder / name, error); });
}

bool LaterAssets::Use(bool areUsed) {
  std::error_code error;
  const auto isThere = [&error](const fs::path& folder) { return fs::exists(folder, error); };
  const bool wereUsed = areLaterUsed;
  areLaterUsed = areUsed && std::ranges::any_of(laterFolders, isThere);
  return areLaterUsed != wereUsed;
}

}  // namespace Tovalen
