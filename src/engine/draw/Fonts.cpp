#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>

#include <mutex>

#include "engine/Log.h"
#include "engine/draw/Painter.h"
#include "engine/draw/PictureFiles.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Utf8.h"

namespace Tovalen {
namespace {

enum class Face : uint8_t { Regular, Bold, Symbols, Picture };
constexpr int faceCount = 4;

constexpr const char* files[faceCount] = {
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc",
    "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
    "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf",
};

constexpr int latinFace = 1;  // in the collections: the Korean one, whose quotation marks are narrow
constexpr int pictureSize = 109;  // the only size of the colour glyphs
constexpr int drawnPictureSide = 126;
constexpr float pictureWidth = 1.2f;  // of one inside a text, in sizes
constexpr char namedMark = '\x01';  // before the name of a picture that stands in a text
constexpr int measureSize = 128;  // large, since widths come in whole pixels
constexpr size_t inkLimit = 6 << 20;  // bytes
constexpr size_t pictureLimit = 24;

struct Letter {
  std::string Text;
  Face In = Face::Regular;
  bool Missing = false;
  float Width = -1;
};

// All that was loaded. It lives as long as the program: the library may be gone before static objects are.
struct Store {
  std::recursive_mutex Lock;  // guards all of it; the slow part of a picture is done without
  std::array<TTF_Font*, faceCount> Fonts{};
  std::array<bool, faceCount> Tried{};
  std::array<std::pair<int, int>, faceCount> Sizes{};
  std::array<TTF_Font*, faceCount> Rulers{};  // always in one size: after another the library reads each letter again
  int Language = latinFace;  // the face inside the collections
  int Generation = 0;

  std::deque<Letter> Letters;  // those of another language stay, since a text may still be drawn with them
  std::unordered_map<std::string, LetterId> Ids;
  std::unordered_map<uint64_t, float> Kernings;
  std::unordered_map<uint64_t, std::shared_ptr<const LetterInk>> Inks;
  size_t InkBytes = 0;
  std::unordered_map<std::string, std::shared_ptr<const Bitmap>> Pictures;
};

Store& All() {
  static Store& store = *new Store;
  return store;
}

TTF_Font* ReadFont(Face face) {
  if (!TTF_WasInit()) TTF_Init();
  const bool inCollection = face == Face::Regular || face == Face::Bold;
  const char* file = files[static_cast<int>(face)];
  TTF_Font* font = TTF_OpenFontIndex(file, pictureSize, inCollection ? All().Language : 0);
  if (!font) Log::Error(std::string("Font missing: ") + file);
  if (font) TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
  return font;
}

TTF_Font* Open(Face face) {
  Store& all = All();
  const int i = static_cast<int>(face);
  if (!std::exchange(all.Tried[i], true)) all.Fonts[i] = ReadFont(face);
  return all.Fonts[i];
}

bool Has(Face face, char32_t code) {
  TTF_Font* font = Open(face);
  return font && TTF_GlyphIsProvided32(font, code);
}

// Sizes in eighths of a pixel, since text sizes rarely fall on whole ones in a window that was resized.
TTF_Font* Sized(Face face, int across, int up) {
  TTF_Font* font = Open(face);
  std::pair<int, int>& size = All().Sizes[static_cast<int>(face)];
  if (font && face != Face::Picture && size != std::pair(across, up)) {
    TTF_SetFontSizeDPI(font, 9, across, up);
    size = {across, up};
  }
  return font;
}

int PixelWidth(Face face, const std::string& text) {
  TTF_Font*& font = All().Rulers[static_cast<int>(face)];
  if (!font && Open(face)) {
    font = ReadFont(face);
    TTF_SetFontSizeDPI(font, 9, measureSize * 8, measureSize * 8);
  }
  int width = measureSize * static_cast<int>(text.size()) / 2, height = 0;
  if (font) TTF_SizeUTF8(font, text.c_str(), &width, &height);
  return width;
}

Letter Choose(std::string_view text, bool bold) {
  const char32_t code = Utf8::First(text);
  const bool wantsPicture = text.find("\uFE0F") != text.npos || text.find("\u200D") != text.npos;
  const Face plain = bold ? Face::Bold : Face::Regular;
  // The typeface sets these dots at half height, as Chinese and Japanese want them.
  const bool isLowDots = text == "…" && All().Language == latinFace;
  Letter letter{isLowDots ? "..." : std::string(text), plain};
  if (wantsPicture && Has(Face::Picture, code)) {
    letter.In = Face::Picture;
  } else if (!Has(plain, code)) {
    const bool isPicture = Has(Face::Picture, code);
    letter.In = isPicture ? Face::Picture : Has(Face::Symbols, code) ? Face::Symbols : plain;
    letter.Missing = letter.In == plain;
  }
  return letter;
}

LetterInk DrawInk(const Letter& letter, int eighths) {
  LetterInk ink;
  TTF_Font* font = Sized(letter.In, eighths * Fonts::ColumnsPerPixel, eighths);
  SDL_Surface* drawn = font ? TTF_RenderUTF8_Blended(font, letter.Text.c_str(), {255, 255, 255, 255}) : nullptr;
  if (!drawn) return ink;

  int left = 0;
  TTF_GlyphMetrics32(font, Utf8::First(letter.Text), &left, nullptr, nullptr, nullptr, nullptr);
  ink.Left = std::min(left, 0);
  const auto row = [&](int y) {
    return reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn->pixels) + y * drawn->pitch);
  };
  const auto isEmpty = [&](int y) {
    return std::all_of(row(y), row(y) + drawn->w, [](uint32_t pixel) { return pixel >> 24 == 0; });
  };
  int top = 0, bottom = drawn->h;
  while (top < bottom && isEmpty(top)) ++top;
  while (bottom > top && isEmpty(bottom - 1)) --bottom;

  ink.Top = top - TTF_FontAscent(font);
  ink.Width = drawn->w;
  ink.Height = bottom - top;
  ink.Cover.reserve(static_cast<size_t>(ink.Width) * ink.Height);
  for (int y = top; y < bottom; ++y) {
    for (int x = 0; x < drawn->w; ++x) ink.Cover.push_back(row(y)[x] >> 24);
  }
  SDL_FreeSurface(drawn);
  return ink;
}

Bitmap DrawPicture(const std::string& text) {
  if (Bitmap picture = PictureFiles::ReadGlyph(text); picture.Width > 0) return picture;
  const std::lock_guard lock(All().Lock);
  TTF_Font* font = Open(Face::Picture);
  SDL_Surface* drawn = font ? TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}) : nullptr;
  if (!drawn) return {};
  Bitmap picture(drawn->w, drawn->h);
  for (int y = 0; y < drawn->h; ++y) {  // these, unlike letters, come with their colours multiplied already
    std::memcpy(picture.Row(y), static_cast<const char*>(drawn->pixels) + y * drawn->pitch, size_t{4} * drawn->w);
  }
  SDL_FreeSurface(drawn);
  // Glyphs come with a margin at both sides; as squares without it they are as large as other pictures.
  Bitmap square(drawnPictureSide, drawnPictureSide);
  square.Lay(picture, (square.Width - picture.Width) / 2, (square.Height - picture.Height) / 2);
  return square;
}

// One of the game's own pictures, without what reaches far out of its square.
Bitmap DrawNamedPicture(std::string_view name) {
  constexpr int size = 112, room = 128;
  const DrawnPicture drawn = Pictures::Draw(name, size);
  Bitmap square(room, room);
  const Vec2 whole{static_cast<float>(drawn.Pixels.Width), static_cast<float>(drawn.Pixels.Height)};
  square.Draw(drawn.Pixels, Vec2{room / 2.f, room / 2.f} + whole / 2 - drawn.Center, whole);
  return square;
}

// The collections hold Japanese, Korean, simplified and traditional Chinese, in this order.
int FaceOfLanguage(std::string_view code) {
  if (code.starts_with("ja")) return 0;
  if (!code.starts_with("zh")) return latinFace;
  const bool traditional =
      code.find("ant") != code.npos || code.find("TW") != code.npos || code.find("tw") != code.npos;
  return traditional ? 3 : 2;
}

}  // namespace

void SetTextLanguage(std::string_view code) {
  Store& all = All();
  const std::lock_guard lock(all.Lock);
  if (all.Language == FaceOfLanguage(code)) return;
  for (const Face face : {Face::Regular, Face::Bold}) {
    const int i = static_cast<int>(face);
    for (TTF_Font** font : {&all.Fonts[i], &all.Rulers[i]}) {
      if (*font) TTF_CloseFont(std::exchange(*font, nullptr));
    }
    all.Tried[i] = false;
    all.Sizes[i] = {};
  }
  all.Language = FaceOfLanguage(code);
  ++all.Generation;
  all.Ids.clear();
  all.Kernings.clear();
  all.Inks.clear();
  all.InkBytes = 0;
}

namespace Fonts {

void ReadAhead() {
  Width(Find("0", true));
}

LetterId Find(std::string_view letter, bool bold) {
  Store& all = All();
  const std::lock_guard lock(all.Lock);
  std::string key(letter);
  key += bold ? 'b' : 'r';
  const auto [found, isNew] = all.Ids.try_emplace(std::move(key), static_cast<LetterId>(all.Letters.size()));
  if (isNew) all.Letters.push_back(Choose(letter, bold));
  return found->second;
}

LetterId FindPicture(std::string_view name) {
  Store& all = All();
  const std::lock_guard lock(all.Lock);
  const std::string text = namedMark + std::string(name);
  const auto [found, isNew] = all.Ids.try_emplace(text, static_cast<LetterId>(all.Letters.size()));
  if (isNew) all.Letters.push_back({text, Face::Picture});
  return found->second;
}

bool IsPicture(LetterId id) {
  const std::lock_guard lock(All().Lock);
  return All().Letters[id].In == Face::Picture;
}
bool IsMissing(LetterId id) {
  const std::lock_guard lock(All().Lock);
  return All().Letters[id].Missing;
}

float Width(LetterId id) {
  const std::lock_guard lock(All().Lock);
  Letter& letter = All().Letters[id];
  if (letter.Width < 0) {
    letter.Width = letter.In == Face::Picture ? pictureWidth
                                              : static_cast<float>(PixelWidth(letter.In, letter.Text)) / measureSize;
  }
  return letter.Width;
}

float Kerning(LetterId left, LetterId right) {
  Store& all = All();
  const std::lock_guard lock(all.Lock);
  const Letter &a = all.Letters[left], &b = all.Letters[right];
  if (a.In != b.In || a.In == Face::Picture || Utf8::First(a.Text) >= 0x2000 || Utf8::First(b.Text) >= 0x2000) return 0;
  const auto [found, isNew] = all.Kernings.try_emplace(uint64_t{left} << 32 | right);
  if (isNew) {
    found->second = static_cast<float>(PixelWidth(a.In, a.Text + b.Text)) / measureSize - Width(left) - Width(right);
  }
  return found->second;
}

std::shared_ptr<const LetterInk> Ink(LetterId id, float size) {
  Store& all = All();
  const std::lock_guard lock(all.Lock);
  const int eighths = std::max(8, static_cast<int>(size * 8 + 0.5f));
  if (all.InkBytes > inkLimit) {
    all.Inks.clear();
    all.InkBytes = 0;
  }
  const auto [found, isNew] = all.Inks.try_emplace(uint64_t{id} << 32 | static_cast<uint32_t>(eighths));
  if (isNew) {
    found->second = std::make_shared<LetterInk>(DrawInk(all.Letters[id], eighths));
    all.InkBytes += found->second->Cover.size();
  }
  return found->second;
}

std::shared_ptr<const Bitmap> Picture(std::string_view letter) {
  auto& pictures = All().Pictures;
  const std::string key(letter);
  std::unique_lock lock(All().Lock);
  if (const auto found = pictures.find(key); found != pictures.end()) return found->second;
  lock.unlock();
  const bool isNamed = !key.empty() && key[0] == namedMark;
  const auto drawn = std::make_shared<const Bitmap>(isNamed ? DrawNamedPicture(letter.substr(1)) : DrawPicture(key));
  lock.lock();
  if (pictures.size() > pictureLimit) pictures.clear();
  return pictures[key] = drawn;
}

std::shared_ptr<const Bitmap> Picture(LetterId id) {
  std::unique_lock lock(All().Lock);
  const std::string& text = All().Letters[id].Text;  // stays where it is
  lock.unlock();
  return Picture(text);
}

int Generation() {
  const std::lock_guard lock(All().Lock);
  return All().Generation;
}

}  // namespace Fonts
}  // namespace Tovalen
