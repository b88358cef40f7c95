#include "tests/support/Allocations.h"

#include <cstddef>
#include <stdexcept>

extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*onAllocation)(const volatile void*, size_t),
                                                         void (*onRelease)(const volatile void*));

namespace engine {

int64_t Allocations() {
  static thread_local int64_t count = 0;
  static const bool isCounting = __sanitizer_install_malloc_and_free_hooks(
      [](const volatile void*, size_t) { count++; }, [](const volatile void*) {});
  if (!isCounting) throw std::runtime_error("Allocations can't be counted");
  return count;
}

}  // namespace engine
