// Files of the game that a build leaves out and fetches when it needs them, all those of a label at a time.
#pragma once

#include "services/Call.h"

namespace Tovalen {

class ContentService {
 public:
  virtual ~ContentService() = default;

  virtual Call<int64_t> GetDownloadSize(std::string_view label) = 0;  // bytes that the device still lacks

  // Tells what share has come, up to 1, until the call ends.
  virtual Call<Done> Download(std::string_view label, std::function<void(float)> onProgress) = 0;
};

}  // namespace Tovalen
