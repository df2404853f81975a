#include "engine/draw/PictureFiles.h"

#include <SDL_image.h>

#include <filesystem>

#include "engine/Assets.h"
#include "engine/draw/Utf8.h"

namespace Tovalen {
namespace {

std::string PathOf(std::string_view name, std::string_view ending) {
  return AssetPath("pictures/" + std::string(name) + std::string(ending));
}

Bitmap ToBitmap(SDL_Surface* read) {
  SDL_Surface* plain = read ? SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
  SDL_FreeSurface(read);
  if (!plain) return {};
  Bitmap bitmap(plain->w, plain->h);
  for (int y = 0; y < plain->h; ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(plain->pixels) + y * plain->pitch);
    std::transform(row, row + plain->w, bitmap.Row(y),
                   [](uint32_t pixel) { return Over(0, pixel | 0xff000000, pixel >> 24); });
  }
  SDL_FreeSurface(plain);
  return bitmap;
}

}  // namespace

Bitmap PictureFiles::ReadGlyph(std::string_view glyph) {
  constexpr char32_t colourful = 0xfe0f;  // file names leave it out
  std::string name;
  for (size_t length = 0; !glyph.empty(); glyph.remove_prefix(length)) {
    const char32_t code = Utf8::First(glyph, &length);
    if (code == colourful) continue;
    char digits[16];
    std::snprintf(digits, sizeof digits, name.empty() ? "%x" : "-%x", static_cast<unsigned>(code));
    name += digits;
  }
  const std::string path = PathOf(name, ".webp");
  std::error_code error;
  return std::filesystem::exists(path, error) ? ToBitmap(IMG_Load(path.c_str())) : Bitmap();
}

bool PictureFiles::HasSilhouette(std::string_view name) {
  return FindAsset("pictures/" + std::string(name) + ".svg").has_value();
}

Bitmap PictureFiles::ReadSilhouette(std::string_view name, int size) {
  SDL_RWops* file = SDL_RWFromFile(PathOf(name, ".svg").c_str(), "rb");
  SDL_Surface* read = file ? IMG_LoadSizedSVG_RW(file, size, size) : nullptr;
  if (file) SDL_RWclose(file);
  return ToBitmap(read);
}

}  // namespace Tovalen
