// What screens are made of: canvas, text, image, button, slider, input field.
#pragma once

#include "engine/Action.h"
#include "engine/LiveText.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

struct Look;

// The root of a screen. Canvases are drawn by their order, equal ones in the order in which they were made.
class Canvas final : public Widget {
 public:
  Canvas();
  ~Canvas() override;

  bool Enabled = true;
  int SortingOrder = 0;
  bool IsDim = false;  // darkens all that lies below, and keeps fingers off it
  bool HidesAllBelow = false;  // none of it is seen or touched
  bool YieldsToWindows = false;  // it would peep out beside them
  bool IsCurtain = false;  // falls at once, whatever of those below isn't drawn yet

  void Draw(Painter& painter, const Rect& rect) override;

  // All that are shown now, the lowest first. Of several windows only the topmost is, without what lies on those below.
  static std::vector<Canvas*> Shown();
  static bool IsWorldDim();

 private:
  bool HasWindow() const;
};

// Draws all screens.
void DrawScreens(Painter& painter);

// A text with size and colour tags.
class Text final : public Widget {
 public:
  void SetText(std::string_view newText);
  template <class T>
  requires std::same_as<std::remove_cvref_t<T>, LiveText>
  void SetText(T&& newText) {  // says itself again when the language changes
    SetText(std::string_view(newText));
    again = std::forward<T>(newText).Again;
  }
  const std::string& GetText() const { return text; }
  void SetColor(Color color) { ownColor = color; }
  Color GetColor() const;  // its own, else that of the box on which it stands, else that of its style
  void SetStyle(const TextStyle& newStyle);
  const TextStyle& Style() const { return style; }

  int VisibleCharacters = -1;  // -1: all
  Vec2 PreferredSize();  // in one line, without a limit to its width

  Vec2 NeededSize(float width) override;
  void Draw(Painter& painter, const Rect& rect) override;

  // A fixed caption: the text of a language key. One that is named "Set_" and a key has it without being told.
  void SetCaption(std::string_view key);
  // Answers with nothing when there is no such key.
  static inline std::function<std::string(std::string_view key)> FindCaption;
  // Says all captions and live texts of all screens anew: the language changed.
  static void RefreshCaptions();

 private:
  void Show(std::string_view newText);
  void Forget();  // its sizes

  std::string text;
  std::string caption;  // the key that it shows
  std::function<std::string()> again;  // what the code last set, in the language of the moment
  TextStyle style;
  std::optional<Color> ownColor;
  Vec2 whole, broken;  // its size in one go, and with lines broken at a width
  bool isWholeKnown = false;
  float brokenAt = -1;
};

// A picture, a box in one of the shared styles, or both.
class Image final : public Widget {
 public:
  // A picture by name, none when empty. The name of a box style shows that box: frames by grade are set this way.
  void SetPicture(std::string_view name);
  const std::string& GetPicture() const { return picture; }
  void SetBox(std::string_view style);

  Color Tint;
  bool Grey = false;
  float Fill = 1;  // the share that is shown
  bool FillsUpwards = false;  // else from the left
  float Turn = 0;
  bool Mirror = false;
  bool Dark = false;  // only its shape: what isn't owned yet

  const Look* TextLook() const override;
  void Draw(Painter& painter, const Rect& rect) override;

 private:
  void DrawShare(Painter& painter, const Rect& rect, float share);

  std::string picture;
  const Look* box = nullptr;
  const Look* frame = nullptr;  // the box that the picture's name stands for
};

// Something to press. Whoever wants to know of the finger itself (to repeat while held) puts a component with
// OnPointerDown and OnPointerUp on the same object.
class Button final : public Widget {
 public:
  bool Enabled = true;  // off: presses do nothing
  bool Interactable = true;  // off: it looks so too
  bool IsVain = false;  // looks off as well, but a press tells what is missing
  bool IsCross = false;  // "✕" in the corner of a window: its style is "close"
  std::string Sound;  // of a press; blank: the usual one, "none": it is silent, or what it does is heard
  Event Click;

  void SetStyle(std::string_view box);  // "gold", "blue", "grey"
  bool CanBePressed() const { return Enabled && Interactable && GetObject().IsActiveInHierarchy(); }

  const Look* ShownStyle() const;
  const Look* TextLook() const override { return ShownStyle(); }
  void Draw(Painter& painter, const Rect& rect) override;
  Vec2 ChildShift() const override { return {0, sunk}; }
  void OnPointerDown(Vec2) override { isPressed = CanBePressed(); }
  void OnPointerUp(Vec2) override { isPressed = false; }
  void OnDisable() override { isPressed = false; }

 private:
  const Look* style = nullptr;
  bool isPressed = false;
  float sunk = 0;  // pixels; follows the finger within a few frames
};

// A value between two ends, moved by a finger or by code; without a finger it is a gauge.
class Slider final : public Widget {
 public:
  bool Interactable = true;
  Event Changed;  // also when code changed the value

  float Value() const { return value; }
  float Min() const { return min; }
  float Max() const { return max; }
  void SetValue(float newValue);
  void SetRange(float newMin, float newMax);  // moves the value into it
  void SetWholeValues(bool whole);
  float Share() const { return max > min ? (value - min) / (max - min) : 0; }
  void SetBox(std::string_view barStyle);

  void Draw(Painter& painter, const Rect& rect) override;
  void OnPointerDown(Vec2 at) override { Follow(at); }
  void OnDrag(Vec2, Vec2 to) override { Follow(to); }

 private:
  void Follow(Vec2 finger);

  const Look* bar = nullptr;
  float min = 0, max = 1, value = 0;
  bool isWhole = false;
  bool isTelling = false;
};

// A line that the player types.
class InputField final : public Widget {
 public:
  bool Interactable = true;
  int Limit = 0;  // characters; 0: none
  Event Changed;
  Event Submitted;

  void SetText(std::string_view newText);
  const std::string& GetText() const { return text; }
  void SetHint(std::string_view newHint) { hint = newHint; }
  void SetStyle(const TextStyle& newStyle) { style = newStyle; }

  void Focus();
  void Leave();
  static InputField* Focused();  // gets what is typed; none: nothing does

  void Type(std::string_view typed);
  void Erase();  // the last character
  void Submit();

  Vec2 NeededSize(float width) override;
  void Draw(Painter& painter, const Rect& rect) override;
  void OnPointerDown(Vec2) override { Focus(); }
  void OnDisable() override { Leave(); }

 private:
  std::string text, hint;
  TextStyle style;
};

}  // namespace Tovalen
