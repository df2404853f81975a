#include "engine/draw/Pictures.h"

#include <atomic>
#include <mutex>

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/WordFile.h"
#include "engine/draw/Metal.h"
#include "engine/draw/Outline.h"
#include "engine/draw/PictureBook.h"
#include "engine/draw/PictureFiles.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Utf8.h"

namespace Tovalen {
namespace {

constexpr int deepest = 8;  // pictures made of pictures

// The ink line around glyphs, in canvas pixels. Small pictures get a finer one, a share of their size.
constexpr float inkWidth = 4, inkLower = 3, inkShare = 0.06f;

// An old book stays: a picture may still be drawn by it, on another thread.
std::atomic<const PictureBook*> loaded;

const PictureBook& TheBook() {
  static std::once_flag isLoaded;
  std::call_once(isLoaded, [] {
    if (loaded) return;
    for (const std::string& fault : Pictures::Load(AssetPath("pictures.txt"))) Log::Error(fault);
  });
  return *loaded;
}

constexpr std::string_view napping = ".nap";

// "Monster_Fox.nap" is the fox asleep, without a line of its own.
std::string_view WhoNaps(std::string_view name) {
  const bool isNapping = name.ends_with(napping) && !TheBook().Find(name);
  return isNapping ? name.substr(0, name.size() - napping.size()) : std::string_view();
}

// Takes a picture apart into glyphs and shapes that know their place in the whole. Of somebody asleep each part is "Name.nap"
// if there is one.
void Collect(std::string_view what, std::span<const std::string_view> carried, const Layer& place, bool isAsleep,
             int depth, Layers& out) {
  if (IsCarried(what)) {
    const size_t index = what[1] - '1';
    if (index >= carried.size()) return;
    return Collect(Pictures::Held(carried[index]), {}, place, isAsleep, depth + 1, out);
  }
  if (IsBodyPart(what)) return;
  if (const std::string_view who = WhoNaps(what); !who.empty()) return Collect(who, carried, place, true, depth, out);
  const Layers* nap = isAsleep ? TheBook().Find(std::string(what).append(napping)) : nullptr;
  const Layers* layers = nap ? nap : TheBook().Find(what);
  if (!layers || depth > deepest) {
    out.push_back(place);
    out.back().What = what;
    return;
  }
  const float angle = Radians(place.Turn), sine = std::sin(angle), cosine = std::cos(angle);
  for (const Layer& layer : *layers) {
    if (layer.Behind) continue;
    Layer placed = layer;
    Vec2 offset{(layer.At.X - 0.5f) * place.Size.X, (layer.At.Y - 0.5f) * place.Size.Y};
    if (place.Mirror) offset.X = -offset.X;
    placed.At = place.At + Vec2{offset.X * cosine - offset.Y * sine, offset.X * sine + offset.Y * cosine};
    placed.Size = {layer.Size.X * place.Size.X, layer.Size.Y * place.Size.Y};
    placed.Turn = place.Turn + (place.Mirror ? -layer.Turn : layer.Turn);
    placed.Mirror = layer.Mirror != place.Mirror;
    placed.Bare = layer.Bare || place.Bare;
    placed.Hue = layer.Hue + place.Hue;
    placed.Light = layer.Light * place.Light;
    const auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
    placed.Tint = {times(layer.Tint.R, place.Tint.R), times(layer.Tint.G, place.Tint.G),
                   times(layer.Tint.B, place.Tint.B), times(layer.Tint.A, place.Tint.A)};
    if (place.Grade) placed.Grade = place.Grade;
    Collect(layer.What, carried, placed, isAsleep && !nap, depth + 1, out);
  }
}

// What the lowest part of a picture is coloured like.
BodyParts::Tones TonesOfTheFoot(std::string_view name) {
  constexpr int size = 40;
  const Bitmap pixels = Pictures::Draw(name, size, {.Bare = true}).Pixels;
  int seen = 0, last = pixels.Height - 1;
  const auto isEmpty = [&](int y) {
    return std::all_of(pixels.Row(y), pixels.Row(y) + pixels.Width, std::logical_not());
  };
  while (last > 0 && isEmpty(last)) --last;
  Vec3 sum;
  for (int y = std::max(0, last - size / 5); y <= last; ++y) {
    for (int x = 0; x < pixels.Width; ++x) {
      const uint32_t pixel = pixels.Row(y)[x];
      if (pixel >> 24 < 255) continue;
      ++seen;
      sum = sum + Vec3{static_cast<float>(pixel >> 16 & 255), static_cast<float>(pixel >> 8 & 255),
                       static_cast<float>(pixel & 255)};
    }
  }
  const auto tone = [&](float light) {
    const auto part = [&](float channel) {
      return static_cast<uint8_t>(std::min(255.f, channel / std::max(seen, 1) * light));
    };
    return Color{part(sum.X), part(sum.Y), part(sum.Z)};
  };
  return {tone(1.15f), tone(0.65f)};
}

constexpr std::string_view footOf = ".foot";

// Of somebody whose feet are coloured like the body. To see that takes long, so it is a picture and made like all others.
DrawnPicture DrawFoot(std::string_view whose, int size, float detail) {
  const BodyParts::Tones tones = TonesOfTheFoot(whose);
  const int height = std::max(1, static_cast<int>(std::lround(static_cast<float>(size) * Pictures::FootFlatness)));
  const float w = static_cast<float>(size), h = static_cast<float>(height);
  return {DrawBox(size, height, {tones.Top, tones.Bottom, Ink, 4 * detail, h / 2}), {w / 2, h / 2}};
}

BodyParts FindParts(std::string_view name) {
  BodyParts parts;
  const Layers* layers = TheBook().Find(name);
  const auto isOwn = [](const Layer& layer) { return layer.Behind || IsBodyPart(layer.What); };
  for (int depth = 0; layers && !layers->empty() && depth < deepest; ++depth) {  // "Costume = Hero_Mage + Hat"
    if (std::ranges::any_of(*layers, isOwn)) break;
    const Layers* next = TheBook().Find(layers->front().What);
    if (!next) break;
    layers = next;
  }
  if (!layers) return parts;
  for (const Layer& layer : *layers) {
    const BodyParts::Tones tones{layer.Top, layer.Bottom};
    if (layer.What == "feet") {
      parts.Feet = tones;
      if (layer.Top == Color{}) parts.Foot = std::string(name).append(footOf);
    }
    if (layer.What == "arm") {
      parts.Arm = tones;
      parts.ArmAt = layer.At - Vec2{0.5f, 0.5f};
    }
    if (layer.What == "air") parts.IsInTheAir = true;
    const BodyParts::Thing thing{layer.What, layer.At, layer.Size.X, layer.Turn};
    if (layer.What == "Crown") parts.Crown = thing;
    if (layer.Behind) parts.Behind.push_back(thing);
  }
  return parts;
}

// "Item_Weapon_07" becomes "IW07".
std::string Initials(std::string_view name) {
  std::string initials;
  for (size_t i = 0; i < name.size(); ++i) {
    const bool isDigit = name[i] >= '0' && name[i] <= '9';
    const bool isStart = i == 0 || name[i - 1] == '_' || name[i - 1] == '/' || name[i - 1] == ' ';
    if (isDigit || (isStart && std::isalpha(static_cast<unsigned char>(name[i])))) initials += name[i];
  }
  return initials.empty() ? "?" : initials;
}

Bitmap DrawTile(std::string_view name, int size) {
  const float side = static_cast<float>(size);
  Bitmap tile = DrawBox(size, size, {{90, 99, 122}, {62, 70, 92}, {140, 150, 175}, side * 0.04f, side * 0.16f});
  TextStyle style{.Size = side * 0.4f, .Wrap = false, .Shrink = true};
  int margin = 0;
  const Bitmap text = DrawText(LayOutText(Initials(name), style, side * 0.8f), style, 1, -1, margin);
  tile.Draw(text, {side / 2, side / 2}, {static_cast<float>(text.Width), static_cast<float>(text.Height)});
  return tile;
}

// Thick letters for a logo, together as wide as asked for: colours that run down, a rim around, ink around that, a foot below.
// All edges lie below all letters, so that none covers its neighbour.
Bitmap DrawLetters(const Layer& layer, int size) {
  struct Letter {
    std::string_view Text;
    float At = 0, Width = 0;
  };
  TextStyle style{.Size = 100, .Wrap = false};
  std::vector<Letter> letters;
  float width = 0;
  std::string_view rest = std::string_view(layer.What).substr(1, layer.What.size() - 2);
  while (!rest.empty()) {
    Letter letter{rest.substr(0, Utf8::LetterLength(rest)), width};
    letter.Width = LayOutText(letter.Text, style, 0).Width;
    width += letter.Width;
    rest.remove_prefix(letter.Text.size());
    letters.push_back(letter);
  }
  const float scale = layer.Size.X * static_cast<float>(size) / width;
  style.Size *= scale;

  const float arc = layer.Arc * std::numbers::pi_v<float> / 180, half = width * scale / 2;
  Bitmap whole(static_cast<int>(half * 2 + style.Size), static_cast<int>(style.Size * 2.2f));
  const Vec2 middle{whole.Width / 2.f, whole.Height / 2.f};
  const auto draw = [&](const Color& outline, float thick, float lower) {
    style.Outline = outline;
    style.OutlineWidth = style.Size * thick;
    for (const Letter& letter : letters) {
      int margin = 0;
      Bitmap part = DrawText(LayOutText(letter.Text, style, 0), style, 1, -1, margin);
      if (thick == 0) part.Multiply(layer.Top, layer.Bottom);
      const float share = ((letter.At + letter.Width / 2) * scale - half) / half;
      const float fall = arc == 0 ? 0 : half / std::sin(arc) * (1 - std::cos(arc * share));
      whole.Draw(part, middle + Vec2{share * half, fall + lower * style.Size},
                 {static_cast<float>(part.Width), static_cast<float>(part.Height)}, layer.Arc * share);
    }
  };
  draw(Ink, 0.14f, 0.06f);
  draw(Ink, 0.14f, 0);
  draw(layer.Rim, 0.08f, 0.03f);
  draw(layer.Rim, 0.08f, 0);
  draw({}, 0, 0);
  return whole;
}

Bitmap DrawLayer(const Layer& layer, int size) {
  if (IsShape(layer.What)) {
    const int width = std::max(1, static_cast<int>(std::lround(layer.Size.X * size)));
    const int height = std::max(1, static_cast<int>(std::lround(layer.Size.Y * size)));
    if (layer.What == "disc") return DrawEllipse(width, height, {});
    if (layer.What == "bar") return DrawBox(width, height, {.Top = {}, .Bottom = {}, .Corner = height / 2.f});
    BoxStyle box = Pictures::GradeBox(static_cast<int>(layer.Grade));
    box.BorderWidth = size * 0.03f;
    box.Corner = size * 0.13f;
    if (layer.What == "frame") box.Top = box.Bottom = box.UpperEdge = {0, 0, 0, 0};
    return DrawBox(width, height, box);
  }
  if (IsLetters(layer.What)) return DrawLetters(layer, size);
  if (IsGlyph(layer.What)) {
    const std::shared_ptr<const Bitmap> glyph = Fonts::Picture(layer.What);
    if (glyph->Width > 0) return *glyph;
  }
  if (PictureFiles::HasSilhouette(layer.What)) {
    const float side = std::max(layer.Size.X, layer.Size.Y) * static_cast<float>(size);
    return DrawMetal(layer.What, {layer.Metal, layer.Grip, layer.Flip, layer.Bare},
                     std::max(8, static_cast<int>(std::lround(side))));
  }
  return DrawTile(layer.What, std::max(8, static_cast<int>(layer.Size.X * size)));
}

// How far it can come from its middle.
Vec2 Reach(const Layer& layer) {
  return layer.Turn == 0 ? layer.Size / 2 : Vec2{1, 1} * (layer.Size.Length() / 2);
}

void AddLayer(const Layer& layer, int size, const DrawnLook& look, DrawnPicture& picture) {
  Bitmap pixels = DrawLayer(layer, size);
  pixels.TurnHue(layer.Hue + look.Hue);
  pixels.Multiply(layer.Tint);
  pixels.Shade(layer.Light * look.Light, look.Rich);
  Vec2 room = layer.Size * static_cast<float>(size);
  if (IsLetters(layer.What) || IsShape(layer.What))
    room = {static_cast<float>(pixels.Width), static_cast<float>(pixels.Height)};
  const Vec2 center = picture.Center + (layer.At - Vec2{0.5f, 0.5f}) * static_cast<float>(size);
  if (!IsGlyph(layer.What) || layer.Bare) {
    return picture.Pixels.Draw(pixels, center, room, layer.Turn, layer.Mirror);
  }

  const float width = std::min(inkWidth * look.Detail, inkShare * std::min(room.X, room.Y));
  const Vec2 half = Reach(layer) * static_cast<float>(size) + Vec2{2, 2} * (width + 1);
  const int left = static_cast<int>(std::floor(center.X - half.X)),
            top = static_cast<int>(std::floor(center.Y - half.Y));
  Bitmap placed(static_cast<int>(std::ceil(2 * half.X)) + 1, static_cast<int>(std::ceil(2 * half.Y)) + 1);
  placed.Draw(pixels, center - Vec2{static_cast<float>(left), static_cast<float>(top)}, room, layer.Turn, layer.Mirror);
  placed.SharpenRim(room.X / static_cast<float>(pixels.Width));
  picture.Pixels.Lay(DrawOutline(placed, width, width * inkLower / inkWidth), left, top);
  picture.Pixels.Lay(placed, left, top);
}

}  // namespace

namespace Pictures {

bool Has(std::string_view name) {
  const std::vector<std::string_view> parts = Split(name, "+");
  return std::all_of(parts.begin(), parts.end(), [](std::string_view part) {
    const std::string_view who = WhoNaps(part);
    return IsGlyph(part) || TheBook().Find(who.empty() ? part : who);
  });
}

DrawnPicture Draw(std::string_view name, int size, const DrawnLook& look) {
  if (name.ends_with(footOf)) return DrawFoot(name.substr(0, name.size() - footOf.size()), size, look.Detail);
  const std::vector<std::string_view> parts = Split(name, "+");
  Layer whole;
  whole.Mirror = look.Mirror;
  whole.Bare = look.Bare || look.White;
  Layers layers;
  Collect(parts[0], std::span(parts).subspan(1), whole, look.Asleep, 0, layers);

  // Parts may reach out of the square, so the pixels cover all that any of them can touch.
  const int ink = static_cast<int>(std::ceil((inkWidth + inkLower) * look.Detail));
  const float odd = size % 2 ? 0.5f : 0;  // keeps even sizes on whole pixels
  Vec2 before{0.5f, 0.5f}, after{0.5f, 0.5f};
  for (const Layer& layer : layers) {
    const Vec2 reach = Reach(layer), at = layer.At - Vec2{0.5f, 0.5f};
    before = {std::max(before.X, reach.X - at.X), std::max(before.Y, reach.Y - at.Y)};
    after = {std::max(after.X, reach.X + at.X), std::max(after.Y, reach.Y + at.Y)};
  }
  const auto pixels = [&](float share) { return static_cast<int>(std::ceil(std::min(share, 2.f) * size)) + ink; };
  const int left = pixels(before.X), top = pixels(before.Y);
  DrawnPicture picture{Bitmap(left + pixels(after.X), top + pixels(after.Y)), {left + odd, top + odd}};
  for (const Layer& layer : layers) AddLayer(layer, size, look, picture);
  if (look.Grey) picture.Pixels.MakeGrey();
  if (look.White) {
    picture.Pixels.MakeWhite();
    const float width = std::min(inkWidth * look.Detail, inkShare * static_cast<float>(size));
    Bitmap inked = DrawOutline(picture.Pixels, width, width * inkLower / inkWidth);
    inked.Lay(picture.Pixels);
    picture.Pixels = std::move(inked);
  }
  return picture;
}

const BodyParts& PartsOf(std::string_view name) {
  static std::unordered_map<std::string, BodyParts>& known = *new std::unordered_map<std::string, BodyParts>;
  const auto [found, isNew] = known.try_emplace(std::string(name.substr(0, name.find('+'))));
  if (isNew) found->second = FindParts(found->first);
  return found->second;
}

std::string Held(std::string_view name) {
  std::string held = std::string(name) + ".held";
  return TheBook().Find(held) ? held : std::string(name);
}

std::string MadeOf(std::string_view name) {
  std::string what(name);
  for (int depth = 0; depth < deepest; ++depth) {
    const Layers* layers = TheBook().Find(what);
    if (!layers || layers->empty()) break;
    what = layers->front().What;
  }
  return what;
}

std::vector<std::string> Names() {
  return TheBook().Names();
}

BoxStyle GradeBox(int grade) {
  static constexpr Color colors[][3] = {
      {{108, 116, 137}, {75, 83, 103}, {154, 163, 181}},  // grey
      {{76, 154, 69}, {47, 106, 53}, {125, 220, 111}},  // green
      {{63, 127, 207}, {40, 81, 145}, {99, 185, 255}},  // blue
      {{136, 84, 206}, {88, 52, 142}, {201, 139, 255}},  // violet
      {{217, 138, 38}, {140, 80, 18}, {255, 194, 77}},  // gold
      {{210, 74, 65}, {138, 41, 37}, {255, 122, 107}},  // red
      {{38, 170, 170}, {18, 92, 112}, {120, 245, 235}},  // from here on with a shine
      {{226, 92, 160}, {134, 36, 98}, {255, 160, 214}},  {{92, 104, 226}, {38, 36, 122}, {168, 180, 255}},
      {{244, 190, 72}, {196, 84, 32}, {255, 240, 170}},
  };
  const int index = std::clamp(grade, 1, static_cast<int>(std::size(colors))) - 1;
  BoxStyle box{colors[index][0], colors[index][1], colors[index][2], 5, 22};
  if (index >= 6) box.UpperEdge = {255, 255, 255, 200};
  return box;
}

std::vector<std::string> Load(const std::string& path) {
  static auto& books = *new std::deque<PictureBook>;
  std::vector<std::string> faults = books.emplace_back().Read(path);
  loaded = &books.back();
  return faults;
}

}  // namespace Pictures
}  // namespace Tovalen
