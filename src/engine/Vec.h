// Points, directions and sizes.
#pragma once

namespace Tovalen {

struct Vec2 {
  float X = 0, Y = 0;

  float Length() const { return std::sqrt(X * X + Y * Y); }
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.X + b.X, a.Y + b.Y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.X - b.X, a.Y - b.Y}; }
  friend Vec2 operator*(Vec2 a, float by) { return {a.X * by, a.Y * by}; }
  friend Vec2 operator/(Vec2 a, float by) { return {a.X / by, a.Y / by}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  friend bool operator==(const Vec2&, const Vec2&) = default;
};

struct Vec3 {
  float X = 0, Y = 0, Z = 0;

  Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
  Vec3(Vec2 flat, float z = 0) : X(flat.X), Y(flat.Y), Z(z) {}

  Vec2 Flat() const { return {X, Y}; }
  float Length() const { return std::sqrt(X * X + Y * Y + Z * Z); }
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
  friend Vec3 operator*(Vec3 a, float by) { return {a.X * by, a.Y * by, a.Z * by}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  friend bool operator==(const Vec3&, const Vec3&) = default;
};

constexpr float Radians(float degrees) {
  return degrees * 3.14159265f / 180;
}

inline float Distance(Vec2 a, Vec2 b) {
  return (a - b).Length();
}

}  // namespace Tovalen
