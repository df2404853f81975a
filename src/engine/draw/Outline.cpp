#include "engine/draw/Outline.h"

#include <limits>

namespace Tovalen {
namespace {

// Turns the squared distances along one line into those to the nearest point of a parabola over each place: done for
// the columns and then for the rows, it finds how far every pixel is from the shape.
class DistancePass {
 public:
  explicit DistancePass(int longest) : values(longest), places(longest), borders(longest + 1) {}

  void Run(float* line, int count, int step) {
    constexpr float endless = std::numeric_limits<float>::infinity();
    int last = -1;
    for (int i = 0; i < count; ++i) {
      const float value = line[i * step];
      if (value == endless) continue;
      float border = -endless;
      while (last >= 0) {
        const float other = places[last];
        border = (value - values[last] + i * i - other * other) / (2 * (i - other));
        if (border > borders[last]) break;
        --last;
      }
      if (last < 0) border = -endless;
      ++last;
      values[last] = value;
      places[last] = static_cast<float>(i);
      borders[last] = border;
    }
    if (last < 0) return;
    for (int i = 0, nearest = 0; i < count; ++i) {
      while (nearest < last && borders[nearest + 1] < i) ++nearest;
      const float apart = i - places[nearest];
      line[i * step] = apart * apart + values[nearest];
    }
  }

 private:
  std::vector<float> values, places, borders;
};

}  // namespace

Bitmap DrawOutline(const Bitmap& shape, float width, float lower) {
  std::vector<float> distances(shape.Pixels.size());
  for (size_t i = 0; i < distances.size(); ++i) {
    const float outside = 0.5f - (shape.Pixels[i] >> 24) / 255.f;  // of the edge that runs through a pixel
    distances[i] = outside == 0.5f ? std::numeric_limits<float>::infinity() : outside > 0 ? outside * outside : 0;
  }
  DistancePass pass(std::max(shape.Width, shape.Height));
  for (int x = 0; x < shape.Width; ++x) pass.Run(distances.data() + x, shape.Height, shape.Width);
  for (int y = 0; y < shape.Height; ++y) pass.Run(distances.data() + size_t{1} * y * shape.Width, shape.Width, 1);

  Bitmap grown(shape.Width, shape.Height);
  const uint32_t ink = Premultiplied(Ink);
  for (size_t i = 0; i < distances.size(); ++i) {
    const float cover = std::clamp(width + 0.75f - std::sqrt(distances[i]), 0.f, 1.f);
    if (cover > 0) grown.Pixels[i] = Over(0, ink, static_cast<uint32_t>(cover * 255 + 0.5f));
  }
  Bitmap outline = grown;
  outline.Lay(grown, 0, static_cast<int>(std::lround(lower)));
  return outline;
}

}  // namespace Tovalen
