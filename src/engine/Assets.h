// Where the files lie that a designer edits.
#pragma once

namespace Tovalen {

// The full path of a file under assets/. Looked for in $TOVALEN_ASSETS, then in the folders above the program, then in
// the source folder. The path of a file that is nowhere still names the place where it belongs.
std::string AssetPath(std::string_view name);

}  // namespace Tovalen
