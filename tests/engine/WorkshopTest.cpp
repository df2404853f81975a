#include "engine/Workshop.h"

namespace Tovalen {
namespace {

TEST(Workshop, DoesFewLargeWorksAtOnceAndForgetsNone) {
  constexpr size_t room = 24 << 20;
  std::atomic<size_t> taken = 0, most = 0;
  Workshop workshop;
  std::vector<std::shared_ptr<const Workshop::Order>> orders;
  for (int i = 0; i < 60; ++i) {
    const size_t bytes = std::array<size_t, 4>{0, room / 3, room / 2, 2 * room}[i % 4];
    orders.push_back(workshop.Add(
        [&, bytes] {
          const size_t now = taken += bytes;
          if (bytes > 0 && now > bytes) most = std::max<size_t>(most, now);  // it isn't the only one
          std::this_thread::sleep_for(std::chrono::milliseconds(1));
          taken -= bytes;
        },
        bytes));
  }
  EXPECT_TRUE(workshop.Wait(orders, 60));
  EXPECT_LE(most, room);
}

}  // namespace
}  // namespace Tovalen
