// Works that take long are done on threads of their own, so that no frame waits for them: orders go into one queue, and each
// tells when it is done.
#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Tovalen {

class Workshop {
 public:
  struct Order {
    std::function<void()> Work;  // owns all that it needs
    size_t Bytes = 0;  // none: too few to count
    std::atomic<bool> IsDone = false;
  };

  // At its end it waits for the orders that have begun; the rest is left.
  Workshop();

  // Whoever lets go of the order takes it back, unless it has begun. `bytes` is what the work needs meanwhile: of large
  // ones only a few are done at once, so that all together take little memory.
  std::shared_ptr<const Order> Add(std::function<void()> work, size_t bytes);

  // Waits until all of them are done; false if it took too long.
  bool Wait(std::span<const std::shared_ptr<const Order>> orders, double seconds);

 private:
  void Run(const std::stop_token& stop);
  std::shared_ptr<Order> TakeNext();  // none that could begin now

  std::mutex mutex;  // guards the queue, and the moment in which an order is done
  std::condition_variable_any added, done;
  std::deque<std::shared_ptr<Order>> queue;
  size_t bytes = 0;  // of all that is being done
  std::vector<std::jthread> threads;  // the last member, so that they end first
};

}  // namespace Tovalen
