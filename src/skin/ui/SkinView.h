// How costumes and weapon skins look on all screens that show them.
#pragma once

namespace Tovalen {
class Object;
}

namespace Tovalen::SkinView {

// A slot of the wardrobe; an arrow says that it can be made now.
void FillSlot(Object& slot, std::string_view itemKey);

// The hero as he is, with this one tried on; a blank key leaves him as he is. `figure` is a <fighter>.
void TryOn(Object& figure, std::string_view itemKey);

}  // namespace Tovalen::SkinView
