#include "engine/WordFile.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/ui/Blueprint.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"

namespace Tovalen {

namespace {

using Kind = Blueprint::Kind;

bool IsAnyOf(Kind kind, std::initializer_list<Kind> kinds) {
  return std::ranges::find(kinds, kind) != kinds.end();
}

void AddImage(Object& object, const Blueprint& plan) {
  Image& image = object.Add<Image>();
  image.SetBox(plan.Box);
  image.SetPicture(plan.Picture);
  image.Tint = plan.Tint;
  image.Grey = plan.IsGrey;
  image.Mirror = plan.IsMirrored;
  image.Dark = plan.IsDark;
  image.Fill = plan.Fill;
  image.FillsUpwards = plan.FillsUpwards;
}

void AddText(Object& object, const Blueprint& plan) {
  Text& text = object.Add<Text>();
  text.SetStyle(plan.Font);
  if (plan.TextColor) text.SetColor(*plan.TextColor);
  text.SetText(plan.Words);
  constexpr std::string_view prefix = "Set_";
  const std::string_view name = plan.Name;
  if (!plan.Caption.empty()) text.SetCaption(plan.Caption);
  if (plan.Caption.empty() && name.starts_with(prefix)) text.SetCaption(name.substr(prefix.size()));
}

void AddSlider(Object& object, const Blueprint& plan) {
  Slider& slider = object.Add<Slider>();
  slider.SetBox(plan.Box);
  slider.SetRange(plan.Min, plan.Max);
  slider.SetWholeValues(plan.IsWhole);
  slider.SetValue(plan.Value);
}

// "Door_2.Shut" is what is called Shut in Door_2.
Object* PartOf(Object& scene, std::string_view path) {
  Object* found = &scene;
  for (const std::string_view name : Split(path, ".")) found = found ? found->Find(name) : nullptr;
  return found;
}

void AddWidgets(Object& object, const Blueprint& plan) {
  const bool drawsItsBox =
      plan.What == Kind::Image || plan.What == Kind::Gauge || plan.What == Kind::Button || plan.What == Kind::Slider;
  if (!plan.Box.empty() && !drawsItsBox) AddImage(object, plan);  // first: the others draw upon it
  switch (plan.What) {
    case Kind::Screen: {
      Canvas& canvas = object.Add<Canvas>();
      canvas.IsDim = plan.IsDim;
      canvas.YieldsToWindows = plan.YieldsToWindows;
      canvas.SortingOrder = plan.Order;
      return;
    }
    case Kind::Text:
      return AddText(object, plan);
    case Kind::Image:
    case Kind::Gauge:
      return AddImage(object, plan);
    case Kind::Slider:
      return AddSlider(object, plan);
    case Kind::Button: {
      Button& button = object.Add<Button>();
      button.SetStyle(plan.Box);
      button.Interactable = !plan.IsOff;
      button.Sound = plan.Sound;
      button.IsCross = std::ranges::count(plan.Styles, "close") > 0;
      return;
    }
    case Kind::Input: {
      InputField& input = object.Add<InputField>();
      input.SetStyle(plan.Font);
      input.SetHint(plan.Words);
      input.Limit = plan.Limit;
      return;
    }
    case Kind::List: {
      ScrollList& list = object.Add<ScrollList>();
      list.Template = plan.CellTemplate;
      if (plan.Rules.Cell.Y > 0) list.CellHeight = plan.Rules.Cell.Y;
      list.Columns = std::max(1, plan.Rules.Columns);
      list.Gap = plan.Rules.Gap;
      return;
    }
    case Kind::Scroll:
      object.Add<ScrollView>();
      return;
    case Kind::Tabs: {
      Tabs& tabs = object.Add<Tabs>();
      if (!plan.CellTemplate.empty()) tabs.Template = plan.CellTemplate;
      if (!plan.Look.empty()) tabs.Look = plan.Look;
      return;
    }
    case Kind::Shape: {
      ShapeView& shape = object.Add<ShapeView>();
      shape.Style = plan.Light;
      shape.Spin = plan.Spin;
      return;
    }
    case Kind::Line: {
      LineView& line = object.Add<LineView>();
      line.From = plan.From;
      line.To = plan.To;
      line.Tint = plan.Light.Tint;
      line.Width = plan.Light.Width;
      return;
    }
    case Kind::Burst:
      object.Add<Burst>().SetEffect(plan.Effect);
      return;
    case Kind::Fighter:
      object.Add<FighterView>().Picture = plan.Picture;
      object.Add<ClipPlayer>();
      return;
    case Kind::Spotlight:
      object.Add<Spotlight>();
      return;
    case Kind::Scene:
      if (const ScenePlan* scene = FindScene(plan.Place)) BuildScene(*scene, object);
      for (const std::string& part : plan.Shown) PartOf(object, part)->SetActive(true);
      for (const std::string& part : plan.Hidden) PartOf(object, part)->SetActive(false);
      return;
    case Kind::Heading:
    case Kind::Group:
    case Kind::Template:
    case Kind::Use:
      return;
  }
}

bool TakesPointer(const Blueprint& plan) {
  if (plan.TakesPointer) return *plan.TakesPointer;
  if (plan.What == Kind::Screen) return plan.IsDim;
  if (IsAnyOf(plan.What, {Kind::Scene, Kind::Group, Kind::Template, Kind::Use, Kind::Tabs, Kind::Heading})) {
    return !plan.Box.empty();
  }
  return !IsAnyOf(plan.What,
                  {Kind::Text, Kind::Image, Kind::Gauge, Kind::Shape, Kind::Line, Kind::Burst, Kind::Fighter});
}

std::unique_ptr<Object> BuildPart(const Blueprint& plan) {
  auto object = std::make_unique<Object>(plan.Name);
  UIRect& rect = object->Add<UIRect>();
  rect.Rules = plan.Rules;
  rect.Offset = plan.Offset;
  rect.Pivot = plan.Pivot;
  rect.Alpha = plan.Alpha;
  rect.TakesPointer = TakesPointer(plan);
  rect.Reach = IsAnyOf(plan.What, {Kind::Button, Kind::Slider, Kind::Input}) ? UIRect::FingerSize : 0;
  rect.KeepsDrag = plan.What == Kind::Slider;
  rect.LayoutFile = plan.File;
  object->LocalScale = {plan.Scale, plan.Scale, 1};
  object->LocalTurn = plan.Turn;
  AddWidgets(*object, plan);
  Tabs* tabs = plan.What == Kind::Tabs ? object->Get<Tabs>() : nullptr;
  for (const Blueprint& child : plan.Children) {
    Object* around = child.In.empty() ? nullptr : object->Find(child.In);
    Object& part = (around ? *around : *object).AddChild(BuildPart(child));
    if (tabs) tabs->Add(part, child.Shows);
  }
  if (plan.IsHidden) object->SetActive(false);
  return object;
}

}  // namespace

std::unique_ptr<Object> Build(const Blueprint& plan) {
  std::unique_ptr<Object> whole = BuildPart(plan);
  whole->Visit([](const Object& object) {
    if (const Tabs* tabs = object.Get<Tabs>()) tabs->Show();
  });
  return whole;
}

}  // namespace Tovalen
