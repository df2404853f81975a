// Builds screens from their layout files, assets/screens/NAME.xml.
#pragma once

namespace Tovalen {

class Object;

// Something is wrong in a layout file; the text names file, line and what it is about.
struct ScreenFileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Builds the screen as a new child, hidden or not as the parent's other children are: it comes active. Throws
// ScreenFileError, and leaves nothing behind then. Texts and pictures that nobody has are told in the log only.
Object& LoadScreen(std::string_view name, Object& parent);

// Builds a slot from a template, which any layout file may define: <template name="ItemSlot">.
Object& MakeSlot(std::string_view templateName, Object& parent);
bool HasSlotTemplate(std::string_view templateName);

// All mistakes in a layout file, one a line; empty when there are none.
std::vector<std::string> CheckScreenFile(std::string_view name);

// The names of all layout files, sorted; the last are the styles, whose mistakes show when the others were checked.
std::vector<std::string> AllScreenFiles();

// Where the files lie; forgets what was read.
void SetScreenFolder(std::string path);

}  // namespace Tovalen
