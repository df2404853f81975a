#pragma once

namespace Tovalen {

// Shows a page in the device's browser. Without a display it is only told in the log.
void OpenUrl(const std::string& address);

}  // namespace Tovalen
