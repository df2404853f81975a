// One line of a scene for many things: in a row, on a circle, along a way, strewn.
//
//   Door 58,478 times=4,3 step=250,326               # side by side, in three lines
//   disc 540,960 30 #fff times=24 around=416         # on a circle
//   disc 60,770 900,700 30x22 #fff every=44 bend=30  # along the way between two places
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

struct SceneCopies {
  struct Copy {
    Vec2 At;
    std::optional<Vec2> Size;
    float Share = 1, Turn = 0;

    // But for its place
    bool IsLike(const Copy& other) const { return Size == other.Size && Share == other.Share && Turn == other.Turn; }
  };

  std::vector<Copy> Places;  // as they stand in the line
  Vec2 Times{0, 1}, Step;  // so many side by side, and so many lines of them
  bool AreBricks = false;  // every other line begins half a step later
  float Some = 1;  // the share that is there
  std::optional<Vec2> Around;  // on a circle of this radius, from this angle on
  bool IsTurned = false;  // and each stands upright on it
  float Every = 0, Free = 0;  // one each so many pixels along the way between the places; free at both ends
  float Bend = 0, Hang = 0;  // how far the way goes to the side, in turns, and how far down
  Vec2 Within;  // strewn in a rectangle
  float Vary = 0;  // so much smaller may they be
  int Seed = 1;

  // Nothing when the word says nothing of this, false when it makes no sense.
  std::optional<bool> Read(std::string_view word);

  Vec2 Between(size_t leg, float share) const;  // on the way from one place to the next
  std::vector<Copy> All() const;

 private:
  bool RunsAlong() const;
  void AddLeg(size_t leg, std::vector<Copy>& all) const;
};

// A word that is a number, a place or a size.
bool IsNumeric(std::string_view word);

// "120" or "120x90"
bool ReadSize(std::string_view text, Vec2& size);

}  // namespace Tovalen
