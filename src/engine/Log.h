// The developers' log: lines on standard error, which tests can read back. A warning or an error that comes again and
// again, such as in each frame, is told the 1st, 10th, 100th ... time.
#pragma once

namespace Tovalen {

enum class LogLevel { Info, Warning, Error };

class Log {
 public:
  static inline LogLevel Least = LogLevel::Info;  // what is less isn't written out

  static void Info(std::string_view text) { Write(LogLevel::Info, text); }
  static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
  static void Error(std::string_view text) { Write(LogLevel::Error, text); }
  static void Write(LogLevel level, std::string_view text);
};

// While one lives, lines go into its list instead of standard error.
class LogCapture {
 public:
  LogCapture();
  ~LogCapture();
  LogCapture(const LogCapture&) = delete;
  LogCapture& operator=(const LogCapture&) = delete;

  bool Contains(std::string_view part) const;

  std::vector<std::string> Lines;

 private:
  friend class Log;
  std::unordered_map<std::string, int64_t> told;
  LogCapture* outer;
};

}  // namespace Tovalen
