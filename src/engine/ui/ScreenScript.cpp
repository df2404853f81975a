#include "engine/ui/ScreenScript.h"

#include "engine/Number.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

constexpr int ScriptFinger = 1000;
Vec2 pressedAt;

bool IsSeen(const Object& object) {
  if (!object.IsActiveInHierarchy()) return false;
  for (const Object* at = &object; at; at = at->Parent()) {
    const UIRect* rect = UIRect::Of(*at);
    if (rect && rect->Alpha <= 0) return false;
    const Canvas* canvas = at->Get<Canvas>();
    if (canvas && !canvas->Enabled) return false;
  }
  return true;
}

// One part of a path: a name, and which one of those that have it.
struct Step {
  std::string_view Name;
  size_t Index = 0;

  explicit Step(std::string_view text) : Name(text) {
    const size_t open = text.find('[');
    if (open == std::string_view::npos || !text.ends_with(']')) return;
    if (ReadNumber(text.substr(open + 1, text.size() - open - 2), Index)) Name = text.substr(0, open);
  }

  Object* FindBelow(Object& above) const {
    std::vector<Object*> seen, hidden;
    above.Visit([&](Object& object) {
      if (&object != &above && object.Name == Name) (IsSeen(object) ? seen : hidden).push_back(&object);
    });
    seen.insert(seen.end(), hidden.begin(), hidden.end());
    return Index < seen.size() ? seen[Index] : nullptr;
  }
};

std::string PathOf(const Object& object) {
  const Object* root = &object;
  while (!root->Get<Canvas>() && root->Parent()) root = root->Parent();
  return root == &object ? object.Name : root->Name + '/' + object.Name;
}

struct Touch {
  std::optional<Vec2> At;
  std::string Why;  // there is no place for a finger
};

// A finger aims at the middle, and beside it when something small lies there.
Touch FindTouch(Object& target) {
  UIRect* rect = UIRect::Of(target);
  if (!rect || !IsSeen(target)) return {{}, "hidden"};
  const Button* button = target.Get<Button>();
  if (button && !button->CanBePressed()) return {{}, "not interactable"};
  const Rect place = rect->ScreenRect();
  Object* cover = nullptr;
  for (const Vec2 share : {Vec2{0.5f, 0.5f}, {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}}) {
    const Vec2 at{place.X + place.W * share.X, place.Y + place.H * share.Y};
    Object* found = Rect{0, 0, CanvasWidth, CanvasHeight()}.Contains(at) ? ScreenInput::Find(at) : nullptr;
    if (found && found->IsWithin(target)) return {at, {}};
    if (!cover) cover = found;
  }
  if (!cover || target.IsWithin(*cover)) return {{}, "out of sight"};
  return {{}, "covered by " + PathOf(*cover)};
}

void ScrollIntoSight(Object& target) {
  for (Object* at = target.Parent(); at; at = at->Parent()) {
    ScrollView* scroll = at->Get<ScrollView>();
    if (scroll && scroll->Enabled) scroll->Show(target);
  }
}

std::string OneLine(std::string_view text) {
  std::string line;
  for (const char c : text) line += c == '\n' ? "\\n" : std::string(1, c);
  return '"' + line + '"';
}

std::string Describe(Object& object) {
  std::string line;
  if (const Text* text = object.Get<Text>()) line += ' ' + OneLine(text->GetText());
  if (const InputField* input = object.Get<InputField>()) line += " input " + OneLine(input->GetText());
  if (const Image* image = object.Get<Image>(); image && !image->GetPicture().empty())
    line += ' ' + image->GetPicture();
  if (const Slider* slider = object.Get<Slider>()) line += " slider " + std::to_string(slider->Value());
  if (object.Get<Button>()) {
    const std::string why = FindTouch(object).Why;
    line += why.empty() ? " button" : " button (" + why + ')';
  }
  return line;
}

void List(Object& object, size_t depth, std::string& tree) {
  const UIRect* rect = UIRect::Of(object);
  if (!object.IsActive() || (rect && rect->Alpha <= 0)) return;
  const std::string description = Describe(object);
  // Rows and columns without a name of their own say nothing.
  const bool isTold = !description.empty() || std::isupper(static_cast<unsigned char>(object.Name[0]));
  if (isTold) tree += std::string(2 * depth, ' ') + object.Name + description + '\n';
  for (size_t i = 0; i < object.ChildCount(); ++i) List(object.Child(i), depth + isTold, tree);
}

}  // namespace

Object* FindOnScreen(std::string_view path) {
  const size_t slash = path.find('/');
  const std::string_view screen = path.substr(0, slash);
  Object* found = nullptr;
  for (const Canvas* canvas : Canvas::Shown()) {
    if (canvas->GetObject().Name == screen) found = &canvas->GetObject();
  }
  if (!found) found = Scenes::Get().FindObject(screen);  // looks through everything
  if (!found && MakeScreen) found = MakeScreen(screen);
  while (found && path.find('/') != std::string_view::npos) {
    path.remove_prefix(path.find('/') + 1);
    found = Step(path.substr(0, path.find('/'))).FindBelow(*found);
  }
  return found;
}

std::string WhyNotPressable(Object& target) {
  return FindTouch(target).Why;
}

std::string PressDown(Object& target) {
  if (IsSeen(target)) ScrollIntoSight(target);
  const Touch touch = FindTouch(target);
  if (!touch.At) return touch.Why;
  pressedAt = *touch.At;
  ScreenInput::Get().TakeAim();
  ScreenInput::Get().PointerDown(pressedAt, ScriptFinger);
  return {};
}

void LetGo() {
  ScreenInput::Get().PointerUp(pressedAt, ScriptFinger);
}

std::string Tap(Object& target) {
  std::string why = PressDown(target);
  if (why.empty()) LetGo();
  return why;
}

std::string VisibleTree() {
  std::string tree;
  for (const Canvas* canvas : Canvas::Shown()) List(canvas->GetObject(), 0, tree);
  return tree;
}

std::string VisibleTree(Object& object) {
  std::string tree;
  if (IsSeen(object)) List(object, 0, tree);
  return tree;
}

}  // namespace Tovalen
