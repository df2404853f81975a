// Tells which errors of the services go away by themselves. No error is none of them.
#pragma once

namespace Tovalen {

struct ServiceError;

struct PlayFabErrorClassifier {
  static bool IsTransientNetworkError(const ServiceError& error);
  static bool IsDataUpdateRateExceeded(const ServiceError& error);
  static bool IsServerErrorLogSkippable(const ServiceError& error) { return IsTransientNetworkError(error); }
};

}  // namespace Tovalen
