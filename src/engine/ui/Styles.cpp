#include "engine/ui/Styles.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Words.h"
#include "engine/data/Dic.h"
#include "engine/ui/ScreenXml.h"

namespace Tovalen {

namespace {

struct StyleSheet {
  ScreenXml File{"styles"};
  Dic<std::string, Look> Looks;
  Dic<std::string, pugi::xml_node> Rules;  // "text", "text in button", "text title"

  StyleSheet() {
    File.Read(AssetPath("screens/styles.xml"));
    for (const pugi::xml_node node : File.Document.child("styles")) {
      if (std::string_view(node.name()) == "box") {
        ReadLook(node);
      } else if (node.type() == pugi::node_element) {
        ReadRule(node);
      }
    }
    for (const std::string& problem : File.Problems) Log::Error(problem);
  }

  void ReadRule(pugi::xml_node node) {
    std::string key = node.name();
    if (const auto around = node.attribute("in")) key += " in " + std::string(around.value());
    if (const auto style = node.attribute("style")) key += ' ' + std::string(style.value());
    if (!Rules.Add(key, node)) File.Blame(node, "is there twice");
  }

  const Look* Known(const ScreenValue& value) {
    const Look* look = Looks.Find(value.Text);
    if (!look) value.Blame();
    return look;
  }

  void ReadLook(pugi::xml_node node) {
    Look look;
    look.Box.Top = look.Box.Bottom = {0, 0, 0, 0};
    std::string_view names;
    for (const pugi::xml_attribute attribute : node.attributes()) {
      const ScreenValue value{File, node, attribute.name(), attribute.value()};
      if (value.Attribute == "name") {
        names = value.Text;
      } else if (value.Attribute == "like") {
        if (const Look* other = Known(value)) look = *other;
      } else if (!ReadLookValue(look, value)) {
        File.Blame(node, "unknown attribute \"" + std::string(value.Attribute) + '"');
      }
    }
    for (const std::string_view name : SplitWords(names)) {
      if (!Looks.Add(name, look)) File.Blame(node, "is there twice");
    }
  }

  bool ReadLookValue(Look& look, const ScreenValue& value) {
    const std::string_view what = value.Attribute;
    const auto words = value.Words();
    if (words.empty()) return value.Blame(), true;
    const auto lengthAndColor = [&](float& length, Color& color) {
      length = value.Word(words.front()).AsNumber();
      color = words.size() > 1 ? value.Word(words.back()).AsColor() : Ink;
    };
    BoxStyle& box = look.Box;
    if (what == "fill") {
      box.Top = value.Word(words.front()).AsColor();
      box.Bottom = value.Word(words.back()).AsColor();
    } else if (what == "corner") {
      const std::vector<float> all = value.Numbers(1, 4);
      box.Corner = all.size() == 4 ? Corners(all[0], all[1], all[2], all[3]) : Corners(all[0]);
    } else if (what == "border") {
      lengthAndColor(box.BorderWidth, box.Border);
    } else if (what == "edge") {
      lengthAndColor(box.UpperEdgeHeight, box.UpperEdge);
    } else if (what == "foot") {
      lengthAndColor(box.LowerEdgeHeight, box.LowerEdge);
    } else if (what == "rim") {
      lengthAndColor(box.RimWidth, box.Rim);
    } else if (what == "shadow") {
      lengthAndColor(box.ShadowHeight, box.Shadow);
    } else if (what == "glow") {
      lengthAndColor(box.GlowWidth, box.Glow);
    } else if (what == "heart") {
      box.Heart = value.AsColor();
    } else if (what == "beams") {
      box.Beams = value.AsColor();
    } else if (what == "round") {
      look.Round = value.AsNumber();
    } else if (what == "text") {
      look.Text = value.AsColor();
    } else if (what == "outline") {
      look.TextOutline = value.AsNumber();
    } else if (what == "dark") {
      look.DarkensPictures = value.AsBool();
    } else if (what == "off") {
      look.Off = Known(value);
    } else if (what == "ground") {
      look.Ground = Known(value);
    } else if (what == "inset") {
      look.Inset = value.AsNumber();
    } else {
      return false;
    }
    return true;
  }

  pugi::xml_node Rule(const std::string& key) const {
    const pugi::xml_node* rule = Rules.Find(key);
    return rule ? *rule : pugi::xml_node();
  }
};

StyleSheet& Sheet() {
  static StyleSheet* const sheet = new StyleSheet;  // widgets point into it until the very end
  return *sheet;
}

}  // namespace

BoxStyle Look::BoxFor(const Rect& rect) const {
  BoxStyle box = Box;
  if (Round > 0) box.Corner = box.Corner.Within(Round * rect.H);
  return box;
}

const Look* FindLook(std::string_view name) {
  return Sheet().Looks.Find(name);
}

pugi::xml_node FindElementStyle(std::string_view element) {
  return Sheet().Rule(std::string(element));
}

pugi::xml_node FindElementStyleIn(std::string_view element, std::string_view around) {
  return Sheet().Rule(std::string(element) + " in " + std::string(around));
}

pugi::xml_node FindElementStyle(std::string_view element, std::string_view style) {
  const pugi::xml_node own = Sheet().Rule(std::string(element) + ' ' + std::string(style));
  return own ? own : Sheet().Rule("any " + std::string(style));
}

ScreenXml& StyleFile() {
  return Sheet().File;
}

}  // namespace Tovalen
