// Counts what all players do; the event log of the PlayerService tells of each one. Nothing here ever throws.
#pragma once

#include "engine/data/JsonValue.h"

namespace Tovalen {

class AnalyticsService {
 public:
  virtual ~AnalyticsService() = default;

  virtual void SetUserId(std::string_view id) = 0;
  virtual void SetUserProperty(std::string_view name, std::string_view value) = 0;
  virtual void LogEvent(std::string_view name, const JsonValue& parameters) = 0;  // texts by name
};

}  // namespace Tovalen
