#include "shell/AppleShutdownUI.h"

namespace Tovalen {

Screen<AppleShutdownUIManager> AppleShutdownUIMgr{"AppleShutdownUI"};

}  // namespace Tovalen
