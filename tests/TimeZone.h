// Where the device is, until the end of the scope.
#pragma once

#include <cstdlib>
#include <optional>
#include <string>

namespace Tovalen {

class TimeZone {
 public:
  explicit TimeZone(const char* zone) {  // "JST-9": nine hours ahead
    if (const char* const home = std::getenv("TZ")) before = home;
    GoTo(zone);
  }
  TimeZone(const TimeZone&) = delete;
  TimeZone& operator=(const TimeZone&) = delete;
  ~TimeZone() { before ? setenv("TZ", before->c_str(), 1) : unsetenv("TZ"); }

  static void GoTo(const char* zone) { setenv("TZ", zone, 1); }

 private:
  std::optional<std::string> before;
};

}  // namespace Tovalen
