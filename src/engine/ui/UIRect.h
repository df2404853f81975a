// Where screen objects stand: what a layout file says of their size and place, and what comes of it.
#pragma once

#include "engine/draw/Shapes.h"
#include "engine/scene/Object.h"
#include "engine/scene/ScreenPlace.h"

namespace Tovalen {

class UIRect;
struct Look;

// A component that shows something in its object's rectangle.
class Widget : public Component {
 public:
  // The size that it needs, with lines broken at `width` when that is positive. Asked by the layout.
  virtual Vec2 NeededSize(float /*width*/) { return {}; }
  virtual void Draw(Painter&, const Rect&) {}  // below the children
  virtual void DrawAbove(Painter&, const Rect&) {}  // above them
  virtual Vec2 ChildShift() const { return {}; }  // moves the children: scrolled, or sunk with a pressed button
  virtual void OnArranged() {}  // its object and all below have got their places
  virtual bool IsOpenAt(Vec2) const { return false; }  // a finger goes through it there
  virtual const Look* TextLook() const { return nullptr; }  // what it does to texts upon it

  UIRect& Place() const;
};

// How an object sets its children: upon each other, side by side, one below the other, in lines of equal cells.
enum class Arrange : uint8_t { Stack, Row, Column, Grid };

// Where an object stands in the room that its parent leaves it. Natural fills the room, or stands in the middle when it
// has a size of its own.
enum class Align : uint8_t { Natural, Start, Center, End, Stretch };

// A width or a height: canvas pixels, a share of the room in the parent, or as much as the contents need. Natural fills
// the room across; Fit never does. A height of less than 0 pixels leaves so much of the canvas: -500 is all of it but 500.
struct Length {
  enum Unit : uint8_t { Natural, Pixels, Share, Fit };
  Unit In = Natural;
  float Amount = 0;
};

struct Sides {
  float Left = 0, Top = 0, Right = 0, Bottom = 0;
};

// Where a part of a scene stands in its parent: in pixels, and in shares of the parent's height on top of them.
struct SceneSpot {
  Rect Pixels;
  float TopShare = 0, HeightShare = 0;
};

// What a layout file says. Call UIRect::MarkDirty after a change.
struct LayoutRules {
  // Its own size and place
  Length Width, Height;
  float MostHeight = 0;  // where it doesn't grow beyond, as a Length in pixels; what scrolls in it yields
  float FillsFrom = 0;  // what comes so near to its greatest height takes all of it
  float Grow = 0;  // its share of what a row or column has left
  float LeastHeight = 0;  // in a column: where it gets less room, that stays empty
  Align Horizontal = Align::Natural, Vertical = Align::Natural;
  bool IsAnchored = false;  // stands at an edge, corner or the middle of its parent, apart from the other children
  bool IsBleeding = false;  // reaches over the padding of its parent
  bool IsWindow = false;  // in a screen: windows that lie below it, perhaps higher ones, aren't shown
  std::optional<SceneSpot> InScene;  // of what is anchored, in place of all above

  // Its children
  Arrange Children = Arrange::Stack;
  Align Pack = Align::Start;  // where they stand in a row or column that is longer than they need
  Sides Padding;
  Vec2 Gap;
  int Columns = 0;  // of a grid; 0: as many as fit
  Vec2 Cell;  // of a grid; 0: as large as needed
  float MostSpare = 0;  // of a grid: how much higher each of its lines gets where there is room
  bool IsFlush = false;  // the last one of a grid takes what its line has left
  bool ScrollsAcross = false, ScrollsDown = false;  // they may need more room than there is; the rest is cut off
};

// The nearest thing to press that a finger missed by a little.
struct NearMiss {
  UIRect* Missed = nullptr;
  float Distance = 0;
};

// Every object of a screen has one, as its first component. Layout is computed when something asks for a place
// (drawing, a finger, a scroll position) and again after a change; a game that shows nothing never measures a text. The
// object's own position, scale and turn come on top of its place, so that it can be shaken or sprung open.
class UIRect final : public ScreenPlace {
 public:
  LayoutRules Rules;
  Vec2 Pivot{0.5f, 0.5f};  // the point that stays when it is scaled or turned, in shares of its size
  bool TakesPointer = false;  // a finger on it is meant for it, and not for what lies below
  float Reach = 0;  // a finger finds it as if it were at least as wide and high as this
  static constexpr float FingerSize = 120;  // the reach of what is pressed
  bool KeepsDrag = false;  // a scroll view around it leaves its drags to it
  std::string LayoutFile;  // of a screen or slot; the names of what lies in it are its own affair

  Rect Frame();  // in its parent
  Vec2 Size();
  Vec2 ContentSize();  // what its children need, where it scrolls
  void SetSize(Vec2 pixels);
  Rect RectIn(const Object& above);  // in an object around it; scrolling is left out
  Rect ScreenRect();  // in canvas pixels, as it is seen now

  void MarkDirty();  // its needed size may have changed

  static UIRect* Of(const Object& object);
  static UIRect& AddChild(Object& parent, std::string name);
  UIRect* Parent() const;

  // Draws it and all below; its parent's upper left corner is at `origin`. What lies outside of `seen` is left out.
  void Draw(Painter& painter, Vec2 origin, const Rect* seen = nullptr);

  // The topmost object that takes a finger at this point; none when it passes through.
  UIRect* Hit(Vec2 point, Vec2 origin, NearMiss* near = nullptr);

  // The look of the nearest box below it that has a say in its texts.
  const Look* TextLook();

  void OnChildrenChanged() override;

 private:
  void Refresh();  // lists its children and widgets anew if they changed
  Vec2 Corner(Vec2 origin) const;
  Vec2 ChildShift();
  Vec2 Turned(Vec2 point, Vec2 about, bool back) const;
  bool IsPlain() const;  // neither scaled nor turned

  // Layout.cpp: first each object is asked what it needs, then it gets its place.
  void Update();
  void MarkAllDirty();
  bool IsInFlow() const;
  float NeededWidth();
  float NeededHeight(float width);
  float InnerWidth();
  float InnerHeight(float width);
  float WidthIn(float room);
  float FittedWidth(float room);
  std::vector<float> RowWidths(float room);
  Vec2 CellSize(float room);
  int ColumnsIn(float room);
  void Arrange(const Rect& newFrame);
  void ArrangeStack(const Rect& inner);
  void ArrangeRow(const Rect& inner);
  void ArrangeColumn(const Rect& inner);
  void ArrangeGrid(const Rect& inner);
  void ArrangeAnchored(UIRect& child);

  Rect frame;
  Vec2 contentSize;
  std::vector<UIRect*> children;
  std::vector<Widget*> widgets;
  size_t knownComponents = 0;
  bool areChildrenKnown = false;
  bool isDirty = true;
  float innerWidth = -1;  // what its contents need, remembered until it is dirty
  float innerHeight = -1, heightForWidth = -1;
};

}  // namespace Tovalen
