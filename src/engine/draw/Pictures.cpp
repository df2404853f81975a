#include "engine/draw/Pictures.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/draw/TextLayout.h"

namespace Tovalen {
namespace {

constexpr int deepest = 8;  // pictures made of pictures
constexpr float glyphGrowth = 1.08f;  // colour glyphs come with a margin; without it the widest fill their square

// One piece of a picture. Places and sizes are shares of the square that the picture fills.
struct Layer {
  std::string What;  // a glyph, a shape, another picture, or "$1" for the first thing that is carried
  Vec2 At{0.5f, 0.5f};
  Vec2 Size{1, 1};
  float Turn = 0;
  bool Mirror = false;
  Color Tint;
  float Grade = 0;
  Color Top, Bottom, Rim{74, 29, 6, 255};  // of letters
};

using Layers = std::vector<Layer>;

std::vector<std::string_view> Split(std::string_view text, std::string_view by) {
  std::vector<std::string_view> parts;
  for (size_t end; (end = text.find(by)) != text.npos; text.remove_prefix(end + by.size())) {
    parts.push_back(text.substr(0, end));
  }
  parts.push_back(text);
  return parts;
}

bool IsShape(std::string_view what) {
  return what == "disc" || what == "plate" || what == "frame";
}
bool IsGlyph(std::string_view what) {
  return !what.empty() && static_cast<uint8_t>(what[0]) >= 0x80;
}
bool IsLetters(std::string_view what) {
  return what.size() > 2 && what.front() == '"' && what.back() == '"';
}
bool IsCarried(std::string_view what) {
  return what.size() == 2 && what[0] == '$' && what[1] >= '1' && what[1] <= '9';
}

bool ReadWord(std::string_view word, Layer& layer) {
  const auto [name, value] = NameAndValue(word);
  if (name == "at") return ReadPair(value, layer.At);
  if (name == "size") return ReadPair(value, layer.Size);
  if (name == "turn") return ReadNumber(value, layer.Turn);
  if (name == "grade") return ReadNumber(value, layer.Grade);
  if (word == "mirror") return layer.Mirror = true;
  const std::optional<Color> color = Color::TryParse(value);
  if (!color) return false;
  for (const auto& [its, place] : {std::pair("tint", &Layer::Tint), std::pair("top", &Layer::Top),
                                   std::pair("bottom", &Layer::Bottom), std::pair("rim", &Layer::Rim)}) {
    if (name == its) return layer.*place = *color, true;
  }
  return false;
}

// The numbers that one line stands for: {1..20} in its name.
struct Count {
  int From = 0, To = 0;
  size_t Digits = 0;

  bool Read(std::string_view name) {
    const size_t open = name.find('{');
    if (open == name.npos) return true;
    const size_t dots = name.find("..", open), close = name.find('}', open);
    if (dots == name.npos || close == name.npos || dots > close) return false;
    Digits = dots - open - 1;
    if (!ReadNumber(name.substr(open + 1, Digits), From)) return false;
    if (!ReadNumber(name.substr(dots + 2, close - dots - 2), To)) return false;
    return From >= 0 && To >= From && To <= 9999;
  }

  std::string Text(int number) const {
    std::string text = std::to_string(number);
    if (text.size() < Digits) text.insert(0, Digits - text.size(), '0');
    return text;
  }
};

// A word of such a line for one of its numbers: {n} is the number, {a|b|c} takes turns, {5:a|b|c} stays with each for
// five numbers.
std::string Filled(std::string_view word, size_t index, const std::string& number) {
  std::string filled;
  while (!word.empty()) {
    const size_t open = word.find('{'), close = word.find('}', open);
    filled += word.substr(0, open);
    if (close == word.npos) break;
    std::string_view inside = word.substr(open + 1, close - open - 1);
    word.remove_prefix(close + 1);
    if (inside == "n" || inside.find("..") != inside.npos) {
      filled += number;
      continue;
    }
    float stay = 1;
    const size_t colon = inside.find(':');
    if (colon != inside.npos && ReadNumber(inside.substr(0, colon), stay)) inside.remove_prefix(colon + 1);
    const std::vector<std::string_view> choices = Split(inside, "|");
    filled += choices[index / static_cast<size_t>(std::max(stay, 1.f)) % choices.size()];
  }
  return filled;
}

// All pictures of one file.
class Book {
 public:
  std::vector<std::string> Read(const std::string& path) {
    WordFile file(path);
    std::vector<std::pair<const WordLine*, std::string>> used;
    for (const WordLine& line : file.Lines()) {
      if (const std::string fault = ReadLine(line, used); !fault.empty()) file.AddFault(line, fault);
    }
    for (const auto& [line, what] : used) {  // only now, since a picture may use one that comes later
      if (!IsKnown(what)) file.AddFault(*line, line->Words[0] + ": there is no picture \"" + what + "\"");
    }
    return file.Faults;
  }

  const Layers* Find(std::string_view name) const {
    const auto found = pictures.find(std::string(name));
    return found == pictures.end() ? nullptr : &found->second;
  }

 private:
  bool IsKnown(std::string_view what) const {
    return IsShape(what) || IsGlyph(what) || IsLetters(what) || IsCarried(what) || Find(what);
  }

  // Returns what is wrong with it, or nothing.
  std::string ReadLine(const WordLine& line, std::vector<std::pair<const WordLine*, std::string>>& used) {
    const std::vector<std::string>& words = line.Words;
    if (words.size() < 3 || words[1] != "=") return words[0] + ": a picture reads \"Name = glyph\"";
    Count count;
    if (!count.Read(words[0])) return words[0] + ": a range reads {1..20}";
    for (int i = count.From; i <= count.To; ++i) {
      const auto fill = [&](const std::string& word) { return Filled(word, i - count.From, count.Text(i)); };
      const std::string name = fill(words[0]);
      Layers layers;
      for (size_t w = 2; w < words.size(); ++w) {
        const std::string word = fill(words[w]);
        const bool isFirst = words[w - 1] == "=" || words[w - 1] == "+";
        if (isFirst) used.emplace_back(&line, layers.emplace_back().What = word);
        if (!isFirst && word != "+" && !ReadWord(word, layers.back()))
          return name + ": \"" + word + "\" makes no sense";
      }
      if (!pictures.try_emplace(name, std::move(layers)).second) return name + ": there is one of this name already";
    }
    return "";
  }

  std::unordered_map<std::string, Layers> pictures;
};

std::optional<Book>& Loaded() {
  static std::optional<Book> book;
  return book;
}

const Book& TheBook() {
  if (!Loaded()) {
    for (const std::string& fault : Pictures::Load(AssetPath("pictures.txt"))) Log::Error(fault);
  }
  return *Loaded();
}

// Takes a picture apart into glyphs and shapes that know their place in the whole.
void Collect(std::string_view what, std::span<const std::string_view> carried, const Layer& place, int depth,
             Layers& out) {
  if (IsCarried(what)) {
    const size_t index = what[1] - '1';
    if (index >= carried.size()) return;
    const std::string held = std::string(carried[index]) + ".held";
    Collect(TheBook().Find(held) ? held : carried[index], {}, place, depth + 1, out);
    return;
  }
  const Layers* layers = TheBook().Find(what);
  if (!layers || depth > deepest) {
    out.push_back(place);
    out.back().What = what;
    return;
  }
  const float angle = Radians(place.Turn), sine = std::sin(angle), cosine = std::cos(angle);
  for (const Layer& layer : *layers) {
    Layer placed = layer;
    Vec2 offset{(layer.At.X - 0.5f) * place.Size.X, (layer.At.Y - 0.5f) * place.Size.Y};
    if (place.Mirror) offset.X = -offset.X;
    placed.At = place.At + Vec2{offset.X * cosine - offset.Y * sine, offset.X * sine + offset.Y * cosine};
    placed.Size = {layer.Size.X * place.Size.X, layer.Size.Y * place.Size.Y};
    placed.Turn = place.Turn + (place.Mirror ? -layer.Turn : layer.Turn);
    placed.Mirror = layer.Mirror != place.Mirror;
    const auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
    placed.Tint = {times(layer.Tint.R, place.Tint.R), times(layer.Tint.G, place.Tint.G),
                   times(layer.Tint.B, place.Tint.B), times(layer.Tint.A, place.Tint.A)};
    if (place.Grade) placed.Grade = place.Grade;
    Collect(layer.What, carried, placed, depth + 1, out);
  }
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

// Thick letters for a logo, as wide as asked for: colours that run down, a rim around, a foot below.
Bitmap DrawLetters(const Layer& layer, int size) {
  const std::string_view letters = std::string_view(layer.What).substr(1, layer.What.size() - 2);
  TextStyle style{.Size = 100, .Wrap = false};
  style.Size *= layer.Size.X * static_cast<float>(size) / LayOutText(letters, style, 0).Width;
  const TextLayout layout = LayOutText(letters, style, 0);
  int margin = 0;
  Bitmap ink = DrawText(layout, style, 1, -1, margin);
  ink.Multiply(layer.Top, layer.Bottom);
  style.Outline = layer.Rim;
  style.OutlineWidth = style.Size * 0.08f;
  const Bitmap rim = DrawText(layout, style, 1, -1, margin);

  Bitmap whole(rim.Width, rim.Height);
  const Vec2 center{rim.Width / 2.f, rim.Height / 2.f};
  const auto add = [&](const Bitmap& part, float lower) {
    whole.Draw(part, center + Vec2{0, lower}, {static_cast<float>(part.Width), static_cast<float>(part.Height)});
  };
  add(rim, style.OutlineWidth * 0.8f);
  add(rim, 0);
  add(ink, 0);
  return whole;
}

Bitmap DrawLayer(const Layer& layer, int size) {
  if (IsShape(layer.What)) {
    const int width = std::max(1, static_cast<int>(std::lround(layer.Size.X * size)));
    const int height = std::max(1, static_cast<int>(std::lround(layer.Size.Y * size)));
    if (layer.What == "disc") return DrawEllipse(width, height, {});
    BoxStyle box = Pictures::GradeBox(static_cast<int>(layer.Grade));
    box.BorderWidth = size * 0.03f;
    box.Corner = size * 0.13f;
    if (layer.What == "frame") box.Top = box.Bottom = box.UpperEdge = {0, 0, 0, 0};
    return DrawBox(width, height, box);
  }
  if (IsLetters(layer.What)) return DrawLetters(layer, size);
  if (IsGlyph(layer.What)) {
    const Bitmap& glyph = Fonts::Picture(layer.What);
    if (glyph.Width > 0) return glyph;
  }
  return DrawTile(layer.What, std::max(8, static_cast<int>(layer.Size.X * size)));
}

}  // namespace

namespace Pictures {

bool Has(std::string_view name) {
  const std::vector<std::string_view> parts = Split(name, "+");
  return std::all_of(parts.begin(), parts.end(),
                     [](std::string_view part) { return IsGlyph(part) || TheBook().Find(part); });
}

DrawnPicture Draw(std::string_view name, int size, bool grey, bool mirror) {
  const std::vector<std::string_view> parts = Split(name, "+");
  Layer whole;
  whole.Mirror = mirror;
  Layers layers;
  Collect(parts[0], std::span(parts).subspan(1), whole, 0, layers);

  // Parts may reach out of the square, so the pixels cover all that any of them can touch.
  float reach = 0.5f;
  for (const Layer& layer : layers) {
    const float radius = layer.Turn == 0 ? std::max(layer.Size.X, layer.Size.Y) / 2 : layer.Size.Length() / 2;
    reach = std::max({reach, std::abs(layer.At.X - 0.5f) + radius, std::abs(layer.At.Y - 0.5f) + radius});
  }
  const int half = static_cast<int>(std::ceil(std::min(reach, 2.f) * size));
  const float middle = size % 2 ? half + 0.5f : half;  // keeps even sizes on whole pixels
  DrawnPicture picture{Bitmap(2 * half + size % 2, 2 * half + size % 2), {middle, middle}};

  for (const Layer& layer : layers) {
    Bitmap pixels = DrawLayer(layer, size);
    pixels.Multiply(layer.Tint);
    Vec2 room = layer.Size * static_cast<float>(size);
    if (IsGlyph(layer.What)) room = Vec2{room.X, room.Y * pixels.Height / pixels.Width} * glyphGrowth;
    if (IsLetters(layer.What)) room = {static_cast<float>(pixels.Width), static_cast<float>(pixels.Height)};
    const Vec2 center = picture.Center + (layer.At - Vec2{0.5f, 0.5f}) * static_cast<float>(size);
    picture.Pixels.Draw(pixels, center, room, layer.Turn, layer.Mirror);
  }
  if (grey) picture.Pixels.MakeGrey();
  return picture;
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
  return Loaded().emplace().Read(path);
}

}  // namespace Pictures
}  // namespace Tovalen
