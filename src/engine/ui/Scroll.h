// What is larger than the room it has: views that a finger moves, and long lists that reuse their cells.
#pragma once

#include "engine/ui/UIRect.h"

namespace Tovalen {

// Shows a part of its children and clips the rest. Positions are normalised: 1 is the top, 0 the bottom; across, 0 is
// the left end.
class ScrollView : public Widget {
 public:
  bool Enabled = true;  // off: a finger doesn't move it

  float VerticalPosition();
  void SetHorizontalPosition(float position);
  void SetVerticalPosition(float position);
  void StopMovement() { speed = {}; }

  virtual Vec2 ContentSize();
  Vec2 ViewportSize();

  // Moves it just as far as needed to show the object, which lies in it.
  void Show(Object& inside);

  void DragBy(Vec2 pixels);  // with the finger
  void Release(Vec2 newSpeed);  // runs on and slows down; pixels a second
  bool CanMove(Vec2 drag);  // in the main direction of a drag

  Vec2 ChildShift() const override { return Vec2{} - scrolled; }
  void DrawAbove(Painter& painter, const Rect& rect) override;
  void OnArranged() override;
  void OnFrame() override;

 protected:
  virtual void OnScrolled() {}
  void ScrollTo(Vec2 pixels);

  Vec2 scrolled;  // pixels from the upper left end

 private:
  Vec2 Room();  // how far it can be scrolled
  Vec2 speed;
};

// A list of thousands of things that has cells for those in sight only. All cells are equally large.
class ScrollList final : public ScrollView {
 public:
  float CellHeight = 100;
  int Columns = 1;  // cells in a line
  Vec2 Gap;
  std::string Template;  // what a cell is made of
  std::function<void(Object& cell, int index)> Fill;

  int Count() const { return count; }
  void Reload(int newCount);  // fills all cells in sight
  void ScrollToRow(int index);  // the line with this cell, to the top
  Object* CellOf(int index);  // none when it is out of sight

  Vec2 NeededSize(float width) override;  // as high as all lines, where there is room
  Vec2 ContentSize() override;
  void OnArranged() override;

 protected:
  void OnScrolled() override { PlaceCells(); }

 private:
  struct Cell {
    Object* Shown = nullptr;
    int Index = -1;
  };
  int LineOf(int index) const { return index / Columns; }
  float LinesHeight() const;
  float LineHeight() const { return CellHeight + Gap.Y; }
  void PlaceCells();
  void FillCell(Object& cell, int index) const;

  std::vector<Cell> cells;
  int count = 0;
};

}  // namespace Tovalen
