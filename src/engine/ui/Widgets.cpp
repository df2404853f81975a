#include "engine/ui/Widgets.h"

#include "engine/AsWritten.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Styles.h"

namespace Tovalen {

namespace {

constexpr Color DimGround{0x0c, 0x09, 0x26, 200};
constexpr Color Darkness{0, 0, 0, 107};
constexpr float SinkSeconds = 0.05f;
constexpr float KnobSize = 66;

Rect WithoutPadding(const Rect& rect, const Sides& padding) {
  return {rect.X + padding.Left, rect.Y + padding.Top, rect.W - padding.Left - padding.Right,
          rect.H - padding.Top - padding.Bottom};
}

std::vector<Canvas*> canvases;
InputField* focused = nullptr;

// A box as a picture is shown: in a tint, or without its colours.
BoxStyle Tinted(BoxStyle box, Color tint, bool isGrey) {
  const auto by = [](int x, int y) { return static_cast<uint8_t>(x * y / 255); };
  for (Color* color : {&box.Top, &box.Bottom, &box.Border, &box.UpperEdge, &box.LowerEdge, &box.Rim}) {
    const int light = (color->R * 3 + color->G * 5 + color->B * 2) / 16;
    if (isGrey) color->R = color->G = color->B = static_cast<uint8_t>(light);
    *color = {by(color->R, tint.R), by(color->G, tint.G), by(color->B, tint.B), by(color->A, tint.A)};
  }
  return box;
}

// A bar that is filled to a share, on its ground.
void DrawBar(Painter& painter, const Rect& rect, const Look& look, float share) {
  if (look.Ground) painter.Box(rect, look.Ground->BoxFor(rect));
  const Rect inside = rect.Inset(std::min(look.Inset, rect.H / 6));
  if (share > 0) painter.Box(inside, look.BoxFor(inside), std::min(share, 1.f));
}

// Boxes without corners go on beyond the canvas. Their border stays outside there.
Rect BeyondCanvas(const Painter& painter, const Rect& rect, const BoxStyle& box) {
  if (box.Corner != Corners()) return rect;
  const float border = box.BorderWidth;
  const float left = rect.X <= 0 ? border : 0, right = rect.X + rect.W >= CanvasWidth ? border : 0;
  const float top = rect.Y <= 0 ? border : 0, bottom = rect.Y + rect.H >= CanvasHeight() ? border : 0;
  const Rect whole = painter.BeyondCanvas(rect);
  return {whole.X - left, whole.Y - top, whole.W + left + right, whole.H + top + bottom};
}

size_t PreviousCharacter(std::string_view text) {
  size_t at = text.size();
  while (at > 0 && (text[--at] & 0xC0) == 0x80) {
  }
  return at;
}

int CountCharacters(std::string_view text) {
  return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; }));
}

}  // namespace

Canvas::Canvas() {
  canvases.push_back(this);
}

Canvas::~Canvas() {
  std::erase(canvases, this);
}

// Only the topmost screen darkens what lies below: windows over windows would soon lie before blackness.
void Canvas::Draw(Painter& painter, const Rect&) {
  if (!IsDim) return;
  const std::vector<Canvas*> shown = Shown();
  const auto top = std::find_if(shown.rbegin(), shown.rend(), [](const Canvas* canvas) { return canvas->IsDim; });
  if (top == shown.rend() || *top == this) painter.Fill(painter.Seen(), DimGround);
}

std::vector<Canvas*> Canvas::Shown() {
  std::vector<Canvas*> shown;
  for (Canvas* canvas : canvases) {
    if (canvas->Enabled && canvas->GetObject().IsActiveInHierarchy()) shown.push_back(canvas);
  }
  // Canvases of one order by their names: it doesn't matter which was made first.
  std::ranges::stable_sort(shown, {}, [](const Canvas* canvas) {
    return std::pair<int, std::string_view>(canvas->SortingOrder, canvas->GetObject().Name);
  });
  const auto cover =
      std::find_if(shown.rbegin(), shown.rend(), [](const Canvas* canvas) { return canvas->HidesAllBelow; });
  if (cover != shown.rend()) shown.erase(shown.begin(), std::prev(cover.base()));
  const auto last =
      std::find_if(shown.rbegin(), shown.rend(), [](const Canvas* canvas) { return canvas->HasWindow(); });
  if (last == shown.rend()) return shown;
  const auto first = std::find_if(shown.begin(), shown.end(), [](const Canvas* canvas) { return canvas->HasWindow(); });
  shown.erase(first, std::prev(last.base()));
  std::erase_if(shown, [](const Canvas* canvas) { return canvas->YieldsToWindows; });
  return shown;
}

bool Canvas::IsWorldDim() {
  const std::vector<Canvas*> shown = Shown();
  return std::any_of(shown.begin(), shown.end(), [](const Canvas* canvas) { return canvas->IsDim; });
}

bool Canvas::HasWindow() const {
  const Object& screen = GetObject();
  for (size_t i = 0; i < screen.ChildCount(); ++i) {
    const UIRect* rect = UIRect::Of(screen.Child(i));
    if (rect && rect->Rules.IsWindow && screen.Child(i).IsActive()) return true;
  }
  return false;
}

// All of them are one part: a window that isn't ready yet already hides those below. Only a curtain waits for no other, or what
// it is to hide would flash up.
void DrawScreens(Painter& painter) {
  const std::vector<Canvas*> shown = Canvas::Shown();
  const auto curtain = std::ranges::find(shown, true, &Canvas::IsCurtain);
  const auto draw = [&painter](Canvas* canvas) {
    canvas->Place().Frame();  // sees to its layout
    canvas->Place().Draw(painter, {});
  };
  painter.Part(&canvases, [&] { std::for_each(shown.begin(), curtain, draw); });
  std::for_each(curtain, shown.end(), [&](Canvas* canvas) { painter.Part(canvas, [&] { draw(canvas); }); });
}

void Text::SetText(std::string_view newText) {
  caption.clear();
  again = nullptr;
  Show(newText);
}

void Text::Show(std::string_view newText) {
  if (text == newText) return;
  text = newText;
  Forget();
}

void Text::SetStyle(const TextStyle& newStyle) {
  style = newStyle;
  Forget();
}

void Text::Forget() {
  isWholeKnown = false;
  brokenAt = -1;
  Place().MarkDirty();
}

Color Text::GetColor() const {
  if (ownColor) return *ownColor;
  const Look* look = Place().TextLook();
  return look && look->Text ? *look->Text : style.Tint;
}

Vec2 Text::PreferredSize() {
  if (isWholeKnown) return whole;
  isWholeKnown = true;
  const TextSize size = MeasureText(text, style);
  return whole = {std::ceil(size.Width), std::max(std::ceil(size.Height), style.Size * style.LineHeight)};
}

Vec2 Text::NeededSize(float width) {
  const Vec2 inOneGo = PreferredSize();
  if (width <= 0 || inOneGo.X <= width || (!style.Wrap && !style.Shrink)) return inOneGo;
  if (brokenAt != width) {
    const TextSize size = MeasureText(text, style, width);
    brokenAt = width;
    broken = {std::ceil(size.Width), std::max(std::ceil(size.Height), style.Wrap ? 0 : inOneGo.Y)};
  }
  return broken;
}

void Text::Draw(Painter& painter, const Rect& rect) {
  if (text.empty() || VisibleCharacters == 0) return;
  TextStyle shown = style;
  const Look* look = Place().TextLook();
  if (look && look->Text) shown.OutlineWidth = 0;
  if (look && shown.OutlineWidth == 0 && look->TextOutline > 0) {
    shown.Outline = Ink;
    shown.OutlineWidth = look->TextOutline;
  }
  shown.Tint = ownColor ? *ownColor : look && look->Text ? *look->Text : style.Tint;
  painter.Text(text, WithoutPadding(rect, Place().Rules.Padding), shown, VisibleCharacters);
}

void Text::SetCaption(std::string_view key) {
  caption = key;
  again = nullptr;
  const std::string found = FindCaption ? FindCaption(key) : std::string();
  if (!found.empty()) Show(found);
}

void Text::RefreshCaptions() {
  for (const Canvas* canvas : canvases) {
    canvas->GetObject().Visit([](const Object& object) {
      Text* text = object.Get<Text>();
      if (text && !text->caption.empty()) text->SetCaption(std::string(text->caption));
      if (text && text->again) text->Show(text->again());
    });
  }
}

void Image::SetPicture(std::string_view name) {
  if (picture == name) return;
  picture = name;
  frame = FindLook(name);
}

void Image::SetBox(std::string_view style) {
  box = FindLook(style);
}

void Image::Draw(Painter& painter, const Rect& rect) {
  if (!FillsUpwards || Fill >= 1) return DrawShare(painter, rect, Fill);
  if (Fill <= 0) return;
  painter.PushClip({rect.X, rect.Y + rect.H * (1 - Fill), rect.W, rect.H * Fill});
  DrawShare(painter, rect, 1);
  painter.Pop();
}

const Look* Image::TextLook() const {
  return box && (box->Text || box->TextOutline > 0) ? box : nullptr;
}

// From the left.
void Image::DrawShare(Painter& painter, const Rect& rect, float share) {
  const Look* shown = frame ? frame : box;
  if (shown && shown->Ground) {
    DrawBar(painter, rect, *shown, share);
  } else if (shown) {
    const Rect place = shown->Inset != 0 ? rect.Inset(shown->Inset) : BeyondCanvas(painter, rect, shown->Box);
    const BoxStyle style = shown->BoxFor(place);
    painter.Box(place, Grey || Tint != Color{} ? Tinted(style, Tint, Grey) : style, share);
  }
  if (picture.empty() || frame || share <= 0) return;
  const Look* below = Place().TextLook();
  const bool isDark = Dark || (below && below->DarkensPictures);
  if (share < 1) painter.PushClip({rect.X, rect.Y, rect.W * share, rect.H});
  painter.Picture(picture, rect, {isDark ? Darkness : Tint, Grey, Turn, Mirror, isDark});
  if (share < 1) painter.Pop();
}

void Button::SetStyle(std::string_view box) {
  style = FindLook(box);
}

const Look* Button::ShownStyle() const {
  return (!Interactable || IsVain) && style && style->Off ? style->Off : style;
}

void Button::Draw(Painter& painter, const Rect& rect) {
  const Look* look = ShownStyle();
  const float depth = look && look->Box.LowerEdgeHeight > 0 ? look->Box.LowerEdgeHeight : 4;
  const float step = std::ceil(depth * static_cast<float>(Time.RealDelta) / SinkSeconds);
  const bool isSinking = isPressed && !Click.IsEmpty();  // a picture that does nothing keeps still
  sunk = isSinking ? std::min(depth, sunk + step) : std::max(0.f, sunk - step);
  if (!look) return;
  BoxStyle box = look->BoxFor(rect);
  box.LowerEdgeHeight = std::max(0.f, box.LowerEdgeHeight - sunk);
  painter.Box({rect.X, rect.Y + sunk, rect.W, rect.H - sunk}, box);
}

void Slider::SetBox(std::string_view barStyle) {
  bar = FindLook(barStyle);
}

// Tells also of a value that was there already: who sets one waits for the event. A listener may set it in turn.
void Slider::SetValue(float newValue) {
  if (isWhole) newValue = std::round(newValue);
  newValue = std::clamp(newValue, min, std::max(min, max));
  if (newValue == value && isTelling) return;
  value = newValue;
  struct Telling {
    explicit Telling(bool& flag) : flag(flag), before(std::exchange(flag, true)) {}
    ~Telling() { flag = before; }  // also when a listener fails
    bool& flag;
    bool before;
  } telling(isTelling);
  Changed.Run();
}

void Slider::SetRange(float newMin, float newMax) {
  min = newMin;
  max = newMax;
  SetValue(value);
}

void Slider::SetWholeValues(bool whole) {
  isWhole = whole;
  SetValue(value);
}

void Slider::Follow(Vec2 finger) {
  const Rect seen = Place().ScreenRect();
  if (!Interactable || seen.W <= KnobSize) return;
  const float share = std::clamp((finger.X - seen.X - KnobSize / 2) / (seen.W - KnobSize), 0.f, 1.f);
  SetValue(min + share * (max - min));
}

void Slider::Draw(Painter& painter, const Rect& rect) {
  const bool hasKnob = Place().TakesPointer;
  const float height = hasKnob ? std::min(rect.H, 30.f) : rect.H;
  const Rect line{rect.X, rect.Y + (rect.H - height) / 2, rect.W, height};
  const float knobX = rect.X + Share() * (rect.W - KnobSize);
  if (bar) DrawBar(painter, line, *bar, hasKnob ? (knobX + KnobSize / 2 - rect.X) / rect.W : Share());
  const Look* knob = hasKnob ? FindLook("knob") : nullptr;
  if (knob) painter.Box({knobX, rect.Y + (rect.H - KnobSize) / 2, KnobSize, KnobSize}, knob->Box);
}

void InputField::SetText(std::string_view newText) {
  while (Limit > 0 && CountCharacters(newText) > Limit) newText = newText.substr(0, PreviousCharacter(newText));
  if (text == newText) return;
  text = newText;
  Changed.Run();
}

void InputField::Focus() {
  if (Interactable && GetObject().IsActiveInHierarchy()) focused = this;
}

// What was seen counts, also the syllable that was still being put together.
void InputField::Leave() {
  if (focused != this) return;
  Type(ScreenInput::Get().TakeDraft());
  focused = nullptr;
}

InputField* InputField::Focused() {
  return focused;
}

void InputField::Type(std::string_view typed) {
  SetText(text + std::string(typed));
}

void InputField::Erase() {
  SetText(std::string_view(text).substr(0, PreviousCharacter(text)));
}

void InputField::Submit() {
  Leave();
  Submitted.Run();
}

Vec2 InputField::NeededSize(float) {
  return {0, style.Size * style.LineHeight};
}

void InputField::Draw(Painter& painter, const Rect& rect) {
  const bool isFocused = focused == this;
  TextStyle shown = style;
  if (text.empty() && !isFocused) shown.Tint = shown.Tint.WithAlpha(0.5f);
  const bool hasCaret = isFocused && std::fmod(Time.Real, 1) < 0.5;
  const std::string typed = isFocused ? text + ScreenInput::Get().Draft() : text;
  const std::string written = typed.empty() && !isFocused ? hint : AsWritten(typed) + (hasCaret ? "|" : "");
  const Rect room = WithoutPadding(rect, Place().Rules.Padding);
  if (MeasureText(written, shown, room.W).Height <= room.H) return painter.Text(written, room, shown);
  // Of a text that is too long the last whole lines are seen: there the player writes.
  const float line = style.Size * style.LineHeight, height = line * std::max(1.f, std::floor(room.H / line));
  const Rect seen{room.X, room.Y + (room.H - height) / 2, room.W, height};
  shown.Vertical = AlignY::Bottom;
  painter.PushClip(seen);
  painter.Text(written, seen, shown);
  painter.Pop();
}

}  // namespace Tovalen
