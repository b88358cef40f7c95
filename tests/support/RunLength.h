#pragma once

#include <cstdlib>

namespace engine {

// How long a seeded random run is: short in ./test, and its full size with FULL_RUNS=1 ./test PATTERN.
inline int RunLength(int usual, int full) {
  const char* setting = std::getenv("FULL_RUNS");
  return setting && *setting ? full : usual;
}

}  // namespace engine
