#include "engine/draw/TextLayout.h"

#include <charconv>
#include <mutex>

#include "engine/AsWritten.h"
#include "engine/draw/LineBreaks.h"
#include "engine/draw/Utf8.h"

namespace Tovalen {
namespace {

constexpr float capHeight = 0.733f;  // of the typeface, in sizes: what the eye takes for the height of a line
constexpr float tightLines = 1.1f;  // the line height of two lines where one would have stood
constexpr size_t mostBalanced = 6;  // lines; longer texts read well as they come
constexpr int tornWord = 1000;  // is worse than that many torn phrases
constexpr float emptiestLine = 0.6f;  // a line that would be shorter ends within a phrase
constexpr float emptiestChineseLine = 0.3f;  // without blanks or phrases, which may end within a word instead
constexpr float shortLastLine = 0.45f;  // of the widest
constexpr size_t rimLimit = 2000;

// What the tags so far have set.
struct Format {
  float Size = 0;
  Color Tint;
  bool Bold = false;
};

// A text taken apart: letters with their look, and where a line may or must end.
struct Reader {
  std::vector<TextLayout::Letter> Letters;
  std::vector<char32_t> Codes;
  std::vector<LineBreak> Breaks;
  float EmptiestLine = emptiestLine;

  void Read(std::string_view text, const TextStyle& style, float shrink);

 private:
  // Returns the length of the tag at the start of the text; 0 when there is none that makes sense.
  size_t ReadTag(std::string_view text);
  void Add(std::string_view letter, char32_t code);
  void AddPicture(std::string_view name);  // <picture=Item_Gold>

  struct Open {
    std::string_view Name;
    Format Before;
  };
  std::vector<Open> open;
  Format now;
  float baseSize = 0, shrink = 1;
};

void Reader::Read(std::string_view text, const TextStyle& style, float shrinkBy) {
  shrink = shrinkBy;
  baseSize = style.Size;
  now = {style.Size, style.Tint, style.Bold};
  Letters.reserve(text.size());
  while (!text.empty()) {
    const bool isTag = text[0] != NothingSpecial;
    if (!isTag) text.remove_prefix(1);
    if (text.empty()) return;
    if (isTag && text[0] == '<') {
      if (const size_t length = ReadTag(text)) {
        text.remove_prefix(length);
        continue;
      }
    }
    size_t length = 0;
    const char32_t code = Utf8::First(text, &length);
    if (code != 0xFFFD && code >= ' ') length = Utf8::LetterLength(text);
    if (code != '\r') Add(code == 0xFFFD ? "\uFFFD" : text.substr(0, length), code);
    text.remove_prefix(length);
  }
}

void Reader::Add(std::string_view letter, char32_t code) {
  const bool isControl = code < ' ';
  Letters.push_back({Fonts::Find(isControl ? " " : letter, now.Bold), now.Size * shrink, now.Tint});
  Codes.push_back(code);
}

void Reader::AddPicture(std::string_view name) {
  Add("#", LineBreaks::Picture);
  Letters.back().Id = Fonts::FindPicture(name);
}

size_t Reader::ReadTag(std::string_view text) {
  const size_t end = text.find('>');
  if (end == text.npos || end > 64) return 0;
  std::string_view tag = text.substr(1, end - 1);

  if (tag.starts_with('/')) {
    if (open.empty() || open.back().Name != tag.substr(1)) return 0;
    now = open.back().Before;
    open.pop_back();
    return end + 1;
  }

  const size_t equals = tag.find('=');
  const std::string_view name = tag.substr(0, equals);
  std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
  if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);

  if (name == "picture" && !value.empty()) {
    AddPicture(value);
    return end + 1;
  }
  Format next = now;
  if (tag == "b") {
    next.Bold = true;
  } else if (name == "color") {
    const std::optional<Color> color = Color::TryParse(value);
    if (!color) return 0;
    next.Tint = color->WithAlpha(now.Tint.A / 255.f);
  } else if (name == "size") {
    const auto [rest, error] = std::from_chars(value.data(), value.data() + value.size(), next.Size);
    const std::string_view unit(rest, value.data() + value.size() - rest);
    if (error != std::errc() || next.Size <= 0 || next.Size > 1000 || (unit != "" && unit != "%")) return 0;
    if (unit == "%") next.Size *= baseSize / 100;
  } else {
    return 0;
  }
  open.push_back({name, now});
  now = next;
  return end + 1;
}

// Ends a line: its letters are in place, its height follows from the largest of them.
void Close(TextLayout& layout, TextLayout::Line line, const TextStyle& style, float shrink) {
  float size = 0;
  for (size_t i = line.First; i < line.End; ++i) size = std::max(size, layout.Letters[i].Size);
  if (size == 0) size = style.Size * shrink;
  line.Top = layout.Height;
  line.Height = size * style.LineHeight;
  line.BaseLine = line.Top + line.Height / 2 + size * capHeight / 2;
  layout.Width = std::max(layout.Width, line.Width);
  layout.Height += line.Height;
  layout.Lines.push_back(line);
}

// Sets lines no wider than `maxWidth`. Tells how many phrases and words had to be torn.
int SetLines(TextLayout& layout, const Reader& reader, const TextStyle& style, float maxWidth, float shrink) {
  layout.Lines.clear();
  layout.Width = layout.Height = 0;
  std::vector<TextLayout::Letter>& letters = layout.Letters;
  TextLayout::Line line;
  size_t lastBreak = 0, lastPoorBreak = 0;  // the letter that would start the next line
  float widthAtBreak = 0, widthAtPoorBreak = 0, x = 0;  // the width leaves out the spaces at the end
  int torn = 0;

  for (size_t i = 0; i < letters.size(); ++i) {
    TextLayout::Letter& letter = letters[i];
    if (i > line.First) x += Fonts::Kerning(letters[i - 1].Id, letter.Id) * letter.Size;
    const float right = x + Fonts::Width(letter.Id) * letter.Size;
    const bool isSpace = reader.Codes[i] == ' ' || reader.Codes[i] == '\n';

    if (maxWidth > 0 && right > maxWidth + 0.01f && !isSpace && i > line.First) {
      if (lastPoorBreak > lastBreak && (lastBreak <= line.First || widthAtBreak < maxWidth * reader.EmptiestLine)) {
        lastBreak = lastPoorBreak;
        widthAtBreak = widthAtPoorBreak;
        ++torn;
      }
      const bool atBreak = lastBreak > line.First;
      line.End = atBreak ? lastBreak : i;
      if (atBreak) line.Width = widthAtBreak;
      if (!atBreak) torn += tornWord;
      Close(layout, line, style, shrink);
      line = {line.End, line.End};
      lastBreak = line.First;
      x = 0;
      i = line.First - 1;  // the letters after the break are set anew
      continue;
    }

    letter.X = x;
    x = right;
    if (!isSpace) line.Width = right;
    if (reader.Breaks[i] == LineBreak::WithinPhrase) {
      lastPoorBreak = i + 1;
      widthAtPoorBreak = line.Width;
    }
    if (reader.Breaks[i] == LineBreak::Possible) {
      lastBreak = i + 1;
      widthAtBreak = line.Width;
    }
    if (reader.Breaks[i] == LineBreak::Forced) {
      line.End = i + 1;
      Close(layout, line, style, shrink);
      line = {i + 1, i + 1};
      lastBreak = i + 1;
      x = 0;
    }
  }
  line.End = letters.size();
  Close(layout, line, style, shrink);
  return torn;
}

TextLayout LayOut(std::string_view text, const TextStyle& style, float maxWidth, float shrink) {
  Reader reader;
  reader.Read(text, style, shrink);
  reader.Breaks = LineBreaks::After(reader.Codes);
  if (LineBreaks::IsChinese(reader.Codes)) reader.EmptiestLine = emptiestChineseLine;
  TextLayout layout;
  layout.Letters = std::move(reader.Letters);
  if (!style.Wrap) maxWidth = 0;
  int torn = SetLines(layout, reader, style, maxWidth, shrink);
  const size_t count = layout.Lines.size();
  // Breaks elsewhere, unless that takes another line or tears more than this.
  const auto prefer = [&](std::vector<LineBreak> breaks, int mostTorn) {
    reader.Breaks.swap(breaks);
    torn = SetLines(layout, reader, style, maxWidth, shrink);
    if (layout.Lines.size() <= count && torn <= mostTorn) return;
    reader.Breaks.swap(breaks);
    torn = SetLines(layout, reader, style, maxWidth, shrink);
  };
  if (maxWidth > 0 && torn > 0 && torn < tornWord) {  // rather a short line than a torn phrase
    std::vector<LineBreak> whole = reader.Breaks;
    std::ranges::replace(whole, LineBreak::WithinPhrase, LineBreak::None);
    prefer(std::move(whole), 0);
  }
  if (maxWidth > 0 && count > 1) {
    std::vector<LineBreak> atMarks = LineBreaks::AtMarks(reader.Codes, reader.Breaks);
    if (!atMarks.empty()) prefer(std::move(atMarks), tornWord - 1);
  }
  if (maxWidth <= 0 || torn >= tornWord || count < 2 || count > mostBalanced) return layout;
  if (layout.Lines.back().Width > layout.Width * shortLastLine) return layout;

  // Lines of one length read better than a last one with a single syllable: the narrowest room for as many lines.
  float narrow = layout.Width / 2, wide = layout.Width;
  while (wide - narrow > style.Size / 4) {
    const float middle = (narrow + wide) / 2;
    const bool isEnough = SetLines(layout, reader, style, middle, shrink) <= torn && layout.Lines.size() == count;
    (isEnough ? wide : narrow) = middle;
  }
  SetLines(layout, reader, style, wide, shrink);
  return layout;
}

// Cuts what has no room, with dots at the end of the last line that has.
void Cut(TextLayout& layout, const TextStyle& style, float maxWidth, float maxHeight) {
  size_t count = layout.Lines.size();
  while (count > 1 && maxHeight > 0 &&
         layout.Lines[count - 1].Top + layout.Lines[count - 1].Height > maxHeight + 0.5f) {
    --count;
  }
  const bool isWhole = count == layout.Lines.size() && layout.Width <= maxWidth + 0.01f;
  if (isWhole || layout.Letters.empty()) return;
  layout.Lines.resize(count);
  TextLayout::Line& line = layout.Lines.back();
  TextLayout::Letter dots = layout.Letters[std::min(line.First, layout.Letters.size() - 1)];
  dots.Id = Fonts::Find("…", style.Bold);
  const float room = maxWidth - Fonts::Width(dots.Id) * dots.Size;
  const auto rightOf = [&](size_t i) {
    return layout.Letters[i].X + Fonts::Width(layout.Letters[i].Id) * layout.Letters[i].Size;
  };
  while (line.End > line.First && rightOf(line.End - 1) > room) --line.End;
  dots.X = line.End > line.First ? rightOf(line.End - 1) : 0;
  layout.Letters.resize(line.End);
  layout.Letters.push_back(dots);
  line.Width = dots.X + Fonts::Width(dots.Id) * dots.Size;
  ++line.End;
  layout.Width = 0;
  for (const TextLayout::Line& each : layout.Lines) layout.Width = std::max(layout.Width, each.Width);
  layout.Height = line.Top + line.Height;
}

// The largest share of a pixel's neighbourhood that is ink: letters grown by `radius`.
std::vector<uint8_t> Grown(const std::vector<uint8_t>& ink, int width, int height, float radius) {
  std::vector<uint8_t> grown(ink.size());
  const int reach = static_cast<int>(std::ceil(radius));
  for (int dy = -reach; dy <= reach; ++dy) {
    for (int dx = -reach; dx <= reach; ++dx) {
      const auto part = static_cast<uint32_t>(std::clamp(radius + 1 - std::hypot(dx, dy), 0., 1.) * 256);
      if (part == 0) continue;
      const int left = std::max(0, -dx), right = width - std::max(0, dx);
      for (int y = std::max(0, -dy); y < height - std::max(0, dy); ++y) {
        const uint8_t* from = ink.data() + static_cast<size_t>(y + dy) * width + dx;
        uint8_t* to = grown.data() + static_cast<size_t>(y) * width;
        for (int x = left; x < right; ++x) to[x] = std::max<uint8_t>(to[x], from[x] * part >> 8);
      }
    }
  }
  return grown;
}

// Calls `set(pixel index, cover)` for the ink of a letter whose pen stands at (x, y).
template <class F>
void ForInk(const LetterInk& ink, float x, float y, int width, int height, F set) {
  const int columns = Fonts::ColumnsPerPixel;
  const int start = static_cast<int>(std::lround(x * columns)) + ink.Left;
  const int firstPixel = start / columns, lead = start - firstPixel * columns;
  const int top = static_cast<int>(std::lround(y)) + ink.Top;
  const int pixels = (lead + ink.Width + columns - 1) / columns;
  for (int row = std::max(0, -top); row < ink.Height && top + row < height; ++row) {
    const uint8_t* cover = ink.Cover.data() + static_cast<size_t>(row) * ink.Width;
    for (int pixel = std::max(0, -firstPixel); pixel < pixels && firstPixel + pixel < width; ++pixel) {
      const int from = std::max(0, pixel * columns - lead), to = std::min(ink.Width, (pixel + 1) * columns - lead);
      uint32_t sum = 0;
      for (int column = from; column < to; ++column) sum += cover[column];
      if (sum) set(static_cast<size_t>(top + row) * width + firstPixel + pixel, sum / columns);
    }
  }
}

// A letter grown by its outline, in pixels from the one in which its pen stands.
struct Rim {
  int Left = 0, Top = 0;
  int Width = 0, Height = 0;
  std::vector<uint8_t> Cover;
};

// Growing is by far the most work of a text, and numbers that change all the time have the same few letters. `lead`
// tells how many columns the pen stands within its pixel.
std::shared_ptr<const Rim> RimOf(LetterId id, float size, float outline, int lead) {
  using Rims = std::map<std::tuple<int, LetterId, float, float, int>, std::shared_ptr<const Rim>>;
  static Rims& rims = *new Rims;
  static std::mutex& ofRims = *new std::mutex;
  const Rims::key_type key{Fonts::Generation(), id, size, outline, lead};
  std::unique_lock lock(ofRims);
  if (const auto known = rims.find(key); known != rims.end()) return known->second;
  lock.unlock();

  constexpr int columns = Fonts::ColumnsPerPixel;
  const std::shared_ptr<const LetterInk> itsInk = Fonts::Ink(id, size);
  const LetterInk& ink = *itsInk;
  Rim rim;
  const int reach = static_cast<int>(std::ceil(outline));
  const int before = reach + (columns - 1 - ink.Left) / columns;
  rim.Left = -before;
  rim.Top = ink.Top - reach;
  rim.Width = before + ink.Width / columns + 2 + reach;
  rim.Height = ink.Height + 2 * reach;
  std::vector<uint8_t> plain(static_cast<size_t>(rim.Width) * rim.Height);
  ForInk(ink, before + static_cast<float>(lead) / columns, static_cast<float>(-rim.Top), rim.Width, rim.Height,
         [&](size_t at, uint32_t cover) { plain[at] = static_cast<uint8_t>(cover); });
  rim.Cover = Grown(plain, rim.Width, rim.Height, outline);
  lock.lock();
  if (rims.size() > rimLimit) rims.clear();
  return rims[key] = std::make_shared<const Rim>(std::move(rim));
}

// Lays the rim of a letter whose pen stands at (x, y) over those of its neighbours.
void AddRim(std::vector<uint8_t>& rims, int width, int height, LetterId id, float size, float outline, float x,
            float y) {
  const int columns = static_cast<int>(std::lround(x * Fonts::ColumnsPerPixel));
  const int pixel = columns / Fonts::ColumnsPerPixel;
  const std::shared_ptr<const Rim> known = RimOf(id, size, outline, columns - pixel * Fonts::ColumnsPerPixel);
  const Rim& rim = *known;
  const int left = pixel + rim.Left, top = static_cast<int>(std::lround(y)) + rim.Top;
  for (int row = std::max(0, -top); row < std::min(rim.Height, height - top); ++row) {
    const uint8_t* from = rim.Cover.data() + static_cast<size_t>(row) * rim.Width;
    uint8_t* to = rims.data() + static_cast<size_t>(top + row) * width;
    for (int i = std::max(0, -left); i < std::min(rim.Width, width - left); ++i) {
      to[left + i] = std::max(to[left + i], from[i]);
    }
  }
}

}  // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style, float maxWidth, float maxHeight) {
  TextLayout layout = LayOut(text, style, maxWidth, 1);
  if (!style.Shrink || maxWidth <= 0) return layout;
  const auto fits = [&] {
    return layout.Width <= maxWidth + 0.01f && (maxHeight <= 0 || !style.Wrap || layout.Height <= maxHeight + 0.5f);
  };
  if (fits()) return layout;
  const float smallest = std::min(1.f, SmallestText / style.Size);
  if (!style.Wrap && layout.Width * smallest <= maxWidth) return LayOut(text, style, 0, maxWidth / layout.Width);
  for (float shrink = 0.95f; style.Wrap && shrink > smallest && !fits(); shrink -= 0.05f) {
    layout = LayOut(text, style, maxWidth, shrink);
  }
  if (style.Wrap && fits()) return layout;

  TextStyle wrapped = style;
  wrapped.Wrap = true;
  if (!style.Wrap) wrapped.LineHeight = std::min(style.LineHeight, tightLines);
  layout = LayOut(text, wrapped, maxWidth, smallest);
  const float twoLines = 2 * wrapped.LineHeight * style.Size * smallest;
  Cut(layout, wrapped, maxWidth, style.Wrap ? maxHeight : std::min(maxHeight > 0 ? maxHeight : twoLines, twoLines));
  return layout;
}

TextSize MeasureText(std::string_view text, const TextStyle& style, float maxWidth) {
  if (text.empty()) return {0, style.Size * style.LineHeight, 0};
  const TextLayout layout = LayOutText(text, style, maxWidth);
  return {layout.Width, layout.Height, static_cast<int>(layout.Letters.size())};
}

Bitmap DrawText(const TextLayout& layout, const TextStyle& style, float scale, int visible, int& margin) {
  const float outline = style.Outline.A ? style.OutlineWidth * scale : 0;
  margin = static_cast<int>(std::ceil(outline + style.Size * scale * 0.25f)) + 1;
  Bitmap picture(static_cast<int>(std::ceil(layout.Width * scale)) + 2 * margin,
                 static_cast<int>(std::ceil(layout.Height * scale)) + 2 * margin);
  const size_t count = visible < 0 ? layout.Letters.size() : std::min<size_t>(visible, layout.Letters.size());

  const auto forLetters = [&](auto draw) {
    for (const TextLayout::Line& line : layout.Lines) {
      const float space = layout.Width - line.Width;
      const float indent = style.Horizontal == AlignX::Left     ? 0
                           : style.Horizontal == AlignX::Center ? space / 2
                                                                : space;
      for (size_t i = line.First; i < std::min(line.End, count); ++i) {
        const TextLayout::Letter& letter = layout.Letters[i];
        draw(letter, (indent + letter.X) * scale + margin, line.BaseLine * scale + margin);
      }
    }
  };

  if (outline > 0) {
    std::vector<uint8_t> rims(picture.Pixels.size());
    forLetters([&](const TextLayout::Letter& letter, float x, float y) {
      if (Fonts::IsPicture(letter.Id)) return;
      AddRim(rims, picture.Width, picture.Height, letter.Id, letter.Size * scale, outline, x, y);
    });
    const uint32_t color = Premultiplied(style.Outline);
    for (size_t i = 0; i < rims.size(); ++i) {
      if (rims[i]) picture.Pixels[i] = Over(0, color, rims[i]);
    }
  }

  forLetters([&](const TextLayout::Letter& letter, float x, float y) {
    const float size = letter.Size * scale;
    if (Fonts::IsPicture(letter.Id)) {
      const float width = Fonts::Width(letter.Id) * size;
      const std::shared_ptr<const Bitmap> glyph = Fonts::Picture(letter.Id);
      const float height = glyph->Width ? width * glyph->Height / glyph->Width : 0;
      picture.Draw(*glyph, {x + width / 2, y - size * capHeight / 2}, {width, height});
      return;
    }
    const uint32_t color = Premultiplied(letter.Tint), foot = Premultiplied(style.Foot);
    uint32_t ink = color;
    size_t rowEnd = 0;  // until here the ink stays the same
    ForInk(*Fonts::Ink(letter.Id, size), x, y, picture.Width, picture.Height, [&](size_t at, uint32_t cover) {
      if (style.Foot.A && at >= rowEnd) {
        const size_t row = at / static_cast<size_t>(picture.Width);
        rowEnd = (row + 1) * static_cast<size_t>(picture.Width);
        const float share = (static_cast<float>(row) - y) / (size * capHeight) + 1;  // 0 at the letter's top
        ink = Over(color, foot, static_cast<uint32_t>(std::clamp(share, 0.f, 1.f) * 255));
      }
      picture.Pixels[at] = Over(picture.Pixels[at], ink, cover);
    });
  });
  return picture;
}

}  // namespace Tovalen
