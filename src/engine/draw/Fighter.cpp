#include "engine/draw/Fighter.h"

#include "engine/draw/Pictures.h"

namespace Tovalen {
namespace {

// All lengths are shares of the height.
constexpr float bodyAboveFeet = 0.085f, inTheAir = 0.3f;
constexpr Vec2 foot{0.23f, 0.23f * Pictures::FootFlatness};
constexpr float feetApart = 0.28f, lifted = 0.06f;

constexpr Vec2 shoulder{0.17f, -0.155f};  // from the middle, upwards
constexpr Vec2 arm{0.3f, 0.16f};
constexpr float armStart = -0.06f;  // before the shoulder
constexpr float fist = 0.19f, fistAt = 0.273f, gripAt = 0.277f;
constexpr float weapon = 0.92f, gripInside = 0.2f;  // the grip lies so far from the lower left corner of the weapon

constexpr float carriedArm = -8, carriedWeapon = -12;  // degrees
constexpr float armShare = 0.4f;  // of a swing; the wrist does the rest

constexpr float traceGrowth = 0.16f, traceEdge = 0.4f;  // of a better blade's light: it grows inwards
constexpr float traceReach = 1.02f, traceWidth = 0.3f,
                traceStep = 30;  // few lengths, since each is drawn once and kept

constexpr Color skinTop{255, 218, 108}, skinBottom{247, 176, 44}, white{255, 255, 255};

Vec2 Turned(Vec2 by, float degrees) {
  const float sine = std::sin(Radians(degrees)), cosine = std::cos(Radians(degrees));
  return {by.X * cosine - by.Y * sine, by.X * sine + by.Y * cosine};
}

// The fighter's places on the canvas.
class Frame {
 public:
  Frame(const BodyParts& parts, Vec2 ground, float height, const FighterPose& pose)
      : Height(height), Forwards(pose.LooksLeft ? -1.f : 1.f) {
    const float lift = parts.Feet ? bodyAboveFeet : parts.IsInTheAir ? inTheAir : 0;
    Middle = ground - Vec2{0, (0.5f + lift) * height};
    Shoulder = Vec2{shoulder.X + parts.ArmAt.X, parts.ArmAt.Y - shoulder.Y};
    ArmTurn = carriedArm + pose.Swing * armShare + pose.Aim;
    WeaponTurn = ArmTurn + carriedWeapon + pose.Swing * (1 - armShare);
  }

  // A point of the arm, so far from the shoulder.
  Vec2 OnArm(float along) const { return Place(Shoulder + Turned({along, 0}, ArmTurn)); }
  Vec2 OnWeapon(Vec2 fromGrip) const {
    return Place(Shoulder + Turned({gripAt, 0}, ArmTurn) + Turned(fromGrip, WeaponTurn));
  }

  // Where the tip is seen from the shoulder: degrees, clockwise from the top, if it looked to the right.
  float TipAngle() const {
    const Vec2 tip = Turned({gripAt, 0}, ArmTurn) + Turned(Vec2{1, -1} * (1 - 2 * gripInside) * weapon, WeaponTurn);
    return std::atan2(tip.X, -tip.Y) * 180 / 3.14159265f;
  }
  Vec2 ShoulderPlace() const { return Place(Shoulder); }

  Vec2 Middle, Shoulder;  // the shoulder in shares, from the middle
  float Height, Forwards, ArmTurn = 0, WeaponTurn = 0;

 private:
  Vec2 Place(Vec2 share) const { return Middle + Vec2{share.X * Forwards, share.Y} * Height; }
};

Rect BoxAround(Vec2 middle, Vec2 size) {
  return {middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y};
}

void DrawLimb(Painter& painter, Vec2 middle, Vec2 size, BodyParts::Tones tones, bool isWhite, float degrees = 0) {
  if (isWhite) tones = {white, white};
  const BoxStyle style{.Top = tones.Top,
                       .Bottom = tones.Bottom,
                       .Border = Ink,
                       .BorderWidth = 4,
                       .Corner = std::min(size.X, size.Y) / 2};
  if (degrees != 0) painter.PushTransform(middle, {1, 1}, degrees, {});
  painter.Box(BoxAround(middle, size), style);
  if (degrees != 0) painter.Pop();
}

void DrawTrace(Painter& painter, const Frame& frame, float degrees, const BladeLight& blade) {
  const float length = std::ceil(degrees / traceStep) * traceStep;
  const float reach = traceReach * (1 + (blade.Size - 1) * traceGrowth) * frame.Height;
  const Vec2 middle = frame.ShoulderPlace();
  painter.PushAlpha(degrees / (2 * traceStep));
  painter.PushTransform(middle, {frame.Forwards, 1}, 0, {});
  ShapeStyle sweep{.What = ShapeStyle::Sweep,
                   .Tint = blade.Size > 1 ? blade.Edge : blade.Light,
                   .Edge = blade.Edge,
                   .Width = traceWidth * blade.Size * frame.Height,
                   .To = length,
                   .Turn = frame.TipAngle() - length};
  painter.Shape(BoxAround(middle, Vec2{2, 2} * reach), sweep);
  if (blade.Size > 1) {  // a bright edge upon the colour
    sweep.Tint = sweep.Edge = blade.Light;
    sweep.Width *= traceEdge;
    painter.Shape(BoxAround(middle, Vec2{2, 2} * reach), sweep);
  }
  painter.Pop();
  painter.Pop();
}

std::string_view Carried(std::string_view name) {
  const size_t plus = name.find('+');
  return plus == name.npos ? "" : name.substr(plus + 1, name.find('+', plus + 1) - plus - 1);
}

}  // namespace

void DrawFighter(Painter& painter, std::string_view name, Vec2 ground, float height, const FighterPose& pose) {
  const BodyParts& parts = Pictures::PartsOf(name);
  const Frame frame(parts, ground, height, pose);
  const std::string_view carried = Carried(name);
  PictureLook look{.Tint = pose.Tint, .Mirror = pose.Mirror, .White = pose.White, .Asleep = pose.Asleep};

  if (parts.Arm && !carried.empty() && pose.Trace > 1) DrawTrace(painter, frame, pose.Trace, pose.Blade);
  for (const BodyParts::Thing& thing : parts.Behind) {
    const Vec2 middle = frame.Middle + Vec2{(thing.At.X - 0.5f) * frame.Forwards, thing.At.Y - 0.5f} * height;
    PictureLook behind = look;
    behind.Mirror = pose.LooksLeft;
    behind.Turn = thing.Turn * frame.Forwards;
    painter.Picture(thing.Picture, BoxAround(middle, Vec2{1, 1} * thing.Size * height), behind);
  }
  if (parts.Feet) {
    for (const float side : {-1.f, 1.f}) {
      const float up = foot.Y / 2 + std::max(0.f, side * pose.Step) * lifted;
      const Vec2 middle = ground + Vec2{side * feetApart / 2, -up} * height;
      if (parts.Foot.empty() || pose.White) {
        DrawLimb(painter, middle, foot * height, *parts.Feet, pose.White);
      } else {
        painter.Picture(parts.Foot, BoxAround(middle, Vec2{foot.X, foot.X} * height));
      }
    }
  }
  painter.Picture(parts.Arm ? name.substr(0, name.find('+')) : name, BoxAround(frame.Middle, Vec2{1, 1} * height),
                  look);
  if (!parts.Arm) return;

  if (!carried.empty()) {
    const Vec2 middle = frame.OnWeapon(Vec2{0.5f - gripInside, gripInside - 0.5f} * weapon);
    PictureLook held = look;
    held.Mirror = pose.LooksLeft;
    held.Turn = frame.WeaponTurn * frame.Forwards;
    painter.Picture(Pictures::Held(carried), BoxAround(middle, Vec2{1, 1} * weapon * height), held);
  }
  const float turn = frame.ArmTurn * frame.Forwards;
  DrawLimb(painter, frame.OnArm(armStart + arm.X / 2), arm * height, *parts.Arm, pose.White, turn);
  DrawLimb(painter, frame.OnArm(fistAt), Vec2{1, 1} * fist * height, {skinTop, skinBottom}, pose.White);
}

}  // namespace Tovalen
