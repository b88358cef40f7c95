#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>

int main(int argc, char** argv) {
  testing::InitGoogleMock(&argc, argv);
  const int result = RUN_ALL_TESTS();
  // One of many shards may be empty; a filter that matches nothing is a typing error.
  if (std::getenv("GTEST_TOTAL_SHARDS") || testing::UnitTest::GetInstance()->test_to_run_count()) return result;
  std::fputs("No test matches.\n", stderr);
  return 1;
}
