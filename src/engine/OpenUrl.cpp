#include "engine/OpenUrl.h"

#include <SDL.h>

#include "engine/Log.h"

namespace Tovalen {

void OpenUrl(const std::string& address) {
  const bool hasWindow = SDL_WasInit(SDL_INIT_VIDEO) != 0;
  if (hasWindow && SDL_OpenURL(address.c_str()) != 0) Log::Warning(std::string("No browser opens: ") + SDL_GetError());
  Log::Info("Page: " + address);
}

}  // namespace Tovalen
