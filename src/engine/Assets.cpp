#include "engine/Assets.h"

#include <unistd.h>

#include <filesystem>
#include <mutex>

namespace Tovalen {
namespace fs = std::filesystem;
namespace {

constexpr std::string_view SourceFolder = TOVALEN_SOURCE_DIR "/assets";

std::mutex ofLater;  // guards both: pictures are read on several threads
std::vector<fs::path> laterFolders;
bool areLaterUsed = false;  // nearly always: there are none, and nobody looks for them

std::vector<std::string> FoldersAboveTheProgram() {
  std::error_code error;
  std::vector<std::string> folders;
  fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
  while (!error && folder.has_relative_path()) {
    std::error_code missing;
    if (fs::is_directory(folder / "assets", missing)) folders.push_back(folder / "assets");
    folder = folder.parent_path();
  }
  return folders;
}

std::optional<std::string> FindLater(std::string_view name) {
  const std::lock_guard lock(ofLater);
  std::error_code error;
  for (const fs::path& folder : laterFolders) {
    if (areLaterUsed && fs::is_regular_file(folder / name, error)) return folder / name;
  }
  return std::nullopt;
}

}  // namespace

// Some thousand files are looked for at the start: plain texts, and one question to the system for each.
std::optional<std::string> FindAsset(std::string_view name) {
  static const std::vector<std::string> above = FoldersAboveTheProgram();

  if (std::optional<std::string> later = FindLater(name)) return later;
  std::string path;
  const auto isIn = [&](std::string_view folder) {
    path.assign(folder).append("/").append(name);
    return access(path.c_str(), F_OK) == 0;
  };
  const char* const chosen = std::getenv("TOVALEN_ASSETS");
  const bool isThere = (chosen && isIn(chosen)) || std::ranges::any_of(above, isIn) || isIn(SourceFolder);
  return isThere ? std::optional(path) : std::nullopt;
}

std::string AssetPath(std::string_view name) {
  return FindAsset(name).value_or(std::string(SourceFolder).append("/").append(name));
}

bool LaterAssets::SetFolders(std::vector<std::string> folders) {
  const bool wereUsed = Use(false);
  {
    const std::lock_guard lock(ofLater);
    laterFolders.assign(folders.begin(), folders.end());
  }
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
  const std::lock_guard lock(ofLater);
  const bool wereUsed = areLaterUsed;
  areLaterUsed = areUsed && std::ranges::any_of(laterFolders, isThere);
  return areLaterUsed != wereUsed;
}

}  // namespace Tovalen
