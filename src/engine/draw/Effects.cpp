#include "engine/draw/Effects.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/draw/Pictures.h"

namespace Tovalen {

namespace {

struct EffectStyle {
  std::vector<BurstStyle> Bursts;
  bool IsLoop = false, IsLow = false;
};

std::map<std::string, EffectStyle, std::less<>>& Loaded() {
  static std::map<std::string, EffectStyle, std::less<>> styles;
  return styles;
}

const std::map<std::string, EffectStyle, std::less<>>& Styles() {
  if (Loaded().empty()) {
    for (const std::string& fault : Effect::Load(AssetPath("effects.txt"))) Log::Error(fault);
  }
  return Loaded();
}

// "✨ 12 size=20 speed=50,200". Returns the word that makes no sense, or nothing.
std::string_view ReadBurst(const WordLine& line, BurstStyle& burst) {
  const std::string& what = line.Words[0];
  if (what != "dots") burst.Picture = what;
  const bool isDrawn = what == "dots" || what == BurstStyle::Ring || what == BurstStyle::Light || Pictures::Has(what);
  if (!isDrawn) return "its picture";
  if (line.Words.size() < 2 || !ReadNumber(line.Words[1], burst.Count)) return "its number";
  if (burst.Count < 1 || burst.Count > 500) return "its number";
  for (size_t i = 2; i < line.Words.size(); ++i) {
    const auto [name, value] = NameAndValue(line.Words[i]);
    const bool isGood = name == "size"      ? ReadNumber(value, burst.Size)
                        : name == "grow"    ? ReadNumber(value, burst.Grow)
                        : name == "tint"    ? ReadColor(value, burst.Tint)
                        : name == "after"   ? ReadNumber(value, burst.Wait)
                        : name == "over"    ? ReadNumber(value, burst.Duration)
                        : name == "from"    ? ReadPair(value, burst.From)
                        : name == "wide"    ? ReadNumber(value, burst.Wide)
                        : name == "spin"    ? ReadNumber(value, burst.Spin)
                        : name == "speed"   ? ReadPair(value, burst.Speed)
                        : name == "to"      ? ReadNumber(value, burst.Direction)
                        : name == "spread"  ? ReadNumber(value, burst.Spread)
                        : name == "gravity" ? ReadNumber(value, burst.Gravity)
                                            : name == "life" && ReadPair(value, burst.Life);
    if (!isGood) return line.Words[i];
  }
  return {};
}

}  // namespace

std::vector<std::string> Effect::Load(const std::string& path) {
  WordFile file(path);
  Loaded().clear();
  EffectStyle* style = nullptr;
  for (const WordLine& line : file.Lines()) {
    const std::string& first = line.Words[0];
    if (first.front() == '[' && first.back() == ']') {
      style = &Loaded()[first.substr(1, first.size() - 2)];
      style->IsLoop = line.Words.size() > 1 && line.Words[1] == "loop";
      style->IsLow = line.Words.size() > 1 && line.Words[1] == "low";
      continue;
    }
    if (!style) {
      file.AddFault(line, "belongs to no [Effect]");
      continue;
    }
    const std::string_view fault = ReadBurst(line, style->Bursts.emplace_back());
    if (!fault.empty()) file.AddFault(line, first + ": \"" + std::string(fault) + "\" makes no sense");
  }
  return file.Faults;
}

std::vector<std::string> Effect::Names() {
  std::vector<std::string> names;
  for (const auto& [name, style] : Styles()) names.push_back(name);
  return names;
}

Effect::Effect(std::string_view name) {
  const auto style = Styles().find(name);
  if (style == Styles().end()) {
    Log::Error("there is no effect named " + std::string(name));
    return;
  }
  for (const BurstStyle& burst : style->second.Bursts) bursts.emplace_back(burst);
  isLoop = style->second.IsLoop;
  isLow = style->second.IsLow;
}

void Effect::Play() {
  for (Particles& burst : bursts) burst.Play();
}

void Effect::Stop() {
  for (Particles& burst : bursts) burst.Stop();
}

void Effect::Step(float seconds) {
  for (Particles& burst : bursts) {
    const bool wasPlaying = burst.IsPlaying();
    burst.Step(seconds);
    if (isLoop && wasPlaying && !burst.IsPlaying()) burst.Play();
  }
}

void Effect::Draw(Painter& painter, Vec2 origin) const {
  for (const Particles& burst : bursts) burst.Draw(painter, origin);
}

bool Effect::IsPlaying() const {
  return std::any_of(bursts.begin(), bursts.end(), [](const Particles& burst) { return burst.IsPlaying(); });
}

float Effect::Seconds() const {
  float seconds = 0;
  for (const Particles& burst : bursts) seconds = std::max(seconds, burst.Duration() + burst.GreatestStartLifetime());
  return seconds;
}

}  // namespace Tovalen
