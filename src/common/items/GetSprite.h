// Pictures for screens. A sprite is the name of a picture, as Image::SetPicture takes it; empty when there is none.
#pragma once

namespace Tovalen {
enum class ElementalEnum : int32_t;
enum class StatEnum : int32_t;
}  // namespace Tovalen

namespace Tovalen::GetSprite {

// By the address that a table gives, with or without the name of the folder that the picture was packed from.
std::string Path(std::string_view address);

std::string ItemIcon(std::string_view itemKey);
std::string ItemBackground(std::string_view itemKey);  // by its grade

std::string StatIcon(StatEnum stat);
std::string Element(ElementalEnum element);

}  // namespace Tovalen::GetSprite
