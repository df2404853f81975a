// Files of the game that came after the build, all those of a label at a time.
#pragma once

#include "services/Call.h"

namespace Tovalen {

class ContentService {
 public:
  virtual ~ContentService() = default;

  // Bytes that the device still lacks. Absent, here and below: it has what it should have.
  virtual Call<int64_t> GetDownloadSize(std::string_view label) = 0;

  // Tells what share has come, up to 1, until the call ends.
  virtual Call<Done> Download(std::string_view label, std::function<void(float)> onProgress) = 0;
};

}  // namespace Tovalen
