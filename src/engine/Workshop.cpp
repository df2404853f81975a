#include "engine/Workshop.h"

#include <malloc.h>

#include "engine/Errors.h"

namespace Tovalen {
namespace {
constexpr int MostThreads = 3;
constexpr size_t MostBytes = 24 << 20, FewBytes = 1 << 20;

// What is made here is large and soon gone. Left to itself the system's library would keep the room, for each thread anew. Only
// pictures as they are read, of 256 KB, take that of the one before: fresh room takes longer than to draw them.
void GiveMemoryBack() {
#ifdef __GLIBC__
  mallopt(M_ARENA_MAX, 2);
  mallopt(M_MMAP_THRESHOLD, 320 << 10);
  mallopt(M_TRIM_THRESHOLD, 4 << 20);
#endif
}

}  // namespace

Workshop::Workshop() {
  GiveMemoryBack();
  const int processors = static_cast<int>(std::thread::hardware_concurrency());
  for (int i = 0; i < std::clamp(processors - 1, 1, MostThreads); ++i) {
    threads.emplace_back([this](const std::stop_token& stop) { Run(stop); });
  }
}

std::shared_ptr<const Workshop::Order> Workshop::Add(std::function<void()> work, size_t itsBytes) {
  auto order = std::make_shared<Order>();
  order->Work = std::move(work);
  if (itsBytes > FewBytes) order->Bytes = itsBytes;
  const std::lock_guard lock(mutex);
  queue.push_back(order);
  added.notify_one();
  return order;
}

bool Workshop::Wait(std::span<const std::shared_ptr<const Order>> orders, double seconds) {
  std::unique_lock lock(mutex);
  return done.wait_for(lock, std::chrono::duration<double>(seconds), [&] {
    return std::ranges::all_of(orders, [](const auto& order) { return order->IsDone.load(); });
  });
}

std::shared_ptr<Workshop::Order> Workshop::TakeNext() {
  std::erase_if(queue, [](const auto& order) { return order.use_count() == 1; });
  bool isFirst = true;  // of the large ones, which keep their order: else the largest could wait for ever
  const auto next = std::ranges::find_if(queue, [&](const auto& order) {
    if (order->Bytes == 0) return true;
    return std::exchange(isFirst, false) && (bytes == 0 || bytes + order->Bytes <= MostBytes);
  });
  if (next == queue.end()) return nullptr;
  std::shared_ptr<Order> order = std::move(*next);
  queue.erase(next);
  return order;
}

void Workshop::Run(const std::stop_token& stop) {
  std::unique_lock lock(mutex);
  std::shared_ptr<Order> order;
  while (added.wait(lock, stop, [&] { return (order = TakeNext()) != nullptr; }) && !stop.stop_requested()) {
    bytes += order->Bytes;
    lock.unlock();
    Contain(order->Work, [] { return std::string("a work aside"); });
    order->Work = nullptr;
    lock.lock();
    bytes -= order->Bytes;
    order->IsDone = true;
    done.notify_all();
    added.notify_all();
  }
}

}  // namespace Tovalen
