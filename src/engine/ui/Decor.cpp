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

void FighterView::Strike() {
  constexpr double apart = 0.3;  // more flashes a second hurt the eyes
  if (GetObject().Get<ClipPlayer>()->Playing() != "OnAttack") struckAt = Time.Game;  // who strikes himself stands firm
  if (Time.Game >= whiteSince + apart) whiteSince = Time.Game;
}

ClipPose FighterView::Pose() const {
  ClipPose pose = GetObject().Get<ClipPlayer>()->Pose();
  if (struckAt < 0) return pose;
  const ClipPose struck = PoseOf("Anybody", "Struck", static_cast<float>(Time.Game - struckAt));
  pose.Turn -= struck.Turn;
  pose.Size = {pose.Size.X * struck.Size.X, pose.Size.Y * struck.Size.Y};
  return pose;
}

void FighterView::Draw(Painter& painter, const Rect& rect) {
  constexpr float share = 0.72f, groundAt = 0.92f, left = 0.12f;  // leaves room for what is held up
  constexpr double whiteSeconds = 0.1;
  const bool isWhite = whiteSince >= 0 && Time.Game < whiteSince + whiteSeconds;
  FighterPose look = FighterPose::Raised(Raise);
  look.White = isWhite;
  look.Asleep = IsAsleep;
  look.Tint = Tint;
  const Vec2 foot{rect.Center().X, rect.Y + rect.H};
  if (Height > 0) return DrawStanding(painter, Picture, foot, Height, Pose(), look);
  const float height = rect.H * share;
  DrawStanding(painter, Picture, {foot.X - left * height, rect.Y + rect.H * groundAt}, height, Pose(), look);
}

void DrawStanding(Painter& painter, std::string_view picture, Vec2 ground, float height, const ClipPose& pose,
                  const FighterPose& look) {
  constexpr Color shadow{13, 16, 42, 102};
  painter.Ellipse({ground.X - height * 0.43f, ground.Y - height * 0.1f, height * 0.86f, height * 0.2f}, shadow);
  painter.PushTransform(ground, pose.Size, pose.Turn, Vec2{pose.Move.X, -pose.Move.Y} * height);
  FighterPose moving = look;
  moving.Swing += pose.Swing;
  moving.Trace = pose.Trace;
  moving.Step = pose.Step;
  DrawFighter(painter, picture, ground, height, moving);
  painter.Pop();
}

}  // namespace Tovalen
