#include "engine/Log.h"

#include <cstdio>

namespace Tovalen {

namespace {
LogCapture* capture = nullptr;

const char* Prefix(LogLevel level) {
  if (level == LogLevel::Error) return "error: ";
  if (level == LogLevel::Warning) return "warning: ";
  return "";
}
}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
  if (capture) {
    capture->Lines.push_back(Prefix(level) + std::string(text));
    return;
  }
  if (level < Least) return;
  std::fprintf(stderr, "%s%.*s\n", Prefix(level), static_cast<int>(text.size()), text.data());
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
