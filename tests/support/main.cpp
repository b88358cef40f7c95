#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>

#include "engine/objects/Log.h"

namespace engine {

// In place of the one in Log.cpp: what a game logs as an error is a fault, unless its test expects it.
void PrintLogLine(const LogLine& line) {
  const std::string text = ToText(line.level) + ": " + line.text;
  if (line.level >= LogLevel::Error) {
    ADD_FAILURE() << text << "\nA test that expects this has a LogRecorder.";
  } else {
    std::puts(text.c_str());
  }
}

}  // namespace engine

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
