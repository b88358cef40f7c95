#pragma once

#include <sys/resource.h>

#include <csignal>
#include <cstddef>

namespace engine {

// While it exists, no file can grow beyond this size.
class FullDisk {
 public:
  explicit FullDisk(size_t largestFile) : handler_(std::signal(SIGXFSZ, SIG_IGN)) {
    getrlimit(RLIMIT_FSIZE, &usual_);
    const rlimit full{largestFile, usual_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &usual_);
    std::signal(SIGXFSZ, handler_);
  }
  FullDisk(const FullDisk&) = delete;

 private:
  void (*const handler_)(int);
  rlimit usual_;
};

}  // namespace engine
