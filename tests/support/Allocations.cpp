/*
 * Counts memory requests per thread in one of two ways. Under the address sanitizer a hook counts
 * from the first call on; otherwise a replaced operator new counts, which leaves out direct calls
 * of malloc.
 */
#include "tests/support/Allocations.h"

#include <cstddef>
#include <cstdlib>
#include <new>
#include <stdexcept>

#ifdef __SANITIZE_ADDRESS__

extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*onAllocation)(const volatile void*, size_t),
                                                         void (*onRelease)(const volatile void*));

namespace engine {

int64_t Allocations() {
  static thread_local int64_t count = 0;
  // Installed once, by the thread that calls first. A failure is remembered, so later calls throw
  // too.
  static const bool isCounting = __sanitizer_install_malloc_and_free_hooks(
      [](const volatile void*, size_t) { count++; }, [](const volatile void*) {});
  if (!isCounting) throw std::runtime_error("Allocations can't be counted");
  return count;
}

}  // namespace engine

#else  // for long runs, without the sanitizers

static thread_local int64_t allocations = 0;

void* operator new(size_t size) {
  allocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}

void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

int64_t engine::Allocations() { return allocations; }

// Empty, so that code which calls these still links without the leak sanitizer.
extern "C" void __lsan_disable() {}
extern "C" void __lsan_enable() {}

#endif
