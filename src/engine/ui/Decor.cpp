#include "engine/ui/Decor.h"

#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

void ShapeView::Draw(Painter& painter, const Rect& rect) {
  ShapeStyle shown = Style;
  shown.Turn += static_cast<float>(std::fmod(Time.Real * Spin, 360));
  painter.Shape(rect, shown);
}

void LineView::Draw(Painter& painter, const Rect& rect) {
  const UIRect* parent = Place().Parent();
  if (!parent) return;
  Object& around = parent->GetObject();
  Object *from = around.Find(From), *to = around.Find(To);
  if (!from || !to) return;
  const Vec2 corner = Vec2{rect.X, rect.Y} - [&] {
    const Rect own = Place().RectIn(around);
    return Vec2{own.X, own.Y};
  }();
  painter.Line(corner + UIRect::Of(*from)->RectIn(around).Center(), corner + UIRect::Of(*to)->RectIn(around).Center(),
               Width, Tint);
}

void Burst::SetEffect(std::string_view name) {
  effect.emplace(name);
}

void Burst::Play() {
  constexpr double ShortestPause = 0.2;
  if (!effect || pause > 0) return;
  effect->Play();
  pause = ShortestPause;
}

void Burst::Draw(Painter& painter, const Rect& rect) {
  if (effect) effect->Draw(painter, rect.Center());
}

void Burst::OnFrame() {
  pause -= Time.RealDelta;
  if (effect && effect->IsPlaying()) effect->Step(static_cast<float>(Time.RealDelta));
}

}  // namespace Tovalen
