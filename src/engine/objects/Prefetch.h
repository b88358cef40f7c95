#pragma once

#include <cstddef>

namespace engine {

// Asks for the memory of a thing that will soon be used. For a crowd of things that lie scattered, waiting
// for memory takes longer than all sums.
template <class T>
void Prefetch(const T* thing) {
  constexpr size_t line = 64;
  for (size_t offset = 0; offset < sizeof(T); offset += line)
    __builtin_prefetch(reinterpret_cast<const char*>(thing) + offset);
}

}  // namespace engine
