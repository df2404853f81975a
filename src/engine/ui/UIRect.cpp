#include "engine/ui/UIRect.h"

#include <typeinfo>

#include "engine/draw/Painter.h"

namespace Tovalen {

namespace {

constexpr float Overhang = 24;  // marks and light at the sides of a list aren't cut off
constexpr float OverhangSeen = 80;  // how far something may reach out of the rectangle it belongs to

bool Touches(const Rect& a, const Rect& b) {
  return a.X - OverhangSeen < b.X + b.W && b.X - OverhangSeen < a.X + a.W && a.Y - OverhangSeen < b.Y + b.H &&
         b.Y - OverhangSeen < a.Y + a.H;
}

// How far a point lies from a place; nothing when it would be outside even if the place were as wide and high as
// `reach`.
std::optional<float> DistanceWithin(float reach, const Rect& place, Vec2 at) {
  const Vec2 beyond{std::max({place.X - at.X, at.X - place.X - place.W, 0.f}),
                    std::max({place.Y - at.Y, at.Y - place.Y - place.H, 0.f})};
  const bool isNearAcross = beyond.X == 0 || beyond.X <= (reach - place.W) / 2;
  const bool isNearDown = beyond.Y == 0 || beyond.Y <= (reach - place.H) / 2;
  return isNearAcross && isNearDown ? std::optional(beyond.Length()) : std::nullopt;
}

}  // namespace

UIRect& Widget::Place() const {
  return *UIRect::Of(GetObject());
}

UIRect* UIRect::Of(const Object& object) {
  const auto& components = object.Components();
  Component* first = components.empty() ? nullptr : components.front().get();
  return first && typeid(*first) == typeid(UIRect) ? static_cast<UIRect*>(first) : nullptr;
}

UIRect& UIRect::AddChild(Object& parent, std::string name) {
  auto child = std::make_unique<Object>(std::move(name));
  UIRect& rect = child->Add<UIRect>();  // before it comes to its parent, which lists it then
  parent.AddChild(std::move(child));
  return rect;
}

UIRect* UIRect::Parent() const {
  const Object* parent = GetObject().Parent();
  return parent ? Of(*parent) : nullptr;
}

void UIRect::OnChildrenChanged() {
  areChildrenKnown = false;
  MarkDirty();
}

void UIRect::Refresh() {
  const Object& object = GetObject();
  if (knownComponents != object.Components().size()) {
    knownComponents = object.Components().size();
    widgets.clear();
    for (const auto& component : object.Components()) {
      if (Widget* widget = dynamic_cast<Widget*>(component.get())) widgets.push_back(widget);
    }
  }
  if (areChildrenKnown) return;
  areChildrenKnown = true;
  children.clear();
  for (size_t i = 0; i < object.ChildCount(); ++i) {
    if (UIRect* child = Of(object.Child(i))) children.push_back(child);
  }
}

Rect UIRect::Frame() {
  Update();
  return frame;
}

Vec2 UIRect::Size() {
  Update();
  return {frame.W, frame.H};
}

Vec2 UIRect::ContentSize() {
  Update();
  return contentSize;
}

void UIRect::SetSize(Vec2 pixels) {
  Rules.Width = {Length::Pixels, pixels.X};
  Rules.Height = {Length::Pixels, pixels.Y};
  MarkDirty();
}

Rect UIRect::RectIn(const Object& above) {
  Update();
  Rect rect{0, 0, frame.W, frame.H};
  for (const UIRect* at = this; at && &at->GetObject() != &above; at = at->Parent()) {
    rect.X += at->frame.X;
    rect.Y += at->frame.Y;
  }
  return rect;
}

Rect UIRect::ScreenRect() {
  Update();
  std::array corners{Vec2{}, Vec2{frame.W, 0}, Vec2{0, frame.H}, Vec2{frame.W, frame.H}};
  for (const UIRect* at = this; at; at = at->Parent()) {
    UIRect* parent = at->Parent();
    const Vec2 origin = at->Corner(parent ? parent->ChildShift() : Vec2{});
    const Vec2 pivot{at->Pivot.X * at->frame.W, at->Pivot.Y * at->frame.H};
    for (Vec2& corner : corners) corner = origin + at->Turned(corner, pivot, false);
  }
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const Vec2 corner : corners) {
    low = {std::min(low.X, corner.X), std::min(low.Y, corner.Y)};
    high = {std::max(high.X, corner.X), std::max(high.Y, corner.Y)};
  }
  return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

Vec2 UIRect::Corner(Vec2 origin) const {
  return origin + Vec2{frame.X, frame.Y} + Offset + GetObject().LocalPosition.Flat();
}

Vec2 UIRect::ChildShift() {
  Vec2 shift;
  for (const Widget* widget : widgets) shift += widget->ChildShift();
  return shift;
}

bool UIRect::IsPlain() const {
  const Object& object = GetObject();
  return object.LocalScale.X == 1 && object.LocalScale.Y == 1 && object.LocalTurn == 0;
}

// Scales and turns a point as the object itself is; `back` undoes it.
Vec2 UIRect::Turned(Vec2 point, Vec2 about, bool back) const {
  if (IsPlain()) return point;
  const Object& object = GetObject();
  const Vec2 scale = object.LocalScale.Flat();
  const float angle = Radians(object.LocalTurn);  // counter-clockwise to the eye, though y points down
  const float c = std::cos(angle), s = std::sin(angle);
  const Vec2 away = point - about;
  if (!back) {
    const Vec2 scaled{away.X * scale.X, away.Y * scale.Y};
    return about + Vec2{scaled.X * c + scaled.Y * s, scaled.Y * c - scaled.X * s};
  }
  const Vec2 straight{away.X * c - away.Y * s, away.Y * c + away.X * s};
  return about + Vec2{straight.X / scale.X, straight.Y / scale.Y};
}

void UIRect::Draw(Painter& painter, Vec2 origin, const Rect* seen) {
  const Object& object = GetObject();
  if (!object.IsActive() || Alpha <= 0 || object.LocalScale.X == 0 || object.LocalScale.Y == 0) return;
  Refresh();
  const Vec2 corner = Corner(origin);
  const Rect rect{corner.X, corner.Y, frame.W, frame.H};
  const bool isPlain = IsPlain();
  if (!isPlain) {
    const Vec2 pivot = corner + Vec2{Pivot.X * frame.W, Pivot.Y * frame.H};
    painter.PushTransform(pivot, object.LocalScale.Flat(), -object.LocalTurn, {});
    seen = nullptr;
  }
  if (!seen || Touches(rect, *seen)) {
    if (Alpha < 1) painter.PushAlpha(Alpha);
    for (Widget* widget : widgets) widget->Draw(painter, rect);
    const bool isCut = Rules.ScrollsAcross || Rules.ScrollsDown;
    if (isCut)
      painter.PushClip(Rules.ScrollsAcross ? rect : Rect{rect.X - Overhang, rect.Y, rect.W + 2 * Overhang, rect.H});
    const Vec2 childOrigin = corner + ChildShift();
    for (UIRect* child : children) child->Draw(painter, childOrigin, isCut ? &rect : seen);
    if (isCut) painter.Pop();
    for (Widget* widget : widgets) widget->DrawAbove(painter, rect);
    if (Alpha < 1) painter.Pop();
  }
  if (!isPlain) painter.Pop();
}

const Look* UIRect::TextLook() {
  for (UIRect* at = this; at; at = at->Parent()) {
    at->Refresh();
    for (const Widget* widget : at->widgets) {
      if (const Look* look = widget->TextLook()) return look;
    }
  }
  return nullptr;
}

UIRect* UIRect::Hit(Vec2 point, Vec2 origin, NearMiss* near) {
  const Object& object = GetObject();
  if (!object.IsActive() || Alpha <= 0 || object.LocalScale.X == 0 || object.LocalScale.Y == 0) return nullptr;
  Refresh();
  const Vec2 corner = Corner(origin);
  const Vec2 at = Turned(point, corner + Vec2{Pivot.X * frame.W, Pivot.Y * frame.H}, true);
  const Rect place{corner.X, corner.Y, frame.W, frame.H};
  const bool isInside = place.Contains(at);
  if (!isInside && (Rules.ScrollsAcross || Rules.ScrollsDown)) return nullptr;
  const Vec2 childOrigin = corner + ChildShift();
  for (auto child = children.rbegin(); child != children.rend(); ++child) {
    if (UIRect* hit = (*child)->Hit(at, childOrigin, near)) return hit;
  }
  if (near && !isInside && Reach > 0 && TakesPointer) {
    const std::optional<float> distance = DistanceWithin(Reach, place, at);
    if (distance && (!near->Missed || *distance < near->Distance)) *near = {this, *distance};
  }
  if (!isInside || !TakesPointer) return nullptr;
  const bool isOpen = std::any_of(widgets.begin(), widgets.end(), [&](Widget* widget) { return widget->IsOpenAt(at); });
  return isOpen ? nullptr : this;
}

}  // namespace Tovalen
