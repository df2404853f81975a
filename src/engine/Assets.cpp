#include "engine/Assets.h"

#include <filesystem>

namespace Tovalen {
namespace fs = std::filesystem;
namespace {

std::vector<fs::path> FoldersAboveTheProgram() {
  std::error_code error;
  std::vector<fs::path> folders;
  fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
  while (!error && folder.has_relative_path()) {
    if (fs::is_directory(folder / "assets", error)) folders.push_back(folder / "assets");
    folder = folder.parent_path();
  }
  return folders;
}

}  // namespace

std::string AssetPath(std::string_view name) {
  static const std::vector<fs::path> above = FoldersAboveTheProgram();
  static const fs::path source = fs::path(TOVALEN_SOURCE_DIR) / "assets";

  std::error_code error;
  if (const char* chosen = std::getenv("TOVALEN_ASSETS"); chosen && fs::exists(fs::path(chosen) / name, error)) {
    return fs::path(chosen) / name;
  }
  for (const fs::path& folder : above) {
    if (fs::exists(folder / name, error)) return folder / name;
  }
  return (source / name).string();
}

}  // namespace Tovalen
