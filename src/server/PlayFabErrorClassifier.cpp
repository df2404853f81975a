#include "server/PlayFabErrorClassifier.h"

#include "services/Call.h"

namespace Tovalen {

bool PlayFabErrorClassifier::IsTransientNetworkError(const ServiceError& error) {
  using Code = ServiceError;
  constexpr std::array codes = {Code::ConnectionError, Code::ServiceUnavailable, Code::DownstreamServiceUnavailable};
  constexpr std::array<std::string_view, 6> messages = {
      "Unable to read data", "Cannot resolve destination host", "Cannot connect to destination host",
      "SSL connection",      "Service response empty",          "Received no data in response"};
  return std::ranges::find(codes, error.Code) != codes.end() ||
         std::ranges::any_of(messages,
                             [&](std::string_view part) { return error.Message.find(part) != std::string::npos; });
}

bool PlayFabErrorClassifier::IsDataUpdateRateExceeded(const ServiceError& error) {
  return error.Code == ServiceError::DataUpdateRateExceeded;
}

}  // namespace Tovalen
