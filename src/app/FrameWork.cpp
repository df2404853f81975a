#include "app/FrameWork.h"

#include <ctime>

namespace Tovalen {

namespace {
constexpr double MostMilliseconds = 33;
}

double FrameWork::Now() {
  timespec worked{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &worked);
  return 1e3 * static_cast<double>(worked.tv_sec) + 1e-6 * static_cast<double>(worked.tv_nsec);
}

void FrameWork::EndFrame() {
  const double now = Now(), whole = now - std::exchange(frameSince, now);
  ++frames;
  if (whole > MostMilliseconds) ++late;
  if (whole <= longest) return;
  longest = whole;
  longestDrawing = now - drawingSince;
}

std::string FrameWork::Take() {
  std::array<char, 120> text{};
  std::snprintf(text.data(), text.size(), "%d frames, %d over %.0f ms, longest %.1f ms: game %.1f, drawing %.1f",
                frames, late, MostMilliseconds, longest, longest - longestDrawing, longestDrawing);
  *this = {};
  return text.data();
}

}  // namespace Tovalen
