#include "app/EndSignals.h"

#include <csignal>

namespace Tovalen {

namespace {
volatile std::sig_atomic_t isAsked = 0;
}  // namespace

void EndSignals::Watch() {
  isAsked = 0;
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
    struct sigaction before {};
    sigaction(signal, nullptr, &before);
    if (before.sa_handler == SIG_IGN) continue;  // started to outlive its terminal
    struct sigaction note {};
    note.sa_handler = [](int) { isAsked = 1; };
    note.sa_flags = static_cast<int>(SA_RESETHAND);
    sigaction(signal, &note, nullptr);
  }
}

bool EndSignals::IsAsked() {
  return isAsked;
}

}  // namespace Tovalen
