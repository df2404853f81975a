#include "engine/ui/scenes/SceneCopies.h"

#include "engine/Number.h"
#include "engine/WordFile.h"

namespace Tovalen {

bool IsNumeric(std::string_view word) {
  const size_t first = word.starts_with('-') ? 1 : 0;
  return word.size() > first && (std::isdigit(static_cast<unsigned char>(word[first])) || word[first] == '.');
}

bool ReadSize(std::string_view text, Vec2& size) {
  const size_t by = text.find('x');
  Vec2 read;
  if (!ReadNumber(text.substr(0, by), read.X)) return false;
  read.Y = read.X;
  if (by != text.npos && !ReadNumber(text.substr(by + 1), read.Y)) return false;
  size = read;
  return true;
}

std::optional<bool> SceneCopies::Read(std::string_view word) {
  const auto [name, value] = NameAndValue(word);
  const bool isPair = value.find(',') != value.npos;
  if (name == "times") {
    if (!ReadPair(value, Times)) return false;
    if (!isPair) Times.Y = 1;
    return Times.X >= 1 && Times.Y >= 1 && Times.X * Times.Y <= 1000;
  }
  if (name == "around") {
    if (!ReadPair(value, Around.emplace())) return false;
    if (!isPair) Around->Y = 0;
    return true;
  }
  if (name == "step") return ReadPair(value, Step);
  if (name == "bricks") return AreBricks = true;
  if (name == "some") return ReadNumber(value, Some);
  if (name == "turned") return IsTurned = true;
  if (name == "every") return ReadNumber(value, Every) && Every >= 1;
  if (name == "free") return ReadNumber(value, Free);
  if (name == "bend") return ReadNumber(value, Bend);
  if (name == "hang") return ReadNumber(value, Hang);
  if (name == "within") return ReadSize(value, Within);
  if (name == "vary") return ReadNumber(value, Vary) && Vary >= 0 && Vary < 1;
  if (name == "seed") return ReadNumber(value, Seed);
  return std::nullopt;
}

bool SceneCopies::RunsAlong() const {
  return Every > 0 || (Times.X > 0 && Places.size() > 1 && Step == Vec2{} && !Around);
}

Vec2 SceneCopies::Between(size_t leg, float share) const {
  const Vec2 from = Places[leg].At, to = Places[leg + 1].At, way = to - from;
  const float bulge = 4 * share * (1 - share), length = std::max(way.Length(), 1.f);
  const float aside = bulge * (leg % 2 ? Bend : -Bend);
  return from + way * share + Vec2{-way.Y / length, way.X / length} * aside + Vec2{0, bulge * Hang};
}

std::vector<SceneCopies::Copy> SceneCopies::All() const {
  std::vector<Copy> all;
  if (RunsAlong()) {
    for (size_t leg = 0; leg + 1 < Places.size(); ++leg) AddLeg(leg, all);
    return all;
  }
  uint32_t luck = static_cast<uint32_t>(Seed) * 9301u + 49297u;  // the same each time
  const auto chance = [&luck] {
    luck = luck * 1664525u + 1013904223u;
    return static_cast<float>(luck >> 8) / static_cast<float>(1 << 24);
  };
  for (const Copy& place : Places) {
    const int across = std::max(1, static_cast<int>(Times.X)), down = static_cast<int>(Times.Y);
    for (int i = 0; i < across * down; ++i) {
      Copy copy = place;
      if (Around) {
        const float angle = Around->Y + 360 * static_cast<float>(i) / static_cast<float>(across);
        copy.At += Vec2{std::sin(Radians(angle)), -std::cos(Radians(angle))} * Around->X;
        if (IsTurned) copy.Turn = angle;
      } else if (Within != Vec2{}) {
        copy.At += {chance() * Within.X, chance() * Within.Y};
      } else {
        const int line = down > 1 ? i / across : i;  // a single line runs along the step
        const float later = AreBricks && line % 2 ? 0.5f : 0;
        copy.At += {Step.X * (static_cast<float>(i % across) + later), Step.Y * static_cast<float>(line)};
      }
      copy.Share = 1 - Vary * chance();
      if (chance() < Some) all.push_back(copy);
    }
  }
  return all;
}

void SceneCopies::AddLeg(size_t leg, std::vector<Copy>& all) const {
  const float length = Distance(Places[leg].At, Places[leg + 1].At);
  const float share = std::min(Free / std::max(length, 1.f), 0.5f), middle = 1 - 2 * share;
  const int count =
      Every > 0 ? std::max(1, static_cast<int>(length * middle / Every + 0.5f)) : static_cast<int>(Times.X);
  for (int i = 0; i < count; ++i) {
    const float at = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
    all.push_back({Between(leg, share + at * middle), Places[leg].Size});
  }
}

}  // namespace Tovalen
