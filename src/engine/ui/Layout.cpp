// How screen objects get their sizes and places.
#include "engine/ui/UIRect.h"

namespace Tovalen {

namespace {

// A place along one axis.
struct Span {
  float Start, Size;
};

Span Aligned(Align align, Span room, float size) {
  if (align == Align::Stretch) return room;
  if (align == Align::Start) return {room.Start, size};
  if (align == Align::End) return {room.Start + room.Size - size, size};
  return {room.Start + (room.Size - size) / 2, size};
}

// Where the children of a row or column begin, and what goes between two of them beside the gap.
Span Packed(Align pack, float rest, size_t count) {
  if (rest <= 0 || pack == Align::Start) return {0, 0};
  if (pack == Align::Center) return {rest / 2, 0};
  if (pack == Align::End) return {rest, 0};
  return count > 1 ? Span{0, rest / static_cast<float>(count - 1)} : Span{rest / 2, 0};
}

// An object without a size of its own fills the room if nothing else is said.
bool Fills(Align align, Length length) {
  return align == Align::Stretch || (align == Align::Natural && length.In == Length::Natural);
}

bool IsFree(Length length) {
  return length.In == Length::Natural || length.In == Length::Fit;
}

// The heading of a panel reaches up to its edge.
float TopOverlap(const std::vector<UIRect*>& children, const Sides& padding) {
  const auto first = std::find_if(children.begin(), children.end(),
                                  [](const UIRect* at) { return at->GetObject().IsActive() && !at->Rules.IsAnchored; });
  return first != children.end() && (*first)->Rules.IsBleeding ? padding.Top : 0;
}

// Of a length in pixels: below zero it is what the canvas leaves.
float HeightOf(float pixels) {
  return pixels < 0 ? CanvasHeight() + pixels : pixels;
}

float Gaps(size_t count, float gap) {
  return count > 1 ? static_cast<float>(count - 1) * gap : 0;
}

// The width that none of these may exceed, so that together they fit: `rest`, below 0, is the room that they lack. The
// widest yield first.
float WidestFitting(std::vector<float> widths, float rest) {
  std::sort(widths.begin(), widths.end());
  for (const float width : widths) rest += width;
  for (size_t i = 0; i < widths.size(); ++i) {
    const float share = rest / static_cast<float>(widths.size() - i);
    if (widths[i] > share) return std::max(share, 0.f);
    rest -= widths[i];
  }
  return 0;
}

}  // namespace

void UIRect::MarkDirty() {
  isDirty = true;
  innerWidth = innerHeight = -1;
  for (UIRect* at = Parent(); at && !at->isDirty; at = at->Parent()) {
    at->isDirty = true;
    at->innerWidth = at->innerHeight = -1;
  }
}

// The canvas has another height, which any part may reckon with.
void UIRect::MarkAllDirty() {
  GetObject().Visit([](const Object& object) {
    if (UIRect* rect = Of(object)) rect->MarkDirty();
  });
}

void UIRect::Update() {
  constexpr int mostRounds = 4;  // a list that gets its place makes cells, which need places too
  static bool isArranging = false;
  if (isArranging) return;
  UIRect* root = this;
  while (UIRect* parent = root->Parent()) root = parent;
  struct Pass {
    Pass() { isArranging = true; }
    ~Pass() { isArranging = false; }  // also when a list can't make its cells
  } pass;
  const Rect canvas{0, 0, CanvasWidth, CanvasHeight()};
  if (root->frame != canvas) root->MarkAllDirty();
  for (int round = 0; root->isDirty && round < mostRounds; ++round) root->Arrange(canvas);
}

bool UIRect::IsInFlow() const {
  return GetObject().IsActive() && !Rules.IsAnchored;
}

float UIRect::NeededWidth() {
  if (Rules.Width.In == Length::Pixels) return Rules.Width.Amount;
  return InnerWidth() + Rules.Padding.Left + Rules.Padding.Right;
}

float UIRect::NeededHeight(float width) {
  if (Rules.Height.In == Length::Pixels) return HeightOf(Rules.Height.Amount);
  const Sides& padding = Rules.Padding;
  const float needed = InnerHeight(width - padding.Left - padding.Right) + padding.Top + padding.Bottom;
  if (Rules.MostHeight == 0) return needed;
  const float most = HeightOf(Rules.MostHeight);
  return needed > most - Rules.FillsFrom ? most : needed;
}

float UIRect::InnerWidth() {
  if (innerWidth >= 0) return innerWidth;
  Refresh();
  float needed = 0;
  for (Widget* widget : widgets) needed = std::max(needed, widget->NeededSize(0).X);
  float sum = 0, widest = 0;
  size_t count = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const float width = child->NeededWidth();
    sum += width;
    widest = std::max(widest, width);
    ++count;
  }
  if (Rules.Children == Arrange::Grid) {
    count = Rules.Columns > 0 ? static_cast<size_t>(Rules.Columns) : count;
    sum = static_cast<float>(count) * (Rules.Cell.X > 0 ? Rules.Cell.X : widest);
  }
  const bool isSideBySide = Rules.Children == Arrange::Row || Rules.Children == Arrange::Grid;
  return innerWidth = std::max(needed, isSideBySide ? sum + Gaps(count, Rules.Gap.X) : widest);
}

// The width that it gets in a column or stack.
float UIRect::WidthIn(float room) {
  if (Rules.Width.In == Length::Pixels) return Rules.Width.Amount;
  if (Rules.Width.In == Length::Share) return Rules.Width.Amount * room;
  return Fills(Rules.Horizontal, Rules.Width) ? room : FittedWidth(room);
}

// A text that has to break its lines is only as wide as the longest of them.
float UIRect::FittedWidth(float room) {
  const float needed = NeededWidth();
  if (needed <= room) return needed;
  const float padding = Rules.Padding.Left + Rules.Padding.Right;
  float broken = 0;
  for (Widget* widget : widgets) broken = std::max(broken, widget->NeededSize(std::max(1.f, room - padding)).X);
  return children.empty() && broken > 0 ? std::min(room, broken + padding) : room;
}

std::vector<float> UIRect::RowWidths(float room) {
  std::vector<float> widths, yielding;
  float sum = 0, grow = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const LayoutRules& rules = child->Rules;
    float width = 0;
    if (rules.Width.In == Length::Share) width = rules.Width.Amount * room;
    if (rules.Width.In != Length::Share && rules.Grow == 0) width = child->NeededWidth();
    if (IsFree(rules.Width)) yielding.push_back(width);
    widths.push_back(width);
    sum += width;
    grow += rules.Grow;
  }
  const float rest = room - sum - Gaps(widths.size(), Rules.Gap.X);
  const float widest = rest < 0 ? WidestFitting(std::move(yielding), rest) : 0;
  size_t i = 0;
  for (const UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const LayoutRules& rules = child->Rules;
    float& width = widths[i++];
    if (rest > 0 && rules.Grow > 0) width += rest * rules.Grow / grow;
    if (rest < 0 && IsFree(rules.Width)) width = std::min(width, widest);
  }
  return widths;
}

int UIRect::ColumnsIn(float room) {
  if (Rules.Columns > 0) return Rules.Columns;
  const float cell = Rules.Cell.X > 0 ? Rules.Cell.X : CellSize(0).X;
  return cell > 0 ? std::max(1, static_cast<int>((room + Rules.Gap.X) / (cell + Rules.Gap.X))) : 1;
}

Vec2 UIRect::CellSize(float room) {
  Vec2 cell = Rules.Cell;
  if (cell.X <= 0 && Rules.Columns > 0 && room > 0) {
    cell.X = (room - Gaps(static_cast<size_t>(Rules.Columns), Rules.Gap.X)) / static_cast<float>(Rules.Columns);
  }
  for (UIRect* child : children) {
    if (Rules.Cell.X <= 0 && Rules.Columns <= 0 && child->IsInFlow()) cell.X = std::max(cell.X, child->NeededWidth());
  }
  for (UIRect* child : children) {
    if (Rules.Cell.Y <= 0 && child->IsInFlow()) cell.Y = std::max(cell.Y, child->NeededHeight(cell.X));
  }
  return cell;
}

float UIRect::InnerHeight(float width) {
  if (innerHeight >= 0 && heightForWidth == width) return innerHeight;
  Refresh();
  float needed = 0;
  for (Widget* widget : widgets) needed = std::max(needed, widget->NeededSize(std::max(width, 1.f)).Y);
  std::vector<float> rowWidths;
  if (Rules.Children == Arrange::Row) rowWidths = RowWidths(width);
  float sum = 0, highest = 0;
  size_t count = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow() || Rules.Children == Arrange::Grid) continue;
    const float childWidth = Rules.Children == Arrange::Row ? rowWidths[count] : child->WidthIn(width);
    const float height = child->NeededHeight(childWidth);
    sum += height;
    highest = std::max(highest, height);
    ++count;
  }
  float inner = highest;
  if (Rules.Children == Arrange::Column) {
    inner = sum + Gaps(count, Rules.Gap.Y) - TopOverlap(children, Rules.Padding);
  }
  if (Rules.Children == Arrange::Grid) {
    const auto cells = std::count_if(children.begin(), children.end(), [](const UIRect* at) { return at->IsInFlow(); });
    const int columns = ColumnsIn(width);
    const auto lines = static_cast<size_t>((cells + columns - 1) / columns);
    inner = static_cast<float>(lines) * CellSize(width).Y + Gaps(lines, Rules.Gap.Y);
  }
  heightForWidth = width;
  return innerHeight = std::max(needed, inner);
}

void UIRect::Arrange(const Rect& newFrame) {
  const bool isSame = !isDirty && frame.W == newFrame.W && frame.H == newFrame.H;
  frame = newFrame;
  if (isSame) return;
  isDirty = false;
  Refresh();
  const Sides& padding = Rules.Padding;
  Rect inner{padding.Left, padding.Top, frame.W - padding.Left - padding.Right, frame.H - padding.Top - padding.Bottom};
  if (Rules.ScrollsAcross) inner.W = std::max(inner.W, InnerWidth());
  if (Rules.ScrollsDown) inner.H = std::max(inner.H, InnerHeight(inner.W));
  contentSize = {inner.W + padding.Left + padding.Right, inner.H + padding.Top + padding.Bottom};
  if (Rules.Children == Arrange::Stack) ArrangeStack(inner);
  if (Rules.Children == Arrange::Row) ArrangeRow(inner);
  if (Rules.Children == Arrange::Column) ArrangeColumn(inner);
  if (Rules.Children == Arrange::Grid) ArrangeGrid(inner);
  for (UIRect* child : children) {
    if (child->Rules.IsAnchored && child->GetObject().IsActive()) ArrangeAnchored(*child);
  }
  for (size_t i = 0; i < widgets.size(); ++i) widgets[i]->OnArranged();
}

void UIRect::ArrangeStack(const Rect& inner) {
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const LayoutRules& rules = child->Rules;
    const float width = child->WidthIn(inner.W);
    float height = inner.H;
    if (rules.Height.In == Length::Share) height = rules.Height.Amount * inner.H;
    if (rules.Height.In != Length::Share && !Fills(rules.Vertical, rules.Height)) height = child->NeededHeight(width);
    const Span x = Aligned(rules.Horizontal, {inner.X, inner.W}, width);
    const Span y = Aligned(rules.Vertical, {inner.Y, inner.H}, height);
    child->Arrange({x.Start, y.Start, x.Size, y.Size});
  }
}

void UIRect::ArrangeRow(const Rect& inner) {
  const std::vector<float> widths = RowWidths(inner.W);
  float sum = Gaps(widths.size(), Rules.Gap.X);
  for (const float width : widths) sum += width;
  const Span packed = Packed(Rules.Pack, inner.W - sum, widths.size());
  float x = inner.X + packed.Start;
  size_t i = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const float width = widths[i++];
    const LayoutRules& rules = child->Rules;
    const float height = rules.Height.In == Length::Share ? rules.Height.Amount * inner.H : child->NeededHeight(width);
    const Span y = Aligned(rules.Vertical, {inner.Y, inner.H}, height);
    child->Arrange({x, y.Start, width, y.Size});
    x += width + Rules.Gap.X + packed.Size;
  }
}

void UIRect::ArrangeColumn(const Rect& inner) {
  const Sides& padding = Rules.Padding;
  std::vector<Span> spans;  // where each child stands across, and how high it is
  float sum = 0, grow = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const LayoutRules& rules = child->Rules;
    float height = 0;
    if (rules.Height.In == Length::Share) height = rules.Height.Amount * inner.H;
    if (rules.Height.In != Length::Share && rules.Grow == 0) {
      height = child->NeededHeight(child->WidthIn(rules.IsBleeding ? frame.W : inner.W));
    }
    spans.push_back({0, height});
    sum += height;
    grow += rules.Grow;
  }
  const float overlap = TopOverlap(children, padding);
  float rest = inner.H + overlap - sum - Gaps(spans.size(), Rules.Gap.Y);
  size_t next = 0;
  for (const UIRect* child : children) {  // what scrolls yields
    if (!child->IsInFlow()) continue;
    float& height = spans[next++].Size;
    if (rest >= 0 || !child->Rules.ScrollsDown || child->Rules.Height.In == Length::Pixels) continue;
    const float less = std::min(height, -rest);
    height -= less;
    rest += less;
  }
  const Span packed = Packed(grow > 0 ? Align::Start : Rules.Pack, rest, spans.size());
  float y = inner.Y - overlap + packed.Start;
  size_t i = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const LayoutRules& rules = child->Rules;
    const float height = spans[i++].Size + (rest > 0 && rules.Grow > 0 ? rest * rules.Grow / grow : 0);
    const Span room = rules.IsBleeding ? Span{inner.X - padding.Left, frame.W} : Span{inner.X, inner.W};
    const Span x = Aligned(rules.Horizontal, room, child->WidthIn(room.Size));
    child->Arrange({x.Start, y, x.Size, height < rules.LeastHeight ? 0 : height});
    y += height + Rules.Gap.Y + packed.Size;
  }
}

void UIRect::ArrangeGrid(const Rect& inner) {
  Vec2 cell = CellSize(inner.W);
  const int columns = ColumnsIn(inner.W);
  const float width = static_cast<float>(columns) * cell.X + Gaps(static_cast<size_t>(columns), Rules.Gap.X);
  const float start = inner.X + Packed(Rules.Pack, inner.W - width, 1).Start;
  const auto cells =
      static_cast<int>(std::ranges::count_if(children, [](const UIRect* child) { return child->IsInFlow(); }));
  if (const int lines = (cells + columns - 1) / columns; lines > 0 && Rules.MostSpare > 0) {
    cell.Y += std::clamp((inner.H - InnerHeight(inner.W)) / static_cast<float>(lines), 0.f, Rules.MostSpare);
  }
  int i = 0;
  for (UIRect* child : children) {
    if (!child->IsInFlow()) continue;
    const auto column = static_cast<float>(i % columns), line = static_cast<float>(i / columns);
    const float left = column * (cell.X + Rules.Gap.X);
    const bool isLast = ++i == cells;
    child->Arrange({start + left, inner.Y + line * (cell.Y + Rules.Gap.Y),
                    isLast && Rules.IsFlush ? width - left : cell.X, cell.Y});
  }
}

void UIRect::ArrangeAnchored(UIRect& child) {
  const LayoutRules& rules = child.Rules;
  if (const auto& place = rules.InScene) {
    const Rect& pixels = place->Pixels;
    return child.Arrange(
        {pixels.X, pixels.Y + place->TopShare * frame.H, pixels.W, pixels.H + place->HeightShare * frame.H});
  }
  float width = rules.Horizontal == Align::Stretch ? frame.W : child.NeededWidth();
  if (rules.Width.In == Length::Fit) width = child.FittedWidth(frame.W);
  if (rules.Width.In == Length::Share) width = rules.Width.Amount * frame.W;
  float height = rules.Vertical == Align::Stretch ? frame.H : child.NeededHeight(width);
  if (rules.Height.In == Length::Share) {
    height = rules.Height.Amount * frame.H;
    if (rules.MostHeight != 0) height = std::min(height, HeightOf(rules.MostHeight));
  }
  const Span x = Aligned(rules.Horizontal, {0, frame.W}, width);
  const Span y = Aligned(rules.Vertical, {0, frame.H}, height);
  child.Arrange({x.Start, y.Start, x.Size, y.Size});
}

}  // namespace Tovalen
