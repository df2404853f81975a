#include "services/Call.h"

#include "engine/loop/FrameTime.h"

namespace Tovalen {

namespace {
const char* NameOf(int code) {
  switch (code) {
    case ServiceError::ConnectionError:
      return "ConnectionError";
    case ServiceError::InvalidParams:
      return "InvalidParams";
    case ServiceError::AccountBanned:
      return "AccountBanned";
    case ServiceError::CouponCodeNotFound:
      return "CouponCodeNotFound";
    case ServiceError::CouponCodeAlreadyRedeemed:
      return "CouponCodeAlreadyRedeemed";
    case ServiceError::NameNotAvailable:
      return "NameNotAvailable";
    case ServiceError::ServiceUnavailable:
      return "ServiceUnavailable";
    case ServiceError::DownstreamServiceUnavailable:
      return "DownstreamServiceUnavailable";
    case ServiceError::DataUpdateRateExceeded:
      return "DataUpdateRateExceeded";
    case ServiceError::RequiresRecentLogin:
      return "RequiresRecentLogin";
    case ServiceError::UserMismatch:
      return "UserMismatch";
    case ServiceError::CredentialAlreadyInUse:
      return "CredentialAlreadyInUse";
    default:
      return "Error";
  }
}
}  // namespace

ServiceError ServiceError::Of(int code, std::string message) {
  const std::string name = NameOf(code);
  std::string report = name + " (" + std::to_string(code) + "): " + message;
  return {code, name, std::move(message), std::move(report)};
}

double DeadlineIn(double seconds) {
  return Time.Real + seconds;
}

bool EndInTime(Outcome& outcome, double deadline) {
  if (outcome.End != CallEnd::None) return true;
  if (Time.Real < deadline) return false;
  outcome.End = CallEnd::TimedOut;
  outcome.Error = ServiceError::Of(ServiceError::ConnectionError, "no answer in time");
  return true;
}

}  // namespace Tovalen
