#include "engine/ui/Scroll.h"

#include "engine/Log.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {

namespace {

constexpr float SlowestSpeed = 20;  // below it a view stands still
constexpr double SpeedKeptAfter = 0.1;  // the share of its speed that is left after a second
constexpr Color BarColor{255, 255, 255, 70};

float Share(float scrolled, float room) {
  return room > 0 ? std::clamp(scrolled / room, 0.f, 1.f) : 0;
}

}  // namespace

Vec2 ScrollView::ContentSize() {
  return Place().ContentSize();
}

Vec2 ScrollView::ViewportSize() {
  return Place().Size();
}

Vec2 ScrollView::Room() {
  const Vec2 room = ContentSize() - ViewportSize();
  const LayoutRules& rules = Place().Rules;
  return {rules.ScrollsAcross ? std::max(0.f, room.X) : 0, rules.ScrollsDown ? std::max(0.f, room.Y) : 0};
}

bool ScrollView::CanMove(Vec2 drag) {
  if (!Enabled) return false;
  const Vec2 room = Room();
  return std::abs(drag.X) > std::abs(drag.Y) ? room.X > 0 : room.Y > 0;
}

float ScrollView::VerticalPosition() {
  return 1 - Share(scrolled.Y, Room().Y);
}

void ScrollView::SetHorizontalPosition(float position) {
  ScrollTo({std::clamp(position, 0.f, 1.f) * Room().X, scrolled.Y});
}

void ScrollView::SetVerticalPosition(float position) {
  ScrollTo({scrolled.X, (1 - std::clamp(position, 0.f, 1.f)) * Room().Y});
}

void ScrollView::ScrollTo(Vec2 pixels) {
  const Vec2 room = Room();
  const Vec2 to{std::clamp(pixels.X, 0.f, room.X), std::clamp(pixels.Y, 0.f, room.Y)};
  if (to == scrolled) return;
  scrolled = to;
  OnScrolled();
}

void ScrollView::Show(Object& inside) {
  UIRect* rect = UIRect::Of(inside);
  if (!rect) return;
  const Rect row = rect->RectIn(GetObject());
  const Vec2 seen = ViewportSize();
  const auto nearest = [](float at, float start, float size, float view) {
    if (start < at) return start;
    return std::max(at, start + size - view);
  };
  StopMovement();
  ScrollTo({nearest(scrolled.X, row.X, row.W, seen.X), nearest(scrolled.Y, row.Y, row.H, seen.Y)});
}

void ScrollView::DragBy(Vec2 pixels) {
  StopMovement();
  ScrollTo(scrolled - pixels);
}

void ScrollView::Release(Vec2 newSpeed) {
  speed = newSpeed;
}

void ScrollView::OnFrame() {
  if (speed == Vec2{}) return;
  const auto seconds = static_cast<float>(Time.RealDelta);
  const Vec2 before = scrolled;
  ScrollTo(scrolled - speed * seconds);
  speed = speed * static_cast<float>(std::pow(SpeedKeptAfter, Time.RealDelta));
  if (speed.Length() < SlowestSpeed || scrolled == before) StopMovement();
}

// The content may have become shorter than it was scrolled.
void ScrollView::OnArranged() {
  ScrollTo(scrolled);
}

// The bar stands in the margin, so that it covers nothing.
void ScrollView::DrawAbove(Painter& painter, const Rect& rect) {
  constexpr float width = 8, gap = 5, shortest = 40;
  const float room = Room().Y;
  if (room <= 0) return;
  const float length = std::max(shortest, rect.H * rect.H / (rect.H + room));
  const float y = rect.Y + Share(scrolled.Y, room) * (rect.H - length);
  BoxStyle bar{BarColor, BarColor};
  bar.Corner = width / 2;
  const bool hasOwnMargin = Place().Rules.Padding.Right >= width;
  painter.Box({rect.X + rect.W + (hasOwnMargin ? -width : gap), y, width, length}, bar);
}

float ScrollList::LinesHeight() const {
  return count > 0 ? LineHeight() * static_cast<float>(LineOf(count - 1) + 1) - Gap.Y : 0;
}

Vec2 ScrollList::NeededSize(float) {
  return {0, LinesHeight()};
}

Vec2 ScrollList::ContentSize() {
  const Sides& padding = Place().Rules.Padding;
  return {ViewportSize().X, padding.Top + LinesHeight() + padding.Bottom};
}

void ScrollList::Reload(int newCount) {
  for (Cell& cell : cells) cell.Index = -1;
  if (std::exchange(count, newCount) != newCount) Place().MarkDirty();
  ScrollTo(scrolled);
  PlaceCells();
}

void ScrollList::ScrollToRow(int index) {
  StopMovement();
  ScrollTo({0, static_cast<float>(LineOf(index)) * LineHeight()});
}

Object* ScrollList::CellOf(int index) {
  for (const Cell& cell : cells) {
    if (cell.Index == index) return cell.Shown;
  }
  return nullptr;
}

void ScrollList::OnArranged() {
  ScrollView::OnArranged();
  PlaceCells();
}

// Cells are filled while the list is drawn or dragged, far from whoever could deal with a failure.
void ScrollList::FillCell(Object& cell, int index) const {
  if (!Fill) return;
  try {
    Fill(cell, index);
  } catch (const std::exception& error) {
    Log::Error(GetObject().Name + ": can't fill row " + std::to_string(index) + ": " + error.what());
  }
}

// Row n always takes cell n modulo their number, so that scrolling by one line fills the cells of one line.
void ScrollList::PlaceCells() {
  const Vec2 seen = ViewportSize();
  const int lines = static_cast<int>(std::ceil(seen.Y / LineHeight())) + 1;
  const int needed = std::min(count, lines * Columns);
  while (static_cast<int>(cells.size()) < needed) {
    Object& cell = MakeSlot(Template, GetObject());
    UIRect::Of(cell)->Rules.IsAnchored = true;
    cells.push_back({&cell, -1});
  }
  const int firstSeen = static_cast<int>(scrolled.Y / LineHeight()) * Columns;
  const int first = std::clamp(firstSeen, 0, std::max(0, count - needed));
  const int size = static_cast<int>(cells.size());
  const float width = (seen.X - Gap.X * static_cast<float>(Columns - 1)) / static_cast<float>(Columns);
  for (int i = 0; i < size; ++i) {
    Cell& cell = cells[static_cast<size_t>(i)];
    const int index = first + (i - first % size + size) % size;
    const bool isUsed = index < count && index < first + needed;
    cell.Shown->SetActive(isUsed);
    const int before = std::exchange(cell.Index, isUsed ? index : -1);
    if (!isUsed) continue;
    UIRect& rect = *UIRect::Of(*cell.Shown);
    rect.Offset = {(width + Gap.X) * static_cast<float>(index % Columns),
                   Place().Rules.Padding.Top + LineHeight() * static_cast<float>(LineOf(index))};
    if (rect.Rules.Width.Amount != width || rect.Rules.Height.Amount != CellHeight) {
      rect.Rules.Horizontal = rect.Rules.Vertical = Align::Start;
      rect.SetSize({width, CellHeight});
    }
    if (before == index) continue;
    FillCell(*cell.Shown, index);
  }
}

}  // namespace Tovalen
