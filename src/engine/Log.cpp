#include "engine/Log.h"

#include <cstdio>
#include <mutex>

namespace Tovalen {

namespace {

constexpr size_t MostRemembered = 1000;

LogCapture* capture = nullptr;

const char* Prefix(LogLevel level) {
  if (level == LogLevel::Error) return "error: ";
  if (level == LogLevel::Warning) return "warning: ";
  return "";
}

bool IsPowerOfTen(int64_t number) {
  while (number % 10 == 0) number /= 10;
  return number == 1;
}

}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
  static std::mutex oneAtATime;
  const std::lock_guard lock(oneAtATime);
  if (!capture && level < Least) return;
  std::string line = Prefix(level) + std::string(text);
  if (level > LogLevel::Info) {
    static std::unordered_map<std::string, int64_t> toldOutside;
    auto& told = capture ? capture->told : toldOutside;
    if (told.size() >= MostRemembered) told.clear();
    const int64_t times = ++told[line];
    if (!IsPowerOfTen(times)) return;
    if (times > 1) line += " (" + std::to_string(times) + " times)";
  }
  if (capture) return capture->Lines.push_back(std::move(line));
  std::fprintf(stderr, "%s\n", line.c_str());
}

LogCapture::LogCapture() : outer(std::exchange(capture, this)) {}

LogCapture::~LogCapture() {
  capture = outer;
}

bool LogCapture::Contains(std::string_view part) const {
  return std::any_of(Lines.begin(), Lines.end(),
                     [&](const std::string& line) { return line.find(part) != std::string::npos; });
}

}  // namespace Tovalen
