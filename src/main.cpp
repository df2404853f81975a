#include <malloc.h>

#include <cstdio>

#include "app/App.h"
#include "app/Script.h"
#include "app/ScriptPlayer.h"
#include "engine/draw/Window.h"

using namespace Tovalen;

namespace {

// The system's library would give the room of each save back, and ask for it again at the next. A window rather takes little
// memory: see Workshop.cpp.
void KeepSomeMemory() {
#ifdef __GLIBC__
  mallopt(M_TRIM_THRESHOLD, 4 << 20);
  mallopt(M_MMAP_THRESHOLD, 4 << 20);
#endif
}

void Play(Options options) {
  std::optional<Script> script;
  if (options.Resumed) {
    script.emplace(options.Resumed->File, options.Resumed->Line);
  } else if (!options.Script.empty()) {
    script.emplace(options.Script);
  }
  App app(std::move(options));
  if (!script) return app.Run();
  PlayScript(app, *script);
}

}  // namespace

int main(int count, char** arguments) {
  const std::span<char*> given(arguments + 1, static_cast<size_t>(std::max(count - 1, 0)));
  if (std::any_of(given.begin(), given.end(), [](std::string_view option) { return option == "--help"; })) {
    std::fputs(Options::Help(), stdout);
    return 0;
  }
  try {
    Options options = Options::Parse(given);
    if (!options.IsHeadless && !Window::HasDisplay()) {
      std::fputs(
          "There is no display to open a window on. Without one the game plays by a script:\n"
          "  ./play --headless --script FILE\n",
          stderr);
      return 1;
    }
    KeepSomeMemory();
    Play(std::move(options));
    return 0;
  } catch (const std::invalid_argument& error) {
    std::fprintf(stderr, "%s; --help lists the options\n", error.what());
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
