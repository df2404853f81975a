// Shows a page in the device's browser. Without a display it is only told in the log.
#pragma once

namespace Tovalen {

void OpenUrl(const std::string& address);

}  // namespace Tovalen
