// What an element of a layout file says, checked and ready to be built again and again.
#pragma once

#include "engine/ui/UIRect.h"

namespace pugi {
class xml_node;
}

namespace Tovalen {

struct ScreenXml;

struct Blueprint {
  enum Kind : uint8_t {
    Screen,
    Template,
    Group,
    Text,
    Image,
    Gauge,
    Button,
    Slider,
    Scroll,
    List,
    Input,
    Use,
    Tabs,
    Heading,
    Shape,
    Line,
    Burst,
    Fighter,
    Spotlight,
    Scene
  };

  Kind What = Group;
  std::string Element;
  std::vector<std::string_view> Styles;  // words of the file, which outlives it
  std::string Name;
  std::string File;  // of a screen or slot
  LayoutRules Rules;
  Vec2 Offset;
  Vec2 Pivot{0.5f, 0.5f};
  float Alpha = 1, Scale = 1, Turn = 0;
  bool IsHidden = false;
  std::optional<bool> TakesPointer;
  std::string Box;  // its look

  std::string Words;  // of a text, of a button's label, or the hint of an input field
  std::string Caption;  // the language key of a text or of a button's label
  TextStyle Font;
  std::optional<Color> TextColor;

  std::string Picture;
  Color Tint;
  bool IsGrey = false, IsMirrored = false, IsDark = false, FillsUpwards = false;
  float Fill = 1;

  float Min = 0, Max = 1, Value = 0;
  bool IsWhole = false, IsOff = false;
  bool IsDim = false, YieldsToWindows = false;
  int Order = 0;
  int Limit = 0;
  std::string CellTemplate;

  std::string Sound;  // of a button
  std::string Look;  // of the buttons of tabs
  std::string Shows;  // of a tab: what is seen while it is chosen
  ShapeStyle Light;
  float Spin = 0;
  std::string From, To;  // of a line
  std::string Effect;
  std::string Place;  // the scene that is shown
  std::vector<std::string> Shown, Hidden;  // parts of it: "Door_2.Shut"
  std::string In;  // the part of the scene in which it lies

  std::vector<Blueprint> Children;
};

// Finds the template of a slot; nullptr: there is none.
using TemplateFinder = std::function<const Blueprint*(std::string_view name)>;

// Reads an element with all in it. Mistakes go to the file's problems.
Blueprint ReadBlueprint(ScreenXml& file, pugi::xml_node node, const TemplateFinder& findTemplate);

std::unique_ptr<Object> Build(const Blueprint& plan);

}  // namespace Tovalen
