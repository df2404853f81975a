// Pictures for screens. A sprite is the name of a picture, as Image::SetPicture takes it; empty when there is none.
#pragma once

namespace Tovalen {
enum class StatEnum : int32_t;
}

namespace Tovalen::GetSprite {

// By the address that a table gives, with or without the name of the folder that the picture was packed from.
std::string Path(std::string_view address);
inline std::string PathFromAddressable(std::string_view address) {
  return Path(address);
}

std::string ItemIcon(std::string_view itemKey);
std::string ItemFrame(std::string_view itemKey);  // by its grade, and so is the next
std::string ItemBackground(std::string_view itemKey);
std::string GetStarGrade(int starGrade);  // 0 to 6
std::string GetStarGrade(std::string_view itemKey);

std::string StatIcon(StatEnum stat);

}  // namespace Tovalen::GetSprite
