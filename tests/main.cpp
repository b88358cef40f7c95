#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>

// Finds references to locals of functions that have returned, which a routine easily keeps.
extern "C" const char* __asan_default_options() { return "detect_stack_use_after_return=1"; }

int main(int argc, char** argv) {
  testing::InitGoogleMock(&argc, argv);
  const int result = RUN_ALL_TESTS();
  // One of many shards may be empty; a filter that matches nothing is a typing error.
  if (std::getenv("GTEST_TOTAL_SHARDS") || testing::UnitTest::GetInstance()->test_to_run_count())
    return result;
  std::fputs("No test matches.\n", stderr);
  return 1;
}
