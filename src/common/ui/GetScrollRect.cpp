#include "common/ui/GetScrollRect.h"

#include "engine/ui/Scroll.h"

namespace Tovalen {
namespace {

// Where a view must stand so that a part of its content, counted from the end at which positions begin, is aligned.
float PositionFor(float from, float size, float content, float viewport, float align) {
  return std::clamp((from + (size - viewport) * align) / (content - viewport), 0.0f, 1.0f);
}

}  // namespace

float GetScrollRect::OnSetVerticalScrollToTarget(ScrollView& view, Object& target, float align) {
  const float content = view.ContentSize().Y, viewport = view.ViewportSize().Y;
  if (content <= viewport) return 0;
  const Rect place = UIRect::Of(target)->RectIn(view.GetObject());
  const float position = PositionFor(content - place.Y - place.H, place.H, content, viewport, align);
  view.SetVerticalPosition(position);
  return position;
}

float GetScrollRect::ScrollToBeTop(ScrollView& view, Object& target) {
  return OnSetVerticalScrollToTarget(view, target, 1);
}
float GetScrollRect::ScrollToCentering(ScrollView& view, Object& target) {
  return OnSetVerticalScrollToTarget(view, target, 0.5f);
}
float GetScrollRect::OnSetHorizontalScrollToTarget(ScrollView& view, Object& target, float align) {
  const float content = view.ContentSize().X, viewport = view.ViewportSize().X;
  if (content <= viewport) return 0;
  const Rect place = UIRect::Of(target)->RectIn(view.GetObject());
  const float position = PositionFor(place.X, place.W, content, viewport, align);
  view.SetHorizontalPosition(position);
  return position;
}

}  // namespace Tovalen
