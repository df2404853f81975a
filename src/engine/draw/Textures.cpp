#include "engine/draw/Textures.h"

#include <SDL.h>
#include <malloc.h>

#include <chrono>

#include "engine/Log.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/PixelScreen.h"

namespace Tovalen {
namespace {

constexpr size_t MostInMemory = 36 << 20;  // bytes
constexpr size_t MostOnCard = 28 << 20, MoreForPixel = 10;  // of its window: there no equal columns are left out
constexpr size_t MostTextures = 6000;
constexpr double FrameSecondsToMake = 0.004, FrameSecondsToWait = 0.006, LongSeconds = 60;
constexpr int64_t FramePixelsToSend = 2'000'000;  // to the card, which draws nothing meanwhile
constexpr size_t BytesWhileMade = 8;  // of a pixel
constexpr uint64_t TextAge = 600;  // frames by which texts go earlier: numbers come and go, and are made quickly

// The driver of a card may keep its copies in the same memory. Between smaller things their room would never be given back.
void SetPicturesApart() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 96 << 10);
#endif
}

double SecondsNow() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

// What is on its way to a card counts, too: while a window changes its size, much of it is never used.
size_t Textures::BytesOf(const Texture& texture) const {
  if (renderer && texture.order) return static_cast<size_t>(4 * texture.Pixels);
  return texture.InMemory ? texture.InMemory->Bytes() : size_t{4} * texture.Width * texture.Height;
}

void Textures::UseWorkshop() {
  workshop = std::make_unique<Workshop>();
  if (renderer) SetPicturesApart();
  aside = workshop->Add(&Fonts::ReadAhead, 0);
}

void Textures::BeginFrame(bool isWaiting) {
  ++frame;
  secondsToMake = FrameSecondsToMake;
  secondsToWait = isWaiting ? LongSeconds : FrameSecondsToWait;
  pixelsToSend = isWaiting ? std::numeric_limits<int64_t>::max() : FramePixelsToSend;
  if (bytes > MostBytes() || all.size() > MostTextures) DropOld();
}

void Textures::Forget() {
  for (auto& [key, texture] : all) {
    if (texture.OnCard) SDL_DestroyTexture(texture.OnCard);
  }
  all.clear();
  bytes = 0;
}

size_t Textures::MostBytes() const {
  if (!renderer) return MostInMemory;
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer, &width, &height);
  return MostOnCard + MoreForPixel * width * height;
}

// What the last frame showed stays: this one may repeat it.
void Textures::DropOld() {
  std::vector<std::pair<uint64_t, uint64_t>> byAge;
  for (const auto& [key, texture] : all) {
    if (texture.lastUse + 1 >= frame) continue;
    const uint64_t age = frame - texture.lastUse + (texture.TextSize.X > 0 ? TextAge : 0);
    byAge.emplace_back(age, key);
  }
  std::ranges::sort(byAge, std::greater());
  std::vector<std::shared_ptr<PixelPicture>> gone;
  for (const auto& [age, key] : byAge) {
    if (bytes < MostBytes() / 6 * 5 && all.size() < MostTextures / 6 * 5) break;
    const auto found = all.find(key);
    bytes -= BytesOf(found->second);
    if (found->second.OnCard) SDL_DestroyTexture(found->second.OnCard);
    gone.push_back(std::move(found->second.InMemory));
    all.erase(found);
  }
  if (workshop) aside = workshop->Add([gone = std::move(gone)] {}, 0);  // to give much memory back takes some ms
}

Texture* Textures::FindKnown(uint64_t key) {
  const auto found = all.find(key);
  return found == all.end() ? nullptr : &found->second;
}

bool Textures::IsThere(Texture& texture) {
  if (texture.order && texture.order->IsDone && pixelsToSend > 0) Take(texture);
  return !texture.make && !texture.order;
}

void Textures::Take(Texture& texture) {
  bytes -= BytesOf(texture);
  texture.order.reset();
  Keep(texture, std::move(*std::exchange(texture.coming, nullptr)));
}

void Textures::Begin(Texture& texture) {
  if (!texture.make) return;
  texture.coming = std::make_shared<Texture::Finished>();
  texture.order = workshop->Add([coming = texture.coming, make = std::exchange(texture.make, nullptr),
                                 hasCard = renderer != nullptr] { *coming = Finish(make(), hasCard); },
                                static_cast<size_t>(texture.Pixels) * BytesWhileMade);
  bytes += BytesOf(texture);
}

void Textures::Make(Texture& texture) {
  if (texture.make) return Keep(texture, Finish(std::exchange(texture.make, nullptr)(), renderer));
  workshop->Wait(std::array{texture.order}, LongSeconds);
  Take(texture);
}

bool Textures::MakeReady(const std::vector<Texture*>& wanted) {
  if (!workshop) return true;
  for (Texture* texture : wanted) {
    if (texture->Pixels >= SmallPixels) Begin(*texture);
  }
  std::vector<std::shared_ptr<const Workshop::Order>> orders;
  for (Texture* texture : wanted) {
    const double since = SecondsNow();
    if (texture->make && secondsToMake > 0) Make(*texture);
    secondsToMake -= SecondsNow() - since;
    Begin(*texture);
    if (texture->order) orders.push_back(texture->order);
  }
  if (orders.empty()) return true;
  const double since = SecondsNow();
  const bool areDone = secondsToWait > 0 && workshop->Wait(orders, secondsToWait);
  secondsToWait -= SecondsNow() - since;
  return areDone && std::ranges::all_of(wanted, [this](Texture* texture) { return IsThere(*texture); });
}

Texture::Finished Textures::Finish(Texture::Made made, bool hasCard) {
  int left = 0, top = 0;
  Bitmap part = std::move(made.Pixels).Cropped(left, top, 1);
  if (part.Pixels.empty()) return {};
  Texture::Finished finished{.Width = part.Width - 2,
                             .Height = part.Height - 2,
                             .Anchor = made.Anchor - Vec2{static_cast<float>(left), static_cast<float>(top)}};
  if (hasCard) finished.ForCard = part.Unmultiplied();
  if (!hasCard) finished.InMemory = std::make_shared<PixelPicture>(std::move(part));
  return finished;
}

void Textures::Keep(Texture& texture, Texture::Finished finished) {
  texture.Width = finished.Width;
  texture.Height = finished.Height;
  texture.Anchor = finished.Anchor;
  texture.InMemory = std::move(finished.InMemory);
  bytes += BytesOf(texture);
  if (finished.ForCard.empty()) return;
  const int width = texture.Width + 2, height = texture.Height + 2;
  texture.OnCard = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
  if (!texture.OnCard) return Log::Error(std::string("No texture: ") + SDL_GetError());
  pixelsToSend -= int64_t{width} * height;
  SDL_UpdateTexture(texture.OnCard, nullptr, finished.ForCard.data(), width * 4);
  SDL_SetTextureBlendMode(texture.OnCard, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture.OnCard, SDL_ScaleModeLinear);
}

}  // namespace Tovalen
