// Where the files lie that a designer edits.
#pragma once

namespace Tovalen {

// The full path of a file or folder under assets/. Looked for in $TOVALEN_ASSETS, then in the folders above the program,
// then in the source folder. The path of one that is nowhere still names the place where it belongs.
std::string AssetPath(std::string_view name);
std::optional<std::string> FindAsset(std::string_view name);  // none when it is nowhere

// Single files that came after the build, in folders laid out like assets/. They stand before its own. Both return whether
// that changes what is to be read.
struct LaterAssets {
  static bool SetFolders(std::vector<std::string> folders);  // and uses them
  static bool Use(bool areUsed);
  static bool Have(std::string_view name);  // a file or folder of that name is among them, and they are used
};

}  // namespace Tovalen
