#include "engine/ui/Styles.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Words.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/ScreenXml.h"

namespace Tovalen {

namespace {

struct StyleSheet {
  ScreenXml File{"styles"};
  std::map<std::string, Look, std::less<>> Looks;
  std::map<std::string, pugi::xml_node, std::less<>> Rules;  // "text", "text in button", "text title"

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
    if (!Rules.emplace(key, node).second) File.Blame(node, "is there twice");
  }

  const Look* Known(const ScreenValue& value) {
    const auto found = Looks.find(value.Text);
    if (found == Looks.end()) value.Blame();
    return found == Looks.end() ? nullptr : &found->second;
  }

  void ReadLook(pugi::xml_node node) {
    Look look;
    look.Box.Top = look.Box.Bottom = {0, 0, 0, 0};
    std::string names;
    for (const pugi::xml_attribute attribute : node.attributes()) {
      const ScreenValue value{File, node, attribute.name(), attribute.value()};
      const auto words = value.Words();
      const auto widthAndColor = [&](float& width, Color& color) {
        if (words.size() != 2) return value.Blame();
        width = value.Word(words[0]).AsNumber();
        color = value.Word(words[1]).AsColor();
      };
      if (value.Attribute == "name") {
        names = value.Text;
      } else if (value.Attribute == "grade") {
        look.Box = Pictures::GradeBox(value.AsWhole());
      } else if (value.Attribute == "fill" && !words.empty()) {
        look.Box.Top = value.Word(words.front()).AsColor();
        look.Box.Bottom = value.Word(words.back()).AsColor();
      } else if (value.Attribute == "border") {
        widthAndColor(look.Box.BorderWidth, look.Box.Border);
      } else if (value.Attribute == "foot") {
        widthAndColor(look.Box.LowerEdgeHeight, look.Box.LowerEdge);
      } else if (value.Attribute == "line") {
        widthAndColor(look.LineHeight, look.Line);
      } else if (value.Attribute == "shine") {
        look.Box.UpperEdge = value.AsColor();
      } else if (value.Attribute == "corner") {
        look.Box.Corner = value.AsNumber();
      } else if (value.Attribute == "text") {
        look.Text = value.AsColor();
      } else if (value.Attribute == "off") {
        look.Off = Known(value);
      } else if (value.Attribute == "ground") {
        look.Ground = Known(value);
      } else if (value.Attribute == "inset") {
        look.Inset = value.AsNumber();
      } else {
        File.Blame(node, "unknown attribute \"" + std::string(value.Attribute) + '"');
      }
    }
    for (const std::string_view name : SplitWords(names)) {
      if (!Looks.emplace(name, look).second) File.Blame(node, "is there twice");
    }
  }

  pugi::xml_node Rule(const std::string& key) const {
    const auto found = Rules.find(key);
    return found == Rules.end() ? pugi::xml_node() : found->second;
  }
};

StyleSheet& Sheet() {
  static StyleSheet* const sheet = new StyleSheet;  // widgets point into it until the very end
  return *sheet;
}

}  // namespace

const Look* FindLook(std::string_view name) {
  const auto& looks = Sheet().Looks;
  const auto found = looks.find(name);
  return found == looks.end() ? nullptr : &found->second;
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
