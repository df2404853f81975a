#include "engine/draw/Metal.h"

#include "engine/draw/Outline.h"
#include "engine/draw/PictureFiles.h"

namespace Tovalen {
namespace {

// Silhouettes are 512 wide and get a margin for the ink. The lengths below are in these units.
constexpr float shapeSide = 512, margin = 20, side = shapeSide + 2 * margin;
constexpr float edgeWidth = 17, edgeLower = 9;
constexpr float leastInk = 9, inkGrowth = 14;  // small pictures get a finer line
constexpr float mostInk = 6;  // pixels
constexpr float edgeSoftness = 7;  // how far the light sees an edge as round
constexpr float relief = 18;

struct Material {
  std::string_view Name;
  Color Dark, Middle, Light;
};
constexpr Material materials[] = {
    {"iron", {93, 107, 134}, {180, 193, 216}, {244, 248, 255}},
    {"copper", {147, 64, 27}, {234, 148, 80}, {255, 226, 182}},
    {"jade", {13, 112, 72}, {64, 209, 138}, {220, 255, 223}},
    {"sapphire", {28, 66, 168}, {74, 152, 255}, {216, 241, 255}},
    {"amethyst", {83, 33, 163}, {171, 107, 250}, {244, 222, 255}},
    {"ruby", {176, 26, 60}, {255, 109, 124}, {255, 240, 232}},
    {"sun", {207, 90, 16}, {255, 186, 51}, {255, 251, 210}},
    {"fire", {224, 48, 28}, {255, 154, 44}, {255, 242, 168}},
    {"ice", {47, 134, 224}, {143, 224, 255}, {255, 255, 255}},
    {"thunder", {122, 61, 240}, {201, 164, 255}, {255, 255, 255}},
    {"gold", {200, 102, 15}, {255, 194, 60}, {255, 246, 196}},
    {"leaf", {31, 138, 58}, {123, 224, 90}, {240, 255, 192}},
    {"cloth", {156, 18, 52}, {224, 48, 74}, {255, 111, 98}},
    {"spark", {255, 194, 46}, {255, 242, 160}, {255, 255, 255}},
    {"white", {197, 208, 240}, {255, 255, 255}, {255, 255, 255}},
    {"sky", {46, 107, 224}, {108, 184, 255}, {224, 244, 255}},
};
constexpr Color woodDark{94, 47, 24}, woodLight{185, 113, 58};

const Material* Find(std::string_view name) {
  const auto found = std::ranges::find(materials, name, &Material::Name);
  return found == std::end(materials) ? nullptr : &*found;
}

struct Tone {
  float R = 0, G = 0, B = 0;
};

Tone ToneBetween(Color a, Color b, float share) {
  share = std::clamp(share, 0.f, 1.f);
  return {a.R + (b.R - a.R) * share, a.G + (b.G - a.G) * share, a.B + (b.B - a.B) * share};
}

// The colour at a place in units.
Tone ToneAt(const Material& material, float grip, float x, float y) {
  if (grip == 0) {
    const float down = (y - margin) / shapeSide;
    return down < 0.5f ? ToneBetween(material.Light, material.Middle, down * 2)
                       : ToneBetween(material.Middle, material.Dark, down * 2 - 1);
  }
  constexpr float from = 30, to = 482;  // where the grip begins and the tip ends, on both axes
  const float along = (x - margin - from + to - (y - margin)) / (2 * (to - from));
  if (along < grip) return ToneBetween(woodDark, woodLight, along / grip);
  const float blade = (along - grip) / (1 - grip);
  return blade < 0.5f ? ToneBetween(material.Dark, material.Middle, blade * 2)
                      : ToneBetween(material.Middle, material.Light, blade * 2 - 1);
}

// How high each pixel lies when the edges are rounded off.
std::vector<float> Heights(const Bitmap& shape, float softness) {
  const int reach = static_cast<int>(std::ceil(softness * 2.5f));
  std::vector<float> weights(2 * reach + 1);
  float sum = 0;
  for (int i = -reach; i <= reach; ++i) sum += weights[i + reach] = std::exp(-i * i / (2 * softness * softness));
  for (float& weight : weights) weight /= sum;

  const int width = shape.Width, height = shape.Height;
  std::vector<float> across(shape.Pixels.size()), heights(shape.Pixels.size());
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const uint32_t alpha = shape.Row(y)[x] >> 24;
      if (!alpha) continue;
      for (int i = std::max(-reach, -x); i <= std::min(reach, width - 1 - x); ++i) {
        across[size_t{1} * y * width + x + i] += weights[i + reach] * alpha / 255;
      }
    }
  }
  for (int y = 0; y < height; ++y) {
    for (int i = std::max(-reach, -y); i <= std::min(reach, height - 1 - y); ++i) {
      const float* from = across.data() + size_t{1} * (y + i) * width;
      float* to = heights.data() + size_t{1} * y * width;
      for (int x = 0; x < width; ++x) to[x] += weights[i + reach] * from[x];
    }
  }
  return heights;
}

uint32_t Lit(Tone tone, float slopeX, float slopeY) {
  const float length = std::sqrt(slopeX * slopeX + slopeY * slopeY + 1);
  const float nx = -slopeX / length, ny = -slopeY / length, nz = 1 / length;
  const float plain = 1.2f * std::max(0.f, -0.35f * nx - 0.5f * ny + 0.79f * nz) + 0.08f;
  const float shine = 0.72f * 255 * std::pow(std::max(0.f, -0.2f * nx - 0.28f * ny + 0.94f * nz), 18.f);
  const auto part = [&](float channel) {
    return static_cast<uint32_t>(std::clamp(channel * plain + shine, 0.f, 255.f));
  };
  return 0xff000000 | part(tone.R) << 16 | part(tone.G) << 8 | part(tone.B);
}

}  // namespace

bool IsMaterial(std::string_view name) {
  return Find(name);
}

Bitmap DrawMetal(std::string_view silhouette, const MetalStyle& style, int size) {
  const float perUnit = size / side;
  const int shapeSize = std::max(1, static_cast<int>(std::lround(shapeSide * perUnit)));
  const Vec2 middle = Vec2{1, 1} * (size / 2.f), whole = Vec2{1, 1} * static_cast<float>(shapeSize);
  Bitmap shape(size, size);
  shape.Draw(PictureFiles::ReadSilhouette(silhouette, shapeSize), middle, whole, style.Flip ? 180.f : 0, style.Flip);

  const float ink = std::min(std::min(leastInk + size / inkGrowth, edgeWidth) * perUnit, mostInk);
  Bitmap picture = style.Bare ? Bitmap(size, size) : DrawOutline(shape, ink, ink * edgeLower / edgeWidth);
  const Material* material = Find(style.Material);
  if (!material) material = Find("white");
  const std::vector<float> heights =
      style.Bare ? std::vector<float>(shape.Pixels.size()) : Heights(shape, edgeSoftness * perUnit);
  const auto heightAt = [&](int x, int y) {
    return heights[size_t{1} * std::clamp(y, 0, size - 1) * size + std::clamp(x, 0, size - 1)];
  };
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      const uint32_t alpha = shape.Row(y)[x] >> 24;
      if (!alpha) continue;
      const float slopeX = relief * perUnit * (heightAt(x + 1, y) - heightAt(x - 1, y)) / 2;
      const float slopeY = relief * perUnit * (heightAt(x, y + 1) - heightAt(x, y - 1)) / 2;
      const Tone tone = ToneAt(*material, style.Grip, (x + 0.5f) / perUnit, (y + 0.5f) / perUnit);
      picture.Row(y)[x] = Over(picture.Row(y)[x], Lit(tone, slopeX, slopeY), alpha);
    }
  }
  return picture;
}

}  // namespace Tovalen
