#include "engine/ui/scenes/SceneLine.h"

#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {
namespace {

constexpr float InkWidth = 5;

// A colour, perhaps with the share of the way at which it stands: "#ffd86a@45"
bool ReadStop(std::string_view word, Figure::Stop& stop) {
  const size_t at = word.find('@');
  const std::optional<Color> color = Color::TryParse(word.substr(0, at));
  float share = -100;
  if (!color || (at != word.npos && !ReadNumber(word.substr(at + 1), share))) return false;
  stop = {*color, share / 100};
  return true;
}

// "#fff8", "12", "12,#fff8": what isn't said stays as it is.
bool ReadEdge(std::string_view value, Color& tint, float& height) {
  if (value.empty()) return true;
  for (const std::string_view part : Split(value, ",")) {
    if (!ReadColor(part, tint) && !ReadNumber(part, height)) return false;
  }
  return true;
}

bool ReadEdge(std::string_view value, Figure::Edge& edge, Figure::Edge standard) {
  edge = standard;
  return ReadEdge(value, edge.Tint, edge.Height);
}

// Stops that don't say where they stand share the way between those that do.
void SpreadStops(std::vector<Figure::Stop>& stops) {
  if (stops.empty()) return;
  if (stops.front().At < 0) stops.front().At = 0;
  if (stops.back().At < 0) stops.back().At = 1;
  for (size_t i = 1; i < stops.size(); ++i) {
    size_t next = i;
    while (stops[next].At < 0) ++next;
    const float from = stops[i - 1].At, step = (stops[next].At - from) / static_cast<float>(next - i + 1);
    for (; i < next; ++i) stops[i].At = stops[i - 1].At + step;
  }
}

const std::map<std::string_view, SceneForm> Forms{
    {"box", SceneForm::Box},      {"arch", SceneForm::Arch},       {"disc", SceneForm::Disc},
    {"shape", SceneForm::Points}, {"line", SceneForm::Line},       {"sector", SceneForm::Sector},
    {"glow", SceneForm::Glow},    {"rays", SceneForm::Rays},       {"group", SceneForm::Group},
    {"slot", SceneForm::Slot},    {"fighter", SceneForm::Fighter},
};

constexpr unsigned Of(std::initializer_list<SceneForm> forms) {
  unsigned set = 0;
  for (const SceneForm form : forms) set |= 1u << static_cast<unsigned>(form);
  return set;
}

constexpr unsigned Any = ~0u;
constexpr unsigned Filled =
    Of({SceneForm::Box, SceneForm::Arch, SceneForm::Disc, SceneForm::Points, SceneForm::Sector});
constexpr unsigned Colored = Filled | Of({SceneForm::Line, SceneForm::Glow, SceneForm::Rays});
constexpr unsigned Pictured = Of({SceneForm::Picture});

struct WordInfo {
  unsigned Forms;
  bool (*Read)(SceneLine&, std::string_view value);  // false: it makes no sense
};

bool ReadCorners(SceneLine& line, std::string_view value) {
  const std::vector<std::string_view> words = Split(value, ",");
  if (words.size() != 1 && words.size() != 4) return false;
  for (size_t i = 0; i < 4; ++i) {
    if (!ReadSize(words[words.size() > 1 ? i : 0], line.Corners[i])) return false;
  }
  return true;
}

constexpr Figure::Edge StandardLight{{255, 255, 255, 136}, 6}, StandardFoot{{26, 20, 54, 68}, 8},
    StandardShadow{{26, 20, 54, 102}, 8};

const std::unordered_map<std::string_view, WordInfo> Words{
    {"name", {Any, [](SceneLine& s, std::string_view v) { return !(s.Part.Name = v).empty(); }}},
    {"hidden", {Any, [](SceneLine& s, std::string_view) { return s.Part.IsHidden = true; }}},
    {"touch", {Any, [](SceneLine& s, std::string_view) { return s.Part.IsTouched = true; }}},
    {"alpha", {Any, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Alpha); }}},
    {"turn", {Any, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Turn); }}},
    {"scale", {Any, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Scale); }}},
    {"pivot", {Any, [](SceneLine& s, std::string_view v) { return ReadPair(v, s.Part.Pivot); }}},
    {"spread",
     {Of({SceneForm::Group, SceneForm::Thing, SceneForm::Box}),
      [](SceneLine& s, std::string_view) {
        s.Part.IsCut = s.What == SceneForm::Box;
        return s.Part.IsSpread = true;
      }}},
    {"mirror", {Any, [](SceneLine& s, std::string_view) { return s.Part.IsMirrored = true; }}},

    // Shapes
    {"ink",
     {Filled,
      [](SceneLine& s, std::string_view v) {
        s.Part.Outline.LineWidth = InkWidth;
        return ReadEdge(v, s.Part.Outline.Line, s.Part.Outline.LineWidth);
      }}},
    {"light",
     {Filled | Pictured,
      [](SceneLine& s, std::string_view v) {
        if (s.What == SceneForm::Picture) return ReadNumber(v, s.Part.Look.Light);
        return ReadEdge(v, s.Part.Outline.Light, StandardLight);
      }}},
    {"foot", {Filled, [](SceneLine& s, std::string_view v) { return ReadEdge(v, s.Part.Outline.Foot, StandardFoot); }}},
    {"shadow",
     {Filled, [](SceneLine& s, std::string_view v) { return ReadEdge(v, s.Part.Outline.Shadow, StandardShadow); }}},
    {"cut", {Filled, [](SceneLine& s, std::string_view) { return s.Part.IsCut = true; }}},
    {"across", {Filled, [](SceneLine& s, std::string_view) { return s.Part.Outline.Way = 90, true; }}},
    {"way", {Filled, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Outline.Way); }}},
    {"ball", {Filled, [](SceneLine& s, std::string_view) { return s.Part.Outline.Running = Figure::Ball, true; }}},
    {"outwards",
     {Filled, [](SceneLine& s, std::string_view) { return s.Part.Outline.Running = Figure::Outwards, true; }}},
    {"corner", {Of({SceneForm::Box, SceneForm::Arch}), ReadCorners}},
    {"lean", {Of({SceneForm::Box}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Lean); }}},
    {"rise", {Of({SceneForm::Arch}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Rise); }}},
    {"smooth",
     {Of({SceneForm::Points, SceneForm::Line}), [](SceneLine& s, std::string_view) { return s.IsSmooth = true; }}},
    {"from",
     {Of({SceneForm::Sector, SceneForm::Rays}),
      [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.From); }}},
    {"to", {Of({SceneForm::Sector}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.To); }}},
    {"hole", {Of({SceneForm::Sector}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Hole); }}},
    {"count", {Of({SceneForm::Rays}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Count); }}},

    // Pictures
    {"tint", {Pictured, [](SceneLine& s, std::string_view v) { return ReadColor(v, s.Part.Look.Tint); }}},
    {"hue", {Pictured, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Look.Hue); }}},
    {"rich", {Pictured, [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Look.Rich); }}},
    {"bare", {Pictured, [](SceneLine& s, std::string_view) { return s.Part.Look.Bare = true; }}},
    {"grey", {Pictured, [](SceneLine& s, std::string_view) { return s.Part.Look.Grey = true; }}},
    {"raise", {Of({SceneForm::Fighter}), [](SceneLine& s, std::string_view v) { return ReadNumber(v, s.Part.Raise); }}},
};

// What each motion does if nothing is said: "bob", "bob=20", "bob=20,3".
const std::map<std::string_view, SceneMotion> MotionWords{
    {"breathe", {SceneMotion::Breathe, 3, 2.4f}}, {"bob", {SceneMotion::Bob, 12, 2.4f}},
    {"slide", {SceneMotion::Slide, 60, 5}},       {"sway", {SceneMotion::Sway, 2, 3}},
    {"swing", {SceneMotion::Swing, 4, 2}},        {"rock", {SceneMotion::Rock, 6, 3}},
    {"spin", {SceneMotion::Spin, 360, 12}},       {"blink", {SceneMotion::Blink, 90, 4}},
    {"twinkle", {SceneMotion::Twinkle, 60, 2}},   {"flicker", {SceneMotion::Flicker, 8, 0.5f}},
    {"hop", {SceneMotion::Hop, 14, 3}},           {"drift", {SceneMotion::Drift, 1400, 90}},
    {"sleep", {SceneMotion::Sleep, 4, 3.6f}},
};

std::optional<bool> ReadMotion(std::string_view word, ScenePart& part) {
  const auto [name, value] = NameAndValue(word);
  const auto known = MotionWords.find(name);
  if (known == MotionWords.end()) return std::nullopt;
  SceneMotion motion = known->second;
  const std::vector<std::string_view> words = Split(value, ",");
  const bool isGood = value.empty() || (words.size() <= 2 && ReadNumber(words[0], motion.Amount) &&
                                        (words.size() < 2 || ReadNumber(words[1], motion.Seconds)));
  part.Motions.push_back(motion);
  return isGood && motion.Seconds > 0;
}

// --- Outlines ---

void MakeOutline(SceneLine& line, const SceneCopies& copies) {
  ScenePart& part = line.Part;
  Figure& figure = part.Outline;
  SpreadStops(figure.Colors);
  const float half = figure.LineWidth / 2;  // the line of what has a size lies within it
  const Rect around{-part.Size.X / 2, -part.Size.Y / 2, part.Size.X, part.Size.Y};
  part.What = ScenePart::Shape;
  switch (line.What) {
    case SceneForm::Arch:
    case SceneForm::Box: {
      const Rect rect = Rect{0, 0, part.Size.X, part.Size.Y}.Inset(half);
      if (line.What == SceneForm::Arch) {
        const float rise = line.Rise < 0 ? part.Size.X / 2 : line.Rise;
        line.Corners[0] = line.Corners[1] = {part.Size.X / 2, rise};
      }
      for (Vec2& corner : line.Corners) corner = {corner.X - half, corner.Y - half};
      figure.Outline = BoxOutline(rect, line.Corners);
      for (Vec2& point : figure.Outline) point.X += line.Lean * (1 - point.Y / std::max(part.Size.Y, 1.f));
      part.Pivot += part.Size / 2;
      part.Stretch = 1;  // it has sides that can be longer
      return;
    }
    case SceneForm::Disc:
      figure.Outline = DiscOutline(around.Inset(half));
      return;
    case SceneForm::Glow:
    case SceneForm::Rays: {
      const bool isGlow = line.What == SceneForm::Glow;
      figure.Outline = isGlow ? DiscOutline(around) : RaysOutline(part.Size.X / 2, line.Count, line.From);
      figure.Room = around;
      figure.Running = Figure::Outwards;
      figure.Colors.resize(std::max<size_t>(figure.Colors.size(), 1));
      if (figure.Colors.size() == 1) figure.Colors.push_back({figure.Colors[0].Tint.WithAlpha(0), 1});
      return;
    }
    case SceneForm::Sector:
      figure.Outline = SectorOutline({}, part.Size.X / 2, line.Hole / 2, line.From, line.To);
      figure.Room = around;
      return;
    case SceneForm::Points:
    case SceneForm::Line: {
      figure.IsOpen = line.What == SceneForm::Line;
      if (figure.IsOpen) {
        figure.LineWidth = part.Size.X;
        figure.Line = figure.Colors.empty() ? Ink : figure.Colors[0].Tint;
        figure.Colors.clear();
      }
      const bool isBent = copies.Bend != 0 || copies.Hang != 0;
      for (size_t i = 0; i < copies.Places.size(); ++i) {
        figure.Outline.push_back(copies.Places[i].At - part.At);
        constexpr int steps = 24;
        for (int step = 1; isBent && i + 1 < copies.Places.size() && step < steps; ++step) {
          figure.Outline.push_back(copies.Between(i, static_cast<float>(step) / steps) - part.At);
        }
      }
      if (line.IsSmooth) figure.Outline = Smooth(figure.Outline, figure.IsOpen);
      part.Pivot += BoundsOf(figure.Outline).Center();
      return;
    }
    default:
      return;
  }
}

}  // namespace

std::optional<SceneForm> FormOf(std::string_view word) {
  const auto found = Forms.find(word);
  return found == Forms.end() ? std::nullopt : std::optional(found->second);
}

bool SceneLine::Read(std::string_view word) {
  const unsigned form = Of({What});
  if (word.starts_with('#')) return (Colored & form) && ReadStop(word, Part.Outline.Colors.emplace_back());
  if (IsNumeric(word)) {
    const Vec2 before = Part.Size;  // one for all places of the line
    return ReadSize(word, Part.Size) && (before == Vec2{} || before == Part.Size);
  }
  if (const std::optional<bool> motion = ReadMotion(word, Part)) return *motion;
  const auto [name, value] = NameAndValue(word);
  const auto known = Words.find(name);
  if (known != Words.end() && (known->second.Forms & form)) return known->second.Read(*this, value);
  const bool isWho = What == SceneForm::Fighter || What == SceneForm::Slot;
  if (!isWho || !Part.Subject.empty()) return false;
  Part.Subject = word;
  return true;
}

std::string SceneLine::Finish(const SceneCopies& copies, float share) {
  if (What == SceneForm::Thing || What == SceneForm::Group) {
    Part.Scale *= share * (Part.Size.X > 0 ? Part.Size.X : 1);  // "Cloud 560,110 .7"
    Part.Size = {};
    return "";
  }
  Part.Size = Part.Size * share;
  if (What != SceneForm::Points && Part.Size.X <= 0) return "needs a size";
  if (Colored & Of({What})) {
    const bool isSeen = !Part.Outline.Colors.empty() || Part.Outline.LineWidth > 0 || Part.IsCut;
    if (!isSeen && What != SceneForm::Line) return "needs a colour";
    MakeOutline(*this, copies);
    return "";
  }
  const bool isSlot = What == SceneForm::Slot;
  Part.What = isSlot ? ScenePart::Slot : What == SceneForm::Fighter ? ScenePart::Fighter : ScenePart::Picture;
  if (Part.Subject.empty()) return isSlot ? "needs a template" : "needs somebody";
  if (isSlot) return HasSlotTemplate(Part.Subject) ? "" : "there is no template of this name";
  return Pictures::Has(Part.Subject) ? "" : "there is no shape, thing or picture of this name";
}

Rect OwnReach(const ScenePart& part) {
  const Vec2 size = part.Size;
  switch (part.What) {
    case ScenePart::Shape:
      return ReachOf(part.Outline).Inset(-2);
    case ScenePart::Picture:  // crowns and weapons reach out of its square
      return Rect{-size.X / 2, -size.X / 2, size.X, size.X}.Inset(-size.X / 4 - 8);
    case ScenePart::Fighter:
      return {-1.4f * size.Y, -1.9f * size.Y, 2.8f * size.Y, 2.1f * size.Y};
    case ScenePart::Slot:
      return {-size.X / 2, -size.Y / 2, size.X, size.Y};
    case ScenePart::Group:
      return {};
  }
  return {};
}

void FindReach(ScenePart& part) {
  Rect reach = OwnReach(part);
  for (const ScenePart& child : part.Children) {
    if (!part.IsCut) reach = reach.With(child.Reach);
  }
  if (part.Turn != 0 || part.Scale != 1 || part.IsMirrored) {
    const float angle = Radians(part.Turn), sine = std::sin(angle), cosine = std::cos(angle);
    std::vector<Vec2> corners;
    for (const Vec2 corner : {Vec2{reach.X, reach.Y}, Vec2{reach.X + reach.W, reach.Y},
                              Vec2{reach.X, reach.Y + reach.H}, Vec2{reach.X + reach.W, reach.Y + reach.H}}) {
      Vec2 away = (corner - part.Pivot) * part.Scale;
      if (part.IsMirrored) away.X = -away.X;
      corners.push_back(part.Pivot + Vec2{away.X * cosine - away.Y * sine, away.Y * cosine + away.X * sine});
    }
    reach = BoundsOf(corners);
  }
  part.Reach = {reach.X + part.At.X, reach.Y + part.At.Y, reach.W, reach.H};
}

}  // namespace Tovalen
