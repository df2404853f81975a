#include "world/map/MapLook.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/draw/Pictures.h"

namespace Tovalen {
namespace {

using Looks = std::map<std::string, MapLook, std::less<>>;

std::optional<Looks>& Loaded() {
  static std::optional<Looks> looks;
  return looks;
}

void Shine(Color light, MapLook& look) {
  const auto lit = [light](Color& color) {
    const auto times = [](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a * b / 255); };
    color = {times(color.R, light.R), times(color.G, light.G), times(color.B, light.B), color.A};
  };
  for (Color* color : {&look.SkyTop, &look.SkyBottom, &look.GroundTop, &look.GroundBottom}) lit(*color);
  for (MapThings& things : look.Things) lit(things.Tint);
}

// Each of these returns the word that makes no sense, or nothing.

// "sky top=#86cdf0 bottom=#cfeee0"
std::string_view ReadColors(const WordLine& line, Color& top, Color& bottom) {
  for (size_t i = 1; i < line.Words.size(); ++i) {
    const auto [name, value] = NameAndValue(line.Words[i]);
    if (!(name == "top" ? ReadColor(value, top) : name == "bottom" && ReadColor(value, bottom))) return line.Words[i];
  }
  return {};
}

// "edge 🌲 14 size=1.4,2"
std::string_view ReadThings(const WordLine& line, MapThings& things) {
  const std::vector<std::string>& words = line.Words;
  if (words.size() < 3) return "its number";
  things.Picture = words[1];
  const bool isSoft = things.Picture == MapLook::Spot || things.Picture == MapLook::Glow ||
                      things.Picture == MapLook::Beam || things.Picture == MapLook::Haze;
  if (!isSoft && !Pictures::Has(things.Picture)) return words[1];
  float count = 0;
  if (!ReadNumber(words[2], count) || count < 1 || count > 500) return words[2];
  things.Count = static_cast<int>(count);
  for (size_t i = 3; i < words.size(); ++i) {
    const auto [name, value] = NameAndValue(words[i]);
    const bool isGood = name == "size" ? ReadPair(value, things.Size)
                        : name == "up" ? ReadPair(value, things.Up)
                                       : name == "tint" && ReadColor(value, things.Tint);
    if (!isGood) return words[i];
  }
  return {};
}

std::string_view ReadLine(const WordLine& line, MapLook& look) {
  const std::string& first = line.Words[0];
  if (first == "sky") return ReadColors(line, look.SkyTop, look.SkyBottom);
  if (first == "ground") return ReadColors(line, look.GroundTop, look.GroundBottom);
  if (first == "light") {
    Color light;
    if (line.Words.size() != 2 || !ReadColor(NameAndValue(line.Words[1]).second, light)) return "its colour";
    Shine(light, look);
    return {};
  }
  static const std::map<std::string_view, MapPart> parts{
      {"far", MapPart::Far}, {"floor", MapPart::Floor}, {"edge", MapPart::Edge}};
  const auto part = parts.find(first);
  if (part == parts.end()) return first;
  return ReadThings(line, look.Things.emplace_back(MapThings{.Part = part->second}));
}

}  // namespace

const MapLook* MapLook::Find(std::string_view name) {
  if (!Loaded()) {
    for (const std::string& fault : Load(AssetPath("maps.txt"))) Log::Error(fault);
  }
  const auto found = Loaded()->find(name);
  return found == Loaded()->end() ? nullptr : &found->second;
}

std::vector<std::string> MapLook::Load(const std::string& path) {
  WordFile file(path);
  Looks& looks = Loaded().emplace();
  MapLook* look = nullptr;
  for (const WordLine& line : file.Lines()) {
    const std::string& first = line.Words[0];
    if (first.front() != '[' || first.back() != ']') {
      const std::string_view fault = look ? ReadLine(line, *look) : "no [Map] before it";
      if (!fault.empty()) file.AddFault(line, first + ": \"" + std::string(fault) + "\" makes no sense");
      continue;
    }
    look = &looks[first.substr(1, first.size() - 2)];
    if (line.Words.size() == 1) continue;
    const auto like = line.Words.size() == 3 && line.Words[1] == "like" ? looks.find(line.Words[2]) : looks.end();
    if (like == looks.end()) {
      file.AddFault(line, first + ": it can only be \"like\" a map above it");
    } else {
      *look = like->second;
    }
  }
  return file.Faults;
}

}  // namespace Tovalen
