#include "engine/ui/Decor.h"

#include "engine/draw/Fighter.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"

namespace Tovalen {

void ShapeView::Draw(Painter& painter, const Rect& rect) {
  constexpr float slow = 6;
  const double time = std::abs(Spin) > slow ? Time.Real : Time.SlowReal;
  ShapeStyle shown = Style;
  shown.Turn += static_cast<float>(std::fmod(time * Spin, 360));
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

void FighterView::Draw(Painter& painter, const Rect& rect) {
  constexpr float share = 0.72f, groundAt = 0.92f, left = 0.12f;  // leaves room for what is held up
  const ClipPose pose = GetObject().Get<ClipPlayer>()->Pose();
  if (Height > 0)
    return DrawStanding(painter, Picture, {rect.Center().X, rect.Y + rect.H}, Height, pose, Tint, IsAsleep, Raise);
  const float height = rect.H * share;
  DrawStanding(painter, Picture, {rect.Center().X - left * height, rect.Y + rect.H * groundAt}, height, pose, Tint,
               IsAsleep, Raise);
}

void DrawStanding(Painter& painter, std::string_view picture, Vec2 ground, float height, const ClipPose& pose,
                  Color tint, bool isAsleep, float raise) {
  constexpr Color shadow{13, 16, 42, 102};
  painter.Ellipse({ground.X - height * 0.43f, ground.Y - height * 0.1f, height * 0.86f, height * 0.2f}, shadow);
  painter.PushTransform(ground, pose.Size, pose.Turn, Vec2{pose.Move.X, -pose.Move.Y} * height);
  DrawFighter(painter, picture, ground, height,
              {.Swing = pose.Swing + 1.3f * raise,
               .Aim = -raise,
               .Trace = pose.Trace,
               .Step = pose.Step,
               .Asleep = isAsleep,
               .Tint = tint});
  painter.Pop();
}

}  // namespace Tovalen
