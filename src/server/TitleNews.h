// News for all players, and the language in which they come.
#pragma once

#include "engine/SystemLanguage.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct Outcome;

class ServerTitleNewsSystem {
 public:
  // Fills DataManager.NewsList. Without an answer the earlier news stay.
  static Routine OnLoadWaitNews();

  // A title may name the store whose players it is for: "[ios]" or "[google]". That isn't shown.
  static bool IsVisibleOnCurrentPlatform(std::string_view title);
  static std::string GetDisplayTitle(std::string_view title);
};

// In which language the news come.
class ServerUserLanguageSetSystem {
 public:
  // Also ends when the servers don't take it: the choice is on the device.
  static Routine OnSetPlayFabLanguage(SystemLanguage language, Outcome* outcome = nullptr);
};

}  // namespace Tovalen
