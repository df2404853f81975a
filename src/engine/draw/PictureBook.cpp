#include "engine/draw/PictureBook.h"

#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/draw/Metal.h"
#include "engine/draw/PictureFiles.h"

namespace Tovalen {
namespace {

bool ReadWord(std::string_view word, Layer& layer) {
  const auto [name, value] = NameAndValue(word);
  if (name == "at") return ReadPair(value, layer.At);
  if (name == "size") return ReadPair(value, layer.Size);
  if (name == "turn") return ReadNumber(value, layer.Turn);
  if (name == "grade") return ReadNumber(value, layer.Grade);
  if (name == "arc") return ReadNumber(value, layer.Arc);
  if (name == "hue") return ReadNumber(value, layer.Hue);
  if (name == "light") return ReadNumber(value, layer.Light);
  if (name == "grip") return ReadNumber(value, layer.Grip) && layer.Grip > 0 && layer.Grip < 1;
  if (name == "metal") return IsMaterial(layer.Metal = value);
  for (const auto& [its, place] : {std::pair("mirror", &Layer::Mirror), std::pair("flip", &Layer::Flip),
                                   std::pair("bare", &Layer::Bare), std::pair("behind", &Layer::Behind)}) {
    if (word == its) return layer.*place = true;
  }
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

}  // namespace

bool IsShape(std::string_view what) {
  return what == "disc" || what == "bar" || what == "plate" || what == "frame";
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
bool IsBodyPart(std::string_view what) {
  return what == "feet" || what == "arm" || what == "air";
}

std::vector<std::string> PictureBook::Read(const std::string& path) {
  WordFile file(path);
  std::vector<std::pair<const WordLine*, std::string>> used;
  for (const WordLine& line : file.Lines()) {
    std::vector<std::string> usedHere;
    if (const std::string fault = ReadLine(line.Words, usedHere); !fault.empty()) file.AddFault(line, fault);
    for (std::string& what : usedHere) used.emplace_back(&line, std::move(what));
  }
  for (const auto& [line, what] : used) {  // only now, since a picture may use one that comes later
    if (!IsKnown(what)) file.AddFault(*line, line->Words[0] + ": there is no picture \"" + what + "\"");
  }
  return file.Faults;
}

const Layers* PictureBook::Find(std::string_view name) const {
  const auto found = pictures.find(std::string(name));
  return found == pictures.end() ? nullptr : &found->second;
}

bool PictureBook::IsKnown(std::string_view what) const {
  return IsShape(what) || IsBodyPart(what) || IsGlyph(what) || IsLetters(what) || IsCarried(what) || Find(what) ||
         PictureFiles::HasSilhouette(what);
}

// Returns what is wrong with it, or nothing.
std::string PictureBook::ReadLine(const std::vector<std::string>& words, std::vector<std::string>& used) {
  if (words.size() < 3 || words[1] != "=") return words[0] + ": a picture reads \"Name = glyph\"";
  Count count;
  if (!count.Read(words[0])) return words[0] + ": a range reads {1..20}";
  for (int i = count.From; i <= count.To; ++i) {
    const auto fill = [&](const std::string& word) { return FillWord(word, i - count.From, count.Text(i)); };
    const std::string name = fill(words[0]);
    Layers layers;
    for (size_t w = 2; w < words.size(); ++w) {
      const std::string word = fill(words[w]);
      const bool isFirst = words[w - 1] == "=" || words[w - 1] == "+";
      if (isFirst) used.push_back(layers.emplace_back().What = word);
      if (!isFirst && word != "+" && !ReadWord(word, layers.back())) return name + ": \"" + word + "\" makes no sense";
    }
    if (!pictures.try_emplace(name, std::move(layers)).second) return name + ": there is one of this name already";
    names.push_back(name);
  }
  return "";
}

}  // namespace Tovalen
