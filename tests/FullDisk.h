#pragma once

#include <sys/resource.h>

#include <csignal>

namespace Tovalen {

// No file of this process can grow beyond a few bytes, as on a full disk.
class FullDisk {
 public:
  FullDisk() {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit few{100, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &few);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

 private:
  rlimit before{};
};

}  // namespace Tovalen
