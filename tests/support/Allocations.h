#pragma once

#include <cstdint>

namespace engine {

// How often this thread has asked for memory since the first call. Tests compare two readings.
int64_t Allocations();

}  // namespace engine
