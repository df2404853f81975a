#include "engine/ui/Blueprint.h"

#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/Words.h"
#include "engine/ui/ScreenXml.h"
#include "engine/ui/Styles.h"
#include "engine/ui/scenes/SceneFile.h"

namespace Tovalen {

namespace {

using Kind = Blueprint::Kind;

struct ElementInfo {
  Kind What;
  Arrange Children;
};

const std::map<std::string_view, ElementInfo> Elements{
    {"screen", {Kind::Screen, Arrange::Stack}},
    {"template", {Kind::Template, Arrange::Stack}},
    {"panel", {Kind::Group, Arrange::Column}},
    {"column", {Kind::Group, Arrange::Column}},
    {"row", {Kind::Group, Arrange::Row}},
    {"stack", {Kind::Group, Arrange::Stack}},
    {"grid", {Kind::Group, Arrange::Grid}},
    {"text", {Kind::Text, Arrange::Stack}},
    {"image", {Kind::Image, Arrange::Stack}},
    {"dot", {Kind::Image, Arrange::Stack}},
    {"gauge", {Kind::Gauge, Arrange::Stack}},
    {"button", {Kind::Button, Arrange::Row}},
    {"slider", {Kind::Slider, Arrange::Stack}},
    {"scroll", {Kind::Scroll, Arrange::Column}},
    {"list", {Kind::List, Arrange::Stack}},
    {"input", {Kind::Input, Arrange::Stack}},
    {"use", {Kind::Use, Arrange::Stack}},
    {"tabs", {Kind::Tabs, Arrange::Row}},
    {"heading", {Kind::Heading, Arrange::Row}},
    {"glow", {Kind::Shape, Arrange::Stack}},
    {"rays", {Kind::Shape, Arrange::Stack}},
    {"ring", {Kind::Shape, Arrange::Stack}},
    {"sector", {Kind::Shape, Arrange::Stack}},
    {"line", {Kind::Line, Arrange::Stack}},
    {"burst", {Kind::Burst, Arrange::Stack}},
    {"fighter", {Kind::Fighter, Arrange::Stack}},
    {"spotlight", {Kind::Spotlight, Arrange::Stack}},
    {"scene", {Kind::Scene, Arrange::Stack}},
};

const std::map<std::string_view, ShapeStyle::Kind> Lights{
    {"glow", ShapeStyle::Glow}, {"rays", ShapeStyle::Rays}, {"ring", ShapeStyle::Ring}, {"sector", ShapeStyle::Sector}};

constexpr float HeadingLine = 5;

const std::map<std::string_view, Arrange> Arrangements{
    {"stack", Arrange::Stack}, {"row", Arrange::Row}, {"column", Arrange::Column}, {"grid", Arrange::Grid}};

// "left", "top right", "center", "fill", "top fill". An axis that no word speaks of gets `rest`.
void ReadAlign(const ScreenValue& value, Align rest, Align& across, Align& down) {
  std::optional<Align> x, y, both;
  for (const std::string_view word : value.Words()) {
    if (word == "left" || word == "right") {
      x = word == "left" ? Align::Start : Align::End;
    } else if (word == "top" || word == "bottom") {
      y = word == "top" ? Align::Start : Align::End;
    } else if (word == "center" || word == "fill") {
      both = word == "fill" ? Align::Stretch : Align::Center;
    } else {
      value.Blame();
    }
  }
  across = x.value_or(both.value_or(rest));
  down = y.value_or(both.value_or(rest));
}

void ReadTextAlign(const ScreenValue& value, TextStyle& font) {
  Align across, down;
  ReadAlign(value, Align::Natural, across, down);
  if (across != Align::Natural) {
    font.Horizontal = across == Align::Start ? AlignX::Left : across == Align::End ? AlignX::Right : AlignX::Center;
  }
  if (down != Align::Natural) {
    font.Vertical = down == Align::Start ? AlignY::Top : down == Align::End ? AlignY::Bottom : AlignY::Middle;
  }
}

Length ReadLength(const ScreenValue& value) {
  if (value.Text == "fit") return {Length::Fit};
  if (!value.Text.ends_with('%')) return {Length::Pixels, value.AsNumber()};
  return {Length::Share, value.Word(value.Text.substr(0, value.Text.size() - 1)).AsNumber() / 100};
}

Sides ReadSides(const ScreenValue& value) {
  const std::vector<float> sides = value.Numbers(1, 4);
  if (sides.size() == 1) return {sides[0], sides[0], sides[0], sides[0]};
  if (sides.size() == 4) return {sides[0], sides[1], sides[2], sides[3]};
  if (sides.size() == 3) value.Blame();
  return {sides[0], sides[1], sides[0], sides[1]};
}

Vec2 ReadPair(const ScreenValue& value) {
  const std::vector<float> pair = value.Numbers(1, 2);
  return {pair.front(), pair.back()};
}

Align ReadPack(const ScreenValue& value) {
  const std::map<std::string_view, Align> words{
      {"start", Align::Start}, {"center", Align::Center}, {"end", Align::End}, {"between", Align::Stretch}};
  const auto word = words.find(value.Text);
  if (word == words.end()) value.Blame();
  return word == words.end() ? Align::Start : word->second;
}

using Value = const ScreenValue&;
struct AttributeInfo {
  unsigned Kinds;  // which elements may have it
  void (*Read)(Blueprint&, Value);
};

constexpr unsigned Of(std::initializer_list<Kind> kinds) {
  unsigned set = 0;
  for (const Kind kind : kinds) set |= 1u << kind;
  return set;
}

constexpr unsigned Any = ~0u;
constexpr unsigned Writing = Of({Kind::Text, Kind::Input});
constexpr unsigned Picturing = Of({Kind::Image, Kind::Gauge});
constexpr unsigned Labelled = Of({Kind::Button, Kind::Heading});
constexpr unsigned Drawn = Of({Kind::Shape, Kind::Line});

// One colour, or what letters and glows are at their upper end or middle and at the other.
void ReadColors(Blueprint& plan, Value value) {
  const auto words = value.Words();
  if (words.empty() || words.size() > 2) return value.Blame();
  const Color first = value.Word(words[0]).AsColor();
  const Color second = words.size() > 1 ? value.Word(words[1]).AsColor() : Color{0, 0, 0, 0};
  plan.TextColor = plan.Font.Tint = plan.Light.Tint = first;
  plan.Font.Foot = plan.Light.Edge = second;
}

// The part of a scene that has this name, or "Door_2.Shut".
const ScenePart* FindPart(const std::vector<ScenePart>& parts, std::string_view path) {
  const size_t dot = path.find('.');
  for (const ScenePart& part : parts) {
    if (part.Name == path.substr(0, dot)) {
      return dot == path.npos ? &part : FindPart(part.Children, path.substr(dot + 1));
    }
    if (const ScenePart* found = FindPart(part.Children, path)) return found;
  }
  return nullptr;
}

void ReadParts(Blueprint& plan, Value value, std::vector<std::string>& names) {
  const ScenePlan* scene = FindScene(plan.Place);
  for (const std::string_view name : value.Words()) {
    if (!scene || !FindPart(scene->Parts, name)) return value.Word(name).Blame();
    names.emplace_back(name);
  }
}

const std::unordered_map<std::string_view, AttributeInfo> Attributes{
    {"name", {Any, [](Blueprint& plan, Value value) { plan.Name = value.Text; }}},
    {"style", {Any, [](Blueprint&, Value) {}}},  // read before all others
    {"in", {Any, [](Blueprint& plan, Value value) { plan.In = value.Text; }}},  // a part of the scene around it
    {"place",
     {Of({Kind::Scene}),
      [](Blueprint& plan, Value value) {
        const ScenePlan* scene = FindScene(plan.Place = value.Text);
        if (!scene) return value.Blame();
        for (const std::string& fault : scene->Faults) value.File.Problems.push_back(fault);
        if (!scene->FillsCanvas()) {
          if (plan.Rules.Width.In == Length::Natural) plan.Rules.Width = {Length::Pixels, scene->Size.X};
          if (plan.Rules.Height.In == Length::Natural) plan.Rules.Height = {Length::Pixels, scene->Size.Y};
          plan.Rules.ScrollsAcross = true;  // what reaches out of it is cut off
        }
      }}},

    // Its size and place
    {"width", {Any, [](Blueprint& plan, Value value) { plan.Rules.Width = ReadLength(value); }}},
    {"height", {Any, [](Blueprint& plan, Value value) { plan.Rules.Height = ReadLength(value); }}},
    {"size",
     {Any,
      [](Blueprint& plan, Value value) {
        if (Writing & (1u << plan.What)) {
          plan.Font.Size = value.AsNumber();
          if (plan.Font.Size < SmallestText) value.Blame();
          return;
        }
        const auto words = value.Words();
        if (words.empty() || words.size() > 2) return value.Blame();
        plan.Rules.Width = ReadLength(value.Word(words.front()));
        plan.Rules.Height = ReadLength(value.Word(words.back()));
      }}},
    {"most", {Any, [](Blueprint& plan, Value value) { plan.Rules.MostHeight = value.AsNumber(); }}},
    {"fills", {Any, [](Blueprint& plan, Value value) { plan.Rules.FillsFrom = value.AsNumber(); }}},
    {"grow", {Any, [](Blueprint& plan, Value value) { plan.Rules.Grow = value.AsNumber(); }}},
    {"least", {Any, [](Blueprint& plan, Value value) { plan.Rules.LeastHeight = value.AsNumber(); }}},
    {"align",
     {Any,
      [](Blueprint& plan, Value value) {
        if (Writing & (1u << plan.What)) return ReadTextAlign(value, plan.Font);
        ReadAlign(value, Align::Natural, plan.Rules.Horizontal, plan.Rules.Vertical);
      }}},
    {"anchor",
     {Any,
      [](Blueprint& plan, Value value) {
        plan.Rules.IsAnchored = true;
        ReadAlign(value, Align::Center, plan.Rules.Horizontal, plan.Rules.Vertical);
      }}},
    {"offset", {Any, [](Blueprint& plan, Value value) { plan.Offset = ReadPair(value); }}},
    {"bleed", {Any, [](Blueprint& plan, Value value) { plan.Rules.IsBleeding = value.AsBool(); }}},
    {"window", {Of({Kind::Group}), [](Blueprint& plan, Value value) { plan.Rules.IsWindow = value.AsBool(); }}},
    {"pivot", {Any, [](Blueprint& plan, Value value) { plan.Pivot = ReadPair(value); }}},
    {"scale", {Any, [](Blueprint& plan, Value value) { plan.Scale = value.AsNumber(); }}},
    {"turn", {Any, [](Blueprint& plan, Value value) { plan.Turn = value.AsNumber(); }}},
    {"alpha", {Any, [](Blueprint& plan, Value value) { plan.Alpha = value.AsNumber(); }}},
    {"hidden", {Any, [](Blueprint& plan, Value value) { plan.IsHidden = value.AsBool(); }}},
    {"touch", {Any, [](Blueprint& plan, Value value) { plan.TakesPointer = value.AsBool(); }}},
    {"box",
     {Any,
      [](Blueprint& plan, Value value) {
        if (!value.Text.empty() && !FindLook(value.Text)) value.Blame();
        plan.Box = value.Text;
      }}},

    // Its children
    {"arrange",
     {Any,
      [](Blueprint& plan, Value value) {
        const auto found = Arrangements.find(value.Text);
        if (found == Arrangements.end()) return value.Blame();
        plan.Rules.Children = found->second;
      }}},
    {"pack", {Any, [](Blueprint& plan, Value value) { plan.Rules.Pack = ReadPack(value); }}},
    {"padding", {Any, [](Blueprint& plan, Value value) { plan.Rules.Padding = ReadSides(value); }}},
    {"gap", {Any, [](Blueprint& plan, Value value) { plan.Rules.Gap = ReadPair(value); }}},
    {"columns", {Any, [](Blueprint& plan, Value value) { plan.Rules.Columns = value.AsWhole(); }}},
    {"cell", {Any, [](Blueprint& plan, Value value) { plan.Rules.Cell = ReadPair(value); }}},
    {"spare", {Any, [](Blueprint& plan, Value value) { plan.Rules.MostSpare = value.AsNumber(); }}},
    {"flush", {Any, [](Blueprint& plan, Value value) { plan.Rules.IsFlush = value.AsBool(); }}},

    // Screens
    {"dim", {Of({Kind::Screen}), [](Blueprint& plan, Value value) { plan.IsDim = value.AsBool(); }}},
    {"order", {Of({Kind::Screen}), [](Blueprint& plan, Value value) { plan.Order = value.AsWhole(); }}},
    {"yields", {Of({Kind::Screen}), [](Blueprint& plan, Value value) { plan.YieldsToWindows = value.AsBool(); }}},

    // Texts
    {"text", {Writing | Labelled, [](Blueprint& plan, Value value) { plan.Words = value.Text; }}},
    {"caption", {Labelled | Of({Kind::Text}), [](Blueprint& plan, Value value) { plan.Caption = value.Text; }}},
    {"color", {Writing | Drawn, ReadColors}},
    {"bold", {Writing, [](Blueprint& plan, Value value) { plan.Font.Bold = value.AsBool(); }}},
    {"wrap", {Writing, [](Blueprint& plan, Value value) { plan.Font.Wrap = value.AsBool(); }}},
    {"shrink", {Writing, [](Blueprint& plan, Value value) { plan.Font.Shrink = value.AsBool(); }}},
    {"lines", {Writing, [](Blueprint& plan, Value value) { plan.Font.LineHeight = value.AsNumber(); }}},
    {"outline",
     {Writing,
      [](Blueprint& plan, Value value) {
        const auto words = value.Words();
        if (words.empty() || words.size() > 2) return value.Blame();
        plan.Font.OutlineWidth = value.Word(words[0]).AsNumber();
        plan.Font.Outline = words.size() > 1 ? value.Word(words[1]).AsColor() : Ink;
      }}},
    {"limit", {Of({Kind::Input}), [](Blueprint& plan, Value value) { plan.Limit = value.AsWhole(); }}},

    // Pictures and gauges
    {"picture", {Picturing | Of({Kind::Fighter}), [](Blueprint& plan, Value value) { plan.Picture = value.Text; }}},
    {"tint", {Picturing, [](Blueprint& plan, Value value) { plan.Tint = value.AsColor(); }}},
    {"grey", {Picturing, [](Blueprint& plan, Value value) { plan.IsGrey = value.AsBool(); }}},
    {"dark", {Picturing, [](Blueprint& plan, Value value) { plan.IsDark = value.AsBool(); }}},
    {"mirror", {Picturing, [](Blueprint& plan, Value value) { plan.IsMirrored = value.AsBool(); }}},
    {"fill", {Picturing, [](Blueprint& plan, Value value) { plan.Fill = value.AsNumber(); }}},
    {"upwards", {Picturing, [](Blueprint& plan, Value value) { plan.FillsUpwards = value.AsBool(); }}},

    // Light, lines, bursts
    {"thick", {Drawn, [](Blueprint& plan, Value value) { plan.Light.Width = value.AsNumber(); }}},
    {"count", {Of({Kind::Shape}), [](Blueprint& plan, Value value) { plan.Light.Count = value.AsWhole(); }}},
    {"spin", {Of({Kind::Shape}), [](Blueprint& plan, Value value) { plan.Spin = value.AsNumber(); }}},
    {"from",
     {Drawn,
      [](Blueprint& plan, Value value) {
        if (plan.What == Kind::Line) plan.From = value.Text;
        if (plan.What == Kind::Shape) plan.Light.From = value.AsNumber();
      }}},
    {"to",
     {Drawn,
      [](Blueprint& plan, Value value) {
        if (plan.What == Kind::Line) plan.To = value.Text;
        if (plan.What == Kind::Shape) plan.Light.To = value.AsNumber();
      }}},
    {"effect", {Of({Kind::Burst}), [](Blueprint& plan, Value value) { plan.Effect = value.Text; }}},

    {"show", {Of({Kind::Scene}), [](Blueprint& plan, Value value) { ReadParts(plan, value, plan.Shown); }}},
    {"hide", {Of({Kind::Scene}), [](Blueprint& plan, Value value) { ReadParts(plan, value, plan.Hidden); }}},

    // Sliders, lists, buttons
    {"shows", {Of({Kind::Button, Kind::Use}), [](Blueprint& plan, Value value) { plan.Shows = value.Text; }}},
    {"min", {Of({Kind::Slider}), [](Blueprint& plan, Value value) { plan.Min = value.AsNumber(); }}},
    {"max", {Of({Kind::Slider}), [](Blueprint& plan, Value value) { plan.Max = value.AsNumber(); }}},
    {"value", {Of({Kind::Slider}), [](Blueprint& plan, Value value) { plan.Value = value.AsNumber(); }}},
    {"whole", {Of({Kind::Slider}), [](Blueprint& plan, Value value) { plan.IsWhole = value.AsBool(); }}},
    {"sound", {Of({Kind::Button}), [](Blueprint& plan, Value value) { plan.Sound = value.Text; }}},
    {"off", {Of({Kind::Button}), [](Blueprint& plan, Value value) { plan.IsOff = value.AsBool(); }}},
    {"look",
     {Of({Kind::Tabs}),
      [](Blueprint& plan, Value value) {
        if (!FindLook(std::string(value.Text) + "-on")) value.Blame();
        plan.Look = value.Text;
      }}},
    {"template",
     {Of({Kind::List, Kind::Use, Kind::Tabs}), [](Blueprint& plan, Value value) { plan.CellTemplate = value.Text; }}},
    {"direction",
     {Of({Kind::Scroll}),
      [](Blueprint& plan, Value value) {
        if (value.Text != "down" && value.Text != "across" && value.Text != "both") value.Blame();
        plan.Rules.ScrollsAcross = value.Text != "down";
        plan.Rules.ScrollsDown = value.Text != "across";
        if (value.Text == "across") plan.Rules.Children = Arrange::Row;
      }}},
};

// "Set_Icon", or "Slot_Gift.Set_Icon" for what lies in a slot of the slot.
Blueprint* FindNamed(Blueprint& above, std::string_view name) {
  if (const size_t dot = name.find('.'); dot != name.npos) {
    Blueprint* inner = FindNamed(above, name.substr(0, dot));
    return inner ? FindNamed(*inner, name.substr(dot + 1)) : nullptr;
  }
  for (Blueprint& child : above.Children) {
    if (child.Name == name) return &child;
    if (Blueprint* found = FindNamed(child, name)) return found;
  }
  return nullptr;
}

// The contents of a slot that is there from the start stand in its own line: Set_Amount="300". What was hidden shows.
bool FillSlot(Blueprint& slot, Value value) {
  Blueprint* inner = slot.What == Kind::Use ? FindNamed(slot, value.Attribute) : nullptr;
  if (!inner) return false;
  const bool isFlag = value.Text == "true" || value.Text == "false";
  inner->IsHidden = value.Text == "false";
  if (isFlag) return true;
  if (inner->What == Kind::Text) {
    (value.Text.starts_with("Lang_") ? inner->Caption : inner->Words) = value.Text;
  } else if (inner->What == Kind::Gauge) {
    inner->Fill = value.AsNumber();
  } else if (inner->What == Kind::Image) {
    inner->Picture = value.Text;
  } else if (FindLook(value.Text)) {
    inner->Box = value.Text;
  } else {
    value.Blame();
  }
  return true;
}

// Reads the attributes of an element, or those that the styles give it.
void ReadAttributes(Blueprint& plan, ScreenXml& file, pugi::xml_node node) {
  const bool isStyle = &file == &StyleFile();
  for (const pugi::xml_attribute attribute : node.attributes()) {
    const std::string_view name = attribute.name();
    if (isStyle && (name == "in" || name == "style")) continue;
    const auto known = Attributes.find(name);
    if (known == Attributes.end() && FillSlot(plan, {file, node, name, attribute.value()})) continue;
    if (known == Attributes.end() || !(known->second.Kinds & (1u << plan.What))) {
      file.Blame(node, "unknown attribute \"" + std::string(name) + '"');
      continue;
    }
    known->second.Read(plan, {file, node, name, attribute.value()});
  }
}

// One reading of a screen or template: the names in it must differ within each kind.
struct Reader {
  ScreenXml& File;
  const TemplateFinder& FindTemplate;
  std::set<std::pair<int, std::string>> Names;

  // The later goes before the earlier: what all of its kind have, what those in such an element have, its own styles.
  void ApplyStyles(Blueprint& plan, const Blueprint* around, pugi::xml_node node) {
    std::vector<std::string> places;
    if (around) places.assign(around->Styles.begin(), around->Styles.end());
    if (around) places.insert(places.begin(), around->Element);
    ReadAttributes(plan, StyleFile(), FindElementStyle(plan.Element));
    for (const std::string& place : places) ReadAttributes(plan, StyleFile(), FindElementStyleIn(plan.Element, place));
    for (const std::string_view style : plan.Styles) {
      const pugi::xml_node rule = FindElementStyle(plan.Element, style);
      const bool isLook = !rule && FindLook(style);
      if (isLook) plan.Box = style;
      if (!rule && !isLook) File.Blame(node, "unknown style \"" + std::string(style) + '"');
      ReadAttributes(plan, StyleFile(), rule);
      for (const std::string& place : places) {
        ReadAttributes(plan, StyleFile(), FindElementStyleIn(plan.Element, place + ' ' + std::string(style)));
      }
    }
  }

  Blueprint Read(pugi::xml_node node, const Blueprint* around) {
    Blueprint plan;
    const auto info = Elements.find(node.name());
    if (info == Elements.end()) {
      File.Blame(node, "unknown element");
      return plan;
    }
    plan.Element = node.name();
    plan.What = info->second.What;
    plan.Rules.Children = info->second.Children;
    plan.Rules.ScrollsDown = plan.What == Kind::Scroll || plan.What == Kind::List;
    plan.Font.Vertical = AlignY::Middle;
    if (plan.What == Kind::Shape) plan.Light.What = Lights.at(plan.Element);
    if (plan.What == Kind::Use) UseTemplate(plan, node);
    if (plan.What == Kind::Scene) plan.Place = node.attribute("place").value();  // before what is said of its parts
    plan.Styles = SplitWords(node.attribute("style").value());
    ApplyStyles(plan, around, node);
    ReadAttributes(plan, File, node);
    const bool needsTemplate = plan.What == Kind::List || !plan.CellTemplate.empty();
    if (needsTemplate && plan.What != Kind::Use && !FindTemplate(plan.CellTemplate)) BlameTemplate(node);
    CheckName(plan, node);
    AddLabel(plan);
    PlaceFittingText(plan);
    for (const pugi::xml_node child : node.children()) {
      if (child.type() == pugi::node_pcdata) File.Blame(node, "words belong in text=\"...\"");
      if (child.type() != pugi::node_element) continue;
      const bool isTemplate = std::string_view(child.name()) == "template";
      if (isTemplate && around) File.Blame(child, "templates belong at the beginning of the screen");
      if (isTemplate) continue;
      plan.Children.push_back(Read(child, &plan));
      CheckPart(plan, child);
    }
    return plan;
  }

  // A text that is as wide as its words stands where they would stand in a wide one.
  static void PlaceFittingText(Blueprint& plan) {
    LayoutRules& rules = plan.Rules;
    if (plan.What != Kind::Text || rules.Width.In != Length::Fit || rules.IsAnchored) return;
    const AlignX words = plan.Font.Horizontal;
    rules.Horizontal = words == AlignX::Left ? Align::Start : words == AlignX::Right ? Align::End : Align::Center;
  }

  void BlameTemplate(pugi::xml_node node) {
    File.Blame(node, "there is no template \"" + std::string(node.attribute("template").value()) + '"');
  }

  // What lies in a part of a scene.
  void CheckPart(const Blueprint& around, pugi::xml_node node) {
    const std::string& name = around.Children.back().In;
    const ScenePlan* scene = around.What == Kind::Scene ? FindScene(around.Place) : nullptr;
    if (name.empty() || (scene && FindPart(scene->Parts, name))) return;
    File.Blame(node, "there is no part \"" + name + "\" in a scene around it");
  }

  void UseTemplate(Blueprint& plan, pugi::xml_node node) {
    const Blueprint* found = FindTemplate(node.attribute("template").value());
    if (!found) return BlameTemplate(node);
    plan = *found;
    plan.What = Kind::Use;
    plan.Element = "use";
  }

  void CheckName(Blueprint& plan, pugi::xml_node node) {
    const bool isNamed = node.attribute("name");
    if (!isNamed && plan.What == Kind::Button) File.Blame(node, "a button needs a name");
    if (!isNamed && plan.Name.empty()) plan.Name = plan.Element;
    if (isNamed && !Names.emplace(plan.What, plan.Name).second) File.Blame(node, "there are two with this name");
  }

  void AddLabel(Blueprint& plan) {
    const bool isLabelled = Labelled & (1u << plan.What);
    if (!isLabelled || (plan.Words.empty() && plan.Caption.empty())) return;
    Blueprint label;
    label.What = Kind::Text;
    label.Element = "text";
    label.Name = "Label";
    label.Words = plan.Words;
    label.Caption = plan.Caption;
    label.Font.Vertical = AlignY::Middle;
    ApplyStyles(label, &plan, {});
    plan.Children.push_back(std::move(label));
    if (plan.What != Kind::Heading) return;
    Blueprint line;
    line.What = Kind::Image;
    line.Name = line.Element = "image";
    line.Box = "line";
    line.Rules.Height = {Length::Pixels, HeadingLine};
    line.Rules.Grow = 1;
    plan.Children.insert(plan.Children.begin(), line);
    plan.Children.push_back(std::move(line));
  }
};

}  // namespace

Blueprint ReadBlueprint(ScreenXml& file, pugi::xml_node node, const TemplateFinder& findTemplate) {
  Blueprint plan = Reader{file, findTemplate, {}}.Read(node, nullptr);
  plan.File = file.Name + ".xml";
  return plan;
}

}  // namespace Tovalen
