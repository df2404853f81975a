#include "engine/draw/DrawList.h"

#include <bit>

namespace Tovalen {
namespace {

constexpr int TileSize = 60;  // pixels

uint64_t Mixed(uint64_t value, uint64_t part) {
  value = (value ^ part) * 0x9E3779B97F4A7C15u;
  return value ^ value >> 32;
}

uint64_t Both(float a, float b) {
  return uint64_t{std::bit_cast<uint32_t>(a)} << 32 | std::bit_cast<uint32_t>(b);
}

uint64_t HashOf(const DrawList::Item& item) {
  const auto pair = [](int a, int b) { return static_cast<uint64_t>(a) << 32 ^ static_cast<uint32_t>(b); };
  uint64_t hash = Mixed(item.Shows, std::bit_cast<uint32_t>(item.Tint));
  hash = Mixed(Mixed(hash, Both(item.To.x, item.To.y)), Both(item.To.w, item.To.h));
  hash = Mixed(Mixed(hash, pair(item.From.x, item.From.y)), pair(item.From.w, item.From.h));
  hash = Mixed(Mixed(hash, pair(item.Clip.x, item.Clip.y)), pair(item.Clip.w, item.Clip.h));
  return Mixed(Mixed(hash, Both(item.Turn, item.About.x)), Both(item.About.y, item.IsMirrored));
}

bool Holds(const SDL_Rect& outer, const SDL_Rect& inner) {
  return outer.x <= inner.x && outer.y <= inner.y && outer.x + outer.w >= inner.x + inner.w &&
         outer.y + outer.h >= inner.y + inner.h;
}

SDL_Rect ReachOf(const DrawList::Item& item) {
  SDL_FRect area = item.To;
  if (item.Turn != 0) {
    const float far =
        std::hypot(std::max(item.About.x, area.w - item.About.x), std::max(item.About.y, area.h - item.About.y)) + 1;
    area = {area.x + item.About.x - far, area.y + item.About.y - far, 2 * far, 2 * far};
  }
  const int left = static_cast<int>(std::floor(area.x)), top = static_cast<int>(std::floor(area.y));
  const SDL_Rect reach{left, top, static_cast<int>(std::ceil(area.x + area.w)) - left,
                       static_cast<int>(std::ceil(area.y + area.h)) - top};
  SDL_Rect seen{};
  return SDL_IntersectRect(&reach, &item.Clip, &seen) ? seen : SDL_Rect{};
}

}  // namespace

void DrawList::Begin(int newWidth, int newHeight) {
  pieces.clear();
  if (width == newWidth && height == newHeight) return;
  width = newWidth;
  height = newHeight;
  columns = (width + TileSize - 1) / TileSize;
  rows = (height + TileSize - 1) / TileSize;
  before.clear();
}

void DrawList::Add(const Item& item) {
  Piece piece{item, ReachOf(item)};
  const SDL_Rect whole{0, 0, width, height};
  if (SDL_IntersectRect(&piece.Reach, &whole, &piece.Reach)) pieces.push_back(piece);
}

void DrawList::FindChanges(bool isAllNew) {
  tiles.assign(static_cast<size_t>(columns) * rows, 0);
  for (const Piece& piece : pieces) {
    const uint64_t hash = HashOf(piece);
    const SDL_Rect& at = piece.Reach;
    for (int row = at.y / TileSize; row <= (at.y + at.h - 1) / TileSize; ++row) {
      for (int column = at.x / TileSize; column <= (at.x + at.w - 1) / TileSize; ++column) {
        uint64_t& tile = tiles[static_cast<size_t>(row) * columns + column];
        tile = Mixed(tile, hash);
      }
    }
  }
  changed.clear();
  if (isAllNew || before.size() != tiles.size()) {
    changed.push_back({0, 0, width, height});
    before = tiles;
    return;
  }

  // Changed tiles side by side make a strip; one that goes on below grows.
  for (int row = 0; row < rows; ++row) {
    const auto isChanged = [&](int column) {
      const size_t i = static_cast<size_t>(row) * columns + column;
      return tiles[i] != before[i];
    };
    for (int column = 0; column < columns; ++column) {
      if (!isChanged(column)) continue;
      const int first = column;
      while (column < columns && isChanged(column)) ++column;
      const SDL_Rect strip{first * TileSize, row * TileSize, std::min(width, column * TileSize) - first * TileSize,
                           std::min(height - row * TileSize, TileSize)};
      const auto above = std::find_if(changed.begin(), changed.end(), [&](const SDL_Rect& other) {
        return other.x == strip.x && other.w == strip.w && other.y + other.h == strip.y;
      });
      if (above == changed.end()) {
        changed.push_back(strip);
      } else {
        above->h += strip.h;
      }
    }
  }
  before = tiles;
}

const std::vector<SDL_Rect>& DrawList::Draw(SDL_Renderer* renderer, bool isAllNew) {
  FindChanges(isAllNew);
  for (const SDL_Rect& part : changed) DrawPart(renderer, part);
  SDL_RenderFlush(renderer);
  return changed;
}

void DrawList::DrawPart(SDL_Renderer* renderer, const SDL_Rect& part) const {
  const auto hidden = std::find_if(pieces.rbegin(), pieces.rend(),
                                   [&](const Piece& piece) { return piece.IsOpaque && Holds(piece.Reach, part); });
  SDL_Rect clip{};
  for (auto piece = hidden == pieces.rend() ? pieces.begin() : std::prev(hidden.base()); piece != pieces.end();
       ++piece) {
    SDL_Rect seen{};
    if (!SDL_IntersectRect(&piece->Reach, &part, &seen)) continue;
    if (!SDL_RectEquals(&seen, &clip)) SDL_RenderSetClipRect(renderer, &seen);
    clip = seen;
    const Color tint = piece->Tint;
    if (!piece->Texture) {
      SDL_SetRenderDrawBlendMode(renderer, piece->IsOpaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
      SDL_SetRenderDrawColor(renderer, tint.R, tint.G, tint.B, tint.A);
      SDL_RenderFillRectF(renderer, &piece->To);
      continue;
    }
    SDL_SetTextureColorMod(piece->Texture, tint.R, tint.G, tint.B);
    SDL_SetTextureAlphaMod(piece->Texture, tint.A);
    SDL_SetTextureBlendMode(piece->Texture, piece->IsOpaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    if (piece->Turn == 0 && !piece->IsMirrored) {
      SDL_RenderCopyF(renderer, piece->Texture, &piece->From, &piece->To);
    } else {
      SDL_RenderCopyExF(renderer, piece->Texture, &piece->From, &piece->To, piece->Turn, &piece->About,
                        piece->IsMirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
    }
  }
}

}  // namespace Tovalen
