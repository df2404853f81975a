#include "engine/storage/LaterWrites.h"

namespace Tovalen {

void LaterWrites::Add(const std::string& path, std::string text) {
  const std::lock_guard lock(mutex);
  waiting[path] = std::move(text);
  ++files[path].Given;
  changed.notify_all();
  if (!thread.joinable()) thread = std::jthread([this](std::stop_token stop) { Run(stop); });
}

std::optional<std::string> LaterWrites::Find(const std::string& path) {
  const std::lock_guard lock(mutex);
  const auto found = waiting.find(path);
  if (found != waiting.end()) return found->second;
  if (writing && writing->first == path) return writing->second;
  return std::nullopt;
}

void LaterWrites::Release(const std::string& path) {
  std::unique_lock lock(mutex);
  waiting.erase(path);
  changed.wait(lock, [&] { return !writing || writing->first != path; });
  Progress& file = files[path];
  file.Tried = file.Saved = file.Given;
}

void LaterWrites::WaitForAll() {
  std::unique_lock lock(mutex);
  changed.wait(lock, [&] { return waiting.empty() && !writing; });
}

int64_t LaterWrites::CountOf(const std::string& path) {
  const std::lock_guard lock(mutex);
  return files[path].Given;
}

bool LaterWrites::IsOnItsWay(const std::string& path, int64_t number) {
  const std::lock_guard lock(mutex);
  return files[path].Tried < number;
}

bool LaterWrites::IsSaved(const std::string& path, int64_t number) {
  const std::lock_guard lock(mutex);
  return files[path].Saved >= number;
}

std::vector<std::string> LaterWrites::TakeFailures() {
  const std::lock_guard lock(mutex);
  return std::exchange(failures, {});
}

std::string LaterWrites::TakeNewFailure(const std::string& path) {
  const std::vector<std::string> reasons = TakeFailures();
  if (reasons.empty() && IsSaved(path)) isFailureTold = false;
  if (reasons.empty() || std::exchange(isFailureTold, true)) return {};
  return reasons[0];
}

void LaterWrites::Run(std::stop_token stop) {
  std::unique_lock lock(mutex);
  while (changed.wait(lock, stop, [&] { return !waiting.empty(); })) {
    const auto first = waiting.begin();
    writing.emplace(first->first, std::move(first->second));
    waiting.erase(first);
    const int64_t number = files[writing->first].Given;
    lock.unlock();
    std::string failure;
    try {
      write(writing->first, writing->second);
    } catch (const std::exception& error) {
      failure = error.what();
    }
    lock.lock();
    if (!failure.empty()) failures.push_back(failure);
    Progress& file = files[writing->first];
    file.Tried = number;
    if (failure.empty()) file.Saved = number;
    writing.reset();
    changed.notify_all();
  }
}

}  // namespace Tovalen
